using Grimsquad.Presentation;

namespace Grimsquad.Screens;

/// <summary>A row of the mission's supply boxes. Found boxes are lit; those found just now pop up one after the other.</summary>
public sealed class ResultScreenChestsFoundHandler : Graphic
{
    /// <summary>The format for the numbers of found boxes and of all boxes.</summary>
    internal const string countPattern = "{0}/{1}";

    /// <summary>Seconds in which the boxes grow to full size.</summary>
    internal const float AppearSeconds = 0.5f;

    private const float Apart = 0.5f, PopSeconds = 0.2f, Gap = 12;

    /// <summary>Seconds that a box is heard before it pops up.</summary>
    private const float HeardBefore = 0.4f;

    private (bool before, bool now)[] _boxes = [];
    private float _clock, _appeared;
    private int _heard, _popped;

    /// <summary>The numbers of boxes found earlier and in this mission, and the number that the text tells.</summary>
    private int _foundBefore, _foundNow, _told;

    /// <summary>The count of found boxes.</summary>
    public Text? FoundChestsFooterTextRef;

    public ResultScreenChestsFoundHandler() => takesPointer = false;

    /// <summary>Shows the boxes found earlier, and after a delay those found in this mission.</summary>
    /// <param name="delay">In seconds of real time; below 0 all boxes are shown at once.</param>
    public void ShowChestsFound((bool before, bool now)[] boxes, float delay)
    {
        (_boxes, _appeared) = (boxes, Motion.isReduced ? AppearSeconds : 0);
        (_clock, _heard) = (delay < 0 ? float.MaxValue : -delay, delay < 0 ? int.MaxValue : 0);
        (_foundBefore, _foundNow, _told) = (boxes.Count(static box => box.before), boxes.Count(static box => !box.before && box.now), -1);
        Count();
    }

    public void Complete() => (_clock, _heard) = (float.MaxValue, int.MaxValue);

    protected override void Update()
    {
        _clock += Time.realDelta;
        _appeared = Math.Min(AppearSeconds, _appeared + Time.realDelta);
        Count();
    }

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        int found = 0;
        float grown = Ease.Spring.At(_appeared / AppearSeconds);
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
                    painter.Shadow(Rect.Around(new Vector2(x, rect.center.Y), new Vector2(size * 0.8f)), Look.Lamp.WithAlpha(0.4f),
                        size * 0.3f, size * 0.4f);
                painter.Sprite(x, rect.center.Y, size * Motion.SpringFrom(3, age / PopSeconds), Icons.Box.solid, Color.White);
            }
        }
    }

    private void Count()
    {
        int popped = PoppedBy(_clock - PopSeconds), heard = PoppedBy(_clock + HeardBefore);
        if (heard > _heard)
            AudioManager.Instance?.playSound(SoundIds.SOUND_CHEST_SHOW);
        if (popped > _popped && _clock < float.MaxValue && !Motion.isReduced)
            FoundChestsFooterTextRef?.transform.PunchScale(new Vector3(1.1f), 0.1f, 3).InRealTime();
        (_heard, _popped) = (Math.Max(_heard, heard), popped);
        if (_foundBefore + popped == _told)
            return;
        _told = _foundBefore + popped;
        FoundChestsFooterTextRef?.text = string.Format(countPattern, _told, _boxes.Length);
    }

    /// <summary>Counts the new boxes that have popped up at a time.</summary>
    private int PoppedBy(float clock) =>
        clock < 0 ? 0 : clock < _foundNow * Apart ? Math.Min(_foundNow, (int)(clock / Apart) + 1) : _foundNow;
}
