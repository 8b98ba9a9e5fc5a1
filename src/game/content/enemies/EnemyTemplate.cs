/*
 * Assembles a complete zombie on a given scene object from a kind and one of its strains. Build
 * adds the collider, movement, health, signs and blows, then the shared AI actions, and then hands
 * the enemy to the kind's AddAttacks; the voice comes last. The order binds: the "?" sign must
 * exist before the wandering action that refers to it, and the health handler before the voice is
 * hooked to it. Register stands apart and supplies two effects by resource path.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Content;

/// <summary>Builds enemies for missions. What all kinds have is here; each <see cref="EnemyKind"/> adds its own attacks.</summary>
internal sealed class EnemyTemplate : ContentSubject
{
    /// <summary>
    /// In metres. Height and Width size the collider, Room is the agent's radius, and Reach is the
    /// range of a blow.
    /// </summary>
    private const float Height = 1.85f, Width = 0.75f, Room = 0.5f, Reach = 1.3f;

    /// <summary>Share of enemies that drop a coin.</summary>
    private const float CoinShare = 0.6f;

    /// <summary>How kinds see that search all round: the full angle in degrees, and the distance in metres.</summary>
    private static readonly (float angle, float distance) AllRound = (220, 10);

    /// <summary>
    /// Goes to the chase of each enemy as its plain style. A kind that needs another can replace it
    /// in AddAttacks, which runs after the chase is set up.
    /// </summary>
    public static readonly ChaseAIAction.RunningStyle CrowdMovement = new()
    {
        leastSpeed = 0.88f, mostSpeed = 1.12f, spreadsOut = true,
        leastUpdates = 3, mostLead = 3, spreadAngle = 240,
    };

    /// <summary>
    /// Sets no speed limits and no spread angle, so those keep the defaults of RunningStyle.
    /// </summary>
    private static readonly ChaseAIAction.RunningStyle GiantMovement =
        new() { leastUpdates = 4, spreadsOut = true, mostLead = 1.5f };

    /// <summary>
    /// Hands over factories, not finished objects, so nothing is fetched until a path is asked for.
    /// The keys are constants of the classes named here, so a path changed there needs no change
    /// here.
    /// </summary>
    internal override void Register()
    {
        Resources.Add(SpawnerUtils.SkullPath, static () => Skulls.Elite);
        Resources.Add(EliteEnemyHandler.AuraPath, static () => EliteAura.Template);
    }

    /// <summary>
    /// Call it once per object, as it adds components without looking for existing ones. The strain
    /// must belong to the kind: the numbers come from the strain, but the dead body, warning and
    /// voice come from the kind.
    /// </summary>
    public static void Build(SceneObject enemy, EnemyKind kind, Strain strain)
    {
        (enemy.tag, enemy.layer) = ("Enemy", Layers.Enemy);
        Cast.Enemy(enemy, strain.id, Chance.Sparkle.Range(1, 1000));
        // The centre lies at half the height, 0.925 m, so the box stands on the enemy's origin and
        // ends at 1.85 m.
        enemy.Add<BoxCollider>(box => (box.center, box.size) = (new Vector3(0, Height / 2, 0), new Vector3(Width, Height, Width)));
        // Kinematic, so that physical forces don't compete with the agent for the enemy's
        // position.
        enemy.Add<Body>(body => body.isKinematic = true);
        enemy.Add<Agent>(legs =>
        {
            legs.speed = strain.speed;
            legs.acceleration = 8;
            legs.stoppingDistance = 0.2f;
            legs.radius = Room;
        });
        enemy.Add<HealthBarAssigner>();
        enemy.Add<AttackTarget>();
        enemy.Add<HealthHandler>(health =>
        {
            health.hideBarAtFullHealth = true;
            health.deathEffect = PoolIds.POOLED_BLOOD_FX_GREEN;
            health.BasicDeathSound = SoundIds.SOUND_ZOMBIE_BODY_BLOWUP;
            health.type = HealthType.TYPE_HOSTILE;
            health.healthBase = strain.health;
            health.healthScalesWithDifficulty = true;
            health.useGenericDeath = true;
            health.PooledZombieExplosion = kind.bodies;
            health.displayDamage = true;
            (health.hitRotationAmount, health.hitRotationAxis) = (28, new Vector3(-1, 0.4f, 0));
            health.hitParticleEffect = PlayerTemplate.Wounds(enemy);
        });
        AddEarth(enemy);
        enemy.Add<Stagger>();
        var attention = AddSigns(enemy, kind.warning);
        enemy.Add<StatusEffectHandler>(static status => status.effects = Frost.On());
        enemy.Add<CollectibleSource>(static purse => purse.dropChance = CoinShare);
        enemy.Add<AIController>(mind => mind.enemyId = strain.id);
        enemy.Add<AIAttackHandler>(attack =>
        {
            // Covers blows alone. A strain's throws and thrown aren't read in Build, so a kind
            // that throws has to pass them on in AddAttacks.
            attack.meleeDamage = strain.damage;
            attack.meleeAttackRange = Reach;
            attack.meleeDelayBetweenAttacks = 1.25f; // leaves a moment to get out of a crowd
        });
        enemy.Add<StrikeWarning>();

        // The order matters: of equally important actions, the one added last wins.
        enemy.Add<WanderingAIAction>(wander =>
        {
            wander.attentionIndicatorFill = kind.searchesAllRound ? null : attention;
            // The drawn field of view has to match the search in use: 220 degrees and 10 m for
            // kinds that search all round, otherwise the wandering action's own values.
            var (angle, distance) = kind.searchesAllRound ? AllRound : (wander.fovAngle, wander.fovDistance);
            wander.fieldOfViewImage = AimMarks.AddSight(enemy, angle, distance);
        });
        enemy.Add<ListenAIAction>();
        enemy.Add<ChaseAIAction>(chase =>
        {
            chase.ChaseOverWanderingPriority = !kind.searchesAllRound;
            if (kind.searchesAllRound)
                (chase.fovAngle, chase.chaseSearchDistance) = AllRound;
            chase.plain = CrowdMovement;
            chase.giant = GiantMovement;
        });
        enemy.Add<AttackAIAction>();
        enemy.Add<MakeRoomAIAction>();
        // Comes after the shared actions so that a kind can fetch and change them, and so that its
        // own actions win ties against them.
        kind.AddAttacks(enemy, strain);
        AddVoice(enemy, kind);
    }

    /// <summary>Adds the signs above its head.</summary>
    /// <returns>The sign of an enemy that has noticed something.</returns>
    private static SceneObject AddSigns(SceneObject enemy, Warning? warning)
    {
        var attention = MakeSign(enemy, "?", Palette.Lamp);
        enemy.Add<AIStatusDisplayer>(signs =>
        {
            Add(AIStatus.ATTENTION, attention);
            Add(AIStatus.CHASE, MakeSign(enemy, "!", Palette.Lamp));
            if (warning != null)
                Add(warning.status, MakeSign(enemy, warning.letters, warning.color, warning.height));

            // The number behind the status doubles as the priority, so renumbering AIStatus would
            // change how the signs rank.
            void Add(AIStatus status, SceneObject sign) => signs.statusConfig.Add(new(status, sign, priority: (int)status));
        });
        return attention;
    }

    private static SceneObject MakeSign(SceneObject enemy, string letters,
        Color color, float height = 0.5f) => enemy.AddChild("Sign", sign =>
    {
        sign.transform.localPosition = new Vector3(0, 2.2f, 0);
        sign.Add<WorldText>(text =>
        {
            text.text = letters;
            text.color = color;
            text.height = height;
        });
        // Starts inactive, so a new enemy shows no sign.
        sign.SetActive(false);
    });

    /// <summary>
    /// Passes the voice's methods to the health handler, which can then play hits without knowing
    /// the voice. The handler must already be on the enemy.
    /// </summary>
    private static void AddVoice(SceneObject enemy, EnemyKind kind)
    {
        var voice = ZombieVoices.Give(enemy, kind.voice);
        var health = enemy.Get<HealthHandler>()!;
        health.BulletHitSoundMethodToCall = voice.PlayBulletHitSound;
        health.MeleeHitSoundMethodToCall = voice.PlayMeleeHitSound;
    }

    /// <summary>Adds the earth that flies up where the enemy digs itself out.</summary>
    private static void AddEarth(SceneObject enemy) => enemy.AddChild("Earth", earth =>
    {
        earth.transform.localRotation = Headings.ToRotation(-90, 0, 0);
        earth.Add<ParticleEmitter>(clods =>
        {
            Effects.Burst(clods, ParticleShape.Shard, 5, Palette.DarkAsphalt, size: (0.06f, 0.15f), speed: (1.5f, 3.5f), spread: 45,
                lifetime: (0.4f, 0.7f), gravity: 1, spin: 500);
            clods.rate = 16;
            clods.duration = 1;
            clods.radius = 0.3f;
        });
        var haze = earth.Add<ParticleEmitter>(dust =>
        {
            Effects.Burst(dust, ParticleShape.Puff, 3, Gradient.Fading(Palette.DarkPaving.WithAlpha(0.7f), 0.3f), size: (0.14f, 0.26f),
                speed: (0.2f, 0.7f), spread: 90, lifetime: (0.5f, 0.9f), growth: 1.8f);
            dust.rate = 8;
            dust.duration = 1;
            dust.radius = 0.35f;
        });
        // Lists the haze but not the clods, so the night setting leaves the flying earth alone.
        earth.Add<ZombieSpawnParticleNightModeHandler>(night => night.ParticleSystemsToDisableAtNight = [haze]);
    });
}
