namespace Grimsquad.Combat;

/// <summary>How a bullet pales over the last part of its way.</summary>
public partial class BulletHandler
{
    public bool FadeOutOnRangeEnd;

    /// <summary>The share of its range at which it begins.</summary>
    public float FadeOutStartPoint = 0.8f;

    /// <summary>Alpha lost in a second.</summary>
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
