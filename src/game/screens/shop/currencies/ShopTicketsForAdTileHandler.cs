using System.Globalization;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Tickets for a film, once a day, while a special event runs.</summary>
public sealed class ShopTicketsForAdTileHandler : ShopTile
{
    private DisableableButton _button = null!;

    public static bool isFree => isThere && secondsLeft == 0 && hasFilm;

    protected override bool isNews => isFree;

    protected override string title => string.Format(Localizer.text(tickets == 1 ? "TICKET_ONE" : "REWARD_TICKETS"), tickets);
    protected override string contents => $"{tickets} {secondsLeft == 0}";

    private static GameData game => GameData.Instance;
    private static bool isThere => game.IsSpecialEventInProgress() && game.isTutorialCompleted();
    private static bool hasFilm => AdsManager.inst.IsAlive() && AdsManager.inst.IsAdsReady(AdsPos.Ticket);

    private static long secondsLeft =>
        Math.Max(0, game.getSpecialEventFreeTicketLastAdTime() + SWRVE.GetPlatformSpecificResourceAttribute("SpecialEvent", "FreeTicketAdSecondsTimeGap", Utils.DAY_IN_SECONDS) - Utils.getSystemTimestamp());

    /// <summary>Settings may give more at later stages.</summary>
    private static int tickets
    {
        get
        {
            string[] stages = SWRVE.GetPlatformSpecificResourceAttribute("SpecialEvent", "FreeTicketPerAd", "1").Split(',');
            return int.TryParse(stages.ElementAtOrDefault(game.GetSpecialEventCurrentStage() - 1) ?? stages[0], NumberStyles.Integer, CultureInfo.InvariantCulture, out int count) ? Math.Max(1, count) : 1;
        }
    }

    public override bool Stock() => isThere;

    protected override void Lay(SceneObject house)
    {
        house.AddWindow(ShopPieces.Wood, Icons.Ticket.solid, secondsLeft == 0);
        _button = house.AddButton(" ", ButtonKind.Ordinary, ShopPieces.SmallButton, AdButtonClicked);
    }

    protected override void Tick()
    {
        var face = _button.Get<ButtonFace>()!;
        long left = secondsLeft;
        _button.SetState(left == 0 && hasFilm);
        face.ShowWait(left, Localizer.text(hasFilm ? "SHOP_FREE" : "FREE_CHEST_NO_FILM"));
        if (left == 0)
            face.icon = hasFilm ? Icons.Video : null;
    }

    private void AdButtonClicked()
    {
        if (secondsLeft > 0)
            return;
        AdsManager.inst.PlayAds(AdsPos.Ticket, () =>
        {
            game.noteSpecialEventFreeTicketLastAdTime();
            game.RecordPotencialRewardedVideo();
            game.RecordRewardedVideoWatch();
            PlayerReward.GrantAll([new PlayerRewardTickets(tickets)], "specialLiveEventOutOfTicketsPopup");
            onChange();
        });
    }
}
