/*
 * Keeps one row in step with the challenge entry handed to Show. Show compares the entry with the
 * one last drawn and redraws through Change only if it is another one or its Active state has
 * turned; otherwise just the bar follows the progress. A null entry hides the row.
 */
using Grimsquad.Events;

namespace Grimsquad.Screens;

/// <summary>A row of the challenge list. A finished challenge stays for a moment before the next one replaces it.</summary>
internal sealed class ChallengeRow
{
    private readonly SceneObject _row, _seal;
    private readonly Text _text, _points;
    private readonly Bar _bar;
    private ChallengeSpawnerConnection? _shown;
    private bool _isDone;

    public ChallengeRow(SceneObject row)
    {
        _row = row;
        _bar = TaskList.AddBar(row, TaskList.BarY);
        var line = row.AddLine(Place.AlongTop(0, 2 * TaskList.TextY, TaskList.Side, TaskList.Side), 12);
        _seal = line.AddSeal(Icons.Check, Place.Left(0, 0, 26, 26), Look.Mint);
        _text = line.AddText("", TaskList.Row).Grow();
        _text.minSize = 16;
        _points = line.AddText("", TaskList.Row, color: Look.Soft);
    }

    public void Show(ChallengeSpawnerConnection? entry)
    {
        // _isDone is the opposite of Active as last drawn, so equality means a change: an active
        // entry while it is true, or an inactive one while it is false.
        if (entry != _shown || entry is { Active: true } == _isDone)
            Change(entry);
        if (entry is { Active: true })
            _bar.value = entry.Challenge.Progress;
    }

    private void Change(ChallengeSpawnerConnection? entry)
    {
        // Has to be read before _shown is overwritten. The first entry, or one that follows null,
        // appears without unfolding.
        bool isNew = entry != _shown && _shown != null;
        (_shown, _isDone) = (entry, entry is not { Active: true });
        _row.SetActive(entry != null);
        if (entry == null)
            return;
        _text.text = entry.Challenge.ChallengeTranslatedText;
        _points.text = entry.Challenge.paysByPiece ? Localizer.text("MODE_PER_KILL") : $"+{entry.Challenge.ChallengePoints}";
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
