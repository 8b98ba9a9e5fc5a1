/*
 * Calls GameData's alternative names on one prepared game and compares each answer with a fixed
 * value or with the member that holds it. The calls before the table set up the state that its
 * rows expect, so a new row can depend on them.
 */
namespace Grimsquad.Tests.State;

/// <summary>GameData's other names that do more than pass a call on. All other tests use the names that the game itself uses.</summary>
public sealed class OtherNamesTests : GameFixture
{
    [Fact]
    public void OtherNamesGiveTheSameAnswers()
    {
        game.addCoins(7, "test", saveProfileAutomatically: true);
        game.increaseSkillLevel("GRENADE", 2);
        var chapters = game.getCampaign().Chapters;
        // One won mission is what makes the first chapter's uncompleted count one less than its
        // size.
        game.setCompletedLevels(1);
        (string name, object? expected, object? actual)[] cases =
        [
            (nameof(game.getCoins), 7, game.getCoins()),
            (nameof(game.getSkillValue), game.cards.ValueOf("GRENADE", 0, null), game.getSkillValue("GRENADE")),
            (nameof(game.GetExperienceToLevel), 3500, game.GetExperienceToLevel(2)),
            (nameof(game.getTournamentLeaderboardPosition), -1, game.getTournamentLeaderboardPosition(8)),
            (nameof(game.GetNextChapter), chapters[1], game.GetNextChapter(chapters[0])),
            (nameof(game.GetNextChapter), null, game.GetNextChapter(chapters[^1])),
            (nameof(game.GetUncompletedMissions), chapters[0].GetAllMissions().Count - 1, game.GetUncompletedMissions(chapters[0]).Count),
            (nameof(game.getItemUsed), 0, game.getItemUsed(3)),
            (nameof(game.isLiveEventSession), false, game.isLiveEventSession()),
        ];
        // The name is part of both compared tuples only so that a failure tells which row is
        // wrong.
        Assert.All(cases, static names => Assert.Equal((names.name, names.expected), (names.name, names.actual)));
    }
}
