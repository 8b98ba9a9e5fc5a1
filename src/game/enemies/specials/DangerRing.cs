namespace Grimsquad.Enemies;

/// <summary>
/// The ring on the ground that shows where a giant's attack hits. It flashes when it appears, which is the moment to run, and fills until
/// the attack hits.
/// </summary>
internal sealed class DangerRing
{
    private const float FlashShare = 0.3f, FlashThickness = 0.3f;

    private readonly GroundRing _ring = new SceneObject("Danger ring").Add<GroundRing>(GroundSigns.MarkDanger);
    private readonly float _thickness;

    public DangerRing() => _thickness = _ring.thickness;

    public float filledShare => _ring.fill;

    /// <param name="filledShare">From 0 to 1. It is full while the attack hits.</param>
    public void Show(Vector3 place, float radius, float filledShare)
    {
        (_ring.transform.position, _ring.radius, _ring.fill) = (place with { Y = 0 }, radius, filledShare);
        float flash = MathF.Max(0, 1 - filledShare / FlashShare);
        _ring.thickness = _thickness + flash * FlashThickness;
        _ring.color = Color.Mix(Palette.Hostile, Color.White, flash);
        _ring.sceneObject.SetActive(true);
    }

    public void Hide() => _ring.sceneObject.SetActive(false);

    public void Destroy() => SceneObject.Destroy(_ring.sceneObject);
}
