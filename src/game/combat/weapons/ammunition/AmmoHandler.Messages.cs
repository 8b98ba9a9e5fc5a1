namespace Grimsquad.Combat;

/// <summary>Messages about the magazine.</summary>
public sealed partial class AmmoHandler
{
    private const float NoteSeconds = 2, AdviceSeconds = 4;

    /// <summary>Short messages beside the magazine.</summary>
    public Text? note;

    private string _dryMessage = "", _standingNote = "";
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
        if (SentMagEmptyMessage)
            return;
        Say("PLAYER_MAG_EMPTY");
        SentMagEmptyMessage = true;
    }

    /// <summary>Tells a player who puts the gun away that he can't wait for its magazine meanwhile. It is told once.</summary>
    private void TellOfPause()
    {
        bool isNews = isInitialized && segmentsLeft <= weaponSpecs.maxSegmentsAtATime / 2 && !isSpent && !isFound
            && !game.lessons.HasLearnt(Lesson.Reload);
        if (isNews && Get<IngameTextHandler>()?.showAside(Localizer.text("GUN_RELOADS_IN_HAND"), AdviceSeconds, helpsNow: true) == true)
            game.lessons.Learn(Lesson.Reload);
    }

    private void ShowMessages()
    {
        if (IsMagEmpty)
            SayEmpty();
        if (IsReloading)
            note?.text = Localizer.text("GUN_RELOADS");
        else if (Time.now > _noteEnds)
            note?.text = _standingNote;
        TellWhenDry(isSpent && !isFound && !isBurning && !isDead);
    }

    /// <summary>Removes a message that is out of date.</summary>
    private void TakeBack() => _noteEnds = Time.now;

    /// <summary>Shows what helps for as long as the player holds a gun without any ammunition.</summary>
    private void TellWhenDry(bool isDry)
    {
        if (!isDry && _dryMessage == "" || Get<IngameTextHandler>() is not { } text)
            return;
        if (isDry)
        {
            if (_dryMessage == "" && Scenes.Find<WeaponSwitchHandler>() is { } change)
                _dryMessage = string.Format(Localizer.text("PLAYER_OUT_OF_AMMUNITION"), KeyCap.NameOf(change.key, change.padButton));
            if (_dryMessage != "" && !text.isSaying(_dryMessage))
                text.showAside(_dryMessage, 0, most: int.MaxValue, helpsNow: true);
            return;
        }
        if (text.isSaying(_dryMessage))
            text.hideText();
        _dryMessage = "";
    }
}
