/*
 * Checks the monthly income, payments and subscription of PlayMoney against a clock that the tests
 * move by hand. Each test orders and pays, shifts _now, and then reads the balance or the
 * subscription, which must have caught up with the time that passed. The clock is a static
 * delegate, so Dispose has to give the real one back before other tests use it.
 */
namespace Grimsquad.Tests.Shop;

public sealed class PlayMoneyTests : IDisposable
{
    /// <summary>What the player gets each month, the most that he can have, and the price of the subscription.</summary>
    private const int Monthly = PlayMoney.Monthly, Most = PlayMoney.Most, Watch = 900;

    private readonly DataFolder _folder = new();
    private DateTime _now = new(2026, 1, 20, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// The lambda reads the field at each call, so a later change of _now moves the game's clock at
    /// once.
    /// </summary>
    public PlayMoneyTests() => Utils.deviceClock = () => _now;

    public void Dispose()
    {
        Utils.deviceClock = static () => DateTime.UtcNow;
        _folder.Dispose();
    }

    [Fact]
    public void PlayMoneyGrowsEachMonthUpToALimit()
    {
        // Each round reads the balance and then moves on a month, from 20 January to 20 June. The
        // fourth value is already Most, so the limit lies between three and four times Monthly.
        foreach (int left in (int[])[Monthly, 2 * Monthly, 3 * Monthly, Most, Most])
        {
            Assert.Equal(left, PlayMoney.left);
            _now = _now.AddMonths(1);
        }
        _now = _now.AddYears(-1); // a clock that was set back takes nothing
        Assert.Equal(Most, PlayMoney.left);
        PlayMoney.Pay(PlayMoney.Order("gems", Most, isMonthly: false));
        _now = _now.AddMonths(1); // nor does it keep later months from coming
        Assert.Equal(Monthly, PlayMoney.left);
    }

    [Fact]
    public void ASubscriptionRenewsUntilTheMoneyIsGone()
    {
        PlayMoney.Pay(PlayMoney.Order("watch", Watch, isMonthly: true));
        string other = PlayMoney.Order("gems", Monthly - Watch, isMonthly: false);
        PlayMoney.Pay(other);
        // Paying the same order again must not push the balance below 0.
        PlayMoney.Pay(other);
        Assert.Equal(0, PlayMoney.left);
        _now = _now.AddMonths(1).AddDays(1); // money came on the first, and the subscription was paid on the 20th
        Assert.Equal((Monthly - Watch, true), (PlayMoney.left, PlayMoney.GetSubscription().isRunning));
        PlayMoney.Pay(PlayMoney.Order("gems", Monthly - Watch, isMonthly: false));
        PlayMoney.Pay(PlayMoney.Order("gems", 1, isMonthly: false));
        _now = _now.AddMonths(1);
        PlayMoney.Pay(PlayMoney.Order("gems", Monthly - Watch, isMonthly: false));
        // From 21 March this leads to 25 April, after the renewal on the 20th. Cancelling then
        // stops later renewals, and must not be reported as a lack of money.
        _now = _now.AddDays(35);
        PlayMoney.CancelSubscription();
        Preferences.Reload(); // the game was killed
        var state = PlayMoney.GetSubscription();
        Assert.Equal((false, false), (state.renews, state.lackedMoney));
        _now = _now.AddMonths(2);
        Assert.False(PlayMoney.GetSubscription().isRunning);
    }

    [Fact]
    public void AYearsAbsenceCostsOneMonthOfTheSubscription()
    {
        PlayMoney.Pay(PlayMoney.Order("watch", Monthly, isMonthly: true));
        _now = _now.AddYears(1);
        // Income and price are equal, so charging all twelve months would leave 0 instead of Most.
        // The subscription ends a month from now, not from its old end.
        Assert.Equal((Most, _now.AddMonths(1)), (PlayMoney.left, DateTime.UnixEpoch.AddSeconds(PlayMoney.GetSubscription().until)));
        _now = _now.AddYears(-1);
        // Setting the clock back a year also pulls the end back, to 20 February 2026, and leaves
        // the money alone.
        Assert.Equal((Most, _now.AddMonths(1)), (PlayMoney.left, DateTime.UnixEpoch.AddSeconds(PlayMoney.GetSubscription().until)));
    }

    [Fact]
    public void ASubscriptionThatCannotBePaidEndsWithAReason()
    {
        PlayMoney.Pay(PlayMoney.Order("watch", Monthly, isMonthly: true));
        // This is 1 February, when the month's money arrives. Spending 1 leaves Monthly - 1, which
        // is 1 too little for the renewal on the 20th, and the failed renewal takes nothing.
        _now = _now.AddDays(12);
        PlayMoney.Pay(PlayMoney.Order("gems", 1, isMonthly: false));
        _now = _now.AddDays(20);
        var state = PlayMoney.GetSubscription();
        Assert.False(state.isRunning);
        Assert.False(state.renews);
        Assert.True(state.lackedMoney);
        Assert.Equal(Monthly - 1, PlayMoney.left);
    }
}
