/*
 * Holds the game's music as written scores: five looping pieces in static clips, and two short
 * ones that methods render. Each clip gets a lambda, so its Score is built only when that lambda
 * is called. Chained calls of Play lay the parts over each other; Loop or Once must come last,
 * since it mixes in the reverberation, sets the loudness and returns the left and right waves.
 * Bars count from 0 and the end bar of a part is left out. A digit takes a tone from the chord of
 * its bar, while a written note such as "D5" ignores the chord.
 */
using Grimsquad.Missions;

namespace Grimsquad.Content.Sounds;

/// <summary>
/// All music is in D minor and F major, as the interface is. Pieces are long, their layers come and go, and they keep to the
/// middle pitches, where guns leave room. Parts of eight bars make sense as a beginning.
/// </summary>
public static class Music
{
    /// <summary>
    /// Gives a level the four looping pieces other than Menu. All four are finished at a loudness
    /// of -24, so that a change from one to another doesn't jump. Because Loop scales the finished
    /// mix, the gains in Play only weigh the parts of one piece against each other. In each of the
    /// four, the bars divided by parts make 8, such as 40 / 5 for Quiet and 56 / 7 for Fight, so a
    /// new length needs a new number of parts.
    /// </summary>
    public static void Provide(LevelMusic level)
    {
        // In the first bar of Quiet the strings play "1+3+4" from octave 3 on Dm: 1 is D3, 3 is
        // A3, seven semitones higher, and 4 is the first tone again in the next octave, D4. The 40
        // bars of 240 / 92 = 2.6 seconds last about 104 seconds, and the 16 chords run through two
        // and a half times before the loop.
        level.inGameMusic = Quiet;
        // The 16 chords of Outpost fit its 48 bars exactly three times. A chord may pass into the
        // next octave: on Gm the plucked 1, 3 and 5 from octave 3 are G3, D4 and A#4.
        level.inGameCustomMusic = Outpost;
        // The kick of Fight has 16 words in a bar, so each lasts 240 / 138 / 16 = 0.109 seconds,
        // and the eight of the taiko last twice as long. Each Swell holds one word through the bar
        // before a new section and is loudest just before its end. The one in bar 55 leads back to
        // bar 0, so it has to stay in the last bar if the length changes.
        level.combatMusic = Fight;
        // A part counts its own bars from where it starts, but chords count from the start of the
        // piece. The bell of Alleys enters at bar 18 with a rest, and its "2" first comes in bar
        // 19, which has chord 19 % 16 = 3, an F, and so sounds A5. Moving a part can thus change
        // its tones but not its rhythm.
        level.otherMusic = Alleys;
    }

    /// <summary>The menu: calm, before the drop.</summary>
    public static readonly AudioClip Menu = new("Menu music", static () => new Score(72, 32, "Dm Dm A# A# F F C C | Gm Gm Dm Dm A# A# C C")
        .Play(Band.Strings, 0, 32, "1+3+5 - - - - - - -", 0.5f, octave: 3, hall: 0.5f)
        .Play(Band.Bass, 4, 32, "1 - - - - - 1 - | 1 - - - 3 - - -", 0.3f, octave: 2, hall: 0.1f)
        .Play(MalletSoft, 0, 8, ". . 3 . 5 . 4 . | . . 6 . 5 . 4 .", 0.36f, side: -0.4f, hall: 0.6f)
        .Play(MalletSoft, 8, 24, "1 3 5 4 6 5 4 3 | 1 3 4 5 4 . 3 .", 0.32f, side: -0.4f, hall: 0.6f)
        .Play(MalletSoft, 24, 32, ". . 5 . 4 . 6 . | . 3 . 5 . 4 . .", 0.24f, side: -0.4f, hall: 0.6f)
        .Play(Band.Glow, 8, 16, """
            D5 - - - - - C5 - | A#4 - - - G4 - - - | A4 - - - - - F4 - | A4 - - - - - - -
            | A#4 - - - C5 - D5 - | F5 - - - D5 - - - | E5 - - - D5 - C5 - | G4 - - - - - - -
            """, 0.5f, side: 0.25f, hall: 0.7f)
        .Play(Band.Horn, 16, 24, """
            F4 - - - E4 - D4 - | A3 - - - - - - - | D4 - - - C4 - A#3 - | F4 - - - - - - -
            | A4 - - - C5 - A4 - | F4 - - - G4 - A4 - | G4 - - - - - E4 - | C4 - - - - - - -
            """, 0.34f, side: 0.2f, hall: 0.8f)
        .Play(Drums.Taiko, 7, 32, "x . . . . . . . | . . . . . . . . | . . . . . . x . | . . . . . . . .", 0.3f, hall: 0.6f)
        .Play(Band.Bell, 24, 32, ". | 1 | . | 2 3", 0.2f, octave: 5, side: 0.5f, hall: 0.9f)
        .Loop(-23));

    /// <summary>Missions in streets that seem empty.</summary>
    public static readonly AudioClip Quiet = new("Quiet music", static () => new Score(92,
        40, "Dm Dm Dm Dm A# A# Gm Gm | Dm Dm Dm Dm C C Am Am")
        .Play(Band.Strings, 0, 8, "1+3+4 - - - - - - -", 0.42f, octave: 3, hall: 0.4f)
        .Play(Band.Strings, 12, 32, "1+3+4 - - - - - - - | 2+3+4 - - - - - - -", 0.4f, octave: 3, hall: 0.4f)
        .Play(Band.Strings, 36, 40, "1+3+5 - - - - - - -", 0.4f, octave: 3, hall: 0.4f)
        .Play(Band.Bass, 0, 24, "1 . 1 . 1 . 1 1 | 1 . 1 . 1 . . .", 0.2f, octave: 2, hall: 0.05f)
        .Play(Band.Bass, 24, 32, "1 - - - - - - -", 0.22f, octave: 2, hall: 0.1f)
        .Play(Band.Bass, 32, 40, "1 . 1 . 1 . 1 1 | 1 . 1 . 2 . 3 .", 0.2f, octave: 2, hall: 0.05f)
        .Play(Drums.Shaker, 8, 24, "x . x x! . x x . x . x x! . x . x", 0.42f, side: 0.45f, hall: 0.2f)
        .Play(Drums.Shaker, 32, 40, "x . x x! . x x . x . x x! . x . x", 0.42f, side: 0.45f, hall: 0.2f)
        .Play(Drums.Rim, 4, 40, ". . . . x . . . | . . . . x . . x | . . . . x . . . | . . . . . . x .", 0.3f, side: -0.5f, hall: 0.8f)
        .Play(Drums.Taiko, 0, 40, "x . . . . . . . | . . . . . . . . | . . . . . . . . | . . . . . x . x", 0.28f, hall: 0.6f)
        .Play(Band.Pluck, 8, 24, ". . 4 . . 5 . . | . 6 . . 5 . . .", 0.36f, octave: 4, side: -0.3f, hall: 0.6f)
        .Play(Band.ShortStrings, 16, 24, "1 1 2 1 3 1 2 1", 0.34f, octave: 3, side: 0.3f, hall: 0.3f)
        .Play(Band.ShortStrings, 32, 40, "1 1 2 1 3 1 2 1 | 1 1 2 1 4 3 2 1", 0.36f, octave: 3, side: 0.3f, hall: 0.3f)
        .Play(Band.Glow, 24, 32, """
            A4 - - - - - F4 - | G4 - - - - - - - | F4 - - - - - E4 - | D4 - - - - - - -
            | E4 - - - - - G4 - | C5 - - - - - - - | B4 - - - A4 - - - | E4 - - - - - - -
            """, 0.32f, side: -0.2f, hall: 0.9f)
        .Play(Band.Bell, 12, 40, ". | 1 | . | . 2", 0.2f, octave: 5, side: 0.5f, hall: 1)
        .Loop(-24)) { parts = 5 };

    /// <summary>Every second mission: narrow ways.</summary>
    public static readonly AudioClip Alleys = new("Alleys music", static () => new Score(100,
        40, "Dm Dm F F Gm Gm Am Am | A# A# F F Gm Gm C C")
        .Play(Band.Bass, 0, 16, "1 . . 1 . . 1 . | . . 1 . . 3 . .", 0.22f, octave: 2, hall: 0.05f)
        .Play(Band.Bass, 16, 24, "1 - - - - - - -", 0.22f, octave: 2, hall: 0.1f)
        .Play(Band.Bass, 24, 40, "1 . . 1 . . 1 . | 1 . . 1 . 2 . 3", 0.2f, octave: 2, hall: 0.05f)
        .Play(Drums.Rim, 0, 40, ". . x . . x . . | . . x . . . . x", 0.26f, side: 0.4f, hall: 0.7f)
        .Play(Drums.Shaker, 8, 16, "x . . x x! . . x", 0.36f, side: -0.45f, hall: 0.2f)
        .Play(Drums.Shaker, 24, 40, "x . . x x! . . x", 0.38f, side: -0.45f, hall: 0.2f)
        .Play(Drums.Taiko, 4, 40, "x . . . . . . . | . . . . . . . . | . . . . x . . . | . . . . . . . .", 0.26f, hall: 0.6f)
        .Play(Band.Pluck, 0, 16, "1 . 4 . . 3 . . | . 5 . . 4 . 2 .", 0.4f, octave: 4, side: 0.35f, hall: 0.6f)
        .Play(Band.Strings, 8, 24, "1+3+5 - - - - - - -", 0.4f, octave: 3, hall: 0.5f)
        .Play(MalletSoft, 16, 32, ". . 5 . 6 . . 4 | . 3 . . 5 . . .", 0.3f, side: -0.35f, hall: 0.7f)
        .Play(Band.ShortStrings, 24, 40, "1 . 1 3 . 1 2 . | 1 . 1 4 . 3 2 .", 0.36f, octave: 3, side: 0.3f, hall: 0.3f)
        .Play(Band.Horn, 32, 40, """
            D4 - - - - - F4 - | G4 - - - - - - - | A4 - - - G4 - - - | F4 - - - - - - -
            | G4 - - - - - A#4 - | A4 - - - - - - - | G4 - - - E4 - - - | C4 - - - - - - -
            """, 0.28f, side: 0.2f, hall: 0.9f)
        .Play(Band.Bell, 18, 40, ". | 2 | . | . 1", 0.18f, octave: 5, side: 0.5f, hall: 1)
        .Loop(-24)) { parts = 5 };

    /// <summary>Hand-made levels.</summary>
    public static readonly AudioClip Outpost = new("Outpost music", static () => new Score(84,
        48, "Gm Gm Dm Dm F F C C | A# A# F F Gm Gm Am Am")
        .Play(Band.Pluck, 0, 24, "1 . 3 . 5 . 4 . | . 2 . 3 . 6 . 4", 0.46f, octave: 3, side: -0.35f, hall: 0.5f)
        .Play(Band.Pluck, 40, 48, "1 . 3 . 5 . 4 . | . 2 . 3 . . . .", 0.42f, octave: 3, side: -0.35f, hall: 0.5f)
        .Play(Band.Bass, 4, 24, "1 - - . . . 1 - | 1 - - - - . . .", 0.22f, octave: 2, hall: 0.05f)
        .Play(Band.Bass, 32, 48, "1 . . 1 . . 1 . | 1 . . 1 . . 3 .", 0.2f, octave: 2, hall: 0.05f)
        .Play(Drums.Rim, 8, 24, ". . x . . . x . | . . x . . x . .", 0.26f, side: 0.4f, hall: 0.7f)
        .Play(Drums.Shaker, 32, 44, "x . x! . x . x! x", 0.3f, side: 0.45f, hall: 0.2f)
        .Play(Drums.Taiko, 16, 44, "x . . . . . . . | . . . . . . x .", 0.26f, hall: 0.6f)
        .Play(Band.Horn, 8, 16, """
            . . D4 - F4 - G4 - | A#4 - - - A4 - - - | F4 - - - - - D4 - | A3 - - - - - - -
            | . . C4 - F4 - A4 - | C5 - - - A4 - - - | G4 - - - - - E4 - | C4 - - - - - - -
            """, 0.3f, side: 0.2f, hall: 0.8f)
        .Play(Band.Strings, 16, 32, "1+3+5 - - - - - - - | 2+3+4 - - - - - - -", 0.38f, octave: 3, hall: 0.5f)
        .Play(Band.Glow, 24, 32, """
            D5 - - - - - A#4 - | F4 - - - - - - - | C5 - - - - - A4 - | F4 - - - G4 - A4 -
            | A#4 - - - - - G4 - | D4 - - - - - - - | E4 - - - G4 - A4 - | C5 - - - - - - -
            """, 0.27f, side: -0.2f, hall: 0.9f)
        .Play(MalletSoft, 32, 48, "4 . 6 5 . 4 . 3 | 4 . 5 . 3 . . .", 0.3f, side: 0.35f, hall: 0.6f)
        .Play(Band.Strings, 40, 46, "1+3+4 - - - - - - -", 0.34f, octave: 3, hall: 0.5f)
        .Loop(-24)) { parts = 6 };

    /// <summary>Live events, which are all fight.</summary>
    public static readonly AudioClip Fight = new("Fight music", static () => new Score(138, 56, "Dm Dm A# C | Dm Dm Gm Am")
        .Play(Drums.Kick, 0, 28, "x! . . . x . . . x! . x . x . . . | x! . . . x . . . x! . . x . . x .", 0.28f, hall: 0.05f)
        .Play(Drums.Kick, 32, 48, "x! . . . x . . . x! . x . x . . . | x! . . . x . . . x! . . x . . x .", 0.28f, hall: 0.05f)
        .Play(Drums.Snare, 8, 28, ". . . . x! . . . . . . . x! . . . | . . . . x! . . . . . . . x! . x x", 0.42f, hall: 0.25f)
        .Play(Drums.Snare, 32, 48, ". . . . x! . . . . . . . x! . . . | . . . . x! . . . . . . . x! . x x", 0.42f, hall: 0.25f)
        .Play(Drums.Hat, 8, 24, "x . x x x . x x x . x x x . x x", 0.34f, side: 0.4f, hall: 0.1f)
        .Play(Drums.Hat, 32, 48, "x . . x x . . x x . . x x . x x", 0.34f, side: 0.4f, hall: 0.1f)
        .Play(Drums.Taiko, 0, 56, "x! . . x . . x . | . . . . . . . . | x! . . x . . x . | . . . . x x x! x!", 0.27f, hall: 0.5f)
        .Play(Band.Bass, 0, 48, "1 1 . 1 1 . 1 . 1 1 . 1 3 . 2 .", 0.18f, octave: 2, hall: 0.03f)
        .Play(Band.Bass, 48, 56, "1 - - - - - - -", 0.22f, octave: 2, hall: 0.1f)
        .Play(Band.ShortStrings, 0, 48, "4 4 5 4 6 4 5 4 | 4 4 5 4 6 5 4 3", 0.42f, octave: 3, side: -0.35f, hall: 0.3f)
        .Play(Band.ShortStrings, 24, 56, "1! . . 1 . . 1 . 2! . . 2 . . 3 .", 0.46f, octave: 3, side: 0.35f, hall: 0.3f)
        .Play(Band.Strings, 16, 56, "1+2+3 - - - - - - -", 0.34f, octave: 4, hall: 0.5f)
        .Play(Band.Horn, 16, 24, """
            D4 - - - - - E4 F4 | A4 - - - - - - - | A#4 - - A4 - - F4 - | G4 - - - E4 - - -
            | D4 - - - - - E4 F4 | A4 - - - D5 - - - | A#4 - - A4 - - G4 - | A4 - - - - - - -
            """, 0.55f, side: 0.15f, hall: 0.5f)
        .Play(Band.Horn, 32, 48, """
            D5 - - - A4 - - - | F4 - - - A4 - - - | D5 - - C5 - - A#4 - | C5 - - - G4 - - -
            | D5 - - - A4 - - - | F5 - - - E5 - D5 - | D5 - - A#4 - - G4 - | E4 - - - A4 - - -
            """, 0.55f, side: 0.15f, hall: 0.5f)
        .Play(Drums.Swell, 7, 8, "x - - -", 0.5f, hall: 0.4f).Play(Drums.Swell, 15, 16, "x - - -", 0.5f, hall: 0.4f)
        .Play(Drums.Swell, 31, 32, "x - - -", 0.5f, hall: 0.4f).Play(Drums.Swell, 55, 56, "x - - -", 0.5f, hall: 0.4f)
        .Loop(-24)) { parts = 7 };

    /// <summary>
    /// Renders the piece anew at each call. Its notes are named outright because the harmony
    /// changes within the second bar, from A# to C, while a Score has one chord for a whole bar;
    /// the chords "F F F" are never looked up. The Swell fills that bar and leads into the last
    /// chord. Three bars of 240 / 112 = 2.14 seconds make 6.4, and Once leaves 2.5 more for the
    /// ringing. Its -18 is measured at the loudest moment, so it can't be compared with the -24 of
    /// the loops.
    /// </summary>
    internal static Wave[] Victory() => new Score(112, 3, "F F F")
        .Play(Band.Horn, 0, 3,
            "F4+C4 . F4+C4 F4+C4 A4+F4 - - . | A#4+F4 - A#4+F4 - C5+G4 - C5+G4 - | F5+C5+A4 - - - - - - -", 0.6f, hall: 0.5f)
        .Play(Band.Strings, 1, 3, "A#3+D4 - - - C4+E4 - - - | F3+C4+F4 - - - - - - -", 0.5f, hall: 0.5f)
        .Play(Band.Bass, 0, 3, "F2 - . . F2 - - - | A#2 - - - C3 - - - | F2 - - - - - - -", 0.5f, hall: 0.1f)
        .Play(Drums.Taiko, 0, 3, "x! . x x x! . . . | x! . . . x! . x x | x! . . . . . . .", 0.6f, hall: 0.5f)
        .Play(Drums.Swell, 1, 2, "x - - -", 0.6f, hall: 0.4f)
        .Play(Band.Bell, 2, 3, "F5 A5 C6 F6 . . . .", 0.25f, side: 0.4f, hall: 0.8f)
        .Once(-18);

    /// <summary>
    /// Named notes are needed here too, as the chord changes halfway through both bars: D minor to
    /// A#, then A major, whose C# lies outside the key, back to D minor. Two bars of 3.16 seconds
    /// and the 2.5 for ringing make about 8.8.
    /// </summary>
    internal static Wave[] Failure() => new Score(76, 2, "Dm Dm")
        .Play(Band.Horn, 0, 2, "A4+F4 - - G4+E4 F4+D4 - - - | E4+C#4 - - - D4+A3 - - -", 0.45f, hall: 0.7f)
        .Play(Band.Strings, 0, 2, "D3+A3 - - - A#2+F3 - - - | A2+E3 - - - D3+A3 - - -", 0.5f, hall: 0.6f)
        .Play(Drums.Taiko, 0, 2, "x! . . . x . . . | x . . . x! . . .", 0.55f, hall: 0.7f)
        .Once(-20);

    /// <summary>
    /// Mallet's second number is a decay, not a length, so this fits it to Instrument and drops the
    /// seconds: a held note rings no longer than a short one, 5 * 0.22 = 1.1 seconds. As one named
    /// method it is the same key in Score's store for every part of a piece, so that parts share
    /// rendered notes of equal length.
    /// </summary>
    private static Wave MalletSoft(string note, float seconds) => Band.Mallet(note, 0.22f);
}
