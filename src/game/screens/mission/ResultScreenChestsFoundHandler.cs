using Grimsquad.Presentation;

namespace Grimsquad.Screens;

/// <summary>The supply boxes of a mission in a row: those that were found are lit. What was found just now pops up one after the other.</summary>
public sealed class ResultScreenChestsFoundHandler : Graphic
{
    /// <summary>They grow out of nothing.</summary>
    internal const float AppearSeconds = 0.5f;

    private const float Apart = 0.5f, HideSeconds = 0.5f, PopSeconds = 0.2f, Gap = 12;

    /// <summary>One hears a box so long before it pops up.</summary>
    private const float HeardBefore = 0.4f;

    private (bool before, bool now)[] _boxes = [];
    private float _clock, _appeared, _hidden = -1;
    private int _heard, _popped;

    /// <summary>What stands above the boxes, and how many of them are found.</summary>
    public Text? FoundChestsHeaderTextRef, FoundChestsFooterTextRef;

    private readonly string _count = countPattern;

    public ResultScreenChestsFoundHandler() => takesPointer = false;

    /// <summary>How long it takes until all have popped up.</summary>
    public float seconds => Apart * _boxes.Count(static box => !box.before && box.now);

    /// <summary>Shows boxes as they lay before the mission, and those found in it after a while.</summary>
    /// <param name="delay">In seconds of real time; below 0 all are there at once.</param>
    public void ShowChestsFound((bool before, bool now)[] boxes, float delay)
    {
        (_boxes, _appeared) = (boxes, Motion.isReduced ? AppearSeconds : 0);
        (_clock, _heard) = (delay < 0 ? float.MaxValue : -delay, delay < 0 ? int.MaxValue : 0);
        Count();
    }

    /// <summary>Clears the place; they shrink away.</summary>
    public void HideChests()
    {
        if (_hidden >= 0)
            return;
        _hidden = Motion.isReduced ? HideSeconds : 0;
        FoundChestsHeaderTextRef?.sceneObject.SetActive(false);
        FoundChestsFooterTextRef?.sceneObject.SetActive(false);
    }

    /// <summary>They were hidden and have shrunk away.</summary>
    public bool areGone => _hidden >= HideSeconds;

    public void Complete() => (_clock, _heard) = (float.MaxValue, int.MaxValue);

    protected override void Update()
    {
        _clock += Time.realDelta;
        _appeared = Math.Min(AppearSeconds, _appeared + Time.realDelta);
        if (_hidden >= 0)
            _hidden = Math.Min(HideSeconds, _hidden + Time.realDelta);
        Count();
    }

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        int found = 0;
        float grown = Ease.Spring.At(_appeared / AppearSeconds) * (1 - Math.Max(0, _hidden) / HideSeconds);
        for (int i = 0; i < _boxes.Length; i++)
        {
            float size = rect.height * grown, x = rect.left + rect.height / 2 + i * (rect.height + Gap), age = float.MaxValue;
            if (!_boxes[i].before)
                age = _boxes[i].now ? _clock - Apart * found++ : -1;
            if (age < 0)
                painter.Sprite(x, rect.center.Y, size, Icons.Box.line, Look.Line);
            else
            {
                if (age >= PopSeconds)
                    painter.Shadow(Rect.Around(new Vector2(x, rect.center.Y), new Vector2(size * 0.8f)), Look.Lamp.WithAlpha(0.4f), size * 0.3f, size * 0.4f);
                painter.Sprite(x, rect.center.Y, size * Motion.SpringFrom(3, age / PopSeconds), Icons.Box.solid, Color.White);
            }
        }
    }

    /// <summary>How the found ones and all are told, as figures or in words.</summary>
    internal static string countPattern => "{0}/{1}";

    private void Count()
    {
        int popped = PoppedBy(_clock - PopSeconds), heard = PoppedBy(_clock + HeardBefore);
        if (heard > _heard)
            AudioManager.Instance?.playSound(SoundIds.SOUND_CHEST_SHOW);
        if (popped > _popped && _clock < float.MaxValue && !Motion.isReduced)
            FoundChestsFooterTextRef?.transform.PunchScale(new Vector3(1.1f), 0.1f, 3).InRealTime();
        (_heard, _popped) = (Math.Max(_heard, heard), popped);
        if (FoundChestsFooterTextRef is { } footer)
            footer.text = string.Format(_count, _boxes.Count(static box => box.before) + popped, _boxes.Length);
    }

    /// <summary>How many of those found just now are there at a moment.</summary>
    private int PoppedBy(float clock)
    {
        int fresh = _boxes.Count(static box => !box.before && box.now);
        return clock < 0 ? 0 : Math.Min(fresh, clock < fresh * Apart ? (int)(clock / Apart) + 1 : fresh);
    }
}
