using Grimsquad.Content.City;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>What the popups of offers have in common: to the left a scene with what is sold, to the right what it is, and the way to buy it.</summary>
internal static class OfferPage
{
    public const float Width = 1420, Height = 836, Column = SceneWidth + 64, ColumnWidth = Width - Column - 32;

    private const float SceneWidth = 760, SceneHeight = 696, RowsTop = 168, RowsHeight = 404, Gap = 12;

    private static readonly Place ScenePlace = Place.TopLeft(32, 108, SceneWidth, SceneHeight);

    private static int chapter => GameData.Instance.GetChapterNumber(GameData.Instance.GetCurrentChapter());

    /// <summary>The part of the city that is being won back.</summary>
    private static int district => Districts.OfChapter(chapter);

    /// <summary>When an offer ends: to the second. Settings can have it told in days until it is near.</summary>
    public static string WriteEnd(long seconds) =>
        string.Format(Localizer.text("EVENT_ENDS_IN"), Utils.timeInSecondsToHMS(seconds, skipZeroHour: false));

    /// <summary>Adds the scene, at the left.</summary>
    public static SceneObject AddGoods(SceneObject panel, ShopOffer offer) => AddGoods(panel, offer, ScenePlace, 4.6f);

    /// <summary>Adds the scene of an offer; for one that has none, a window with the best of it.</summary>
    /// <inheritdoc cref="Pictures.TakeOnSquare"/>
    public static SceneObject AddGoods(SceneObject parent, ShopOffer offer, Place place, float near, bool isLit = true) =>
        offer.isOfCards ? parent.AddCards(place, offer)
        : offer.Rendered3DPrefabName == ShopOffer.GeneratedScene ? parent.AddScene(place, Photograph(offer, place.size, near), isLit)
        : parent.AddDisplay(place, ShopPieces.Warm, ShopPieces.PictureOf(offer), isLit);

    /// <summary>Takes a picture of the goods on a square of the city, and of whoever comes with them, or the squad's leader.</summary>
    /// <inheritdoc cref="Pictures.TakeOnSquare"/>
    public static RenderTarget Photograph(ShopOffer offer, Vector2 size, float near)
    {
        var who = offer.ShopItems.Find(static item => item.character != CharacterIds.CHARACTER_NONE)?.character ?? GameData.Instance.getSelectedCharacterId();
        string[] chests = [.. offer.ShopItems.Where(static item => item.chest != "").Select(static item => item.chest)];
        bool hasCoins = offer.ShopItems.Exists(static item => item.CoinsAmount > 0), hasGems = offer.ShopItems.Exists(static item => item.GemsAmount > 0);
        float much = offer.isDoubled ? 1.5f : 1;
        // What is offered for a chapter stands in the one that was won, so it looks like no other pack.
        int where = offer.kind == OfferKind.Achievement && chapter > 1 ? Districts.OfChapter(chapter - 1) : district;
        return Pictures.TakeOnSquare(size, near, 0.36f, where, who, chests.Length > 1 ? 1.85f : 1.3f, goods =>
        {
            if (chests.Length > 1)
                goods.AddFullChest(chests[1], new Vector3(0.45f, 0, 0.1f), 30);
            if (chests.Length > 0)
                goods.AddFullChest(chests[0], new Vector3(chests.Length > 1 ? -1.2f : -0.6f, 0, chests.Length > 1 ? -0.2f : 0), 30);
            if (hasGems)
                goods.AddHeap(true, new Vector3(-1.2f, 0, 1.1f), (int)(44 * much), 0.5f * much);
            if (hasCoins)
                goods.AddHeap(false, new Vector3(0.2f + 0.4f * (much - 1), 0, 1.2f), (int)(40 * much), 0.5f * much);
        });
    }

    /// <summary>Adds a scene with somebody on a square of the city.</summary>
    /// <inheritdoc cref="Pictures.TakeOnSquare"/>
    public static SceneObject AddScene(SceneObject panel, CharacterIds who, float near, float aside, float rise) =>
        panel.AddScene(ScenePlace, Pictures.TakeOnSquare(ScenePlace.size, near, rise, district, who, aside));

    /// <summary>Adds what the offer holds, a row for each thing. A chest's row tells what is in it.</summary>
    /// <param name="before">The same before it was doubled.</param>
    public static void AddContents(SceneObject panel, ShopOffer offer, ShopOffer? before = null)
    {
        // Two of the same stand in one row.
        var things = offer.ShopItems.SelectMany(static item => item.ToRewards()).GroupBy(static reward => reward.GetName()).ToList();
        PlayerReward[]? had = before == null ? null : [.. before.ShopItems.SelectMany(static item => item.ToRewards())];
        float height = Math.Min(122, (RowsHeight + Gap) / things.Count - Gap);
        for (int i = 0; i < things.Count; i++)
        {
            var (reward, count) = Merge([.. things[i]]);
            string name = count == 1 ? reward.GetName() : string.Format(Localizer.text("OFFER_TIMES"), count, things[i].Key);
            string? once = had?.First(other => other.GetType() == reward.GetType()).GetName();
            bool isMore = once != null && once != name;
            string note = !isMore ? Describe(reward) : count > 1 ? Localizer.text("OFFER_DOUBLED_HAD_ONE") : string.Format(Localizer.text("OFFER_DOUBLED_HAD"), once);
            var tile = RewardTile.Of(reward);
            var row = panel.AddEntry(Place.TopLeft(Column, RowsTop + i * (height + Gap), ColumnWidth, height), tile.picture, height - 14, name, note, tint: tile.color, noteColor: isMore ? Look.Mint : null);
            if (isMore && !Motion.isReduced)
                CountUp(row.GetInChildren<Text>(includeInactive: true)!, reward);
            if (reward is not PlayerRewardChest { Chest: var chest })
                continue;
            row.MakeButton(() => ChestContentPopupHandler.Show(chest, showLocationInfo: true));
            row.AddIcon(Icons.Info.line, Place.Right(20, 0, 30, 30), Look.Soft);
        }
    }

    /// <summary>Amounts of the same become one; chests and the like are counted.</summary>
    private static (PlayerReward reward, int count) Merge(PlayerReward[] same) => same[0] switch
    {
        PlayerRewardSC coins => (new PlayerRewardSC(same.Length * coins.SCAmount), 1),
        PlayerRewardHC gems => (new PlayerRewardHC(same.Length * gems.HCAmount), 1),
        PlayerRewardTickets tickets => (new PlayerRewardTickets(same.Length * tickets.Amount), 1),
        var thing => (thing, same.Length),
    };

    /// <summary>Adds the price on a button, and above it a remark.</summary>
    public static void AddPurchase(SceneObject panel, ShopOffer offer, string remark, Action whenDelivered)
    {
        panel.AddParagraph(remark, Lettering.Body, Place.BottomRight(32, 176, ColumnWidth, 66));
        OfferButton.AddMain(panel, offer, Place.BottomRight(32, 64, ColumnWidth, 104), "BUY_NOW_FOR", 32, whenDelivered);
        panel.AddRect("Note", Place.BottomRight(32, 24, ColumnWidth, 32)).AddText(Localizer.text("OFFER_CONFIRM"), Lettering.Small, Place.Center(0, 0), Look.Soft);
    }

    /// <summary>Has an offer spring in, and its cross fade in after a while, unless settings say otherwise. The back key closes it at any time.</summary>
    /// <param name="resource">Of the settings that say when.</param>
    public static void Arrive(GameScreen screen, Popup popup, string resource)
    {
        SpringIn(popup);
        float wait = SWRVE.GetResourceAttribute(resource, "CloseButtonSeconds", 3f);
        if (wait <= 0)
            return;
        var cross = popup.close.sceneObject;
        var group = cross.GetOrAdd<Group>();
        cross.SetActive(false);
        screen.CallLater(wait, () =>
        {
            cross.SetActive(true);
            Tween.Float(0, 1, 0.2f, alpha => group.alpha = alpha).SetTarget(group).InRealTime();
        });
    }

    /// <summary>Has it come from before the screen, unless settings have it come as gently as anything else.</summary>
    public static void SpringIn(Popup popup)
    {
        popup.SpringIn();
    }

    /// <summary>Remembers that the player has seen it.</summary>
    public static void MarkAsSeen(ShopOffer offer)
    {
        string name = offer.product.ToString();
        if (GameData.Instance.GetSeenOfferPopups().Contains(name))
            return;
        GameData.Instance.AddSeenOfferPopup(name);
        GameData.Instance.savePlayerData(true);
    }

    /// <summary>Coins and gems grow from what the player had.</summary>
    private static void CountUp(Text name, PlayerReward reward)
    {
        if (reward is PlayerRewardSC { SCAmount: var coins })
            Count(coins, static amount => new PlayerRewardSC(amount));
        else if (reward is PlayerRewardHC { HCAmount: var gems })
            Count(gems, static amount => new PlayerRewardHC(amount));

        void Count(int to, Func<int, PlayerReward> make) =>
            Tween.Float(to / 2, to, 1, amount => name.text = make((int)amount).GetName()).SetDelay(0.4f).SetEase(Ease.InOutSine).SetTarget(name).InRealTime();
    }

    /// <summary>What it is good for.</summary>
    private static string Describe(PlayerReward reward) => reward switch
    {
        PlayerRewardSC => Localizer.text("OFFER_FOR_COINS"),
        PlayerRewardHC => Localizer.text("OFFER_FOR_GEMS"),
        PlayerRewardTickets => Localizer.text("OFFER_FOR_TICKETS"),
        PlayerRewardSkill { Skill: var card } => string.Format(Localizer.text("TWO_FACTS"), SkillUpgradeStatsHandler.Describe(card, SkillUpgradeType.WeaponDamage, 0), Localizer.text("OFFER_FOR_LEADER")),
        PlayerRewardDoubler => Localizer.text("OFFER_FOR_DOUBLER"),
        PlayerRewardCardsOfEach or PlayerRewardTokens => Localizer.text("OFFER_FOR_CARDS"),
        PlayerRewardChest { Chest: var chest } => Localizer.List(Localizer.count("XX_TOKENS", chest.TotalTokenAmount), Localizer.count("REWARD_COINS", chest.CoinsAmount)),
        _ => reward.GetHintDescription(),
    };
}
