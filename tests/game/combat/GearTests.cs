using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Core;
using Grimsquad.Enemies;

namespace Grimsquad.Tests.Combat;

/// <summary>Tests gear by pressing the player's keys.</summary>
public sealed class GearTests : CombatTest
{
    private CharacterIds _who = CharacterIds.CHARACTER_SHOTGUN;
    private bool _lands;

    private SkillSlot Slot(int index) => level.getSlot(index);
    private HealthHandler health => level.player!.Get<HealthHandler>()!;

    [Theory]
    [InlineData(30)]
    [InlineData(144)]
    public void AHealthPackHealsTheSameAtAnyFrameRate(int rate)
    {
        Enter(EquipmentIds.HEALTH_PACK);
        health.setMaxHealth(200);
        health.setHealth(100);
        Press(Key.Digit1, 1 / (float)rate);
        RunFrames(5 * rate, 1f / rate);
        Assert.Equal(160, health.getHealth(), 0.01f);
        RunFrames(3 * rate, 1f / rate);
        Assert.Equal(160, health.getHealth(), 0.01f);
        Assert.True(Slot(0).isInCooldown());
    }

    [Fact]
    public void AHealthPackIsNotUsedAtFullHealth()
    {
        Enter(EquipmentIds.HEALTH_PACK);
        Press(Key.Digit1);
        Assert.False(Slot(0).isInCooldown());
        Assert.True(level.player!.Get<IngameTextHandler>()!.isSaying(Localizer.text("PLAYER_UNHURT")));
        health.setHealth(1);
        Press(Key.Digit1);
        Assert.True(Slot(0).isInCooldown());
    }

    [Fact]
    public void GearThatALessonUnlocksWhileInUseCanBeUsedAgain()
    {
        Enter(EquipmentIds.HEALTH_PACK);
        health.setHealth(1);
        Press(Key.Digit1);
        Slot(0).setButtonInteractable(true);
        RunSeconds(36);
        health.setHealth(1);
        Press(Key.Digit1);
        RunSeconds(3);
        Assert.True(Slot(0).isInCooldown());
    }

    [Fact]
    public void ARevivalMakesAllGearReady()
    {
        Enter(EquipmentIds.STIMPACK);
        Press(Key.Digit1);
        RunSeconds(1);
        level.SetAllSkillsInteractable(true);
        var control = Slot(0).Get<SkillSlotAimedButton>()!;
        Assert.Equal((1, false), (Slot(0).getInstanceCount(), control.GetInteractable()));
        level.RevivePlayer();
        Assert.Equal((0, true, false), (Slot(0).getInstanceCount(), control.GetInteractable(), Slot(0).isInCooldown()));
    }

    [Fact]
    public void AShortPressThrowsAtTheNearestEnemyAndALongOneAtThePointer()
    {
        Enter(EquipmentIds.GRENADE);
        var near = Actor(new(0, 0, 6), 1000);
        var aside = Actor(new(7, 0, 0), 1000);
        RunFrames(5);
        Press(Key.Digit1);
        RunSeconds(3);
        Assert.Equal(1000 - 45, near.getHealth());
        Assert.Equal(1000, aside.getHealth());

        Slot(0).ResetCooldownTimer();
        Point(aside.transform.position);
        Hold(Key.Digit1);
        RunSeconds(3);
        Assert.Equal(1000 - 45, aside.getHealth());
        Assert.Equal(1000 - 45, near.getHealth());
    }

    [Fact]
    public void AShortPressThrowsAtTheEnemyUnderThePointer()
    {
        Enter(EquipmentIds.GRENADE);
        var near = Actor(new(0, 0, 3), 1000);
        var aside = Actor(new(7, 0, 0), 1000);
        var between = Actor(new(1.2f, 0, 0), 1000);
        RunFrames(5);
        Point(aside.transform.position);
        RunFrames(2);
        Press(Key.Digit1);
        RunSeconds(3);
        Assert.Equal((1000, 1000 - 45, 1000), (near.getHealth(), aside.getHealth(), between.getHealth()));

        between.sceneObject.SetActive(false);
        Slot(0).ResetCooldownTimer();
        Point(new(-7, 0, 0));
        RunFrames(2);
        Press(Key.Digit1);
        RunSeconds(3);
        Assert.Equal((1000 - 45, 1000 - 45), (near.getHealth(), aside.getHealth()));
    }

    [Fact]
    public void ALevelShotBreaksACrateOfAmmunition()
    {
        Enter();
        var crate = Pickups.Supplies.Create(new Vector3(0, 0, 6));
        RunFrames(2);
        Point(crate.transform.position + new Vector3(0, 0.5f, 0));
        RunSeconds(0.5f);
        Input.Set(PointerButton.Left, true);
        RunSeconds(2);
        Assert.False(crate.IsAlive());
        List<AmmoPickupHandler> boxes = [];
        Scenes.FindAll(boxes);
        Assert.NotEmpty(boxes);
    }

    [Fact]
    public void NothingIsThrownFromTheParachute()
    {
        _lands = true;
        Enter(EquipmentIds.GRENADE);
        Press(Key.Digit1);
        Assert.False(Slot(0).isInCooldown());
        RunSeconds(3.1f);
        Press(Key.Digit1);
        Assert.True(Slot(0).isInCooldown());
    }

    [Fact]
    public void KillsWithTheGrenadeLauncherShortenTheCooldownOfGear()
    {
        _who = CharacterIds.CHARACTER_GRENADE_LAUNCHER;
        Enter(EquipmentIds.GRENADE);
        Press(Key.Digit1);
        RunSeconds(3);
        float before = Slot(0).getCurrentCooldown();
        var enemy = Actor(new(0, 0, 8), 10);
        Point(enemy.transform.position + Vector3.UnitY);
        RunSeconds(0.5f);
        Input.Set(PointerButton.Left, true);
        RunSeconds(2);
        Assert.True(enemy.isDead());
        Assert.Equal(before - 0.2f, Slot(0).getCurrentCooldown(), 0.001f);
    }

    [Fact]
    public void ACancelledThrowUsesNothingAndReturnsToTheGun()
    {
        Enter(EquipmentIds.GRENADE, EquipmentIds.TURRET);
        Point(new(4, 0, 4));
        Input.Set(Key.Digit1, true);
        RunSeconds(0.6f);
        Assert.False(TargetAimJoystickHandler.Instance!.GetInteractable());
        Assert.False(Slot(1).Get<SkillSlotAimedButton>()!.GetInteractable());
        Input.Set(PointerButton.Right, true);
        RunFrames(2);
        Input.Set(Key.Digit1, false);
        RunFrames(2);
        Assert.False(Slot(0).isInCooldown());
        Assert.True(TargetAimJoystickHandler.Instance!.GetInteractable());
        Assert.True(Slot(1).Get<SkillSlotAimedButton>()!.GetInteractable());
    }

    [Fact]
    public void AStickInItsMiddleCancelsTheThrow()
    {
        Enter(EquipmentIds.GRENADE);
        Input.Set(PadButton.LeftShoulder, true);
        Input.SetSticks(default, new(0, 1));
        RunSeconds(0.5f);
        Assert.True(Slot(0).Get<SkillSlotAimedButton>()!.GetIsAiming());
        Input.SetSticks(default, default);
        RunFrames(2);
        Input.Set(PadButton.LeftShoulder, false);
        RunFrames(2);
        Assert.False(Slot(0).isInCooldown());
        Input.SetSticks(new(-1, 0), default);
        RunSeconds(0.5f);
        var walker = level.player!.Get<ThirdPersonCharacter>()!;
        // The player faces the direction of movement again.
        Assert.Equal(1, Vector3.Dot(walker.transform.forward, walker.GetCurrentMovement()), 0.01f);

        Input.Set(PadButton.LeftShoulder, true);
        Input.SetSticks(default, new(0, 1));
        RunFrames(5);
        Input.Set(PadButton.LeftShoulder, false);
        RunFrames(2);
        Assert.True(Slot(0).isInCooldown());
    }

    [Fact]
    public void ATurretLandsShootsAndBreaksWhenItsTimeIsOver()
    {
        Enter(EquipmentIds.TURRET);
        var enemy = Actor(new(0, 0, 9), 1000);
        Press(Key.Digit1);
        RunSeconds(5);
        Assert.InRange(enemy.getHealth(), 800, 1000 - 3 * 10);
        var turret = Scenes.Find("Turret(Clone)")!;
        Assert.True(turret.activeInHierarchy);
        var timer = turret.Get<PlayerSpawned>()!;
        Assert.True(timer.durationFillBase!.activeInHierarchy);
        Assert.InRange(timer.durationFill!.fillAmount, 0.7f, 0.8f);
        Fight.Instance!.isBait = who => who == enemy.sceneObject;
        RunSeconds(0.5f); // until the last shots have landed
        float left = enemy.getHealth();
        RunSeconds(3);
        Assert.Equal(left, enemy.getHealth());
        RunSeconds(9.5f);
        Assert.False(turret.activeInHierarchy);
    }

    [Fact]
    public void ATurretLandsBesideAPersonAtItsTarget()
    {
        Enter(EquipmentIds.TURRET);
        var place = new Vector3(4, 0.1f, 0);
        Actor(place, 1000);
        RunFrames(2);
        Slot(0).activated(place);
        RunSeconds(3);
        Assert.True(Vector3.Distance(Scenes.Find("Turret(Clone)")!.transform.position, place) > 0.5f);
    }

    [Theory]
    [InlineData(180, true)]
    [InlineData(80, false)]
    public void ATurretShootsInAllDirectionsUnlessASettingLimitsItsArc(float arc, bool looksBehind)
    {
        Set("Turrets", "Arc", arc);
        Enter(EquipmentIds.TURRET);
        var (ahead, behind) = (Actor(new(10, 0, 0), 1000), Actor(new(2, 0, 0), 1000));
        Point(new(5, 0, 0));
        Hold(Key.Digit1);
        RunSeconds(5);
        Assert.Equal(!looksBehind, ahead.getHealth() < 1000); // the turret prefers the nearest enemy
        Assert.Equal(looksBehind, behind.getHealth() < 1000);
    }

    [Fact]
    public void LightningJumpsOnAndDividesItsDamage()
    {
        _who = CharacterIds.CHARACTER_BLACK_MALE;
        Enter();
        HealthHandler first = Actor(new(0, 0, 4), 10000), left = Actor(new(-1.5f, 0, 6), 10000),
            right = Actor(new(1.5f, 0, 6), 10000), before = Actor(new(1.6f, 0, 2.5f), 10000);
        Point(new(0, 1, 4));
        Input.Set(PointerButton.Left, true);
        RunSeconds(4);
        float hurt = 10000 - first.getHealth();
        Assert.True(hurt > 40);
        Assert.All((HealthHandler[])[left, right], one => Assert.InRange((10000 - one.getHealth()) / hurt, 0.4f, 0.55f));
        Assert.Equal(10000, before.getHealth());
    }

    [Fact]
    public void ADecoyAttractsEnemiesAndDisappears()
    {
        Enter(EquipmentIds.DECOY);
        var hunter = Hunter(new(0, 0, 9));
        Point(new(7, 0, 0));
        Hold(Key.Digit1);
        RunSeconds(3);
        var decoy = Scenes.Find("Decoy(Clone)")!;
        Assert.Equal(decoy, hunter.Get<ChaseAIAction>()!.GetTarget());
        RunSeconds(6);
        Assert.False(decoy.activeInHierarchy);
    }

    [Fact]
    public void AFreezingGrenadeStopsEnemiesForAWhile()
    {
        Enter(EquipmentIds.FREEZING_GRENADE);
        var hunter = Hunter(new(0, 0, 8));
        RunSeconds(1.5f);
        Press(Key.Digit1);
        RunSeconds(1.8f);
        Assert.True(hunter.Get<StatusEffectHandler>()!.isEffectActive(StatusEffectIds.STATUS_FROZEN));
        var place = hunter.transform.position;
        RunSeconds(1);
        Assert.Equal(0, Vector3.Distance(place, hunter.transform.position), 0.01f);
        RunSeconds(3);
        Assert.True(Vector3.Distance(place, hunter.transform.position) > 1);
    }

    [Theory]
    [InlineData(30)]
    [InlineData(144)]
    public void AnOrbitalStrikeHurtsWhenItsExplosionIsVisible(int rate)
    {
        Enter(EquipmentIds.ORBITAL_STRIKE);
        var target = Actor(new(0, 0, 8), 10000);
        Press(Key.Digit1);
        List<float> hits = [], pictures = [];
        float health = target.getHealth();
        bool wasLit = false;
        for (int i = 0; i < rate * 10; i++)
        {
            RunFrames(1, 1f / rate);
            if (target.getHealth() < health)
                hits.Add(Time.now);
            health = target.getHealth();
            bool isLit = Scenes.Find("Orbital beam(Clone)")?.transform.Find("Explosion(Clone)")?.sceneObject.activeInHierarchy == true;
            if (isLit && !wasLit)
                pictures.Add(Time.now);
            wasLit = isLit;
        }
        Assert.Equal(3, hits.Count);
        Assert.Equal(10000 - 3 * 90, health);
        Assert.Equal(1.6f, hits[2] - hits[1], 1.5f / rate);
        Assert.Equal(hits[0], pictures[0], 2.5f / rate);
    }

    [Theory]
    [InlineData(EquipmentIds.GRENADE)]
    [InlineData(EquipmentIds.TURRET)]
    [InlineData(EquipmentIds.MINEFIELD)]
    public void KillsByGearCountForItsCard(EquipmentIds gear)
    {
        Enter(gear);
        List<bool> heard = [];
        level.onEnemyDeath += (_, hit) => heard.Add(hit.isFromGear);
        var victim = Actor(new(0, 0, 5), 1);
        Press(Key.Digit1);
        RunSeconds(gear == EquipmentIds.MINEFIELD ? 2.5f : 6);
        if (gear == EquipmentIds.MINEFIELD)
        {
            victim.transform.position = Scenes.Find("Mine(Clone)")!.transform.position + new Vector3(1, 0, 0);
            RunFrames(5);
        }
        string card = EquipmentConfig.getSpecs(gear)!.Skill.Id;
        Assert.True(Assert.Single(heard));
        Assert.Equal((card, WeaponIds.NOT_SET), (victim.getFatalHitSourceStringId(), victim.getFatalHitWeaponId()));
    }

    [Theory]
    [InlineData(EquipmentIds.AIRSTRIKE, 2)]
    [InlineData(EquipmentIds.HAMMER, 4)]
    public void FoundGearDisappearsAfterAFewUses(EquipmentIds gear, int uses)
    {
        Enter();
        (gear == EquipmentIds.HAMMER ? Armoury.Hammer : Armoury.Airstrike).Create(new(0, 0, -2));
        var enemy = Actor(new(0, 0, gear == EquipmentIds.HAMMER ? 2.5f : 8), 100000);
        RunSeconds(2.5f);
        List<float> healths = [enemy.getHealth()];
        for (int i = 0; i < uses; i++)
        {
            Assert.True(Slot(3).sceneObject.activeSelf);
            Assert.Equal(uses - i, Slot(3).face!.uses);
            Press(Key.Digit4);
            RunSeconds(5.5f);
            healths.Add(enemy.getHealth());
            Assert.True(healths[^1] < healths[^2]);
        }
        Assert.False(Slot(3).sceneObject.activeSelf);
        Assert.False(level.player!.Get<PlayerController>()!.isFrozen);
        Point(enemy.transform.position + Vector3.UnitY);
        Input.Set(PointerButton.Left, true);
        RunSeconds(1.5f);
        Assert.True(enemy.getHealth() < healths[^1]);
    }

    [Fact]
    public void AHammersEffectIsAsWideAsItsReach()
    {
        Enter();
        Armoury.Hammer.Create(new(0, 0, -2));
        RunSeconds(2.5f);
        Press(Key.Digit4);
        float farthest = 0, largest = 0;
        for (int frame = 0; frame < 60; frame++)
        {
            RunSeconds(1 / 60f);
            List<ParticleEmitter> emitters = [];
            Scenes.FindAll(emitters);
            foreach (var emitter in emitters.Where(static emitter => emitter.isLevel))
            {
                foreach (var particle in emitter.particles)
                    (farthest, largest) = (Math.Max(farthest, Vector3.Distance(particle.position, emitter.transform.position)),
                        Math.Max(largest, particle.size));
            }
        }
        Assert.InRange(farthest, 4, 6);
        Assert.InRange(largest, 0.3f, 0.6f); // the particles don't grow with the blast wave
    }

    [Fact]
    public void ThePlayerCanMoveBeforeADelayedHammerBlowLands()
    {
        Enter();
        int struck = 0;
        var hammer = new SceneObject("Hammer").Add<MaleeSkill>(blow =>
        {
            (blow.AnimationLengthSeconds, blow.SpawnEndPrefabAfterSeconds) = (0.5f, 1);
            blow.PrefabSpawnedOnEnd = new Template("Blow", _ => struck++);
        });
        RunFrames(1);
        hammer.activate(-1);
        var controller = level.player!.Get<PlayerController>()!;
        RunSeconds(0.4f);
        Assert.True(controller.isFrozen);
        RunSeconds(0.2f);
        Assert.Equal((false, 0, true), (controller.isFrozen, struck, hammer.sceneObject.activeSelf));
        RunSeconds(0.5f);
        Assert.Equal((1, false), (struck, hammer.sceneObject.activeSelf));
    }

    [Fact]
    public void AHammersEffectFollowsItAndEndsWithIt()
    {
        Enter();
        var hammer = new SceneObject("Hammer").Add<MaleeSkill>(static blow =>
            (blow.PrefabSpawnedOnBegin, blow.PrefabSpawnedOnEnd, blow.ShouldParentBeginPrefab) =
                (new Template("Glow", static _ => { }), new Template("Blow", static _ => { }), true));
        RunFrames(1);
        hammer.activate(-1);
        RunSeconds(1.5f);
        var (glow, struck) = (Scenes.Find("Glow(Clone)")!, Scenes.Find("Blow(Clone)")!);
        Assert.Equal((hammer.transform, null), (glow.transform.parent, struck.transform.parent));
        RunSeconds(1);
        Assert.Equal((false, true), (glow.IsAlive(), struck.IsAlive()));
    }

    [Fact]
    public void AStimpackRestoresTheSpeedWhenItEnds()
    {
        Enter(EquipmentIds.STIMPACK);
        var feet = level.player!.Get<TapToMove>()!;
        Press(Key.Digit1);
        RunSeconds(1);
        Assert.Equal(1.25f, feet.getMovementSpeedModifier(), 0.001f);
        Hit(health, 50);
        Assert.False(health.hasTakenDamage());
        RunSeconds(6);
        Assert.Equal(1, feet.getMovementSpeedModifier(), 0.001f);
        Hit(health, 50);
        Assert.True(health.hasTakenDamage());
    }

    [Fact]
    public void GearIsPlacedOnFreeGround()
    {
        Enter();
        Vector3 taken = new(0, 0, 5), abyss = new(500, 0, 500);
        Actor(taken, 1);
        RunFrames(2);
        var gear = new SceneObject("Gear").Add<PlayerSpawned>();
        Assert.DoesNotContain(taken, gear.getSpawnPosition(taken, default));
        Assert.DoesNotContain(abyss, gear.getSpawnPosition(abyss, default));
    }

    [Fact]
    public void MinesLieInWaitAndLeaveTheirOwnerAlone()
    {
        Enter(EquipmentIds.MINEFIELD);
        Press(Key.Digit1);
        RunSeconds(2.5f);
        Assert.Equal(health.getMaxHealth(), health.getHealth());
        var mine = Scenes.Find("Mine(Clone)")!;
        Assert.True(mine.activeInHierarchy);
        var victim = Actor(mine.transform.position + new Vector3(1, 0, 0), 1000);
        RunFrames(5);
        Assert.True(victim.getHealth() <= 1000 - 38);
        Assert.Equal(health.getMaxHealth(), health.getHealth());
    }

    /// <summary>The player stands at a railing, with water beyond it. The floor's collider lies under the water, too.</summary>
    [Fact]
    public void MinesAndBodiesStayOnTheQuay()
    {
        const float Edge = 1;
        Enter(EquipmentIds.MINEFIELD);
        Navigation.Bake([new(new Vector3(Edge - 20, -0.5f, 0), new Vector3(40, 1, 100))]);
        Press(Key.Digit1);
        var fallen = PoolConfig.Take(PoolIds.POOLED_PLAIN_ZOMBIE_EXPLOSION)!;
        fallen.transform.position = new Vector3(0, 0, 5);
        var body = fallen.GetInChildren<Body>()!;
        RunFrames(2);
        body.AddForce(new Vector3(8, 3, 0), ForceMode.VelocityChange);
        RunSeconds(2.5f);
        List<ProximityExploder> mines = [];
        Scenes.FindAll(mines);
        Assert.NotEmpty(mines);
        Assert.All(mines, static mine => Assert.InRange(mine.transform.position.X, -6, Edge));
        Assert.InRange(body.transform.position.X, 0.3f, Edge);
    }

    [Fact]
    public void ASwingHitsEverybodyInItsArcAndNobodyBehind()
    {
        Enter();
        List<HealthHandler> ahead = [Actor(new(-0.8f, 0, 1.6f), 1000), Actor(new(0.8f, 0, 1.6f), 1000)];
        var behind = Actor(new(0, 0, -1.6f), 1000);
        Press(Key.Q);
        Assert.True(WeaponSwitchHandler.IsMeleeWeaponEquiped());
        Point(new(0, 1, 9));
        Input.Set(PointerButton.Left, true);
        RunSeconds(0.5f);
        Input.Set(PointerButton.Left, false);
        RunSeconds(1);
        Assert.All(ahead, static one => Assert.Equal(1000 - 18, one.getHealth()));
        Assert.Equal(1000, behind.getHealth());
    }

    [Fact]
    public void AShellThatMeetsAWallBurstsThere()
    {
        Enter();
        new SceneObject("Wall", wall => wall.transform.position = new(0, 1.5f, 5)).Add<BoxCollider>(box => box.size = new(8, 3, 1));
        var cornered = Actor(new(1.5f, 0, 3.5f), 10000);
        level.player!.Get<PlayerShootingHandler>()!.equipWeapon(WeaponConfig.getSpecs(WeaponIds.FRAG_MORTAR)!);
        Point(new(0, 1, 8));
        Input.Set(PointerButton.Left, true);
        RunSeconds(0.5f);
        Input.Set(PointerButton.Left, false);
        RunSeconds(1);
        Assert.True(cornered.getHealth() < 10000);
    }

    [Theory]
    [InlineData(WeaponIds.ROCKET_BATTERY, 5, CharacterIds.CHARACTER_GRENADE_LAUNCHER)]
    [InlineData(WeaponIds.ROCKET_BATTERY, 5, CharacterIds.CHARACTER_MACHINE_GUN)]
    [InlineData(WeaponIds.FRAG_MORTAR, 8, CharacterIds.CHARACTER_FLAMETHROWER)]
    public void AFoundHeavyWeaponGivesWayToThePlayersOwnWhenItIsEmpty(WeaponIds found, int shots, CharacterIds who)
    {
        _who = who;
        Enter();
        var (gun, magazine) = (level.player!.Get<PlayerShootingHandler>()!, level.player.Get<AmmoHandler>()!);
        var (own, left) = (gun.weaponId, magazine.GetTotalAmmoSegments());
        HealthHandler[] crowd = [Actor(new(0, 0, 8), 10000), Actor(new(1.5f, 0, 8.5f), 10000), Actor(new(-1.5f, 0, 8.5f), 10000)];
        Press(Key.Q);
        (found == WeaponIds.FRAG_MORTAR ? Armoury.Mortar : Armoury.Rockets).Create(new(0, 0, -2));
        RunSeconds(2.5f);
        Assert.Equal(found, gun.weaponId);
        Assert.False(WeaponSwitchHandler.IsMeleeWeaponEquiped());
        Assert.Equal(shots, magazine.GetTotalAmmoSegments());

        magazine.GiveAmmo(2);
        Point(new(0, 1, 8));
        Input.Set(PointerButton.Left, true);
        for (int i = 0; i < 1200 && gun.weaponId == found; i++)
            RunFrames(1);
        Input.Set(PointerButton.Left, false);
        RunSeconds(1);
        Assert.Equal(own, gun.weaponId);
        Assert.Equal(left + 2, magazine.GetTotalAmmoSegments());
        Assert.All(crowd, static one => Assert.InRange(one.getHealth(), 8000, 9950));

        // The player's own gun shoots as before.
        var next = Actor(new(0, 0, 4), 10000);
        Point(new(0, 1, 4));
        Input.Set(PointerButton.Left, true);
        RunSeconds(2.5f);
        Assert.True(next.getHealth() < 10000);
    }

    [Fact]
    public void AFoundWeaponKeepsItsRangeAndDoesMoreDamageInLaterMissions()
    {
        Enter();
        var gun = level.player!.Get<PlayerShootingHandler>()!;
        var found = WeaponConfig.getSpecs(WeaponIds.ROCKET_BATTERY)!;
        gun.equipWeapon(found);
        Assert.Equal((found.damage * game.getHealthDifficultyMultiplier(), found.range), (gun.getDamage(), gun.getRange()));
    }

    [Fact]
    public void TheMessageAboutAnEmptyGunDisappearsWhenTheGunIsExchanged()
    {
        Enter();
        var (gun, magazine, banner) =
            (level.player!.Get<PlayerShootingHandler>()!, level.player.Get<AmmoHandler>()!, level.player.Get<IngameTextHandler>()!);
        gun.equipWeapon(WeaponConfig.getSpecs(WeaponIds.FRAG_MORTAR)!);
        magazine.Say("PLAYER_MAG_EMPTY");
        Assert.True(banner.isSaying(Localizer.text("PLAYER_MAG_EMPTY")));
        gun.equipWeapon(GameData.Instance.getActiveWeapon());
        Assert.False(banner.isSaying(Localizer.text("PLAYER_MAG_EMPTY")));
    }

    [Fact]
    public void ABeamTurretShootsOnlyAtEnemiesInRange()
    {
        Enter();
        var (near, far) = (Actor(new(0, 0, 8), 1000), Actor(new(0, 0, 25), 1000));
        var turret = Armoury.BeamTurret.Create(new(3, 0, 0));
        RunSeconds(3);
        var beam = turret.GetInChildren<LineRenderer>(includeInactive: true)!;
        Assert.True(beam.enabled);
        Assert.InRange(near.getHealth(), 1000 - 16 * 5, 1000 - 10 * 5);
        Assert.Equal(1000, far.getHealth());
        near.setHealth(0);
        SceneObject.Destroy(near.sceneObject);
        RunSeconds(1);
        Assert.False(beam.enabled);
    }

    /// <summary>Adds an enemy that hunts the player.</summary>
    private static SceneObject Hunter(Vector3 place)
    {
        var record = EnemyConfig.getSpecs(EnemyIds.ENEMY_ZOMBIE_PLAIN)!;
        record.poolSize = 1;
        EnemyConfig.AddNewElementsToPool(record);
        return SpawnerUtils.SpawnEnemy(place, EnemyIds.ENEMY_ZOMBIE_PLAIN, EnemyMode.Chase)!;
    }

    private void Enter(params EquipmentIds[] gear)
    {
        player.boughtSkillsIds = [.. VantorSkills.SkillsDictionary.Keys];
        player.equippedActiveSkills = [.. gear, .. Enumerable.Repeat(EquipmentIds.NONE, 3 - gear.Length)];
        new SceneObject("Floor", floor =>
        {
            floor.layer = Layers.TerrainPlane;
            floor.Add<BoxCollider>(box => (box.center, box.size) = (new(0, -0.5f, 0), new(60, 1, 60)));
        });
        Navigation.Bake(1 << Layers.TerrainPlane);
        // The player doesn't heal over time.
        SquadLeader.Enter(Vector3.Zero, _who, heading: 0, _lands);
        RunFrames(3);
    }

    private static void Press(Key key, float frame = 1 / 60f)
    {
        Input.Set(key, true);
        RunFrames(2, frame);
        Input.Set(key, false);
        RunFrames(1, frame);
    }

    private static void Hold(Key key)
    {
        Input.Set(key, true);
        RunSeconds(0.6f);
        Input.Set(key, false);
        RunFrames(2);
    }

    private static void Point(Vector3 at)
    {
        var seen = Camera.main!.WorldToScreen(at);
        Input.MovePointer(new(seen.X, seen.Y));
        RunFrames(1);
    }
}
