using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Lets lightning strike around the player about every ten seconds while its object is active.</summary>
public sealed class RandomThunderbolts : Component
{
    /// <summary>The farthest that it strikes from the player, in metres.</summary>
    private const float Reach = 8;

    [SetOutside] public PoolIds thunderboltId = PoolIds.POOLED_THUNDERBOLT;

    protected override void OnEnable() => StartRoutine(Strike());

    private IEnumerator<Wait?> Strike()
    {
        while (true)
        {
            yield return Wait.Seconds(Chance.Sparkle.Range(8f, 12f));
            if (Fight.leader is not { } player || PoolConfig.Take(thunderboltId) is not { } bolt)
                continue;
            var aside = Chance.Sparkle.insideDisc * Reach;
            bolt.transform.position = player.transform.position + new Vector3(aside.X, 0, aside.Y);
        }
    }
}
