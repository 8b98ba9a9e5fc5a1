/*
 * Builds a zombie from a record of its specs and varies it by enemy id. Build gives each enemy the
 * same body, health, blows and AI actions; AddSpecials then changes those components and adds
 * special actions, and AddVoice connects sounds and some death effects. The later steps fetch
 * components with Get, so the common parts must be in place first. Where two strains share a case,
 * they differ by the numbers in the record and, for some, by the projectile or an extra effect.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Presentation;
using Grimsquad.Screens;

namespace Grimsquad.Content;

using static AIAttackHandler.AttackType;

/// <summary>Builds enemies for missions: body, health, AI, and the special attack of each kind.</summary>
internal sealed class Hunters : ContentSubject
{
    /// <summary>
    /// In metres. Height and Width size the collider, Room is the agent's radius before a leader's
    /// growth, and Reach is the range of a blow unless a case in AddSpecials sets another.
    /// </summary>
    private const float Height = 1.85f, Width = 0.75f, Room = 0.5f, Reach = 1.3f;

    /// <summary>Share of enemies that drop a coin.</summary>
    private const float CoinShare = 0.6f;

    /// <summary>
    /// Registers factories, so the skull and the aura aren't fetched until their paths are asked
    /// for. The paths are plain strings and must stay equal to those used for loading.
    /// </summary>
    internal override void Register()
    {
        Resources.Add("Prefabs/LevelPieces/Objectives/EliteSkullSprite", static () => Skulls.Elite);
        Resources.Add("Effects/Particles/VFX_Elite_MagicAura_A", static () => EliteAura.Template);
    }

    /// <summary>
    /// Expects an object that hasn't been built yet, because components are added without a check
    /// for existing ones. Values set here are defaults that AddSpecials and AddVoice may overwrite,
    /// so those two have to stay at the end.
    /// </summary>
    public static void Build(SceneObject enemy, EnemySpecs record)
    {
        (enemy.tag, enemy.layer) = ("Enemy", Layers.Enemy);
        Cast.Enemy(enemy, record.id, Chance.Sparkle.Range(1, 1000));
        // The centre at half the height puts the bottom of the box at the enemy's origin and its
        // top at 1.85 m.
        enemy.Add<BoxCollider>(box => (box.center, box.size) = (new Vector3(0, Height / 2, 0), new Vector3(Width, Height, Width)));
        // Kinematic, so that physical forces don't compete with the agent for the position.
        enemy.Add<Body>(body => body.isKinematic = true);
        enemy.Add<Agent>(legs => (legs.speed, legs.acceleration, legs.stoppingDistance, legs.radius) = (record.speed, 8, 0.2f, Room));
        enemy.Add<HealthBarAssigner>();
        enemy.Add<HealthHandler>(health =>
        {
            (health.hideBarAtFullHealth, health.deathEffect, health.BasicDeathSound) =
                (true, PoolIds.POOLED_BLOOD_FX_GREEN, SoundIds.SOUND_ZOMBIE_BODY_BLOWUP);
            (health.type, health.healthBase, health.healthScalesWithDifficulty) = (HealthType.TYPE_HOSTILE, record.health, true);
            (health.useGenericDeath, health.PooledZombieExplosion, health.displayDamage) = (true, record.explosion, true);
            (health.hitRotationAmount, health.hitRotationAxis) = (28, new Vector3(-1, 0.4f, 0));
            health.hitParticleEffect = PlayerTemplate.Wounds(enemy);
        });
        AddEarth(enemy);
        enemy.Add<Stagger>();
        // Must run before AddSpecials, because Specials.Call looks up the ALERT sign that is
        // created here. The returned "?" sign goes to the wandering action below.
        var attention = Signs.Add(enemy, record.id);
        enemy.Add<StatusEffectHandler>(static status => status.effects = Frost.On());
        enemy.Add<CollectibleSource>(static purse => purse.dropChance = CoinShare);
        enemy.Add<AIController>(mind => mind.enemyId = record.id);
        enemy.Add<AIAttackHandler>(attack =>
        {
            // A projectile does as much damage as a blow. MakeThrower relies on this and sets no
            // damage of its own.
            attack.meleeDamage = attack.rangedDamage = record.damage;
            attack.meleeAttackRange = Reach;
            attack.meleeDelayBetweenAttacks = 1.7f; // leaves a moment to get out of a crowd
        });

        // Of actions with equal priority, the one added last is done.
        enemy.Add<WanderingAIAction>(wander =>
            (wander.attentionIndicatorFill, wander.fieldOfViewImage) = (attention, AimMarks.AddSight(enemy, wander.fovAngle, wander.fovDistance)));
        enemy.Add<ListenAIAction>();
        // Chasing outranks wandering by default. SearchAllRound reverses that for some kinds, and
        // runners get another plain style.
        enemy.Add<ChaseAIAction>(chase => (chase.ChaseOverWanderingPriority, chase.plain, chase.elite) = (true, CrowdMovement, GiantMovement));
        enemy.Add<AttackAIAction>();
        enemy.Add<MakeRoomAIAction>();
        // Follows the common actions for two reasons: the cases change components that must exist
        // by now, and an action added here wins ties against those above.
        AddSpecials(enemy, record.id, record.damage);
        AddVoice(enemy, record.id);
    }

    /// <summary>
    /// Runs after the health handler has been configured, since some ids replace the death sound
    /// chosen there.
    /// </summary>
    private static void AddVoice(SceneObject enemy, EnemyIds id)
    {
        var voice = ZombieVoices.Give(enemy, id);
        var health = enemy.Get<HealthHandler>()!;
        (health.BulletHitSoundMethodToCall, health.MeleeHitSoundMethodToCall) = (voice.PlayBulletHitSound, voice.PlayMeleeHitSound);
        // Toxic zombies play this sound in addition to the basic one, which stays as Build has set
        // it.
        if (id is EnemyIds.ENEMY_ZOMBIE_TOXIC or EnemyIds.ENEMY_ZOMBIE_TOXIC_2)
            health.AdditionalDeathSound = SoundIds.SOUND_TOXICZOMBIE_ADDITIONAL_BODY_BLOWUP;
        // These kinds replace the basic death sound instead, and their death effect is half as
        // large again.
        if (id is EnemyIds.ENEMY_ZOMBIE_FOOTBALLER or EnemyIds.ENEMY_ZOMBIE_FOOTBALLER_2 or EnemyIds.ENEMY_ZOMBIE_BOMBER
            or EnemyIds.ENEMY_ZOMBIE_BOMBER_2)
            (health.BasicDeathSound, health.deathEffectScale) = (SoundIds.SOUND_ORGANIC_BLOWUP, 1.5f);
    }

    /// <summary>
    /// Static fields are initialised from top to bottom, so CrowdMovement has to stand before
    /// PackMovement, which copies it. The pack narrows the speed factors from 0.88–1.12 to
    /// 0.94–1.04, a spread of 0.10 instead of 0.24, so its members differ less in speed. What
    /// PackMovement doesn't name, such as the angle of 240, comes from the crowd.
    /// </summary>
    private static readonly ChaseAIAction.Manner
        CrowdMovement = new()
        {
            MovementMinSpeedDeviation = 0.88f, MovementMaxSpeedDeviation = 1.12f, TargetPositionRadomizingEnabled = true,
            RetargetMaxIterationsRandomMin = 3, ForwardVectorMaximumRandomVariation = 3, ForwardAngleVariation = 240,
        },
        GiantMovement =
            new() { RetargetMaxIterationsRandomMin = 4, TargetPositionRadomizingEnabled = true, ForwardVectorMaximumRandomVariation = 1.5f },
        PackMovement = CrowdMovement with
        {
            MovementMinSpeedDeviation = 0.94f, MovementMaxSpeedDeviation = 1.04f,
            ForwardVectorMinimumRandomVariation = 2, ForwardVectorMaximumRandomVariation = 5,
        };

    /// <summary>Adds what sets a kind apart in a fight. The second strain does the same as the first, but harder.</summary>
    private static void AddSpecials(SceneObject enemy, EnemyIds id, float damage)
    {
        // The cases adjust this one handler, so whatever a case leaves alone keeps the value from
        // Build, for example the pause of 1.7 seconds between blows.
        var attack = enemy.Get<AIAttackHandler>()!;
        // An id without a case is valid and keeps the common blows and chase.
        switch (id)
        {
            // The condition objects are created anew for each enemy, so no two enemies share one.
            case EnemyIds.ENEMY_ZOMBIE_PLAIN_2:
                // One in four can sprint; nothing tells which.
                enemy.Add<SpurtAIAction>(static spurt => spurt.condition = new AIConditionsGroup
                {
                    conditions = [new AIChanceCondition { share = 0.25f }, new AIDistanceToTargetCondition { distanceToTarget = 5 }],
                });
                break;
            case EnemyIds.ENEMY_ZOMBIE_RUNNER or EnemyIds.ENEMY_ZOMBIE_RUNNER_2:
                (attack.allowAttackWhileRunning, attack.meleeDelayBetweenAttacks, attack.meleeAttackSpeedModifier) = (true, 1.1f, 1.25f);
                // Replaces the crowd style from Build. The elite style stays, so an elite runner
                // still has GiantMovement.
                enemy.Get<ChaseAIAction>()!.plain = PackMovement;
                // They sprint only after running targets, so it is safe to stand and shoot.
                enemy.Add<SpurtAIAction>(static spurt => (spurt.speedFactor, spurt.condition) = (1.35f, new AIConditionsGroup
                {
                    conditions = [new AIDistanceToTargetCondition { distanceToTarget = 7 }, new AITargetRunsCondition()],
                }));
                break;
            case EnemyIds.ENEMY_ZOMBIE_PUNK or EnemyIds.ENEMY_ZOMBIE_PUNK_2:
                (attack.allowDoubleAttack, attack.meleeDelayBetweenAttacks) = (true, 2);
                // The whirl hits harder than a blow: with a damage of 10, a blow does 10 and the
                // whirl 14.
                Specials.Whirl(enemy, damage * 1.4f);
                SearchAllRound(enemy);
                break;
            case EnemyIds.ENEMY_ZOMBIE_FOOTBALLER or EnemyIds.ENEMY_ZOMBIE_FOOTBALLER_2:
                (attack.meleeDelayBetweenAttacks, attack.meleeAttackRange) = (1.8f, 1.3f);
                MakeLeader(enemy);
                // With a damage of 10 the charge does 12, while the blow stays at 10.
                Specials.Charge(enemy, damage * 1.2f);
                SearchAllRound(enemy);
                break;
            case EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE or EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE_2:
                MakeThrower(enemy,
                    id == EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE ? PoolIds.POOLED_HOUSEWIFE_KNIFE_BULLET : PoolIds.POOLED_HOUSEWIFE_KNIFE_BULLET_2,
                    range: 7.5f, pause: 2.4f, speed: 10);
                // Both distances are shorter than the throwing range of 7.5 m, so backing off
                // needn't put the target out of its reach.
                enemy.Add<RetreatAIAction>(retreat => (retreat.retreatCheckDistance, retreat.retreatDistance) = (3.5f, 6));
                // Needs the "!!!" sign, which Signs.Add gives to the same two ids. A new kind that
                // calls others must be added there too.
                Specials.Call(enemy);
                break;
            case EnemyIds.ENEMY_ZOMBIE_ANARCHIST or EnemyIds.ENEMY_ZOMBIE_ANARCHIST_2:
                // The strains differ here in what they throw, a brick or a bottle; range, pause
                // and speed are the same.
                MakeThrower(enemy, id == EnemyIds.ENEMY_ZOMBIE_ANARCHIST ? PoolIds.POOLED_BRICK_BULLET : PoolIds.POOLED_MOLOTOV_BOTTLE,
                    range: 8.5f, pause: 3.2f, speed: 9);
                break;
            case EnemyIds.ENEMY_ZOMBIE_FIREFIGHTER or EnemyIds.ENEMY_ZOMBIE_FIREFIGHTER_2:
                attack.meleeAttackRange = 1.5f;
                // Burning belongs to the second strain. Its length is read from the remote
                // settings, with 0 seconds as the fallback.
                if (id == EnemyIds.ENEMY_ZOMBIE_FIREFIGHTER_2)
                    attack.burnSeconds = SWRVE.GetResourceAttribute("Hunters", "AxeBurnsFor", 0f);
                ShakeGround(enemy);
                // The first strain passes the unassigned pool, which makes Storm choose the action
                // without projectiles. The second throws axes out of the whirlwind.
                Specials.Storm(enemy, damage,
                    id == EnemyIds.ENEMY_ZOMBIE_FIREFIGHTER ? PoolIds.POOLED_UNNASSIGNED : PoolIds.POOLED_FIREFIGHTER_AXEBULLET);
                SearchAllRound(enemy);
                break;
            case EnemyIds.ENEMY_ZOMBIE_BOMBER or EnemyIds.ENEMY_ZOMBIE_BOMBER_2:
                MakeThrower(enemy, id == EnemyIds.ENEMY_ZOMBIE_BOMBER ? PoolIds.POOLED_BOMBER_BOMB : PoolIds.POOLED_BOMBER_FROST_BOMB,
                    range: 7, pause: 4, speed: 7);
                break;
            case EnemyIds.ENEMY_ZOMBIE_TOXIC or EnemyIds.ENEMY_ZOMBIE_TOXIC_2:
                Specials.Poison(enemy);
                SearchAllRound(enemy);
                break;
            case EnemyIds.ENEMY_ZOMBIE_XMAS:
                // The long pause of 15 seconds makes throws rare. Between them it can still
                // strike, as MakeThrower keeps blows.
                MakeThrower(enemy, PoolIds.POOLED_FREEZING_BULLET, range: 7, pause: 15, speed: 7);
                CarryItem(enemy, Icons.Present);
                break;
            case EnemyIds.ENEMY_ZOMBIE_CHINESE:
                MakeThrower(enemy, PoolIds.POOLED_SINE_BULLET, range: 8, pause: 4, speed: 3.5f);
                CarryItem(enemy, Icons.Lantern);
                break;
        }
    }

    /// <summary>Makes the enemy carry an item that the player is after, with a mark above its head.</summary>
    private static void CarryItem(SceneObject enemy, Sign what)
    {
        enemy.Add<XmasPresentMark>();
        enemy.Add<RetreatAIAction>(static retreat => (retreat.retreatCheckDistance, retreat.retreatDistance) = (4, 7)); // the player has to chase it
        enemy.Add<FloatingMark>(mark => mark.sign = what);
        enemy.Get<HealthHandler>()!.displayDamageYOffset = -0.8f; // below the mark
    }

    /// <summary>Adds a ring on the ground where the axe hits.</summary>
    private static void ShakeGround(SceneObject enemy)
    {
        // The ring lies 1.2 m in front of the enemy, within the firefighter's reach of 1.5 m, and
        // slightly above the ground so that it stays visible.
        var ring = enemy.AddChild("Blow", static blow => blow.transform.localPosition = new Vector3(0, 0.1f, 1.2f))
            .Add<ParticleEmitter>(static ring =>
            {
                Effects.Burst(ring, ParticleShape.GroundRing, 0, Gradient.Fading(Palette.Cream.WithAlpha(0.6f)), size: 0.2f,
                    lifetime: 0.3f, growth: 4);
                (ring.most, ring.playsOnEnable) = (2, false);
            });
        // The ring doesn't play when enabled, so it needs this component, which holds the
        // reference to it.
        enemy.Add<EnableTrail>(trail => trail.trailParticles = ring);
    }

    /// <summary>Lets the enemy search for targets all round by itself, because special attacks can interrupt its chase.</summary>
    private static void SearchAllRound(SceneObject enemy)
    {
        // Without a sign to fill, wandering no longer shows attention; noticing is left to the
        // chase. Wandering and chase must both have been added before.
        enemy.Get<WanderingAIAction>()!.attentionIndicatorFill = null;
        var chase = enemy.Get<ChaseAIAction>()!;
        (chase.ChaseOverWanderingPriority, chase.fovAngle, chase.chaseSearchDistance) = (false, 220, 10);
    }

    /// <summary>Makes the enemy the leader of a swarm, taller than the others and with a skull above its head.</summary>
    private static void MakeLeader(SceneObject enemy)
    {
        var leader = enemy.Add<SwarmEnemyHandler>();
        // Multiplies the radius that Build has set, so a growth of 1.2 would turn 0.5 m into 0.6
        // m. Calling this twice would enlarge it twice.
        enemy.Get<Agent>()!.radius *= leader._sizeGrowth;
    }

    /// <summary>
    /// Turns a striking enemy into one that strikes and throws. The damage comes from rangedDamage,
    /// set in Build, and the spawn point is looked up by name, so the enemy must have a child
    /// called BulletSpawnPoint.
    /// </summary>
    private static void MakeThrower(SceneObject enemy, PoolIds what, float range, float pause, float speed)
    {
        var attack = enemy.Get<AIAttackHandler>()!;
        attack.applyPredictionToTargetPoint = true; // running alone doesn't save the target
        (attack.attackType, attack.bulletPoolId, attack.bulletSpawnPoint) = (MELEE_AND_RANGED, what, enemy.transform.Find("BulletSpawnPoint"));
        (attack.rangedAttackRange, attack.rangedDelayBetweenAttacks, attack.bulletMovementSpeed) = (range, pause, speed);
    }

    /// <summary>Adds the earth that flies up where the enemy digs itself out.</summary>
    private static void AddEarth(SceneObject enemy) => enemy.AddChild("Earth", earth =>
    {
        // Tips the emitters by a quarter turn so that the earth flies up instead of forward.
        earth.transform.localRotation = Headings.ToRotation(-90, 0, 0);
        earth.Add<ParticleEmitter>(clods =>
        {
            Effects.Burst(clods, ParticleShape.Shard, 5, Palette.DarkAsphalt, size: (0.06f, 0.15f), speed: (1.5f, 3.5f), spread: 45,
                lifetime: (0.4f, 0.7f), gravity: 1, spin: 500);
            (clods.rate, clods.duration, clods.radius) = (16, 1, 0.3f);
        });
        var haze = earth.Add<ParticleEmitter>(dust =>
        {
            Effects.Burst(dust, ParticleShape.Puff, 3, Gradient.Fading(Palette.DarkPaving.WithAlpha(0.7f), 0.3f), size: (0.14f, 0.26f),
                speed: (0.2f, 0.7f), spread: 90, lifetime: (0.5f, 0.9f), growth: 1.8f);
            (dust.rate, dust.duration, dust.radius) = (8, 1, 0.35f);
        });
        // Names the haze alone, so the clods aren't affected by the night setting.
        earth.Add<ZombieSpawnParticleNightModeHandler>(night => night.ParticleSystemsToDisableAtNight = [haze]);
    });
}
