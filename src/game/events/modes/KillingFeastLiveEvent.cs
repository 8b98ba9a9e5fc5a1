/*
 * Scores a point for each enemy that dies while the objective is active, through a callback
 * attached at spawn, and outside special tournaments lets elite enemies leave pickups that add
 * time.
 */
using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Events;

/// <summary>Kill as many enemies as possible before the time is over. In tournaments giants drop hourglasses, which add time.</summary>
public sealed class KillingFeastLiveEvent : CountdownMode
{
    public Template? hourGlass;

    /// <summary>In seconds.</summary>
    [SetOutside] public float HourGlassTimeRestoreAmount = 8;

    private FadingPickups? _hourGlasses;
    private int killedEnemies;

    public override int GetScore() => killedEnemies;

    protected override void objectiveAwake()
    {
        // Must run first, because it sets the tournament that the next condition reads.
        base.objectiveAwake();
        if (!tournament.isSpecialTournament && hourGlass != null)
            _hourGlasses = new FadingPickups(hourGlass, this, () => AddTime(HourGlassTimeRestoreAmount));
        Action<SceneObject> count = Count;
        SpawnerUtils.EnemySpawned += enemy => enemy.Get<HealthHandler>()?.addOnDeathCallback(count);
    }

    private void Count(SceneObject enemy)
    {
        if (IsObjectiveActive)
            killedEnemies++;
        // The pool is null in a special tournament or without a template, and then nothing drops.
        if (enemy.Get<EliteEnemyHandler>() != null)
            _hourGlasses?.Drop(enemy.transform.position);
    }
}
