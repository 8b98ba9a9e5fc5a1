using Grimsquad.Content;
using Grimsquad.Screens;
using Grimsquad.Shop;

namespace Grimsquad.Trials;

/// <summary>
/// Opens a page of the shop. --page chooses it: 1 to 3 are offers, cards and money, 4 an offer, 5 a doubled offer, 6 a character to try
/// out, 7 the subscription, 8 and 9 the payment for gems and for the subscription.
/// </summary>
internal static class ShopScene
{
    public static void Build() => SampleMenu.Build(
        static () => ShowStreet(ShopPanelHandler.OffersPart),
        static () => ShowStreet(ShopPanelHandler.CardsPart),
        static () => ShowStreet(ShopPanelHandler.MoneyPart),
        static () => ShowPopup(
            static () => OfferPopup.Show(SampleMenu.BeginSpecialOffer(), ShopOffersManager.GetSpecialOfferRemainingTime)),
        static () => ShowPopup(static () => DoubledOfferPopup.Show(SampleMenu.BeginSpecialOffer())),
        static () => ShowPopup(static () => TrialPopup.Show(CharacterIds.CHARACTER_SHOTGUN_SHERIFF, static () => { })),
        static () => ShowPopup(static () => SubscriptionPopup.Show()),
        static () => Pay(static () => ShopOffers.GemPacks[1]), static () => Pay(static () => ShopSubscription.GetOffer()!));

    private static void ShowStreet(int part)
    {
        MenuStateManager.Instance!.Show<ShopPanelHandler>();
        Scenes.Find<ShopPanelHandler>()!.OpenShop(part);
    }

    private static void Pay(Func<ShopOffer> offer)
    {
        ShowStreet(ShopPanelHandler.MoneyPart);
        MenuStateManager.Instance!.CallLater(0.3f, () => PaymentSheet.Open(offer())); // once the prices are loaded
    }

    private static void ShowPopup(Action show)
    {
        ShowStreet(ShopPanelHandler.OffersPart);
        MenuStateManager.Instance!.CallLater(0.3f, show);
    }
}
