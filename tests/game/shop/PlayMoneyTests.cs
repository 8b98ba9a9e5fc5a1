namespace Grimsquad.Tests.Shop;

public sealed class PlayMoneyTests : IDisposable
{
    private readonly DataFolder _folder = new();
    private DateTime _now = new(2026, 1, 20, 0, 0, 0, DateTimeKind.Utc);

    public PlayMoneyTests() => Utils.deviceClock = () => _now;

    public void Dispose()
    {
        Utils.deviceClock = static () => DateTime.UtcNow;
        _folder.Dispose();
    }

    [Fact]
    public void PlayMoneyGrowsEachMonthUpToALimit()
    {
        foreach (int left in (int[])[1500, 3000, 4500, 5000, 5000])
        {
            Assert.Equal(left, PlayMoney.left);
            _now = _now.AddMonths(1);
        }
        _now = _now.AddYears(-1); // a clock that was set back takes nothing
        Assert.Equal(5000, PlayMoney.left);
        PlayMoney.Pay(PlayMoney.Order("gems", 5000, isMonthly: false));
        _now = _now.AddMonths(1); // nor does it keep later months from coming
        Assert.Equal(1500, PlayMoney.left);
    }

    [Fact]
    public void ASubscriptionRenewsUntilTheMoneyIsGone()
    {
        PlayMoney.Pay(PlayMoney.Order("watch", 900, isMonthly: true));
        string other = PlayMoney.Order("gems", 600, isMonthly: false);
        PlayMoney.Pay(other);
        PlayMoney.Pay(other);
        Assert.Equal(0, PlayMoney.left);
        _now = _now.AddMonths(1).AddDays(1); // 1500 came on the first, 900 went on the 20th
        Assert.Equal((600, true), (PlayMoney.left, PlayMoney.GetSubscription().isRunning));
        PlayMoney.Pay(PlayMoney.Order("gems", 600, isMonthly: false));
        PlayMoney.Pay(PlayMoney.Order("gems", 1, isMonthly: false));
        _now = _now.AddMonths(1);
        PlayMoney.Pay(PlayMoney.Order("gems", 600, isMonthly: false));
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
        PlayMoney.Pay(PlayMoney.Order("watch", 1500, isMonthly: true));
        _now = _now.AddYears(1);
        Assert.Equal((5000, _now.AddMonths(1)), (PlayMoney.left, DateTime.UnixEpoch.AddSeconds(PlayMoney.GetSubscription().until)));
        _now = _now.AddYears(-1);
        Assert.Equal((5000, _now.AddMonths(1)), (PlayMoney.left, DateTime.UnixEpoch.AddSeconds(PlayMoney.GetSubscription().until)));
    }

    [Fact]
    public void ASubscriptionThatCannotBePaidEndsWithAReason()
    {
        PlayMoney.Pay(PlayMoney.Order("watch", 1500, isMonthly: true));
        _now = _now.AddDays(12);
        PlayMoney.Pay(PlayMoney.Order("gems", 1, isMonthly: false));
        _now = _now.AddDays(20);
        var state = PlayMoney.GetSubscription();
        Assert.Equal((false, false, true, 1499), (state.isRunning, state.renews, state.lackedMoney, PlayMoney.left));
    }
}
