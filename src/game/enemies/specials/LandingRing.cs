using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>The ring on the ground that shows where a giant will land. It fills until then.</summary>
internal sealed class LandingRing
{
    /// <summary>In metres.</summary>
    public const float Radius = 2.7f;

    private readonly GroundRing _rim, _filling;

    public LandingRing()
    {
        _rim = new SceneObject("Landing place").Add<GroundRing>(static ring =>
            (ring.radius, ring.color, ring.thickness, ring.shine, ring.hasEdge) = (Radius, Palette.Hostile, 0.14f, 0.2f, true));
        _filling = _rim.sceneObject.AddChild("Filling")
            .Add<GroundRing>(static disc => (disc.color, disc.thickness, disc.shine) = (Palette.Hostile, 0, 0.45f));
    }

    /// <summary>From 0 to 1.</summary>
    public float filledShare
    {
        get => _filling.radius / Radius;
        set => _filling.radius = Radius * value;
    }

    /// <summary>Shows the ring at a place, still empty.</summary>
    public void Show(Vector3 place)
    {
        _rim.transform.position = place;
        filledShare = 0;
        _rim.sceneObject.SetActive(true);
    }

    public void Hide() => _rim.sceneObject.SetActive(false);

    public void Destroy() => SceneObject.Destroy(_rim.sceneObject);
}
