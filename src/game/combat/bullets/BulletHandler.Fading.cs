namespace Grimsquad.Combat;

/// <summary>Fades a bullet out near the end of its range.</summary>
public partial class BulletHandler
{
    public bool FadeOutOnRangeEnd;

    /// <summary>Share of the range at which fading starts.</summary>
    public float FadeOutStartPoint = 0.8f;

    /// <summary>Alpha lost a second.</summary>
    public float FadeOutSpeed;
    public List<IFadeable> ComponentsToFadeOut = [];

    private float[]? OriginalAlphaValues;

    private void FadeOut(float share)
    {
        if (!FadeOutOnRangeEnd || share < FadeOutStartPoint || !sceneObject.activeSelf)
            return;
        OriginalAlphaValues ??= [.. ComponentsToFadeOut.Select(part => part.alpha)];
        foreach (var part in ComponentsToFadeOut)
            part.alpha = MathF.Max(0, part.alpha - FadeOutSpeed * Time.delta);
    }

    private void ResetAlphaBlendingValues()
    {
        for (int i = 0; i < OriginalAlphaValues?.Length; i++)
            ComponentsToFadeOut[i].alpha = OriginalAlphaValues[i];
    }
}
