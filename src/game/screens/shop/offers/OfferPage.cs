using Grimsquad.Content;
using Grimsquad.Content.City;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>
/// The layout that the offers' popups share: a scene with the goods on the left, their list and the purchase button on the right.
/// </summary>
internal static class OfferPage
{
    /// <summary>Seconds until the cross appears.</summary>
    public const float CloseButtonSeconds = 3;

    public const float Width = SceneWidth + ColumnWidth + 3 * 32, Height = 836, ColumnWidth = 564;

    private const float SceneWidth = 760, SceneHeight = 696, RowsHeight = 404, Gap = 12;

    private static readonly Place ScenePlace = Place.TopLeft(32, 108, SceneWidth, SceneHeight);

    private static GameData game => GameData.Instance;

    private static int chapter => game.GetChapterNumber(game.missions.currentChapter);

    /// <summary>The district of the current chapter.</summary>
    public static int district => Districts.OfChapter(chapter);

    public static string WriteEnd(long seconds) => string.Format(Localizer.text("EVENT_ENDS_IN"), WriteTime(seconds));

    /// <summary>Writes the time left in days and hours, and on the last day to the second.</summary>
    public static string WriteTime(long seconds) =>
        seconds > Utils.DAY_IN_SECONDS ? EventTexts.Write(seconds) : Utils.timeInSecondsToHMS(seconds, skipZeroHour: false);

    /// <summary>Adds the scene with the goods on the left.</summary>
    public static SceneObject AddGoods(SceneObject panel, ShopOffer offer) => AddGoods(panel, offer, ScenePlace, 4.6f);

    /// <summary>Adds an offer's scene or, if it has none, a shop window with its cards or its picture.</summary>
    /// <inheritdoc cref="Pictures.TakeOnSquare"/>
    public static SceneObject AddGoods(SceneObject parent, ShopOffer offer, Place place, float near, bool isLit = true) =>
        offer.isOfCards ? parent.AddCards(place, offer)
        : offer.Rendered3DPrefabName == ShopOffer.GeneratedScene ? parent.AddScene(place, Photograph(offer, place.size, near), isLit)
        : parent.AddDisplay(place, ShopPieces.Warm, ShopPieces.PictureOf(offer), isLit);

    /// <summary>Takes a picture of the goods on a square of the city. It shows nobody but the character who is sold.</summary>
    /// <inheritdoc cref="Pictures.TakeOnSquare"/>
    public static RenderTarget Photograph(ShopOffer offer, Vector2 size, float near)
    {
        var who = offer.ShopItems.Find(static item => item.character != CharacterIds.CHARACTER_NONE)?.character
            ?? CharacterIds.CHARACTER_NONE;
        string[] chests = [.. offer.ShopItems.Where(static item => item.chest != "").Select(static item => item.chest)];
        bool hasCoins = offer.ShopItems.Exists(static item => item.CoinsAmount > 0),
            hasGems = offer.ShopItems.Exists(static item => item.GemsAmount > 0);
        float scale = offer.isDoubled ? 1.5f : 1;
        // An achievement offer is shown in the district that was just won, so that it differs from the other packs.
        int where = offer.kind == OfferKind.Achievement && chapter > 1 ? Districts.OfChapter(chapter - 1) : district;
        // Without a character, the goods lie in the middle and fill the picture.
        float left = who == CharacterIds.CHARACTER_NONE ? 0.5f : 0;
        if (who == CharacterIds.CHARACTER_NONE)
            near *= 0.85f;
        return Pictures.TakeOnSquare(size, near, 0.36f, where, who, chests.Length > 1 ? 1.85f : 1.3f, goods =>
        {
            if (chests.Length > 1)
                goods.AddFullChest(chests[1], new Vector3(left + 0.45f, 0, 0.1f), 30);
            if (chests.Length > 0)
                goods.AddFullChest(chests[0], new Vector3(left - (chests.Length > 1 ? 1.2f : 0.6f), 0, chests.Length > 1 ? -0.2f : 0), 30);
            if (hasGems)
                goods.AddHeap(true, new Vector3(left - 1.2f, 0, 1.1f), (int)(44 * scale), 0.5f * scale);
            if (hasCoins)
                goods.AddHeap(false, new Vector3(left + 0.2f + 0.4f * (scale - 1), 0, 1.2f), (int)(40 * scale), 0.5f * scale);
        });
    }

    /// <summary>Adds a scene with a character on a square of the city.</summary>
    /// <inheritdoc cref="Pictures.TakeOnSquare"/>
    public static SceneObject AddScene(SceneObject panel, CharacterIds who, float near, float aside, float rise) =>
        panel.AddScene(ScenePlace, Pictures.TakeOnSquare(ScenePlace.size, near, rise, district, who, aside));

    /// <summary>Adds the column beside the scene.</summary>
    public static void AddColumn(SceneObject panel, float gap, Action<SceneObject> build) =>
        panel.AddColumn(Place.AlongRight(32, ColumnWidth, 108, 32), gap, build);

    /// <summary>
    /// Adds the column of an offer: a row for each item, a remark, and the purchase button with the price. A click on a chest's row shows
    /// its contents.
    /// </summary>
    /// <param name="before">The offer before it was doubled, to show the difference.</param>
    public static void AddOffer(SceneObject panel, string title, ShopOffer offer, string remark, Action whenDelivered,
        ShopOffer? before = null) => AddColumn(panel, Gap, column =>
    {
        column.AddSection(title, Gap, rows => AddContents(rows, offer, before));
        column.AddSpace();
        column.AddParagraph(remark, Lettering.Body);
        OfferButton.AddMain(column, offer, Place.AlongTop(0, 104), "BUY_NOW_FOR", 32, whenDelivered);
        column.AddText(Localizer.text("OFFER_CONFIRM"), Lettering.Small, color: Look.Soft).align = TextAlign.Center;
    });

    private static void AddContents(SceneObject rows, ShopOffer offer, ShopOffer? before)
    {
        // Equal items share a row.
        var things = offer.ShopItems.SelectMany(static item => item.ToRewards()).GroupBy(static reward => reward.GetName()).ToList();
        PlayerReward[]? had = before == null ? null : [.. before.ShopItems.SelectMany(static item => item.ToRewards())];
        float height = Math.Min(122, (RowsHeight + Gap) / things.Count - Gap);
        foreach (var same in things)
            AddRow(rows, height, offer, [.. same], had);
        if (offer.kind == OfferKind.Character)
            AddStrength(rows, height, Skill.All[offer.ShopItems[0].character.ToString()]);
    }

    /// <param name="same">Equal items of the offer.</param>
    /// <param name="had">The items before the offer was doubled.</param>
    private static void AddRow(SceneObject rows, float height, ShopOffer offer, PlayerReward[] same, PlayerReward[]? had)
    {
        var (reward, count) = Merge(same);
        string name = count == 1 ? reward.GetName() : string.Format(Localizer.text("OFFER_TIMES"), count, same[0].GetName());
        string? once = had?.First(other => other.GetType() == reward.GetType()).GetName();
        bool isMore = once != null && once != name;
        string note = !isMore ? Describe(reward, offer) : count > 1 ? Localizer.text("OFFER_DOUBLED_HAD_ONE")
            : string.Format(Localizer.text("OFFER_DOUBLED_HAD"), once);
        var tile = RewardTile.Of(reward);
        var row = rows.AddEntry(Place.TopLeft(0, 0, ColumnWidth, height), tile.picture, height - 14, name, note, tint: tile.color,
            noteColor: isMore ? Look.Mint : null);
        if (isMore && !Motion.isReduced)
            CountUp(row.GetInChildren<Text>(includeInactive: true)!, reward);
        if (reward is not PlayerRewardChest { Chest: var chest })
            return;
        row.MakeButton(() => ChestContentPopupHandler.Show(chest));
        row.AddIcon(Icons.Info.line, Place.Right(20, 0, 30, 30), Look.Soft);
    }

    /// <summary>Adds a character's damage and health side by side.</summary>
    private static void AddStrength(SceneObject rows, float height, Skill card)
    {
        const float Width = (ColumnWidth - Gap) / 2;
        var row = rows.AddRect("Strength", Place.AlongTop(0, height));
        Add(SkillUpgradeType.WeaponDamage, Place.TopLeft(0, 0, Width, height));
        Add(SkillUpgradeType.IncreasedHealthUpgrade, Place.TopRight(0, 0, Width, height));

        void Add(SkillUpgradeType stat, Place place) =>
            row.AddFigure(place, SkillUpgradeStatsHandler.NameOf(card, stat),
                SkillUpgradeStatsHandler.WriteValue(card, stat, card.levelInUse));
    }

    /// <summary>Adds up amounts of coins, gems and tickets. Other items are only counted.</summary>
    private static (PlayerReward reward, int count) Merge(PlayerReward[] same) => same[0] switch
    {
        PlayerRewardSC coins => (new PlayerRewardSC(same.Length * coins.SCAmount), 1),
        PlayerRewardHC gems => (new PlayerRewardHC(same.Length * gems.HCAmount), 1),
        PlayerRewardTickets tickets => (new PlayerRewardTickets(same.Length * tickets.Amount), 1),
        var thing => (thing, same.Length),
    };

    /// <summary>Lets an offer spring in. Its cross fades in after some seconds; the back key closes it at any time.</summary>
    public static void Arrive(GameScreen screen, Popup popup)
    {
        popup.SpringIn();
        var cross = popup.close.sceneObject;
        var group = cross.GetOrAdd<Group>();
        cross.SetActive(false);
        screen.CallLater(CloseButtonSeconds, () =>
        {
            cross.SetActive(true);
            Tween.Float(0, 1, 0.2f, alpha => group.alpha = alpha).SetTarget(group).InRealTime();
        });
    }

    /// <summary>Records that the player has seen the offer.</summary>
    public static void MarkAsSeen(ShopOffer offer)
    {
        string name = offer.product.ToString();
        if (game.Player.seenOfferPopups.Contains(name))
            return;
        game.EditPlayer().seenOfferPopups.Add(name);
        game.savePlayerData(true);
    }

    /// <summary>Counts coins and gems up from the amount before the doubling.</summary>
    private static void CountUp(Text name, PlayerReward reward)
    {
        if (reward is PlayerRewardSC { SCAmount: var coins })
            Count(coins, static amount => new PlayerRewardSC(amount));
        else if (reward is PlayerRewardHC { HCAmount: var gems })
            Count(gems, static amount => new PlayerRewardHC(amount));

        void Count(int to, Func<int, PlayerReward> make) =>
            Tween.Float(to / 2, to, 1, amount => name.text = make((int)amount).GetName())
                .SetDelay(0.4f).SetEase(Ease.InOutSine).SetTarget(name).InRealTime();
    }

    /// <summary>Says what a reward is for.</summary>
    private static string Describe(PlayerReward reward, ShopOffer offer) => reward switch
    {
        PlayerRewardSkill { Skill: var card } when offer.kind == OfferKind.Character => TellRole(card), // the strength stands below
        PlayerRewardSkill { Skill: var card } when offer.kind != OfferKind.Gear => string.Format(Localizer.text("TWO_FACTS"),
            SkillUpgradeStatsHandler.Describe(card, SkillUpgradeType.WeaponDamage, card.levelInUse), TellRole(card)),
        PlayerRewardDoubler => Localizer.text("OFFER_FOR_DOUBLER"),
        PlayerRewardCardsOfEach or PlayerRewardTokens => Localizer.text("OFFER_FOR_CARDS"),
        _ => RewardTile.Explain(reward),
    };

    private static string TellRole(Skill card) => Localizer.text(Roster.OnlyLeads(card) ? "SQUAD_ONLY_LEADS" : "OFFER_FOR_LEADER");
}
