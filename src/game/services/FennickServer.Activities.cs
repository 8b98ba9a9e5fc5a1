using Grimsquad.Progression;

namespace Grimsquad.Services;

/// <summary>The publisher's gifts.</summary>
public sealed partial class FennickServer
{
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
    }

    public sealed class GetActivityRewardRet
    {
        public int ret;
        public string msg = "";
    }

    /// <summary>Asks which gifts there are now.</summary>
    public void GetActivityData(Action<GetActivityDataRet>? onGetResult, Action? onFailed) =>
        Post("Activity/getactivitydata", Json.Write(new GetActivityReq { userid = id }), 30, onGetResult, onFailed);

    /// <summary>Claims one. The game hands out what is in it once the publisher agrees.</summary>
    public void GetActivityReward(int activityId, Action<GetActivityRewardRet>? onGetResult, Action? onFailed) =>
        Post("Activity/getactivityreward", Json.Write(new GetActivityRewardReq { userid = id, activityid = activityId }), 30, onGetResult, onFailed);
}
