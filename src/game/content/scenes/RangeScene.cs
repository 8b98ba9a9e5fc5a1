/*
 * Sets up a street for trying weapons, without a mission. Build makes the sky, the street, the
 * leader and then a RangeMaster, which keeps a list of targets, brings new ones in a steady
 * rhythm, swaps the leader on a key press and revives him after a fall. Each RangeTarget steers
 * itself in Update: it turns to the player, walks if he is too far, and starts a bite or a throw
 * whose effect follows a moment later.
 */
using Grimsquad.Combat;
using Grimsquad.Content.City;
using Grimsquad.Missions;
using Grimsquad.Presentation;
using Grimsquad.UI;

namespace Grimsquad.Content;

/// <summary>A street to try the weapons in. Keys 1 to 9 choose who leads; an odd seed makes it night.</summary>
internal static class RangeScene
{
    public static void Build()
    {
        // No seed counts as 0, which is day. Comparing with 0 also makes negative odd seeds night,
        // as -3 % 2 is -1.
        bool isNight = (Launch.seed ?? 0) % 2 != 0;
        _ = new SceneObject("Sky", sky => sky.Add<Sky>(air => air.atmosphere = isNight ? Atmosphere.Night : Atmosphere.Day));
        Lights.areOn = isNight;
        StreetBlock.Build();
        SquadLeader.Enter(Vector3.Zero, lands: true);
        _ = new SceneObject("Range", range =>
        {
            range.Add<RangeMaster>(master => master.most = Launch.count ?? 24);
            range.Add<AmmoDropOnDeathHandler>();
        });
        Canvas.Create("Weapons", canvas =>
        {
            canvas.Get<Canvas>()!.takesFocus = false;
            canvas.AddText("1 to 9: weapons", Lettering.Small, Place.TopLeft(32, 40), Look.Soft);
        });
    }
}

/// <summary>Keeps targets coming, gives out weapons, and revives whoever fell.</summary>
internal sealed class RangeMaster : Component
{
    private const float Pause = 0.8f, Edge = 24, ReviveSeconds = 3;
    /// <summary>
    /// How many targets may be there at first, the standing ones included.
    /// </summary>
    private const int First = 6;

    public int most = 24;

    private readonly List<SceneObject> _targets = [];
    /// <summary>
    /// The first hunter waits until the clock shows 2. A negative _diedAt means that no death is
    /// being timed.
    /// </summary>
    private float _next = 2, _diedAt = -1;
    private int _count;
    /// <summary>
    /// The profile's choice as it was at the start, put back on quitting because Rearm may change
    /// it.
    /// </summary>
    private CharacterIds _selected;

    /// <summary>Trying somebody out is no choice for the profile.</summary>
    protected override void OnApplicationQuit() => GameData.Instance.Player.selectedCharacterId = _selected;

    protected override void Start()
    {
        _selected = GameData.Instance.getSelectedCharacterId();
        // Three standing targets in a row beside the street's centre. They fill three of the first
        // six places until they are killed.
        foreach (float distance in (ReadOnlySpan<float>)[5, 8, 11])
            Bring(RangeTarget.Habit.Stand, new Vector3(distance, 0, 2.5f));
    }

    protected override void Update()
    {
        if (LevelController.Instance is not { player: { } player } level)
            return;
        for (int i = 0; i < 9; i++)
        {
            // Key 1 is the character with id 0, key 9 the one with id 8.
            if (Input.WasPressed((Key)((int)Key.Digit1 + i)))
                Rearm(player, (CharacterIds)i);
        }
        Revive(level, player);
        _targets.RemoveAll(static target => !target.IsAlive() || !target.activeSelf);
        // The limit rises by one for every five brought: 6 at first, 8 after ten, and 24 after
        // ninety, where the default for most stops it.
        if (Time.now < _next || _targets.Count >= Math.Min(most, First + _count / 5))
            return;
        _next = Time.now + Pause;
        // One of four sides, in steps of 90 degrees. The point 24 ahead and up to 4 aside is
        // turned around the world's origin, not around the player. Every sixth newcomer throws.
        float side = Chance.Range(0, 4) * 90, aside = Chance.Range(-4f, 4f);
        Bring(++_count % 6 == 0 ? RangeTarget.Habit.Throw : RangeTarget.Habit.Hunt, Vector3.Transform(new Vector3(aside, 0, Edge), Headings.ToRotation(side)));
    }

    private void Bring(RangeTarget.Habit habit, Vector3 place)
    {
        int individual = Chance.Range(1, 40);
        _targets.Add(new SceneObject("Target", target => RangeTarget.Build(target, habit, place, individual)));
    }

    private static void Rearm(SceneObject player, CharacterIds who)
    {
        // Read before the old player is destroyed, so that the new one stands in the same place
        // and looks the same way.
        var (place, heading) = (player.transform.position, player.transform.heading);
        foreach (string name in (ReadOnlySpan<string>)["Player display", "CameraFollowPlayer"])
            SceneObject.Destroy(Scenes.Find(name));
        SceneObject.Destroy(player);
        // Cleared before the new leader enters, so the level doesn't hold on to the destroyed one.
        LevelController.Instance!.player = null;
        SquadLeader.Enter(place, who, heading);
    }

    private void Revive(LevelController level, SceneObject player)
    {
        if (player.Get<HealthHandler>()!.isDead() != true)
        {
            _diedAt = -1;
            return;
        }
        // Set once per death; setting it in each frame would put off the revival forever.
        if (_diedAt < 0)
            _diedAt = Time.now;
        if (Time.now < _diedAt + ReviveSeconds)
            return;
        // He returns to the origin, where he first entered, and not to where he fell.
        player.Get<PlayerController>()!.respawnPlayer(Vector3.Zero);
        player.Get<HealthHandler>()!.SetGodMode(true, "Range", 2);
        level.gameRunning = true;
    }
}

/// <summary>One of the dead with a single habit: it stands, comes to bite, or keeps away and throws bricks.</summary>
internal sealed class RangeTarget : Component
{
    public enum Habit { Stand, Hunt, Throw }

    private const float BiteRange = 1.3f, BiteDamage = 6, BitePause = 1.4f, ThrowRange = 9, ThrowPause = 2.2f;

    public Habit habit;
    public float speed;

    /// <summary>
    /// One buffer for all targets, so the search for neighbours needs no new list in each frame.
    /// Its content matters only within a single call of Room.
    /// </summary>
    private static readonly List<ObjectInfo> Neighbours = [];

    private Animator _animator = null!;
    /// <summary>
    /// _nextAct is when the next attack may start, _acts when the target may walk again.
    /// </summary>
    private float _nextAct, _acts;

    public static void Build(SceneObject target, Habit habit, Vector3 place, int individual)
    {
        // Throwers are of one kind whatever their number. For the others 7 is tested before 4: 28
        // gives a footballer, 12 a runner and 5 a plain one.
        var kind = habit == Habit.Throw ? EnemyIds.ENEMY_ZOMBIE_ANARCHIST
            : individual % 7 == 0 ? EnemyIds.ENEMY_ZOMBIE_FOOTBALLER : individual % 4 == 0 ? EnemyIds.ENEMY_ZOMBIE_RUNNER : EnemyIds.ENEMY_ZOMBIE_PLAIN;
        var record = EnemyConfig.getSpecs(kind)!;
        (target.tag, target.layer) = ("Enemy", Layers.Enemy);
        target.transform.localPosition = place;
        Cast.Enemy(target, kind, individual);
        target.Add<BoxCollider>(box => (box.center, box.size) = (new Vector3(0, 0.92f, 0), new Vector3(0.75f, 1.85f, 0.75f)));
        target.Add<Body>(body => body.isKinematic = true);
        target.Add<HealthBarAssigner>();
        // Standing targets have 60 health; the others have that of their kind.
        target.Add<HealthHandler>(health =>
        {
            (health.hideBarAtFullHealth, health.deathEffect) = (true, PoolIds.POOLED_BLOOD_FX_GREEN);
            (health.type, health.healthBase, health.useGenericDeath, health.displayDamage) = (HealthType.TYPE_HOSTILE, habit == Habit.Stand ? 60 : record.health, true, true);
            (health.hitRotationAmount, health.hitRotationAxis) = (28, new Vector3(-1, 0.4f, 0));
            health.hitParticleEffect = PlayerTemplate.Wounds(target);
        });
        target.Add<RangeTarget>(one => (one.habit, one.speed) = (habit, record.speed));
    }

    protected override void Start() => _animator = Get<Animator>()!;

    protected override void Update()
    {
        // Nothing moves or attacks until the spawn animation is over.
        if (LevelController.Instance?.player is not { } player || _animator.IsPlaying("spawn"))
            return;
        // Height is left out, so targets turn and walk on the level.
        var way = (player.transform.position - transform.position) with { Y = 0 };
        float distance = way.Length();
        // At 240 degrees a second, a half turn takes 0.75 seconds.
        transform.heading = Headings.Towards(transform.heading, Headings.Of(way), 240 * Time.delta);
        bool isAlive = player.Get<HealthHandler>()?.isDead() == false;
        // A standing target never finds the player too far. A hunter stops at 1.3 * 0.8 = 1.04,
        // well within its bite range. A thrower stops at 9, but doesn't step back when the player
        // comes nearer.
        float wanted = habit switch { Habit.Stand => float.MaxValue, Habit.Throw => ThrowRange, _ => BiteRange * 0.8f };
        bool walks = distance > wanted && Time.now > _acts;
        _animator.SetFloat("Forward", walks ? 1 : 0, 0.15f, Time.delta);
        // Walking implies a distance above 1.04, so the direction can be normalized.
        if (walks)
            transform.position += (Vector3.Normalize(way) + Room()) * (speed * Time.delta);
        // A dead player isn't attacked, though targets still walk up to him.
        if (!isAlive || Time.now < _nextAct || habit == Habit.Stand)
            return;
        // One more than the distance at which throwers stop, so a small shift doesn't keep them
        // from throwing.
        if (habit == Habit.Throw && distance < ThrowRange + 1)
            Throw(player);
        else if (habit == Habit.Hunt && distance < BiteRange)
            Bite(player);
    }

    private void Bite(SceneObject player)
    {
        Act(BitePause);
        // The hit comes 0.35 seconds into the attack and is checked again then. The player escapes
        // by getting 1.3 * 1.3 = 1.69 away, or by putting the biter down first.
        CallLater(0.35f, () =>
        {
            if (sceneObject.activeSelf && Vector3.Distance(player.transform.position, transform.position) < BiteRange * 1.3f)
                player.Get<HealthHandler>()!.getHit(transform.forward * 500, BiteDamage, DamageType.TYPE_DEFAULT, sceneObject);
        });
    }

    private void Throw(SceneObject player)
    {
        Act(ThrowPause);
        CallLater(0.4f, () =>
        {
            // Without a brick from the pool the throw is dropped, but its pause has already begun.
            if (!sceneObject.activeSelf || Combat.Pools.Take(PoolIds.POOLED_BRICK_BULLET) is not { } brick)
                return;
            // The brick starts at 1.5 above the feet and half a unit ahead, and is placed there
            // before the shot is set going.
            brick.transform.position = transform.position + new Vector3(0, 1.5f, 0) + transform.forward * 0.5f;
            var shot = brick.Get<BulletHandler>()!;
            shot.init(11, 1, BiteDamage, DamageType.TYPE_DEFAULT, sceneObject, 0, WeaponIds.NOT_SET);
            shot.setTarget(player);
        });
    }

    /// <summary>
    /// Both times run from the start of the attack: after a bite the target stands for 0.7 seconds
    /// and may bite again after 1.4.
    /// </summary>
    private void Act(float pause)
    {
        _animator.SetTrigger("Attack");
        (_nextAct, _acts) = (Time.now + pause, Time.now + 0.7f);
    }

    /// <summary>Away from those who stand too near.</summary>
    private Vector3 Room()
    {
        var away = Vector3.Zero;
        foreach (var info in LevelInfo.Instance!.getObjectsInArea(transform.position, 0.5f, Neighbours))
        {
            var way = (transform.position - info.obj.transform.position) with { Y = 0 };
            // Skips the target itself, and anyone on exactly the same spot, since a zero vector
            // has no direction. One neighbour straight ahead pushes with 0.9 against a pull of 1,
            // so the target still creeps on; two push it back.
            if (info.obj != sceneObject && way != Vector3.Zero)
                away += Vector3.Normalize(way) * 0.9f;
        }
        return away;
    }
}
