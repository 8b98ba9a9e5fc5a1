/*
 * Checks how play money is credited, spent and taken by a subscription as time passes. The tests
 * move the static device clock through _now, and Vouchers accounts for the months and renewals
 * that have come due when it is next asked. Each test starts on 20 January 2026 with one month's
 * money, so the order of payments and clock steps decides the expected numbers.
 */
namespace Grimsquad.Tests.Shop;

public sealed class VouchersTests : IDisposable
{
    /// <summary>What the player gets each month, the most that he can have, and the price of the subscription.</summary>
    private const int Monthly = Vouchers.Monthly, Most = Vouchers.Most, Watch = 900;

    private readonly DataFolder _folder = new();
    private DateTime _now = new(2026, 1, 20, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// The lambda reads _now at each call, so a test moves time just by assigning to it.
    /// </summary>
    public VouchersTests() => Utils.deviceClock = () => _now;

    public void Dispose()
    {
        Utils.deviceClock = static () => DateTime.UtcNow;
        _folder.Dispose();
    }

    [Fact]
    public void PlayMoneyGrowsEachMonthUpToALimit()
    {
        foreach (int left in (int[])[Monthly, 2 * Monthly, 3 * Monthly, Most, Most])
        {
            Assert.Equal(left, Vouchers.left);
            _now = _now.AddMonths(1);
        }
        _now = _now.AddYears(-1); // a clock that was set back takes nothing
        Assert.Equal(Most, Vouchers.left);
        Vouchers.Pay(Vouchers.Order("gems", Most, isMonthly: false));
        _now = _now.AddMonths(1); // nor does it keep later months from coming
        Assert.Equal(Monthly, Vouchers.left);
    }

    [Fact]
    public void ASubscriptionRenewsUntilTheMoneyIsGone()
    {
        Vouchers.Pay(Vouchers.Order("watch", Watch, isMonthly: true));
        string other = Vouchers.Order("gems", Monthly - Watch, isMonthly: false);
        Vouchers.Pay(other);
        Vouchers.Pay(other);
        Assert.Equal(0, Vouchers.left);
        _now = _now.AddMonths(1).AddDays(1); // money came on the first, and the subscription was paid on the 20th
        Assert.Equal((Monthly - Watch, true), (Vouchers.left, Vouchers.GetSubscription().isRunning));
        Vouchers.Pay(Vouchers.Order("gems", Monthly - Watch, isMonthly: false));
        // Nothing is left at this point, so this payment must change nothing, nor disturb the
        // renewal a month later.
        Vouchers.Pay(Vouchers.Order("gems", 1, isMonthly: false));
        _now = _now.AddMonths(1);
        Vouchers.Pay(Vouchers.Order("gems", Monthly - Watch, isMonthly: false));
        _now = _now.AddDays(35);
        Vouchers.CancelSubscription();
        Preferences.Reload(); // the game was killed
        var state = Vouchers.GetSubscription();
        Assert.Equal((false, false), (state.renews, state.lackedMoney));
        _now = _now.AddMonths(2);
        Assert.False(Vouchers.GetSubscription().isRunning);
    }

    [Fact]
    public void AYearsAbsenceCostsOneMonthOfTheSubscription()
    {
        Vouchers.Pay(Vouchers.Order("watch", Monthly, isMonthly: true));
        _now = _now.AddYears(1);
        // The price is a whole month's money, yet the balance is full after the year, and the paid
        // month ends on 20 February 2027, counted from the return.
        Assert.Equal((Most, _now.AddMonths(1)), (Vouchers.left, DateTime.UnixEpoch.AddSeconds(Vouchers.GetSubscription().until)));
        _now = _now.AddYears(-1);
        // With the clock back in 2026 the end moves back too, to 20 February 2026, so that no year
        // of free subscription is left over.
        Assert.Equal((Most, _now.AddMonths(1)), (Vouchers.left, DateTime.UnixEpoch.AddSeconds(Vouchers.GetSubscription().until)));
    }

    [Fact]
    public void ASubscriptionThatCannotBePaidEndsWithAReason()
    {
        Vouchers.Pay(Vouchers.Order("watch", Monthly, isMonthly: true));
        _now = _now.AddDays(12);
        Vouchers.Pay(Vouchers.Order("gems", 1, isMonthly: false));
        _now = _now.AddDays(20);
        var state = Vouchers.GetSubscription();
        Assert.False(state.isRunning);
        Assert.False(state.renews);
        Assert.True(state.lackedMoney);
        // The money of 1 February less 1 can't cover the renewal of 20 February, and no part of it
        // is taken.
        Assert.Equal(Monthly - 1, Vouchers.left);
    }
}
