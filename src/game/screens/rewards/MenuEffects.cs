namespace Grimsquad.Screens;

/// <summary>Confetti, sparks and the like. They are off at low quality and if motion is reduced.</summary>
public static class MenuEffects
{
    public static bool areOn => !Motion.isReduced && QualityManager.GetSelectedQuality() >= QualityManager.MED_QUALITY;
}
