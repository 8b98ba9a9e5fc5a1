namespace Grimsquad.Tests.State;

public sealed class CurrencyTests : GameTest
{
    private readonly List<int> _changes = [];

    [Fact]
    public void CoinsIncreaseBalanceAndTotal()
    {
        game.CoinsAmountChanged += _changes.Add;
        game.addCoins(100, "test");
        game.addCoins(0, "test");
        game.addCoins(-30, "test");
        game.spendCoins(20);
        Assert.Equal([100, 0, -30, -20], _changes);
        Assert.Equal((50, 100, 50), (game.getCoins(), game.getTotalCollectedCoins(), game.getSpendCoins()));
    }

    [Fact]
    public void AnAdditionBeyondTheLargestNumberIsDropped()
    {
        player.coins = player.specialEventTickets = player.eventTrophies = int.MaxValue - 10;
        game.CoinsAmountChanged += _changes.Add;
        game.addCoins(11, "test");
        game.addSpecialEventTickets(11, "test");
        game.addEventTrophies(11);
        Assert.Empty(_changes);
        Assert.Equal((int.MaxValue - 10, 0, 0), (player.coins, player.totalCoins, player.totalSpecialEventTickets));
        game.addEventTrophies(-10);
        Assert.Equal(int.MaxValue - 20, game.GetEventTrophies());
    }

    [Fact]
    public void AChangeCanBeAnnouncedLater()
    {
        bool isShown = false;
        game.GemsAmountChanged += _changes.Add;
        game.addGems(3, "test", actionFuncCondition: () => true);
        Assert.Equal([3], _changes);

        game.addGems(4, "test", actionFuncCondition: () => isShown);
        game.GemsAmountChanged -= _changes.Add; // who listened when it happened is told
        RunFrames(3);
        Assert.Equal((7, 1), (game.getGems(), _changes.Count));
        isShown = true;
        RunFrames(2);
        Assert.Equal([3, 4], _changes);
    }

    [Fact]
    public void ThereAreThreeKindsOfKeys()
    {
        game.KeysBAmountChanged += _changes.Add;
        game.addKeys(GameCurrency.KEYS_B, 3, "test");
        game.spendKeys(GameCurrency.KEYS_B, 1);
        game.addKeys(GameCurrency.GEMS, 3, "test");
        Assert.Equal([3, -1], _changes);
        Assert.Equal((2, 1, 0, 0),
            (game.getKeys(GameCurrency.KEYS_B), game.getSpendKeys(GameCurrency.KEYS_B), game.getKeys(GameCurrency.KEYS_A), game.getGems()));
        Assert.StartsWith("Only Key Types Allowed",
            Assert.Throws<ArgumentOutOfRangeException>(() => game.getKeys(GameCurrency.GEMS)).Message);
    }

    [Fact]
    public void RevivesAreCapped()
    {
        game.RevivesAmountChanged += _changes.Add;
        game.AddUsableRevives(4);
        game.AddUsableRevives(3);
        Assert.Equal(5, game.getUsableRevives());
        player.revivesToUse = 0;
        game.SpendUsableRevive();
        Assert.Equal(0, game.getUsableRevives());
        Assert.Equal([4, 3, -1], _changes);
    }
}
