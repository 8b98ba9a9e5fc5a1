namespace Grimsquad.Missions;

/// <summary>Kill a number of enemies in a row. Whatever touches the player, a healing too, begins the row anew.</summary>
public sealed class UninterruptedKills : KillObjective
{
    protected override bool watches => IsObjectiveActive;

    protected override void objectiveAwake()
    {
        base.objectiveAwake();
        if (playerHealthHandler != null)
            playerHealthHandler.onHitAction += BeginAnew;
    }

    private void BeginAnew(SceneObject? attacker, ref float damage)
    {
        if (!IsObjectiveActive || IsObjectiveCompleted)
            return;
        killCount = 0;
        updateTopCounter();
        punchTopCounter();
    }
}
