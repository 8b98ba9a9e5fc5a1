/*
 * Lets the console queue achievement offers, show what is waiting, and ask for new offers as after
 * a restore. Both registering commands end in Register, which queues the name, saves, and answers
 * with the waiting list.
 */
namespace Grimsquad.State;

/// <summary>Commands for offers that follow achievements.</summary>
internal sealed class OfferCommands : CommandSet
{
    /// <summary>Achievements by number. The first two have no name.</summary>
    private static readonly string[] Achievements =
    [
        "", "", "AchievementOfferChapter3", "AchievementOfferChapter6", "AchievementOfferChapter9", "AchievementOfferChapter12",
        "AchievementOfferEventTop3",
        "AchievementOfferEventRank2", "AchievementOfferEventRank3", "AchievementOfferEventRank4", "AchievementOfferEventRank5",
        "AchievementOfferEventRank6", "AchievementOfferEventRank7",
    ];

    private static GameData game => GameData.Instance;
    /// <summary>
    /// The pattern fails for a null list as well as an empty one, so both read as "nothing".
    /// </summary>
    private static string waiting =>
        $"Offers wait for {(game.Player.achievementOffersToShow is { Count: > 0 } names ? string.Join(", ", names) : "nothing")}";

    /// <summary>
    /// A number outside the table changes nothing and only shows what is waiting, while 2 queues
    /// AchievementOfferChapter3.
    /// </summary>
    public override Command[] commands =>
    [
        new("registerAchievementOffer", "Has the shop offer something for an achievement", [new("name", "the offer's")], Register)
            { savesProfile = true, present = static () => waiting, manual = string.Join(", ", Achievements[2..]) },
        new("registerAchievementOfferIndex", "The same by its number", [new("number", $"0 to {Achievements.Length - 1}")], static args =>
            ConsoleManager.getIntFromArgs(args) is >= 0 and var index && index < Achievements.Length
                ? Register(Achievements[index])
                : waiting)
            { savesProfile = true, present = static () => waiting },
        new("getAchievementOffersData", "What offers wait for", [], static _ => waiting),
        new("ConsumeFakeRestore", "Has the shop make new offers, as after a restore", [], static _ =>
        {
            // WantNew saves the profile itself, so no save follows here.
            game.offers.WantNew();
            return "The shop makes new offers";
        }) { savesProfile = true },
    ];

    private static string Register(string name)
    {
        // Queue only changes the profile in memory, so the save has to follow. A name already seen
        // or on display isn't queued, and the answer then shows the list unchanged.
        game.offers.Queue(name);
        game.savePlayerData(isSync: true);
        return waiting;
    }
}
