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

    /// <summary>The texts of days, hours, minutes, seconds and hundredths. Missing ones aren't shown.</summary>
    public readonly TimerUnit[] timerTextElements = [new(), new(), new(), new(), new()];
    public string timerMask = "[hh]:[mm]:[ss]";

    /// <summary>Scaled in place of the timer by <see cref="PunchScaleTimer"/>.</summary>
    public SceneObject? punchObject;

    private readonly bool[] _isShown = new bool[Units], _hasTwoDigits = new bool[Units], _showsZero = new bool[Units];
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
            if (!_isShown[i])
                continue;
            long value = hundredths / Sizes[i].length % Sizes[i].most;
            Show(i, value != 0 || _showsZero[i]);
            if (timerTextElements[i].number is { } number && value < 100)
                number.text = _hasTwoDigits[i] && value < 10 ? Padded[Math.Max(0, value)] : NumberToStringPool.Get[(int)Math.Max(0, value)];
        }
    }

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
        List<(int unit, int start, int end)> tokens = [];
        for (int i = 0; i < Units; i++)
        {
            string two = $"[{Letters[i]}{Letters[i]}]", one = $"[{Letters[i]}]";
            _hasTwoDigits[i] = timerMask.Contains(two, StringComparison.OrdinalIgnoreCase);
            string token = _hasTwoDigits[i] ? two : one;
            int start = timerMask.IndexOf(token, StringComparison.OrdinalIgnoreCase);
            _isShown[i] = start >= 0;
            _showsZero[i] = timerMask.Contains(token.ToUpperInvariant(), StringComparison.Ordinal);
            Show(i, _isShown[i]);
            if (start >= 0)
                tokens.Add((i, start, start + token.Length));
        }
        for (int i = 0; i < tokens.Count; i++)
        {
            int next = i + 1 < tokens.Count ? tokens[i + 1].start : timerMask.Length;
            if (timerTextElements[tokens[i].unit].label is { } label)
                label.text = timerMask[tokens[i].end..Math.Max(tokens[i].end, next)];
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
