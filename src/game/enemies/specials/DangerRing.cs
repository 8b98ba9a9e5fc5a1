namespace Grimsquad.Enemies;

/// <summary>The ring on the ground that shows where a giant's attack hits.</summary>
internal sealed class DangerRing(float radius)
{
    private readonly GroundRing _ring = new SceneObject("Danger ring").Add<GroundRing>(ring =>
    {
        GroundSigns.Danger(ring);
        ring.radius = radius;
    });

    /// <summary>From 0 to 1. It is full when the attack hits.</summary>
    public float filledShare
    {
        get => _ring.fill;
        set => _ring.fill = value;
    }

    public void Show(Vector3 place)
    {
        _ring.transform.position = place;
        _ring.sceneObject.SetActive(true);
    }

    public void Hide() => _ring.sceneObject.SetActive(false);

    public void Destroy() => SceneObject.Destroy(_ring.sceneObject);
}
