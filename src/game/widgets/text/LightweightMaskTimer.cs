namespace Grimsquad.Widgets;

/// <summary>A timer's unit: its number and the label behind it.</summary>
public sealed class TimerUnit
{
    public Text? number, label;
}

/// <summary>
/// Shows a duration by a mask such as "[hh]:[mm]:[ss]". The tokens are d, h, m, s and l (hundredths), in this order; two letters show two
/// digits. The text behind a token is its label. A unit of 0 is hidden unless its token is in capitals. Negative durations show 0.
/// </summary>
public class LightweightMaskTimer : Component
{
    private const int Units = 5;
    private const string Letters = "dhmsl", English = "DHMS";

    private static readonly string[] Padded = ["00", "01", "02", "03", "04", "05", "06", "07", "08", "09"];

    /// <summary>Each unit's length in hundredths of a second, and its number within the next larger unit.</summary>
    private static readonly (long length, long most)[] Sizes = [(8640000, long.MaxValue), (360000, 24), (6000, 60), (100, 60), (1, 100)];

    /// <summary>How the mask shows a unit.</summary>
    private readonly record struct Token(bool isShown, bool hasTwoDigits, bool showsZero);

    /// <summary>The texts of days, hours, minutes, seconds and hundredths. Missing ones aren't shown.</summary>
    public readonly TimerUnit[] timerTextElements = [new(), new(), new(), new(), new()];
    public string timerMask = "[hh]:[mm]:[ss]";

    /// <summary>Scaled in place of the timer by <see cref="PunchScaleTimer"/>.</summary>
    [ExternalOnly] public SceneObject? punchObject;

    private readonly Token[] _tokens = new Token[Units];
    private Tween? punchTweener;
    private bool isInitialized;

    public void InitializeIfNotInitialized()
    {
        if (isInitialized)
            return;
        isInitialized = true;
        timerMask = Translate(timerMask);
        initialize();
    }

    [ExternalOnly]
    public void ChangeMask(string newMask)
    {
        timerMask = newMask;
        ReadMask();
    }

    public virtual void SetTime(float seconds)
    {
        long hundredths = (long)(seconds * 100);
        for (int i = 0; i < Units; i++)
        {
            var token = _tokens[i];
            if (!token.isShown)
                continue;
            long value = hundredths / Sizes[i].length % Sizes[i].most;
            Show(i, value != 0 || token.showsZero);
            if (timerTextElements[i].number is not { } number || value >= 100)
                continue;
            int shown = (int)Math.Max(0, value);
            number.text = token.hasTwoDigits && shown < 10 ? Padded[shown] : NumberToStringPool.Get[shown];
        }
    }

    [ExternalOnly]
    public void HideAllTimerElements()
    {
        for (int i = 0; i < Units; i++)
            Show(i, false);
    }

    public Tween PunchScaleTimer(Vector3 punch, float duration, int vibrato, float elasticity)
    {
        punchTweener?.Complete();
        transform.localScale = Vector3.One;
        return punchTweener = (punchObject?.transform ?? transform).PunchScale(punch, duration, vibrato, elasticity)
            .OnComplete(() => punchTweener = null);
    }

    protected virtual void initialize()
    {
        ReadMask();
        SetTime(0);
    }

    protected override void Awake() => InitializeIfNotInitialized();

    private void ReadMask()
    {
        int next = timerMask.Length;
        // Backwards, because a label ends where the next token starts.
        for (int i = Units - 1; i >= 0; i--)
        {
            string two = $"[{Letters[i]}{Letters[i]}]", one = $"[{Letters[i]}]";
            bool hasTwoDigits = timerMask.Contains(two, StringComparison.OrdinalIgnoreCase);
            string token = hasTwoDigits ? two : one;
            int start = timerMask.IndexOf(token, StringComparison.OrdinalIgnoreCase), end = start + token.Length;
            _tokens[i] = new(start >= 0, hasTwoDigits, timerMask.Contains(token.ToUpperInvariant(), StringComparison.Ordinal));
            Show(i, start >= 0);
            if (start < 0)
                continue;
            if (timerTextElements[i].label is { } label)
                label.text = timerMask[end..Math.Max(end, next)];
            next = start;
        }
    }

    private void Show(int unit, bool isShown)
    {
        timerTextElements[unit].number?.sceneObject.SetActive(isShown);
        timerTextElements[unit].label?.sceneObject.SetActive(isShown);
    }

    /// <summary>Labels that say D, H, M or S are translated.</summary>
    private static string Translate(string mask)
    {
        string[] labels = Localizer.text("TIMER_LABELS").Split(' ');
        for (int i = 0; i < labels.Length && labels.Length == English.Length; i++)
            mask = mask.Replace($"]{English[i]}", $"]{labels[i]}");
        return mask;
    }
}
