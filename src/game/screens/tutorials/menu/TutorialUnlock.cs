using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>
/// Introduces a part of the game on the first visit to the menu after it was unlocked: one sentence says what it is for. The leader's
/// upgrades, gear, ranks, the shop and the live events have longer lessons of their own.
/// </summary>
public sealed class TutorialUnlock : MenuTutorial
{
    /// <summary>The parts in their order, the ids of their sentences, and whether these are true and new to the player.</summary>
    private static readonly (Unlock part, string textId, Func<bool> isNews)[] Introduced =
    [
        (Unlock.StarChest, "UNLOCK_STAR_CHEST",
            static () => game.Player.ClaimedCampaignChestsAmount == 0 && ChapterChestRewardUIHandler.canChestBeClaimed),
        (Unlock.Supplies, "UNLOCK_SUPPLIES", static () => game.Player.signDay == 0),
        (Unlock.HunterPoints, "UNLOCK_HUNTER_POINTS", static () => game.Player.currentHunterGoalIndex == 0),
        (Unlock.CityNews, "UNLOCK_CITY_NEWS", static () => !CityNews.wasUsed),
        (Unlock.News, "UNLOCK_NEWS", static () => !NewsPanel.wasRead),
        (Unlock.CityMap, "UNLOCK_CITY_MAP", static () => game.Player.missionData.Count == 0),
        (Unlock.Vouchers, "UNLOCK_VOUCHERS",
            static () => FennickServer.takesVouchers && game.Player.totalNumberOfPurchasedIAPS == 0),
        (Unlock.Challenges, "UNLOCK_CHALLENGES",
            static () => BattlePassManager.IsEnabled() && !game.Player.BattlePassData.Values.Any(static challenge => challenge.Claimed)),
        (Unlock.CoinDoubler, "UNLOCK_COIN_DOUBLER", static () => CoinsDoublerController.isAboutToBegin),
    ];

    private readonly Unlock _part;
    private readonly string _textId;

    public TutorialUnlock() => (_part, _textId, _) = Array.Find(Introduced, IsDue);

    /// <summary>Whether there is nothing to collect, so that the player only reads the sentence.</summary>
    private bool isOnlyShown => _part is Unlock.CityNews or Unlock.News or Unlock.CityMap or Unlock.CoinDoubler;

    /// <summary>Whether one of the parts up to this one has to be introduced.</summary>
    public static bool IsDueUntil(Unlock last) => MenuPanelsManager.inst!.currentActivePanel is CampaignPanel
        && Array.Exists(Introduced, next => Unlocks.MissionsFor(next.part) <= Unlocks.MissionsFor(last) && IsDue(next));

    private static bool IsDue((Unlock part, string _, Func<bool> isNews) next) => game.unlocks.IsNew(next.part) && next.isNews();

    protected override IEnumerable<TutorialStep> Steps()
    {
        if (_part == Unlock.Challenges)
            Panel<RanksProgressionPanelHandler>().opensChallenges = true;
        yield return isOnlyShown ? Remark(_textId, () => Find(_part)) : new(() => Find(_part)?.GetInChildren<Button>(), _textId);
        if (_part == Unlock.Vouchers)
            Panel<ShopPanelHandler>().OpenShop(ShopPanelHandler.OffersPart);
    }

    protected override void Learn() => game.unlocks.Introduce(_part);

    /// <summary>Finds what the sentence is about.</summary>
    private static SceneObject? Find(Unlock part) => part switch
    {
        Unlock.StarChest => Scenes.Find<ChapterChestRewardUIHandler>()?.sceneObject,
        Unlock.HunterPoints => Scenes.Find<HunterPopupButton>()?.sceneObject,
        Unlock.CityMap => Scenes.Find<CityPlate>()?.sceneObject,
        Unlock.CityNews => Scenes.Find<GalaxyMapPanel>()?.nextMissionButton.sceneObject, // the offer comes after that mission
        Unlock.News => GiftNaviBar.inst?.newsButton,
        Unlock.CoinDoubler => Scenes.Find<DoublerBadge>()?.plate,
        Unlock.Vouchers => ButtonOf(Unlock.Shop),
        Unlock.Challenges => ButtonOf(Unlock.Ranks),
        _ => ButtonOf(part),
    };

    private static SceneObject? ButtonOf(Unlock part) =>
        MenuNavigationBar.inst?.NavigationButtons.Find(button => button.unlock == part)?.sceneObject;
}
