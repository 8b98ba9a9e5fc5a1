using System.Globalization;

namespace Grimsquad.Services;

/// <summary>
/// The built-in publisher's payments in play money: whole vouchers of the city's relief fund, some of which arrive each month. Its records
/// are in the same file as the profile, so that both are always saved together.
/// </summary>
public static class Vouchers
{
    /// <summary>The monthly amount and the highest balance, in cents. A voucher has 100.</summary>
    public const int Monthly = 1500, Most = 5000;

    /// <summary>The reason of a refusal: a text's id.</summary>
    public const string TooLittle = "PAY_TOO_LITTLE";

    private const string BookKey = "Publisher.PlayMoney";
    private const int MostOrders = 100;

    /// <summary>Seconds. Records further in the future come from a wrong clock and are moved to today.</summary>
    private const long MostAhead = 62 * Utils.DAY_IN_SECONDS;

    /// <summary>The balance in cents.</summary>
    public static int left => Open(static book => book.cents);

    /// <summary>The price in vouchers of something with a price in money.</summary>
    public static int PriceOf(float price) => (int)MathF.Ceiling(price);

    /// <summary>Writes an amount in cents as a number of vouchers.</summary>
    public static string Write(int cents) => Utils.FormatCount(cents / 100);

    /// <summary>Creates an order and returns its number.</summary>
    /// <param name="isMonthly">Whether it renews each month after the first payment.</param>
    public static string Order(string product, int cents, bool isMonthly) => Open(book =>
    {
        int number = book.number++;
        string id = string.Create(CultureInfo.InvariantCulture, $"GS-{1000 + number / 100}-{number % 100:00}");
        book.orders.Add(new Entry { id = id, product = product, cents = cents, isMonthly = isMonthly });
        if (book.orders.Count > MostOrders)
            book.orders.RemoveAt(0);
        return id;
    });

    /// <summary>Pays an order. Repeated calls pay once.</summary>
    public static void Pay(string id) => Open(book =>
    {
        if (book.orders.Find(order => order.id == id) is not { state: State.Open } order)
            return false;
        if (book.cents < order.cents)
        {
            order.state = State.Refused;
            return false;
        }
        book.cents -= order.cents;
        order.state = State.Paid;
        if (order.isMonthly)
            book.Begin(order.cents);
        return true;
    });

    /// <summary>The result of an order, in the format of payment services.</summary>
    public static string Tell(string id) => Open(book =>
    {
        var order = book.orders.Find(order => order.id == id);
        if (order is { state: State.Paid })
            order.isTold = true;
        return order?.state switch
        {
            State.Open => PaymentResult.Open,
            State.Paid => PaymentResult.Paid(id),
            _ => PaymentResult.Refused(order == null ? "" : TooLittle),
        };
    });

    /// <summary>Products that were paid but whose result was never asked for, because their profile is gone.</summary>
    public static List<string> TakeForgotten() => Open(static book =>
    {
        var forgotten = book.orders.FindAll(static order => order is { state: State.Paid, isTold: false });
        forgotten.ForEach(static order => order.isTold = true);
        return forgotten.ConvertAll(static order => order.product);
    });

    public static FennickServer.SubscriptionState GetSubscription() => Open(static book =>
        new FennickServer.SubscriptionState
        {
            until = book.paidUntil, isRunning = book.paidUntil > now, renews = book.renews, lackedMoney = book.lackedMoney,
        });

    /// <summary>
    /// Cancels the subscription at the end of the paid time. It saves at once, so that a killed game doesn't continue to charge.
    /// </summary>
    public static void CancelSubscription()
    {
        Open(static book => book.renews = false);
        Preferences.Save();
    }

    private static long now => Utils.deviceSeconds;

    private static T Open<T>(Func<Book, T> use)
    {
        var book = Json.ReadKept<Book>(BookKey);
        book.BringUpToDate();
        var result = use(book);
        Json.Keep(BookKey, book);
        return result;
    }

    private enum State { Open, Paid, Refused }

    private sealed class Entry
    {
        public string id = "", product = "";
        public int cents;
        public State state;
        public bool isMonthly, isTold;
    }

    private sealed class Book
    {
        /// <summary>The time of the next monthly amount, in Unix seconds.</summary>
        public long nextMonth;

        public int cents, number;
        public List<Entry> orders = [];

        // The subscription
        public long paidUntil;
        public int monthlyCents;
        public bool renews, lackedMoney;

        public void Begin(int price)
        {
            monthlyCents = price;
            paidUntil = AMonthAfter(Math.Max(paidUntil, now));
            renews = true;
            lackedMoney = false;
        }

        /// <summary>Adds the monthly amounts and subtracts the subscription's price, in the order of their dates.</summary>
        public void BringUpToDate()
        {
            if (nextMonth == 0)
                (cents, nextMonth) = (Monthly, FirstOfNextMonth(now));
            else if (nextMonth > now + MostAhead)
                nextMonth = FirstOfNextMonth(now);
            if (paidUntil > now + MostAhead)
                paidUntil = AMonthAfter(now);
            while (nextMonth <= now || renews && paidUntil <= now)
            {
                if (renews && paidUntil < nextMonth)
                    Renew();
                else
                    (cents, nextMonth) = (Math.Min(Most, cents + Monthly), FirstOfNextMonth(nextMonth));
            }
        }

        /// <summary>Renews the subscription. Months without play aren't charged; the next month then starts today.</summary>
        private void Renew()
        {
            if (cents < monthlyCents)
            {
                (renews, lackedMoney) = (false, true);
                return;
            }
            (cents, paidUntil) = (cents - monthlyCents, AMonthAfter(paidUntil));
            if (paidUntil <= now)
                paidUntil = AMonthAfter(now);
        }

        private static long AMonthAfter(long time) => DateTimeOffset.FromUnixTimeSeconds(time).AddMonths(1).ToUnixTimeSeconds();

        private static long FirstOfNextMonth(long time)
        {
            var date = DateTimeOffset.FromUnixTimeSeconds(time);
            return new DateTimeOffset(date.Year, date.Month, 1, 0, 0, 0, TimeSpan.Zero).AddMonths(1).ToUnixTimeSeconds();
        }
    }
}
