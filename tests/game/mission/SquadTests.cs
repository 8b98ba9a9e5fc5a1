/*
 * Tests the squad-mates of GhostController on a bare floor: how they arrive, are equipped, fight,
 * follow their leader and leave. Enter lays the floor, bakes the navigation and brings in the
 * player and the squad's controller, so it precedes Call, which asks for a mate and waits until he
 * has joined. Anything that must block the way has to stand before Enter, because of the baking.
 * The test of the drawn equipment needs none of this and makes a controller of its own.
 */
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Missions;
using Grimsquad.Presentation;
using Grimsquad.Progression;
using Grimsquad.Tests.Combat;
using Grimsquad.Trials;

namespace Grimsquad.Tests.Missions;

/// <summary>Tests squad-mates on an empty field.</summary>
public sealed class SquadTests : CombatFixture
{
    /// <summary>
    /// An area that stays open: its progress is 0 for good, so a squad-mate can hold it as long as
    /// the test runs.
    /// </summary>
    private sealed class Task : Objective
    {
        public float radius;

        public override float GetIndicatorRange() => radius;
        protected override float updateObjectiveProgress() => 0;
    }

    private static GhostController squad => GhostController.Instance!;

    [Fact]
    public void SquadMatesArriveByBeaconFightAndFollow()
    {
        Enter();
        var enemy = Actor(new(0, 0, 9), 1000);
        var mate = Call(level: 1);
        PlayUntil(enemy.hasTakenDamage);

        // He goes on, also while the leader does nothing.
        RunSeconds(12);
        // The enemy is put within reach again, as the mate may have wandered during the 12
        // seconds. His health is read afterwards, so only a new hit ends the wait.
        enemy.sceneObject.transform.position = mate.transform.position + new Vector3(0, 0, 7);
        float left = enemy.getHealth();
        PlayUntil(() => enemy.getHealth() < left);

        // He follows a distant leader, and finally leaves by beacon.
        level.player!.transform.position = new(-25, 0, -20);
        PlayUntil(() => IsNear(mate));
        squad.withdrawGhost(mate.Get<GhostMovementHandler>()!.ghostTag, withdrawAll: true);
        PlayUntil(static () => squad.getSpawnedGhosts().Count == 0);
        // Leaving by beacon must not leave dead members behind in the level's squad.
        Assert.DoesNotContain(level.squad.all, static one => !one.IsAlive());
    }

    [Fact]
    public void ASquadMateHasTheLeadersHealthButIsHurtAlone()
    {
        player.boughtSkillsIds = [.. VantorSkills.SkillsDictionary.Keys];
        Enter(CharacterIds.CHARACTER_ASSAULT_RIFLE);
        var leader = level.player!.Get<PlayerHealthHandler>()!;
        var mate = Call();
        var health = mate.Get<HealthHandler>()!;
        Assert.Equal(("Player", leader.getMaxHealth()), (mate.tag, health.getMaxHealth()));
        Assert.NotEqual(level.player!.Get<PlayerShootingHandler>()!.weaponId, mate.Get<PlayerShootingHandler>()!.weaponId);
        Assert.Equal(squad.getGhostActiveWeapon()!.id, mate.Get<PlayerShootingHandler>()!.weaponId);
        Assert.Equal(mate.name, $"PlayerGhost_{mate.Get<PlayerController>()!.playerNameText!.text}");

        var prey = Actor(mate.transform.position + new Vector3(0, 0, 4), 1);
        PlayUntil(prey.isDead);
        // The weapon of the fatal hit proves that the mate shot the prey, as the leader carries
        // another one.
        Assert.Equal(mate.Get<PlayerShootingHandler>()!.weaponId, prey.getFatalHitWeaponId());

        health.setHealth(20);
        PlayUntil(() => health.getHealth() > 20);
        // The wound of the mate must not show up as the leader's: the run's lowest health is still
        // full, and the screen has no vignette.
        Assert.Equal(1, game.run.lowestPlayerHealthPercentage);
        Assert.Equal(0, Scenes.Find("VignetteEffect")!.Get<VignetteCameraEffect>()!.intensity);

        // A fallen squad-mate stays until the whole squad leaves.
        squad.killGhost(mate.Get<GhostMovementHandler>()!.ghostTag);
        RunSeconds(5);
        Assert.True(health.isDead() && level.gameRunning);
        Assert.Contains(mate, squad.getSpawnedGhosts());
    }

    [Fact]
    public void SquadMatesLeavePoisonedGround()
    {
        Enter();
        var mate = Call();
        // The poison is laid right under the mate, so he has to walk at least its radius of 2.5 m
        // to get out.
        var cloud = new SceneObject("Cloud").Add<GroundRing>(static ring =>
        {
            GroundSigns.MarkPoison(ring);
            ring.radius = 2.5f;
        });
        cloud.transform.position = mate.transform.position;
        PlayUntil(IsSafe);
        RunSeconds(3);
        Assert.True(IsSafe()); // also if his leader is on the other side

        bool IsSafe() => Vector3.Distance(mate.transform.position, cloud.transform.position) > cloud.radius;
    }

    [Fact]
    public void EachMateHasAGunOfHisOwn()
    {
        player.boughtSkillsIds = [.. VantorSkills.SkillsDictionary.Keys];
        Enter();
        for (int i = 0; i < 4; i++)
            Call();
        var guns = squad.getSpawnedGhosts()
            .Select(static mate => (name: mate.Get<GhostMovementHandler>()!.ghostTag, mate.Get<PlayerShootingHandler>()!.weaponId));
        // A mate's tag is the name of his character, so the character found by his weapon must
        // bear the same name.
        Assert.All(guns, static gun => Assert.Equal(gun.name,
            Array.Find(CharacterConfig.getSpecsList(), who => who.WeaponIds == gun.weaponId)!.CharacterSkill.GetName()));
    }

    /// <summary>A character can join long before he would come as a guest, for example from the shop.</summary>
    [Fact]
    public void CharactersOfThePlayersSquadComeBeforeGuests()
    {
        // One character belongs to the player besides the one he plays. At level 2 he comes first
        // with his machine gun; the next call finds no other member and brings a guest with a
        // shotgun.
        player.boughtSkillsIds = [VantorSkills.CharacterMachineGun.Id];
        Enter(CharacterIds.CHARACTER_ASSAULT_RIFLE);
        Assert.Equal(WeaponIds.MACHINE_GUN, Call(level: 2).Get<PlayerShootingHandler>()!.weaponId);
        Assert.Equal(WeaponIds.SHOTGUN, Call(level: 2).Get<PlayerShootingHandler>()!.weaponId);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void TheWholeSquadLeavesWithTheHelicopter(bool comesForGuest)
    {
        Enter();
        // One mate is dead and the other is far away when the helicopter comes, and both have to
        // be taken along.
        var (fallen, far) = (Call(), Call());
        fallen.Get<HealthHandler>()!.setHealth(0);
        far.transform.position = new(20, 0, 20);
        RunFrames(2);
        // Switches to the melee weapon, so that the check below shows that it is put away for the
        // flight.
        Scenes.Find<WeaponSwitchHandler>()!.SwitchWeapon();
        level.NoticeEvacuationStarted();
        var guest = new SceneObject("Engineer", static guest => Cast.Civilian(guest, 0));
        guest.transform.position = level.player!.transform.position + new Vector3(3, 0, 0);
        (comesForGuest ? guest : level.player).Add<HelicopterEvacuationAnimationHandler>();
        var leader = level.player.transform;
        SceneObject[] others = comesForGuest ? [guest, fallen, far] : [fallen, far];
        // The leader goes last: the wait ends when he hangs on the helicopter and everyone else is
        // more than 1 m above him.
        PlayUntil(() => leader.parent != null && Array.TrueForAll(others, mate => mate.transform.position.Y > leader.position.Y + 1));
        Assert.False(WeaponSwitchHandler.IsMeleeWeaponEquiped());
        Assert.All(others, mate => Assert.Equal(leader.parent, mate.transform.parent));
        // The fallen mate has been revived for the flight. A guest without a HealthHandler gives
        // null, which passes as not dead.
        Assert.All(others, static mate => Assert.False(mate.Get<HealthHandler>()?.isDead() == true));
        var character = level.player.Get<ThirdPersonCharacter>()!;
        // Neither a push nor a stop may move the leader off the ladder, although both act on his
        // walking.
        character.Push(new Vector3(5, 0, 0)); // as a turret beside him does
        character.Stop();
        RunSeconds(3);
        SceneObject[] riders = [level.player, .. others];
        Assert.All(riders, static rider => // all hold on to the ladder, whose sides are 0.24 m from its middle
            Assert.InRange((rider.transform.localPosition with { Y = 0 }).Length(), 0.1f, 0.6f));
        // Every pair of riders must be more than 1 m apart, so that no two share a place on the
        // ladder.
        Assert.All(riders, rider => Assert.All(riders, other =>
            Assert.True(rider == other || Vector3.Distance(rider.transform.localPosition, other.transform.localPosition) > 1)));
    }

    [Fact]
    public void TheSquadWaitsForTheHelicopterSideBySide()
    {
        Enter();
        var leader = level.player!;
        SceneObject[] squad = [leader, Call(), Call()];
        // With this much health the enemy outlives the test, so the fight goes on all the while.
        Actor(leader.transform.position + new Vector3(0, 0, 11), 100000); // a fight doesn't drive them apart
        // The camera looks along the leader's right, so its own right runs along his line of
        // sight. A row formed for the camera thus differs from one formed by his heading.
        new SceneObject("Eye", static eye => eye.Add<Camera>()).transform.forward = leader.transform.right; // beside him, not behind him
        level.NoticeEvacuationStarted();
        RunSeconds(6);
        // Sorted, since it doesn't matter who stands on which side; only the gaps between
        // neighbours count.
        var places = squad.Select(one => Vector3.Dot(one.transform.position, Camera.main!.transform.right)).Order().ToArray();
        Assert.InRange(places[1] - places[0], 0.9f, 1.7f);
        Assert.InRange(places[2] - places[1], 0.9f, 1.7f);
    }

    [Fact]
    public void TheSquadRunsOffTheMapAfterItsLeader()
    {
        Enter();
        var mate = Call();
        squad.RunAlong(Vector3.UnitX);
        RunSeconds(1);
        // The floor ends at x = 30, so to pass 100 the mate has to run on where no navigation was
        // baked.
        level.player!.transform.position = new(500, 0, 0);
        PlayUntil(() => mate.transform.position.X > 100);
    }

    /// <summary>
    /// In contrast to the flight with the helicopter, neither running off nor celebrating revives
    /// the fallen.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void TheFallenStayDownWhenNoHelicopterComes(bool leavesOnFoot)
    {
        Enter();
        var fallen = Call().Get<HealthHandler>()!;
        fallen.setHealth(0);
        RunFrames(2);
        if (leavesOnFoot)
            squad.RunAlong(Vector3.UnitX);
        else
            level.Celebrate();
        RunSeconds(1);
        Assert.True(fallen.isDead());
    }

    [Fact]
    public void ASquadMateWalksAroundAWallToTheLeader()
    {
        // The wall covers x = -4 to 4 at z = -9, between the mate's start at z = -14 and the
        // leader at the origin. It is built before Enter so that the baked navigation leads around
        // it.
        new SceneObject("Wall", static wall => wall.transform.position = new(0, 1, -9))
            .Add<BoxCollider>(static box => box.size = new(8, 2, 1));
        Enter();
        squad.spawnGhost("late", new(0, 0, -14), 0, 0, "", 1);
        // The mate doesn't exist right after spawnGhost, so he is looked up by his tag until he
        // does.
        PlayUntil(() => squad.FindMate("late") is { } late && IsNear(late));
    }

    [Fact]
    public void ASquadMateAttacksHisTargetAndLeavesFromTheBeacon()
    {
        Enter();
        var mind = Call().Get<GhostMovementHandler>()!;
        // The prey stands 26 m out, so the mate has to go after the target he was given.
        var prey = Actor(new(0, 0, 26), 60);
        mind.setGoalAttackTarget(prey.sceneObject);
        PlayUntil(prey.isDead);
        prey.sceneObject.SetActive(false);

        // An objective with this name marks the place from which squad-mates leave. It needs no
        // radius.
        Begin((GhostBeacon.Return, Vector3.Zero, 0));
        PlayUntil(static () => squad.getSpawnedGhosts().Count == 0);
    }

    [Fact]
    public void SquadMatesHoldTheNearestOpenArea()
    {
        Enter();
        // From the mate's start at (0, 0, -8) the areas are about 29, 11 and 20 m away, so NEAR is
        // the closest. It is also the closest to the leader.
        Begin(("FAR", new(-28, 0, 0), 5), ("NEAR", new(8, 0, 0), 5), ("OTHER", new(0, 0, -28), 5));
        squad.spawnGhost("holder", new(0, 0, -8), 0, 0, "", 1); // without a beacon he only helps nearby
        PlayUntil(() => IsInArea());
        // Reaching the area isn't enough; he must still be there after three seconds.
        RunSeconds(3);
        Assert.True(IsInArea());

        static bool IsInArea() =>
            squad.FindMate("holder") is { } mate && Vector3.Distance(mate.transform.position, new(8, 0, 0)) < 6;
    }

    /// <summary>A beacon still looks for its squad-mate then.</summary>
    [Fact]
    public void OthersAreFoundAfterASquadMateWasRemovedWithTheHelicopter()
    {
        Enter();
        squad.spawnGhost("passenger", new(0, 0, -8), 0, 0, "", 1);
        PlayUntil(static () => squad.FindMate("passenger") != null);
        // He is destroyed directly and not withdrawn through the controller, so a search by tag
        // must cope with a member that no longer exists.
        SceneObject.Destroy(squad.FindMate("passenger"));
        RunFrames(2);
        squad.spawnGhost("other", new(0, 0, 8), 0, 0, "", 1);
        PlayUntil(static () => squad.FindMate("other") != null);
    }

    [Fact]
    public void ASquadMatesEquipmentIsDrawnByLevelAndWeight()
    {
        // The numbers after each id are the level from which it can be drawn and its weight.
        var drawn = new GhostController { weapons = [new(WeaponIds.SHOTGUN, 1, 1), new(WeaponIds.MACHINE_GUN, 5, 3)], skills =
        [
            new(EquipmentIds.GRENADE, 1, 1), new(EquipmentIds.TURRET, 1, 5), new(EquipmentIds.MINEFIELD, 9, 5)
        ] };
        Assert.All(Enumerable.Range(0, 50), _ => Assert.Equal(WeaponIds.SHOTGUN, drawn.pickRandomWeapon(3)));
        // At level 5 the weights are 1 and 3, so the machine gun comes in about 3 of 4 draws: 1500
        // of 2000. The margin of 100 is some five standard deviations, which makes a failure by
        // chance very unlikely.
        Assert.InRange(Enumerable.Range(0, 2000).Count(_ => drawn.pickRandomWeapon(5) == WeaponIds.MACHINE_GUN), 1400, 1600);
        // Nothing is open at level 0, so the draw falls back to the assault rifle. In the same
        // way, a controller without armor gives tier 0.
        Assert.Equal(WeaponIds.ASSAULT_RIFLE, drawn.pickRandomWeapon(0));
        Assert.Equal(0, drawn.pickRandomArmorTier(9));
        // Three are asked for, but only two are open at level 3, and none is drawn twice. They are
        // sorted because the order of drawing is random.
        Assert.Equal([EquipmentIds.GRENADE, EquipmentIds.TURRET], drawn.pickRandomSkills(3, 3).Order());
    }

    /// <summary>Starts a mission of areas that are all open.</summary>
    private void Begin(params (string name, Vector3 place, float radius)[] areas)
    {
        var entries = areas.Select(static area => new ObjectiveData(new ObjectiveDataAsset(new Template("Task", target =>
        {
            var made = target.Add<Task>();
            (made.objectiveGeneralData.ObjectiveName, made.radius, target.transform.position) = (area.name, area.radius, area.place);
            target.AddChild("Circle").Add<ObjectiveCircle>();
        }), false)));
        Begin(new Mission { ObjectivesData = [.. entries] });
        // The places are set once more on the started objectives, so that each stands where its
        // area says. Zip relies on the mission keeping the order of the entries.
        foreach (var (entry, area) in game.run.mission.ObjectivesData.Zip(areas))
            entry.Objective.transform.position = area.place;
        RunFrames(2);
    }

    [Fact]
    public void FirePoursFromAMatesFlamethrower()
    {
        Enter();
        var gun = Call().Get<PlayerShootingHandler>()!;
        gun.equipWeapon(WeaponConfig.getSpecs(WeaponIds.FLAMETHROWER)!);
        // The target stands 3 m away and has enough health to keep the mate firing.
        Actor(gun.transform.position + new Vector3(0, 0, 3), 100000);
        PlayUntil(() => gun.getWeaponGameObject()!.Get<WeaponEffectHandler>()!.shootingEffect.activeSelf);
    }

    private bool IsNear(SceneObject mate) => Vector3.Distance(mate.transform.position, level.player!.transform.position) < 6;

    /// <summary>Calls a squad-mate, and waits for him.</summary>
    private static SceneObject Call(int level = 30)
    {
        int before = squad.getSpawnedGhosts().Count;
        SquadMates.Call(new(2, 0, 0), level);
        // Waits for both steps of an arrival: the mate is spawned, and he has joined the level's
        // squad. Newcomers go to the end of the list, so the last one is the mate just called.
        PlayUntil(() => squad.getSpawnedGhosts().Count > before
            && LevelController.Instance!.squad.all.Contains(squad.getSpawnedGhosts()[^1]));
        return squad.getSpawnedGhosts()[^1];
    }

    private void Enter(CharacterIds who = CharacterIds.CHARACTER_SHOTGUN)
    {
        new SceneObject("Floor", floor =>
        {
            // The layer is set because only terrain and default objects go into the navigation
            // baked below.
            floor.layer = Layers.TerrainPlane;
            floor.Add<BoxCollider>(box => (box.center, box.size) = (new(0, -0.5f, 0), new(60, 1, 60)));
        });
        Navigation.Bake(1 << Layers.TerrainPlane | 1 << Layers.Default);
        TrialPlayer.Enter(Vector3.Zero, who, heading: 0);
        SquadMates.Provide(level.sceneObject);
        RunFrames(3);
    }
}
