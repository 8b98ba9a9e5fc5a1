/*
 * Takes an offer through payment: Open starts a ShopPurchaser and puts the sheet on screen, and
 * Lay subscribes LayStep to the purchaser's changes. LayStep swaps the panel for the question, the
 * result or the refusal, while Update adds the waiting panel if an answer takes long. The purchase
 * is confirmed in Pay. Closing goes through Back, which leaves the purchaser, destroys the sheet
 * and, after a delivery, hands the goods to DeliveredGoods.
 */
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>The dialog in which everything that costs money is paid. The player can leave it at any time.</summary>
public sealed class PaymentSheet : GameScreen
{
    private const int Order = 40;
    private const float Width = 680, Margin = 32, Gap = 20;

    /// <summary>Seconds for which the pay button rests, so that a double click on the price doesn't pay.</summary>
    private const float RestSeconds = 0.5f;

    /// <summary>Seconds until the sheet says that it waits for an answer, and until it says that the player needn't wait.</summary>
    private const float WaitingAfter = 0.4f, GoOnAfter = 10;

    private SceneObject _canvas = null!;
    private SceneObject? _sheet;

    /// <summary>Bought characters that the player didn't own before.</summary>
    private Skill[] _newcomers = [];
    private Action? _whenDelivered;
    /// <summary>
    /// The small text of the waiting panel, until Update has reworded it or the step changes; null
    /// at other times.
    /// </summary>
    private Text? _waitingNote;
    /// <summary>
    /// Real time at which the current step was laid. Both waits count from it, so the second note
    /// comes 10 seconds into the step, not 10 seconds after the waiting panel.
    /// </summary>
    private float _stepStart;
    private bool _isWaiting;

    /// <summary>Whether the city's relief fund pays. Its vouchers need no order number.</summary>
    private static bool isFund => FennickServer.takesVouchers;

    /// <summary>The purchase that is paid here.</summary>
    public ShopPurchaser purchaser { get; private set; } = null!;

    /// <summary>Opens the payment of an offer. The action runs once it is paid and its last chest is opened.</summary>
    public static void Open(ShopOffer offer, Action? whenDelivered = null)
    {
        if (ShopManager.Instance is not { } shop)
            return;
        var purchaser = new ShopPurchaser(shop, offer);
        // The purchaser may change before the sheet listens to it. Nothing is lost, because Lay
        // draws the step that it finds.
        purchaser.Begin();
        Open<PaymentSheet>(Order, sheet => (sheet.purchaser, sheet._whenDelivered) = (purchaser, whenDelivered));
    }

    /// <summary>Closes the sheet, and shows the goods if they were delivered.</summary>
    public override void Back()
    {
        // Taken before Leave, so that the result doesn't depend on what Leave does to the step.
        bool isDelivered = purchaser.step == PurchaseStep.Delivered;
        purchaser.Leave();
        // Destroying the sheet brings OnDestroy, which calls Leave once more, so Leave has to bear
        // a second call.
        SceneObject.Destroy(sceneObject);
        if (!isDelivered)
            return;
        var bought = purchaser.purchase.offer;
        // Runs after the sheet is gone. The caller's action comes first, then the popup, if the
        // offer can be doubled and the player can pay it again; an unknown price is checked as 0.
        DeliveredGoods.Show(_newcomers, purchaser.chests, () =>
        {
            _whenDelivered?.Invoke();
            if (bought.canBeDoubled && FennickServer.CanPay(ShopManager.Instance!.GetPrice(bought.product) ?? 0))
                DoubledOfferPopup.Show(bought);
        });
    }

    public override void Close() => Back();

    protected override void Lay(SceneObject canvas)
    {
        _canvas = canvas;
        // Covers the screen and catches the pointer, so that clicks beside the panel don't reach
        // what lies below.
        canvas.AddBox(Place.Fill(), Look.Dimmer, 0).takesPointer = true;
        purchaser.Changed += LayStep;
        LayStep();
    }

    protected override void Update()
    {
        // The pattern takes both steps together before the other conditions apply. A step that
        // ends after 0.3 seconds never shows the waiting panel; one of 2 seconds does. Without
        // _isWaiting, the panel would be rebuilt in each frame.
        if (purchaser.step is PurchaseStep.Ordering or PurchaseStep.Paying && !_isWaiting && Time.realNow - _stepStart > WaitingAfter)
        {
            _isWaiting = true;
            AddState("PAY_WAITING", Localizer.text("PAY_ASKING"), Localizer.text("PAY_MOMENT"),
                static sheet => sheet.AddWindows(5, 0, Place.Top(0, 158, 200, 22)).isWaiting = true, null);
        }
        if (_waitingNote != null && Time.realNow - _stepStart > GoOnAfter)
        {
            _waitingNote.text = Localizer.text("PAY_GO_ON");
            _waitingNote = null;
        }
    }

    protected override void OnDestroy()
    {
        purchaser.Changed -= LayStep;
        purchaser.Leave(); // the scene may have ended
    }

    private void LayStep()
    {
        // The text belongs to the panel of the step before, which may be destroyed next, so Update
        // mustn't write to it any more.
        _waitingNote = null;
        // Each change restarts the clock, so paying gets its own 0.4 seconds after ordering.
        _stepStart = Time.realNow;
        _isWaiting = false;
        string order = purchaser.purchase.orderId;
        switch (purchaser.step)
        {
            case PurchaseStep.Asking:
                ShowContent(isFund ? "PAY_FUND" : "PAY_TITLE", Width, 0, AddQuestion);
                break;
            case PurchaseStep.Ordering or PurchaseStep.Paying:
                break; // the answer usually comes at once
            case PurchaseStep.Delivered:
                AddState("PAY_DONE", NameOfGoods(),
                    isFund ? Localizer.text("PAY_STAMPED") : string.Format(Localizer.text("PAY_ORDER_DONE"), order),
                    AddGoods, "CONTINUE");
                break;
            case PurchaseStep.Cancelled:
                Close(); // the player knows what he has done
                break;
            default:
                // If vouchers ran short and the balance is known, the note tells what is left.
                // Otherwise it says that nothing was taken, after the order number if there is
                // one.
                string note = purchaser.reason == Vouchers.TooLittle && FennickServer.voucherCents is { } cents
                    ? Localizer.Join(string.Format(Localizer.text("PAY_LEFT"), Vouchers.Write(cents)), VoucherNote.WriteNext(cents))
                    : Localizer.Join(order != "" ? string.Format(Localizer.text("PAY_ORDER_NUMBER"), order) : "",
                        Localizer.text("PAY_NOTHING_TAKEN"));
                // The reason is a text id that also serves as the mark of a lost connection, so it
                // must stay equal to the id that the purchaser gives.
                bool isLost = purchaser.reason == "SYS_NO_CONNECTION_TITLE";
                AddState("PAY_REFUSED", Localizer.textOrOwn(purchaser.reason),
                    isLost ? $"{note} {ErrorReporting.NoConnectionNote}" : note, sheet =>
                    {
                        sheet.AddSeal(Icons.Close, Place.Top(0, 112, 72, 72), Look.Brick);
                        if (isLost)
                            sheet.AddButton(Localizer.text("REPORT_ISSUE"), ButtonKind.Quiet, Place.TopLeft(16, 108, 140, 56),
                                static () => HelpScreen.Show(ErrorReporting.NoConnection), static face => face.size = 20);
                    }, "PAY_BACK");
                break;
        }
    }

    private void AddQuestion(SceneObject sheet)
    {
        var offer = purchaser.purchase.offer;
        // && binds before ||: a subscription counts as a pack, gems don't, and other offers do if
        // their contents read differently from their title. A title equal to its contents is thus
        // not shown twice; PAY_ONCE takes the second line.
        bool isMonthly = offer.kind == OfferKind.Subscription,
            isPack = isMonthly || offer.kind != OfferKind.Gems && ContentsOf(offer) != offer.title;
        sheet.StackUp(Gap, new Padding(Margin, PanelFace.RoofHeight + Margin, Margin, Margin));
        sheet.AddLine(Place.AlongTop(0, 150), 24, goods =>
        {
            goods.AddDisplay(Place.Left(0, 0, 156, 150), ShopPieces.Teal, ShopPieces.PictureOf(offer));
            goods.AddColumn(Place.Left(0, 0), 8, texts =>
            {
                texts.AddText(isPack ? offer.title : ContentsOf(offer), Lettering.Title);
                texts.AddParagraph(isPack ? ContentsOf(offer) : Localizer.text("PAY_ONCE"), Lettering.Body);
            }).Grow();
        });
        string price = ShopManager.Instance!.GetPriceText(offer.product) ?? "";
        sheet.AddColumn(Place.AlongTop(0, 0), 0, facts =>
        {
            if (!isFund)
                AddFact(facts, Localizer.text("PAY_ORDER"), purchaser.purchase.orderId);
            // OfType drops the items that unlock no character. One character can get both rows
            // below, or none.
            foreach (var card in offer.ShopItems.Select(static item => item.unlocked).OfType<Skill>())
            {
                if (Roster.OnlyLeads(card))
                    AddFact(facts, card.GetName(), Localizer.text("SQUAD_ONLY_LEADS"));
                if (card.IsLocked() && FreeWay.Find(card) is { } way)
                    AddFact(facts, card.GetName(), way.text);
            }
            AddFact(facts, Localizer.text("PAY_PRICE"), isMonthly ? string.Format(Localizer.text("PAY_MONTHLY"), price) : price);
        });
        // With a voucher balance, the entry says that no real money is paid and explains the
        // vouchers. Otherwise it names the server by its host alone; Uri throws if ServerAdd isn't
        // an absolute address.
        var (money, explanation) = FennickServer.voucherCents is { } cents
            ? (Localizer.text("PAY_NO_REAL_MONEY"), VoucherNote.Write(cents))
            : (string.Format(Localizer.text("PAY_REAL_MONEY"), new Uri(FennickServer.inst!.ServerAdd).Host), Localizer.text("PAY_PAGE"));
        sheet.AddEntry(Place.TopLeft(0, 0, Width - 2 * Margin, 108), Icons.Info.line, 36, money, explanation);
        sheet.AddText(Localizer.text("PAY_KEY"), Lettering.Small, color: Look.Soft).align = TextAlign.Right;
        sheet.AddLine(Place.AlongTop(0, 104), Gap, buttons =>
        {
            // No button has the key Enter, so that players who press it to continue neither pay nor lose their order.
            // The focus starts here.
            buttons.AddButton(Localizer.text("CANCEL"), ButtonKind.Ordinary, Place.Left(0, 0, 220, 104), Close).isStart = true;
            buttons.AddButton(Localizer.text("PAY"), ButtonKind.Main, Place.Left(0, 0, 0, 104), Pay, static face => face.size = 32)
                .WithKey(Key.P, PadButton.North).Grow().Rest(RestSeconds);
        });
    }

    private void Pay()
    {
        // Has to come before Confirm: once the goods are delivered, the characters are no longer
        // locked and FindNewcomers would miss them.
        _newcomers = DeliveredGoods.FindNewcomers(purchaser.purchase);
        purchaser.Confirm();
    }

    private string NameOfGoods()
    {
        var offer = purchaser.purchase.offer;
        return offer.kind == OfferKind.Gems ? string.Format(Localizer.text("PAY_YOURS"), ContentsOf(offer))
            : Localizer.text("PAY_ALL_YOURS");
    }

    private static string ContentsOf(ShopOffer offer) =>
        PlayerReward.NameAll(offer.ShopItems.SelectMany(static item => item.ToRewards()));

    private static void AddFact(SceneObject facts, string name, string value)
    {
        facts.AddLine(Place.AlongTop(0, 54), 16, line =>
        {
            line.AddText(name, Lettering.Body, color: Look.Soft).Grow();
            line.AddText(value, Lettering.StrongBody);
        });
        facts.AddBox(Place.AlongTop(0, 2), Look.Tile, 0);
    }

    /// <param name="button">Text id of the button; null while the player can only wait.</param>
    private void AddState(string state, string title, string note, Action<SceneObject> addMark, string? button) =>
        ShowContent(state, 500, 392, sheet =>
        {
            addMark(sheet);
            sheet.AddText(title, Lettering.Label, Place.Top(0, button == null ? 236 : 218));
            var small = sheet.AddText(note, Lettering.Small, Place.Top(0, button == null ? 276 : 256), Look.Soft);
            // Without a button the panel is the waiting one, and Update needs its note to reword
            // it later.
            if (button == null)
                _waitingNote = small;
            else
                sheet.AddButton(Localizer.text(button), ButtonKind.Ordinary, Place.Bottom(0, 24, 320, 72), Close)
                    .WithKey(Key.Enter, PadButton.South);
        });

    /// <summary>Replaces the sheet's content.</summary>
    private void ShowContent(string title, float width, float height, Action<SceneObject> build)
    {
        if (_sheet != null)
            SceneObject.Destroy(_sheet);
        _sheet = _canvas.AddPanel(Localizer.text(title), Place.Center(0, 0, width, height), build, Close).sceneObject;
    }

    /// <summary>Celebrates the bought goods.</summary>
    private void AddGoods(SceneObject sheet)
    {
        var goods = sheet.AddIcon(ShopPieces.PictureOf(purchaser.purchase.offer), Place.Top(0, 84, 112, 112));
        // The seal is a child of the picture, so it sits at the picture's corner.
        goods.sceneObject.AddSeal(Icons.Check, Place.BottomRight(-12, 0, 40, 40), Look.Mint);
        Confetti.Burst(goods.rectTransform, Look.Lamp);
    }
}
