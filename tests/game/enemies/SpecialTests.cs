/*
 * Plays the special attacks of several kinds of enemies frame by frame against one prey, and
 * checks when they are worth starting, whom they hit, where they stop and what they leave on the
 * enemy. A test brings an enemy with BringIdle or Bring, starts its attack through Begin or by
 * calling EvaluateAction and ExecuteAction itself, lets frames or seconds pass, and then reads
 * positions, health, animator and status. EvaluateAction rates an attack, and 0 means that it is
 * not to start now. The prey and these helpers are inherited from the fixture.
 */
using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Tests.Enemies;

/// <summary>Tests special attacks, and that they leave nothing behind in pooled enemies.</summary>
public sealed class SpecialTests : HordeFixture
{
    /// <summary>
    /// The pairs enclose both limits from either side: a charge becomes worthwhile between 1.9 and
    /// 2.1, and stops being so between 7.9 and 8.1.
    /// </summary>
    [Theory]
    [InlineData(1.9f, false)]
    [InlineData(2.1f, true)]
    [InlineData(7.9f, true)]
    [InlineData(8.1f, false)]
    public void AChargeNeedsSomeDistance(float gap, bool isWorthIt)
    {
        var charger = BringIdle(EnemyIds.ENEMY_ZOMBIE_FOOTBALLER, 0);
        // The gap counts from the edge of the collider, so half its depth is added. With a gap of
        // 1.9 the centre stands at -1.9 - radius.
        float radius = charger.Get<Collider>()!.bounds.size.Z / 2;
        charger.transform.position = new Vector3(0, 0, -gap - radius);
        charger.Get<ChaseAIAction>()!.SetTarget(prey);

        Assert.Equal(isWorthIt ? Importance.Rush : 0, charger.Get<ChargeAIAction>()!.EvaluateAction());
    }

    [Fact]
    public void AnEnemyInTheWayDoesNotPreventACharge()
    {
        var charger = BringIdle(EnemyIds.ENEMY_ZOMBIE_FOOTBALLER, 6);
        // Stands halfway on the straight line to the prey. Its controller is off, so it stays
        // there while the charge is rated.
        Bring(new Vector3(0, 0, -3), 0).Get<AIController>()!.enabled = false;
        Assert.Equal(Importance.Rush, charger.Get<ChargeAIAction>()!.EvaluateAction());
    }

    [Theory]
    [InlineData(30)]
    [InlineData(144)]
    public void AChargeHitsOnceAndLeavesTheEnemyDazed(int rate)
    {
        var charger = BringIdle(EnemyIds.ENEMY_ZOMBIE_FOOTBALLER, 6);
        var charge = Begin<ChargeAIAction>(charger);
        float health = preyHealth.getHealth();

        // The frames are worked out from the rate, so both rates play the same time. The cast
        // rounds down, so this ends no later than PreChargeTime and the enemy must not have moved
        // yet.
        RunFrames((int)(charge.PreChargeTime * rate), 1f / rate);
        Assert.Equal(6, DistanceToPrey(charger), 0.01f); // it paws the ground
        RunFrames((int)(charge.ChargeMaxTime * rate), 1f / rate);

        // Exactly one hit is taken off. A charge that hit again in a later frame, more likely at
        // 144 frames a second, would fail here.
        Assert.Equal(health - charge.ChargeDamage * game.getDamageDifficultyMultiplier(), preyHealth.getHealth(), 0.01f);
        Assert.Equal("stunned", charger.Get<Animator>()!.currentState);
        Assert.InRange(DistanceToPrey(charger), 0.6f, 1.3f);
    }

    [Fact]
    public void AnEnemyRestsBetweenTwoCharges()
    {
        var charger = BringIdle(EnemyIds.ENEMY_ZOMBIE_FOOTBALLER, 6);
        var charge = Begin<ChargeAIAction>(charger);
        PlayUntil(() => !charge.IsCharging());
        // Puts it back to a distance from which a charge is worthwhile, so that a rating of 0
        // comes from the delay and not from the gap.
        charger.transform.position = new Vector3(0, 0, -6);
        RunSeconds(charge.NextChargeDelayTime - 0.1f);
        Assert.Equal(0, charge.EvaluateAction());
        PlayUntil(() => charge.EvaluateAction() > 0);
    }

    [Fact]
    public void TheArrowsOfAChargeAreShownForASecond()
    {
        var charger = BringIdle(EnemyIds.ENEMY_ZOMBIE_FOOTBALLER, 7);
        var arrows = Begin<ChargeAIAction>(charger).PreChargePartileToEnable!;
        // Remembered before the enemy runs: the arrows must stay where they appeared and not move
        // along with it.
        var place = arrows.transform.position;
        RunSeconds(0.9f);
        Assert.True(DistanceToPrey(charger) < 6.9f);
        Assert.True(arrows.IsActive);
        Assert.Equal(0, Vector3.Distance(place, arrows.transform.position), 0.001f);
        // Makes 1.1 seconds in all, just past the second for which the arrows are shown.
        RunSeconds(0.2f);
        Assert.False(arrows.IsActive);
    }

    [Fact]
    public void AnEnemyThatIsPushedMissesItsBlowButNotForever()
    {
        var claws = Bring(new Vector3(0, 0, -1), 0).Get<AIAttackHandler>()!;
        claws.SetTarget(prey);
        PlayUntil(claws.IsAttacking);
        // Eight pushes, 0.1 seconds apart, hold the blow back for 0.8 seconds. The 30 that follow
        // go on at the same pace for 3 seconds, and a blow must land in spite of them.
        for (int i = 0; i < 8; i++)
        {
            claws.Reel(0.9f);
            RunSeconds(0.1f);
        }
        Assert.False(preyHealth.hasTakenDamage());
        for (int i = 0; i < 30; i++)
        {
            claws.Reel(0.9f);
            RunSeconds(0.1f);
        }
        Assert.True(preyHealth.hasTakenDamage());
    }

    [Fact]
    public void AChargeAndAWhirlEndAtAWall()
    {
        // Low enough to look over
        Navigation.Bake([new Block(new Vector3(0, -0.5f, 0), new Vector3(200, 1, 200)),
            new Block(new Vector3(0, 0.5f, -3), new Vector3(20, 1, 1))]);
        // The wall is 1 thick around z = -3, so its near face is at -3.5. Coming from -6, each
        // enemy must get past -4.5 but not past -3.4.
        foreach (var id in (EnemyIds[])[EnemyIds.ENEMY_ZOMBIE_FOOTBALLER, EnemyIds.ENEMY_ZOMBIE_PUNK, EnemyIds.ENEMY_ZOMBIE_FIREFIGHTER])
        {
            var enemy = BringIdle(id, 6);
            Special(enemy).EvaluateAction();
            Special(enemy).ExecuteAction();
            for (int i = 0; i < 150; i++)
            {
                RunFrames(1);
                Assert.True(enemy.transform.position.Z < -3.4f, $"{id} went through the wall.");
            }
            Assert.True(enemy.transform.position.Z > -4.5f, $"{id} didn't come as far as the wall.");
            enemy.SetActive(false);
        }
    }

    [Fact]
    public void AWhirlwindHurtsOnlyTheSquad()
    {
        var whirl = BringIdle(EnemyIds.ENEMY_ZOMBIE_PUNK, 6);
        // Both friends stand on the same spot, 0.3 from the enemy, and differ only in their tag.
        // When the first is hurt, the second was just as much within reach.
        HealthHandler[] friends = [.. new[] { "Player", "Untagged" }.Select(tag => new SceneObject("Friend", friend =>
        {
            (friend.tag, friend.transform.position) = (tag, new Vector3(0, 0, -6.3f));
            friend.Add<HealthHandler>(static health => (health.type, health.healthBase) = (HealthType.TYPE_FRIENDLY, 1000));
        }).Get<HealthHandler>()!)];
        RunFrames(1);
        Begin<WhirlwindAIAction>(whirl);
        PlayUntil(friends[0].hasTakenDamage);
        Assert.False(friends[1].hasTakenDamage());
    }

    [Fact]
    public void AWhirlwindSwaysToTheSideInEveryDirection()
    {
        var whirl = BringIdle(EnemyIds.ENEMY_ZOMBIE_PUNK, 6);
        for (int heading = 0; heading < 360; heading += 45)
        {
            prey.transform.position = whirl.transform.position + Headings.ToDirection(heading) * 6;
            // The start is taken before the attack. The dot product with the direction at right
            // angles to the heading leaves out the way towards the prey and measures only the
            // sway.
            var (start, side) = (whirl.transform.position, Headings.ToDirection(heading + 90));
            Begin<WhirlwindAIAction>(whirl);
            RunSeconds(0.6f);
            Assert.Equal(0.35f, Vector3.Dot(whirl.transform.position - start, side), 0.1f);
            Special(whirl).StopAction();
            // The same enemy whirls for all eight headings, so it gets time to recover before the
            // next start.
            RunSeconds(5);
        }
    }

    [Theory]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_FOOTBALLER)]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_PUNK)]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_FIREFIGHTER)]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_TOXIC)]
    public void AnInterruptedSpecialAttackLeavesNothingBehind(EnemyIds id)
    {
        // Three ways to be cut off in the middle of an attack: death, being switched off, and
        // losing the AI.
        foreach (var end in (Action<SceneObject>[])[enemy => enemy.Get<HealthHandler>()!.getHit(new Hit(10000)),
            enemy => enemy.SetActive(false), enemy => enemy.Get<AIController>()!.DisableAI()])
        {
            var enemy = BringIdle(id, 6);
            var marks = enemy.transform.childCount;
            Special(enemy).EvaluateAction();
            Special(enemy).ExecuteAction();
            RunFrames(75);
            enemy.Get<AIController>()!.enabled = true;
            end(enemy);
            Special(enemy).StopAction();

            Assert.False(enemy.Get<Agent>()!.isLed);
            Assert.False(enemy.Get<Animator>()!.GetBool("Stunned") || enemy.Get<Animator>()!.GetBool("Whirlwind"));
            Assert.False(enemy.Get<AIStatusDisplayer>()!.IsStatusActive(AIStatus.SPECIAL_ATTACK));
            // Whatever the attack attached to the enemy must be gone again, so the number of
            // children is back to that from before.
            Assert.Equal(marks, enemy.transform.childCount);
            enemy.SetActive(false);
            // A spawn after switching off may return the same pooled enemy. It has been given no
            // target, so a rating above 0 would mean that something of its former life was kept.
            var again = SpawnerUtils.SpawnEnemy(new Vector3(20, 0, 0), id)!;
            Assert.Equal(0, Special(again).EvaluateAction());
            again.SetActive(false);
        }
    }

    [Fact]
    public void AScreamAlertsEnemiesNearby()
    {
        var screamer = Bring(new Vector3(0, 0, -6), 0, EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE);
        var sleeper = Bring(new Vector3(6, 0, -4), 90);
        var deaf = Bring(new Vector3(0, 0, -30), 180);
        // The hit names the prey as its source, which is how the screamer can tell the others whom
        // to chase.
        screamer.Get<HealthHandler>()!.getHit(new Hit(1) { from = prey });

        RunSeconds(1.8f); // it takes a breath first
        Assert.Null(sleeper.Get<ChaseAIAction>()!.GetTarget());
        PlayUntil(() => sleeper.Get<ChaseAIAction>()!.GetTarget() == prey);
        // Checked as soon as the sleeper has its target. The sleeper is about 6.3 away from the
        // screamer, this one 24.
        Assert.Null(deaf.Get<ChaseAIAction>()!.GetTarget());
    }
}
