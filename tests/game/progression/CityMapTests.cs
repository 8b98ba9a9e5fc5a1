/*
 * Checks which blocks of a city map can be played and how their missions are counted beside the
 * campaign's numbered ones. The first tests use the small city built in the constructor, where
 * winning a block opens those next to it. The later ones switch to Campaign.Galaxy, start a
 * mission and read what game.run and game.missions made of it. The campaign has to be assigned
 * before a mission is started or won, because the game looks missions up there.
 */
using Grimsquad.Content;
using Grimsquad.Content.City;
using Grimsquad.Missions;
using Grimsquad.Progression;
using Grimsquad.Screens;

namespace Grimsquad.Tests.Progression;

/// <summary>A city of 3 by 3 blocks with a mission on each, none of them numbered.</summary>
public sealed class CityMapTests : GameFixture
{
    private readonly Chapter city = new();

    public CityMapTests()
    {
        for (int x = 0; x < 3; x++)
        {
            for (int y = 0; y < 3; y++)
                city.tileArray[x, y] = new CityTile { mission = new Mission { id = $"{x}{y}" } };
        }
        game.galaxyCampaign = new GalaxyCampaign(city);
    }

    /// <summary>
    /// Turns a place in the list of missions back into x and y, so 5 is block (1, 2). This holds
    /// only while all nine blocks have a mission and the list runs through y first.
    /// </summary>
    private string playable => string.Join(" ", city.GetAllMissions()
        .Where((_, i) => CityMapPanel.IsMissionPlayable(city, city.tileArray[i / 3, i % 3])).Select(mission => mission.id));

    [Fact]
    public void TheCityIsConqueredFromItsStart()
    {
        Assert.Equal("00", playable);
        game.SetLevelAsCompleted(city.tileArray[0, 0]!.mission!);
        // Only blocks that share a side are opened, so 11 stays closed, and a block already won is
        // no longer offered.
        Assert.Equal("01 10", playable);
        game.SetLevelAsCompleted(city.tileArray[1, 0]!.mission!);
        Assert.Equal("01 11 20", playable);
    }

    [Fact]
    public void OnlyTheStartOpensItsNeighboursWithoutAMission()
    {
        city.startingTile = new(2, 1);
        city.tileArray[2, 1]!.mission = null;
        // This block has no mission either but isn't the start, so its neighbours 00 and 02 must
        // stay closed.
        city.tileArray[0, 1]!.mission = null;
        // The missing missions would shift the places that playable counts on, so the blocks are
        // visited by their coordinates.
        var open = from x in Enumerable.Range(0, 3) from y in Enumerable.Range(0, 3)
            where CityMapPanel.IsMissionPlayable(city, city.tileArray[x, y]) select $"{x}{y}";
        Assert.Equal(["11", "20", "22"], open);
        // No block was set at (5, 5), so the start falls back to the first one.
        city.startingTile = new(5, 5);
        Assert.Same(city.tileArray[0, 0], city.GetStartingTile());
    }

    [Fact]
    public void EndlessChaptersShowTheCityOfTheirDistrictOrElseTheLastOne()
    {
        game.galaxyCampaign = Campaign.Galaxy;
        // Districts repeat every four chapters. The fourth has no city of its own and shows the
        // third.
        Assert.Equal([1, 2, 3, 3, 1, 2, 3, 3], Enumerable.Range(1, 8).Select(CityMapPanel.FindCity));
    }

    [Fact]
    public void ANumberedMissionIsTheSameOnBothMaps()
    {
        game.galaxyCampaign = Campaign.Galaxy;
        game.missions.WinFirst(1);
        var numbered = Campaign.Galaxy.getDefinedMission(2);
        Assert.Equal((false, 1), (game.missions.IsWon(numbered), game.missions.wonOnCityMaps));

        game.startMission(numbered);
        // The next start overwrites game.run, so its values are kept for the comparison.
        var fromCity = (game.run.activeLevel, game.run.seed, game.run.startedByCityMap);
        game.startMission(2);
        Assert.Equal(fromCity, (game.run.activeLevel, game.run.seed, game.run.startedByCityMap));
        // Counts from 0, unlike startMission and getDefinedMission, so 1 is the mission they call
        // 2.
        game.setLevelAsCompleted(1);
        Assert.True(game.missions.IsWon(numbered));
    }

    [Fact]
    public void AMissionOfTheCityMapDoesNotCountAsANumberedMission()
    {
        game.galaxyCampaign = Campaign.Galaxy;
        var block = Campaign.Galaxy.Chapters[1].tileArray[0, 1]!;
        game.startMission(block.mission!);
        Assert.Equal(("Fish market", true, 2), (game.run.title, game.run.startedByCityMap, game.run.chapter));
        game.SetLevelAsCompleted(block.mission!);
        // A highest of -1 means that no numbered mission has been won.
        Assert.Equal((1, -1), (game.missions.wonOnCityMaps, game.missions.highest));
    }

    [Fact]
    public void ABlockHasSupplyBoxesOfItsOwn()
    {
        var block = Campaign.Galaxy.Chapters[1].tileArray[0, 1]!.mission!;
        // A block runs with activeLevel 0, the same number as used here, so boxes told apart by
        // that number alone would already be open.
        game.stars.OpenBox(0, 0); // that of the campaign's first mission
        game.startMission(block);
        var box = Districts.OldTown.CampaignDropBox.Create().Get<CampaignDropBox>()!;
        box.Initialize(0, isCustomMap: false);
        Assert.False(box.isOpen);
        Assert.InRange(game.run.mission.CampaignDropBoxes, 2, 5);
    }

    /// <summary>Hints, squad-mates and supply boxes of a block are those of a player who has come this far, not of a beginner.</summary>
    [Fact]
    public void ABlockCountsAsTheNextMissionAfterThoseThatWereWon()
    {
        game.galaxyCampaign = Campaign.Galaxy;
        game.missions.WinFirst(14);
        // Zero weights leave coins as the only content. The block counts as mission 15, which is
        // 14 when counted from 0, so the second range applies and gives 70. Its activeLevel of 0
        // would give 7.
        Set("""{ "CampaignDropBoxes": { "CoinsAmount": "[0-13]7,[14-99]70", "GemsWeights": "0", "CardsWeights": "0", "TicketsWeights": "0" } }""");
        game.startMission(Campaign.Galaxy.Chapters[1].tileArray[0, 1]!.mission!);
        Assert.Equal((15, 0), (game.run.number, game.run.activeLevel));
        var box = Districts.OldTown.CampaignDropBox.Create().Get<CampaignDropBox>()!;
        box.Initialize(0, isCustomMap: false);
        Assert.Equal(new DropBoxItem(DropBoxItemType.Coin, 70), box.dropBoxItem);
    }
}
