/*
 * Fires single shots, beams, blasts and frost at actors and compares the health they have left, 50
 * at the start unless a test says otherwise. Shoot builds a bullet for 10 damage that flies along
 * z at speed 30; its callback changes the bullet before init and the target are set. Ray uses the
 * same way but swaps the movement for an instant hit. Friends stand among the enemies in many
 * scenes to show who is spared.
 */
using Grimsquad.Combat;
using Grimsquad.Presentation;

namespace Grimsquad.Tests.Combat;

public sealed class BulletTests : CombatFixture
{
    [Fact]
    public void AShotHurtsTheFirstEnemyAndPassesFriends()
    {
        var friend = Actor(new(0, 0, 3), side: HealthType.TYPE_FRIENDLY);
        var first = Actor(new(0, 0, 6));
        var second = Actor(new(0, 0, 9));
        // Without EndAtFirstHit the shot would pierce the first enemy and hurt the second too.
        var bullet = Shoot(static bullet => bullet.EndAtFirstHit());
        RunSeconds(1);
        Assert.Equal([50, 40, 50], Health(friend, first, second));
        Assert.False(bullet.sceneObject.activeSelf);
    }

    [Fact]
    public void APiercingShotHurtsEachEnemyOnceAndEndsAtAWall()
    {
        var first = Actor(new(0, 0, 3));
        var second = Actor(new(0, 0, 5));
        // The wall stands between the second enemy and the last, who is unhurt only if the shot
        // ends there.
        new SceneObject("Wall", wall => wall.transform.position = new(0, 1, 8)).Add<BoxCollider>();
        var behind = Actor(new(0, 0, 11));
        Shoot();
        RunSeconds(1);
        Assert.Equal([40, 40, 50], Health(first, second, behind));
    }

    [Fact]
    public void AStaticShotHurtsEachEnemyInContactAtItsOwnPace()
    {
        var first = Actor(new(0, 0, 1.2f));
        var second = Actor(new(0, 0, 1.9f));
        RunSeconds(1);
        // With a contact of 0.6 seconds and a rate of 0.5, each enemy is hit on touch and once
        // more half a second later: 50 - 2 * 10 = 30. The two contacts overlap in time, so a
        // shared pace would give other numbers.
        var slow = Shoot(static shot => (shot.staticBullet, shot.fireRate) = (true, 0.5f));
        slow.MovementHandler!.speed = 2; // it touches each of them for 0.6 seconds
        RunSeconds(1.8f);
        Assert.Equal([30, 30], Health(first, second));
    }

    [Fact]
    public void ARayPassesAFriend()
    {
        // The friend has a layer of his own here, and the ray must go on through him to the enemy
        // behind.
        var friend = Actor(new(0, 0, 3), side: HealthType.TYPE_FRIENDLY, configure: static mate => mate.layer = Layers.RobotFriend);
        var enemy = Actor(new(0, 0, 6));
        Ray();
        Assert.Equal([50, 40], Health(friend, enemy));
    }

    [Fact]
    public void ABeamDamagesCrates()
    {
        var crate = Actor(new(0, 0, 6), side: HealthType.TYPE_NEUTRAL);
        Ray();
        Assert.Equal(40, crate.getHealth());
    }

    [Fact]
    public void AShotPassesZonesAndEndsAtItsRange()
    {
        // A trigger is no obstacle, unlike the solid walls in other tests.
        new SceneObject("Zone", zone => zone.transform.position = new(0, 1, 2)).Add<BoxCollider>(box => box.isTrigger = true);
        var near = Actor(new(0, 0, 4));
        var far = Actor(new(0, 0, 9));
        // At speed 30 this life would last for 3 m only, yet the enemy at 4 m is hit: the range of
        // 6 set next decides.
        var bullet = Shoot(bullet => bullet.maxLife = 0.1f);
        bullet.MaxRange = 6;
        // Counts the calls, as the end of a shot must be reported once and not again while time
        // runs on.
        int ends = 0;
        bullet.OnDestroyAction += _ => ends++;
        RunSeconds(1);
        Assert.Equal([40, 50], Health(near, far));
        Assert.Equal(1, ends);
    }

    [Fact]
    public void SplashDamageHurtsEnemiesNearTheVictim()
    {
        var hit = Actor(new(0, 0, 4));
        var near = Actor(new(3, 0, 4));
        var friend = Actor(new(-3, 0, 4), side: HealthType.TYPE_FRIENDLY);
        Shoot(static bullet =>
        {
            bullet.EndAtFirstHit();
            (bullet.IndirectRangeDamage, bullet.IndirectRangeDamageTypes) = (true, [HealthType.TYPE_HOSTILE]);
        });
        RunSeconds(1);
        // The victim loses 10 and the enemy 3 m beside him 2. The friend is as near, but his type
        // isn't in the list.
        Assert.Equal([40, 48, 50], Health(hit, near, friend));
    }

    [Theory]
    [InlineData(2, 1, 2, 5)]
    [InlineData(5, 3, 3, 3.333f)]
    public void ShotgunDamageIsDividedAmongAFewEnemies(int enemies, int friends, int hurt, float harm)
    {
        HealthHandler[] around = [.. Enumerable.Range(0, enemies).Select(static i => Actor(new(i * 0.3f, 0, 5)))];
        HealthHandler[] mates =
            [.. Enumerable.Range(0, friends).Select(static i => Actor(new(-i * 0.3f, 0, 5), side: HealthType.TYPE_FRIENDLY))];
        Shoot(static bullet =>
        {
            bullet.EndAtFirstHit();
            // Leaves the harm to the shotgun component, or the enemy who is hit would lose another
            // 10.
            bullet.noDirectDamage = true;
            bullet.sceneObject.Add<DamegeShotgun>(static share => (share.radius, share.maxTargets) = (2, 3));
        });
        RunSeconds(1);
        // The 10 damage is shared by at most three: 2 enemies lose 5 each, while of 5 enemies
        // three lose 3.333 and two nothing. Only the losses are compared, so it doesn't matter
        // which three are chosen.
        Assert.Equal(Enumerable.Repeat(harm, hurt),
            around.Select(static one => MathF.Round(50 - one.getHealth(), 3)).Where(static lost => lost > 0));
        Assert.All(mates, static one => Assert.Equal(50, one.getHealth()));
    }

    [Theory]
    [InlineData(1000, 1)]
    [InlineData(1, 0)]
    public void AShotgunShovesTheLivingAndThrowsTheDeadAlongTheShot(float health, float shove)
    {
        var enemy = Actor(new(0, 0, 5), health, configure: static body => body.Add<Agent>());
        Shoot(static bullet =>
        {
            bullet.EndAtFirstHit();
            bullet.noDirectDamage = true;
            bullet.sceneObject.Add<DamegeShotgun>(static share => (share.radius, share.maxTargets) = (2, 3));
        });
        PlayUntil(enemy.hasTakenDamage);
        // Only the direction counts. A survivor gets a velocity along z and no fatal push; with 1
        // health it is the other way round, hence 1 - shove below.
        Assert.Equal(shove, MathF.Sign(enemy.Get<Agent>()!.velocity.Z));
        Assert.Equal(1 - shove, MathF.Sign(enemy.fatalHit.push.Z));
    }

    [Fact]
    public void ASplitShotHurtsEnemiesNearThePointOfImpact()
    {
        new SceneObject("Wall", wall => wall.transform.position = new(0, 1, 4)).Add<BoxCollider>();
        HealthHandler near = Actor(new(1.5f, 0, 4)), friend = Actor(new(-1.5f, 0, 4), side: HealthType.TYPE_FRIENDLY);
        // The shot strikes the wall between the two actors and touches neither, so the 5 damage
        // comes from the split alone.
        Shoot(static bullet => bullet.sceneObject.Add<DamageSplit>(static split => (split.radius, split.maxTargets) = (2, 3)));
        RunSeconds(1);
        Assert.Equal([45, 50], Health(near, friend));
    }

    [Theory]
    [InlineData(0.5f, true)]
    [InlineData(2, false)]
    public void SplintersLandInARingAroundTheShell(float start, bool outwards)
    {
        var shell = new SceneObject("Shell").Add<FragBulletHandler>(
            frag => (frag.NumberOfFrags, frag.FragsSpeed, frag.FragId, frag.SpawnDistance) = (8, 10, PoolIds.POOLED_SPLIT_BULLET, start));
        shell.spawnBullets();
        List<BulletHandler> frags = [];
        Scenes.FindAll(frags);
        Assert.Equal(8, frags.Count);
        // At speed 10 the splinters cover 0.6 m. From 0.5 m they end farther out, while from 2 m
        // they come inwards.
        RunSeconds(0.06f);
        // Height is left out, as the ring is measured on the ground.
        Assert.All(frags, frag => Assert.Equal(outwards, (frag.transform.position with { Y = 0 }).Length() > start));
    }

    [Fact]
    public void APreciseShotLeadsAMovingTarget()
    {
        var runner = Actor(new(0, 0, 20), configure: static actor => actor.Add<Agent>(static legs => legs.velocity = new(3, 0, 0)));
        var bullet = Shoot(static shot => shot.increasePrecision = 1);
        bullet.setTarget(runner.sceneObject);
        // The shot needs 20 / 30 of a second to the target, in which the runner moves 3 * 2 / 3 =
        // 2 m along x.
        Assert.Equal(2, bullet.MovementHandler!.movementVector!.Value.X, 0.05f);
    }

    [Fact]
    public void ABlastHurtsAllEnemiesEquallyAndFriendsLess()
    {
        var near = Actor(new(1, 0, 0));
        // His centre is beyond the radius of 3, yet he takes the same full 20 as the near one.
        var edge = Actor(new(0, 0, 3.4f));
        var friend = Actor(new(-1, 0, 0), side: HealthType.TYPE_FRIENDLY);
        var blast = new SceneObject("Grenade").Add<SelfExploder>(grenade =>
        {
            (grenade.lifeTime, grenade.damageBase, grenade.dmgRadius, grenade.friendlyFireReduction) = (0.5f, 20, 3, 0.75f);
            grenade.targetTypes = [HealthType.TYPE_HOSTILE, HealthType.TYPE_FRIENDLY];
        });
        RunSeconds(0.4f);
        Assert.Equal([50, 50, 50], Health(near, edge, friend));
        RunSeconds(0.3f);
        // Friends take 20 * (1 - 0.75) = 5. The two checks at 0.4 and 0.7 seconds enclose the life
        // of 0.5.
        Assert.Equal([30, 30, 45], Health(near, edge, friend));
        Assert.False(blast.sceneObject.activeSelf);
    }

    [Fact]
    public void TheStrongerFreezeCountsAndHurtsEachSecond()
    {
        var actor = Actor(default, configure: cold => cold.Add<StatusEffectHandler>(handler =>
            handler.effects = [new StatusEffect { id = StatusEffectIds.STATUS_FROZEN, resistance = 0.5f }]));
        RunFrames(1);
        var effects = actor.Get<StatusEffectHandler>()!;
        // The resistance of 0.5 halves the four seconds to two and the harm to 5 a second, so 10
        // are lost. The shorter freeze that follows must neither cut this short nor add to it.
        effects.applyStatusEffect(StatusEffectIds.STATUS_FROZEN, 4, 10, null, false);
        effects.applyStatusEffect(StatusEffectIds.STATUS_FROZEN, 1, 2, null, false);
        RunSeconds(1.9f);
        Assert.True(effects.hasActiveEffect());
        RunSeconds(1);
        Assert.False(effects.hasActiveEffect());
        Assert.Equal(40, actor.getHealth(), 0.3f);

        // A weaker freeze after the end does the same damage per second.
        effects.applyStatusEffect(StatusEffectIds.STATUS_FROZEN, 2, 2, null, false);
        // Two seconds halved are one, at 5 a second: 40 - 5 = 35. The rest of the time shows that
        // it has stopped.
        RunSeconds(1.5f);
        Assert.Equal(35, actor.getHealth(), 0.3f);
    }

    [Fact]
    public void FrostIsBlamedOnTheLastAttackerEvenIfHisOwnEffectDoesNothing()
    {
        var actor = Actor(default, configure: static cold => cold.Add<StatusEffectHandler>(static handler =>
            handler.effects = [new StatusEffect { id = StatusEffectIds.STATUS_FROZEN }]));
        RunFrames(1);
        List<string?> blamed = [];
        // Keeps the name of whoever is blamed for each hit, in order.
        actor.wasHit += (in HitReport report) => blamed.Add(report.hit.from?.name);
        var effects = actor.Get<StatusEffectHandler>()!;
        effects.applyStatusEffect(StatusEffectIds.STATUS_FROZEN, 4, 10, new SceneObject("First"), false);
        RunFrames(1);
        // This effect changes nothing about the frost, but its sender is blamed for the harm from
        // now on.
        effects.applyStatusEffect(StatusEffectIds.STATUS_NONE, 9, 99, new SceneObject("Second"), false);
        RunFrames(1);
        Assert.Equal(["First", "Second"], blamed);
        RunSeconds(1);
        // About one second of frost at 10 a second. A new culprit neither restarts nor doubles it.
        Assert.Equal(40, actor.getHealth(), 0.5f);
    }

    /// <summary>
    /// Returns the values in the order of the arguments, so one comparison checks the whole scene.
    /// </summary>
    private static float[] Health(params HealthHandler[] actors) => [.. actors.Select(actor => actor.getHealth())];

    [Theory]
    [InlineData(0, 1)]
    [InlineData(5, 144 / 169f)]
    [InlineData(40, 1 / 169f)]
    public void AGunThatIsHeardFlatIsSofterFromAfar(float distance, float volume)
    {
        level.player = new SceneObject("Player", player => player.transform.position = new(distance, 0, 0));
        var gun = new SceneObject("Turret").Add<ShootingHandler>(turret =>
            (turret.weaponId, turret.attackSound, turret.EnableAudioAttenuationOnPlayerDistance) =
                (WeaponIds.WEAPON_TURRET_BASIC, SoundIds.SOUND_TURRET_WEAPON, true));
        // Lets the new handler start before it is told to fire.
        RunFrames(1);
        gun.StartBurst();
        RunFrames(1);
        Assert.Equal(volume, SoundConfig.getSpecs(SoundIds.SOUND_TURRET_WEAPON)!.currentSource.volume, 4);
    }

    /// <summary>Fires a beam, which hits at once.</summary>
    private static void Ray()
    {
        // The callback runs before init, so the bullet never flies: its movement is removed and
        // the instant hit takes its place.
        Shoot(static bullet =>
        {
            SceneObject.Destroy(bullet.Get<LinearMovementHandler>()!);
            bullet.sceneObject.Add<InstantHitHandler>();
        });
        RunFrames(2);
    }

    /// <summary>A shot along z for 10 damage.</summary>
    private static BulletHandler Shoot(Action<BulletHandler>? configure = null)
    {
        // Actors made just before get a frame to start, so that the shot finds them ready.
        RunFrames(1);
        var bullet = new SceneObject("Bullet", shot =>
        {
            (shot.tag, shot.layer) = ("Bullet", Layers.Bullet);
            // One metre up, at the height of the target below, so the shot flies level.
            shot.transform.position = Vector3.UnitY;
            shot.Add<SphereCollider>(sphere => (sphere.radius, sphere.isTrigger) = (0.1f, true));
            shot.Add<Body>(body => body.isKinematic = true);
            shot.Add<LinearMovementHandler>();
            shot.Add<BulletHandler>(handler =>
            {
                (handler.type, handler.maxLife) = (HealthType.TYPE_FRIENDLY, 2);
                // Comes after the defaults, so a test can replace the type or the life. What init
                // sets, such as the speed, has to be changed on the returned bullet.
                configure?.Invoke(handler);
            });
        }).Get<BulletHandler>()!;
        bullet.init(30, 1, new Hit(10));
        bullet.setTarget(new Vector3(0, 1, 20));
        return bullet;
    }
}
