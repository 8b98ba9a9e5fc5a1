/*
 * Places turrets, decoys and mines in the street and checks where they come to rest, whom they
 * harm or attract, and how they end. A test either gives the player a piece of gear through
 * EnterWith and uses its slot by key or by a direct call, or creates a beam turret itself. Placed
 * gear is then looked up in the scene by the name of its clone, which works only after enough time
 * has run for it to arrive. All checks read the state after simulated frames or seconds, so the
 * order of input, waiting and looking matters.
 */
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Presentation;

namespace Grimsquad.Tests.Combat;

/// <summary>Tests gear that stands or lies in the street: turrets, decoys and mines.</summary>
public sealed class PlacedGearTests : GearFixture
{
    [Fact]
    public void GearIsPlacedOnFreeGround()
    {
        EnterWith();
        // One place is occupied by an actor, the other lies 500 units out on both axes. Neither
        // may be among the positions that the gear proposes.
        Vector3 taken = new(0, 0, 5), abyss = new(500, 0, 500);
        Actor(taken, 1);
        RunFrames(2);
        var gear = new SceneObject("Gear").Add<PlayerSpawned>();
        Assert.DoesNotContain(taken, gear.getSpawnPosition(taken, default));
        Assert.DoesNotContain(abyss, gear.getSpawnPosition(abyss, default));
    }

    [Fact]
    public void ATurretLandsShootsAndBreaksWhenItsTimeIsOver()
    {
        EnterWith(EquipmentIds.TURRET);
        var enemy = Actor(new(0, 0, 9), 1000);
        Click(Key.Digit1);
        RunSeconds(5);
        // The turret must have taken at least 30 health within the five seconds, and at most 200,
        // so neither a silent nor a far too strong turret passes.
        Assert.InRange(enemy.getHealth(), 800, 1000 - 3 * 10);
        var turret = Scenes.Find("Turret(Clone)")!;
        Assert.True(turret.activeInHierarchy);
        var timer = turret.Get<PlayerSpawned>()!;
        Assert.True(timer.durationFillBase!.activeInHierarchy);
        Assert.InRange(timer.durationFill!.fillAmount, 0.7f, 0.8f);
        // From here on the briefing calls the enemy a bait, and the turret has to spare him
        // although he is still in reach.
        Fight.Instance!.briefing.isBait = who => who == enemy.sceneObject;
        RunSeconds(0.5f); // until the last shots have landed
        float left = enemy.getHealth();
        RunSeconds(3);
        Assert.Equal(left, enemy.getHealth());
        // The object found earlier is kept and watched, because it is switched off when its time
        // is over.
        PlayUntil(() => !turret.activeInHierarchy);
    }

    [Fact]
    public void ATurretLandsBesideAPersonAtItsTarget()
    {
        EnterWith(EquipmentIds.TURRET);
        var place = new Vector3(4, 0.1f, 0);
        Actor(place, 1000);
        RunFrames(2);
        // The slot is activated directly with the place, so no pointer or key has a part in where
        // the turret is sent.
        Slot(0).activated(place);
        RunSeconds(3);
        Assert.True(Vector3.Distance(Scenes.Find("Turret(Clone)")!.transform.position, place) > 0.5f);
    }

    [Fact]
    public void ATurretThrowsBackAnEnemyOnWhomItLands()
    {
        EnterWith(EquipmentIds.TURRET);
        var place = new Vector3(4, 0.1f, 0);
        Slot(0).activated(place);
        var enemy = Hunter(place);
        // The condition also acts: until the enemy is thrown, each check puts him back 0.2 beside
        // the landing place, on the side away from the player. Otherwise he would walk off before
        // the turret comes down.
        PlayUntil(() =>
        {
            bool isThrown = enemy.Get<Agent>()!.velocity.X > 4; // away from the player, whom it hunts
            if (!isThrown)
                enemy.transform.position = place + new Vector3(0.2f, 0, 0);
            return isThrown;
        });
    }

    /// <summary>The mouse points away from the enemy. Without a mouse, the player looks at him.</summary>
    [Theory]
    [InlineData(true, 5)]
    [InlineData(false, -0.6f)]
    public void ATurretStandsWhereThePlayerPointsOrAtHisRightAndShootsOnAllSides(bool hasMouse, float place)
    {
        EnterWith(EquipmentIds.TURRET);
        var enemy = Actor(new(-4, 0, 0), 1000);
        if (hasMouse)
            Point(new(5, 0, 0));
        RunFrames(2);
        Click(Key.Digit1);
        RunSeconds(5);
        // Only X is compared. With a mouse the turret must stand between 4.7 and 5.3, without one
        // between -0.9 and -0.3.
        Assert.InRange(Scenes.Find("Turret(Clone)")!.transform.position.X, place - 0.3f, place + 0.3f);
        Assert.True(enemy.hasTakenDamage());
    }

    [Fact]
    public void ABeamTurretShootsOnlyAtEnemiesInRange()
    {
        EnterWith();
        // Seen from the turret at X = 3, the enemies are about 8.5 and 25.2 away.
        var (near, far) = (Actor(new(0, 0, 8), 1000), Actor(new(0, 0, 25), 1000));
        var turret = Armoury.BeamTurret.Create(new(3, 0, 0));
        RunSeconds(3);
        var beam = turret.GetInChildren<LineRenderer>(includeInactive: true)!;
        Assert.True(beam.enabled);
        // Three seconds of beam must cost between 50 and 80 health.
        Assert.InRange(near.getHealth(), 1000 - 16 * 5, 1000 - 10 * 5);
        Assert.False(far.hasTakenDamage());
        near.setHealth(0);
        // The target is destroyed as well as killed, so the beam must also go out when the object
        // it pointed at no longer exists.
        SceneObject.Destroy(near.sceneObject);
        PlayUntil(() => !beam.enabled);
    }

    [Fact]
    public void NobodyWalksIntoATurret()
    {
        EnterWith();
        var turret = Armoury.BeamTurret.Create(new(3, 0, 0));
        var walker = new SceneObject("Walker", static walker => walker.transform.position = new(3, 0, 4)).Add<Agent>();
        walker.SetDestination(turret.transform.position);
        RunSeconds(4);
        // The destination is the turret's own centre. The lower bound shows that the walker was
        // kept out, the upper one that he came close from 4 units away.
        Assert.InRange(Vector3.Distance(walker.transform.position, turret.transform.position), 0.9f, 1.5f);
    }

    [Fact]
    public void ATurretThatIsShotDownBlowsUpOnce()
    {
        EnterWith();
        var turret = Armoury.BeamTurret.Create(new(3, 0, 0));
        RunFrames(2);
        Hit(turret.Get<HealthHandler>()!, 10_000);
        RunFrames(2);
        Assert.False(turret.activeSelf);
        var sources = SoundConfig.getSpecs(SoundIds.SOUND_MECHANICAL_BLOWUP)!.sources;
        Assert.Single(sources, static source => source.clip != null); // a second sound would use the next source
    }

    [Fact]
    public void ADecoyAttractsEnemiesAndDisappears()
    {
        EnterWith(EquipmentIds.DECOY);
        var hunter = Hunter(new(0, 0, 9));
        Point(new(7, 0, 0));
        Hold(Key.Digit1);
        // This wait proves that the decoy existed. Without it, the next one would end at once,
        // since its pattern also accepts a decoy that is not found.
        PlayUntil(() => hunter.Get<ChaseAIAction>()!.GetTarget() is { name: "Decoy(Clone)" });
        PlayUntil(static () => Scenes.Find("Decoy(Clone)") is not { activeInHierarchy: true });
    }

    [Fact]
    public void MinesLieInWaitAndLeaveTheirOwnerAlone()
    {
        EnterWith(EquipmentIds.MINEFIELD);
        Click(Key.Digit1);
        RunSeconds(2.5f);
        Assert.Equal(health.getMaxHealth(), health.getHealth());
        var mine = Scenes.Find("Mine(Clone)")!;
        Assert.True(mine.activeInHierarchy);
        var victim = Actor(mine.transform.position + new Vector3(1, 0, 0), 1000);
        RunFrames(5);
        // The mine goes off within five frames of a victim appearing one unit away, and costs him
        // at least 38.
        Assert.True(victim.getHealth() <= 1000 - 38);
        Assert.Equal(health.getMaxHealth(), health.getHealth());
    }

    /// <summary>The player stands at a railing, with water beyond it. The floor's collider lies under the water, too.</summary>
    [Fact]
    public void MinesAndBodiesStayOnTheQuay()
    {
        const float Edge = 1;
        EnterWith(EquipmentIds.MINEFIELD);
        // The walkable slab is 40 wide around X = -19, so it reaches from -39 to 1, and its top
        // lies at height 0.
        Navigation.Bake([new(new Vector3(Edge - 20, -0.5f, 0), new Vector3(40, 1, 100))]);
        Click(Key.Digit1);
        var fallen = PoolConfig.Take(PoolIds.POOLED_PLAIN_ZOMBIE_EXPLOSION)!;
        fallen.transform.position = new Vector3(0, 0, 5);
        var body = fallen.GetInChildren<Body>()!;
        RunFrames(2);
        body.AddForce(new Vector3(8, 3, 0), ForceMode.VelocityChange);
        RunSeconds(2.5f);
        List<ProximityExploder> mines = [];
        Scenes.FindAll(mines);
        // Needed because the check of all mines would also pass on an empty list.
        Assert.NotEmpty(mines);
        Assert.All(mines, static mine => Assert.InRange(mine.transform.position.X, -6, Edge + 0.05f));
        // The lower bound shows that the push towards the water moved the body at all.
        Assert.InRange(body.transform.position.X, 0.3f, Edge + 0.05f);
    }
}
