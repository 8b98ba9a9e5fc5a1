using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>
/// Introduces a part of the game on the first visit to the menu after it was unlocked: one sentence says what it is for. The leader's
/// upgrades, gear, ranks and the shop have longer lessons of their own.
/// </summary>
public sealed class TutorialUnlock : MenuTutorial
{
    private static readonly Dictionary<Unlock, Introduction> Introductions = new()
    {
        [Unlock.StarChest] = new("UNLOCK_STAR_CHEST", static () => Scenes.Find<ChapterChestRewardUIHandler>()?.sceneObject,
            static () => game.Player.ClaimedCampaignChestsAmount == 0 && ChapterChestRewardUIHandler.canChestBeClaimed),
        [Unlock.Supplies] = new("UNLOCK_SUPPLIES", static () => ButtonOf(Unlock.Supplies), static () => game.Player.signDay == 0),
        [Unlock.HunterPoints] = new("UNLOCK_HUNTER_POINTS", static () => Scenes.Find<HunterPopupButton>()?.sceneObject,
            static () => game.Player.currentHunterGoalIndex == 0),
        // The offer of the city news comes after the next mission.
        [Unlock.CityNews] = new("UNLOCK_CITY_NEWS", static () => Scenes.Find<GalaxyMapPanel>()?.nextMissionButton.sceneObject,
            static () => !CityNews.wasUsed, isOnlyRead: true),
        [Unlock.CityMap] = new("UNLOCK_CITY_MAP", static () => Scenes.Find<CityPlate>()?.sceneObject,
            static () => game.Player.missionData.Count == 0, isOnlyRead: true),
        [Unlock.Vouchers] = new("UNLOCK_VOUCHERS", static () => ButtonOf(Unlock.Shop),
            static () => FennickServer.takesVouchers && game.Player.totalNumberOfPurchasedIAPS == 0),
        [Unlock.Challenges] = new("UNLOCK_CHALLENGES", static () => ButtonOf(Unlock.Ranks), static () =>
            BattlePassManager.IsEnabled() && !game.Player.BattlePassData.Values.Any(static challenge => challenge.Claimed)),
        [Unlock.CoinDoubler] = new("UNLOCK_COIN_DOUBLER", static () => Scenes.Find<DoublerBadge>()?.plate,
            static () => CoinsDoublerController.isAboutToBegin, isOnlyRead: true),
    };

    /// <summary>The introduced part. It is set before the lesson starts.</summary>
    public Unlock part;

    /// <summary>Whether a part has to be introduced now: it is open and new to the player, and the campaign is shown.</summary>
    public static bool IsDue(Unlock part) => game.unlocks.IsNew(part) && Introductions[part].isTrue()
        && MenuPanelsManager.inst!.currentActivePanel is CampaignPanel;

    protected override IEnumerable<TutorialStep> Steps()
    {
        var (textId, find, isTrue, isOnlyRead) = Introductions[part];
        if (part == Unlock.Challenges)
            Panel<RanksProgressionPanelHandler>().opensChallenges = true;
        yield return isOnlyRead ? Remark(textId, find) : new(() => find()?.GetInChildren<Button>(), textId, isDone: () => !isTrue());
        if (part == Unlock.Vouchers)
            Panel<ShopPanelHandler>().OpenShop(ShopPanelHandler.OffersPart);
    }

    protected override void Learn() => game.unlocks.Introduce(part);

    private static SceneObject? ButtonOf(Unlock part) =>
        MenuNavigationBar.inst?.NavigationButtons.Find(button => button.unlock == part)?.sceneObject;

    /// <param name="find">Returns what the sentence is about.</param>
    /// <param name="isTrue">Returns whether the sentence is true, and the player hasn't used the part yet.</param>
    /// <param name="isOnlyRead">Whether there is nothing to collect or open, so that any press goes on.</param>
    private sealed record Introduction(string textId, Func<SceneObject?> find, Func<bool> isTrue, bool isOnlyRead = false);
}
