/*
 * Runs FaceOverlaps over what is shown in the hand-made levels and in a generated city of each
 * theme. Both tests gather the findings of all places first and fail at the end with the whole
 * list, so one run shows everything there is to mend. Describe turns the overlaps into lines of
 * text.
 */
using Grimsquad.Content;
using Grimsquad.Content.City;
using Grimsquad.Mapgen;
using Grimsquad.Progression;

namespace Grimsquad.Tests.Content;

/// <summary>Tests that no two visible faces lie in the same place, where they would flicker in stripes.</summary>
public sealed class FlickerTests : WholeGameFixture
{
    [Fact]
    public void NothingFlickersInHandMadeLevels()
    {
        StartFirstMission();
        var report = new List<string>();
        // Takes the level of each mission and also the one for playing it again, so a mission
        // without Again would fail here.
        foreach (string name in Campaign.HandMade.zones.SelectMany(static zone => zone.missions)
            .SelectMany(static mission => (string[])[mission.levelFilename, mission.Again!.levelFilename]))
        {
            Enter(() =>
            {
                // The level must be chosen before the game scene is asked for.
                game.ChooseLevel(new CampaignMissionConfig { levelFilename = name }, 0);
                SceneChange.Ask(SceneNames.Game);
            });
            report.AddRange(Describe(name, FaceOverlaps.Find([.. MeshRenderer.shown])));
        }
        Assert.True(report.Count == 0, string.Join('\n', report));
    }

    [Fact]
    public void NothingFlickersInGeneratedCities()
    {
        var report = new List<string>();
        MapGeneratorPrefabs[] themes = [.. Districts.All, .. Districts.InWinter, .. Districts.WithLanterns];
        for (int i = 0; i < themes.Length; i++)
        {
            // Takes away the city before, whose faces would otherwise be searched again and could
            // overlap the new ones.
            World.Reset();
            Lights.areOn = false;
            new SceneObject("City", city => city.Add<MapGenerator>(generator =>
                generator.order = new MapOrder { seed = i + 3, prefabs = themes[i], objectives = [new(3, false, [])] }));
            report.AddRange(Describe($"theme {i}", FaceOverlaps.Find([.. MeshRenderer.shown])));
        }
        Assert.True(report.Count == 0, string.Join('\n', report));
    }

    /// <summary>
    /// Puts overlaps between the same two owners into one line with their number and the largest
    /// one's place, largest first. The pair is ordered, so the same names the other way round make
    /// a line of their own.
    /// </summary>
    private static IEnumerable<string> Describe(string place, List<FaceOverlaps.Overlap> overlaps) =>
        from overlap in overlaps
        group overlap by (overlap.one, overlap.other) into pair
        let worst = pair.MaxBy(static one => one.area)
        orderby worst.area descending
        select $"{place}: {pair.Key.one} and {pair.Key.other}, {pair.Count()} times, {worst.area:0.00} m² at {worst.place}";
}
