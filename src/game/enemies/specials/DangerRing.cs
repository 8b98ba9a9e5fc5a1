namespace Grimsquad.Enemies;

/// <summary>
/// The ring on the ground that shows where a giant's attack hits. While it still follows somebody, it is a turning line of dashes. It
/// flashes when it stops and begins to fill, which is the moment to run.
/// </summary>
internal sealed class DangerRing
{
    private const int Dashes = 10;
    private const float Spin = 120, FlashShare = 0.3f, FlashThickness = 0.3f;

    private readonly GroundRing _ring = new SceneObject("Danger ring").Add<GroundRing>(GroundSigns.MarkDanger);
    private readonly float _thickness;

    public DangerRing() => _thickness = _ring.thickness;

    public float filledShare => _ring.fill;

    /// <param name="filledShare">0 while it follows somebody, then up to 1. It is full while the attack hits.</param>
    public void Show(Vector3 place, float radius, float filledShare)
    {
        (_ring.transform.position, _ring.radius, _ring.fill) = (place with { Y = 0 }, radius, filledShare);
        bool follows = filledShare == 0;
        (_ring.dashes, _ring.spin) = follows ? (Dashes, Spin) : (0, 0);
        float flash = follows ? 0 : MathF.Max(0, 1 - filledShare / FlashShare);
        _ring.thickness = _thickness + flash * FlashThickness;
        _ring.color = Color.Mix(Palette.Hostile, Color.White, flash);
        _ring.sceneObject.SetActive(true);
    }

    public void Hide() => _ring.sceneObject.SetActive(false);

    public void Destroy() => SceneObject.Destroy(_ring.sceneObject);
}
