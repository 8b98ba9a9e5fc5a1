/*
 * Defines five named lights for missions and lists them in All. Each gives three surrounding
 * colours and a main light with colour, intensity and rotation; night and rain are set just on
 * those that have them.
 */
namespace Grimsquad.Content;

/// <summary>The light that missions are played in.</summary>
public static class DayTimes
{
    /// <summary>
    /// Other tables name these fields, so an edit reaches all their missions: Dusk, for instance,
    /// lights both KILLING_FEAST and GATHER_PRESENTS. RainyNight repeats the colours and rotation
    /// of Night, so a change to one has to be copied by hand.
    /// </summary>
    public static readonly DayTimeConfig
        Day = new()
        {
            SkyColor = new(0.42f, 0.52f, 0.86f), EquatorColor = new(0.40f, 0.38f, 0.59f), GroundColor = new(0.38f, 0.24f, 0.32f),
            Color = new(1, 0.73f, 0.43f), Intensity = 3, Rotation = new(49, 105, 0),
        },
        Dusk = new()
        {
            SkyColor = new(0.34f, 0.34f, 0.72f), EquatorColor = new(0.34f, 0.25f, 0.5f), GroundColor = new(0.34f, 0.16f, 0.28f),
            Color = new(1, 0.45f, 0.22f), Intensity = 2.5f, Rotation = new(37, 98, 0),
        },
        Night = new()
        {
            SkyColor = new(0.07f, 0.095f, 0.245f), EquatorColor = new(0.07f, 0.07f, 0.18f), GroundColor = new(0.07f, 0.045f, 0.12f),
            Color = new(0.25f, 0.41f, 1), Intensity = 0.56f, Rotation = new(53, 138, 0), IsNight = true,
        },
        RainyDay = new()
        {
            SkyColor = new(0.36f, 0.43f, 0.62f), EquatorColor = new(0.34f, 0.34f, 0.47f), GroundColor = new(0.3f, 0.24f, 0.3f),
            Color = new(0.86f, 0.88f, 1), Intensity = 1.3f, Rotation = new(55, 105, 0), RainType = RainType.Normal,
        },
        RainyNight = new()
        {
            SkyColor = new(0.07f, 0.095f, 0.245f), EquatorColor = new(0.07f, 0.07f, 0.18f), GroundColor = new(0.07f, 0.045f, 0.12f),
            Color = new(0.25f, 0.41f, 1), Intensity = 0.5f, Rotation = new(53, 138, 0), IsNight = true, RainType = RainType.Heavy,
        };

    /// <summary>
    /// Has to stay below the five fields, because static fields are initialised in the order of the
    /// text.
    /// </summary>
    public static readonly IReadOnlyList<DayTimeConfig> All = [Day, Dusk, Night, RainyDay, RainyNight];
}
