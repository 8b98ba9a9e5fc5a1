/*
 * Lets zombies make sounds of one constant level and measures the output, so the loudness divided
 * by that level is the number of voices heard at once. Voices share their limits across the horde,
 * so each test builds its bodies with Horde and then triggers them in turn.
 */
using Grimsquad.Combat;
using Grimsquad.Presentation;
using Grimsquad.Tests.Audio;

namespace Grimsquad.Tests.Presentation;

/// <summary>Tests how the voices of a horde take turns. All of them are equally loud.</summary>
public sealed class HordeVoiceTests : WorldFixture
{
    private const float One = 0.05f;

    private readonly Ears _ears = new();

    public override void Dispose()
    {
        base.Dispose();
        _ears.Dispose();
    }

    [Fact]
    public void AtMostThreeEnemiesAreHeardRisingAtOnce()
    {
        var horde = Horde(10, (body, voice) => (voice.Spawn, voice.MinimumSpawnSoundGap) = (SteadySound.On(body, One, 0.15f), 0.03f));
        foreach (var voice in horde)
        {
            // The calls are 0.05 seconds apart, more than the gap of 0.03, so the gap silences
            // nobody and the limit of three is what counts.
            voice.PlaySpawnSound();
            _ears.Listen(0.05f);
        }
        Assert.Equal(3 * One, _ears.loudest, 0.01f);

        // Destroyed enemies must release their places, too.
        foreach (var voice in horde)
            SceneObject.Destroy(voice.sceneObject);
        _ears.Listen(0.5f);
        Assert.Equal(0, _ears.left);
        // If the dead still held the three places, this newcomer would be silent.
        Horde(1, (body, voice) => voice.Spawn = SteadySound.On(body, One))[0].PlaySpawnSound();
        _ears.Listen();
        Assert.Equal(One, _ears.left, 0.005f);
    }

    [Fact]
    public void OnlySomeEnemiesShoutWhenACrowdSeesThePlayer()
    {
        // Each shout lasts 0.3 seconds and the gap is 0.4, so no two may overlap and the peak is
        // one voice.
        var horde = Horde(40, (body, voice) => (voice.Attack, voice.MinimumAttackSoundGap) = (SteadySound.On(body, One, 0.3f), 0.4f));
        foreach (var voice in horde)
            voice.OnPlayerInRangeSetAction(true);
        _ears.Listen(6);
        Assert.Equal(One, _ears.loudest, 0.005f);
    }

    /// <summary>
    /// Two hits give two sounds. With a probability of 1 each also gets an answer, which makes
    /// four, and none cuts off another.
    /// </summary>
    [Theory]
    [InlineData(0, 2)]
    [InlineData(1, 4)]
    public void EachHitIsHeardAndSomeAreAnswered(float probability, int sounds)
    {
        var voice = Horde(1, (body, voice) =>
            (voice.BulletHit, voice.BulletHitAddon, voice.BulletHitAddonProbability) =
                (SteadySound.On(body, One), SteadySound.On(body, One), probability))[0];
        voice.PlayBulletHitSound();
        voice.PlayBulletHitSound();
        _ears.Listen();
        Assert.Equal(sounds * One, _ears.left, 0.005f);
    }

    [Fact]
    public void TwoVariantsOfASoundAlternate()
    {
        // No variant has been played yet. Each call stores its choice here, and with two variants,
        // avoiding the last one means strict alternation.
        int last = -1;
        List<int> order = [.. Enumerable.Range(0, 6).Select(_ => AudioSourceAndClips.RandomizeNextSound(2, ref last))];
        Assert.All(order.Zip(order.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
    }

    /// <summary>
    /// Builds the whole list at once, so all bodies exist and are configured before the first voice
    /// is used.
    /// </summary>
    private static List<ZombieAudioHandler> Horde(int count, Action<SceneObject, ZombieAudioHandler> configure) =>
        [.. Enumerable.Range(0, count).Select(_ =>
        {
            var body = new SceneObject("Zombie");
            return body.Add<ZombieAudioHandler>(voice => configure(body, voice));
        })];
}
