namespace Grimsquad.Screens;

/// <summary>Paper and sparks: what menus can do without. A weak computer and whoever wants less motion see none.</summary>
public static class MenuEffects
{
    public static bool areOn => !Motion.isReduced && QualityManager.GetSelectedQuality() >= QualityManager.MED_QUALITY;
}
