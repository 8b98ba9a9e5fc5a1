/*
 * Checks dangers of the ground against the world that HordeFixture has set up. A test puts the
 * prey at a chosen distance, brings a danger in from a pool, a template or by hand, and lets
 * simulated time run. It then reads the outcome from health, from the active state of the pooled
 * object or from particle positions. The last test is apart from this: it asks SpawnerUtils for
 * places and measures them.
 */
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Enemies;

namespace Grimsquad.Tests.Enemies;

/// <summary>Tests bombs, gas pipes and other dangers of the ground.</summary>
public sealed class HazardTests : HordeFixture
{
    /// <summary>
    /// The thing starts one metre above its own target, so it drops straight down onto the place.
    /// The pool must have something to give, as an empty one would end the test here.
    /// </summary>
    private static SceneObject Throw(PoolIds what, Vector3 place, float damage)
    {
        var bomb = PoolConfig.Take(what)!;
        bomb.transform.position = place + new Vector3(0, 1, 0);
        bomb.Get<BulletHandler>()!.init(10, 0, new Hit(damage));
        bomb.Get<BulletHandler>()!.setTarget(place);
        return bomb;
    }

    [Fact]
    public void AShotBombHurtsZombiesTwiceAsMuchAsTheSquad()
    {
        // The health is far above the expected loss of 2 * 20 = 40, so the zombie survives with
        // exactly 460 and the factor can be read.
        const int Damage = 20, ZombieHealth = 500;
        PoolConfig.Prepare(PoolIds.POOLED_BOMBER_BOMB);
        prey.transform.position = new(3, 0, 0);
        var near = Bring(new(1, 0, 1), 0).Get<HealthHandler>()!;
        near.setMaxHealth(ZombieHealth);
        var bomb = Throw(PoolIds.POOLED_BOMBER_BOMB, new(1.5f, 0, 0), Damage);
        // Long enough for the bomb to drop, yet it must not have gone off by itself, or the shot
        // would prove nothing.
        RunSeconds(0.3f);
        Assert.True(bomb.activeSelf);

        // A shot flies higher than the bomb lies.
        var bullet = new SceneObject("Shot", shot =>
        {
            (shot.tag, shot.layer, shot.transform.localPosition) = ("Bullet", Layers.Bullet, new(1.5f, 1.1f, -4));
            shot.Add<SphereCollider>(static sphere => (sphere.radius, sphere.isTrigger) = (0.08f, true));
            shot.Add<Body>(static body => body.isKinematic = true);
            shot.Add<LinearMovementHandler>();
            shot.Add<PlayerBulletHandler>(static hit => hit.type = HealthType.TYPE_FRIENDLY).EndAtFirstHit();
        }).Get<BulletHandler>()!;
        // The shot's own 100 must not show up in the results: the prey loses 20 and the zombie 40,
        // both from the blast.
        bullet.init(30, 1, new Hit(100) { from = prey, weapon = WeaponIds.ASSAULT_RIFLE });
        bullet.setTarget(new Vector3(1.5f, 1.1f, 4));
        bullet.MaxRange = 8;
        PlayUntil(() => !bomb.activeSelf);
        Assert.Equal(PreyHealth - Damage, preyHealth.getHealth());
        Assert.Equal(ZombieHealth - 2 * Damage, near.getHealth());

        // The next bomb from the pool has full health again.
        while (PoolConfig.Take(PoolIds.POOLED_BOMBER_BOMB) is { } next && next != bomb) { }
        // A bomb that kept its spent health would go off again within these frames. If the pool
        // ran dry before this bomb came round, it would still be inactive and the check would fail
        // too.
        RunFrames(3);
        Assert.True(bomb.activeSelf);
    }

    [Theory]
    [InlineData(PoolIds.POOLED_BRICK_BULLET, 0.7f, true)]
    [InlineData(PoolIds.POOLED_BRICK_BULLET, 1.5f, false)]
    [InlineData(PoolIds.POOLED_MOLOTOV_BOTTLE, 1.5f, true)]
    [InlineData(PoolIds.POOLED_MOLOTOV_BOTTLE, 3, false)]
    public void AThrownThingFliesOverPeopleInFrontOfItsMark(PoolIds thing, float inFront, bool isHit)
    {
        PoolConfig.Prepare(thing);
        prey.transform.position = new(-inFront, 0, 0);
        var thrown = PoolConfig.Take(thing)!;
        thrown.transform.position = new(-6, 1, 0);
        var flight = thrown.Get<BulletHandler>()!;
        flight.init(6, 0, new Hit(10));
        // The mark is 6 m from the start, so the flight may go half a metre past it before it
        // ends.
        flight.MaxRange = 6.5f;
        flight.setTarget(new Vector3(0, 1, 0));
        PlayUntil(() => !thrown.activeSelf);
        Assert.Equal(isHit, preyHealth.hasTakenDamage());
    }

    [Fact]
    public void AFirebombBurnsOnTheGroundAndNotBesideIt()
    {
        const float Edge = 5;
        Navigation.Bake([new Block(new(0, -0.5f, 0), new(2 * Edge, 1, 2 * Edge))]);
        var fire = PoolConfig.Take(PoolIds.POOLED_BURNING_AREA)!;
        // The floor reaches from -5 to 5 with its top at height 0, so the fire hangs 1 m above its
        // very edge.
        fire.transform.position = new(Edge, 1, 0);
        RunSeconds(1);
        List<ParticleEmitter> emitters = [];
        fire.GetAllInChildren(emitters);
        var flames = emitters.SelectMany(static emitter => emitter.particles.ToArray()).Select(static flame => flame.position).ToArray();
        // The lower bound matters for the next check, which would pass without any flames.
        Assert.InRange(flames.Length, 20, 200);
        Assert.All(flames, static flame => Assert.True(flame.X < Edge + 0.6f));
        Assert.InRange(flames.Min(static flame => flame.Y), 0, 0.3f);
    }

    [Fact]
    public void AGasPipeFlaresUpRegularlyUntilItIsDestroyed()
    {
        prey.transform.position = new(1.5f, 0, 0);
        var pipe = TornPipe.Template.Create();
        float most = WeaponConfig.getSpecs(WeaponIds.GAS_JET)!.damage * GameData.Instance.getDamageDifficultyMultiplier();
        RunSeconds(2);
        // Two seconds must cost about one full dose. With a dose of 40, the health may lie between
        // 958 and 962.
        Assert.Equal(PreyHealth - most, preyHealth.getHealth(), most * 0.05f);
        pipe.Get<HealthHandler>()!.getHit(new Hit(1000) { from = prey });
        // Read after the destruction, so harm done at that moment does not count as a later flare.
        float left = preyHealth.getHealth();
        RunSeconds(4);
        Assert.Equal(left, preyHealth.getHealth());
    }

    [Fact]
    public void EnemiesAppearInARingAroundTheirSpawnerAndOutOfSight()
    {
        // The spawner stands first on the player himself, then 60 m beside him, where the picture
        // should not limit the ring.
        foreach (float away in (float[])[0, 60])
        {
            var center = prey.transform.position + new Vector3(away, 0, 0);
            var places = SpawnerUtils.GetUnseenSpawns(prey.transform.position, center, 15, 1);
            Assert.NotEmpty(places);
            Assert.All(places, place => Assert.InRange(Vector3.Distance(center, place), 9, 19));
            Assert.All(places, place => Assert.False(PictureEdge.Encloses(prey.transform.position, place)));
        }
        // A ring this narrow around the player lies within the picture, so no place may remain.
        Assert.Empty(SpawnerUtils.GetUnseenSpawns(prey.transform.position, prey.transform.position, 5, 1));
    }
}
