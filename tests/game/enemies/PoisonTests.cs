/*
 * Checks the damage that toxic clouds do to the fixture's prey, and the spit of the toxic zombie.
 * Clouds come from the object pool and are placed by shares of their own radius, so the tests hold
 * if that radius changes. Calling OnDeath on a cloud's handler makes it burst. Simulated time then
 * passes, and the tests compare the prey's health or see which clouds are still active.
 */
using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Tests.Enemies;

/// <summary>Tests poison, and the enemies that spit it.</summary>
public sealed class PoisonTests : HordeFixture
{
    /// <summary>
    /// The first two cases differ in frame rate alone and must give the same 15 a second. The
    /// others stand halfway out, where about 10.6 is left, and just past the edge, where nothing
    /// is.
    /// </summary>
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
        // A fifth of a second passes before the measurement, such as 6 frames at a rate of 30, so
        // the start of the effect stays out of the average over the next four seconds.
        RunFrames(rate / 5, 1f / rate);
        float health = preyHealth.getHealth();

        RunFrames(rate * 4, 1f / rate);

        Assert.Equal(expected * game.getDamageDifficultyMultiplier(), (health - preyHealth.getHealth()) / 4, 0.5f);
    }

    /// <param name="share">The distance as a share of the burst cloud's radius.</param>
    [Theory]
    [InlineData(0.5f, true)]
    [InlineData(1.1f, false)]
    public void ABurstOfPoisonHurtsOnlyWithinItsCloud(float share, bool hurts)
    {
        var cloud = PoolConfig.Take(PoolIds.POOLED_TOXIC_AURA)!;
        var poison = cloud.Get<ToxicAuraHandler>()!;
        // A burst reaches farther or less far than the lasting cloud by the factor blowUpScale, so
        // the share is taken of the product.
        cloud.transform.position = new Vector3(share * poison.toxicAuraRadius * poison.blowUpScale, 0, 0);
        poison.OnDeath(null);
        Assert.Equal(hurts, preyHealth.hasTakenDamage());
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
            // The handler must leave before it bursts the second cloud. That burst hits the prey
            // too and would otherwise call the handler again from within itself.
            preyHealth.onHitAction -= SetOff;
            second.Get<ToxicAuraHandler>()!.OnDeath(null);
        }
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(9, true)]
    public void ABurstOfPoisonDispersesOnlyTheOldCloudsThatItReaches(float distance, bool stays)
    {
        var (old, late) = (PoolConfig.Take(PoolIds.POOLED_TOXIC_AURA)!, PoolConfig.Take(PoolIds.POOLED_TOXIC_AURA)!);
        late.transform.position = new Vector3(distance, 0, 0);
        old.Get<ToxicAuraHandler>()!.OnDeath(null);
        // The pause makes the first cloud older than the second. The second burst then removes it
        // from 1 away but not from 9 away, while its own cloud stays active in both cases.
        RunSeconds(0.5f);

        late.Get<ToxicAuraHandler>()!.OnDeath(null);
        RunSeconds(1);

        Assert.Equal((stays, true), (old.activeInHierarchy, late.activeInHierarchy));
    }

    [Fact]
    public void EachBearerHasItsCloudUntilItDies()
    {
        var clouds = new ToxicAuraHandler[4];
        for (int i = 0; i < clouds.Length; i++)
        {
            clouds[i] = PoolConfig.Take(PoolIds.POOLED_TOXIC_AURA)!.Get<ToxicAuraHandler>()!;
            // The clouds stand at -13, -4, 5 and 14. Their spacing of 9 is one that a burst does
            // not bridge, so the first can disperse no other.
            clouds[i].transform.position = new Vector3(9 * i - 13, 0, 0);
        }
        clouds[0].OnDeath(null);
        RunSeconds(10);
        Assert.Equal([false, true, true, true], clouds.Select(static cloud => cloud.sceneObject.activeInHierarchy));
        // A scale of 1 shows that the clouds that did not burst have not grown either.
        Assert.All(clouds[1..], static cloud => Assert.Equal(1, cloud.transform.localScale.X));
    }

    [Fact]
    public void AToxicZombieSpitsAheadAndLeavesPoison()
    {
        var spitter = BringIdle(EnemyIds.ENEMY_ZOMBIE_TOXIC, 7);
        var spit = spitter.Get<ToxicZombieSpitAIAction>()!;
        PlayUntil(() => spit.EvaluateAction() > 0);
        // Facing 45 degrees away and standing at 3 instead of 7 are tried one at a time, each from
        // a state in which spitting was possible, so each alone must bring the score to 0.
        spitter.transform.heading = 45;
        Assert.Equal(0, spit.EvaluateAction());
        spitter.transform.heading = 0;
        spitter.transform.position = new Vector3(0, 0, -3);
        Assert.Equal(0, spit.EvaluateAction());
        spitter.transform.position = new Vector3(0, 0, -7);

        float health = preyHealth.getHealth();
        spit.EvaluateAction();
        spit.ExecuteAction();
        // The spit needs time to arrive: no harm after a quarter of a second, then a loss of 14 to
        // 40 within the next one and a half.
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
        // The claws are enabled and the zombie brought close only when the spit has been going on
        // for half a second, so the attack has to begin in the midst of it.
        claws.enabled = true;
        spitter.transform.position = new Vector3(0, 0, -1);
        RunFrames(2);
        Assert.True(claws.IsAttacking());
    }
}
