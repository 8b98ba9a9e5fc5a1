using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Missions;

/// <summary>Kill a number of enemies. Whoever kills one, it counts; the counter at the top of the screen keeps up with it.</summary>
public abstract class KillObjective : Objective
{
    public int enemiesToKill = 10;

    protected int killCount;

    public override bool ShouldUseTypeWriter => false;
    public override string LocalizedObjectiveName => string.Format(Localizer.text(ObjectiveName), enemiesToKill);

    protected override void objectiveAwake()
    {
        SpawnerUtils.EnemySpawned += Watch;
        useTopCounter();
    }

    protected override float updateObjectiveProgress() => (float)killCount / enemiesToKill;

    protected override (string text, Color color) counterNote => (Localizer.text("COUNTER_KILLED"), Look.Soft);
    protected override void updateTopCounter() => writeTopCounter(Count(killCount, enemiesToKill));

    /// <summary>Whether a death is of interest that comes later to somebody who appears now.</summary>
    protected virtual bool watches => true;

    private void Watch(SceneObject enemy)
    {
        if (watches)
            enemy.Get<HealthHandler>()?.addOnDeathCallback(CountDeath);
    }

    private void CountDeath(SceneObject enemy)
    {
        // One blast may kill more than were still to be killed.
        if (!IsObjectiveActive || IsObjectiveCompleted || killCount >= enemiesToKill)
            return;
        killCount++;
        updateTopCounter();
        punchTopCounter();
    }
}
