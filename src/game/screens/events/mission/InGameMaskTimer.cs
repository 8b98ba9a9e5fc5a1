using Grimsquad.Presentation;

namespace Grimsquad.Screens;

/// <summary>The clock of a live event. Its last five seconds blink in another colour, each with a sound.</summary>
public sealed class InGameMaskTimer : LightweightMaskTimer
{
    private const int Indicated = 5;
    private const float PunchSeconds = 0.35f, BlinkSeconds = 0.35f;

    /// <summary>Icon that blinks with the numbers.</summary>
    public Image? clockImage;

    private readonly List<Text> _texts = [];
    private int secondToIndicate = Indicated;
    private bool _isWarning;

    /// <summary>Whether the clock counts up, and so has no end to warn of.</summary>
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
            (_isWarning, secondToIndicate) = (!_isWarning, Indicated);
        // At the end, or if motion is reduced, it stays in the warning colour.
        bool blinks = _isWarning && seconds > BlinkSeconds && !Motion.isReduced;
        float red = blinks ? Ease.InOutBounce.At(1 - MathF.Abs(seconds / BlinkSeconds % 2 - 1)) : _isWarning ? 1 : 0;
        var color = Color.Mix(Look.Bone, Look.Brick, red);
        foreach (var text in _texts)
            text.color = color;
        clockImage?.color = color;
        if (!_isWarning || seconds >= secondToIndicate)
            return;
        secondToIndicate--;
        AudioManager.Instance?.playSound(secondToIndicate < 3 ? SoundIds.SOUND_HORDE_COUNT_1 - secondToIndicate
            : SoundIds.SOUND_HORDE_COUNTER);
        Spring(timerTextElements[3].number!, PunchSeconds).SetEase(Ease.OutElastic);
    }

    /// <summary>Bounces the clock when it starts or gains time.</summary>
    public void Punch() => PunchScaleTimer(new Vector3(0.5f), 0.25f, 1, 0).SetEase(Ease.OutExpo);

    /// <summary>Bounces a number that has changed.</summary>
    public static Tween Spring(Text number, float seconds = 0.15f)
    {
        Tweens.Complete(number.transform);
        return number.transform.PunchScale(new Vector3(0.575f), seconds, 1);
    }
}
