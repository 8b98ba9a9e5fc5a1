/*
 * Plays out how enemies notice, chase, strike, throw and retreat, with the prey of HordeFixture at
 * or near the origin. Most tests spawn with Bring, where heading 0 looks along +Z and 180 looks
 * back at the prey from a positive Z. PlayUntil then runs the game until a condition holds, and
 * the test compares distances, speeds, times or health. The retreat tests use BringIdle instead
 * and call EvaluateAction and ExecuteAction themselves, in that order.
 */
using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Tests.Enemies;

public sealed class HuntTests : HordeFixture
{
    [Fact]
    public void SomeEnemiesOfTheSecondStrainRunTheLastMetres()
    {
        // Twelve enemies stand on a circle of 8 m, 30 degrees apart, each turned inwards: number 3
        // stands at 90 degrees and looks towards 270.
        var pack = Enumerable.Range(0, 12)
            .Select(i => Bring(Headings.ToDirection(i * 30) * 8, i * 30 + 180, EnemyIds.ENEMY_ZOMBIE_PLAIN_2)).ToList();
        float Speed(SceneObject enemy) => enemy.Get<Agent>()!.speed;
        RunSeconds(0.5f);
        Assert.All(pack, enemy => Assert.InRange(Speed(enemy), 1.7f, 2.5f));
        PlayUntil(() => pack.TrueForAll(enemy => DistanceToPrey(enemy) < 4));
        // At least one must run and at least one must not, so neither a strain of walkers nor one
        // of runners passes.
        Assert.InRange(pack.Count(enemy => Speed(enemy) > 3), 1, 11);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(1.25f)]
    public void ARunnerSprintsAfterARunningPlayerWithoutAPause(float startsAfter)
    {
        var runner = Bring(new Vector3(0, 0, 6), heading: 180, EnemyIds.ENEMY_ZOMBIE_RUNNER, EnemyMode.Chase);
        float usual = runner.Get<AIController>()!.baseSpeed;
        // Each call of Sprints plays one frame, so this loop lasts startsAfter seconds. The player
        // stands still meanwhile, and the runner must not sprint.
        for (float time = 0; time < startsAfter; time += Time.delta)
            Assert.False(Sprints(preySpeed: 0));
        // The condition itself plays a frame and moves the player, so time goes on inside it as
        // well.
        PlayUntil(() => Sprints(preySpeed: 4.5f));
        for (int i = 0; i < 120; i++)
            Assert.True(Sprints(preySpeed: 4.5f), $"It slowed down after {i} frames.");

        bool Sprints(float preySpeed)
        {
            // The player is put back 4 m ahead in each frame, so the runner can never reach him.
            // Whether he runs shows in his velocity alone.
            prey.transform.position = runner.transform.position - new Vector3(0, 0, 4);
            prey.Get<Body>()!.velocity = new Vector3(0, 0, -preySpeed);
            RunFrames(1);
            // A sprint means more than a fifth above the usual speed: with a base of 3, anything
            // over 3.6.
            return runner.Get<Agent>()!.speed > 1.2f * usual;
        }
    }

    [Fact]
    public void ARunnerCatchesAPlayerWhoRunsAway()
    {
        const float Speed = 4.5f;
        var place = new Vector3(0, 0, 16);
        Bring(new Vector3(0, 0, 20), heading: 180, EnemyIds.ENEMY_ZOMBIE_RUNNER, EnemyMode.Chase);
        PlayUntil(() =>
        {
            // The position is set by hand, so the velocity has to be set as well for the game to
            // see a running player.
            prey.transform.position = place -= new Vector3(0, 0, Speed * Time.delta);
            prey.Get<Body>()!.velocity = new Vector3(0, 0, -Speed);
            // From 16 down to -20 he runs 36 m, which gives the runner 8 seconds to make up its 4
            // m.
            Assert.True(place.Z > -20, "He got away.");
            return preyHealth.hasTakenDamage();
        });
    }

    [Fact]
    public void ARunnersSignAppearsAgainWhenItComesIntoThePicture()
    {
        var runner = Bring(Headings.ToDirection(225) * 22, heading: 45, EnemyIds.ENEMY_ZOMBIE_RUNNER, EnemyMode.Chase); // from below
        var signs = runner.Get<AIStatusDisplayer>()!;
        PlayUntil(() => signs.IsStatusActive(AIStatus.CHASE));
        PlayUntil(() => !signs.IsStatusActive(AIStatus.CHASE));
        // The first sign has to be over while the runner is still far off. Otherwise the sign
        // awaited next could be the same one.
        Assert.True(DistanceToPrey(runner) > 10);
        PlayUntil(() => signs.IsStatusActive(AIStatus.CHASE));
        Assert.InRange(DistanceToPrey(runner), 8, 12);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(50)]
    [InlineData(130)]
    [InlineData(180)]
    public void AnEnemyRetreatsFromThePlayerWhereverHeLooks(float heading)
    {
        // The enemy stands at Z = -3, so a player with heading 0 turns his back on it and one with
        // 180 looks straight at it.
        var thrower = BringIdle(EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE, 3);
        prey.transform.heading = heading;
        var retreat = thrower.Get<RetreatAIAction>()!;
        Assert.Equal(Importance.Run, retreat.EvaluateAction());
        retreat.ExecuteAction();
        // The chosen goal must lie more than 7 m from the player, although the enemy starts at 3
        // m.
        Assert.True(Vector3.Distance(thrower.Get<Agent>()!.destination, prey.transform.position) > 7);
    }

    [Fact]
    public void ACorneredEnemyEscapesAsSoonAsThereIsAWay()
    {
        var thrower = BringIdle(EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE, 3);
        var (retreat, legs) = (thrower.Get<RetreatAIAction>()!, thrower.Get<Agent>()!);
        var place = thrower.transform.position;
        // Leaves just one square metre of ground, right under the enemy, so there is nowhere to
        // go.
        Navigation.Bake([new Block(place with { Y = -0.5f }, Vector3.One)]);
        // Repeated, because a failed retreat must neither lower the score nor send the enemy off
        // its square.
        for (int i = 0; i < 3; i++)
        {
            Assert.Equal(Importance.Run, retreat.EvaluateAction());
            retreat.ExecuteAction();
            Assert.InRange(Vector3.Distance(legs.destination, place), 0, 1);
        }
        // With the wide ground back, the next attempt must succeed despite the three failures
        // before it.
        Navigation.Bake([new Block(new Vector3(0, -0.5f, 0), new Vector3(200, 1, 200))]);
        retreat.EvaluateAction();
        retreat.ExecuteAction();
        Assert.True(Vector3.Distance(legs.destination, prey.transform.position) > 7);
    }

    [Fact]
    public void AnEnemyLightsUpBeforeItHitsThePlayerAndForAMomentAfter()
    {
        var figure = Bring(new Vector3(0, 0, 2), heading: 180, mode: EnemyMode.Chase).Get<Figure>()!;
        PlayUntil(() => figure.alarm == 1);
        // The light must come first, as it is the player's warning.
        Assert.False(preyHealth.hasTakenDamage());
        PlayUntil(preyHealth.hasTakenDamage);
        RunSeconds(0.2f);
        Assert.Equal(1, figure.alarm);
        // Together with the 0.2 seconds above, the light may last at most about 0.7 seconds after
        // the hit.
        PlayUntil(() => figure.alarm == 0, seconds: 0.5f);
    }

    [Fact]
    public void AFrozenEnemyIsNotLitUp()
    {
        var enemy = Bring(new Vector3(0, 0, 2), heading: 180, mode: EnemyMode.Chase);
        var figure = enemy.Get<Figure>()!;
        // Waits until the blow has been announced, so the frost has to break off an attack that is
        // already under way.
        PlayUntil(() => figure.alarm == 1);
        enemy.Get<StatusEffectHandler>()!.applyStatusEffect(StatusEffectIds.STATUS_FROZEN, 3, 0, prey, false);
        // One second lies well within the three seconds of frost, so a thawed enemy cannot disturb
        // the checks.
        RunSeconds(1);
        Assert.Equal(0, figure.alarm);
        Assert.False(preyHealth.hasTakenDamage());
    }

    [Fact]
    public void AnEnemyNoticesAndAttacksOnlyThePlayerInFrontOfIt()
    {
        var behind = Bring(new Vector3(0, 0, 7), heading: 0);
        RunSeconds(1);
        Assert.True(DistanceToPrey(behind) > 5);
        Assert.False(preyHealth.hasTakenDamage());
        // Takes the first enemy out of play, so the damage awaited below can only come from the
        // second.
        behind.SetActive(false);

        var ahead = Bring(new Vector3(0, 0, 7), heading: 180);
        PlayUntil(preyHealth.hasTakenDamage);
        Assert.True(DistanceToPrey(ahead) < 1.5f);
    }

    [Fact]
    public void AnEnemyNoticesAPlayerVeryCloseBehindIt()
    {
        // It looks away from the player as in the test before, but stands at 3 m instead of 7.
        var enemy = Bring(new Vector3(0, 0, 3), heading: 0, EnemyIds.ENEMY_ZOMBIE_PLAIN_2);
        PlayUntil(preyHealth.hasTakenDamage);
        Assert.NotNull(enemy.Get<AIController>()!.target);
    }

    /// <summary>A hit without an attacker, such as fire, clears the target, even between the choice of an action and its start.</summary>
    [Fact]
    public void AnEnemyThatLosesItsTargetStopsAndFindsItAgain()
    {
        var enemy = Bring(new Vector3(0, 0, 7), heading: 180, EnemyIds.ENEMY_ZOMBIE_PLAIN, EnemyMode.Chase);
        var hunt = enemy.Get<ChaseAIAction>()!;
        PlayUntil(() => hunt.GetTarget() != null);
        // The hit names no attacker and costs just 0.1 health, so the enemy survives and loses its
        // target.
        enemy.Get<HealthHandler>()!.getHit(new Hit(0.1f));
        Assert.Null(hunt.GetTarget());
        // Starting the chase without a target must not throw, and the enemy must still find the
        // player again afterwards.
        hunt.ExecuteAction();
        PlayUntil(preyHealth.hasTakenDamage);
    }

    [Fact]
    public void EachEnemyKeepsItsOwnSpeed()
    {
        var enemy = Bring(new Vector3(0, 0, 12), heading: 180, EnemyIds.ENEMY_ZOMBIE_PLAIN_2, EnemyMode.Chase);
        var (hunt, legs) = (enemy.Get<ChaseAIAction>()!, enemy.Get<Agent>()!);
        float usual = enemy.Get<AIController>()!.baseSpeed;
        // Least and most are equal, which leaves a single possible factor and makes the speed
        // predictable.
        hunt.SetStyle(new() { leastSpeed = 2, mostSpeed = 2 });
        hunt.ExecuteAction();
        Assert.Equal(2 * usual, legs.speed, 3);
        // Starting again must not build on the raised speed: the result has to stay at twice the
        // usual, not become four times.
        hunt.StopAction();
        hunt.SetTarget(prey);
        hunt.ExecuteAction();
        Assert.Equal(2 * usual, legs.speed, 3);
    }

    [Fact]
    public void ABlowReachesAPlayerOneStepAwayButNotThree()
    {
        var attack = Bring(new Vector3(0, 0, 1), heading: 180).Get<AIAttackHandler>()!;
        Assert.True(HurtAfterStepTo(-1.1f));
        Assert.False(HurtAfterStepTo(-3));

        // Lets a blow begin at 1 m, moves the player to the given Z while it is under way, and
        // tells whether it still hurt him. With the enemy at Z = 1, -1.1 means a distance of 2.1 m
        // and -3 means 4 m.
        bool HurtAfterStepTo(float z)
        {
            // Both are put back first, since an earlier call has moved the player and the enemy
            // may have followed.
            prey.transform.position = Vector3.Zero;
            attack.transform.position = new Vector3(0, 0, 1);
            attack.SetTarget(prey);
            PlayUntil(attack.IsAttacking);
            // Full health wipes out the harm of an earlier call, so the result speaks of this blow
            // alone.
            preyHealth.setHealth(PreyHealth);
            prey.transform.position = new Vector3(0, 0, z);
            PlayUntil(() => !attack.IsAttacking());
            return preyHealth.hasTakenDamage();
        }
    }

    [Fact]
    public void AFrozenEnemyDoesNotStrike()
    {
        const float Frozen = 3;
        var enemy = Bring(new Vector3(0, 0, 1), heading: 180);
        RunFrames(2);
        enemy.Get<AIAttackHandler>()!.SetTarget(prey);
        enemy.Get<StatusEffectHandler>()!.applyStatusEffect(StatusEffectIds.STATUS_FROZEN, Frozen, dps: 0, prey, isDamageFromGear: true);
        // Stops just short of the thaw. The strike awaited afterwards shows that the frost was
        // what held the enemy back.
        RunSeconds(Frozen - 0.1f);
        Assert.False(preyHealth.hasTakenDamage());
        PlayUntil(preyHealth.hasTakenDamage);
    }

    [Theory]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_ANARCHIST)]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE_2)]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_BOMBER)]
    public void SomeEnemiesThrowFromAfar(EnemyIds id)
    {
        var enemy = Bring(new Vector3(0, 0, 6), heading: 180, id, EnemyMode.Chase);
        float least = float.MaxValue;
        PlayUntil(() =>
        {
            // The condition is checked again and again while the game plays, so it also serves to
            // record the nearest approach up to the first damage.
            least = MathF.Min(least, DistanceToPrey(enemy));
            return preyHealth.hasTakenDamage();
        });
        Assert.True(least > 2.5f, $"It came as near as {least} m.");
    }

    [Fact]
    public void EnemiesThrowAtSomebodyOneAfterTheOther()
    {
        List<float> throws = [];
        // Four throwers at 0, 45, 90 and 135 degrees, each 6 m away and facing the player.
        for (int side = 0; side < 180; side += 45)
        {
            var hands = Bring(Headings.ToDirection(side) * 6, heading: side + 180, EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE, EnemyMode.Chase)
                .Get<AIAttackHandler>()!;
            // Notes the time of throws and leaves out blows at close range, which need not wait
            // for each other.
            hands.AttackAction += () => throws.AddRange(hands.WasMeleeAttack() ? [] : [Time.now]);
        }
        PlayUntil(() => throws.Count > 3);
        // Pairs each throw with the next one: times 1, 3 and 5 give the pairs (1, 3) and (3, 5),
        // both 2 seconds apart.
        Assert.All(throws.Zip(throws.Skip(1)), static pair => Assert.True(pair.Second - pair.First > 1.4f));
    }

    [Fact]
    public void AnEnemyBehindAWallComesIntoSightBeforeItThrows()
    {
        // The wall exists twice with the same measures, here as a collider and below as a block
        // for navigation. Change both together, or the enemy's paths no longer match what stands
        // there.
        new SceneObject("Wall", static wall => wall.Add<BoxCollider>(
            static box => (box.center, box.size) = (new(0, 1.5f, 3.5f), new(5, 3, 0.5f))));
        Navigation.Bake([new Block(new(0, -0.5f, 0), new(200, 1, 200)), new Block(new(0, 1.5f, 3.5f), new(5, 3, 0.5f))]);
        var enemy = Bring(new(0, 0, 6), heading: 180, EnemyIds.ENEMY_ZOMBIE_ANARCHIST, EnemyMode.Chase);
        var attack = enemy.Get<AIAttackHandler>()!;
        PlayUntil(attack.IsAttacking);
        Assert.True(LevelInfo.Instance!.IsInSight(enemy.transform.position, prey.transform.position));
    }

    [Theory]
    [InlineData(3)]
    [InlineData(7)]
    public void TheMarkOfABrickLeavesTimeToStepOutOfIt(float distance)
    {
        Bring(new(0, 0, distance), heading: 180, EnemyIds.ENEMY_ZOMBIE_ANARCHIST, EnemyMode.Chase);
        // The mark is found by its name in the scene, and an inactive one does not count.
        PlayUntil(static () => Scenes.Find("Landing mark(Clone)") is { activeInHierarchy: true });
        float since = Time.now;
        PlayUntil(preyHealth.hasTakenDamage);
        // The same span holds for 3 m and 7 m, so the time to step aside must not shrink with the
        // distance.
        Assert.InRange(Time.now - since, 0.8f, 1.2f);
    }

    /// <summary>At 240 frames a second, several frames pass between two physics steps.</summary>
    [Fact]
    public void ABombAlsoFliesAtAHighFrameRate()
    {
        var bomber = Bring(new Vector3(0, 0, 6), heading: 180, EnemyIds.ENEMY_ZOMBIE_BOMBER, EnemyMode.Chase).Get<HealthHandler>()!;
        // Each round plays 240 frames of 1/240 second, which is one second. The bomber thus has up
        // to ten seconds to hurt the player.
        for (int i = 0; i < 10 && !preyHealth.hasTakenDamage(); i++)
            RunFrames(240, 1 / 240f);
        Assert.True(preyHealth.hasTakenDamage());
        // The bomb must not go off in the thrower's own hands or near enough to hurt him.
        Assert.Equal(bomber.getMaxHealth(), bomber.getHealth());
    }

    [Fact]
    public void AnEnemyWalksToTheSourceOfANoise()
    {
        // The enemy faces away from a player 20 m off, so the noise is what draws it.
        var enemy = Bring(new Vector3(0, 0, 20), heading: 0, EnemyIds.ENEMY_ZOMBIE_PLAIN_2);
        RunFrames(2);
        var gun = new SceneObject("Gun", gun => gun.transform.localPosition = new Vector3(12, 0, 20)).Add<AISoundSource>();
        gun.GenerateAISoundSource(new Vector3(12, 0, 20), 15);
        RunFrames(1);
        var ears = enemy.Get<ListenAIAction>()!;
        Assert.True(ears.HasHeardSound());
        // The sound is forgotten once the enemy is done with it. By then it must have covered at
        // least 8 of the 12 m.
        PlayUntil(() => !ears.HasHeardSound());
        Assert.InRange(Vector3.Distance(enemy.transform.position, new Vector3(12, 0, 20)), 0, 4);
    }

    [Fact]
    public void EnemiesIgnoreARevivedPlayerForAMoment()
    {
        var enemy = Bring(new Vector3(0, 0, 2.5f), heading: 180, EnemyIds.ENEMY_ZOMBIE_PLAIN_2, EnemyMode.Chase);
        RunSeconds(1.5f);
        // Twice the full health makes sure that the hit kills, whatever the enemy has done before.
        preyHealth.getHit(new Hit(2 * PreyHealth) { from = enemy });
        RunSeconds(2);
        preyHealth.reset();
        RunSeconds(0.2f);
        // Sets a clean start for hasTakenDamage, so the quiet time below is judged by new damage
        // alone.
        preyHealth.setHealth(PreyHealth);
        RunSeconds(2.5f);
        Assert.False(preyHealth.hasTakenDamage());
        // The truce must also end, or an enemy that never attacks again would pass.
        PlayUntil(preyHealth.hasTakenDamage);
    }

    [Fact]
    public void ACrowdWalksAroundAHouseAndSurroundsThePlayer()
    {
        // The house covers X from -7 to 7 and Z from 9 to 15, between the crowd and the player.
        // The collider below has the same measures.
        Navigation.Bake([new Block(new Vector3(0, -0.5f, 0), new Vector3(200, 1, 200)),
            new Block(new Vector3(0, 2, 12), new Vector3(14, 4, 6))]);
        new SceneObject("House", house =>
        {
            house.transform.localPosition = new Vector3(0, 2, 12);
            house.Add<BoxCollider>(box => box.size = new Vector3(14, 4, 6));
        });
        // The crowd is spawned without Bring, which would add one element at a time, so the pool
        // is filled beforehand.
        Prepare(40);
        List<SceneObject> crowd = [];
        // Four rows of ten behind the house. Number 25 stands in column 5 of row 2, at X = -8 + 9
        // = 1 and Z = 17 + 3.2 = 20.2.
        for (int i = 0; i < 40; i++)
            crowd.Add(SpawnerUtils.SpawnEnemy(new Vector3(-8 + i % 10 * 1.8f, 0, 17 + i / 10 * 1.6f), EnemyMode.Chase)!);

        PlayUntil(() => crowd.TrueForAll(enemy => DistanceToPrey(enemy) < 6) && CountSides() == 4);
        // Counts enemies with a neighbour closer than 0.5 m. Two that overlap count as two, so the
        // limit allows one such pair but not two separate ones.
        int piled = crowd.Count(
            one => crowd.Any(other => other != one && Vector3.Distance(one.transform.position, other.transform.position) < 0.5f));
        Assert.True(piled < 4, $"{piled} stand in each other.");

        // Sorts the crowd into quarters by the signs of X and Z, which works because the player
        // stands at the origin. Four distinct quarters mean he is surrounded.
        int CountSides() =>
            crowd.Select(static enemy => (enemy.transform.position.X > 0, enemy.transform.position.Z > 0)).Distinct().Count();
    }
}
