using Grimsquad.Progression;

namespace Grimsquad.Services;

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

    /// <summary>A gift; at a status of 1 it can be claimed.</summary>
    public sealed class Activity
    {
        public string description = "", start_disp = "", end_disp = "", start_time = "", end_time = "";
        public List<ActivityReward> rewards = [];
        public string img = "", md5 = "";
        public int activityid, status;
    }

    /// <summary>What the type means depends on the category: a rarity, the size of a chest, or a card.</summary>
    public sealed class ActivityReward
    {
        public DailyRewardType category;
        public int type, count;
    }

    public sealed class GetActivityRewardReq
    {
        public string userid = "";
        public int activityid;

        /// <summary>The same when it is asked for again: then it isn't a second time.</summary>
        public string order = "";
    }

    public sealed class GetActivityRewardRet
    {
        public int ret;
        public string msg = "";
    }

    /// <summary>A gift that was claimed without an answer. For the publisher it may be gone from the list.</summary>
    public static Activity? dueGift => Json.ReadKept<List<Activity>>(DueGiftKey).FirstOrDefault();

    /// <summary>Asks whether there are gifts at all.</summary>
    public void GetActivityTag(Action<GetActivityRewardRet>? onGetResult, Action? onFailed) =>
        Post("Activity/getactivitytag", Json.Write(new GetActivityReq { userid = id }), 10, onGetResult, onFailed);

    /// <summary>Asks which gifts there are now.</summary>
    public void GetActivityData(Action<GetActivityDataRet>? onGetResult, Action? onFailed) =>
        Post("Activity/getactivitydata", Json.Write(new GetActivityReq { userid = id }), 10, onGetResult, onFailed);

    /// <summary>Claims one. The game hands out what is in it once the publisher agrees, in <paramref name="onGetResult"/>: then that and the end of the claim go into one save.</summary>
    public void GetActivityReward(Activity gift, Action<GetActivityRewardRet> onGetResult, Action onFailed)
    {
        string name = $"gift {gift.activityid}";
        Json.Keep<List<Activity>>(DueGiftKey, [gift]);
        string order = OpenOrders.Open(name);
        Post<GetActivityRewardRet>("Activity/getactivityreward", Json.Write(new GetActivityRewardReq { userid = id, activityid = gift.activityid, order = order }), 10, answer =>
        {
            Preferences.Delete(DueGiftKey);
            onGetResult(OpenOrders.Close(name, order) ? answer : new() { ret = 1 });
        }, onFailed);
    }
}
