using Grimsquad.Presentation;

namespace Grimsquad.Screens;

/// <summary>The clock of a live event. Its last five seconds are counted out in another colour, unless there is time again.</summary>
public sealed class InGameMaskTimer : LightweightMaskTimer
{
    private const int Indicated = 5;
    private const float PunchSeconds = 0.35f;

    private readonly List<Text> _texts = [];
    private int secondToIndicate = Indicated;
    private bool _isWarning;

    /// <summary>It has no end to warn of.</summary>
    public bool countsUp;

    public static InGameMaskTimer Create(SceneObject parent, Lettering lettering, Place place)
    {
        InGameMaskTimer timer = null!;
        parent.AddLine(place, 0, line => timer = line.Add<InGameMaskTimer>(clock =>
        {
            clock.timerMask = "[M]:[SS]";
            Add(clock.timerTextElements[2]);
            Add(clock.timerTextElements[3]);

            void Add(TimerUnit unit)
            {
                unit.number = line.AddText("0", lettering, Place.Left(0, 0));
                unit.number.hasEvenDigits = true;
                unit.label = line.AddText("", lettering, Place.Left(0, 0));
                clock._texts.AddRange([unit.number, unit.label]);
            }
        }));
        return timer;
    }

    public override void SetTime(float seconds)
    {
        base.SetTime(seconds);
        if (countsUp || seconds <= 0)
            return;
        if (seconds <= Indicated != _isWarning)
        {
            (_isWarning, secondToIndicate) = (!_isWarning, Indicated);
            foreach (var text in _texts)
                text.color = _isWarning ? Look.Brick : Look.Bone;
        }
        if (!_isWarning || seconds >= secondToIndicate)
            return;
        secondToIndicate--;
        AudioManager.Instance?.playSound(secondToIndicate < 3 ? SoundIds.SOUND_HORDE_COUNT_1 - secondToIndicate : SoundIds.SOUND_HORDE_COUNTER);
        var punched = timerTextElements[3].number!.transform;
        Tweens.Complete(punched);
        punched.PunchScale(new Vector3(0.6f), PunchSeconds, 1);
    }
}
