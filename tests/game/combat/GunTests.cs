using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Missions;

namespace Grimsquad.Tests.Combat;

/// <summary>Tests aiming and shooting.</summary>
public sealed class GunTests : PlayerTest
{
    /// <summary>The aim ignores invisible walls, which only stop people, so shots have to pass them.</summary>
    [Fact]
    public void WithoutTheMouseTheGunFindsAndHitsItsTarget()
    {
        Enter();
        _ = new SceneObject("End of the way", static wall =>
        {
            wall.layer = Layers.InvisibleCollider;
            wall.Add<BoxCollider>(static box => (box.center, box.size) = (new Vector3(2.2f, 2, 0), new Vector3(0.5f, 4, 20)));
        });
        Input.MovePointer(new(100, 100));
        var enemy = Actor(new Vector3(4, 0, 0), 5000, configure: static actor => actor.Add<AttackTarget>());
        RunSeconds(0.5f);
        Input.Set(Key.Space, true);
        RunSeconds(2);
        Assert.True(enemy.getHealth() < 5000);
    }

    [Fact]
    public void AKeyPressedDuringAPauseLeavesTheAimToTheGun()
    {
        Enter();
        Input.MovePointer(new(100, 100));
        var enemy = Actor(new Vector3(4, 0, 0), 5000, configure: static actor => actor.Add<AttackTarget>());
        RunSeconds(0.5f);
        level.gameRunning = false;
        Input.Set(Key.Space, true);
        RunFrames(2);
        level.gameRunning = true;
        RunSeconds(2);
        Assert.True(enemy.getHealth() < 5000);
    }

    /// <summary>The first enemy dies during a burst, and the second one stands on the other side.</summary>
    [Fact]
    public void WithoutTheMouseTheGunTurnsBeforeItFires()
    {
        Enter();
        Input.MovePointer(new(100, 100));
        level.player!.transform.forward = Vector3.UnitX;
        HealthHandler[] enemies = [EnemyAt(new(0, 0, -5), 1), EnemyAt(new(0, 0, 6), 5000)];
        RunFrames(2);
        Input.Set(Key.Space, true);
        RunFrames(1);
        Input.Set(Key.Space, false); // a short press is enough
        HashSet<BulletHandler> seen = [];
        for (int i = 0; i < 120; i++)
        {
            RunFrames(1);
            foreach (var shot in Shots().Where(seen.Add))
                Assert.InRange(MathF.Abs(shot.transform.forward.X / shot.transform.forward.Z), 0, 0.15f);
            if (i == 30)
                Assert.True(enemies[0].isDead());
            Input.Set(Key.Space, i > 30);
        }
        Assert.True(enemies[1].getHealth() < 5000);

        static HealthHandler EnemyAt(Vector3 place, float health) =>
            Actor(place, health, configure: static actor => actor.Add<AttackTarget>());
    }

    [Fact]
    public void ThePlayerFacesTheTargetWhileTheGunWarmsUp()
    {
        Enter(CharacterIds.CHARACTER_MACHINE_GUN);
        GameData.Instance.setControlsType(ControlsType.CONTROLS_STICK_AUTO_ATTACK);
        var enemy = Actor(new Vector3(-4, 0, 0), 5000, configure: static actor => actor.Add<AttackTarget>());
        RunSeconds(0.3f);
        Assert.Equal(5000, enemy.getHealth());
        Assert.Equal(0, Headings.Between(-90, level.player!.transform.heading), 5f);
    }

    [Fact]
    public void FireEndsWithTheBurstInWhichTheTriggerIsReleased()
    {
        Enter();
        var trigger = TargetAimJoystickHandler.Instance!;
        Input.Set(PointerButton.Left, true);
        for (int i = 0; i < 600 && trigger.GetClickCount() < 2; i++)
            RunFrames(1);
        Input.Set(PointerButton.Left, false);
        RunSeconds(2);
        Assert.Equal(2, trigger.GetClickCount());
    }

    [Fact]
    public void WithoutTheMouseTheGunOnlyFiresAtTargetsInRange()
    {
        Set("Aim", "UnaidedSway", 0);
        Enter();
        Input.MovePointer(new(100, 100));
        var enemy = Actor(new Vector3(30, 0, 0), 5000, configure: static actor => actor.Add<AttackTarget>());
        RunSeconds(0.5f);
        Input.Set(Key.Space, true);
        RunSeconds(2);
        Assert.Equal(0, TargetAimJoystickHandler.Instance!.GetClickCount());
        Assert.Equal(90, level.player!.transform.heading, 10f);
        Assert.True(TargetAimJoystickHandler.Instance.isTooFar);
        enemy.transform.position = new Vector3(4, 0, 0);
        RunSeconds(1);
        Assert.True(enemy.getHealth() < 5000);
        Assert.False(TargetAimJoystickHandler.Instance.isTooFar);
    }

    /// <summary>Compares the damage per burst at a standing target.</summary>
    [Fact]
    public void SustainedFireIsLessPreciseThanShortBursts()
    {
        Enter();
        Input.MovePointer(new(100, 100));
        var enemy = Actor(new Vector3(7, 0, 0), 5000, configure: static actor => actor.Add<AttackTarget>());
        RunSeconds(0.5f);
        float held = PerBurst(static _ => true), inBursts = PerBurst(static seconds => seconds % 1.6f < 0.9f);
        Assert.True(held < 0.7f * inBursts, $"{held:0.0} a burst when held, {inBursts:0.0} otherwise.");

        float PerBurst(Func<float, bool> isDown)
        {
            Input.Set(Key.Space, false);
            RunSeconds(4);
            var (before, bursts) = (enemy.getHealth(), TargetAimJoystickHandler.Instance!.GetClickCount());
            for (float seconds = 0; seconds < 8; seconds += 0.1f)
            {
                Input.Set(Key.Space, isDown(seconds));
                RunSeconds(0.1f);
            }
            return (before - enemy.getHealth()) / (TargetAimJoystickHandler.Instance.GetClickCount() - bursts);
        }
    }

    [Theory]
    [InlineData(800, 500)]
    [InlineData(300, 200)]
    [InlineData(640, 600, CharacterIds.CHARACTER_MACHINE_GUN)]
    [InlineData(900, 450, CharacterIds.CHARACTER_SANTA)]
    public void ShotsPassThroughThePointer(float x, float y, CharacterIds who = CharacterIds.CHARACTER_ASSAULT_RIFLE)
    {
        Enter(who);
        Input.MovePointer(new(x, y));
        RunSeconds(0.5f);
        Input.Set(PointerButton.Left, true);
        // Single shots scatter, so the mean of a burst is checked.
        Dictionary<BulletHandler, Vector2> last = [], misses = [];
        for (int i = 0; i < 200; i++)
        {
            RunFrames(1);
            Dictionary<BulletHandler, Vector2> now = [];
            foreach (var bullet in Shots())
            {
                var place = Camera.main!.WorldToScreen(bullet.transform.position);
                var seen = new Vector2(place.X, place.Y);
                if (last.TryGetValue(bullet, out var before) && before != seen)
                {
                    var miss = Miss(before, seen, Input.pointer);
                    if (!misses.TryGetValue(bullet, out var best) || miss.Length() < best.Length())
                        misses[bullet] = miss;
                }
                now[bullet] = seen;
            }
            last = now;
        }
        var mean = misses.Values.Aggregate((sum, miss) => sum + miss) / misses.Count;
        Assert.InRange(mean.Length(), 0, 4);
    }

    /// <summary>Returns the vector from a point to the nearest point of a line segment.</summary>
    private static Vector2 Miss(Vector2 from, Vector2 to, Vector2 point)
    {
        var way = to - from;
        return from + way * Math.Clamp(Vector2.Dot(point - from, way) / way.LengthSquared(), 0, 1) - point;
    }

    [Theory]
    [InlineData(30, CharacterIds.CHARACTER_ASSAULT_RIFLE, 40)]
    [InlineData(60, CharacterIds.CHARACTER_ASSAULT_RIFLE, 40)]
    [InlineData(240, CharacterIds.CHARACTER_ASSAULT_RIFLE, 40)]
    [InlineData(30, CharacterIds.CHARACTER_MACHINE_GUN, 47)]
    [InlineData(60, CharacterIds.CHARACTER_MACHINE_GUN, 47)]
    [InlineData(240, CharacterIds.CHARACTER_MACHINE_GUN, 47)]
    [InlineData(30, CharacterIds.CHARACTER_BLACK_MALE, 32)]
    [InlineData(60, CharacterIds.CHARACTER_BLACK_MALE, 32)]
    [InlineData(240, CharacterIds.CHARACTER_BLACK_MALE, 32)]
    [InlineData(30, CharacterIds.CHARACTER_SHOTGUN_SHERIFF, 8)]
    [InlineData(240, CharacterIds.CHARACTER_SHOTGUN_SHERIFF, 8)]
    public void AGunsRateOfFireDoesNotDependOnTheFrameRate(int rate, CharacterIds who, int expected)
    {
        Enter(who);
        var actor = Actor(new(5, 0, 3), 10000);
        RunFrames(rate, 1f / rate);
        Point(actor.transform.position + Vector3.UnitY);
        RunFrames(rate, 1f / rate);
        Input.Set(PointerButton.Left, true);
        int shots = 0;
        LevelController.Instance!.player!.Get<PlayerShootingHandler>()!.attackCallback += () => shots++;
        RunFrames(rate * 4, 1f / rate);
        Assert.InRange(shots, 0.96f * expected, 1.04f * expected);
    }

    [Theory]
    [InlineData(30, CharacterIds.CHARACTER_ASSAULT_RIFLE)]
    [InlineData(60, CharacterIds.CHARACTER_ASSAULT_RIFLE)]
    [InlineData(240, CharacterIds.CHARACTER_ASSAULT_RIFLE)]
    [InlineData(60, CharacterIds.CHARACTER_SHOTGUN)]
    [InlineData(60, CharacterIds.CHARACTER_GRENADE_LAUNCHER)]
    [InlineData(60, CharacterIds.CHARACTER_MACHINE_GUN)]
    [InlineData(60, CharacterIds.CHARACTER_SHOTGUN_SHERIFF)]
    [InlineData(60, CharacterIds.CHARACTER_BLACK_MALE)]
    public void ARunningPlayersShotsStartAtTheMuzzle(int rate, CharacterIds who)
    {
        Enter(who);
        Input.Set(Key.D, true);
        RunFrames(rate, 1f / rate);
        Input.MovePointer(new(800, 500));
        Input.Set(PointerButton.Left, true);
        for (int i = 0; i < rate && !Shots().Any(); i++)
            RunFrames(1, 1f / rate);
        var player = LevelController.Instance!.player!;
        var start = player.transform.ToLocal(Shots().First().transform.position);
        RunFrames(rate / 5, 1f / rate);
        var muzzle = player.transform.ToLocal(player.Get<PlayerShootingHandler>()!.bulletSpawn!.position);
        Assert.InRange(Vector2.Distance(new(start.X, start.Z), new(muzzle.X, muzzle.Z)), 0, 0.25f);
    }

    [Fact]
    public void ATriggerHeldSinceTheMenuFires()
    {
        Input.Set(Key.Space, true);
        RunFrames(5);
        var enemy = Actor(new Vector3(4, 0, 0), 5000, configure: static actor => actor.Add<AttackTarget>());
        SquadLeader.Enter(default, CharacterIds.CHARACTER_ASSAULT_RIFLE);
        RunSeconds(2);
        Assert.True(enemy.getHealth() < 5000);
    }

    [Fact]
    public void AHeldTriggerStillFiresAfterALesson()
    {
        Enter();
        Input.MovePointer(new(800, 500));
        Input.Set(PointerButton.Left, true);
        RunSeconds(0.5f);
        TargetAimJoystickHandler.Instance!.CancelAiming();
        RunSeconds(0.5f);
        Assert.True(TargetAimJoystickHandler.Instance.GetIsHolding());
        Input.Set(PointerButton.Left, false);
        RunSeconds(0.1f);
        Assert.False(TargetAimJoystickHandler.Instance.GetIsHolding());
    }

    /// <param name="height">Height of the pointer above the ground, in metres.</param>
    /// <param name="scale">Scale of the body. As with giants, the collider only grows in width.</param>
    [Theory]
    [InlineData(0.15f)]
    [InlineData(2.9f, 1.75f)]
    [InlineData(4.2f, 1.75f)]
    public void AnEnemyUnderThePointerIsHit(float height, float scale = 1)
    {
        Enter();
        RunFrames(1);
        var enemy = Actor(4 * Vector3.Normalize(Camera.main!.transform.right with { Y = 0 })); // a pointer above it is far from its line
        (enemy.giantScale, enemy.transform.localScale) = (scale, new Vector3(scale));
        var box = enemy.Get<BoxCollider>()!;
        (box.size, box.center) = (box.size with { Y = box.size.Y / scale }, box.center with { Y = box.center.Y / scale });
        for (int i = 0; i < 80; i++)
        {
            RunFrames(1);
            var seen = Camera.main.WorldToScreen(enemy.transform.position + new Vector3(0, height, 0)); // the camera follows the pointer
            Input.MovePointer(new(seen.X, seen.Y));
            Input.Set(PointerButton.Left, i is 20 or 21);
        }
        Assert.True(enemy.getHealth() <= 50 - 5 * 4, $"{enemy.getHealth()} of 50 are left.");
    }

    [Fact]
    public void TheReticleTurnsRedWhenAShotHits()
    {
        var actor = Actor(new(5, 0, 3));
        Enter();
        RunFrames(1);
        Point(actor.transform.position + Vector3.UnitY);
        RunSeconds(0.3f);
        var reticle = Scenes.Find<Reticle>()!;
        var calm = reticle.color;
        Click();
        for (int i = 0; i < 60 && !actor.hasTakenDamage(); i++)
        {
            Assert.Equal(calm, reticle.color);
            RunFrames(1);
        }
        RunFrames(1);
        Assert.NotEqual(calm, reticle.color);
    }

    [Theory]
    [InlineData(CharacterIds.CHARACTER_ASSAULT_RIFLE, 0.7f)]
    [InlineData(CharacterIds.CHARACTER_SHOTGUN_SHERIFF, 0.7f)]
    [InlineData(CharacterIds.CHARACTER_SHOTGUN_SHERIFF, 1.1f)]
    [InlineData(CharacterIds.CHARACTER_SHOTGUN_SHERIFF, 1.45f)]
    public void AnEnemyRightInFrontOfThePlayerIsHit(CharacterIds who, float distance)
    {
        Enter(who);
        Click();
        RunSeconds(3);
        var biter = Actor(level.player!.transform.position + new Vector3(-distance, 0, 0),
            configure: static actor => actor.Get<BoxCollider>()!.size = new Vector3(0.5f, 2, 0.5f));
        for (int i = 0; i < 20; i++) // the camera moves as well
        {
            var seen = Camera.main!.WorldToScreen(biter.transform.position + Vector3.UnitY);
            Input.MovePointer(new(seen.X, seen.Y));
            RunSeconds(0.02f);
        }
        Click();
        RunSeconds(1);
        Assert.True(biter.getHealth() <= 50 - 5 * 4, $"{biter.getHealth()} of 50 are left.");
    }

    [Fact]
    public void AClickWithinAFrameFiresOneBurst()
    {
        Enter();
        Input.Set(PointerButton.Left, true);
        Input.Set(PointerButton.Left, false);
        Assert.Equal(6, CountShots(1.5f));
        Assert.Equal(1, magazine.GetConsequentShotNumber());
        RunSeconds(1);
        Assert.Equal(0, magazine.GetConsequentShotNumber()); // refilled by itself
    }

    [Fact]
    public void TheFlamethrowerBurnsUntilTheTriggerIsReleasedAndStopsAtWalls()
    {
        Enter(CharacterIds.CHARACTER_FLAMETHROWER);
        RunFrames(1);
        List<ParticleEmitter> fire = [];
        gun.getWeaponGameObject()!.Get<WeaponEffectHandler>()!.shootingEffect.GetAll(fire);
        Input.Set(PointerButton.Left, true);
        RunSeconds(0.9f);
        for (int i = 0; i < 30; i++) // a second burst begins meanwhile
        {
            RunFrames(1);
            Assert.InRange(Reach(), 4, 5.8f);
        }

        var ahead = Headings.ToDirection(level.player!.transform.heading);
        _ = new SceneObject("Wall", wall =>
        {
            wall.transform.position = ahead * 3;
            wall.Add<BoxCollider>(box => (box.center, box.size) = (new Vector3(0, 1, 0), new Vector3(1, 2, 1)));
        });
        RunSeconds(0.5f);
        Assert.InRange(Reach(), 0.5f, 3);
        Assert.True(gun.LoopedWeaponLoopAudioSource!.isPlaying);

        Input.Set(PointerButton.Left, false);
        while (gun.isStreaming)
            RunFrames(1);
        Assert.Equal((0, false), (Reach(), gun.LoopedWeaponLoopAudioSource.isPlaying));

        float Reach()
        {
            float farthest = 0;
            foreach (var emitter in fire)
            {
                foreach (var particle in emitter.particles)
                    farthest = MathF.Max(farthest, Vector3.Distance(particle.position, gun.bulletSpawn!.position));
            }
            return farthest;
        }
    }

    [Fact]
    public void TheMachineGunWarmsUpFirst()
    {
        Enter(CharacterIds.CHARACTER_MACHINE_GUN);
        Input.Set(PointerButton.Left, true);
        Assert.Equal(0, CountShots(0.6f));
        Assert.InRange(CountShots(1), 8, 15);
    }

    [Fact]
    public void AutomaticFireCostsAmmunitionForEachShot()
    {
        Actor(new(0, 0, 5), 5000);
        game.setControlsType(ControlsType.CONTROLS_STICK_AUTO_ATTACK);
        Enter(CharacterIds.CHARACTER_GRENADE_LAUNCHER);
        PlayUntil(static () => TargetAimJoystickHandler.Instance!.GetClickCount() == 3);
        Assert.Equal(gun.GetSpecs()!.initialAmmo - 3, magazine.GetTotalAmmoSegments());
    }

    /// <summary>Each burst would interrupt the reload, so that the gun fires less.</summary>
    [Fact]
    public void AutomaticFireWaitsForAFullMagazineAfterAnEmptyOne()
    {
        Actor(new(0, 0, 5), 5000);
        game.setControlsType(ControlsType.CONTROLS_STICK_AUTO_ATTACK);
        Enter(CharacterIds.CHARACTER_GRENADE_LAUNCHER);
        RunUntil(() => magazine.IsMagEmpty);
        int bursts = TargetAimJoystickHandler.Instance!.GetClickCount();
        RunUntil(() => TargetAimJoystickHandler.Instance.GetClickCount() > bursts);
        Assert.Equal(1, magazine.GetConsequentShotNumber());

        static void RunUntil(Func<bool> isTrue)
        {
            for (int i = 0; i < 600 && !isTrue(); i++)
                RunFrames(1);
            Assert.True(isTrue());
        }
    }

    [Fact]
    public void TheMachineGunAlsoWarmsUpForAutomaticFire()
    {
        var near = Actor(new(0, 0, 5));
        game.setControlsType(ControlsType.CONTROLS_STICK_AUTO_ATTACK);
        Enter(CharacterIds.CHARACTER_MACHINE_GUN);
        RunSeconds(2);
        Assert.True(near.getHealth() < 50);
    }

    [Fact]
    public void TheWeaponFindsItsTargetWhenThePlayerDoesNotAim()
    {
        Set("Aim", "UnaidedSway", 0);
        var behind = Actor(new(-5, 0, -5));
        Enter();
        Input.SetSticks(new(0.01f, 0.01f), default);
        Input.Set(PadButton.RightTrigger, true);
        RunSeconds(2);
        Assert.True(behind.getHealth() < 50);
        Assert.Equal(225, level.player!.transform.heading, 5f);
    }
}
