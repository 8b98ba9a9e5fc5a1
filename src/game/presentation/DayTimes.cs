/*
 * Holds ready-made light settings as shared objects, and finds a fitting atmosphere for settings
 * that lack one. AirOf scores each entry of All against the given light: a different kind of rain
 * or a mismatch of night costs 1 each, and the differences in green and blue are added. The lowest
 * score wins, and red isn't compared. Searchlight and PowerCut aren't in All, so AirOf never takes
 * their air.
 */
namespace Grimsquad.Presentation;

/// <summary>The times of day of missions.</summary>
public static class DayTimes
{
    /// <summary>
    /// What an entry leaves out keeps the default of DayTimeConfig: no rain, a directional light,
    /// not night, and the air of Atmosphere.Day. AreLampsLit compares Air with Atmosphere.Day, so a
    /// change of Air can also switch the lamps. The fields can be written, and a change to one of
    /// these objects reaches everyone who uses it.
    /// </summary>
    public static readonly DayTimeConfig
        Day = new()
        {
            SkyColor = new(0.33f, 0.43f, 0.78f), EquatorColor = new(0.33f, 0.32f, 0.53f), GroundColor = new(0.32f, 0.2f, 0.28f),
            Color = new(1, 0.73f, 0.43f), Intensity = 3, Rotation = new(49, 345, 0),
        },
        Dusk = new()
        {
            SkyColor = new(0.18f, 0.24f, 0.5f), EquatorColor = new(0.28f, 0.23f, 0.43f), GroundColor = new(0.34f, 0.16f, 0.26f),
            Color = new(1, 0.59f, 0.26f), Intensity = 2.9f, Rotation = new(37, 352, 0), Air = Atmosphere.Dusk,
        },
        Night = new()
        {
            SkyColor = new(0.115f, 0.14f, 0.275f), EquatorColor = new(0.07f, 0.07f, 0.18f), GroundColor = new(0.07f, 0.045f, 0.12f),
            Color = new(0.25f, 0.41f, 1), Intensity = 0.56f, Rotation = new(53, 312, 0), IsNight = true, Air = Atmosphere.Night,
        },
        RainyDay = new()
        {
            SkyColor = new(0.2f, 0.28f, 0.54f), EquatorColor = new(0.22f, 0.22f, 0.42f), GroundColor = new(0.26f, 0.17f, 0.27f),
            Color = new(1, 0.82f, 0.6f), Intensity = 2.4f, Rotation = new(46, 345, 0), RainType = RainType.Normal,
            Air = Atmosphere.Day with { haze = new(0.3f, 0.33f, 0.52f),
                hazeStart = 26, hazeMost = 0.45f, saturation = 1.15f, vignette = 0.5f },
        },
        RainyNight = new()
        {
            SkyColor = new(0.115f, 0.14f, 0.275f), EquatorColor = new(0.07f, 0.07f, 0.18f), GroundColor = new(0.07f, 0.045f, 0.12f),
            Color = new(0.25f, 0.41f, 1), Intensity = 0.5f, Rotation = new(53, 312, 0), IsNight = true, Air = Atmosphere.Night,
            RainType = RainType.Heavy,
        };

    /// <summary>A night without a moon, in which a searchlight follows the player.</summary>
    public static readonly DayTimeConfig Searchlight = new()
    {
        SkyColor = new(0.09f, 0.11f, 0.26f), EquatorColor = new(0.08f, 0.08f, 0.2f), GroundColor = new(0.07f, 0.05f, 0.13f),
        LightType = LightType.SpotLight, Color = new(0.85f, 0.92f, 1), Intensity = 2.6f, Range = 12, SpotAngle = 90,
        IsNight = true, Air = Atmosphere.Night,
    };

    /// <summary>The same after a power cut: darker than any night, with a smaller light.</summary>
    public static readonly DayTimeConfig PowerCut = new()
    {
        SkyColor = new(0.045f, 0.055f, 0.14f), EquatorColor = new(0.04f, 0.04f, 0.11f), GroundColor = new(0.035f, 0.025f, 0.07f),
        LightType = LightType.SpotLight, Color = new(0.85f, 0.92f, 1), Intensity = 1.3f, Range = 10, SpotAngle = 90,
        IsNight = true, Air = Atmosphere.Night with { sceneryGlow = 0.02f },
    };

    /// <summary>
    /// Has to stay below the fields that it lists: static fields are set from top to bottom, and
    /// further up it would collect nulls. On a tie, AirOf takes the earlier entry. For a dry night
    /// with green 0.92 and blue 1, Night scores 0.51 and RainyNight 1.51, so Night's air is
    /// returned.
    /// </summary>
    public static readonly IReadOnlyList<DayTimeConfig> All = [Day, Dusk, Night, RainyDay, RainyNight];

    /// <summary>The atmosphere of the time of day with the most similar light, for stored ones that have none.</summary>
    public static Atmosphere AirOf(DayTimeConfig light) =>
        All.MinBy(time => (time.RainType == light.RainType ? 0 : 1) + (time.IsNight == light.IsNight ? 0 : 1)
        + MathF.Abs(time.Color.g - light.Color.g) + MathF.Abs(time.Color.b - light.Color.b))!.Air;
}
