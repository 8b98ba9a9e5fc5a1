using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>
/// Introduces a part of the game on the first visit to the menu after it was unlocked: one sentence says what it is for. The leader's
/// upgrades, gear, ranks, the shop and the live events have longer lessons of their own.
/// </summary>
public sealed class TutorialUnlock : MenuTutorial
{
    /// <summary>The parts in their order, with the ids of their sentences.</summary>
    private static readonly (Unlock part, string textId)[] Introduced =
    [
        (Unlock.StarChest, "UNLOCK_STAR_CHEST"), (Unlock.Supplies, "UNLOCK_SUPPLIES"), (Unlock.HunterPoints, "UNLOCK_HUNTER_POINTS"),
        (Unlock.CityNews, "UNLOCK_CITY_NEWS"), (Unlock.News, "UNLOCK_NEWS"), (Unlock.CityMap, "UNLOCK_CITY_MAP"),
        (Unlock.Vouchers, "UNLOCK_VOUCHERS"), (Unlock.Challenges, "UNLOCK_CHALLENGES"), (Unlock.CoinDoubler, "UNLOCK_COIN_DOUBLER"),
    ];

    private readonly Unlock _part;
    private readonly string _textId;

    public TutorialUnlock() => (_part, _textId) = Array.FindLast(Introduced, IsDue);

    /// <summary>Whether there is nothing to collect, so that the player only reads the sentence.</summary>
    private bool isOnlyShown => _part is Unlock.CityNews or Unlock.News or Unlock.CityMap or Unlock.CoinDoubler;

    public static bool isDue => Array.Exists(Introduced, IsDue) && MenuPanelsManager.inst!.currentActivePanel is CampaignPanel;

    /// <summary>Whether a part isn't introduced yet. Some can be switched off.</summary>
    private static bool IsDue((Unlock part, string _) next) => game.unlocks.IsNew(next.part) && next.part switch
    {
        Unlock.Vouchers => FennickServer.takesVouchers,
        Unlock.Challenges => BattlePassManager.IsEnabled(),
        Unlock.CoinDoubler => CoinsDoublerController.IsFeatureEnabled(),
        _ => true,
    };

    protected override IEnumerable<TutorialStep> Steps()
    {
        if (_part == Unlock.Challenges)
            Panel<RanksProgressionPanelHandler>().opensChallenges = true;
        yield return isOnlyShown ? Remark(_textId, () => Find(_part)) : new(() => Find(_part)?.GetInChildren<Button>(), _textId);
        if (_part == Unlock.Vouchers)
            Panel<ShopPanelHandler>().OpenShop(ShopPanelHandler.OffersPart);
    }

    protected override void Finish() => Learn();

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
