namespace Grimsquad.Enemies;

/// <summary>The ring on the ground that shows where a giant's attack hits.</summary>
internal sealed class DangerRing(float radius)
{
    private readonly GroundRing _ring = new SceneObject("Danger ring").Add<GroundRing>(ring =>
    {
        GroundSigns.Danger(ring);
        ring.radius = radius;
    });

    public float filledShare => _ring.fill;

    /// <param name="filledShare">From 0 to 1. It is full while the attack hits.</param>
    public void Show(Vector3 place, float filledShare)
    {
        (_ring.transform.position, _ring.fill) = (place with { Y = 0 }, filledShare);
        _ring.sceneObject.SetActive(true);
    }

    public void Hide() => _ring.sceneObject.SetActive(false);

    public void Destroy() => SceneObject.Destroy(_ring.sceneObject);
}
