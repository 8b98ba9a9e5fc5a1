namespace Grimsquad.Enemies;

/// <summary>The ring on the ground that shows where a giant will land. It fills until then.</summary>
internal sealed class LandingRing
{
    /// <summary>In metres.</summary>
    public const float Radius = 2.5f;

    private readonly GroundRing _ring = new SceneObject("Landing place").Add<GroundRing>(static ring =>
    {
        GroundSigns.Danger(ring);
        ring.radius = Radius;
    });

    /// <summary>From 0 to 1.</summary>
    public float filledShare
    {
        get => _ring.fill;
        set => _ring.fill = value;
    }

    /// <summary>Shows the ring at a place, still empty.</summary>
    public void Show(Vector3 place)
    {
        _ring.transform.position = place;
        filledShare = 0;
        _ring.sceneObject.SetActive(true);
    }

    public void Hide() => _ring.sceneObject.SetActive(false);

    public void Destroy() => SceneObject.Destroy(_ring.sceneObject);
}
