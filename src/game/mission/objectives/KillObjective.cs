using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Missions;

/// <summary>Kill a number of enemies. Kills by the whole squad count, and the counter at the top of the screen shows them.</summary>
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

    /// <summary>True if the deaths of enemies that appear now should be counted.</summary>
    protected virtual bool watches => true;

    private void Watch(SceneObject enemy)
    {
        if (watches)
            enemy.Get<HealthHandler>()?.addOnDeathCallback(CountDeath);
    }

    private void CountDeath(SceneObject enemy)
    {
        // One blast may kill more enemies than needed.
        if (!IsObjectiveActive || IsObjectiveCompleted || killCount >= enemiesToKill)
            return;
        killCount++;
        updateTopCounter();
        punchTopCounter();
    }
}
