namespace Grimsquad.Missions;

/// <summary>Lets lightning strike near the player about every ten seconds while its object is active.</summary>
public sealed class RandomThunderbolts : Component
{
    /// <summary>Its distance from the player in metres, so that lightning never seems to hit him.</summary>
    private const float Nearest = 4, Farthest = 8;

    public PoolIds thunderboltId = PoolIds.POOLED_THUNDERBOLT;

    protected override void OnEnable() => StartRoutine(Strike());

    private IEnumerator<Wait?> Strike()
    {
        while (true)
        {
            yield return Wait.Seconds(Chance.Sparkle.Range(8f, 12f));
            if (LevelController.Instance?.player is not { } player || PoolConfig.Take(thunderboltId) is not { } bolt)
                continue;
            bolt.transform.position = player.transform.position
                + Headings.ToDirection(Chance.Sparkle.Range(0f, 360))
                    * MathF.Sqrt(Chance.Sparkle.Range(Nearest * Nearest, Farthest * Farthest));
        }
    }
}
