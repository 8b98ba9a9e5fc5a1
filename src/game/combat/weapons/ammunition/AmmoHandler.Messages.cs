namespace Grimsquad.Combat;

/// <summary>Messages about the magazine.</summary>
public sealed partial class AmmoHandler
{
    private const float NoteSeconds = 2;

    /// <summary>Short messages beside the magazine.</summary>
    public Text? note;

    /// <summary>The key that reloads. It stands in the place of the messages while the magazine is half empty.</summary>
    public SceneObject? reloadKey;

    private string _standingNote = "";
    private float _noteEnds;

    /// <summary>Shows a message about the magazine beside it, so that the banner is free for what the player can't see.</summary>
    public void Say(string textId)
    {
        note?.text = Localizer.text(textId);
        _noteEnds = Time.now + NoteSeconds;
    }

    /// <summary>Tells the player that the magazine is empty, once until it is reloaded.</summary>
    public void SayEmpty()
    {
        if (SentMagEmptyMessage || IsReloading)
            return;
        Say("PLAYER_MAG_EMPTY");
        SentMagEmptyMessage = true;
    }

    /// <summary>Whether the gun in hand can't fire until the player finds ammunition.</summary>
    public bool isDry => isInitialized && isSpent && !isFound && !isBurning;

    /// <summary>Whether a reload begins in a moment, because the magazine is empty or the player has asked for it.</summary>
    private bool isAboutToReload => isAskedFor || IsMagEmpty && !isSpent && !isFound;

    private void ShowMessages()
    {
        if (IsMagEmpty)
            SayEmpty();
        if (Time.now >= _noteEnds)
            note?.text = IsReloading || isAskedFor ? Localizer.text("GUN_RELOADS")
                : isDry ? Localizer.text("PLAYER_MAG_EMPTY") : _standingNote;
        reloadKey?.SetActive(note?.text == "" && missing > 0 && segmentsLeft * 2 <= weaponSpecs.maxSegmentsAtATime);
    }

    /// <summary>Removes a message that is out of date.</summary>
    private void TakeBack() => _noteEnds = Time.now;
}
