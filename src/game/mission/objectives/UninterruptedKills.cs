namespace Grimsquad.Missions;

/// <summary>Kill a number of enemies in a row. A hit on the player resets the count, and the counter says so for a moment.</summary>
public sealed class UninterruptedKills : KillObjective
{
    private const float NewsSeconds = 3;

    private float _brokenUntil;

    protected override bool watches => IsObjectiveActive;

    protected override void objectiveAwake()
    {
        base.objectiveAwake();
        if (playerHealthHandler != null)
            playerHealthHandler.onHitAction += BeginAnew;
    }

    protected override void objectiveUpdate()
    {
        base.objectiveUpdate();
        if (_brokenUntil > 0 && Time.now >= _brokenUntil)
            TellOfBreak(until: 0);
    }

    protected override (string text, Color color) counterNote => _brokenUntil > 0
        ? (Localizer.text("COUNTER_ROW_BROKEN"), Look.BrickTrail) : (Localizer.text("COUNTER_UNHURT"), Look.Bone);

    // The count stays while the player can't act, and so does its display.
    protected override void onPlayerDisabled() { }
    protected override void onPlayerEnabled() { }

    private void BeginAnew(SceneObject? attacker, ref float damage)
    {
        if (!IsObjectiveActive || IsObjectiveCompleted || damage <= 0 || killCount == 0)
            return;
        killCount = 0;
        updateTopCounter();
        TellOfBreak(Time.now + NewsSeconds);
        punchTopCounter();
        playerGameObject?.Get<IngameTextHandler>()?.showText(Localizer.text("ROW_BROKEN"), NewsSeconds, () => IsObjectiveActive);
    }

    private void TellOfBreak(float until)
    {
        _brokenUntil = until;
        writeCounterNote();
    }
}
