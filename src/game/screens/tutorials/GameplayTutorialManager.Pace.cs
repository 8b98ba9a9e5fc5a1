using Grimsquad.Combat;
using Grimsquad.Presentation;

namespace Grimsquad.Screens;

/// <summary>The game's speed: it nearly stops while a lesson waits for a key.</summary>
public sealed partial class GameplayTutorialManager
{
    private const float SlowPace = 0.1f, SlowDownSeconds = 2, SpeedUpSeconds = 0.25f, LargeHand = 1.6f;
    private const string Id = "Lesson", Clearer = "TUTORIAL_CLEARER";

    /// <summary>Seconds on the <see cref="clock"/> after which an unused control is explained more clearly.</summary>
    private const float ClearerAfter = 6;

    private float _pace = 1, _waitsSince = float.MaxValue;
    private bool slowmoMode, playerDisabled;

    /// <summary>Whether the step was interrupted because the player has died, and whether it had stopped him from acting.</summary>
    private bool _resumesAfterRevival, _disablesPlayerAgain;

    /// <summary>Seconds that the player has had for lessons: they pass at the same speed in slow motion, and not in a pause.</summary>
    public float clock { get; private set; }

    /// <summary>The key that the current lesson waits for; none between lessons.</summary>
    public Key askedKey { get; set; }

    /// <summary>
    /// Slows the game down, so that the player has time to read and to find a key. He can run, but nothing can hurt him meanwhile.
    /// </summary>
    public void PauseGame()
    {
        playerHealthHandler.SetGodMode(true, Id);
        slowmoMode = true;
        _waitsSince = clock;
        SetPace(SlowPace, SlowDownSeconds, Ease.OutQuad);
    }

    public void PauseGameDisablePlayer()
    {
        playerController.disablePlayer(isTutorial: false);
        playerDisabled = true;
        awaitedKey.control = _control;
        awaitedKey.sceneObject.SetActive(true);
        AudioManager.Instance?.playSound(SoundIds.SOUND_TUTORIAL_XELDAR_POPUP);
        PauseGame();
    }

    public void ResumeGameEnablePlayer()
    {
        slowmoMode = _resumesAfterRevival = false;
        playerHealthHandler.SetGodMode(false, Id);
        HoldFeet(false);
        askedKey = Key.None;
        awaitedKey.sceneObject.SetActive(false);
        tutorialHand.transform.localScale = Vector3.One;
        if (playerDisabled)
            playerController.enablePlayer();
        playerDisabled = false;
        SetPace(1, SpeedUpSeconds, Ease.InQuad);
    }

    public void HoldFeet(bool areHeld)
    {
        if (player.Get<TapToMove>() is { } feet)
            feet.enabled = !areHeld;
        if (areHeld)
            player.Get<ThirdPersonCharacter>()?.Stop();
    }

    private void UpdatePace()
    {
        clock += Time.realDelta;
        bool isDead = isPlayerDead;
        if (slowmoMode && isDead)
            InterruptStep();
        else if (_resumesAfterRevival && !isDead)
            ResumeStep();
        else if (slowmoMode && Array.Exists(slots, static slot => slot.face is { isSelected: true }))
            LetFollow();
        else if (slowmoMode && clock > _waitsSince + ClearerAfter)
            ExplainMoreClearly();
        if (_pace < 1 || Time.scale is > 0 and < 1)
            Time.scale = _pace;
    }

    private void InterruptStep()
    {
        (_disablesPlayerAgain, var asked) = (playerDisabled, askedKey);
        ResumeGameEnablePlayer();
        (_resumesAfterRevival, askedKey) = (true, asked);
        SetTutorialHandVisibility(false);
        SetPace(1, 0, Ease.Linear); // the fall plays at normal speed
    }

    private void ResumeStep()
    {
        _resumesAfterRevival = false;
        SetTutorialHandVisibility(true);
        if (_disablesPlayerAgain)
            PauseGameDisablePlayer();
        else
            PauseGame();
    }

    /// <summary>While the player aims with the gear, nobody tells him to press its key.</summary>
    private void LetFollow()
    {
        if (_waitsSince == float.MaxValue)
            HideCinematicBars();
        _waitsSince = clock;
    }

    private void ExplainMoreClearly()
    {
        _waitsSince = float.MaxValue;
        tutorialHand.transform.localScale = new Vector3(LargeHand);
        ShowCinematicBars();
        ShowLocalizedCinematicText(Clearer, _control!);
        AudioManager.Instance?.playSound(SoundIds.SOUND_TUTORIAL_XELDAR_POPUP);
    }

    private void SetPace(float to, float seconds, Ease ease)
    {
        Tweens.Kill(this);
        Tween.Float(_pace, to, seconds, pace => _pace = pace).SetEase(ease).InRealTime().SetTarget(this);
    }
}
