/*
 * Sells the subscription or, while it runs, lets the player claim the daily rewards and cancel.
 * Lay builds the fixed parts once: the scene with the watchman and the column with the daily
 * supplies. Update then compares the subscription's state with the one last laid out, and LayState
 * rebuilds the lower part of the column only when they differ. In between, Update just rewrites
 * the countdown texts. The methods that add the terms and buttons read _shown, so it must be set
 * before LayState runs.
 */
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
    private const float SceneWidth = 640, SceneHeight = 740, ColumnWidth = 764, SuppliesHeight = 206, ButtonHeight = 104;

    /// <summary>The gaps between the parts of the column, and within them.</summary>
    private const float PartGap = 32, Gap = 16;

    /// <summary>The column beside the scene, which ends with the subscription's state.</summary>
    private SceneObject _column = null!;
    /// <summary>
    /// Null if the caller has nothing to do after the purchase.
    /// </summary>
    private Action? _whenHired;
    private SceneObject? _state;
    /// <summary>
    /// The state that the present layout was built from. No builder reads isKnown; it is here so
    /// that the price and the purchase button are laid again once the subscription's state and the
    /// shop's list have both arrived.
    /// </summary>
    private (bool isRunning, bool renews, bool hasBonus, bool isReady, bool isKnown) _shown;
    /// <summary>
    /// This and _claim are null while the layout has no such part, and Update then skips them.
    /// </summary>
    private Text? _bonusTime;
    private ButtonFace? _claim;
    /// <summary>
    /// No timestamp equals -1, so the first Update always does its work.
    /// </summary>
    private long _second = -1;

    private static long bonusSeconds => ShopSubscription.SecondsOfBonus();

    private static string termsPage => FennickServer.inst?.settings.termsPage ?? "";

    /// <param name="whenHired">Called once the subscription is paid and delivered.</param>
    public static void Show(Action? whenHired = null)
    {
        // A running subscription opens the popup even if it is no longer sold, so that it can
        // still be claimed and cancelled.
        if (!ShopSubscription.isSold && !ShopSubscription.isRunning)
        {
            Toast.Refuse(Localizer.text("OFFER_ENDED"));
            return;
        }
        ShopSubscription.BeginBonus(); // a card can lead here before the player's first visit to the shop
        Open<SubscriptionPopup>(order: 30, popup => popup._whenHired = whenHired);
    }

    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas)
    {
        // Three gaps of 32 lie left of the scene, between scene and column, and right of the
        // column: 640 + 764 + 96 = 1500.
        canvas.AddPopup(Localizer.text("SUBSCRIPTION_TITLE"), SceneWidth + ColumnWidth + 3 * 32, 880, panel =>
        {
            _column = panel.AddColumn(Place.AlongRight(32, ColumnWidth, 112, 32), PartGap, static column =>
                column.AddSection(Localizer.text("SUBSCRIPTION_DAILY"), Gap, static section =>
                {
                    section.AddLine(Place.AlongTop(0, SuppliesHeight), Gap, static tiles =>
                    {
                        foreach (var reward in ShopOffers.Subscription.OptionalShopItems.SelectMany(static item => item.ToRewards()))
                            RewardTile.Of(reward).Add(tiles, Place.Left(0, 0, 0, SuppliesHeight)).Grow();
                    });
                    // The share is a fraction: 0.5 is written as 50.
                    section.AddTextWithIcon(Icons.Experience.solid,
                        string.Format(Localizer.text("SUBSCRIPTION_MORE"), (int)(ShopSubscription.extraShare * 100)),
                        Lettering.StrongBody);
                })).sceneObject;
            AddWatchman(panel);
        }, Close);
        // Builds the state at once instead of a frame later. It needs _column, so it comes after
        // the panel.
        Update();
    }

    protected override void Update()
    {
        // Runs every frame, but goes on only when the timestamp has changed.
        if (Utils.getSystemTimestamp() is var now && now == _second)
            return;
        _second = now;
        long left = ShopSubscription.SecondsToClaim();
        bool isRunning = ShopSubscription.isRunning;
        // Same order as in _shown. The bonus counts only before the subscription runs, and a claim
        // is ready at exactly 0 seconds left.
        var state = (isRunning, ShopSubscription.state is { renews: true }, !isRunning && bonusSeconds > 0, left == 0,
            ShopSubscription.state != null && ShopManager.Instance!.shopConfig != null);
        if (_state == null || state != _shown)
        {
            _shown = state;
            LayState();
        }
        // The texts are written after a possible rebuild, so they reach the new labels and not the
        // destroyed ones.
        _bonusTime?.text = string.Format(Localizer.text("TIME_LEFT"), OfferPage.WriteTime(bonusSeconds));
        // At 0 nothing is written: going from 1 to 0 has flipped isReady, and the rebuilt button
        // already carries the claim text.
        if (left > 0)
            _claim?.label.text = string.Format(Localizer.text("SUBSCRIPTION_NEXT"), Utils.timeInSecondsToHMS(left, skipZeroHour: false));
    }

    /// <summary>Says that the watchman joins, or that he is here.</summary>
    internal static string Announce(Skill watchman) =>
        string.Format(Localizer.text(watchman.IsLocked() ? "SUBSCRIPTION_JOINS" : "SUBSCRIPTION_HERE"), watchman.GetName());

    private static void AddWatchman(SceneObject panel)
    {
        var orson = Skill.All[CharacterIds.CHARACTER_BLACK_MALE.ToString()];
        var scene = panel.AddScene(Place.TopLeft(32, 108, SceneWidth, SceneHeight),
            Pictures.TakeOnSquare(new Vector2(SceneWidth, SceneHeight), 3, 0.34f, 1, CharacterIds.CHARACTER_BLACK_MALE, 0.05f));
        // Darkens the lowest 240 units towards the bottom, behind the two texts laid over the
        // picture.
        scene.AddBox(Place.AlongBottom(0, 240), Look.Night.WithAlpha(0), 10).endColor = Look.Night.WithAlpha(0.9f);
        scene.AddText(Announce(orson), Lettering.Title, Place.BottomLeft(24, 84, SceneWidth - 48, 40)).minSize = 26;
        // Adds up the revives of all items that come at once; only the note for a locked watchman
        // names them.
        string revives = Localizer.count("REWARD_REVIVES", ShopOffers.Subscription.ShopItems.Sum(static item => item.ReviveAmount));
        string note = orson.IsLocked() ? string.Format(Localizer.text("SUBSCRIPTION_STAYS"), revives)
            : Localizer.text("SUBSCRIPTION_HERE_NOTE");
        scene.AddParagraph(note, Lettering.Body, Place.BottomLeft(24, 14, SceneWidth - 48, 66));
    }

    /// <summary>Shows the subscription's state and the buttons for it.</summary>
    private void LayState()
    {
        // The old labels go with the old state. Both fields are cleared because AddBonus and
        // AddClaim set them again only if their part is laid.
        if (_state != null)
            SceneObject.Destroy(_state);
        (_bonusTime, _claim) = (null, null);
        _state = _column.AddColumn(Place.Fill(), PartGap, parts =>
        {
            if (_shown.hasBonus)
                AddBonus(parts);
            parts.AddColumn(Place.AlongTop(0, 0), Gap, AddTerms);
            // Takes up the free height, which keeps the buttons at the bottom however long the
            // terms are.
            parts.AddSpace();
            parts.AddLine(Place.AlongTop(0, ButtonHeight), Gap, _shown.isRunning ? AddClaim : AddPurchase);
        }).Grow().sceneObject;
    }

    private void AddBonus(SceneObject parts)
    {
        string gems = Localizer.count("REWARD_GEMS", ShopItems.SubscriptionBonus.GemsAmount);
        var bonus = parts.AddEntry(Place.TopLeft(0, 0, ColumnWidth, 96), Pictures.Gems, 80,
            string.Format(Localizer.text("SUBSCRIPTION_BONUS"), gems), Localizer.text("SUBSCRIPTION_BONUS_NOTE"));
        _bonusTime = bonus.AddTime("", Place.TopRight(12, 12)); // next to the shorter line
    }

    private void AddTerms(SceneObject lines)
    {
        var (terms, note) = DescribeTerms();
        // Without a known price there is no terms line, only the note.
        if (terms != "")
            lines.AddText(terms, Lettering.StrongBody);
        lines.AddParagraph(note, Lettering.Small.At(21));
    }

    /// <summary>
    /// Chooses among three cases: not running gives the monthly price, renewing gives the date of
    /// renewal, and cancelled but still running gives the date of the end.
    /// </summary>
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

    /// <summary>
    /// Needs a subscription state. It is called only for the terms of a running subscription and
    /// from the cancel button, which is laid only for one that renews.
    /// </summary>
    private static string WriteEnd() =>
        Localizer.date(Utils.getDateTimeFromTimestamp(ShopSubscription.state!.until).ToLocalTime());

    private void AddPurchase(SceneObject buttons)
    {
        if (termsPage != "")
            buttons.AddButton(Localizer.text("HELP_TERMS"), ButtonKind.Quiet, Place.Left(0, 0, 180, ButtonHeight),
                static () => WebPages.Open(termsPage),
                static face => (face.icon, face.size) = (Icons.Info, 24));
        var place = Place.Left(0, 0, 0, ButtonHeight);
        if (ShopSubscription.GetOffer() is not { } offer)
        {
            // without a connection, the subscription's state is unknown
            buttons.AddButton(Localizer.text("SYS_NO_CONNECTION_TITLE"), ButtonKind.Ordinary, place).Grow().SetState(false);
            return;
        }
        // The popup closes before the callback runs, so it doesn't cover a screen that the
        // callback opens.
        OfferButton.AddMain(buttons, offer, place, "SUBSCRIPTION_START", 30, () =>
        {
            Close();
            _whenHired?.Invoke();
        }).Grow();
    }

    private void AddClaim(SceneObject buttons)
    {
        // A subscription that no longer renews has nothing left to cancel, so the claim button
        // gets the whole row.
        if (_shown.renews)
            buttons.AddButton(Localizer.text("SUBSCRIPTION_CANCEL"), ButtonKind.Ordinary, Place.Left(0, 0, 300, ButtonHeight), AskToCancel,
                static face => face.size = 24).isNoStart = true;
        // Laid even when nothing can be claimed yet: it is then disabled and serves Update as the
        // place for the countdown.
        var claim = buttons.AddButton(Localizer.text("SUBSCRIPTION_CLAIM"), _shown.isReady ? ButtonKind.Main : ButtonKind.Ordinary,
            Place.Left(0, 0, 0, ButtonHeight), Claim).WithKey(Key.Enter, PadButton.South).Grow();
        claim.SetState(_shown.isReady);
        _claim = claim.Get<ButtonFace>();
    }

    /// <summary>Claims today's rewards and closes the popup.</summary>
    private void Claim()
    {
        // If the claim fails, the popup stays open and the menu's counters are left as they are.
        if (!ShopSubscription.Claim("Subscription"))
            return;
        MenuNavigationBar.inst?.UpdateNotificationsStatus();
        Close();
    }

    /// <summary>Cancels the subscription after one confirmation. Both Enter and Escape keep it.</summary>
    private static void AskToCancel() =>
        MessagePopup.Offer(Localizer.text("SUBSCRIPTION_CANCEL"), string.Format(Localizer.text("SUBSCRIPTION_CANCEL_ASK"), WriteEnd()),
        (Localizer.text("SUBSCRIPTION_KEEP"), static () => { }),
        (Localizer.text("SUBSCRIPTION_CANCEL"),
            static () => ShopSubscription.Cancel(static () => Toast.Refuse(Localizer.text("SYS_NO_CONNECTION_TITLE")))));
}
