/*
 * Checks the purse's currencies: balances, lifetime totals, spending and the events that announce
 * changes. Each test collects the announced amounts in _changes and compares them with the
 * balance, since the two can differ. An announcement can wait for a condition that is tested as
 * frames run, while the balance changes at once.
 */
namespace Grimsquad.Tests.State;

public sealed class CurrencyTests : GameFixture
{
    private readonly List<int> _changes = [];

    [Fact]
    public void CoinsIncreaseBalanceAndTotal()
    {
        game.purse.coins.Changed += _changes.Add;
        game.purse.coins.Add(100, "test");
        game.purse.coins.Add(0, "test");
        game.purse.coins.Add(-30, "test");
        game.purse.coins.Spend(20);
        Assert.Equal([100, 0, -30, -20], _changes);
        // A negative addition counts as spending: 30 and 20 make 50 spent, while the total holds
        // just the 100 that came in.
        Assert.Equal((50, 100, 50), (game.purse.coins.amount, game.purse.coins.total, game.purse.coins.spent));
    }

    [Fact]
    public void AnAdditionBeyondTheLargestNumberIsDropped()
    {
        player.coins = player.specialEventTickets = player.eventTrophies = int.MaxValue - 10;
        game.purse.coins.Changed += _changes.Add;
        game.purse.coins.Add(11, "test");
        game.purse.tickets.Add(11, "test");
        game.purse.trophies.Add(11);
        // One more than fits drops the whole addition. It isn't cut to the 10 that would fit, and
        // neither the event nor the totals notice it.
        Assert.Empty(_changes);
        Assert.Equal((int.MaxValue - 10, 0, 0), (player.coins, player.totalCoins, player.totalSpecialEventTickets));
        game.purse.trophies.Add(-10);
        Assert.Equal(int.MaxValue - 20, game.purse.trophies.amount);
    }

    [Fact]
    public void AChangeCanBeAnnouncedLater()
    {
        bool isShown = false;
        game.purse.gems.Changed += _changes.Add;
        game.purse.gems.Add(3, "test", tellsWhen: () => true);
        Assert.Equal([3], _changes);

        game.purse.gems.Add(4, "test", tellsWhen: () => isShown);
        game.purse.gems.Changed -= _changes.Add; // who listened when it happened is told
        RunFrames(3);
        // The balance already has all 7 gems, but only the first change has been told.
        Assert.Equal((7, 1), (game.purse.gems.amount, _changes.Count));
        isShown = true;
        RunFrames(2);
        Assert.Equal([3, 4], _changes);
    }

    [Fact]
    public void ThereAreThreeKindsOfKeys()
    {
        game.purse.keysB.Changed += _changes.Add;
        game.addKeys(GameCurrency.KEYS_B, 3, "test");
        game.spendKeys(GameCurrency.KEYS_B, 1);
        // Gems aren't keys, so this adds nothing and doesn't throw, unlike KeysOf below.
        game.addKeys(GameCurrency.GEMS, 3, "test");
        Assert.Equal([3, -1], _changes);
        Assert.Equal((2, 1, 0, 0),
            (game.purse.keysB.amount, game.purse.keysB.spent, game.purse.keysA.amount, game.purse.gems.amount));
        Assert.StartsWith("Only Key Types Allowed",
            Assert.Throws<ArgumentOutOfRangeException>(() => game.purse.KeysOf(GameCurrency.GEMS)).Message);
    }

    [Fact]
    public void RevivesAreCapped()
    {
        game.purse.RevivesChanged += _changes.Add;
        game.purse.AddRevives(4);
        game.purse.AddRevives(3);
        Assert.Equal(5, game.purse.revives);
        player.revivesToUse = 0;
        game.purse.SpendRevive();
        Assert.Equal(0, game.purse.revives);
        // The event tells what was asked for, not what changed: 3 although only 1 fitted under the
        // cap of 5, and -1 although none was left.
        Assert.Equal([4, 3, -1], _changes);
    }
}
