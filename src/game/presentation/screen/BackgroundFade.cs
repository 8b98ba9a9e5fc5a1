namespace Grimsquad.Presentation;

/// <summary>Fades the mesh on its object in small steps. The caller runs its routines.</summary>
[ExternalOnly]
public sealed class BackgroundFade : Component
{
    private const float RisingStep = 0.01f, FallingStep = 0.1f;

    public Color visibleColor = Color.White, invisibleColor = Color.White.WithAlpha(0);

    private MeshRenderer currentMeshRenderer = null!;

    /// <summary>Makes the mesh appear.</summary>
    /// <param name="step">Real seconds between two steps.</param>
    public IEnumerator<Wait?> FadeOut(float step)
    {
        for (float alpha = 0; alpha < visibleColor.a;)
        {
            currentMeshRenderer.alpha = alpha += RisingStep;
            yield return Wait.RealSeconds(step);
        }
    }

    /// <summary>Makes the mesh vanish.</summary>
    public IEnumerator<Wait?> FadeIn(float step)
    {
        while (currentMeshRenderer.alpha > invisibleColor.a)
        {
            currentMeshRenderer.alpha = MathF.Max(invisibleColor.a, currentMeshRenderer.alpha - FallingStep);
            yield return Wait.RealSeconds(step);
        }
    }

    protected override void Awake() => currentMeshRenderer = Get<MeshRenderer>()!;
}
