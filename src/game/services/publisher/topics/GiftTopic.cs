/*
 * Offers one gift per holiday season, from 20 December to 6 January, and identifies it by the year
 * in which the season began. The list shows the gift while it is unclaimed, and a claim stores its
 * year and order number. The tag request gets a fixed answer.
 */
namespace Grimsquad.Services;

/// <summary>Offers a gift at the turn of the year. Claimed gifts are stored in the preferences.</summary>
internal sealed class GiftTopic : PublisherTopic
{
    private const string List = Game + "Activity/getactivitydata",
        Tag = Game + "Activity/getactivitytag", ClaimedKey = "Publisher.LastGift",
        OrderKey = "Publisher.LastGiftOrder";

    public override IReadOnlyList<string> paths => [List, Tag, Game + "Activity/getactivityreward"];

    /// <summary>The current gift's year; null outside the holidays.</summary>
    private static int? current => Utils.deviceClock() switch
    {
        { Month: 12, Day: >= 20 } day => day.Year,
        { Month: 1, Day: <= 6 } day => day.Year - 1,
        _ => null,
    };

    public override string Answer(string path, string data)
    {
        if (path == Tag)
            return """{"ret":0,"msg":"","data":{"redtag":false,"display":true}}""";
        // January counts to the year before: a gift claimed on 24 December 2030 is stored as 2030,
        // and on 3 January 2031 the current year is still 2030, so it stays closed.
        bool isOpen = current is { } year && Preferences.GetInt(ClaimedKey) != year;
        if (path == List)
            return Json.Write(new FennickServer.GetActivityDataRet { data = isOpen ? [Gift(current!.Value)] : [] });
        var request = Json.Read<FennickServer.GetActivityRewardReq>(data);
        // A repeated claim with the stored order number skips the checks and succeeds again, even
        // after the season. An empty number is always checked.
        if (request.order == "" || request.order != Preferences.GetString(OrderKey))
        {
            if (!isOpen || request.activityid != current)
                return Refuse("There is no such gift.");
            Preferences.SetInt(ClaimedKey, current!.Value);
            Preferences.SetString(OrderKey, request.order);
        }
        return """{"ret":0,"msg":""}""";
    }

    private static FennickServer.Activity Gift(int year) => new()
    {
        activityid = year, status = 1, description = "GIFT_HOLIDAYS",
        rewards =
        [
            new() { category = DailyRewardType.Coin, count = 600 },
            new() { category = DailyRewardType.Gem, count = 20 },
            new() { category = DailyRewardType.Chest, type = 2, count = 1 },
        ],
    };
}
