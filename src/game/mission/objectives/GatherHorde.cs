using Grimsquad.Combat;
using Grimsquad.Presentation;

namespace Grimsquad.Missions;

/// <summary>
/// Lure enough enemies into a circle with a bomb, which then explodes. When the leader leaves it, a message reminds him that they follow
/// him; when he kills some there, that he should spare them. Until it explodes, mates and turrets spare those near it.
/// </summary>
public sealed class GatherHorde : AreaObjective
{
    private const float Beyond = 2, BlastScale = 3, ScorchSize = 3.5f, AdviceSeconds = 4;

    /// <summary>
    /// Enemies within this many metres of the circle count as being lured into it. The leader lures them from there, too, because they
    /// cross the circle on their way to him.
    /// </summary>
    private const float Lure = 6;

    /// <summary>Seconds from the last arrival to the explosion, in which the view moves there, and those for which it stays.</summary>
    private const float FuseSeconds = 0.8f, SightSeconds = 1.2f;

    /// <summary>
    /// Further blasts all over the circle, because a single one is over before the player has looked there: their number, the seconds
    /// between them, and their size in metres.
    /// </summary>
    private const int Blasts = 9;
    private const float BlastsApart = 0.12f, BlastSize = 6;

    /// <summary>Seconds that the bomb's shell flies after the explosion, and its impulse.</summary>
    private const float ShellSeconds = 2;
    private static readonly Vector3 Throw = new(10, 15, 10);

    public int EnemiesToGather = 10;

    /// <summary>Lies in the middle until it explodes.</summary>
    public SceneObject? Bomb;

    private int enemiesInRange;

    /// <summary>Whether the leader has been near or half of the enemies are there, and whether he is outside the circle now.</summary>
    private bool _isFound, _isOutside;

    public override string LocalizedObjectiveName => string.Format(base.LocalizedObjectiveName, EnemiesToGather);

    protected override void objectiveAwake()
    {
        base.objectiveAwake();
        useTopCounter();
        ObjectiveActivatedEvent += () => UseAsBait(true);
        ObjectiveCompletedEvent += () => UseAsBait(false);
        ObjectiveFailedEvent += () => UseAsBait(false);
    }

    private void UseAsBait(bool areBait)
    {
        if (LevelController.Instance is not { } level)
            return;
        level.briefing.isBait = areBait ? IsNear : null;
        level.onEnemyDeath -= AskToSpare;
        if (areBait)
            level.onEnemyDeath += AskToSpare;
    }

    private void AskToSpare(SceneObject enemy, Hit hit)
    {
        if (!IsObjectiveCompleted && IsNear(enemy) && enemy.Get<HealthHandler>() is not { isOthersVictim: true })
            playerGameObject?.Get<IngameTextHandler>()?.showAside(Localizer.text("BOMB_SPARE_THEM"), AdviceSeconds, helpsNow: true,
                isTrue: () => !IsObjectiveCompleted);
    }

    private bool IsNear(SceneObject? somebody) => somebody != null
        && Vector3.Distance(somebody.transform.position, transform.position) < GetAreaRadius() + Lure;

    protected override void objectiveUpdate()
    {
        base.objectiveUpdate();
        if (IsObjectiveCompleted)
            return;
        if (_isOutside != isLeaderOutside)
        {
            _isOutside = !_isOutside;
            if (_isFound && _isOutside)
                playerGameObject?.Get<IngameTextHandler>()?.showText(Localizer.text("BOMB_THEY_FOLLOW"), AdviceSeconds,
                    () => !IsObjectiveCompleted && _isOutside);
        }
        _isFound |= IsNear(playerGameObject) || 2 * enemiesInRange >= EnemiesToGather;
        int count = Math.Min(EnemiesToGather, LevelInfo.Instance!.GetEnemiesCountInRange(transform.position, GetAreaRadius()));
        if (count == enemiesInRange)
            return;
        enemiesInRange = count;
        updateTopCounter();
        punchTopCounter();
    }

    /// <summary>The bomb is ready from the beginning, wherever the squad is.</summary>
    protected override bool isAnyPlayerInCircle() => IsObjectiveActive;

    /// <summary>The arrow leads to the bomb until a member of the squad is there.</summary>
    protected override void updateIndicatorStatus() => ShouldShowIndicator = !base.isAnyPlayerInCircle();

    protected override bool isAway => !_isFound; // luring leads out of the circle

    protected override float updateObjectiveProgress() => EnemiesToGather > 0 ? (float)enemiesInRange / EnemiesToGather : 1;
    protected override (string text, Color color) counterNote => (Localizer.text("BOMB_ALIVE"), Look.Bone);
    protected override void updateTopCounter() => writeTopCounter(Count(enemiesInRange, EnemiesToGather));

    /// <summary>The bomb explodes when the view has had time to move there, before the circle has closed.</summary>
    protected override void finishObjective()
    {
        var briefing = LevelController.Instance?.briefing;
        briefing?.spectacle = sceneObject;
        AudioManager.Instance?.playSoundAtPosition(SoundIds.SOUND_FUSE, transform.position);
        CallLater(FuseSeconds, () =>
        {
            ExplosionFinish();
            base.finishObjective();
        });
        CallLater(FuseSeconds + SightSeconds, () => briefing?.spectacle = null);
    }

    private void ExplosionFinish()
    {
        if (Bomb is { } shell)
        {
            shell.Add<Body>().AddImpulse(Throw);
            CallLater(ShellSeconds, () => SceneObject.Destroy(shell));
        }
        PoolConfig.Show(PoolIds.POOLED_SCALEABLE_EXPLOSION, transform.position, GetAreaRadius() + BlastScale);
        for (int i = 1; i <= Blasts; i++)
        {
            var place = transform.position + Headings.ToDirection(i * 160) * (GetAreaRadius() * 0.7f);
            CallLater(i * BlastsApart, () => PoolConfig.Show(PoolIds.POOLED_SCALEABLE_EXPLOSION, place, BlastSize));
        }
        PoolConfig.Show(PoolIds.POOLED_SHOCK_WAVE, transform.position with { Y = 0.1f });
        BurntGround.Add(transform.position, ScorchSize);
        VirtualCameraShake.Shake(4, 7, 0.6f);
        AudioManager.Instance?.playSoundAtPosition(SoundIds.SOUND_ORBITAL_STRIKE_EXPLOSION, transform.position);
        LevelInfo.Instance!.KillAllEnemiesInRangeByObjectiveExplosion(transform.position, GetAreaRadius() + Beyond);
    }
}
