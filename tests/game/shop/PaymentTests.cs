/*
 * Checks how the shop orders, pays for and delivers goods when the answers it gets are broken,
 * repeated or late. Tests that need a server start a LoopbackPublisher, whose answer callback
 * returns a reply for the paths under test and null for other requests. They then enter the shop
 * with GoShopping and run frames until a state is reached. Many callbacks read local variables
 * that the test changes later, so the order of assignment, ComeHome and RunUntil decides which
 * answer a request meets. Player, shop and clock are state shared through the fixture.
 */
using Grimsquad.Screens;
using Grimsquad.Shop;

namespace Grimsquad.Tests.Shop;

/// <summary>Payment services and publishers that answer wrongly, late, twice, or about somebody else's order.</summary>
public sealed class PaymentTests : ShopFixture
{
    /// <summary>
    /// Payment is compared as a whole path, whereas Order and Query are prefixes, because query
    /// paths go on and end in the order number, as in "=A1".
    /// </summary>
    private const string Order = "pay/index.php/GetBillNumber/getbillno", Payment = "pay/index.php/Alipay/prepareorder",
        Query = "pay/index.php/QueryOrder/query";

    public override void Dispose()
    {
        // The opener is static and would outlive the test together with the locals it captures, so
        // it is replaced by one that reports failure.
        Outside.open = static _ => Task.FromResult(false);
        // Just this exact text is dropped; other errors are still in the list when base.Dispose
        // runs.
        errors.RemoveAll(static error => error == "resultStatus={4000}"); // a payment that was refused
        base.Dispose();
    }

    /// <summary>
    /// Status 9000 alone doesn't prove a payment: it needs code 10000 in the result, and with an
    /// empty result it is a refusal. A result with code 10000 that comes first wins over a later
    /// 6001. Semicolons, braces and a lone quote inside values must not upset the splitting. Null
    /// means that the answer can't be read, which differs from Open, where it is readable but
    /// decides nothing.
    /// </summary>
    [Theory]
    [InlineData("resultStatus={9000};memo={};result={{\"alipay_trade_app_pay_response\":{\"code\":\"10000\",\"msg\":\"a;b}\",\"out_trade_no\":\"A1\"},\"sign\":\"x\"}}",
        PaymentOutcome.Paid)]
    [InlineData("result={{\"alipay_trade_app_pay_response\":{\"code\":\"10000\",\"out_trade_no\":\"A1\"}}};resultStatus={6001}",
        PaymentOutcome.Paid)]
    [InlineData("resultStatus={9000};result={{\"alipay_trade_app_pay_response\":{\"code\":\"40004\",\"out_trade_no\":\"A1\"}}}",
        PaymentOutcome.Refused)]
    [InlineData("resultStatus={9000};memo={};result={}", PaymentOutcome.Refused)]
    [InlineData("resultStatus={6001};memo={};result={}", PaymentOutcome.Cancelled)]
    [InlineData("resultStatus={4000};memo={Don\"t};result={}", PaymentOutcome.Refused)]
    [InlineData("resultStatus={9000};memo={};result={{\"alipay_trade_app_pay_response\":{\"code\":\"100", null)]
    [InlineData("\n<html style={a}>502 Bad gateway</html>", null)]
    [InlineData("", null)]
    [InlineData("memo={}", PaymentOutcome.Open)]
    public void TheFirstDecisivePartOfAPaymentAnswerCounts(string answer, PaymentOutcome? outcome) =>
        Assert.Equal(outcome, PaymentResult.Read(answer, "A1")?.outcome);

    /// <summary>
    /// The connected case proves that coming home does send both requests; without it, their
    /// absence in the other case would mean little.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WithoutAConnectionTheShopSendsNoRequests(bool isCutOff)
    {
        using var publisher = new LoopbackPublisher(folder);
        GoShopping();
        RunFrames(60);
        // Requests from entering the shop are forgotten here, so that IsAsked sees what ComeHome
        // causes.
        publisher.requests.Clear();
        InternetConnectionManager.isCutOff = isCutOff;
        ComeHome();
        if (isCutOff)
        {
            // Absence can't be waited for, so a fixed number of frames gives a forbidden request
            // time to appear.
            RunFrames(60);
            Assert.False(IsAsked("getshoplist") || IsAsked("retryrecharge"));
        }
        else
            RunUntil(() => IsAsked("getshoplist") && IsAsked("retryrecharge"));

        bool IsAsked(string what) => publisher.requests.Any(request => request.path.Contains(what));
    }

    [Fact]
    public void APaymentsSignatureStaysOutOfTheLog()
    {
        List<string> lines = [];
        void Note(LogLevel level, string text) => lines.Add(text);
        var usual = Log.level;
        // At a stricter level the line might not be written, and the check for the secret would
        // pass on an empty list. For the same reason the test also requires the JudgeAlipayResult
        // line.
        Log.level = LogLevel.Info;
        Log.written += Note;
        PaymentResult.Read("resultStatus={9000};result={{\"alipay_trade_app_pay_response\":{\"code\":\"10000\",\"out_trade_no\":\"A1\"},\"sign\":\"secret=\"}}", "A1");
        Log.written -= Note;
        Log.level = usual;
        Assert.Contains(lines, static line => line.Contains("JudgeAlipayResult 2"));
        Assert.DoesNotContain(lines, static line => line.Contains("secret"));
    }

    /// <summary>
    /// A page, an error object, nothing, "null" and "-1" all fail as order numbers. The refusal
    /// carries the shop's own text key, even where the reply has a message such as "Sold out."
    /// </summary>
    [Theory]
    [InlineData("<html>Not found</html>")]
    [InlineData("""{"ret":1,"msg":"Sold out."}""")]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("-1")]
    public void AnOrderWithoutANumberIsNotPaid(string reply)
    {
        using var publisher = new LoopbackPublisher(folder) { answer = (path, _) => path.StartsWith(Order) ? reply : null };
        GoShopping();
        var purchaser = Begin(gems);
        RunUntil(() => purchaser.step == PurchaseStep.Refused);
        // Confirming after the refusal must not leave an open purchase behind.
        purchaser.Confirm();
        Assert.Empty(player.openPurchases);
        Assert.Equal("NOT_INITIALIZED_TITLE", purchaser.reason);
    }

    /// <summary>
    /// With status 404 the purchase has to end as refused, whatever the body holds: a page, JSON or
    /// nothing.
    /// </summary>
    [Theory]
    [InlineData("<html>Not found</html>")]
    [InlineData("""{"message":"Not found"}""")]
    [InlineData("")]
    public void AnErrorIsNoPayment(string reply)
    {
        using var publisher = new LoopbackPublisher(folder) { status = 404, answer = (path, _) =>
            path.StartsWith(Order) ? "A1" : path == Payment ? reply : null };
        SetPaymentPage();
        GoShopping();
        var purchaser = Begin(gems);
        RunUntil(() => purchaser.step == PurchaseStep.Refused);
    }

    /// <summary>
    /// Call it once the publisher exists, since the settings file must be there to be read, and
    /// before GoShopping, as both callers do. The replacement hits each closing brace and begins
    /// with a comma, so it relies on a flat JSON object that already has a member.
    /// </summary>
    private void SetPaymentPage()
    {
        string settings = folder.File("server.json");
        File.WriteAllText(settings, File.ReadAllText(settings).Replace("}", ""","paymentPage":"https://pay.example/?order="}"""));
    }

    /// <summary>
    /// A payment answer that is itself an address is opened, without its trailing line break. Other
    /// text is escaped and appended to the configured page: "=" becomes %3D, "&amp;" becomes %26
    /// and "+" becomes %2B, so that the page receives it as one value.
    /// </summary>
    [Theory]
    [InlineData("https://pay.example/A1\n", "https://pay.example/A1")]
    [InlineData("sum=6&sign=a+b", "https://pay.example/?order=sum%3D6%26sign%3Da%2Bb")]
    public void OnlyTheReceiptOfTheSameOrderCountsAndOnlyOnce(string payment, string expectedPage)
    {
        string answer = "";
        using var publisher = new LoopbackPublisher(folder);
        SetPaymentPage();
        // The order number arrives with spaces and a second line; only "A1" may remain, or the
        // receipt for A1 would not match later.
        publisher.answer = (path, _) => path.StartsWith(Order) ? " A1 \nnew" : path == Payment ? payment
            : path.StartsWith(Query) ? answer : null;
        string page = "";
        Outside.open = address =>
        {
            page = address.AbsoluteUri;
            return Task.FromResult(true);
        };
        GoShopping();
        var purchaser = Begin(gems);
        RunUntil(() => purchaser.step == PurchaseStep.Asking);
        purchaser.Confirm();
        Assert.Equal(expectedPage, page);

        // The three wrong answers are a web page, a genuine receipt cut short by nine characters,
        // and a complete receipt for another order.
        foreach (string wrong in (string[])["<html>", PaymentResult.Paid("A1")[..^9], PaymentResult.Paid("B2")])
        {
            answer = wrong;
            int asked = publisher.requests.Count;
            // Waits for two further requests, so that the wrong answer has had time to be read and
            // the shop is seen to go on asking.
            RunUntil(() => publisher.requests.Count > asked + 1);
            Assert.Equal((PurchaseStep.Paying, 0), (purchaser.step, player.gems));
        }

        // The player continues, and buys something else meanwhile.
        purchaser.Leave();
        // The publisher gives this purchase the number A1 as well, so a single receipt could be
        // taken for both. It must pay for the first and leave the second at Asking.
        var second = Begin(gems);
        answer = PaymentResult.Paid("A1");
        RunUntil(static () => player.gems > 0);
        OpenAll();
        Assert.Equal((gemsInPack, PurchaseStep.Asking), (player.gems, second.step));
        // The receipt is still on offer when the shop is entered again, and must not deliver a
        // second pack.
        shop.ComeHome();
        RunSeconds(1);
        Assert.Equal(gemsInPack, player.gems);
    }

    [Fact]
    public void GoodsThatArriveAfterThePaymentWindowHasGoneWaitForThePlayer()
    {
        string answer = "";
        using var publisher = new LoopbackPublisher(folder);
        publisher.answer = (path, _) => path.StartsWith(Order) ? "A1" : path.StartsWith(Query) ? answer : null;
        GoShopping();
        PaymentSheet.Open(gems);
        RunUntil(static () => purchaser!.step == PurchaseStep.Asking);
        purchaser!.Confirm();
        // The answer is still empty here, so the window closes on an undecided order. The receipt
        // is released only after purchaser has become null, which makes the goods arrive without a
        // window.
        ComeHome();
        RunUntil(static () => purchaser == null);
        answer = PaymentResult.Paid("A1");
        RunUntil(static () => Scenes.Find<ShopNews>() != null);
        OpenAll();
        Assert.Equal(gemsInPack, player.gems);
    }

    /// <summary>
    /// Status 6001 decides the order, so besides closing the window it has to remove the open
    /// purchase; otherwise the shop would have something left to ask about.
    /// </summary>
    [Fact]
    public void APaymentThatThePlayerCancelsClosesItsWindow()
    {
        using var publisher = new LoopbackPublisher(folder) { answer = static (path, _) => path.StartsWith(Order) ? "A1"
            : path.StartsWith(Query) ? "resultStatus={6001};memo={};result={}" : null };
        GoShopping();
        PaymentSheet.Open(gems);
        RunUntil(static () => purchaser!.step == PurchaseStep.Asking);
        purchaser!.Confirm();
        RunUntil(static () => purchaser == null);
        Assert.Equal((0, 0), (player.gems, player.openPurchases.Count));
    }

    [Fact]
    public void GemsForAFilmThatThePublisherMissedArriveInTheNextRun()
    {
        const string Film = "Shop/viewgemad";
        bool isSilent = true;
        // While isSilent is set, the report of a watched film gets an empty reply; other requests,
        // and later reports, get null.
        using var publisher = new LoopbackPublisher(folder) { answer = (path, _) => isSilent && path.EndsWith(Film) ? "" : null };
        GoShopping();
        RunUntil(static () => shop.gemFilms.isReady);
        shop.gemFilms.Play();
        RunUntil(static () => Scenes.Find<FilmScreen>() != null);
        WatchFilm();
        RunUntil(() => publisher.requests.Any(static request => request.path.EndsWith(Film)));
        // Leaves time for the empty reply to arrive, so that the zero below shows it earned
        // nothing.
        RunSeconds(1);
        Assert.Equal(0, player.gems);

        // There is no Preferences.Save before the reload, unlike in the test of lost purchases, so
        // the unanswered film must have been stored already.
        World.Reset(); // killed
        Preferences.Reload();
        isSilent = false;
        StartProgram();
        ComeHome();
        int gemsForFilm = Grimsquad.Content.ShopItems.GemPacks[0].GemsAmount;
        RunUntil(() => player.gems == gemsForFilm);
        // A further visit must not report or reward the same film again.
        ComeHome();
        RunSeconds(1);
        Assert.Equal(gemsForFilm, player.gems);
    }

    [Fact]
    public void ThePublisherSetsTheWaitForTheNextFilmForCoins()
    {
        using var publisher = new LoopbackPublisher(folder);
        // Only a request with flush set, which begins a wait, is told 60 seconds; plain questions
        // get 0. The wait after the film must therefore come from the answer to the flush.
        publisher.answer = static (path, data) =>
            !path.EndsWith("Shop/flushshop") ? null : data.Contains("\"flush\":true") ? """{"data":"60"}""" : """{"data":"0"}""";
        GoShopping();
        FreeCoins.Claim();
        RunUntil(static () => shop.coinFilms.isReady);
        shop.coinFilms.Play();
        RunUntil(static () => Scenes.Find<FilmScreen>() != null);
        WatchFilm();
        RunUntilAnswered();
        RunFrames(5);
        Assert.False(shop.coinFilms.isReady);
        // One second more than the publisher's 60, so that the wait is over.
        RunSeconds(61);
        Assert.True(shop.coinFilms.isReady);
    }

    [Fact]
    public void TwoPressesPlayOneFilmAndNoneOutsideTheMenu()
    {
        const string Time = "Shop/flushshop";
        // Declared before the publisher and so disposed after it, which keeps the semaphore alive
        // while callbacks may still use it. The 1000 permits let the requests of entering the shop
        // pass unhindered.
        using var answers = new SemaphoreSlim(1000);
        using var publisher = new LoopbackPublisher(folder);
        publisher.answer = (path, _) =>
        {
            if (path.EndsWith(Time))
                answers.Wait();
            return null;
        };
        GoShopping();
        RunUntil(static () => shop.gemFilms.isReady);
        RunUntilAnswered();
        // Takes the remaining permits, so that from here on each request for the time blocks until
        // the test releases it.
        while (answers.Wait(0))
        {
        }
        int asked = publisher.requests.Count;
        shop.gemFilms.Ask();
        RunUntil(() => publisher.requests.Count > asked);
        shop.gemFilms.Play();
        int open = Http.inst.openRequests;
        answers.Release();
        // A drop in open requests shows that the first answer is in, so the second press falls
        // between two answers.
        RunUntil(() => Http.inst.openRequests < open);
        shop.gemFilms.Play();
        // Two permits let the requests still held finish; together the two presses may open one
        // film.
        answers.Release(2);
        RunUntil(static () => Scenes.Find<FilmScreen>() != null);
        WatchFilm();
        RunFrames(2);
        Assert.Null(Scenes.Find<FilmScreen>());

        shop.gemFilms.Play();
        Scenes.Add("Elsewhere", static () => { });
        Scenes.Load("Elsewhere");
        // The answer to the last press is let through only after the scene has changed, so a film
        // opening now would appear outside the menu.
        answers.Release(1000);
        RunUntilAnswered();
        Assert.Null(Scenes.Find<FilmScreen>());
    }

    [Theory]
    [InlineData("0", true)] // the publisher reports outdated cards each time
    [InlineData("1", false)]
    public void CardsStayAsLongAsThePublisherSaysOrForTheUsualTime(string seconds, bool areKept)
    {
        const string Time = "Shop/flushshop";
        using var publisher =
            new LoopbackPublisher(folder) { answer = (path, _) => path.EndsWith(Time) ? $$"""{"ret":0,"data":"{{seconds}}"}""" : null };
        GoShopping();
        CardRow.Mend(); // begins the first row
        // The timestamp identifies the row: if it is unchanged after three visits, the cards were
        // kept.
        long row = player.shopTokenTimestamp;
        for (int visit = 0; visit < 3; visit++)
        {
            int asked = publisher.requests.Count;
            MenuStateManager.Instance!.Show<ShopPanelHandler>();
            Scenes.Find<ShopPanelHandler>()!.OpenShop(ShopPanelHandler.CardsPart);
            // Skipping the earlier requests makes sure that this visit has asked about the cards
            // itself.
            RunUntil(() => publisher.requests.Skip(asked)
                .Any(static request => request.path.EndsWith(Time) && request.data.Contains("shop_cards")));
            RunUntilAnswered();
            // The lambda reads the loop variable itself, so the clock moves as soon as visit
            // grows: it is 2 seconds ahead when the second visit opens the shop and 4 at the
            // third. That outlasts an answer of "1" but not the usual time.
            Utils.deviceClock = () => DateTime.UtcNow.AddSeconds(2 * visit); // the publisher's second is over
            RunSeconds(1);
            MenuStateManager.Instance.Show<CampaignPanel>();
        }
        Assert.Equal(areKept, row == player.shopTokenTimestamp);
    }

    [Fact]
    public void PaidGoodsArriveAfterALongAbsenceAndRefusalsAreExplained()
    {
        // The check for "=A1" must stand before the general Query prefix, or the old order would
        // be refused too. New orders are numbered B1 and reach the refusal.
        using var publisher = new LoopbackPublisher(folder)
        {
            answer = (path, _) => path.StartsWith(Order) ? "B1" : path.EndsWith("=A1")
                ? PaymentResult.Paid("A1")
                : path.StartsWith(Query) ? PaymentResult.Refused("The card has expired.") : null,
        };
        GoShopping();
        player.openPurchases.Add(
            new Purchase { orderId = "A1", time = Utils.getSystemTimestamp() - 90 * Utils.DAY_IN_SECONDS, offer = gems });
        ComeHome();
        RunUntil(static () => player.gems == gemsInPack);
        OpenAll();

        Buy(gems);
        RunFrames(2);
        List<Text> texts = [];
        Scenes.FindAll(texts);
        Assert.Contains(texts, static text => text.text == "The card has expired.");
    }

    /// <summary>
    /// None of these answers decides the order, whether the status is 200 or 502, so it must stay
    /// open despite its age of 40 days.
    /// </summary>
    [Theory]
    [InlineData(200, "")]
    [InlineData(502, "<html><body>Bad gateway</body></html>")]
    [InlineData(502, "Bad gateway")]
    [InlineData(502, """{"message":"Bad gateway"}""")]
    [InlineData(200, """{"ret":500,"msg":"busy"}""")]
    [InlineData(200, "resultStatus={9000};memo={};result={{")]
    public void AnOldPaidOrderIsKeptWhileThePublisherIsDown(int status, string answer)
    {
        using var publisher = new LoopbackPublisher(folder);
        publisher.answer = (path, _) => !path.EndsWith("=A1") ? null : publisher.status == status ? answer : PaymentResult.Paid("A1");
        GoShopping();
        player.openPurchases.Add(
            new Purchase { orderId = "A1", time = Utils.getSystemTimestamp() - 40 * Utils.DAY_IN_SECONDS, offer = gems });
        publisher.status = status;
        ComeHome();
        RunUntil(() => publisher.requests.Any(static request => request.path.EndsWith("=A1")));
        RunSeconds(2);
        Assert.Single(player.openPurchases);
        // 201 equals neither tested status, so the callback now switches to the receipt, while
        // still reporting success.
        publisher.status = 201;
        ComeHome();
        RunUntil(static () => player.gems > 0);
    }

    /// <summary>
    /// Starts a purchase without opening a PaymentSheet. The caller must run frames before the step
    /// moves on.
    /// </summary>
    private static ShopPurchaser Begin(ShopOffer offer)
    {
        var purchaser = new ShopPurchaser(shop, offer);
        purchaser.Begin();
        return purchaser;
    }

    private static ShopOffer gems => Grimsquad.Content.ShopOffers.GemPacks[1];
    private static int gemsInPack => gems.ShopItems.Sum(static item => item.GemsAmount);

    [Fact]
    public void APaidMonthOfTheSubscriptionStaysEvenIfThePublisherForgetsIt()
    {
        using var publisher = new LoopbackPublisher(folder);
        // The end lies beyond the range of a 32-bit integer, so it must be read into a wider type.
        string answer = """{"ret":0,"data":{"until":99999999999}}""";
        publisher.answer = (path, _) => path.Contains("getsubscription") ? answer : null;
        GoShopping();
        RunUntil(static () => ShopSubscription.isRunning);
        RunFrames(1);
        // Nothing may be left unsaved one frame after the subscription begins.
        Assert.Empty(FindUnsaved());
        answer = """{"ret":0,"msg":""}""";
        ComeHome();
        RunUntil(static () => ShopSubscription.isRunning); // once the publisher has answered anew
    }

    [Fact]
    public void ALostPurchaseIsDeliveredOnceEvenIfThePublisherRepeatsIt()
    {
        string lost = $$"""{"data":[{"productid":"{{gems.productId}}","count":"1"}]}""";
        using var publisher = new LoopbackPublisher(folder);
        publisher.answer = (path, _) => path.Contains("retryrecharge") ? lost : null;
        GoShopping();
        RunUntil(static () => Count() == 1);
        for (int start = 0; start < 2; start++)
        {
            // An orderly end with saving, twice over, while the publisher goes on reporting the
            // same loss: the record of taken purchases has to survive restarts.
            World.End();
            Preferences.Save();
            Preferences.Reload();
            StartProgram();
            ComeHome();
            RunSeconds(1);
            Assert.Equal(1, Count());
        }

        // An error isn't an empty answer, so earlier purchases are still known.
        string again = lost;
        // If this error cleared the record, the repeated report below would raise the count to 2.
        lost = """{"ret":1,"msg":"busy"}""";
        ComeHome();
        RunSeconds(1);
        lost = again;
        ComeHome();
        RunSeconds(1);
        Assert.Equal(1, Count());

        // After an empty answer, the same product can be lost again.
        lost = """{"data":[]}""";
        ComeHome();
        // Waits until the empty answer has cleared the record; switching back sooner could hide it
        // from the shop.
        RunUntil(static () => player.takenLostPurchases.Count == 0);
        lost = again;
        ComeHome();
        RunUntil(static () => Count() == 2);
    }

    /// <param name="variant">Earlier versions ordered variants of some products.</param>
    [Theory]
    [InlineData(false, "")]
    [InlineData(true, "")]
    [InlineData(false, "_2")]
    public void AnOpenOrderThatIsAlsoReportedAsLostIsDeliveredOnce(bool isDecidedFirst, string variant)
    {
        using var publisher = new LoopbackPublisher(folder);
        var other = Grimsquad.Content.ShopOffers.GemPacks[2];
        // The list of losses starts empty, so that nothing is delivered before the open order is
        // in place.
        string lost = """{"data":[]}""", decision = isDecidedFirst ? PaymentResult.Paid("A1") : "";
        publisher.answer = (path, _) => path.Contains("retryrecharge") ? lost : path.StartsWith(Query) ? decision : null;
        GoShopping();
        player.openPurchases.Add(new Purchase { orderId = "A1", time = Utils.getSystemTimestamp(), offer = gems });
        // One entry matches the open order's product, perhaps with a suffix, and the other
        // doesn't. Two deliveries are right: 3 would mean that the order was delivered twice, 1
        // that the unrelated loss was swallowed.
        lost = $$"""{"data":[{"productid":"{{gems.productId}}{{variant}}","count":"1"},{"productid":"{{other.productId}}","count":"1"}]}""";
        ComeHome();
        RunUntil(static () => Count() == 2);
        // Where the loss was delivered first, this late receipt must close the order without
        // delivering again.
        decision = PaymentResult.Paid("A1");
        ComeHome();
        RunSeconds(1);
        Assert.Equal((2, 0), (Count(), shop.orders.undecided.Count()));
    }

    [Fact]
    public void TheShopsWaitingTimesAreKeptIfTheGameIsKilled()
    {
        Assert.Equal($"{Utils.DAY_IN_SECONDS}", Ask(begins: true));
        // Reloading without a save shows that the beginning of the wait was stored at once.
        Preferences.Reload();
        Assert.NotEqual("0", Ask(begins: false));

        // The stored beginning now lies about 60 days in the future. The wait is a full day rather
        // than 61 and counts from the corrected clock, so it is over one day later, at minus 59
        // days.
        Utils.deviceClock = static () => DateTime.UtcNow.AddDays(-60); // as if it had been ahead when they began
        Assert.Equal($"{Utils.DAY_IN_SECONDS}", Ask(begins: false));
        Utils.deviceClock = static () => DateTime.UtcNow.AddDays(-59);
        Assert.Equal("0", Ask(begins: false));

        // Each call uses a new BuiltInPublisher, so an answer can't depend on what an earlier
        // instance remembered.
        static string Ask(bool begins) => Json.Read<FennickServer.RefreshShopTimeRet>(new BuiltInPublisher().Answer(
            $"{FennickServer.game}/index.php/Shop/flushshop",
            Json.Write(new FennickServer.RefreshShopTimeReq { tag = "shop_coins", flush = begins }))).data;
    }

    /// <summary>
    /// Adds deliveries still waiting to those already counted for the player, so the tests needn't
    /// care whether a delivery has been opened.
    /// </summary>
    private static int Count() => shop.orders.waiting.Count() + player.totalNumberOfPurchasedIAPS;

    [Fact]
    public void TheNumberOfLostPurchasesInAnAnswerIsLimited()
    {
        // 200 entries of 60 ask for 12,000 purchases. Only 100 may be taken, and the same answer
        // on the next visit must not add another 100.
        string many = string.Join(',', Enumerable.Repeat($$"""{"productid":"{{gems.productId}}","count":"60"}""", 200));
        using var publisher = new LoopbackPublisher(folder);
        publisher.answer = (path, _) => path.Contains("retryrecharge") ? $$"""{"data":[{{many}}]}""" : null;
        GoShopping();
        RunUntil(static () => Count() > 0);
        ComeHome();
        RunSeconds(1);
        Assert.Equal(100, Count());
    }
}
