using Grimsquad.Events;

namespace Grimsquad.Screens;

/// <summary>A row of the challenge list. A finished challenge stays for a moment before the next one replaces it.</summary>
internal sealed class ChallengeRow
{
    /// <summary>The width of the text and the points together, and the space between them.</summary>
    private const float Width = TaskList.TaskWidth - 2 * TaskList.Side, Gap = 12;

    /// <summary>The text's place once the seal of a finished challenge stands before it.</summary>
    private const float BesideSeal = 56;

    private readonly SceneObject _row, _seal;
    private readonly Text _text, _points;
    private readonly Bar _bar;
    private ChallengeSpawnerConnection? _shown;
    private bool _isDone;

    public ChallengeRow(SceneObject row)
    {
        _row = row;
        _text = row.AddText("", TaskList.Row, Place.TopLeft(TaskList.Side, TaskList.TextY, Width));
        _points = row.AddText("", TaskList.Row, Place.TopRight(TaskList.Side, TaskList.TextY), Look.Soft);
        _bar = TaskList.AddBar(row, TaskList.BarY);
        _seal = row.AddSeal(Icons.Check, Place.TopLeft(22, TaskList.TextY - 13, 26, 26), Look.Mint);
    }

    public void Show(ChallengeSpawnerConnection? entry)
    {
        if (entry != _shown || entry is { Active: true } == _isDone)
            Change(entry);
        if (entry is { Active: true })
            _bar.value = entry.Challenge.Progress;
    }

    private void Change(ChallengeSpawnerConnection? entry)
    {
        bool isNew = entry != _shown && _shown != null;
        (_shown, _isDone) = (entry, entry is not { Active: true });
        _row.SetActive(entry != null);
        if (entry == null)
            return;
        _text.text = entry.Challenge.ChallengeTranslatedText;
        _points.text = entry.Challenge.paysByPiece ? Localizer.text("MODE_PER_KILL") : $"+{entry.Challenge.ChallengePoints}";
        var place = (RectTransform)_text.transform;
        float left = _isDone ? BesideSeal : TaskList.Side;
        place.anchoredPosition = place.anchoredPosition with { X = left };
        place.SetWidth(TaskList.Side + Width - left - _points.preferredWidth - Gap);
        _text.color = _isDone ? Look.Mint : Look.Bone;
        _points.color = _isDone ? Look.Mint : Look.Soft;
        _bar.color = _isDone ? Look.Mint : Look.Lamp;
        _bar.value = _isDone ? 1 : entry.Challenge.Progress;
        _seal.SetActive(_isDone);
        if (!isNew)
            return;
        // Starts the bar anew, which would show the last challenge's progress as a loss.
        _row.SetActive(false);
        _row.SetActive(true);
        _row.transform.localScale = new Vector3(1, 0, 1);
        _row.transform.TweenScale(1, 0.5f).SetEase(Ease.OutExpo);
    }
}
