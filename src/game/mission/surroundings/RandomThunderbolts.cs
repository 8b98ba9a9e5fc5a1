namespace Grimsquad.Missions;

/// <summary>Lets lightning strike near the player every ten seconds or so, for as long as its object is on.</summary>
public sealed class RandomThunderbolts : Component
{
    /// <summary>Near enough to startle him, but never so near that it seems to have hit him.</summary>
    private const float Nearest = 4, Farthest = 9;

    public PoolIds thunderboltId = PoolIds.POOLED_THUNDERBOLT;

    protected override void OnEnable() => StartRoutine(Strike());

    private IEnumerator<Wait?> Strike()
    {
        while (true)
        {
            yield return Wait.Seconds(Chance.Sparkle.Range(8f, 12f));
            if (LevelController.Instance?.player is not { } player || PoolConfig.Take(thunderboltId) is not { } bolt)
                continue;
            bolt.transform.position = player.transform.position + Headings.ToDirection(Chance.Sparkle.Range(0f, 360)) * Chance.Sparkle.Range(Nearest, Farthest);
        }
    }
}
