/*
 * Tests particles, trails and marks on the ground by running the world for a known time and
 * counting what is left. The expected numbers follow from rate, lifetime and the length of a
 * frame, and ranges leave room for a frame more or less.
 */
namespace Grimsquad.Tests.Drawing;

public sealed class EffectTests : WorldFixture
{
    [Fact]
    public void ABurstStartsAtItsObjectsPositionInTheFirstFrame()
    {
        var emitter = new SceneObject("Burst")
            .Add<ParticleEmitter>(burst => (burst.burst, burst.speed, burst.lifetime, burst.duration) = (5, 0, 0.5f, 0.1f));
        // The object moves only after the emitter was added. The burst has to wait for the first
        // frame, or its particles would be at the origin. Their speed is 0, so they stay where
        // they started.
        emitter.transform.position = new Vector3(3, 0, 0);
        RunFrames(2);
        Assert.Equal(5, emitter.particles.Length);
        foreach (var particle in emitter.particles)
            Assert.Equal(new Vector3(3, 0, 0), particle.position);

        // About 0.33 seconds in, the emitter's 0.1 seconds are over but its particles live for
        // 0.5. At 0.63 they are gone too.
        RunSeconds(0.3f);
        Assert.False(emitter.isPlaying);
        Assert.True(emitter.isAlive);
        RunSeconds(0.3f);
        Assert.False(emitter.isAlive);
    }

    [Fact]
    public void AStoppedEmitterKeepsItsParticles()
    {
        var emitter = new SceneObject("Smoke")
            .Add<ParticleEmitter>(smoke => (smoke.rate, smoke.isLooping, smoke.lifetime, smoke.most) = (60, true, 1, 200));
        RunSeconds(3);
        // 60 a second that live for one second make about 60 at a time, well below the most
        // allowed.
        Assert.InRange(emitter.particles.Length, 55, 62);

        emitter.isEmitting = false;
        RunSeconds(0.5f);
        Assert.InRange(emitter.particles.Length, 25, 35);
        emitter.Emit(3);
        RunSeconds(0.9f);
        // Emit also works while the emitter is stopped. The older particles are now 1.4 seconds
        // old and gone, and the three new ones are 0.9.
        Assert.Equal(3, emitter.particles.Length);
    }

    /// <summary>
    /// Each cycle of 0.05 seconds is worth only half a particle. The fraction has to be carried
    /// into the next cycle, or none would ever appear; two seconds then give about 20.
    /// </summary>
    [Fact]
    public void ALowRateAlsoWorksInShortCycles()
    {
        var emitter = new SceneObject("Smoke")
            .Add<ParticleEmitter>(smoke => (smoke.rate, smoke.isLooping, smoke.duration, smoke.lifetime) = (10, true, 0.05f, 5));
        RunSeconds(2);
        Assert.InRange(emitter.particles.Length, 18, 21);
    }

    [Fact]
    public void ATrailsLengthFollowsItsLifetimeAndItCanBeCleared()
    {
        var trail = new SceneObject("Bullet").Add<TrailRenderer>(trail => trail.lifetime = 0.2f);
        for (int i = 0; i < 60; i++)
        {
            trail.transform.position += new Vector3(0.2f, 0, 0);
            RunFrames(1);
        }
        var end = trail[trail.pointCount - 1].point;
        // A lifetime of 0.2 seconds is 12 frames of 0.2 each, so the oldest point is about 2.4
        // behind. Two frames' worth of movement is allowed either way.
        Assert.Equal(0.2f * 12, Vector3.Distance(trail.transform.position, end), 0.41f);

        trail.Clear();
        RunFrames(1);
        Assert.Equal(1, trail.pointCount);
    }

    [Fact]
    public void TheGroundKeepsTheLatestMarks()
    {
        for (int i = 0; i < Decals.Most + 10; i++)
            Decals.Add(DecalShape.Splat, new Vector3(i, 0, 0), 1, Color.Black);
        var decals = Decals.shown[0];
        // The index counts all marks ever added, not places in the store. The first ten were
        // replaced, so 10 is the oldest that can still be read.
        Assert.Equal(Decals.Most + 10, decals.added);
        Assert.Equal(10, decals[10].position.X);
        Assert.Equal(Decals.Most + 9, decals[decals.added - 1].position.X);
    }

    [Fact]
    public void MarksOnTheGroundFadeAfterAWhile()
    {
        Decals.Add(DecalShape.Splat, default, 1, Color.Black);
        var mark = Decals.shown[0][0];
        RunSeconds(4);
        Assert.Equal(1, Decals.LeftOf(mark));
        RunSeconds(4.5f);
        // After 8.5 seconds the mark is partly faded, and after 12.5 it is gone and covers
        // nothing.
        Assert.InRange(Decals.LeftOf(mark), 0.4f, 0.7f);
        RunSeconds(4);
        Assert.Equal(0, Decals.LeftOf(mark));
        Assert.Equal(0, Decals.CoverAt(default));
    }
}
