/*
 * Plays fights between giants and a player who stands still, steps aside or runs, and checks that
 * each attack warns fairly, hurts as much as planned and leaves an opening when it misses. Most
 * tests bring a giant, give it the player as target and wait with PlayUntil for a state of its
 * attack. They share the state of LeapAIAction, whose warned is above 0 from the call to the
 * landing, and of Fury, which tells the current danger, the rage after heavy losses and whether
 * the giant is open. The order of warning, step and landing decides each result.
 */
using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Tests.Enemies;

/// <summary>Tests giants, their leaps and their signs.</summary>
public sealed class GiantTests : HordeFixture
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AGiantLandsWhereItsRingWarned(bool stepsAside)
    {
        var giant = BringHuntingGiant();
        var leap = giant.Get<LeapAIAction>()!;
        PlayUntil(() => leap.warned > 0);
        var ring = Scenes.Find("Danger ring")!;
        // The player stands still, so the ring has to lie right under him.
        Assert.Equal(0, Vector3.Distance(prey.transform.position, ring.transform.position), 0.3f);
        // The ring is already fixed, so this step takes the player out of it without moving the
        // landing place.
        if (stepsAside)
            prey.transform.position += new Vector3(4.5f, 0, 0);
        float highest = 0;
        PlayUntil(() =>
        {
            highest = MathF.Max(highest, giant.transform.position.Y);
            return leap.warned == 0; // it has landed
        });
        Assert.InRange(highest, 3, 4.5f);
        Assert.Equal(0, Vector3.Distance(ring.transform.position, giant.transform.position), 0.1f);
        // Damage and the step exclude each other: whoever stays is hit, whoever has left the ring
        // isn't.
        Assert.Equal(stepsAside, !preyHealth.hasTakenDamage());
    }

    /// <summary>
    /// The player stands a tenth of a metre inside or outside the line of the ring, so the drawn
    /// radius has to match the reach of the blow almost exactly.
    /// </summary>
    [Theory]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_PLAIN, -0.1f, true)]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_PLAIN, 0.1f, false)]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_RUNNER, -0.1f, true)]
    public void ARingShowsHowFarAndWhenTheBlowOfAGiantHits(EnemyIds id, float outside, bool isHit)
    {
        var giant = Bring(new Vector3(0, 0, -1.5f), 0, id, EnemyMode.Elite);
        RunFrames(1);
        giant.Get<ChaseAIAction>()!.SetTarget(prey);
        var hands = giant.Get<AIAttackHandler>()!;
        PlayUntil(() => hands.IsAboutToHit(prey));
        RunFrames(1);
        var ring = Scenes.Find("Danger ring")!.Get<GroundRing>()!;
        // Moves the player only after the blow has begun, and measures from the middle of the
        // giant, because the ring shows the reach around it.
        prey.transform.position = giant.transform.position + new Vector3(0, 0, ring.radius + outside);
        float filledShare = 0;
        PlayUntil(() =>
        {
            filledShare = MathF.Max(filledShare, ring.fill);
            return !hands.IsAboutToHit(prey);
        });
        Assert.Equal(isHit, preyHealth.hasTakenDamage());
        // The ring fills up as the blow comes near, and has to be nearly full when it falls, or
        // players would misjudge the moment.
        Assert.InRange(filledShare, 0.9f, 1);
        RunFrames(1);
        Assert.False(ring.sceneObject.activeSelf);
    }

    [Fact]
    public void AGiantLandsWhereThereIsRoomForItsBody()
    {
        const float Edge = 100;
        // The player stands half a metre from the edge. A giant that landed on him would hang over
        // it, so it has to come down 1.2 to 2.5 metres before the edge.
        prey.transform.position = new Vector3(Edge - 0.5f, 0, 0);
        var giant = Bring(new Vector3(Edge - 7, 0, 0), 90, mode: EnemyMode.Elite);
        RunFrames(1);
        giant.Get<ChaseAIAction>()!.SetTarget(prey);
        var leap = giant.Get<LeapAIAction>()!;
        PlayUntil(() => leap.warned > 0);
        Assert.InRange(leap.ground.X, Edge - 2.5f, Edge - 1.2f);
    }

    /// <summary>Somebody who runs straight on from the call escapes, whether he starts at once or half a second later.</summary>
    [Theory]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_PLAIN, 0)]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_PLAIN, 0.5f)]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_RUNNER, 0)]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_RUNNER, 0.5f)]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_FIREFIGHTER, 0)]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_FIREFIGHTER, 0.5f)]
    public void NoSpecialAttackHitsSomebodyWhoRunsSoonAfterTheCall(EnemyIds id, float reactionSeconds)
    {
        const float Speed = 3.5f; // while he shoots
        var fury = BringHuntingGiant(id).Get<Fury>()!;
        foreach (var attack in new[] { fury.first, fury.second })
        {
            prey.transform.position = fury.transform.position - new Vector3(0, 0, 3); // behind it
            prey.Get<Body>()!.velocity = default;
            // Provokes one single attack, so that each of the two kinds is tested alone and not
            // whichever the giant would choose.
            attack.Provoke(1);
            PlayUntil(() => fury.danger == attack);
            if (attack is ChargeAIAction charge)
                Assert.True(charge.PreChargePartileToEnable!.Covers(prey.transform.position)); // the mark is where it will hit
            var way = attack is WhirlwindToTargetAIAction ? -Vector3.UnitZ : Vector3.UnitX; // straight away from a whirl, or to the side
            float calledAt = Time.now;
            PlayUntil(() =>
            {
                // Until the reaction time is over the player stands still. With 0.5 he loses 30
                // frames at 60 a second, and must still get away.
                bool runs = Time.now >= calledAt + reactionSeconds;
                // Sets the velocity as well as the position, because attacks aim by where a runner
                // is heading.
                prey.Get<Body>()!.velocity = runs ? Speed * way : default;
                if (runs)
                    prey.transform.position += Speed / 60 * way;
                // The giant opens its guard only after a miss, so the end of this wait already
                // shows that the attack has failed.
                return fury.isOpen;
            });
            Assert.False(preyHealth.hasTakenDamage());
            // Waits for the end of the daze, so that the second attack starts from the same state
            // as the first.
            PlayUntil(() => !fury.isOpen);
        }
    }

    [Fact]
    public void AGiantBreaksTheThingsInWhichItStands()
    {
        // One thing is within reach of the giant's body at the origin, the other is 4 metres away
        // and has to stay whole.
        var (touched, distant) = (AddThing(1), AddThing(4));
        Bring(Vector3.Zero, 0, mode: EnemyMode.Elite);
        RunFrames(2);
        Assert.False(touched.Get<Collider>()!.enabled);
        // The thing vanishes at once, while children of it remain for a while. That's why the last
        // wait looks at the number of children.
        Assert.Equal(0, touched.Get<MeshRenderer>()!.alpha);
        Assert.True(distant.Get<Collider>()!.enabled);
        PlayUntil(() => touched.transform.childCount == 0); // nothing of it is left

        static SceneObject AddThing(float x) => new("Barrier", thing =>
        {
            thing.transform.localPosition = new Vector3(x, 0, 0);
            thing.Add<BoxCollider>();
            thing.Add<MeshRenderer>(renderer => (renderer.isStatic, renderer.mesh) =
                (true, MeshBuilder.Make(static shape => shape.Box(-0.5f, 0, -0.5f, 0.5f, 1, 0.5f, Color.White))));
            thing.Add<FrailThing>();
        });
    }

    [Fact]
    public void ShotsFlyOverACarOnWhichAGiantHasLanded()
    {
        var car = new SceneObject("Car", static car =>
        {
            car.transform.localPosition = new Vector3(0, 0, 5);
            car.Add<BoxCollider>(static body => (body.center, body.size) = (new(0, 0.9f, 0), new(2, 1.8f, 4)));
            car.Add<MeshRenderer>(static renderer => (renderer.isStatic, renderer.mesh) =
                (true, MeshBuilder.Make(static shape => shape.Box(-1, 0, -2, 1, 1.8f, 2, Color.White))));
            car.Add<ParkedCar>();
        });
        RunFrames(1);
        Assert.True(IsInTheWay());
        // The roof is 1.8 high and shots fly at 1.15, so the car has to shrink to less than 1.15 /
        // 1.8, about 0.64 of its height, to let them pass.
        ParkedCar.CrushAround(new Vector3(2, 0, 5), 3);
        RunFrames(1);
        Assert.False(IsInTheWay());
        ParkedCar.CrushAround(new Vector3(2, 0, 5), 3);
        Assert.True(car.transform.localScale.Y > 0.4f); // a car isn't flattened twice

        static bool IsInTheWay() =>
            Physics.Raycast(new Vector3(0, 1.15f, 0), Vector3.UnitZ, out _, 10); // all shots fly that high
    }

    /// <summary>Wherever he stands in the ring, however strong he is and however hard the mission. Only the first giant is milder.</summary>
    [Theory]
    [InlineData(1, 0.4f, 200, 0, 0.1f)]
    [InlineData(2, 0.45f, 200, 0, 0.2f)]
    [InlineData(60, 3, 600, 2.2f, 0.2f)]
    public void StayingInTheRingOfAGiantCostsAFixedShareOfHealth(
        int mission, float difficulty, int health, float fromMiddle, float share)
    {
        var planned = game.getCampaign().GetMission(mission);
        game.run.mission = game.GetHandMadeMission(mission)?.ToMission(planned) ?? planned;
        // Changes the damage of enemies, which must have no influence here: with a factor of 3 and
        // 600 health the loss is still a fifth, or 120.
        game.run.difficulty.Set(MultiplierType.EnemyDamage, this, difficulty);
        preyHealth.setMaxHealth(health);
        var leap = BringHuntingGiant().Get<LeapAIAction>()!;
        PlayUntil(() => leap.warned > 0);
        // A distance of 2.2 is still inside the ring, so the player has to pay the same share
        // there as in the middle.
        prey.transform.position += new Vector3(fromMiddle, 0, 0);
        PlayUntil(() => leap.warned == 0);
        Assert.Equal(1 - share, preyHealth.getHealthPercentage(), 0.01f);
    }

    /// <summary>It would cover the player, who has to see how its next attack begins.</summary>
    [Fact]
    public void AGiantStepsBackAfterItHasLandedOnThePlayer()
    {
        var giant = BringHuntingGiant();
        var leap = giant.Get<LeapAIAction>()!;
        PlayUntil(() => leap.warned > 0);
        // Nobody has moved, so the giant comes down within a metre of the player. Three seconds
        // later it must have made room.
        PlayUntil(() => leap.warned == 0);
        Assert.InRange(DistanceToPrey(giant), 0, 1);
        RunSeconds(3);
        Assert.InRange(DistanceToPrey(giant), 2.8f, 4);
    }

    [Fact]
    public void GunsThatFindTheirTargetsPreferADazedGiant()
    {
        var giant = Bring(new Vector3(0, 0, -7), 0, mode: EnemyMode.Elite);
        var other = Bring(new Vector3(2, 0, 0), 0);
        RunFrames(1);
        giant.Get<ChaseAIAction>()!.SetTarget(prey);
        // The search starts at the other enemy's own position, so nothing can be closer. The giant
        // can only win by a higher priority.
        Assert.Equal(other, Best());
        var leap = giant.Get<LeapAIAction>()!;
        PlayUntil(() => leap.warned > 0);
        prey.transform.position += new Vector3(4.5f, 0, 0);
        // The leap has missed because of the step aside, and that opens the giant. The preference
        // has to end together with openShare, as the next line shows.
        PlayUntil(() => leap.openShare > 0 && Best() == giant);
        PlayUntil(() => leap.openShare == 0 && Best() == other);

        SceneObject? Best() => LevelInfo.Instance!.findClosestPriorityAdjusted(other.transform.position, HealthType.TYPE_HOSTILE);
    }

    /// <summary>One giant stands below the player, where the picture ends soon.</summary>
    [Fact]
    public void GiantsLeapOneAtATimeAndOnlyInView()
    {
        Vector3 below = new(-7.5f, 0, -7.5f);
        SceneObject[] giants = [Bring(below, 45, mode: EnemyMode.Elite), Bring(new Vector3(6, 0, 6), 225, mode: EnemyMode.Elite)];
        RunFrames(1);
        foreach (var giant in giants)
            giant.Get<ChaseAIAction>()!.SetTarget(prey);
        // The player must survive 1200 frames, or 20 seconds, of leaps.
        preyHealth.SetGodMode(true, "Test");
        int leaps = 0;
        bool[] wereUp = [false, false];
        for (int i = 0; i < 1200; i++)
        {
            RunFrames(1);
            bool[] areUp = Array.ConvertAll(giants, static giant => giant.Get<LeapAIAction>()!.warned > 0);
            // Checks each frame that the two warnings never overlap. One giant has to wait until
            // the other has landed.
            Assert.NotEqual([true, true], areUp);
            for (int one = 0; one < 2; one++)
            {
                // Counts a leap only in the frame in which its warning begins, by comparing with
                // the frame before. Otherwise each frame of a warning would count as a leap.
                if (!areUp[one] || wereUp[one])
                    continue;
                leaps++;
                // The giant has to be in the picture at the moment of the call, since a player
                // can't read the signs of one he doesn't see.
                Assert.True(PictureEdge.Encloses(prey.transform.position, giants[one].transform.position, 0));
            }
            wereUp = areUp;
        }
        Assert.InRange(leaps, 4, 8);
    }

    /// <summary>
    /// With the shipped settings, a giant takes full damage only after a leap that didn't hurt the player, even if a squad-mate was hit.
    /// The player counts as outside the ring while his middle is on its line.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(2.2f, false)]
    [InlineData(2.5f, true)]
    [InlineData(4.5f, true)]
    public void AGiantThatMissesItsLeapTakesFullDamage(float step, bool isMissed)
    {
        var giant = Bring(new Vector3(0, 0, -7), 0, mode: EnemyMode.Elite);
        var mate = new SceneObject("Mate", static mate =>
        {
            // The mate stands close to the landing place and is hit in all four cases. This proves
            // that only the player's own escape opens the giant.
            mate.transform.position = new Vector3(0.8f, 0, 0);
            mate.Add<CapsuleCollider>(static body => (body.center, body.radius, body.height) = (new Vector3(0, 0.9f, 0), 0.35f, 1.8f));
            mate.Add<HealthHandler>(static health => (health.type, health.healthBase) = (HealthType.TYPE_FRIENDLY, 1000));
            mate.Add<AttackTarget>();
        });
        RunFrames(1);
        giant.Get<ChaseAIAction>()!.SetTarget(prey);
        var (leap, fury, health) = (giant.Get<LeapAIAction>()!, giant.Get<Fury>()!, giant.Get<HealthHandler>()!);
        // A hit of 1 costs a guarded giant only a tenth to a half of that. After a missed leap the
        // same hit has to cost more than 1.
        Assert.InRange(LossByAHit(), 0.1f, 0.5f);
        // Waits until half of the warning is over, so the step comes late and can't draw the
        // landing place along.
        PlayUntil(() => leap.warned > 0.5f);
        prey.transform.position += new Vector3(step, 0, 0);
        PlayUntil(() => leap.warned == 0);
        RunFrames(1);
        Assert.True(mate.Get<HealthHandler>()!.hasTakenDamage());
        Assert.Equal(isMissed, fury.isOpen);
        Assert.Equal(isMissed, LossByAHit() > 1);
        Assert.Equal(isMissed, !preyHealth.hasTakenDamage());
        LevelInfo.Instance!.KillAllEnemiesInRangeByObjectiveExplosion(giant.transform.position, 2); // no enemy survives this
        Assert.True(health.isDead());

        // Measures the guard from outside, by the health that a hit of 1 really takes. It does
        // wound the giant a little each time.
        float LossByAHit()
        {
            float before = health.getHealth();
            health.getHit(new Hit(1) { from = prey });
            return before - health.getHealth();
        }
    }

    [Fact]
    public void OthersAttackBesideAGiantButNotWhereItLands()
    {
        preyHealth.SetGodMode(true, "Test");
        var giant = Bring(new Vector3(0, 0, -4), 0, mode: EnemyMode.Elite);
        // Two enemies stand close behind the giant and one on the far side of the player, so both
        // the crowd beside it and a lone comer are tested.
        SceneObject[] others = [Bring(new Vector3(1, 0, -5), 0), Bring(new Vector3(-1, 0, -5), 0), Bring(new Vector3(0, 0, 9), 180)];
        RunFrames(1);
        foreach (var one in others.Append(giant))
            one.Get<ChaseAIAction>()!.SetTarget(prey);
        var leap = giant.Get<LeapAIAction>()!;
        HashSet<SceneObject> attackers = [];
        for (int frame = 0; frame < 20 * 60; frame++)
        {
            RunFrames(1);
            // Collects whoever attacks in any of the 1200 frames. In the end all three must have
            // had a turn, though not at the same time.
            attackers.UnionWith(others.Where(static one => one.Get<AIAttackHandler>()!.IsAttacking()));
            // Shortly before the landing the others have to be more than 1.2 metres from the spot.
            // Earlier they may still be on their way out.
            if (leap.warned > 0.95f)
                Assert.All(others, one => Assert.True(Vector3.Distance(one.transform.position, leap.ground) > 1.2f));
        }
        Assert.Equal(others.Length, attackers.Count);
    }

    [Fact]
    public void AGiantThatDiesInTheAirFallsAndForgetsToLeap()
    {
        var giant = BringHuntingGiant();
        // Kills the giant at a height of 2 metres or more, while it's in the middle of its leap.
        PlayUntil(() => giant.transform.position.Y >= 2);
        giant.Get<HealthHandler>()!.getHit(new Hit(1) { isDeadly = true });
        RunFrames(2);
        // Neither the leap nor the height may stay with the enemy, because the same object is used
        // for later enemies.
        Assert.Null(giant.Get<LeapAIAction>());
        Assert.Equal(0, giant.transform.position.Y);
        List<Corpse> bodies = [];
        Scenes.FindAll(bodies);
        // There must be just one body, and it has to lie on the ground instead of hanging where
        // the giant was hit.
        Assert.Equal(0, Assert.Single(bodies).transform.position.Y, 0.01f);
        PlayUntil(() => bodies[0].figure.pallor == 1);
    }

    /// <summary>Bodies are used again. The next one to fall starts upright, not as the last one lay.</summary>
    [Fact]
    public void AGiantFallsOnlyOnce()
    {
        List<Corpse> bodies = [];
        for (int fall = 0; fall < 2; fall++)
        {
            var giant = Bring(new Vector3(0, 0, -7), 0, mode: EnemyMode.Elite);
            RunFrames(2);
            giant.Get<HealthHandler>()!.getHit(new Hit(1) { isDeadly = true });
            Scenes.FindAll(bodies);
            var body = Assert.Single(bodies).figure;
            float height = body.pose.shift.Y;
            // The height of the pose starts near 0. A used body that still lay flat would start at
            // about -0.7 and fail here.
            Assert.InRange(height, -0.2f, 0.1f);
            // Watches 150 frames, or 2.5 seconds. In none of them may the body rise by more than
            // 0.08, so it can't stand up again halfway.
            for (int frame = 0; frame < 150; frame++)
            {
                RunFrames(1);
                Assert.InRange(body.pose.shift.Y, -0.8f, height + 0.08f); // it sways and bounces a little
                height = body.pose.shift.Y;
            }
            Assert.InRange(height, -0.8f, -0.6f);
            Assert.True(Corpse.fallingGiant != null); // the results wait until players have seen it lie
            PlayUntil(static () => Corpse.fallingGiant == null, 3);
            // Waits until the body is put away, so that the second round can get the same one from
            // the pool.
            PlayUntil(() => !bodies[0].sceneObject.activeInHierarchy);
            bodies.Clear();
        }
    }

    [Fact]
    public void AFallenGiantLeavesCoinsAndAGem()
    {
        var giant = Bring(new Vector3(0, 0, 7), 0, mode: EnemyMode.Elite);
        RunFrames(1);
        giant.Get<HealthHandler>()!.kill();
        // Picks up what lies around, because coins and gems count in the tally only after they
        // have been collected.
        CollectibleHandler.CollectAll();
        Assert.True(game.run.tally.CoinsOf(CoinsSources.SOURCE_ENEMY) > 0);
        Assert.Equal(1, game.run.tally.gems);
    }

    /// <summary>
    /// The first two thirds end in a series of attacks: one of its two kinds repeatedly, and later both.
    /// </summary>
    [Theory]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_PLAIN, 2, 2)]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_RUNNER, 3, 3)]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_PUNK, 2, 2)]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE, 2, 2)]
    public void OneSalvoCannotKillAGiant(EnemyIds id, int attacksWhenAngry, int attacksOfLastStand)
    {
        var giant = BringHuntingGiant(id);
        var (health, fury) = (giant.Get<HealthHandler>()!, giant.Get<Fury>()!);
        float most = health.getMaxHealth();
        for (int third = 2; third > 0; third--)
        {
            // The first hit has three times the full health and still stops at two thirds. The
            // second, with 0.9, stops at one third.
            Hit(third == 2 ? 3 : 0.9f); // also with more damage than it has health
            float left = health.getHealthPercentage();
            Assert.Equal(third / 3f, left, 0.02f);
            Hit(0.1f);
            // The hit has a tenth of the full health, but takes only 0.0225 of it: from about
            // 0.667 down to 0.644.
            Assert.Equal(left - 0.0225f, health.getHealthPercentage(), 0.001f); // half of what a guarded giant takes
            PlayUntil(() => fury.isFurious); // at once, or after the attack that it has begun
            int attacks = 0;
            while (fury.isFurious)
            {
                var (wasAttacking, wasFixed) = (fury.warning != null, fury.leap.warned > 0);
                RunFrames(1);
                Assert.False(fury.isOpen && fury.warning != null); // the sign to strike never shows during the next warning
                // An attack is counted in the frame in which its warning ends, so one that is
                // still being announced isn't included.
                attacks += wasAttacking || fury.warning == null ? 0 : 1;
                // Steps once for each leap, when its ring has just been fixed, and goes back and
                // forth between 0 and 6.
                if (!wasFixed && fury.leap.warned > 0)
                    prey.transform.position = new Vector3(prey.transform.position.X > 3 ? 0 : 6, 0, 0); // the player steps out of the ring
            }
            Assert.Equal(third == 2 ? attacksWhenAngry : attacksOfLastStand, attacks);
            // The next big hit has to meet a guarded giant, so the daze that follows the series
            // must be over.
            PlayUntil(() => !fury.isOpen);
        }
        // Both stops are used up by now, so nothing holds the health above 0 any more.
        Hit(0.5f);
        Assert.True(health.isDead());

        void Hit(float share) => health.getHit(new Hit(most * share) { from = prey });
    }

    /// <summary>
    /// The hits cost more than two thirds of its health. It becomes furious when the daze is over, and no phase is left out.
    /// </summary>
    [Fact]
    public void EveryHitCountsForTheWholeDaze()
    {
        var giant = BringHuntingGiant();
        var (leap, fury, health) = (giant.Get<LeapAIAction>()!, giant.Get<Fury>()!, giant.Get<HealthHandler>()!);
        PlayUntil(() => leap.warned > 0);
        prey.transform.position += new Vector3(4.5f, 0, 0);
        PlayUntil(() => fury.isOpen);
        float dazedAt = Time.now;
        while (fury.isOpen)
        {
            // Hits once per frame with 0.4 percent of the full health. Each hit has to count in
            // full and at most twice.
            float before = health.getHealth(), damage = health.getMaxHealth() * 0.004f;
            health.getHit(new Hit(damage) { from = prey });
            Assert.InRange(before - health.getHealth(), damage, damage * 2);
            // The losses pass two thirds of the health during the daze, but the rage has to wait,
            // or it would cut the opening short.
            Assert.False(fury.isFurious);
            RunFrames(1);
        }
        Assert.Equal(SpecialAIAction.DazeSeconds, Time.now - dazedAt, 0.1f);
        // The health is below one third, so both limits have been passed. It's still the first
        // rage that follows, and the last stand comes later.
        Assert.InRange(health.getHealthPercentage(), 0.1f, 0.33f);
        Assert.True(fury.isFurious && !fury.isLastStand);
    }

    [Fact]
    public void SquadMatesLeaveTheLastTenthOfAGiantToThePlayer()
    {
        var giant = Bring(new Vector3(0, 0, -7), 0, mode: EnemyMode.Elite);
        var mate = new SceneObject("Mate");
        // Only being in the squad makes the mate's hits count as those of a squad-mate. It needs
        // no health or weapon for this.
        level.squad.Add(mate);
        RunFrames(1);
        var health = giant.Get<HealthHandler>()!;
        // A thousand hits with full damage can't get below a tenth. The player's hits then have to
        // finish the giant, so the limit isn't a general one.
        for (int i = 0; i < 1000; i++)
            health.getHit(new Hit(health.getMaxHealth()) { from = mate });
        Assert.Equal(0.1f, health.getHealthPercentage(), 0.01f);
        for (int i = 0; i < 100 && !health.isDead(); i++)
            health.getHit(new Hit(health.getMaxHealth()) { from = prey });
        Assert.True(health.isDead());
    }

    /// <summary>Players who stay where a giant attacks pay about the same for each kind of attack.</summary>
    [Theory]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_PLAIN)]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_PUNK)]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE)]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_FIREFIGHTER)]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_FOOTBALLER)]
    public void EachAttackOfAGiantHurtsLikeItsLeap(EnemyIds id)
    {
        game.run.difficultyLevel = 13;
        var giant = BringHuntingGiant(id);
        var fury = giant.Get<Fury>()!;
        float lost = 0;
        // Adds up the damage in units of what a giant's attack should cost this player, so 1
        // stands for one such attack, whatever the health or difficulty.
        preyHealth.onHitAction += (_, ref damage) => lost += damage / SpecialAIAction.GiantsDamageTo(preyHealth);
        // Takes away the heavy blows and the ordinary ones, so that only the special attack adds
        // to the sum.
        SceneObject.Destroy(giant.Get<HeavyBlows>());
        giant.Get<AIAttackHandler>()!.meleeDamage = 0;
        PlayUntil(() => fury.warning != null);
        PlayUntil(() => fury.warning == null);
        RunSeconds(1); // what it has thrown is still in the air
        Assert.InRange(lost, 0.6f, 1.4f);
    }

    [Fact]
    public void TheBarTellsWhatAGiantDoesAndWhetherHitsCount()
    {
        preyHealth.SetGodMode(true, "Test");
        var giant = BringHuntingGiant(EnemyIds.ENEMY_ZOMBIE_FOOTBALLER);
        var (health, charge, leap) = (giant.Get<HealthHandler>()!, giant.Get<ChargeAIAction>()!, giant.Get<LeapAIAction>()!);
        var bar = AddBar();
        HashSet<string> told = [];
        int steppedAside = 0;
        for (int frame = 0; frame < 40 * 60; frame++)
        {
            // Every 5 seconds the player is put 5 metres beside the giant, on alternating sides.
            // The height is set to 0 because the giant may be in the air.
            if (frame % 300 == 0)
                prey.transform.position = giant.transform.position with { Y = 0 } + new Vector3(frame % 600 == 0 ? 5 : -5, 0, 0);
            RunFrames(1);
            float before = health.getHealth();
            // This tiny hit is a probe: only an open giant loses more than the 0.01 that it
            // carries.
            health.getHit(new Hit(0.01f) { from = prey });
            // The order of the cases is the order of importance. An opening comes before a charge,
            // a charge before a ring, and without any of them the giant counts as guarded.
            string now = before - health.getHealth() > 0.01f ? "GIANT_OPEN"
                : charge.warning != null && charge.Concerns(prey) ? "GIANT_CHARGING"
                : leap.warned > 0 && leap.Concerns(prey) || giant.Get<HeavyBlows>()!.warning != null ? "OUT_OF_RING"
                : "GIANT_GUARDED";
            // Counts frames with a charge that doesn't concern the player, to prove that this case
            // has really come up in the 40 seconds.
            steppedAside += charge.warning != null && now == "GIANT_GUARDED" ? 1 : 0;
            // While the loud call is speaking it holds the words, otherwise the quiet line of
            // advice does.
            Assert.Equal(Localizer.text(now), bar.call.isSaying ? bar.call.words.text : bar.advice.text);
            told.Add(now);
        }
        Assert.Superset(new HashSet<string> { "GIANT_OPEN", "GIANT_CHARGING", "OUT_OF_RING", "GIANT_GUARDED" }, told);
        Assert.True(steppedAside > 0); // nobody outside of the lane is told to step aside

        var fury = giant.Get<Fury>()!;
        PlayUntil(() => fury.danger == null);
        // Waits first for no danger and then for a new one, so that the step comes at the
        // beginning of an attack and makes it miss.
        PlayUntil(() => fury.danger != null);
        prey.transform.position += new Vector3(4, 0, 4);
        PlayUntil(() => fury.isOpen);
        // An open giant would normally be announced, but out of the picture the bar has to keep
        // silent.
        giant.transform.position = prey.transform.position + new Vector3(14, 0, -14); // out of the picture
        RunFrames(1);
        Assert.Equal((false, ""), (bar.call.isSaying, bar.advice.text));
    }

    /// <summary>The ring appears ahead of him, where he will be at the landing.</summary>
    [Theory]
    [InlineData(false, "RING_AHEAD", "OUT_OF_RING")]
    [InlineData(true, "RING_AHEAD", "GIANT_OPEN")]
    public void ARunnerIsToldToTurnAwayFromTheRingAhead(bool turns, params string[] expected)
    {
        const float Speed = 4.5f;
        var leap = BringHuntingGiant().Get<LeapAIAction>()!;
        var bar = AddBar();
        List<string> told = [];
        var body = prey.Get<Body>()!;
        // The runner's speed is set before the call, since the leap takes its aim from it.
        body.velocity = new(Speed, 0, 0);
        PlayUntil(() => leap.warned > 0);
        PlayUntil(() =>
        {
            // Notes each call once, in the order of its first appearance, because the test
            // compares the order too.
            if (bar.call.isSaying && !told.Contains(bar.call.words.text))
                told.Add(bar.call.words.text);
            // Turns only after the first call. The giant then misses and is open, while a runner
            // who goes straight on is told to leave the ring.
            if (turns && told.Count > 0)
                body.velocity = new(0, 0, Speed);
            return leap.warned == 0;
        });
        Assert.Equal(expected.Select(Localizer.text), told);
    }

    /// <summary>The player fights only one of them.</summary>
    [Fact]
    public void TheBarShowsTheGiantThatAttacksThePlayer()
    {
        preyHealth.SetGodMode(true, "Test");
        // The giants are of two kinds, so that their names differ and a change of the title can be
        // seen.
        SceneObject[] giants = [Bring(new Vector3(-5, 0, 5), 135, EnemyIds.ENEMY_ZOMBIE_PLAIN, EnemyMode.Elite),
            Bring(new Vector3(6, 0, 6), 225, EnemyIds.ENEMY_ZOMBIE_PLAIN_2, EnemyMode.Elite)];
        RunFrames(1);
        foreach (var giant in giants)
            giant.Get<ChaseAIAction>()!.SetTarget(prey);
        var title = AddBar().title;
        int leaps = 0, changes = 0;
        SceneObject? leaper = null;
        for (int frame = 0; frame < 40 * 60; frame++)
        {
            string before = title.text;
            // The player keeps hitting the first giant. The bar must still follow the one that
            // leaps, not the one that is hit.
            giants[0].Get<HealthHandler>()!.getHit(new Hit(0.01f) { from = prey });
            RunFrames(1);
            changes += title.text == before ? 0 : 1;
            var now = Array.Find(giants, static giant => giant.Get<LeapAIAction>()!.warned > 0);
            // A warning counts once, when a giant starts that wasn't leaping in the frame before.
            leaps += now == null || now == leaper ? 0 : 1;
            leaper = now;
            if (now != null)
                Assert.Equal((now.Get<HealthHandler>(), Foe.NameOf(now.Get<AIController>()!.enemyId, isGiant: true)),
                    (Fight.throng.giant, title.text));
        }
        Assert.InRange(leaps, 5, 20);
        // Allows two changes of title per leap at most, so the bar can't flicker between the
        // names.
        Assert.InRange(changes, 3, leaps * 2);
    }

    [Fact]
    public void AGiantsSignHasTheUsualSize()
    {
        var giant = Bring(new Vector3(0, 0, -20), 0, mode: EnemyMode.Elite);
        var signs = giant.Get<AIStatusDisplayer>()!;
        signs.SetStatus(AIStatus.CHASE, 2);
        RunSeconds(1);
        Assert.True(giant.transform.scale.Y > 1.2f);
        // Compares the scale in the world and not the local one. The giant is larger than 1.2, so
        // its sign has to be shrunk by the same factor to come out at 1.
        Assert.Equal(1, signs.statusConfig.Find(static config => config.status == AIStatus.CHASE)!.statusIcon.transform.scale.Y, 0.05f);
    }

    [Fact]
    public void TheMostImportantSignIsShown()
    {
        var enemy = BringIdle(EnemyIds.ENEMY_ZOMBIE_FOOTBALLER, 20);
        var signs = enemy.Get<AIStatusDisplayer>()!;
        bool IsShown(AIStatus status) => signs.statusConfig.Find(config => config.status == status)!.statusIcon.activeSelf;

        signs.SetStatus(AIStatus.ATTENTION);
        signs.SetStatus(AIStatus.SPECIAL_ATTACK, 1);
        // The special attack is set for 1 second. After 0.8 it hides the other sign, and after 1.6
        // it has run out and the older sign returns.
        RunSeconds(0.8f);
        Assert.True(IsShown(AIStatus.SPECIAL_ATTACK) && !IsShown(AIStatus.ATTENTION));

        RunSeconds(0.8f);
        Assert.True(!IsShown(AIStatus.SPECIAL_ATTACK) && IsShown(AIStatus.ATTENTION));
    }

    [Fact]
    public void AGiantBehindAWallComesIntoSightBeforeItPlantsItselfToThrow()
    {
        new SceneObject("Wall", static wall => wall.Add<BoxCollider>(
            static box => (box.center, box.size) = (new(0, 1.5f, -3.5f), new(16, 3, 0.5f))));
        // The wall is in the navigation as well as in the physics: one makes the giant walk around
        // it, the other blocks its sight.
        Navigation.Bake([new Block(new(0, -0.5f, 0), new(200, 1, 200)), new Block(new(0, 1.5f, -3.5f), new(16, 3, 0.5f))]);
        var giant = BringHuntingGiant(EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE);
        PlayUntil(() => giant.Get<BarrageAIAction>()!.warning != null);
        Assert.True(LevelInfo.Instance!.IsInSight(giant.transform.position, prey.transform.position));
    }

    /// <summary>Each kind has to make the attacks to which a fury provokes it, or its guard would stay up.</summary>
    [Theory]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_FIREFIGHTER)]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_TOXIC)]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_ANARCHIST)]
    public void TheAttackOfAFuryEndsInADaze(EnemyIds id)
    {
        preyHealth.SetGodMode(true, "Test");
        var giant = BringHuntingGiant(id);
        var (health, fury) = (giant.Get<HealthHandler>()!, giant.Get<Fury>()!);
        RunSeconds(1);
        PlayUntil(() =>
        {
            // Takes small hits of a fiftieth, again and again, because the giant goes through its
            // rages one after the other before the last stand.
            health.getHit(new Hit(health.getMaxHealth() / 50f));
            return fury.isLastStand;
        });
        PlayUntil(() => fury.isOpen, seconds: 12);
        // The guard may only open when the whole series is done, so no provoked attack is left
        // over.
        Assert.Equal(0, giant.Get<SpecialAIAction>()!.attacksLeft);
    }

    [Theory]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_FIREFIGHTER)]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_TOXIC)]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_ANARCHIST)]
    public void AGiantIsNotDazedAfterALongAttackThatHasHurtThePlayer(EnemyIds id)
    {
        var giant = BringHuntingGiant(id);
        var attack = giant.Get<SpecialAIAction>()!;
        attack.Provoke(1);
        PlayUntil(() => attack.isUnderWay);
        PlayUntil(() => !attack.isUnderWay);
        RunFrames(2);
        // The player never moves and is hurt, so the attack counts as a success and gives no
        // opening.
        Assert.Equal((true, false), (preyHealth.hasTakenDamage(), giant.Get<Fury>()!.isOpen));
    }

    [Fact]
    public void AGiantIsDazedOnlyIfItsChargeMissesThePlayer()
    {
        var charge = BringHuntingGiant(EnemyIds.ENEMY_ZOMBIE_FOOTBALLER).Get<ChargeAIAction>()!;
        // Provokes a whole series, because the test needs one charge that hits and a later one
        // that misses.
        charge.Provoke(charge.series);
        PlayUntil(() => preyHealth.hasTakenDamage());
        RunFrames(1);
        Assert.False(charge.openShare > 0);
        PlayUntil(() => charge.warning != null);
        // The charge keeps its direction from here on, so the step that follows gets the player
        // out of its lane.
        RunFrames(1); // it has aimed by now
        float health = preyHealth.getHealth();
        prey.transform.position += new Vector3(4, 0, 4);
        PlayUntil(() => charge.openShare > 0);
        // The opening has to last for nearly the whole stun time. It's checked 0.2 seconds before
        // the end, to allow for the frame in which it began.
        RunSeconds(charge.ChargeStunTime - 0.2f);
        Assert.True(charge.openShare > 0);
        Assert.Equal(health, preyHealth.getHealth());
    }

    [Theory]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_FOOTBALLER)]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_PLAIN)]
    public void TheMarkOfAGiantsChargeWarnsUntilItHits(EnemyIds id)
    {
        var charge = BringHuntingGiant(id).Get<ChargeAIAction>()!;
        charge.Provoke(1);
        PlayUntil(() => charge.warning != null);
        PlayUntil(() =>
        {
            // The warning can end within the frame that has just run. The mark is only bound to
            // cover the player while it lasts.
            if (charge.warning != null)
                Assert.True(charge.PreChargePartileToEnable!.Covers(prey.transform.position));
            return charge.warning == null;
        });
        Assert.True(preyHealth.hasTakenDamage());
        RunFrames(1);
        Assert.False(charge.PreChargePartileToEnable!.IsActive);
    }

    /// <summary>
    /// Brings a giant 7 metres from the player and sets its target by hand after one frame, so that
    /// the hunt begins without waiting until it notices him.
    /// </summary>
    private SceneObject BringHuntingGiant(EnemyIds id = EnemyIds.ENEMY_ZOMBIE_PLAIN)
    {
        var giant = Bring(new Vector3(0, 0, -7), 0, id, EnemyMode.Elite);
        RunFrames(1);
        giant.Get<ChaseAIAction>()!.SetTarget(prey);
        return giant;
    }

    /// <summary>
    /// Builds the bar from bare objects and fills in each of its parts by hand. The tests read only
    /// the texts and whether the call is speaking, so nothing needs a layout or a picture.
    /// </summary>
    private static GiantBar AddBar() => new SceneObject("Bar").Add<GiantBar>(static bar =>
        (bar.all, bar.title, bar.advice, bar.health, bar.call) = (bar.sceneObject.Add<Group>(), new SceneObject("Title").Add<Text>(),
            new SceneObject("Advice").Add<Text>(), new SceneObject("Health").Add<Bar>(), bar.sceneObject.AddRect<GiantCall>("Call", default,
                static call => (call.words, call.timeLeft, call.plate, call.all) = (new SceneObject("Words").Add<Text>(),
                    new SceneObject("Time").Add<Bar>(), call.sceneObject.Add<Image>(), call.sceneObject.Add<Group>()))));
}
