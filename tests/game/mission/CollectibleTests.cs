/*
 * Coins, gems, presents and supply boxes are tried in a running fight. Many tests put an actor
 * into level.player, drop or create something, let game time pass and then read the run's tally,
 * the things' positions or the floating text. The player is set first, because his distance
 * decides when things fly to him and when boxes open. The last tests build no scene and check how
 * a box's contents are read from bytes and from text that lists amounts by level.
 */
using Grimsquad.Combat;
using Grimsquad.Content.City;
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Tests.Combat;

namespace Grimsquad.Tests.Missions;

public sealed class CollectibleTests : CombatFixture
{
    /// <summary>
    /// Both draws start from the same seed, so that the multiplier alone makes the difference
    /// between them. If the plain draw gave 41, a multiplier of 2.5 would add (int)61.5 = 61, for
    /// 102 in all, and 0.6 would add (int)-16.4 = -16, for 25, since the cast cuts towards zero.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2.5f)]
    [InlineData(0.6f)]
    public void DroppedCoinsAreMultipliedAndNoneIsLostInFlight(float multiplier)
    {
        int Draw(Func<GameCurrency, int, CoinsSources, int> hand)
        {
            int before = game.run.tally.CoinsOf(CoinsSources.SOURCE_ENEMY);
            Chance.Seed(5);
            hand(GameCurrency.COINS, 40, CoinsSources.SOURCE_ENEMY);
            RunSeconds(1.2f); // some have arrived by then
            // What is still in the air is brought in here, so the difference counts early and late
            // arrivals alike.
            CollectibleHandler.CollectAll();
            return game.run.tally.CoinsOf(CoinsSources.SOURCE_ENEMY) - before;
        }

        int plain = Draw(Collectibles.Give);
        Set("Gameplay", "CoinsMultiplierForEnemies", multiplier);
        int dropped = Draw(static (currency, count, source) => Collectibles.Drop(currency, count, source, Vector3.UnitY));
        Assert.Equal(plain + (int)(plain * multiplier - plain), dropped); // fractions of a coin are dropped
    }

    /// <summary>
    /// The two gems differ only in their source. With the player 20 units away the enemy's gem
    /// arrives within two seconds while the objective's stays. At 14 units it comes too, so its
    /// reach ends somewhere between these distances.
    /// </summary>
    [Fact]
    public void AnObjectivesRewardsWaitUntilThePlayerIsNear()
    {
        level.player = Actor(new Vector3(20, 0, 0), side: HealthType.TYPE_FRIENDLY).sceneObject;
        Collectibles.Drop(GameCurrency.GEMS, 1, CoinsSources.SOURCE_ENEMY, Vector3.UnitY);
        Collectibles.Drop(GameCurrency.GEMS, 1, CoinsSources.SOURCE_MANDATORY_OBJECTIVE, Vector3.UnitY);
        RunSeconds(2);
        Assert.Equal(1, game.run.tally.gems);
        level.player.transform.position = new Vector3(14, 0, 0);
        PlayUntil(() => game.run.tally.gems == 2);
    }

    [Fact]
    public void CoinsThatComeAtOnceAddUpInOneNumberAndGemsShowNone()
    {
        level.player = Actor(Vector3.Zero, side: HealthType.TYPE_FRIENDLY).sceneObject;
        Collectibles.Drop(GameCurrency.GEMS, 1, CoinsSources.SOURCE_ENEMY, Vector3.UnitY);
        PlayUntil(() => game.run.tally.gems == 1);
        // This has to be checked before the first coins fall, since their number would be found
        // here as well.
        Assert.Null(Scenes.Find<FloatingTextDisplayer>());
        for (int i = 0; i < 2; i++)
        {
            int before = game.run.tally.CoinsOf(CoinsSources.SOURCE_ENEMY);
            int worth = Collectibles.Drop(GameCurrency.COINS, 5, CoinsSources.SOURCE_ENEMY, Vector3.UnitY);
            PlayUntil(() => game.run.tally.CoinsOf(CoinsSources.SOURCE_ENEMY) == before + worth);
            List<FloatingTextDisplayer> shown = [];
            Scenes.FindAll(shown);
            // Assert.Single rejects a separate number for each coin. The sum to expect is what
            // Drop returned, not the 5 it was asked for.
            Assert.Equal($"+{worth}", Assert.Single(shown).Get<WorldText>()!.text);
            // The old number has to be gone before the second round, or Assert.Single could find
            // two.
            PlayUntil(static () => Scenes.Find<FloatingTextDisplayer>() == null);
        }
    }

    [Fact]
    public void ACollectedItemFollowsARunningPlayer()
    {
        level.player = Actor(Vector3.Zero, side: HealthType.TYPE_FRIENDLY).sceneObject;
        var thing = new SceneObject("Thing").Add<CollectHandler>();
        // isCollected turns true while the thing is still on its way, so the player can be moved
        // after that. In 0.4 seconds the thing must then cover at least half of the 3 units to his
        // new place.
        PlayUntil(() => thing.isCollected);
        level.player.transform.position = new Vector3(3, 0, 0);
        RunSeconds(0.4f);
        Assert.InRange(thing.transform.position.X, 1.5f, 3.1f);
    }

    /// <summary>Things lie on both sides of the way, also at the edge of the player's reach, and have hovered for minutes.</summary>
    [Theory]
    [InlineData(60)]
    [InlineData(10)]
    [InlineData(4)]
    public void ARunningPlayerPicksThingsUpAtAnyFrameRate(int framesPerSecond)
    {
        level.player = Actor(new Vector3(0, 0, -6), side: HealthType.TYPE_FRIENDLY).sceneObject;
        CollectHandler[] things = [.. ((float[])[-3.5f, -2, 0, 0.6f, 1.3f, 3]).Select(static x =>
            new SceneObject("Thing", thing => thing.transform.position = new Vector3(x, 1, 0)).Add<CollectHandler>())];
        // The remainder runs through 0, 1, 4, 2, 2, 4, 1, so frames last from 0.05 to 0.17
        // seconds, 0.11 on average, and the loop covers about 220 seconds. The heights checked
        // afterwards show whether hovering has let the things drift from their start at 1.
        for (int i = 0; i < 2000; i++)
            RunFrames(1, 0.05f + i * i % 7 * 0.03f); // uneven, as on a slow machine
        Assert.All(things, static thing => Assert.InRange(thing.transform.position.Y, 0.99f, 1.2f));
        // The run takes two seconds at 6 units a second, from -6 to 6 along Z. At 4 frames a
        // second that is only eight leaps of 1.5 units, past things that lie up to 3.5 units to
        // the side.
        for (int i = 0; i < 2 * framesPerSecond; i++)
        {
            level.player.transform.position += new Vector3(0, 0, 6f / framesPerSecond);
            RunFrames(1, 1f / framesPerSecond);
            // Things start at Z 0 and may come towards the player but not fly ahead of him: the
            // upper bound is 0 until he has crossed that line, and his own position from then on.
            Assert.All(things, thing => Assert.InRange(thing.transform.position.Z, -4, Math.Max(0, level.player.transform.position.Z)));
        }
        Assert.All(things, static thing => Assert.True(thing.isCollected));
    }

    /// <summary>
    /// Every second frame drops one item, and every tenth drop is a gem, so both kinds appear in
    /// the warm-up as well as in the 100 measured frames.
    /// </summary>
    [Fact]
    public void ManyCoinsAllocateNothing()
    {
        level.player = Actor(Vector3.Zero, side: HealthType.TYPE_FRIENDLY).sceneObject;
        static void Fall(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                if (i % 2 == 0)
                    Collectibles.Drop(i % 20 == 0 ? GameCurrency.GEMS : GameCurrency.COINS,
                        1, CoinsSources.SOURCE_ENEMY, new Vector3(4, 1, i % 7));
                RunFrames(1);
            }
        }

        Fall(600); // the pools grow to what is needed, and that depends on luck
        Assert.Equal(0, Garbage.Of(() => Fall(100)));
    }

    [Fact]
    public void ItemsAreScatteredInARing()
    {
        // Equal bounds fix the count at seven, while the distance may vary between 2 and 3. The
        // heap is not moved to the center, so items placed around the heap instead would be
        // noticed.
        var template = new Template("Thing", static thing => thing.Add<CollectibleSpawn>(
            static spread => (spread.minSpawnCount, spread.maxSpawnCount, spread.minDistance, spread.maxDistance) = (7, 7, 2, 3)));
        var heap = new SceneObject("Heap");
        var center = new Vector3(10, 0, 5);
        template.Create().Get<CollectibleSpawn>()!.spawnCollectibles(heap, center);
        List<Transform> things = [];
        foreach (var thing in heap.transform)
            things.Add(thing);
        // Sorting makes neighbours in the ring neighbours in the list, so that pairing it with
        // itself shifted by one gives the six gaps between them. Seven even steps would be 360 /
        // 7, about 51.4 degrees each.
        float[] headings = [.. things.Select(thing => Headings.Of(thing.position - center)).Order()];
        Assert.All(things, thing => Assert.InRange(Vector3.Distance(thing.position, center), 1.99f, 3.01f));
        Assert.Equal(7, headings.Length);
        // The gap between the last and the first item is a little wider.
        Assert.All(headings.Zip(headings.Skip(1)), static pair => Assert.InRange(pair.Second - pair.First, 50, 58));
    }

    [Fact]
    public void APointerLeadsToTheNearestPresent()
    {
        level.player = Actor(Vector3.Zero, side: HealthType.TYPE_FRIENDLY).sceneObject;
        var pointer = new SceneObject("Pointer").Add<IndicateClosestEnemyWithPresent>();
        // The mark is added through configure, before EnemySpawned announces the enemy, so a
        // listener can already tell who carries a present.
        HealthHandler Come(float x, bool hasPresent)
        {
            var enemy = Actor(new Vector3(x, 0, 0), configure: actor =>
            {
                if (hasPresent)
                    actor.Add<XmasPresentMark>();
            });
            SpawnerUtils.EnemySpawned!(enemy.sceneObject);
            return enemy;
        }

        Come(-2, hasPresent: false);
        RunSeconds(2);
        Assert.Equal(0, pointer.transform.localScale.X);
        var near = Come(6, hasPresent: true);
        Come(-9, hasPresent: true);
        // The present at 6 must win over the nearer enemy at -2, who has none, and over the
        // present at -9.
        PlayUntil(() => pointer.transform.position.X > 0.8f);
        near.sceneObject.SetActive(false); // left behind
        PlayUntil(() => pointer.transform.position.X < -0.8f);
        Hit(level.player.Get<HealthHandler>()!, 1000);
        PlayUntil(() => pointer.transform.localScale.X == 0); // the pointer is hidden while the player is dead
    }

    /// <summary>
    /// The player counts as beside the box at 1.9 units and as away at 2.1. After 0.8 seconds of
    /// filling, 0.6 seconds of draining leave 0.1 to 0.3 of the ring, and another second leaves
    /// nothing. The next 0.8 seconds do not open the box but 1.1 do, which shows that the earlier
    /// time was lost.
    /// </summary>
    [Fact]
    public void ASupplyBoxOpensWhileThePlayerStaysBesideItAndItsRingDrainsWhileHeIsAway()
    {
        var player = level.player = Actor(new Vector3(1.9f, 0, 0), side: HealthType.TYPE_FRIENDLY).sceneObject;
        var box = Districts.OldTown.CampaignDropBox.Create().Get<CampaignDropBox>()!;
        box.Initialize(0, isCustomMap: false);
        RunSeconds(0.8f);
        player.transform.position = new Vector3(2.1f, 0, 0);
        RunSeconds(0.6f);
        Assert.InRange(box.progressRing.share, 0.1f, 0.3f);
        RunSeconds(1);
        Assert.Equal((0, false), (box.progressRing.share, box.isOpen));
        player.transform.position = new Vector3(1.9f, 0, 0);
        RunSeconds(0.8f);
        Assert.False(box.isOpen);
        RunSeconds(0.3f);
        Assert.True(box.isOpen);
        RunSeconds(5);
        Assert.Equal(Vector3.One, box.transform.localScale); // it stays there, open and empty
    }

    /// <summary>
    /// With no time to wait, the player's distance is the only condition left: the box stays shut
    /// for half a second at 2.1 units and opens within a tenth of a second at 1.9.
    /// </summary>
    [Fact]
    public void ASupplyBoxThatTakesNoTimeStillWaitsForThePlayer()
    {
        var player = level.player = Actor(new Vector3(2.1f, 0, 0), side: HealthType.TYPE_FRIENDLY).sceneObject;
        var box = Districts.OldTown.CampaignDropBox.Create().Get<CampaignDropBox>()!;
        box.timeToOpen = 0;
        box.Initialize(0, isCustomMap: false);
        RunSeconds(0.5f);
        Assert.False(box.isOpen);
        player.transform.position = new Vector3(1.9f, 0, 0);
        RunSeconds(0.1f);
        Assert.True(box.isOpen);
    }

    [Theory]
    [InlineData(DropBoxItemType.Coin)]
    [InlineData(DropBoxItemType.RandomCard)]
    public void ASupplyBoxSaysHowMuchThePlayerHasGotAndHowRareItIs(DropBoxItemType type)
    {
        level.player = Actor(Vector3.Zero, side: HealthType.TYPE_FRIENDLY).sceneObject;
        var box = Districts.OldTown.CampaignDropBox.Create().Get<CampaignDropBox>()!;
        box.dropBoxItem = new(type, 7);
        box.Initialize(0, isCustomMap: true);
        PlayUntil(static () => Scenes.Find<FloatingTextDisplayer>() != null);
        var text = Scenes.Find<FloatingTextDisplayer>()!.Get<WorldText>()!;
        // The expected colour follows from the tally: a noted card gives the colour of its rarity,
        // with UpgradePrices as the index, and no card gives yellow.
        var color = game.run.tally.cardKind is { } card ? Look.Rarities[(int)card.UpgradePrices] : new Color(1, 0.92f, 0.016f);
        Assert.Equal(("+7", color), (text.text, text.color));
    }

    [Theory]
    [InlineData(new byte[] { 0, 0x32, 0, 0, 0, 0, 0, 0xC0, 0x3F }, DropBoxItemType.Coin, 50, 1.5f)]
    [InlineData(new byte[] { 1, 3, 0, 0, 0 }, DropBoxItemType.Gem, 3, 1)]
    public void ASupplyBoxReadsItsContentsFromTheLevelFormat(byte[] bytes, DropBoxItemType type, int count, float seconds)
    {
        // This value survives in the second case, whose five bytes end before any time is given,
        // while the nine bytes of the first case replace it with 1.5.
        float read = 1;
        Assert.True(DropBoxItem.TryRead(bytes, out var item, ref read));
        Assert.Equal((new DropBoxItem(type, count), seconds), (item, read));
        // The bytes are compared only over the length that was read, so the short form matches
        // even if a time is written after it.
        Assert.Equal(bytes, item.ToBytes(read)[..bytes.Length]);
        // Seven bytes fit neither the five of the short form nor the nine of the long one, so the
        // read is refused.
        Assert.False(DropBoxItem.TryRead([1, 3, 0, 0, 0, 0, 0], out _, ref read));
    }

    /// <summary>
    /// Each entry names a range of levels, both ends included, and an amount: level 4 takes 2 and
    /// level 5 takes 5. The amount may itself be a range, and the generator's fixed seed keeps the
    /// result the same on each run. Level 2 falls into [0-3], whose amount is not a number, and
    /// gets 1.
    /// </summary>
    [Theory]
    [InlineData("[0-4]2,[5-10000]5", 4, 2)]
    [InlineData("[0-4]2,[5-10000]5", 5, 5)]
    [InlineData("[0-10000] 50-51", 7, 50)]
    [InlineData("[0-3]x,[8-9]4", 2, 1)]
    public void TheAmountsInSupplyBoxesDependOnTheMission(string ranges, int level, int amount) =>
        Assert.Equal(amount, DropBoxItem.ByLevel(ranges, level, new Generator(1)));
}
