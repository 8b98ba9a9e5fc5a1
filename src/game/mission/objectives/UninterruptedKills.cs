namespace Grimsquad.Missions;

/// <summary>Kill a number of enemies in a row. A hit on the player resets the count.</summary>
public sealed class UninterruptedKills : KillObjective
{
    private const float NewsSeconds = 3;

    protected override bool watches => IsObjectiveActive;

    protected override void objectiveAwake()
    {
        base.objectiveAwake();
        if (playerHealthHandler != null)
            playerHealthHandler.onHitAction += BeginAnew;
    }

    // The count stays while the player can't act, and so does its display.
    protected override void onPlayerDisabled() { }
    protected override void onPlayerEnabled() { }

    private void BeginAnew(SceneObject? attacker, ref float damage)
    {
        if (!IsObjectiveActive || IsObjectiveCompleted || damage <= 0 || killCount == 0)
            return;
        killCount = 0;
        updateTopCounter();
        punchTopCounter();
        playerGameObject?.Get<IngameTextHandler>()?.showText(Localizer.text("ROW_BROKEN"), NewsSeconds, () => killCount == 0);
    }
}
