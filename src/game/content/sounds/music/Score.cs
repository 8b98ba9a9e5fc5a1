using static Grimsquad.Platform.Synthesiser;

namespace Grimsquad.Content.Sounds;

/// <summary>Plays a note for so many seconds. Drums ignore the note.</summary>
internal delegate Wave Instrument(string note, float seconds);

/// <summary>
/// Written music. "|" divides bars, and the words of a bar share its time evenly: a note such as "F#4", a tone of the bar's chord
/// from "1" up, "." for a rest, "-" to hold, "x" for a drum. "+" joins notes that sound together, and "!" behind a note stresses it.
/// </summary>
internal sealed class Score
{
    private const string Steps = "C C#D D#E F F#G G#A A#B ";
    private const float Tail = 5;

    private readonly Wave _left, _right, _hall;
    private readonly Dictionary<(Instrument, string, float), Wave> _played = [];
    private readonly float _bar;
    private readonly int _bars;
    private readonly List<string> _chords = [];

    public Score(float beatsPerMinute, int bars, string chords)
    {
        (_bar, _bars) = (240 / beatsPerMinute, bars);
        _chords.AddRange(chords.Split([' ', '|'], StringSplitOptions.RemoveEmptyEntries));
        (_left, _right, _hall) = (New(), New(), New());

        Wave New() => new(bars * _bar + Tail);
    }

    /// <summary>Lets an instrument play from one bar up to another. A shorter part repeats.</summary>
    /// <param name="octave">The octave of the first tone of a chord.</param>
    /// <param name="side">From -1, left, to 1.</param>
    /// <param name="hall">The share of reverberation.</param>
    public Score Play(Instrument instrument, int from, int to, string part, float gain, int octave = 4, float side = 0, float hall = 0.3f)
    {
        var bars = part.Split('|');
        for (int bar = from; bar < to; bar++)
        {
            var words = bars[(bar - from) % bars.Length].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            float step = _bar / words.Length;
            for (int i = 0; i < words.Length; i++)
            {
                if (words[i] is "." or "-")
                    continue;
                int held = 1;
                while (i + held < words.Length && words[i + held] == "-")
                    held++;
                float strength = gain * (words[i].EndsWith('!') ? 1.35f : 1) * Vary(0.88f, 1f),
                    at = bar * _bar + i * step + Vary(0f, 0.006f);
                foreach (string tone in words[i].TrimEnd('!').Split('+'))
                    Add(Note(instrument,
                        char.IsDigit(tone[0]) ? Tone(_chords[bar % _chords.Count], tone[0] - '1', octave) : tone, held * step),
                        at, strength, side, hall);
            }
        }
        return this;
    }

    /// <summary>
    /// Ends a piece that loops: notes that still ring at its end ring over its beginning. <paramref name="loudness"/> is that of the
    /// whole piece.
    /// </summary>
    public Wave[] Loop(float loudness) => Finish(loudness, loops: true);

    /// <summary>Ends a piece that plays once. <paramref name="loudness"/> is that of its loudest moment.</summary>
    public Wave[] Once(float loudness) => Finish(loudness, loops: false);

    private Wave[] Finish(float loudness, bool loops)
    {
        var (wetLeft, wetRight) = _hall.Hall(2.4f, 1.7f, 3200);
        Wave[] ears = [_left.Add(wetLeft), _right.Add(wetRight)];
        foreach (var ear in ears)
        {
            ear.HighPass(38).Boost(3200, 1.7f, 0.4f);
            if (loops)
                ear.Fold(_bars * _bar);
            else
                ear.Cut(_bars * _bar + 2.5f).FadeOut(2);
        }
        var both = ears[0].Copy().Add(ears[1]).Gain(0.5f);
        float gain = AudioMixer.ToGain(loudness - (loops ? both.averageLoudness : both.loudness));
        foreach (var ear in ears)
            ear.Gain(gain);
        return ears;
    }

    private void Add(Wave note, float at, float gain, float side, float hall)
    {
        var (sin, cos) = MathF.SinCos((1 + side) * MathF.PI / 4);
        _left.Add(note, at, gain * cos * 1.41f);
        _right.Add(note, at, gain * sin * 1.41f);
        _hall.Add(note, at, gain * hall);
    }

    private Wave Note(Instrument instrument, string note, float seconds)
    {
        if (!_played.TryGetValue((instrument, note, seconds), out var wave))
            _played[(instrument, note, seconds)] = wave = instrument(note, seconds);
        return wave;
    }

    /// <summary>The tones of a chord of three, upwards through the octaves.</summary>
    private static string Tone(string chord, int index, int octave)
    {
        int root = Steps.IndexOf(chord.TrimEnd('m').PadRight(2), StringComparison.Ordinal) / 2;
        int step = root + (index % 3) switch { 0 => 0, 1 => chord.EndsWith('m') ? 3 : 4, _ => 7 };
        return Steps.Substring(step % 12 * 2, 2).Trim() + (octave + index / 3 + step / 12);
    }
}
