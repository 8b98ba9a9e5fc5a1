namespace Grimsquad.Screens;

/// <summary>Chooses the city's scale for the window's aspect ratio.</summary>
public static class CityMapZoom
{
    private const float maxAsp = 2, minAsp = 1.7f;

    /// <summary>Windows with an aspect ratio of about 2 or more get the larger scale.</summary>
    public static float ScaleFor(float aspect, float minZoom = 1.3f, float maxZoom = 1.7f) =>
        float.Lerp(maxZoom, minZoom, Math.Clamp(100 * (maxAsp - aspect) / (maxAsp - minAsp), 0, 1));
}
