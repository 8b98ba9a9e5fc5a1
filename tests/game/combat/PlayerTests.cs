using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Tests.Combat;

/// <summary>Tests the player's controls with mouse and keys.</summary>
public sealed class PlayerTests : CombatTest
{
    private PlayerShootingHandler gun => level.player!.Get<PlayerShootingHandler>()!;
    private AmmoHandler magazine => level.player!.Get<AmmoHandler>()!;
    private HealthHandler health => level.player!.Get<HealthHandler>()!;

    [Fact]
    public void MovementKeysFollowTheDirectionsOfTheScreen()
    {
        Enter();
        Input.Set(Key.D, true);
        RunSeconds(1);
        var way = level.player!.transform.position;
        Assert.Equal(4.5f, way.Length(), 0.2f);
        Assert.Equal(135, Headings.Of(way), 1f); // the camera looks along 45
    }

    [Fact]
    public void TheCameraShiftsTowardsTheAimWhileThePlayerRunsAndShoots()
    {
        Enter();
        RunSeconds(2);
        Input.MovePointer(new(20, Screen.height / 2f));
        Input.Set(PointerButton.Left, true);
        Input.Set(Key.D, true);
        RunSeconds(3);
        Assert.InRange(Camera.main!.WorldToScreen(level.player!.transform.position).X / Screen.width, 0.56f, 0.7f);
    }

    [Fact]
    public void TheCountOfCarriedItemsCoversNoOtherDisplay()
    {
        Enter();
        var hands = level.player!.Add<CarriedItemsHandler>();
        hands.SetTotalNumberOfItems(3);
        hands.Show();
        RunFrames(1);
        var count = ((RectTransform)Scenes.Find("Carried items")!.transform).screenRect;
        var display = Scenes.Find("Player display")!.transform;
        for (int i = 0; i < display.childCount; i++)
        {
            if (display[i].sceneObject.name is "Gear" or "Magazine" or "Weapon switch")
                Assert.False(count.Intersects(((RectTransform)display[i]).screenRect), display[i].sceneObject.name);
        }
    }

    /// <param name="wing">Length in metres of a wing at the obstacle's right end, which reaches towards the player.</param>
    [Theory]
    [InlineData(true, 0, 0.2f, 0.8f)]
    [InlineData(true, 0.2f, 1.6f, 0.8f)]
    [InlineData(true, -0.5f, 1.6f, 0.8f)]
    [InlineData(true, 0, 1.8f, 0.4f, 1.4f)]
    [InlineData(true, -0.45f, 1.6f, 0.6f, 1.2f)]
    [InlineData(false, 0, 8, 0.8f)]
    [InlineData(false, 0, 5, 12)]
    public void ThePlayerWalksAroundSmallObstacles(bool passes, float x, float width, float depth, float wing = 0)
    {
        Enter();
        Block[] blocks =
        [
            new(new Vector3(0, -0.5f, 0), new Vector3(100, 1, 100)),
            new(new Vector3(x, 0.4f, 2 + depth / 2), new Vector3(width, 0.8f, depth)),
            new(new Vector3(x + width / 2, 0.4f, 2.1f - wing / 2), new Vector3(0.2f, 0.8f, 0.1f + wing)),
        ];
        foreach (var block in blocks[1..])
            new SceneObject("Bags", bags => bags.transform.position = block.center).Add<BoxCollider>(box => box.size = block.size);
        Navigation.Bake(blocks);
        Input.Set(Key.W, true);
        Input.Set(Key.A, true);
        RunSeconds(2);
        var place = level.player!.transform.position;
        Assert.True(passes == place.Z > 4, $"He came to {place}.");
        if (!passes)
            Assert.Equal(0, place.X, 0.1f);
    }

    /// <summary>The player stands in a corner of three houses, and a giant leaps into it.</summary>
    [Fact]
    public void AGiantCannotPressThePlayerIntoAWall()
    {
        Enter();
        foreach (var (x, z) in new[] { (-2.5f, 2.5f), (2.5f, 2.5f), (-2.5f, -2.5f) })
            new SceneObject("House", house => house.transform.position = new Vector3(x, 1, z))
                .Add<BoxCollider>(static box => box.size = new Vector3(5, 2, 5));
        level.player!.transform.position = new Vector3(0.36f, 0, -0.36f);
        RunSeconds(0.2f);
        var giant = new SceneObject("Giant", static giant =>
        {
            giant.layer = Layers.Enemy;
            giant.transform.position = new Vector3(0.4f, 0, -0.4f);
            giant.Add<Body>(static body => body.isKinematic = true);
            giant.Add<CapsuleCollider>(static body => (body.center, body.radius, body.height) = (new Vector3(0, 0.9f, 0), 0.77f, 1.85f));
        });
        RunSeconds(1);
        SceneObject.Destroy(giant);
        Input.Set(Key.D, true); // out of the corner
        RunSeconds(1);
        var place = level.player.transform.position;
        Assert.True(place is { X: > 2, Z: < -2 }, $"He came to {place}.");
    }

    [Fact]
    public void WithoutTheMouseTheGunFindsItsTarget()
    {
        Enter();
        Input.MovePointer(new(100, 100));
        var enemy = Actor(new Vector3(4, 0, 0), 5000, configure: static actor => actor.Add<AttackTarget>());
        RunSeconds(0.5f);
        Input.Set(Key.Space, true);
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
        enemy.transform.position = new Vector3(4, 0, 0);
        RunSeconds(1);
        Assert.True(enemy.getHealth() < 5000);
    }

    [Fact]
    public void ABladeDoesNotMoveTheReticle()
    {
        Enter();
        Input.MovePointer(new(900, 250));
        Input.Set(Key.Q, true);
        RunFrames(1);
        Input.Set(Key.Q, false);
        RunSeconds(3);
        float aimed = TargetAimJoystickHandler.Instance!.GetLastAimingDistance();
        Input.Set(PointerButton.Left, true);
        for (int i = 0; i < 90; i++)
        {
            RunFrames(1);
            Assert.Equal(aimed, TargetAimJoystickHandler.Instance.GetLastAimingDistance(), 0.05f);
        }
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
        var seen = Camera.main!.WorldToScreen(actor.transform.position + Vector3.UnitY);
        Input.MovePointer(new(seen.X, seen.Y));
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

    /// <summary>The shooting range does this.</summary>
    [Fact]
    public void TheLeaderCanBeExchangedWhileFiring()
    {
        Enter(CharacterIds.CHARACTER_MACHINE_GUN);
        Input.Set(PointerButton.Left, true);
        RunSeconds(1.5f);
        Assert.NotEmpty(Shots());
        new SceneObject("Exchange").Add<Exchange>();
        RunSeconds(1);
        Assert.Equal(CharacterIds.CHARACTER_SHOTGUN, game.getSelectedCharacterId());
    }

    private sealed class Exchange : Component
    {
        protected override void Update()
        {
            var level = LevelController.Instance!;
            foreach (var old in new[] { Scenes.Find("Player display"), Scenes.Find("CameraFollowPlayer"), level.player })
                SceneObject.Destroy(old);
            level.player = null;
            SquadLeader.Enter(default, CharacterIds.CHARACTER_SHOTGUN);
            SceneObject.Destroy(sceneObject);
        }
    }

    [Fact]
    public void AnEnemyUnderThePointerIsHit()
    {
        var feet = Actor(new(5, 0, 3));
        Enter();
        RunFrames(1);
        var seen = Camera.main!.WorldToScreen(feet.transform.position + new Vector3(0, 0.15f, 0));
        Input.MovePointer(new(seen.X, seen.Y));
        RunSeconds(0.3f);
        Click();
        RunSeconds(0.8f);
        Assert.True(feet.getHealth() <= 50 - 5 * 4, $"{feet.getHealth()} of 50 are left.");
    }

    [Fact]
    public void TheReticleTurnsRedWhenAShotHits()
    {
        var actor = Actor(new(5, 0, 3));
        Enter();
        RunFrames(1);
        var seen = Camera.main!.WorldToScreen(actor.transform.position + Vector3.UnitY);
        Input.MovePointer(new(seen.X, seen.Y));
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
    public void AHeldTriggerFiresAgainWhenTheMagazineIsFull()
    {
        Enter();
        Input.Set(PointerButton.Left, true);
        RunSeconds(5.3f);
        Assert.True(magazine.IsMagEmpty);
        while (magazine.IsMagEmpty || !gun.isFiring())
            RunFrames(1);
        Assert.Equal(1, magazine.GetConsequentShotNumber());
        Assert.InRange(CountShots(3), 5, 30);
    }

    [Fact]
    public void TheMessageAboutAnEmptyMagazineEndsWithTheSwitchToTheBlade()
    {
        Enter();
        var (banner, note) = (level.player!.Get<IngameTextHandler>()!, magazine.note!);
        string empty = Localizer.text("PLAYER_MAG_EMPTY");
        Input.Set(PointerButton.Left, true);
        for (int i = 0; i < 600 && !banner.isSaying(empty); i++)
            RunFrames(1);
        Input.Set(PointerButton.Left, false);
        Assert.Equal((true, false), (banner.isSaying(empty), note.text == empty));
        Click(Key.Q);
        Assert.False(banner.isSaying(empty));
    }

    [Fact]
    public void AmmunitionFillsTheMagazineOfAGunWithoutAReserve()
    {
        Enter();
        Input.Set(PointerButton.Left, true);
        RunSeconds(5.3f);
        Input.Set(PointerButton.Left, false);
        Assert.True(magazine.IsMagEmpty);
        int full = magazine.GetConsequentShotNumber();
        int reserve = magazine.GetTotalAmmoSegments();
        magazine.GiveAmmo(4);
        Assert.Equal((false, reserve), (magazine.IsMagEmpty, magazine.GetTotalAmmoSegments()));
        Assert.Equal(full - 4, magazine.GetConsequentShotNumber());
        magazine.GiveAmmo(99);
        Assert.Equal(0, magazine.GetConsequentShotNumber());
    }

    [Fact]
    public void AGunWithLimitedAmmunitionReloadsFromItsReserve()
    {
        Enter(CharacterIds.CHARACTER_GRENADE_LAUNCHER);
        int all = magazine.GetTotalAmmoSegments();
        Click();
        RunSeconds(3);
        Assert.Equal(all - 1, magazine.GetTotalAmmoSegments());
        Assert.Equal(0, magazine.GetConsequentShotNumber());
    }

    [Fact]
    public void AVictoryFillsTheMagazineAtOnce()
    {
        Enter();
        Click();
        while (!magazine.IsReloading)
            RunFrames(1);
        level.NoticeVictory();
        level.player!.Get<PlayerController>()!.disablePlayer(isTutorial: false);
        Assert.Equal((0, false, false), (magazine.GetConsequentShotNumber(), magazine.IsReloading, magazine.enabled));
    }

    [Fact]
    public void APlayerWithoutAmmunitionGetsAHintAndCanShootAgainWithFoundAmmunition()
    {
        Enter(CharacterIds.CHARACTER_GRENADE_LAUNCHER);
        magazine.GiveAmmo(-magazine.GetTotalAmmoSegments());
        var banner = level.player!.Get<IngameTextHandler>()!;
        string help = string.Format(Localizer.text("PLAYER_OUT_OF_AMMUNITION"), "Q");
        RunSeconds(12);
        Assert.True(banner.isSaying(help));
        var gun = level.player!.Get<PlayerShootingHandler>()!;
        gun.equipWeapon(WeaponConfig.getSpecs(WeaponIds.ROCKET_BATTERY)!);
        gun.equipWeapon(GameData.Instance.getActiveWeapon());
        magazine.GiveAmmo(2);
        RunSeconds(3);
        Assert.Equal((false, false), (magazine.IsMagEmpty, banner.isSaying(help)));
        Click();
        RunSeconds(1);
        Assert.Equal(1, magazine.GetTotalAmmoSegments());
    }

    [Fact]
    public void AmmunitionDroppedByEnemiesFliesToThePlayer()
    {
        Enter(CharacterIds.CHARACTER_GRENADE_LAUNCHER);
        new SceneObject("Drops").Add<AmmoDropOnDeathHandler>(drops => drops.CampaignDropChance = 1);
        var enemy = Actor(new(2.5f, 0, 0));
        RunFrames(2);
        int before = magazine.GetTotalAmmoSegments();
        Hit(enemy, 99);
        RunSeconds(3);
        Assert.Equal(before + 1, magazine.GetTotalAmmoSegments());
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
        Assert.InRange(Reach(), 4, 5.8f);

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
        while (gun.isFiring())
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

    [Fact]
    public void ARevivedPlayerHasFullHealth()
    {
        Enter();
        int ends = 0;
        level.player!.Get<PlayerController>()!.PlayerDisabled += () => ends++;
        Hit(health, 9999);
        RunSeconds(0.5f);
        Assert.Equal(1, ends);
        Input.Set(Key.W, true);
        RunSeconds(0.5f);
        Assert.Equal(default, level.player.transform.position);

        level.player.Get<PlayerController>()!.respawnPlayer(new Vector3(3, 0, 0));
        level.gameRunning = true;
        Assert.False(level.player.activeInHierarchy); // an effect hides the player for a second
        RunSeconds(1.5f);
        Assert.Equal(health.getMaxHealth(), health.getHealth());
        Assert.True(level.player.transform.position.X > 4);
    }

    [Fact]
    public void ADeadLeadersHatFallsOff()
    {
        Set("Player", "Decoration", 2);
        Enter();
        var hat = Scenes.Find("Red cap(Clone)")!;
        RunSeconds(2);
        Assert.NotEmpty(Scenes.Find("Specks")!.Get<ParticleEmitter>()!.particles.ToArray());
        Assert.InRange(hat.transform.position.Y, 1.3f, 2);
        Hit(health, 9999);
        RunSeconds(0.3f);
        Assert.Null(hat.transform.parent);
    }

    [Theory]
    [InlineData(CharacterIds.CHARACTER_ASSAULT_RIFLE)]
    [InlineData(CharacterIds.CHARACTER_MACHINE_GUN)]
    [InlineData(CharacterIds.CHARACTER_BLACK_MALE)]
    [InlineData(CharacterIds.CHARACTER_ASSAULT_RIFLE, true)]
    public void AFrozenPlayerCannotMoveOrAttack(CharacterIds who, bool hasBlade = false)
    {
        Enter(who);
        var controller = level.player!.Get<PlayerController>()!;
        var victim = Actor(new(0, 0, 2), 100000);
        if (hasBlade)
            Click(Key.Q);
        var seen = Camera.main!.WorldToScreen(victim.transform.position + Vector3.UnitY);
        Input.MovePointer(new(seen.X, seen.Y));
        Input.Set(PointerButton.Left, true);
        RunSeconds(2.5f);
        Assert.True(victim.hasTakenDamage());
        Input.Set(Key.S, true);
        RunSeconds(0.2f);

        controller.disablePlayer(isTutorial: false);
        controller.disablePlayer(isTutorial: false);
        RunSeconds(0.7f); // the last blow lands
        var (place, health) = (level.player.transform.position, victim.getHealth());
        Click(Key.Q);
        RunSeconds(2);
        Assert.Equal(hasBlade, WeaponSwitchHandler.IsMeleeWeaponEquiped());
        Assert.Equal(0, Vector3.Distance(place, level.player.transform.position), 0.02f);
        Assert.Equal(health, victim.getHealth());

        controller.enablePlayer();
        Input.Set(PointerButton.Left, !hasBlade); // a player with a blade stands still while striking
        RunSeconds(1.5f);
        Assert.True(Vector3.Distance(place, level.player.transform.position) > 0.5f);
    }

    [Fact]
    public void AHeldAttackButtonDoesNotStopAPlayerWithABladeWhileNoEnemyIsInReach()
    {
        Enter(CharacterIds.CHARACTER_ASSAULT_RIFLE);
        Click(Key.Q);
        var victim = Actor(new(0, 0, 12), 100000);
        var seen = Camera.main!.WorldToScreen(victim.transform.position + Vector3.UnitY);
        Input.MovePointer(new(seen.X, seen.Y));
        Input.Set(PointerButton.Left, true);
        var place = level.player!.transform.position;
        Input.Set(Key.S, true);
        RunSeconds(2);
        Assert.True(Vector3.Distance(place, level.player.transform.position) > 3);

        victim.transform.position = level.player.transform.position + new Vector3(0, 0, 1.2f);
        Input.Set(Key.S, false);
        RunSeconds(1.5f);
        Assert.True(victim.hasTakenDamage());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALungeDoesNotLeaveAnAreaThatThePlayerHolds(bool holdsGround)
    {
        Enter(CharacterIds.CHARACTER_ASSAULT_RIFLE);
        Click(Key.Q);
        if (holdsGround)
            level.heldGrounds.Add(static place => place.Z < 0.1f);
        var victim = Actor(new(0, 0, 2.2f), 100000);
        var seen = Camera.main!.WorldToScreen(victim.transform.position + Vector3.UnitY);
        Input.MovePointer(new(seen.X, seen.Y));
        Input.Set(PointerButton.Left, true);
        RunSeconds(2);
        Assert.True(victim.hasTakenDamage());
        Assert.Equal(holdsGround, level.player!.transform.position.Z < 0.1f);
    }

    [Fact]
    public void BetweenBlowsThePlayerTurnsToEnemiesInReach()
    {
        Enter(CharacterIds.CHARACTER_ASSAULT_RIFLE);
        Click(Key.Q);
        Click(Key.Space); // leaves the aim to the blade
        RunSeconds(2);
        var hero = level.player!.transform;
        hero.heading = 0;
        Actor(hero.position + new Vector3(1.2f, 0, 0), 1000);
        RunSeconds(0.5f);
        Assert.Equal(90, hero.heading, 5f);
    }

    [Fact]
    public void HitsAndLowHealthTurnTheEdgesOfTheScreenRed()
    {
        Enter();
        var edge = Scenes.Find("VignetteEffect")!.Get<VignetteCameraEffect>()!;
        Hit(health, 1);
        RunFrames(1);
        Assert.True(edge.intensity > 0);
        RunSeconds(1);
        health.setHealth(health.getMaxHealth() / 4f);
        RunFrames(1);
        Assert.Equal(0.25f, edge.intensity, 0.01f);
    }

    [Fact]
    public void AFreezingBulletStopsThePlayerForAMoment()
    {
        Enter();
        var ball =
            PoolConfig.getSpecs(PoolIds.POOLED_FREEZING_BULLET)!.template!.Create(level.player!.transform.position + new Vector3(0, 1, 3))
                .Get<BulletHandler>()!;
        ball.init(10, 0, new Hit(5));
        ball.setTarget(level.player);
        RunSeconds(0.5f);
        Assert.True(level.player.Get<StatusEffectHandler>()!.isEffectActive(StatusEffectIds.STATUS_FROZEN));
        Input.Set(Key.D, true);
        var held = level.player.transform.position;
        RunSeconds(0.3f);
        Assert.Equal(0, Vector3.Distance(held, level.player.transform.position), 0.05f);

        RunSeconds(1.5f);
        Assert.True(Vector3.Distance(held, level.player.transform.position) > 1);
        Assert.True(TargetAimJoystickHandler.Instance!.GetInteractable());
    }

    private void Enter(CharacterIds who = CharacterIds.CHARACTER_ASSAULT_RIFLE)
    {
        SquadLeader.Enter(default, who);
        Input.MovePointer(new(700, 500));
        RunFrames(5);
    }

    private static void Click(Key key)
    {
        Input.Set(key, true);
        RunFrames(2);
        Input.Set(key, false);
        RunFrames(1);
    }

    private static void Click()
    {
        Input.Set(PointerButton.Left, true);
        RunFrames(1);
        Input.Set(PointerButton.Left, false);
    }

    private static List<BulletHandler> Shots()
    {
        List<BulletHandler> shots = [];
        Scenes.FindAll(shots);
        return shots;
    }

    private int CountShots(float seconds)
    {
        int count = 0;
        gun.attackCallback = () => count++;
        RunSeconds(seconds);
        gun.attackCallback = null;
        return count;
    }
}
