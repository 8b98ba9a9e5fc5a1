namespace Grimsquad.Services;

/// <summary>The kinds of gifts. The daily rewards have the same.</summary>
public enum DailyRewardType { None, Coin, Gem, Card, Chest, Skill, Character }

/// <summary>The publisher's gifts.</summary>
public sealed partial class FennickServer
{
    private const string DueGiftKey = "Publisher.DueGift";

    public sealed class GetActivityReq
    {
        public string userid = "";
    }

    public sealed class GetActivityDataRet
    {
        public int ret;
        public string msg = "";
        public List<Activity> data = [];
    }

    /// <summary>A gift. With status 1 it can be claimed.</summary>
    public sealed class Activity
    {
        public string description = "", start_disp = "", end_disp = "", start_time = "", end_time = "";
        public List<ActivityReward> rewards = [];
        public string img = "", md5 = "";
        public int activityid, status;
    }

    /// <summary>A gift's content. The meaning of the type depends on the category: a rarity, the size of a chest, or a card.</summary>
    public sealed class ActivityReward
    {
        public DailyRewardType category;
        public int type, count;
    }

    public sealed class GetActivityRewardReq
    {
        public string userid = "";
        public int activityid;

        /// <summary>The claim's id. It stays the same when a claim is repeated, so that it counts once.</summary>
        public string order = "";
    }

    public sealed class GetActivityRewardRet
    {
        public int ret;
        public string msg = "";
    }

    /// <summary>A claimed gift without an answer yet. The publisher may already have removed it from the list.</summary>
    public static Activity? dueGift => Json.ReadKept<List<Activity>>(DueGiftKey).FirstOrDefault();

    /// <summary>Asks whether there are any gifts.</summary>
    public void GetActivityTag(Action<GetActivityRewardRet>? onGetResult, Action? onFailed) =>
        Post("Activity/getactivitytag", Json.Write(new GetActivityReq { userid = id }), 10, onGetResult, onFailed);

    /// <summary>Asks for the current gifts.</summary>
    public void GetActivityData(Action<GetActivityDataRet>? onGetResult, Action? onFailed) =>
        Post("Activity/getactivitydata", Json.Write(new GetActivityReq { userid = id }), 10, onGetResult, onFailed);

    /// <summary>
    /// Claims a gift. <paramref name="onGetResult"/> grants its contents once the publisher agrees, so that they are saved
    /// together with the claim's end.
    /// </summary>
    public void GetActivityReward(Activity gift, Action<GetActivityRewardRet> onGetResult, Action onFailed)
    {
        string name = $"gift {gift.activityid}";
        Json.Keep<List<Activity>>(DueGiftKey, [gift]);
        string order = OpenOrders.Open(name);
        Post<GetActivityRewardRet>("Activity/getactivityreward",
            Json.Write(new GetActivityRewardReq { userid = id, activityid = gift.activityid, order = order }), 10, answer =>
        {
            Preferences.Delete(DueGiftKey);
            onGetResult(OpenOrders.Close(name, order) ? answer : new() { ret = 1 });
        }, onFailed);
    }
}
