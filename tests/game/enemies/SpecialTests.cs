using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Tests.Enemies;

/// <summary>Tests special attacks, and that they leave nothing behind in pooled enemies.</summary>
public sealed class SpecialTests : HordeTest
{
    [Theory]
    [InlineData(1.9f, false)]
    [InlineData(2.1f, true)]
    [InlineData(7.9f, true)]
    [InlineData(8.1f, false)]
    public void AChargeNeedsSomeDistance(float gap, bool isWorthIt)
    {
        var charger = BringIdle(EnemyIds.ENEMY_ZOMBIE_FOOTBALLER, 0);
        float radius = charger.Get<Collider>()!.bounds.size.Z / 2;
        charger.transform.position = new Vector3(0, 0, -gap - radius);
        charger.Get<ChaseAIAction>()!.SetTarget(prey);

        Assert.Equal(isWorthIt ? 0.75f : 0, charger.Get<ChargeAIAction>()!.EvaluateAction());
    }

    [Fact]
    public void AnEnemyInTheWayDoesNotPreventACharge()
    {
        var charger = BringIdle(EnemyIds.ENEMY_ZOMBIE_FOOTBALLER, 6);
        Bring(new Vector3(0, 0, -3), 0).Get<AIController>()!.enabled = false;
        Assert.Equal(0.75f, charger.Get<ChargeAIAction>()!.EvaluateAction());
    }

    [Theory]
    [InlineData(30)]
    [InlineData(144)]
    public void AChargeHitsOnceAndLeavesTheEnemyDazed(int rate)
    {
        var charger = BringIdle(EnemyIds.ENEMY_ZOMBIE_FOOTBALLER, 6);
        var charge = Begin<ChargeAIAction>(charger);
        float health = preyHealth.getHealth();

        RunFrames((int)(0.6f * rate), 1f / rate);
        Assert.Equal(6, DistanceToPrey(charger), 0.01f); // it paws the ground
        RunFrames((int)(1.2f * rate), 1f / rate);

        Assert.Equal(health - charge.ChargeDamage * game.getDamageDifficultyMultiplier(), preyHealth.getHealth(), 0.01f);
        Assert.Equal("stunned", charger.Get<Animator>()!.currentState);
        Assert.InRange(DistanceToPrey(charger), 0.6f, 1.3f);
    }

    [Fact]
    public void TheArrowsOfAChargeAreShownForASecond()
    {
        var charger = BringIdle(EnemyIds.ENEMY_ZOMBIE_FOOTBALLER, 7);
        var arrows = Begin<ChargeAIAction>(charger).PreChargePartileToEnable!;
        var place = arrows.transform.position;
        RunSeconds(0.9f);
        Assert.True(DistanceToPrey(charger) < 6.9f);
        Assert.True(arrows.IsActive);
        Assert.Equal(0, Vector3.Distance(place, arrows.transform.position), 0.001f);
        RunSeconds(0.2f);
        Assert.False(arrows.IsActive);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AGiantLandsWhereItsRingWarned(bool stepsAside)
    {
        var giant = Bring(new Vector3(0, 0, -7), 0, mode: EnemyMode.Elite);
        RunFrames(1);
        giant.Get<ChaseAIAction>()!.SetTarget(prey);
        RunSeconds(1.3f); // it faces the player first
        var ring = Scenes.Find("Landing place")!;
        Assert.True(ring.activeSelf);
        Assert.Equal(0, Vector3.Distance(prey.transform.position, ring.transform.position), 0.3f);
        if (stepsAside)
            prey.transform.position += new Vector3(4.5f, 0, 0);
        float highest = 0;
        for (int i = 0; i < 90; i++)
        {
            RunFrames(1);
            highest = MathF.Max(highest, giant.transform.position.Y);
        }
        Assert.InRange(highest, 3, 4.5f);
        Assert.Equal(0, Vector3.Distance(ring.transform.position, giant.transform.position), 0.1f);
        Assert.Equal(stepsAside, !preyHealth.hasTakenDamage());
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
        preyHealth.setMaxHealth(100000);
        int leaps = 0;
        bool[] wereUp = [false, false];
        for (int i = 0; i < 1200; i++)
        {
            RunFrames(1);
            bool[] areUp = Array.ConvertAll(giants, static giant => giant.Get<LeapAIAction>()!.warned > 0);
            Assert.NotEqual([true, true], areUp);
            for (int one = 0; one < 2; one++)
            {
                if (!areUp[one] || wereUp[one])
                    continue;
                leaps++;
                Assert.True(PictureEdge.Encloses(prey.transform.position, giants[one].transform.position, 0));
            }
            wereUp = areUp;
        }
        Assert.InRange(leaps, 4, 8);
    }

    /// <summary>
    /// With the shipped settings, a giant takes full damage only after a leap that missed the player, even if a squad-mate was hit.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AGiantThatMissesItsLeapTakesFullDamage(bool stepsAside)
    {
        var giant = Bring(new Vector3(0, 0, -7), 0, mode: EnemyMode.Elite);
        var mate = new SceneObject("Mate", static mate =>
        {
            mate.transform.position = new Vector3(0.8f, 0, 0);
            mate.Add<CapsuleCollider>(static body => (body.center, body.radius, body.height) = (new Vector3(0, 0.9f, 0), 0.35f, 1.8f));
            mate.Add<HealthHandler>(static health => (health.type, health.healthBase) = (HealthType.TYPE_FRIENDLY, 1000));
            mate.Add<AttackTarget>();
        });
        RunFrames(1);
        giant.Get<ChaseAIAction>()!.SetTarget(prey);
        var (leap, fury, health) = (giant.Get<LeapAIAction>()!, giant.Get<Fury>()!, giant.Get<HealthHandler>()!);
        Assert.InRange(LossByAHit(), 0.1f, 0.5f);
        RunUntilSoon(() => leap.warned > 0.5f);
        if (stepsAside)
            prey.transform.position += new Vector3(4.5f, 0, 0);
        RunUntilSoon(() => leap.warned == 0);
        RunFrames(1);
        Assert.True(mate.Get<HealthHandler>()!.hasTakenDamage());
        Assert.Equal(stepsAside, fury.isOpen);
        Assert.Equal(stepsAside, LossByAHit() > 1);
        Assert.Equal(stepsAside, !preyHealth.hasTakenDamage());
        LevelInfo.Instance!.KillAllEnemiesInRangeByObjectiveExplosion(giant.transform.position, 2); // no enemy survives this
        Assert.True(health.isDead());

        float LossByAHit()
        {
            float before = health.getHealth();
            health.getHit(new Hit(1) { from = prey });
            return before - health.getHealth();
        }
    }

    [Fact]
    public void OtherEnemiesKeepAwayFromAFightingGiant()
    {
        var giant = Bring(new Vector3(0, 0, -4), 0, mode: EnemyMode.Elite);
        SceneObject[] others = [Bring(new Vector3(2, 0, -4), 0), Bring(new Vector3(0, 0, 9), 180)];
        RunFrames(1);
        foreach (var one in others.Append(giant))
            one.Get<ChaseAIAction>()!.SetTarget(prey);
        RunSeconds(3); // without the giant, both would have reached the player by now
        RunUntilSoon(() => others.All(one => DistanceToPrey(one) > 4) && DistanceToPrey(giant) < 2);

        giant.Get<HealthHandler>()!.getHit(new Hit(100000) { from = prey });
        foreach (var one in others)
            one.Get<ChaseAIAction>()!.SetTarget(prey);
        RunUntilSoon(() => others.All(one => DistanceToPrey(one) < 2));
    }

    [Fact]
    public void AnEnemyThatIsPushedMissesItsBlowButNotForever()
    {
        var claws = Bring(new Vector3(0, 0, -1), 0).Get<AIAttackHandler>()!;
        claws.SetTarget(prey);
        RunUntilSoon(claws.IsAttacking);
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
    public void AGiantThatDiesInTheAirFallsAndForgetsToLeap()
    {
        var giant = Bring(new Vector3(0, 0, -7), 0, mode: EnemyMode.Elite);
        RunFrames(1);
        giant.Get<ChaseAIAction>()!.SetTarget(prey);
        for (int i = 0; i < 300 && giant.transform.position.Y < 2; i++)
            RunFrames(1);
        Assert.True(giant.transform.position.Y >= 2);
        giant.Get<HealthHandler>()!.getHit(new Hit(100000));
        RunFrames(2);
        Assert.Null(giant.Get<LeapAIAction>());
        Assert.Equal(0, giant.transform.position.Y);
        List<Corpse> bodies = [];
        Scenes.FindAll(bodies);
        Assert.Equal(0, Assert.Single(bodies).transform.position.Y, 0.01f);
        RunSeconds(0.5f);
        Assert.Equal(1, bodies[0].figure.pallor);
    }

    /// <summary>Includes enemies that have a special attack.</summary>
    [Theory]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_PLAIN)]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_PUNK)]
    public void OneSalvoCannotKillAGiant(EnemyIds id)
    {
        Set("""{ "Giants": { "GuardedDamageMultiplier": 1, "OpenDamageMultiplier": 1 } }""");
        var giant = Bring(new Vector3(0, 0, -7), 0, id, EnemyMode.Elite);
        RunFrames(1);
        giant.Get<ChaseAIAction>()!.SetTarget(prey);
        var (health, fury) = (giant.Get<HealthHandler>()!, giant.Get<Fury>()!);
        float most = health.getMaxHealth();
        for (int third = 2; third > 0; third--)
        {
            Hit(0.9f);
            float left = health.getHealthPercentage();
            Assert.Equal(third / 3f, left, 0.02f);
            Assert.True(fury.isFurious);
            Hit(0.1f);
            Assert.Equal(left - 0.01f, health.getHealthPercentage(), 0.001f);
            int leaps = 0;
            for (bool isUp = false; fury.isFurious; isUp = giant.transform.position.Y > 1)
            {
                RunFrames(1);
                Assert.Equal(giant.Get<LeapAIAction>()!.isOpen, fury.isOpen); // the sign to strike never shows during the next warning
                if (isUp || giant.transform.position.Y <= 1)
                    continue;
                leaps++;
                prey.transform.position = new Vector3(leaps % 2 * 6, 0, 0); // the player steps out of the ring
            }
            Assert.Equal(2, leaps);
        }
        Hit(0.5f);
        Assert.True(health.isDead());

        void Hit(float share) => health.getHit(new Hit(most * share) { from = prey });
    }

    [Fact]
    public void AChargeAndAWhirlEndAtAWall()
    {
        // Low enough to look over
        Navigation.Bake([new Block(new Vector3(0, -0.5f, 0), new Vector3(200, 1, 200)),
            new Block(new Vector3(0, 0.5f, -3), new Vector3(20, 1, 1))]);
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
        HealthHandler[] friends = [.. new[] { "Player", "Untagged" }.Select(tag => new SceneObject("Friend", friend =>
        {
            (friend.tag, friend.transform.position) = (tag, new Vector3(0, 0, -6.3f));
            friend.Add<HealthHandler>(static health => (health.type, health.healthBase) = (HealthType.TYPE_FRIENDLY, 1000));
        }).Get<HealthHandler>()!)];
        RunFrames(1);
        Begin<WhirlwindAIAction>(whirl);
        RunSeconds(0.5f);
        Assert.Equal([true, false], friends.Select(static friend => friend.hasTakenDamage()));
    }

    [Theory]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_FOOTBALLER)]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_PUNK)]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_FIREFIGHTER)]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_TOXIC)]
    public void AnInterruptedSpecialAttackLeavesNothingBehind(EnemyIds id)
    {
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
            Assert.Equal(marks, enemy.transform.childCount);
            enemy.SetActive(false);
            var again = SpawnerUtils.SpawnEnemy(new Vector3(20, 0, 0), id)!;
            Assert.Equal(0, Special(again).EvaluateAction());
            again.SetActive(false);
        }
    }

    [Theory]
    [InlineData(30, 0, 15)]
    [InlineData(144, 0, 15)]
    [InlineData(60, 0.5f, 10.6f)]
    [InlineData(60, 1.01f, 0)]
    public void PoisonHurtsEachSecondAndMoreUpClose(int rate, float share, float expected)
    {
        var cloud = PoolConfig.Take(PoolIds.POOLED_TOXIC_AURA)!;
        var poison = cloud.Get<ToxicAuraHandler>()!;
        poison.damagePerSecond = 15;
        cloud.transform.position = new Vector3(share * poison.toxicAuraRadius, 0, 0);
        RunFrames(rate / 5, 1f / rate);
        float health = preyHealth.getHealth();

        RunFrames(rate * 4, 1f / rate);

        Assert.Equal(expected * game.getDamageDifficultyMultiplier(), (health - preyHealth.getHealth()) / 4, 0.5f);
    }

    [Fact]
    public void ABurstOfPoisonCanSetOffAnother()
    {
        var (first, second) = (PoolConfig.Take(PoolIds.POOLED_TOXIC_AURA)!, PoolConfig.Take(PoolIds.POOLED_TOXIC_AURA)!);
        preyHealth.onHitAction += SetOff;
        float health = preyHealth.getHealth();

        first.Get<ToxicAuraHandler>()!.OnDeath(null);

        Assert.Equal(health - 2 * first.Get<ToxicAuraHandler>()!.blowUpDamage, preyHealth.getHealth());

        void SetOff(SceneObject? attacker, ref float damage)
        {
            preyHealth.onHitAction -= SetOff;
            second.Get<ToxicAuraHandler>()!.OnDeath(null);
        }
    }

    [Fact]
    public void AToxicZombieSpitsAheadAndLeavesPoison()
    {
        var spitter = BringIdle(EnemyIds.ENEMY_ZOMBIE_TOXIC, 7);
        var spit = spitter.Get<ToxicZombieSpitAIAction>()!;
        RunSeconds(6);
        Assert.Equal(0.85f, spit.EvaluateAction());
        spitter.transform.heading = 45;
        Assert.Equal(0, spit.EvaluateAction());
        spitter.transform.heading = 0;
        spitter.transform.position = new Vector3(0, 0, -3);
        Assert.Equal(0, spit.EvaluateAction());
        spitter.transform.position = new Vector3(0, 0, -7);

        float health = preyHealth.getHealth();
        spit.EvaluateAction();
        spit.ExecuteAction();
        RunSeconds(0.25f);
        Assert.Equal(health, preyHealth.getHealth());
        RunSeconds(1.5f);

        Assert.InRange(health - preyHealth.getHealth(), 14, 40);
    }

    [Fact]
    public void ASpittingZombieStrikesAPlayerInReach()
    {
        var spitter = BringIdle(EnemyIds.ENEMY_ZOMBIE_TOXIC, 7);
        var claws = spitter.Get<AIAttackHandler>()!;
        claws.SetTarget(prey);
        Begin<ToxicZombieSpitAIAction>(spitter);
        RunSeconds(0.5f);
        claws.enabled = true;
        spitter.transform.position = new Vector3(0, 0, -1);
        RunFrames(2);
        Assert.True(claws.IsAttacking());
    }

    [Fact]
    public void AScreamAlertsEnemiesNearby()
    {
        var screamer = Bring(new Vector3(0, 0, -6), 0, EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE);
        var sleeper = Bring(new Vector3(6, 0, -4), 90);
        var deaf = Bring(new Vector3(0, 0, -30), 180);
        screamer.Get<HealthHandler>()!.getHit(new Hit(1) { from = prey });

        RunSeconds(1.8f);
        Assert.Null(sleeper.Get<ChaseAIAction>()!.GetTarget());
        RunSeconds(0.6f);

        Assert.Equal(prey, sleeper.Get<ChaseAIAction>()!.GetTarget());
        Assert.Null(deaf.Get<ChaseAIAction>()!.GetTarget());
    }

    [Fact]
    public void AGiantsSignHasTheUsualSize()
    {
        var giant = Bring(new Vector3(0, 0, -20), 0, mode: EnemyMode.Elite);
        var signs = giant.Get<AIStatusDisplayer>()!;
        signs.SetStatus(AIStatus.CHASE, 2);
        RunSeconds(1);
        Assert.True(giant.transform.scale.Y > 1.2f);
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
        RunSeconds(0.8f);
        Assert.True(IsShown(AIStatus.SPECIAL_ATTACK) && !IsShown(AIStatus.ATTENTION));

        RunSeconds(0.8f);
        Assert.True(!IsShown(AIStatus.SPECIAL_ATTACK) && IsShown(AIStatus.ATTENTION));
    }

    /// <summary>Spawns an enemy that faces the victim and can attack at once, but does nothing by itself.</summary>
    private SceneObject BringIdle(EnemyIds id, float distance)
    {
        var enemy = Bring(new Vector3(0, 0, -distance), 0, id);
        enemy.Get<AIController>()!.enabled = false;
        enemy.Get<AIAttackHandler>()!.enabled = false;
        RunSeconds(12);
        enemy.transform.position = new Vector3(0, 0, -distance);
        enemy.transform.heading = 0;
        enemy.Get<ChaseAIAction>()!.SetTarget(prey);
        return enemy;
    }

    private static SpecialAIAction Special(SceneObject enemy) => enemy.Get<SpecialAIAction>()!;

    private static T Begin<T>(SceneObject enemy) where T : SpecialAIAction
    {
        var action = enemy.Get<T>()!;
        Assert.True(action.EvaluateAction() > 0);
        action.ExecuteAction();
        return action;
    }
}
