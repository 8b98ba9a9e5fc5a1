using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// A reward that is given once, such as for coming back after a long time. It counts as claimed only when it is taken; then the menu
/// looks for what else there is to see.
/// </summary>
public sealed class AppsFlyerRewardPopupHandler : GameScreen
{
    public const string LongAbsence = "LongAbsenceReward", Preregistration = "PreregistrationReward";

    private const string Source = "AppsFlyerReward";
    private const float Width = 760;

    /// <summary>Names the reward in the profile, and among the tunable values.</summary>
    public string resourceId = "";
    public CustomReward[] customRewards = [];

    private string _text = "";

    /// <param name="text">Its title is the text with this id and "_TITLE", its message that with "_MESSAGE".</param>
    public static void Show(string resourceId, string text, string rewards) => Open<AppsFlyerRewardPopupHandler>(order: 30, popup =>
        (popup.resourceId, popup._text, popup.customRewards) = (resourceId, text, Choose(CustomReward.ConvertToCustomRewards(SWRVE.GetResourceAttribute(resourceId, "Rewards", rewards)))));

    /// <summary>The next reward that was promised from outside and not claimed yet, or none. It is offered once in a run.</summary>
    public static string? GetRewardToClaimResourceId(bool expectInstallationReward)
    {
        var (claimed, pending) = (GameData.Instance.GetClaimedAppsFlyerRewards(), GameData.Instance.appsFlyerRewardsToCheck);
        string? next = pending.Find(id => !claimed.Contains(id) && SWRVE.GetResourceAttribute(id, "IsInstallationReward", !expectInstallationReward) == expectInstallationReward);
        if (next != null)
            pending.Remove(next);
        return next;
    }

    /// <summary>What is promised and given here: coins, gems, cards and one chest, the last.</summary>
    private static CustomReward[] Choose(CustomReward[] rewards)
    {
        var chest = Array.FindLast(rewards, static reward => reward.rewardType == RewardType.REWARD_CHEST);
        return Array.FindAll(rewards, reward => reward == chest || reward.rewardType is RewardType.REWARD_COINS or RewardType.REWARD_GEMS or RewardType.REWARD_SKILL);
    }

    public override void Back() => ClaimRewards();

    protected override void Lay(SceneObject canvas) => canvas.AddPopup(Localizer.text($"{_text}_TITLE"), Width, 600, panel =>
    {
        panel.AddParagraph(Localizer.text($"{_text}_MESSAGE"), Lettering.Body, Place.AlongTop(PanelFace.RoofHeight + 32, 80, 32, 32));
        RewardTile.AddAll(panel, 200, CustomReward.ToRewards(customRewards));
        panel.AddButton(Localizer.text("TAKE"), ButtonKind.Main, Place.AlongBottom(32, 96, 32, 32), ClaimRewards, static face => face.size = 32).WithKey(Key.Enter, PadButton.South);
    }).close.sceneObject.SetActive(false);

    private void ClaimRewards()
    {
        var game = GameData.Instance;
        MarkClaimed(game);
        var chests = PlayerReward.GrantAll(CustomReward.ToRewards(customRewards), resourceId == Preregistration ? Preregistration : Source);
        foreach (var reward in customRewards)
        {
            if (reward.ToReward() is PlayerRewardSkill { Skill: var card } && Enum.TryParse<CharacterIds>(card.Id, out var character))
                game.setSelectedCharacterId(character);
        }
        SceneObject.Destroy(sceneObject);
        ChestOpeningPanelHandler.Open(chests, whenDone: GoOn);
    }

    private void MarkClaimed(GameData game)
    {
        if (resourceId == LongAbsence)
        {
            game.setLastSeenInMenuTimestamp(Utils.getServerToLocalTimestamp());
            SWRVE.SendEvent("menu.longAbsenceRewardClaimed");
        }
        if (resourceId == Preregistration)
            game.setPreregistartionRewardPending(false);
        else if (!game.GetClaimedAppsFlyerRewards().Contains(resourceId))
            game.AddClaimedAppsFlyerReward(resourceId);
    }

    private void GoOn() => GameData.Instance.StartRoutine(LookForMore(resourceId == Preregistration ? 0 : 0.25f));

    private static IEnumerator<Wait?> LookForMore(float seconds)
    {
        if (seconds > 0)
            yield return Wait.RealSeconds(seconds);
        MenuStateManager.Instance?.checkForTutorialsAndPopups();
    }
}
