/*
 * Checks the shop's row of cards: buying, the free card, renewal, rarities and what happens when
 * the player needs no more cards. CardRow is static and keeps its state in the player's data, so
 * the constructor first sets the clock, the rank and the coins and then lets CardRow.Mend fill the
 * row. Tests move _now to let time pass and call Renew or Mend to make the row react. The
 * properties row and freePlace read the current state at each use.
 */
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Tests.Shop;

public sealed class CardRowTests : GameFixture
{
    /// <summary>
    /// In seconds, while the publisher's clock expects milliseconds.
    /// </summary>
    private long _now = 1_700_000_000;

    public CardRowTests()
    {
        Utils.publisherClock = () => _now * 1000;
        game.EditPlayer().progressionClaimedRankNumber = 30;
        game.purse.coins.Add(100_000, "");
        CardRow.Mend();
    }

    /// <summary>
    /// Copies the row, so it can be compared after a purchase; an empty place is null.
    /// </summary>
    private static Skill?[] row => [.. Enumerable.Range(0, CardRow.Places).Select(CardRow.GetCard)];

    /// <summary>
    /// Single throws unless exactly one place is free, so each use also checks that rule.
    /// </summary>
    private static int freePlace => Enumerable.Range(0, CardRow.Places).Single(CardRow.IsFree);

    public override void Dispose()
    {
        Utils.publisherClock = null;
        base.Dispose();
    }

    [Fact]
    public void ABoughtCardIsReplacedByAnother()
    {
        // The place after the free one, wrapping round at three, is always one that costs coins.
        int place = (freePlace + 1) % 3, coins = game.purse.coins.amount;
        var before = row;
        var card = before[place]!;
        var (cards, price) = CardRow.GetSale(card);
        Assert.True(CardRow.Buy(place));
        Assert.Equal((cards, coins - price.amount, cards), (game.cards.CountOf(card.Id), game.purse.coins.amount, player.BoughtCardsCount));
        Assert.Equal(before.Where((_, i) => i != place), row.Where((_, i) => i != place));

        // With an empty purse Buy must return false and leave the row alone.
        game.purse.coins.Spend(game.purse.coins.amount);
        before = row;
        Assert.False(CardRow.Buy(place));
        Assert.Equal(before, row);
    }

    [Fact]
    public void EachRowHasOneFreeCard()
    {
        int place = freePlace, coins = game.purse.coins.amount;
        var card = CardRow.GetCard(place)!;
        CardRow.TakeFree(place);
        // Taking it a second time gives nothing, as the count of cards below shows.
        CardRow.TakeFree(place);
        Assert.Equal((CardRow.GetSale(card).cards, coins, false),
            (game.cards.CountOf(card.Id), game.purse.coins.amount, CardRow.hasFreeCard));
        Assert.True(CardRow.Buy(place)); // from then on it costs what the others do

        CardRow.TakeTime("14400"); // the publisher lets the row stay for four hours
        // One second before the four hours are over there is still no free card; at the full time
        // there is.
        _now += 4 * 3600 - 1;
        Assert.False(CardRow.hasFreeCard);
        _now++;
        Assert.True(CardRow.hasFreeCard);
        var old = row;
        CardRow.Renew();
        Assert.Equal(CardRow.Places, row.Distinct().Count());
        Assert.DoesNotContain(row[freePlace], old.Take(3));
    }

    [Fact]
    public void TheFreePlaceDoesNotSellTheLeaderWithoutAFilm()
    {
        string leader = game.loadout.character.Id;
        // Empties the row first, so that a leader drawn by chance can't decide the result.
        player.shopAvailableTokens = [.. player.shopAvailableTokens.Select(static _ => "")];
        player.shopAvailableTokens[freePlace] = leader;
        Assert.False(CardRow.sellsLeader);
        player.shopAvailableTokens[(freePlace + 1) % 3] = leader;
        Assert.True(CardRow.sellsLeader);
    }

    [Fact]
    public void SettingsChooseRarities()
    {
        // With the other three frequencies at zero only epic is left. CardSlot1 is place 0, as the
        // settings count from one.
        Set("ShopCards", "CardSlot1_CommonFrequency", 0);
        Set("ShopCards", "CardSlot1_RareFrequency", 0);
        Set("ShopCards", "CardSlot1_GalacticFrequency", 0);
        CardRow.Renew();
        Assert.Equal(RarityIds.EPIC, CardRow.GetCard(0)!.UpgradePrices);
        Assert.Equal(1, Enumerable.Range(0, CardRow.Places).Count(CardRow.IsFree));
    }

    /// <summary>The publisher may only agree to a new row while the film is playing.</summary>
    [Fact]
    public void AFilmPaysForACardEvenIfANewRowHasCome()
    {
        int place = freePlace;
        // Renews until the free card lies elsewhere, so place is now the one the player chose in
        // an older row.
        while (place == freePlace)
            CardRow.Renew();
        // The card is still given, and it uses up the new row's free card.
        CardRow.TakeFree(place);
        Assert.Equal((true, false), (player.BoughtCardsCount > 0, CardRow.hasFreeCard));
    }

    [Fact]
    public void TheFreeCardStaysInItsPlaceAsLongAsItsRow()
    {
        HashSet<int> free = [];
        // Mending after ten minutes must not move the free card. If the three places are equally
        // likely, forty rows miss one of them about three times in ten million.
        for (int visit = 0; visit < 40; visit++)
        {
            CardRow.Renew();
            int place = freePlace;
            _now += 600;
            CardRow.Mend();
            Assert.Equal(place, freePlace);
            free.Add(place);
        }
        Assert.Equal(3, free.Count);
    }

    [Fact]
    public void EachRowHasAFreeCardEvenIfOnlyOneIsLeft()
    {
        // Completes all unlocked cards but one, so the row has a single useful card left to give
        // away.
        foreach (var card in VantorSkills.SkillsDictionary.Values.Where(static card => !card.IsLocked()).Skip(1))
            game.cards.Add(card.Id, card.GetAmountOfMissingTokens());
        for (int row = 0; row < 10; row++)
        {
            CardRow.Renew();
            Assert.True(CardRow.hasFreeCard);
        }
    }

    [Fact]
    public void NoMoreCardsAreSoldThanThePlayerCanUse()
    {
        var card = row[(freePlace + 1) % 3]!;
        var (cards, price) = CardRow.GetSale(card);
        game.cards.Add(card.Id, card.GetAmountOfMissingTokens() - 1);
        // Only the one missing card is sold, at its share of the price rounded up: ten cards for
        // 95 would make (95 + 9) / 10 = 10 coins.
        Assert.Equal((1, (price.amount + cards - 1) / cards), (CardRow.GetSale(card).cards, CardRow.GetSale(card).price.amount));
        game.cards.Add(card.Id, 1);
        CardRow.Mend();
        Assert.Equal(CardRow.Places - 1, row.OfType<Skill>().Except([card]).Count()); // its place stays empty until the next row

        // Locked cards are completed too, so nothing is left that could fill a place.
        foreach (var other in VantorSkills.SkillsDictionary.Values)
            game.cards.Add(other.Id, other.GetAmountOfMissingTokens());
        CardRow.Mend();
        Assert.All(row, Assert.Null);
        Assert.Equal((false, false), (CardRow.hasCards, CardRow.hasFreeCard));
    }
}
