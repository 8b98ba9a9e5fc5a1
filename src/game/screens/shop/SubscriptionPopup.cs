using System.Globalization;
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>
/// The subscription, called the night watch: its rewards at once and each day, its terms, and how to cancel it. While it runs, the
/// daily rewards are claimed here.
/// </summary>
public sealed class SubscriptionPopup : GameScreen
{
    private const float Width = 1500, Height = 880, SceneWidth = 640,
        SceneHeight = 740, SuppliesHeight = 206, Column = SceneWidth + 64, ColumnWidth = Width - Column - 32,
        ButtonHeight = 104, Gap = 16;

    /// <summary>The column about the subscription's state: its top, the gaps between its parts and within them, and the heights.</summary>
    private const float StateTop = 446, PartGap = 34, LineGap = 12, BonusHeight = 96, LineHeight = 28, NoteHeight = 100;

    private SceneObject _panel = null!;
    private Action? _whenHired;
    private SceneObject? _state;
    private (bool isRunning, bool renews, bool hasBonus, bool isReady, bool isKnown) _shown;
    private Text? _bonusTime;
    private ButtonFace? _claim;
    private long _second = -1;

    private static long bonusSeconds => ShopSubscription.GetBuyNowAndGetRemainingTime();

    private static string termsPage => FennickServer.inst?.settings.termsPage ?? "";

    /// <param name="whenHired">Called once the subscription is paid and delivered.</param>
    public static void Show(Action? whenHired = null)
    {
        if (ShopSubscription.isSold || ShopSubscription.isRunning)
            Open<SubscriptionPopup>(order: 30, popup => popup._whenHired = whenHired);
        else
            Toast.Refuse(Localizer.text("OFFER_ENDED"));
    }

    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas)
    {
        canvas.AddPopup(Localizer.text("SUBSCRIPTION_TITLE"), Width, Height, panel =>
        {
            _panel = panel;
            panel.AddText(Localizer.text("SUBSCRIPTION_DAILY"), Lettering.Label, Place.TopLeft(Column, 132));
            RewardTile[] supplies =
                [.. ShopOffers.Subscription.OptionalShopItems.SelectMany(static item => item.ToRewards()).Select(RewardTile.Of)];
            var tiles = panel.AddRect("Supplies", Place.TopLeft(Column, 160, ColumnWidth, SuppliesHeight),
                static row => row.Add<RowLayout>(static layout => layout.spacing = Gap));
            var place = Place.TopLeft(0, 0, (ColumnWidth + Gap) / supplies.Length - Gap, SuppliesHeight);
            foreach (var supply in supplies)
                tiles.AddReward(place, supply.picture, supply.name);
            panel.AddSigned(Icons.Experience.solid,
                string.Format(Localizer.text("SUBSCRIPTION_MORE"), (int)(ShopSubscription.XpCoinPercentageBoost * 100)),
                Lettering.StrongBody,
                Place.TopLeft(Column, 408));
            AddWatchman(panel);
        }, Close);
        Update();
    }

    protected override void Update()
    {
        if (Utils.getSystemTimestamp() is var now && now == _second)
            return;
        _second = now;
        long left = ShopSubscription.GetRemainingTimeToClaim();
        bool isRunning = ShopSubscription.isRunning;
        var state = (isRunning, ShopSubscription.state is { renews: true }, !isRunning && bonusSeconds > 0, left == 0,
            ShopSubscription.state != null && ShopManager.Instance!.shopConfig != null);
        if (_state == null || state != _shown)
        {
            _shown = state;
            LayState();
        }
        _bonusTime?.text = string.Format(Localizer.text("TIME_LEFT"), EventTexts.Write(bonusSeconds));
        if (left > 0)
            _claim?.label.text = string.Format(Localizer.text("SUBSCRIPTION_NEXT"), Utils.timeInSecondsToHMS(left, skipZeroHour: false));
    }

    private static void AddWatchman(SceneObject panel)
    {
        var orson = Skill.All[CharacterIds.CHARACTER_BLACK_MALE.ToString()];
        var scene = panel.AddScene(Place.TopLeft(32, 108, SceneWidth, SceneHeight),
            Pictures.TakeOnSquare(new Vector2(SceneWidth, SceneHeight), 3, 0.34f, 1, CharacterIds.CHARACTER_BLACK_MALE, 0.05f));
        scene.AddBox(Place.AlongBottom(0, 240), Look.Night.WithAlpha(0), 10).endColor = Look.Night.WithAlpha(0.9f);
        bool isNew = orson.IsLocked();
        scene.AddText(string.Format(Localizer.text(isNew ? "SUBSCRIPTION_JOINS" : "SUBSCRIPTION_HERE"), orson.GetName()), Lettering.Title,
            Place.BottomLeft(24, 84, SceneWidth - 48, 40)).minSize = 26;
        string revives = Localizer.count("REWARD_REVIVES", ShopOffers.Subscription.ShopItems.Sum(static item => item.ReviveAmount));
        string note = isNew ? string.Format(Localizer.text("SUBSCRIPTION_STAYS"), revives) : Localizer.text("SUBSCRIPTION_HERE_NOTE");
        scene.AddParagraph(note, Lettering.Body, Place.BottomLeft(24, 14, SceneWidth - 48, 66));
    }

    /// <summary>Shows the subscription's state and the buttons for it.</summary>
    private void LayState()
    {
        if (_state != null)
            SceneObject.Destroy(_state);
        (_bonusTime, _claim) = (null, null);
        _state = _panel.AddRect("State", Place.Fill(), page =>
        {
            page.AddColumn(Place.TopLeft(Column, StateTop, ColumnWidth, 0), PartGap, parts =>
            {
                if (_shown.hasBonus)
                    AddBonus(parts);
                parts.AddColumn(Place.AlongTop(0, 0), LineGap, AddTerms);
            });
            if (_shown.isRunning)
                AddClaim(page);
            else
                AddPurchase(page);
        });
    }

    private void AddBonus(SceneObject parts)
    {
        string gems = Localizer.count("REWARD_GEMS", ShopItems.SubscriptionBonus.GemsAmount);
        var bonus = parts.AddEntry(Place.TopLeft(0, 0, ColumnWidth, BonusHeight), Pictures.Gems, 80,
            string.Format(Localizer.text("SUBSCRIPTION_BONUS"), gems), Localizer.text("SUBSCRIPTION_BONUS_NOTE"));
        _bonusTime = bonus.AddTime("", Place.TopRight(12, 12)); // next to the shorter line
    }

    private void AddTerms(SceneObject lines)
    {
        var (terms, note) = DescribeTerms();
        if (terms != "")
            lines.AddRect("Terms", Place.AlongTop(0, LineHeight)).AddText(terms, Lettering.StrongBody, Place.Left(0, 0));
        lines.AddRect("Note", Place.AlongTop(0, NoteHeight)).AddParagraph(note, Lettering.Small.At(21), Place.Fill());
    }

    private (string terms, string note) DescribeTerms()
    {
        if (!_shown.isRunning)
        {
            string? price = ShopManager.Instance?.GetPriceText(ShopOffers.Subscription.product);
            return (price == null ? "" : string.Format(Localizer.text("PAY_MONTHLY"), price), Localizer.text("SUBSCRIPTION_ABOUT"));
        }
        return (string.Format(Localizer.text(_shown.renews ? "SUBSCRIPTION_RENEWS" : "SUBSCRIPTION_ENDS"), WriteEnd()),
            Localizer.text(_shown.renews ? "SUBSCRIPTION_ABOUT" : "SUBSCRIPTION_ENDS_NOTE"));
    }

    private static string WriteEnd() =>
        Utils.getDateTimeFromTimestamp(ShopSubscription.state!.until).ToLocalTime().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    private void AddPurchase(SceneObject page)
    {
        float room = 0;
        if (termsPage != "")
        {
            room = 180 + Gap;
            page.AddButton(Localizer.text("HELP_TERMS"), ButtonKind.Quiet, Place.BottomLeft(Column - 8, 32, 180, ButtonHeight),
                static () => WebPages.Open(termsPage),
                static face => (face.icon, face.size) = (Icons.Info, 24));
        }
        var place = Place.BottomRight(32, 32, ColumnWidth - room, ButtonHeight);
        if (ShopSubscription.GetOffer() is not { } offer)
        {
            // without a connection, the subscription's state is unknown
            page.AddButton(Localizer.text("SYS_NO_CONNECTION_TITLE"), ButtonKind.Ordinary, place).SetState(false);
            return;
        }
        OfferButton.AddMain(page, offer, place, "SUBSCRIPTION_START", 30, () =>
        {
            Close();
            _whenHired?.Invoke();
        });
    }

    private void AddClaim(SceneObject page)
    {
        float room = 0;
        if (_shown.renews)
        {
            room = 300 + Gap;
            page.AddButton(Localizer.text("SUBSCRIPTION_CANCEL"), ButtonKind.Ordinary,
                Place.BottomLeft(Column, 32, 300, ButtonHeight), AskToCancel,
                static face => face.size = 24);
        }
        var claim = page.AddButton(Localizer.text("SUBSCRIPTION_CLAIM"), _shown.isReady ? ButtonKind.Main : ButtonKind.Ordinary,
            Place.BottomRight(32, 32, ColumnWidth - room, ButtonHeight), Claim).WithKey(Key.Enter, PadButton.South);
        claim.SetState(_shown.isReady);
        _claim = claim.Get<ButtonFace>();
    }

    /// <summary>Claims today's rewards and closes the popup.</summary>
    private void Claim()
    {
        if (!ShopSubscription.Claim("Subscription"))
            return;
        MenuNavigationBar.inst?.UpdateNotificationsStatus();
        Close();
    }

    /// <summary>Cancels the subscription after one confirmation.</summary>
    private static void AskToCancel() =>
        MessagePopup.Offer(Localizer.text("SUBSCRIPTION_CANCEL"), string.Format(Localizer.text("SUBSCRIPTION_CANCEL_ASK"), WriteEnd()),
        (Localizer.text("SUBSCRIPTION_CANCEL"),
            static () => ShopSubscription.Cancel(static () => Toast.Refuse(Localizer.text("SYS_NO_CONNECTION_TITLE")))),
        (Localizer.text("SUBSCRIPTION_KEEP"), static () => { }));
}
