namespace Grimsquad.Presentation;

/// <summary>Fades the mesh on its object in small steps. The caller runs its routines.</summary>
public sealed class BackgroundFade : Component
{
    private const float RisingStep = 0.01f, FallingStep = 0.1f;

    public Color visibleColor = Color.White, invisibleColor = Color.White.WithAlpha(0);

    private MeshRenderer _currentMeshRenderer = null!;

    /// <summary>Makes the mesh appear.</summary>
    /// <param name="step">Real seconds between two steps.</param>
    public IEnumerator<Wait?> FadeOut(float step)
    {
        for (float alpha = 0; alpha < visibleColor.a;)
        {
            _currentMeshRenderer.alpha = alpha += RisingStep;
            yield return Wait.RealSeconds(step);
        }
    }

    /// <summary>Makes the mesh vanish.</summary>
    public IEnumerator<Wait?> FadeIn(float step)
    {
        while (_currentMeshRenderer.alpha > invisibleColor.a)
        {
            _currentMeshRenderer.alpha = MathF.Max(invisibleColor.a, _currentMeshRenderer.alpha - FallingStep);
            yield return Wait.RealSeconds(step);
        }
    }

    protected override void Awake() => _currentMeshRenderer = Get<MeshRenderer>()!;
}
