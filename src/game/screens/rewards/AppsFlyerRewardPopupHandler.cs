using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// A reward that is given once, such as for coming back after a long time. It counts as claimed only when the player takes it.
/// </summary>
public sealed class AppsFlyerRewardPopupHandler : GameScreen
{
    public const string LongAbsence = "LongAbsenceReward", Preregistration = "PreregistrationReward";

    private const string Source = "AppsFlyerReward";

    /// <summary>The reward's id in the profile and in the settings.</summary>
    public string resourceId = "";
    public CustomReward[] customRewards = [];

    private string _text = "";

    private static GameData game => GameData.Instance;

    /// <param name="text">Prefix of the text ids for the title ("_TITLE") and the message ("_MESSAGE").</param>
    public static void Show(string resourceId, string text, string rewards) => Open<AppsFlyerRewardPopupHandler>(order: 30, popup =>
    {
        popup.resourceId = resourceId;
        popup._text = text;
        popup.customRewards = Choose(CustomReward.ConvertToCustomRewards(SWRVE.GetResourceAttribute(resourceId, "Rewards", rewards)));
    });

    /// <summary>
    /// Returns the next reward that was promised from outside and isn't claimed yet, or null. Each is offered once per run of the game.
    /// </summary>
    public static string? GetRewardToClaimResourceId(bool expectInstallationReward)
    {
        var pending = game.appsFlyerRewardsToCheck;
        string? next = pending.Find(id => !game.Player.appsFlyerClaimedRewards.Contains(id)
            && SWRVE.GetResourceAttribute(id, "IsInstallationReward", !expectInstallationReward) == expectInstallationReward);
        if (next != null)
            pending.Remove(next);
        return next;
    }

    /// <summary>Keeps coins, gems, cards and the last chest.</summary>
    private static CustomReward[] Choose(CustomReward[] rewards)
    {
        var chest = Array.FindLast(rewards, static reward => reward.rewardType == RewardType.REWARD_CHEST);
        return Array.FindAll(rewards, reward => reward == chest
            || reward.rewardType is RewardType.REWARD_COINS or RewardType.REWARD_GEMS or RewardType.REWARD_SKILL);
    }

    public override void Back() => ClaimRewards();

    protected override void Lay(SceneObject canvas) =>
        canvas.AddRewardPopup(Localizer.text($"{_text}_TITLE"), Localizer.text($"{_text}_MESSAGE"),
            [.. CustomReward.ToRewards(customRewards)], ClaimRewards).popup.close.sceneObject.SetActive(false);

    private void ClaimRewards()
    {
        MarkClaimed();
        var chests = PlayerReward.GrantAll(CustomReward.ToRewards(customRewards), resourceId == Preregistration ? Preregistration : Source);
        foreach (var reward in customRewards)
        {
            if (reward.ToReward() is PlayerRewardSkill { Skill: var card } && Enum.TryParse<CharacterIds>(card.Id, out var character))
                game.loadout.Select(character);
        }
        SceneObject.Destroy(sceneObject);
        ChestOpeningPanelHandler.Open(chests);
    }

    private void MarkClaimed()
    {
        if (resourceId == LongAbsence)
        {
            game.EditPlayer().lastSeenInMenuTimestamp = Utils.getServerToLocalTimestamp();
            SWRVE.SendEvent("menu.longAbsenceRewardClaimed");
        }
        if (resourceId == Preregistration)
            game.EditPlayer().pendingRewardForPreregistration = false;
        else if (!game.Player.appsFlyerClaimedRewards.Contains(resourceId))
            game.EditPlayer().appsFlyerClaimedRewards.Add(resourceId);
    }
}
