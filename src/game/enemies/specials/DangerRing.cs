using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>The ring on the ground that shows where a giant's attack hits. It fills until then.</summary>
internal sealed class DangerRing
{
    private readonly GroundRing _ring = new SceneObject("Danger ring").Add<GroundRing>(GroundSigns.MarkDanger);

    public float filledShare => _ring.fill;

    /// <param name="filledShare">From 0 to 1. It is full while the attack hits.</param>
    /// <param name="damage">What the attack costs people who stay.</param>
    public void Show(Vector3 place, float radius, float filledShare, float damage)
    {
        (_ring.transform.position, _ring.radius, _ring.fill) = (place with { Y = 0 }, radius, filledShare);
        HitWeight.Show(_ring, damage);
        _ring.sceneObject.SetActive(true);
    }

    public void Hide() => _ring.sceneObject.SetActive(false);

    public void Destroy() => SceneObject.Destroy(_ring.sceneObject);
}
