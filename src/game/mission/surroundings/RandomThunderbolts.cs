using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Lets lightning strike behind the fight about every ten seconds while its object is active.</summary>
public sealed class RandomThunderbolts : Component
{
    /// <summary>Headings that lead to the upper edge of the picture, where lightning doesn't look like an attack.</summary>
    private const float Leftmost = 5, Rightmost = 85;

    /// <summary>Its distance from the player, as a share of that of the picture's edge.</summary>
    private const float Distance = 0.85f;

    [SetOutside] public PoolIds thunderboltId = PoolIds.POOLED_THUNDERBOLT;

    protected override void OnEnable() => StartRoutine(Strike());

    private IEnumerator<Wait?> Strike()
    {
        while (true)
        {
            yield return Wait.Seconds(Chance.Sparkle.Range(8f, 12f));
            if (Fight.leader is not { } player || PoolConfig.Take(thunderboltId) is not { } bolt)
                continue;
            float heading = Chance.Sparkle.Range(Leftmost, Rightmost);
            bolt.transform.position = player.transform.position + Headings.ToDirection(heading) * (Distance * PictureEdge.At(heading));
        }
    }
}
