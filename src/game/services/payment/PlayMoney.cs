using System.Globalization;

namespace Grimsquad.Services;

/// <summary>
/// The built-in publisher's till. It takes nothing but play money, of which each month brings some more. Its book lies in the same file as the
/// profile, which is written whole: neither ever knows of a payment without the other.
/// </summary>
public static class PlayMoney
{
    /// <summary>What a month brings and the most that is kept, in cents.</summary>
    public const int Monthly = 1500, Most = 5000;

    /// <summary>Why an order was refused; the id of a text.</summary>
    public const string TooLittle = "PAY_TOO_LITTLE";

    private const string BookKey = "Publisher.PlayMoney";
    private const int MostOrders = 100;

    /// <summary>In seconds. Whoever has had money of later months, or paid for them, had a wrong clock: both go on from today.</summary>
    private const long MostAhead = 62 * Utils.DAY_IN_SECONDS;

    /// <summary>What is left, in cents.</summary>
    public static int left => Open(static book => book.cents);

    /// <param name="isMonthly">It renews by itself, once it is paid.</param>
    public static string Order(string product, int cents, bool isMonthly) => Open(book =>
    {
        int number = book.number++;
        string id = string.Create(CultureInfo.InvariantCulture, $"GS-{1000 + number / 100}-{number % 100:00}");
        book.orders.Add(new Entry { id = id, product = product, cents = cents, isMonthly = isMonthly });
        if (book.orders.Count > MostOrders)
            book.orders.RemoveAt(0);
        return id;
    });

    /// <summary>Pays an order once, however often it is asked to.</summary>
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

    /// <summary>What became of an order, in the words of payment services.</summary>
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

    /// <summary>Products that were paid and never asked for: the profile that had ordered them is gone.</summary>
    public static List<string> TakeForgotten() => Open(static book =>
    {
        var forgotten = book.orders.FindAll(static order => order is { state: State.Paid, isTold: false });
        forgotten.ForEach(static order => order.isTold = true);
        return forgotten.ConvertAll(static order => order.product);
    });

    public static FennickServer.SubscriptionState GetSubscription() => Open(static book =>
        new FennickServer.SubscriptionState { until = book.paidUntil, isRunning = book.paidUntil > now, renews = book.renews, lackedMoney = book.lackedMoney });

    /// <summary>What is paid for goes on to its end. It is written at once: no profile is saved with it, and a game that is killed must not go on charging.</summary>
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
        /// <summary>When the next month brings money, in Unix seconds.</summary>
        public long nextMonth;

        public int cents, number;
        public List<Entry> orders = [];

        // The subscription
        public long paidUntil;
        public int monthlyCents;
        public bool renews, lackedMoney;

        public void Begin(int price) => (monthlyCents, paidUntil, renews, lackedMoney) = (price, AMonthAfter(Math.Max(paidUntil, now)), true, false);

        /// <summary>Brings what months have brought and takes what the subscription costs, in the order in which they came.</summary>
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

        /// <summary>Months in which nobody played cost nothing: then one is paid, from today on.</summary>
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
