using Grimsquad.Combat;
using Grimsquad.Presentation;

namespace Grimsquad.Missions;

/// <summary>
/// A bomb lies in the circle. Lure enough of the dead to it, and it goes off by itself. A setting can have it be content with fewer after
/// a while, for whoever can't keep them alive.
/// </summary>
public sealed class GatherHorde : AreaObjective
{
    private const float Beyond = 2, BlastScale = 3, SecondsPerEnemy = 7, AdviceSeconds = 4;
    private const int Fewest = 5;

    /// <summary>What is left of the bomb flies so far.</summary>
    private const float ShellSeconds = 2;
    private static readonly Vector3 Throw = new(10, 15, 10);

    public int EnemiesToGather = 10;

    /// <summary>Lies in the middle until it goes off.</summary>
    public SceneObject? Bomb;

    /// <summary>In seconds; 0 without an end.</summary>
    private readonly float _patience = SWRVE.GetResourceAttribute("Gameplay", "BombPatience", 0f);

    private int enemiesInRange;
    private float _waited;

    public override bool ShouldUseTypeWriter => false;
    public override string LocalizedObjectiveName => string.Format(Localizer.text(ObjectiveName), EnemiesToGather);

    protected override void objectiveAwake()
    {
        base.objectiveAwake();
        useTopCounter();
    }

    protected override void objectiveUpdate()
    {
        base.objectiveUpdate();
        if (IsObjectiveCompleted)
            return;
        _waited += Time.delta;
        if (_patience > 0 && _waited > _patience && EnemiesToGather > Fewest)
        {
            _waited -= SecondsPerEnemy;
            EnemiesToGather--;
            updateTopCounter();
        }
        int count = Math.Min(EnemiesToGather, LevelInfo.Instance!.GetEnemiesCountInRange(transform.position, GetAreaRadius()));
        if (count == enemiesInRange)
            return;
        if (count < enemiesInRange)
            playerGameObject?.Get<IngameTextHandler>()?.showText(Localizer.text("BOMB_WANTS_THEM_ALIVE"), AdviceSeconds);
        enemiesInRange = count;
        updateTopCounter();
        punchTopCounter();
    }

    protected override float updateObjectiveProgress() => EnemiesToGather > 0 ? (float)enemiesInRange / EnemiesToGather : 1;
    protected override void updateTopCounter() => writeTopCounter($"{enemiesInRange} / {EnemiesToGather}");

    /// <summary>The bomb waits for nobody: it goes off before the circle has closed.</summary>
    protected override void finishObjective()
    {
        ExplosionFinish();
        base.finishObjective();
    }

    private void ExplosionFinish()
    {
        if (Bomb is { } shell)
        {
            shell.Add<Body>().AddImpulse(Throw);
            Tween.Call(ShellSeconds, () => SceneObject.Destroy(shell)).SetTarget(shell);
        }
        if (PoolConfig.Take(PoolIds.POOLED_SCALEABLE_EXPLOSION) is { } blast)
        {
            blast.transform.position = transform.position;
            blast.Get<ScaleableEffect>()?.setScale(GetAreaRadius() + BlastScale);
        }
        AudioManager.Instance?.playSoundAtPosition(SoundIds.SOUND_ORBITAL_STRIKE_EXPLOSION, transform.position);
        LevelInfo.Instance!.KillAllEnemiesInRangeByObjectiveExplosion(transform.position, GetAreaRadius() + Beyond);
    }
}
