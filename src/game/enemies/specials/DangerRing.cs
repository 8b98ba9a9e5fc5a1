namespace Grimsquad.Enemies;

/// <summary>
/// The ring on the ground that shows where a giant's attack hits. Its line is broad when it appears, which is the moment to run, and it
/// fills until the attack hits.
/// </summary>
internal sealed class DangerRing
{
    /// <summary>The share of its time in which the line gets thin, and by how many metres it is broader at first.</summary>
    private const float BroadShare = 0.3f, ExtraBreadth = 0.15f;

    private readonly GroundRing _ring = new SceneObject("Danger ring").Add<GroundRing>(GroundSigns.MarkDanger);
    private readonly float _thickness;

    public DangerRing() => _thickness = _ring.thickness;

    public float filledShare => _ring.fill;

    /// <param name="filledShare">From 0 to 1. It is full while the attack hits.</param>
    public void Show(Vector3 place, float radius, float filledShare)
    {
        (_ring.transform.position, _ring.radius, _ring.fill) = (place with { Y = 0 }, radius, filledShare);
        _ring.thickness = _thickness + ExtraBreadth * MathF.Max(0, 1 - filledShare / BroadShare);
        _ring.sceneObject.SetActive(true);
    }

    public void Hide() => _ring.sceneObject.SetActive(false);

    public void Destroy() => SceneObject.Destroy(_ring.sceneObject);
}
