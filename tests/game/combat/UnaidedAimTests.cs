/*
 * Checks whom the gun chooses, and when it fires, while a key or the gamepad's trigger is held and
 * the player doesn't aim. The tests place actors around the player at distances where choosing
 * simply the nearest would often be wrong, hold the input, and play until somebody is hurt. They
 * then compare the gun's target, the health of those who should be spared, the number of clicks,
 * or the refusal that tells why the gun holds its fire.
 */
using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Tests.Combat;

/// <summary>Tests how the gun finds its targets while the player leaves the aim to it.</summary>
public sealed class UnaidedAimTests : PlayerFixture
{
    /// <summary>
    /// Health that outlasts the shots of a test, so that a target doesn't drop out by dying. Actors
    /// who are meant to die get 1 instead.
    /// </summary>
    private const float Tough = 100000;

    /// <summary>The aim ignores invisible walls, which only stop people, so shots have to pass them.</summary>
    [Fact]
    public void TheGunFindsAndHitsItsTarget()
    {
        Enter();
        _ = new SceneObject("End of the way", static wall =>
        {
            wall.layer = Layers.InvisibleCollider;
            // The wall covers x = 1.95 to 2.45, right across the line to the enemy at 4.
            wall.Add<BoxCollider>(static box => (box.center, box.size) = (new Vector3(2.2f, 2, 0), new Vector3(0.5f, 4, 20)));
        });
        var enemy = Actor(new Vector3(4, 0, 0), Tough);
        Input.Set(Key.Space, true);
        PlayUntil(enemy.hasTakenDamage);
    }

    [Fact]
    public void TheGunTurnsToEachEnemyBeforeItFires()
    {
        Enter();
        // Both enemies stand on the z axis, so the gun has to make a quarter turn before its first
        // shot.
        level.player!.transform.forward = Vector3.UnitX;
        HealthHandler weak = Actor(new(0, 0, -5), 1), tough = Actor(new(0, 0, 6), Tough);
        HashSet<BulletHandler> seen = [];
        Input.Set(Key.Space, true);
        RunFrames(1);
        Input.Set(Key.Space, false); // a short press is enough
        PlayUntil(() => FliesStraight() && weak.isDead());
        Input.Set(Key.Space, true);
        PlayUntil(() => FliesStraight() && tough.hasTakenDamage());

        // Checks the direction of each new shot; seen.Add is false for a shot that was met before.
        // A ratio of 0.15 allows about 8.5 degrees off the z axis. It returns true just to fit
        // into the conditions above, where it stands first so that it runs each time they are
        // checked.
        bool FliesStraight()
        {
            foreach (var shot in Shots().Where(seen.Add))
                Assert.InRange(MathF.Abs(shot.transform.forward.X / shot.transform.forward.Z), 0, 0.15f);
            return true;
        }
    }

    [Fact]
    public void TheGunOnlyFiresAtTargetsInRange()
    {
        Enter();
        var enemy = Actor(new Vector3(1.2f * gun.getRange(), 0, 0), Tough);
        Input.Set(Key.Space, true);
        // Just beyond the range the gun still turns to the enemy, here to heading 90 along the
        // positive x axis, but doesn't fire.
        PlayUntil(() => trigger.unaidedAim.refusal == "PLAYER_TOO_FAR" && IsFacing(90));
        Assert.Equal(0, trigger.GetClickCount());
        // At 50 the enemy is not even worth turning to, which gives a refusal of its own.
        enemy.transform.position = new Vector3(50, 0, 0);
        PlayUntil(static () => trigger.unaidedAim.refusal == "PLAYER_NOBODY_NEAR");
        enemy.transform.position = new Vector3(gun.getRange() / 2, 0, 0);
        PlayUntil(enemy.hasTakenDamage);
        Assert.Null(trigger.unaidedAim.refusal);
        enemy.transform.position = new Vector3(1.2f * gun.getRange(), 0, 0);
        PlayUntil(static () => Scenes.Find<NoteAtFeet>()!.text == "Too far"); // although the trigger is still held
    }

    [Fact]
    public void TheGunFiresAtARunnerBeforeANearerWalker()
    {
        Enter();
        // The walker is nearer, 4 against 6.5, but the runner's velocity points at the player and
        // would bring him there in about 1.4 seconds.
        HealthHandler walker = Actor(new(4, 0, 0), Tough),
            runner = Actor(new(-6.5f, 0, 0), Tough, configure: static body => body.Add<Agent>());
        runner.Get<Agent>()!.velocity = new(4.5f, 0, 0);
        Input.Set(Key.Space, true);
        PlayUntil(runner.hasTakenDamage);
        Assert.False(walker.hasTakenDamage());
    }

    /// <summary>Enemies who are almost equally near, or at the edge of the reach, would make the aim swing.</summary>
    [Fact]
    public void TheGunStaysWithItsTarget()
    {
        Enter();
        HealthHandler first = Actor(new(4, 0, 0), Tough), other = Actor(new(-5, 0, 0), Tough);
        Input.Set(Key.Space, true);
        PlayUntil(first.hasTakenDamage);
        // Now the other is nearer, but only by 3 against 4, which is too little to make the gun
        // change its target.
        other.transform.position = new(-3, 0, 0);
        RunSeconds(2);
        Assert.False(other.hasTakenDamage());
        other.transform.position = new(-20, 0, 0);
        // At 0.95 of the range the first enemy is still in reach, so the gun has to go on firing
        // at him without a refusal.
        first.transform.position = new(0.95f * gun.getRange(), 0, 0);
        float before = first.getHealth();
        PlayUntil(() => first.getHealth() < before);
        Assert.Null(trigger.unaidedAim.refusal);
        // The same place as before now wins, because the first enemy has moved much farther away.
        other.transform.position = new(-3, 0, 0);
        PlayUntil(other.hasTakenDamage);
    }

    [Fact]
    public void TheGunFinishesAWoundedEnemyBetweenShortPresses()
    {
        Enter();
        HealthHandler first = Actor(new(5, 0, 0), Tough), other = Actor(new(-8, 0, 0), Tough);
        Input.Set(Key.Space, true);
        PlayUntil(first.hasTakenDamage);
        Input.Set(Key.Space, false);
        RunSeconds(2);
        // The other is now at half the distance of the first, 2.5 against 5, yet the wound keeps
        // the gun on the first after a pause of two seconds.
        other.transform.position = new(-2.5f, 0, 0);
        Input.Set(Key.Space, true);
        RunFrames(3);
        Assert.Same(first.sceneObject, gun.getTarget());
    }

    [Fact]
    public void AnEnemyWhoGetsCloseInterruptsABurstAtAFarOne()
    {
        Enter();
        HealthHandler far = Actor(new(7, 0, 0), Tough), other = Actor(new(-8, 0, 0), Tough);
        Input.Set(Key.Space, true);
        PlayUntil(far.hasTakenDamage);
        // From 7 to 3 the gain is large enough to switch at once, unlike 4 against 3 in
        // TheGunStaysWithItsTarget.
        other.transform.position = new(-3, 0, 0);
        RunFrames(2);
        Assert.Same(other.sceneObject, gun.getTarget());
    }

    [Fact]
    public void TheGunAimsAtWhoeverHurtsUnarmedPeopleBeforeANearerEnemy()
    {
        Enter();
        HealthHandler nearer = Actor(new(3.5f, 0, 0), Tough), victim = Actor(new(0, 0, 5), Tough, HealthType.TYPE_FRIENDLY);
        var record = EnemyConfig.getSpecs(EnemyIds.ENEMY_ZOMBIE_PLAIN)!;
        // The pool is filled before SpawnEnemy is called, so that there is an enemy to bring out.
        record.poolSize = 1;
        EnemyConfig.AddNewElementsToPool(record);
        var brute = SpawnerUtils.SpawnEnemy(new(1, 0, 5.5f))!;
        brute.Get<ChaseAIAction>()!.SetTarget(victim.sceneObject);
        // The brute, at about 5.6, goes before the one at 3.5 only for hurting the victim, so this
        // has to happen before the key is pressed.
        PlayUntil(victim.hasTakenDamage);
        Input.Set(Key.Space, true);
        RunFrames(3);
        Assert.Same(brute, gun.getTarget());
        Assert.False(nearer.hasTakenDamage());
    }

    [Fact]
    public void TheGunAimsAtAHunterBeforeANearerEnemyWhoIsUnaware()
    {
        Enter();
        SceneObject unaware = Enemy(new(5, 0, 0)), hunter = Enemy(new(0, 0, 7));
        hunter.Get<AIAttackHandler>()!.SetTarget(level.player);
        Input.Set(Key.Space, true);
        RunFrames(3);
        Assert.Same(hunter, gun.getTarget());

        hunter.Get<AIAttackHandler>()!.SetTarget(null);
        // The gun holds on to a target it has, so the second choice starts with none, the key up
        // and a pause.
        gun.setTarget(null);
        Input.Set(Key.Space, false);
        RunSeconds(2);
        hunter.Get<HealthHandler>()!.setHealth(Tough); // it was hit, and the gun would finish it
        Input.Set(Key.Space, true);
        RunFrames(3);
        Assert.Same(unaware, gun.getTarget());

        static SceneObject Enemy(Vector3 place) => Actor(place, Tough, configure: static actor =>
        {
            // Both minds are switched off, so the two stay in place and differ only in distance
            // and in whom they have as a target.
            actor.Add<Agent>();
            actor.Add<AIAttackHandler>(static attacks => attacks.enabled = false);
            actor.Add<AIController>(static mind => mind.enabled = false);
            actor.AddChild("Body", static body =>
                body.Add<Animator>(static animator => animator.graph = AnimationGraph.Of(new Clip("Stand", 1, static _ => Pose.Rest))));
        }).sceneObject;
    }

    /// <summary>Although another enemy strikes at the player, and a third one stands in the way.</summary>
    [Fact]
    public void TheGunTurnsToADazedGiantInReachBeforeAnybodyElse()
    {
        Enter();
        var record = EnemyConfig.getSpecs(EnemyIds.ENEMY_ZOMBIE_RUNNER)!;
        record.poolSize = 1;
        EnemyConfig.AddNewElementsToPool(record);
        var runner = SpawnerUtils.SpawnEnemy(new(-1, 0, 0), EnemyIds.ENEMY_ZOMBIE_RUNNER)!;
        runner.Get<HealthHandler>()!.setMaxHealth((int)Tough);
        runner.Get<ChaseAIAction>()!.SetTarget(level.player);
        Input.Set(Key.Space, true);
        // The runner has to strike first; otherwise the giant wouldn't be preferred to somebody
        // who is really attacking.
        PlayUntil(health.hasTakenDamage);
        Assert.Same(runner, gun.getTarget());
        // Stands in the line to the giant, and nearer than he is.
        Actor(new(0, 0, 5), Tough);
        var giant = Actor(new(0, 0, 0.9f * gun.getRange()), Tough,
            configure: static actor => actor.Add<AttackTarget>(static lure => lure.defaultPriority = Fury.DazedPriority));
        RunFrames(3);
        Assert.Same(giant.sceneObject, gun.getTarget());
    }

    [Fact]
    public void TheGunWaitsForADazedGiantBehindACar()
    {
        Enter();
        var giant = Actor(new(0, 0, 6), Tough,
            configure: static actor => actor.Add<AttackTarget>(static lure => lure.defaultPriority = Fury.DazedPriority));
        var walker = Actor(new(5, 0, 0), Tough);
        Input.Set(Key.Space, true);
        PlayUntil(giant.hasTakenDamage);
        _ = new SceneObject("Car", static car =>
        {
            // The car fills z = 2.5 to 3.5 up to a height of 2 and cuts off the giant at 6, while
            // the walker at the side stays in the open.
            car.transform.position = new(0, 0, 3);
            car.Add<BoxCollider>(static box => (box.center, box.size) = (new(0, 1, 0), new(3, 2, 1)));
        });
        RunSeconds(1);
        int bursts = trigger.GetClickCount();
        RunSeconds(0.3f);
        // During the wait the gun neither fires at the car nor turns to the walker; only after a
        // longer time does it give the giant up.
        Assert.Equal((bursts, false), (trigger.GetClickCount(), walker.hasTakenDamage()));
        PlayUntil(walker.hasTakenDamage);
    }

    [Fact]
    public void TheGunFiresPastASquadMate()
    {
        Enter();
        // The mate stands halfway in the line of fire, and on this layer he must not keep the gun
        // from shooting.
        Actor(new(0, 0, 3), Tough, side: HealthType.TYPE_FRIENDLY).sceneObject.layer = Layers.RobotFriend;
        var enemy = Actor(new(0, 0, 6), Tough);
        Input.Set(Key.Space, true);
        PlayUntil(enemy.hasTakenDamage, seconds: 2);
    }

    /// <summary>A car covers the nearer enemy, or ends just beside the line to him, on the gun's side or on the other.</summary>
    [Theory]
    [InlineData(0.2f, false)]
    [InlineData(1.15f, true)]
    [InlineData(-1.15f, true)]
    public void TheGunFiresAtThoseWhomItsShotsReach(float car, bool isReached)
    {
        // The box is 2 wide, so a centre at 0.2 covers x = -0.8 to 1.2 and blocks the line at x =
        // 0. Centres at 1.15 and -1.15 leave 0.15 free beside it.
        _ = new SceneObject("Car", body => body.Add<BoxCollider>(box =>
            (box.center, box.size) = (new Vector3(car, 0.75f, 3.5f), new Vector3(2, 1.5f, 4.5f))));
        Enter();
        HealthHandler near = Actor(new(0, 0, 7), Tough), far = Actor(new(0, 0, -8), Tough);
        Input.Set(Key.Space, true);
        RunSeconds(1.5f);
        Assert.Equal((isReached, !isReached), (near.hasTakenDamage(), far.hasTakenDamage()));
    }

    [Fact]
    public void AKeyPressedDuringAPauseLeavesTheAimToTheGun()
    {
        Enter();
        var enemy = Actor(new Vector3(4, 0, 0), Tough);
        level.gameRunning = false;
        // The key goes down while the game stands still, so afterwards the gun can only notice
        // that it is held.
        Input.Set(Key.Space, true);
        RunFrames(2);
        level.gameRunning = true;
        PlayUntil(enemy.hasTakenDamage);
    }

    [Fact]
    public void WhileTheKeyIsHeldTheGunFindsItsTargetsAlsoWhenTheMouseMoves()
    {
        Enter();
        Input.Set(Key.Space, true);
        RunFrames(2);
        // The mouse moves to the side opposite the enemy after the key went down, and still must
        // not take over the aim.
        Point(new Vector3(-4, 0, 0));
        var enemy = Actor(new Vector3(4, 0, 0), Tough);
        PlayUntil(enemy.hasTakenDamage);
    }

    [Fact]
    public void TheKeyShootsAtTheNearestEnemyWhereverTheMouseIsAndHoldsItsFireWhenNobodyIsLeft()
    {
        Enter();
        HealthHandler pointed = Actor(new(7, 0, 0), Tough), near = Actor(new(-3, 0, 0), 1);
        Point(pointed.transform.position + Vector3.UnitY);
        Input.Set(Key.Space, true);
        PlayUntil(near.isDead);
        Assert.False(pointed.hasTakenDamage());
        PlayUntil(pointed.hasTakenDamage);
        pointed.transform.position = new(-50, 0, 0);
        // Lets a burst that has begun run out, so that the two counts can be compared.
        RunSeconds(1);
        int bursts = trigger.GetClickCount();
        RunSeconds(1);
        Assert.Equal((bursts, "PLAYER_NOBODY_NEAR"), (trigger.GetClickCount(), trigger.unaidedAim.refusal));
        Input.Set(Key.Space, false);
        // With the key up, a moving mouse takes the aim back, and the player turns to where it
        // points.
        Point(new(6, 1, 0)); // he takes up the mouse again
        PlayUntil(() => trigger.GetIsAimed() && IsFacing(90), seconds: 1);
    }

    [Fact]
    public void TheGunLeavesABreakableThingForAnEnemyWhereverThePlayerPoints()
    {
        Enter();
        var crate = Actor(new(5, 0, 0), Tough, HealthType.TYPE_NEUTRAL);
        Point(new(0, 1, 5));
        Input.Set(Key.Space, true);
        PlayUntil(crate.hasTakenDamage);
        // The crate was a target only for want of an enemy. This one stands on the far side from
        // the pointer and still comes first.
        var enemy = Actor(new(0, 0, -4), Tough);
        PlayUntil(enemy.hasTakenDamage, seconds: 2);
    }

    [Fact]
    public void TheKeyLeavesABreakableThingWhileAHunterIsStillOutOfReach()
    {
        Enter();
        // The hunter needs ground to walk on, as he starts 14 away and has to come into reach by
        // himself.
        Navigation.Bake([new Block(new Vector3(0, -0.5f, 0), new Vector3(60, 1, 60))]);
        var crate = Actor(new(5, 0, 0), Tough, HealthType.TYPE_NEUTRAL);
        var record = EnemyConfig.getSpecs(EnemyIds.ENEMY_ZOMBIE_PLAIN)!;
        record.poolSize = 1;
        EnemyConfig.AddNewElementsToPool(record);
        var hunter = SpawnerUtils.SpawnEnemy(new Vector3(0, 0, -14))!;
        hunter.Get<AIController>()!.Hunt(level.player!);
        Input.Set(Key.Space, true);
        PlayUntil(hunter.Get<HealthHandler>()!.hasTakenDamage);
        // The crate was in reach all the time, so the gun has held its fire for the hunter.
        Assert.False(crate.hasTakenDamage());
    }

    /// <summary>Lessons slow the game down while they wait for the first shot.</summary>
    [Fact]
    public void SlowMotionDoesNotDelayTheTurnToATarget()
    {
        Enter();
        Actor(new(0, 0, -5), Tough);
        Point(new(0, 1, 5));
        Time.scale = 0.1f;
        Input.Set(Key.Space, true);
        // At a tenth of the speed, 45 frames hold as much game time as 4.5 normal ones. The half
        // turn from the pointer to the enemy must fit in, so it can't depend on slowed time.
        RunFrames(45);
        Assert.Equal(1, trigger.GetClickCount());
    }

    [Fact]
    public void WithAGamepadTheGunFindsItsTargetWhileThePlayerDoesNotAim()
    {
        var behind = Actor(new(-5, 0, -5), Tough);
        Enter();
        // Such a small deflection stands for a stick at rest and must not count as a direction.
        Input.SetSticks(new(0.01f, 0.01f), default);
        Input.Set(PadButton.RightTrigger, true);
        PlayUntil(behind.hasTakenDamage);
        // Heading 0 is the positive z axis and 90 the positive x axis, so an enemy at (-5, -5)
        // lies at 180 + 45 = 225.
        Assert.True(IsFacing(225));
    }
}
