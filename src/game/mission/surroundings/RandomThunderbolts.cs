namespace Grimsquad.Missions;

/// <summary>Lets lightning strike near the player every ten seconds or so, for as long as its object is on.</summary>
public sealed class RandomThunderbolts : Component
{
    private const float Distance = 8;

    public PoolIds thunderboltId = PoolIds.POOLED_THUNDERBOLT;

    protected override void OnEnable() => StartRoutine(Strike());

    private IEnumerator<Wait?> Strike()
    {
        while (true)
        {
            yield return Wait.Seconds(Chance.Sparkle.Range(8f, 12f));
            if (LevelController.Instance?.player is not { } player || PoolConfig.Take(thunderboltId) is not { } bolt)
                continue;
            var aside = Chance.Sparkle.insideDisc * Distance;
            bolt.transform.position = player.transform.position + new Vector3(aside.X, 0, aside.Y);
        }
    }
}
