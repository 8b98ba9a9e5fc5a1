namespace Grimsquad.Combat;

/// <summary>
/// The health of people who sit in the middle of a fight. They can't dodge, so bombs, burning ground and gas hurt them less, and mostly
/// enemies that go for them are dangerous.
/// </summary>
public sealed class BystanderHealth : HealthHandler
{
    /// <summary>How much they take of what others dodge.</summary>
    private const float DamageShare = 0.3f;

    public override void getHit(Hit hit) => base.getHit(IsDodged(hit) ? hit with { damage = hit.damage * DamageShare } : hit);

    /// <summary>Whether others dodge such hits. Nobody dodges the fire that a blow has set on him.</summary>
    private static bool IsDodged(Hit hit) =>
        hit.means is Means.Bomb or Means.Fire or Means.Poison && hit.type != DamageType.TYPE_FIRE;
}
