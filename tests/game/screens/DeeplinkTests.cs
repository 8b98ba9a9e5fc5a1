/*
 * Tests the commands and addresses that Deeplink.execute accepts. The constructor replaces
 * Outside.open with a recorder, so no browser starts, and brings the purse to 1000 coins and 100
 * gems, from which the expected numbers are counted. Dispose puts a handler that opens nothing in
 * its place.
 */
using Grimsquad.Screens;

namespace Grimsquad.Tests.Screens;

public sealed class DeeplinkTests : MenuFixture
{
    private readonly List<Uri> _opened = [];

    public DeeplinkTests()
    {
        Outside.open = address =>
        {
            _opened.Add(address);
            return Task.FromResult(true);
        };
        OpenMenu();
        // Adds the difference, which may be negative, so the result is 1000 whatever the player
        // starts with.
        game.purse.coins.Add(1000 - player.coins, "");
        game.purse.gems.Add(100 - player.gems, "");
    }

    public override void Dispose()
    {
        Outside.open = static _ => Task.FromResult(false);
        base.Dispose();
    }

    /// <summary>
    /// Semicolons part the commands, and capitals don't matter. Unknown commands and missing or
    /// unreadable amounts are passed over. A bundle is sold whole or not at all: 500 of 1000 coins
    /// buys the 50 gems, a price of 5000 changes nothing, and negative prices pay out no coins.
    /// </summary>
    [Theory]
    [InlineData("AddCoins 100; addgems 5; nonsense; addcoins", 1100, 105)]
    [InlineData("addcoins  5; addcoins many", 1000, 100)]
    [InlineData("bundle; coinsprice 500; addgems 50", 500, 150)]
    [InlineData("bundle; coinsprice 5000; addgems 50", 1000, 100)]
    [InlineData("bundle; coinsprice -500; gemsprice -10; addgems 1", 1000, 101)]
    public void LinksFromTheConsoleCanGiveAndSell(string link, int coins, int gems)
    {
        Deeplink.Instance!.execute(link);
        RunFrames(2);
        Assert.Equal((coins, gems), (player.coins, player.gems));
    }

    [Fact]
    public void LinksOpenPagesOfTheMenuAndOfTheWebButNoPrograms()
    {
        Deeplink.Instance!.execute("menugear TURRET");
        Assert.IsType<EquipmentPanelHandler>(MenuPanelsManager.inst!.currentActivePanel);
        foreach (string address in (string[])["file:///etc/passwd", "javascript://x%0aalert(1)",
            "steam://run/1", "https://example.org/a?b=$(rm)&c"])
            Deeplink.Instance.execute(address);
        // Only the web address gets through, and with its characters unchanged.
        Assert.Equal("https://example.org/a?b=$(rm)&c", Assert.Single(_opened).OriginalString);
    }
}
