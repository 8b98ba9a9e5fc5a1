/*
 * Checks that the volume of the murmur grows with the number of enemies around the player and
 * falls to 0 when he is far away. Surround adds to the crowd already there, so the three steps
 * test 3, 12 and 32 enemies.
 */
using Grimsquad.Combat;

namespace Grimsquad.Tests.Combat;

/// <summary>Tests the murmur of a crowd by the volume of its source.</summary>
public sealed class HordeMurmurTests : CombatFixture
{
    [Fact]
    public void TheMurmurFollowsHowManyEnemiesAreNear()
    {
        level.player = new SceneObject("Player");
        var murmur = new SceneObject("Murmur").Add<AudioSource>(static source => source.volume = 0);
        murmur.sceneObject.Add<HordeMurmur>(horde => horde.source = murmur);
        Surround(3);
        Assert.Equal(0, murmur.volume);

        Surround(9);
        float ofSome = murmur.volume;
        Surround(20);
        Assert.InRange(ofSome, 0.3f, 0.8f);
        Assert.Equal(1, murmur.volume, 0.02f);

        level.player.transform.position = new Vector3(200, 0, 0);
        PlayUntil(() => murmur.volume == 0);
    }

    private void Surround(int count)
    {
        for (int i = 0; i < count; i++)
            Actor(new Vector3(i % 8, 0, 5 + i / 8));
        // Gives the volume time to settle before it is read.
        RunSeconds(3);
    }
}
