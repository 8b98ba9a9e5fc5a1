using Grimsquad.Content;
using Grimsquad.Presentation;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>A card's details, with two buttons: the panel's own action, and an upgrade or purchase.</summary>
public sealed class SkillDetailsHandler : Component
{
    public const float Width = 740, Height = 600;
    private const float CelebrationInterval = 0.07f;
    private const float Edge = 24, AboutTop = 90, StatsTop = 214;
    private const float ButtonHeight = 88, ButtonsTop = Height - Edge - ButtonHeight;
    private const float UseWidth = 300, UpgradeWidth = Width - 2 * Edge - UseWidth - 16;

    /// <summary>Six of a card, and one that it lacks in comparison.</summary>
    private const int MostStats = 7;

    /// <summary>What the main button does. It is hidden for none.</summary>
    private enum MainAction { None, Claim, Upgrade, Watch, PayMoney, Buy }

    /// <summary>Called after an upgrade with the experience gained.</summary>
    public Action<int>? onUpgraded;

    /// <summary>Called after the card was bought and welcomed.</summary>
    public Action? onBought;
    public Action? onGoToRanks;

    private readonly List<SkillUpgradeStatsHandler> SkillUpgradeStats = [];
    private ColumnLayout _stats = null!;
    private PanelFace _face = null!;
    private Text _name = null!, _rarity = null!, _about = null!, _against = null!, _next = null!, _role = null!;

    /// <summary>Says how the player gets the card, or its next level.</summary>
    private Text _condition = null!, _remark = null!;
    private Skill selectedSkill = null!;
    private Skill? _before, _rival;

    private static CardBook cards => GameData.Instance.cards;

    /// <summary>The panel's own button for an unlocked card, such as "Lead" or "Carry".</summary>
    public DisableableButton useButton { get; private set; } = null!;

    public DisableableButton UpgradeButton { get; private set; } = null!;

    /// <summary>Makes room for comparing cards.</summary>
    public void AddComparison()
    {
        foreach (var row in SkillUpgradeStats)
            row.AddComparison();
        _next.rectTransform.Set(Place.TopRight(Edge + SkillUpgradeStatsHandler.ColumnWidth + SkillUpgradeStatsHandler.Gap, StatsTop - 22));
    }

    /// <param name="before">The previous card of the row.</param>
    /// <param name="rival">The card to compare with, if there is one.</param>
    public void SetSkill(Skill skill, Skill? before = null, Skill? rival = null)
    {
        (selectedSkill, _before, _rival) = (skill, before, rival);
        Refresh();
    }

    public void Refresh()
    {
        var card = selectedSkill;
        bool isLocked = card.IsLocked(), canRise = !isLocked && card.CanSkillBeUpgraded();
        var action = FindAction();
        _face.roof = Look.Rarities[(int)card.UpgradePrices];
        _face.roofSill = Color.Mix(Look.Rarities[(int)card.UpgradePrices], Look.Night, 0.35f);
        _name.text = card.GetName();
        int level = card.levelInUse;
        _rarity.text = isLocked && card.Category != SkillCategory.CharacterSkill ? card.GetRarity()
            : string.Format(Localizer.text("CARD_RARITY_AND_LEVEL"), card.GetRarity(), canRise ? $"{level + 1} → {level + 2}" : level + 1);
        _about.text = card.GetDescription();
        _role.text = TellRole();
        ShowStats(level, canRise);
        useButton.sceneObject.SetActive(!isLocked);
        ShowMainButton(action);

        (_condition.text, _remark.text) = isLocked ? (GetRemark(action), "") : ("", GetRemark(action));
        _condition.rectTransform.SetWidth(action == MainAction.None ? Width - 2 * Edge : UseWidth);
        TopBarHandler.inst?.setUpgradedXpValue(action == MainAction.Upgrade ? card.upgradeExperience : 0);
    }

    /// <summary>
    /// Says what upgrades of a character are good for: the leader's card makes all squad-mates stronger, and their own cards don't. Those
    /// who never come along as mates say that instead.
    /// </summary>
    private string TellRole() =>
        selectedSkill.Category != SkillCategory.CharacterSkill ? ""
        : selectedSkill == GameData.Instance.loadout.character ? Localizer.text("SQUAD_UPGRADES_ALL")
        : Roster.OnlyLeads(selectedSkill) ? Localizer.text("SQUAD_ONLY_LEADS")
        : selectedSkill.IsLocked() ? "" : string.Format(Localizer.text("SQUAD_UPGRADES_LATER"), selectedSkill.GetName());

    private MainAction FindAction()
    {
        var card = selectedSkill;
        if (!card.IsLocked())
            return card.CanSkillBeUpgraded() ? MainAction.Upgrade : MainAction.None;
        if (card.IsEarnedByRank())
            return MainAction.Claim;
        if (ShopSubscription.Brings(card))
            return moneyPrice != null ? MainAction.Watch : MainAction.None;
        if (_before?.IsLocked() == true && SWRVE.GetResourceAttribute("Shop", "BuyOnlyFirstLocked", false))
            return MainAction.None;
        return moneyPrice != null ? MainAction.PayMoney : card.canBeBought ? MainAction.Buy : MainAction.None;
    }

    /// <param name="canRise">Whether to show what the next level adds.</param>
    private void ShowStats(int level, bool canRise)
    {
        List<SkillUpgradeType> stats = [.. selectedSkill.GetSkillUpgrades().Select(static stat => stat.UpgradeType)];
        if (_rival != null)
            stats.AddRange(SkillUpgradeStatsHandler.FindLacking(selectedSkill, _rival));
        _stats.spacing = stats.Count > 6 ? 3 : stats.Count > 5 ? 9 : stats.Count > 4 ? 14 : 28;
        _against.text = _rival == null ? "" : string.Format(Localizer.text("CARD_AGAINST"), _rival.GetName());
        _next.text = canRise ? $"{Localizer.text("LEVEL_PREFIX")} {level + 2}" : "";
        for (int i = 0; i < SkillUpgradeStats.Count; i++)
        {
            var row = SkillUpgradeStats[i];
            row.sceneObject.SetActive(i < stats.Count);
            if (i >= stats.Count)
                continue;
            row.SetSkillUpgrade(selectedSkill, stats[i], level, canRise, _rival);
        }
    }

    private void ShowMainButton(MainAction action)
    {
        UpgradeButton.sceneObject.SetActive(action != MainAction.None);
        var face = UpgradeButton.Get<ButtonFace>()!;
        var (text, price) = action switch
        {
            MainAction.Upgrade => (Localizer.text("BUTTON_UPGRADE"), selectedSkill.upgradePrice),
            MainAction.Claim => (Localizer.text("CARD_CLAIM"), null),
            MainAction.Watch => (string.Format(Localizer.text("SUBSCRIPTION_PER_MONTH"), moneyPrice), null),
            MainAction.PayMoney => (string.Format(Localizer.text("BUY_NOW_FOR"), moneyPrice), null),
            _ => (Localizer.text("BUY_BUTTON"), (Price?)selectedSkill.price),
        };
        face.label.text = text;
        bool isIdle = action == MainAction.Upgrade && !GameData.Instance.loadout.Uses(selectedSkill);
        face.kind = isIdle ? ButtonKind.Ordinary : ButtonKind.Main;
        face.ShowPrice(price);
    }

    /// <summary>Says how the player gets the card or its next level, unless the main button does.</summary>
    private string GetRemark(MainAction action)
    {
        var card = selectedSkill;
        return action switch
        {
            MainAction.Claim or MainAction.Upgrade => "",
            _ when card.IsLocked() => FreeWay.Find(card)?.text ?? "",
            _ when card.IsMaxLevel() => Localizer.text("CARD_COMPLETE"),
            _ => Localizer.count("CARD_FIND_MORE", card.GetMissingTokensForCurrentLevel(), $"{card.levelInUse + 2}"),
        };
    }

    /// <summary>The offer that sells the card for money, if there is one.</summary>
    private ShopOffer? offer => ShopSubscription.Brings(selectedSkill) ? ShopOffers.Subscription
        : selectedSkill.BuyCurrency != "MONEY" ? null
        : Enum.TryParse<CharacterIds>(selectedSkill.Id, out var who) ? ShopOffersManager.GetCharacterOffer(who)
        : ShopOffersManager.GetGearOffer(selectedSkill);

    /// <summary>The card's price in money; null if it isn't sold for money, or the publisher hasn't told the price.</summary>
    private string? moneyPrice => offer is { } sold ? ShopManager.Instance?.GetPriceText(sold.product) : null;

    protected override void Awake()
    {
        _face = sceneObject.Add<PanelFace>(static face => face.hasShadow = false);
        _name = sceneObject.AddText("", Lettering.Title, Place.TopLeft(18, 36), Look.DarkInk);
        _rarity = sceneObject.AddText("", new Lettering(24, FontWeight.Bold), Place.TopRight(18, 36), Look.DarkInk);
        _about = sceneObject.AddParagraph("", Lettering.Body, Place.AlongTop(AboutTop, 72, Edge, Edge), Look.Bone);
        _role = sceneObject.AddText("", Lettering.StrongBody, Place.TopLeft(Edge, StatsTop - 34, 440, 28), Look.Soft);
        _against = sceneObject.AddText("", Lettering.Tag, Place.TopRight(Edge, StatsTop - 22), Look.Soft);
        _next = sceneObject.AddText("", Lettering.Tag, Place.TopRight(Edge, StatsTop - 22), Look.Soft);
        _stats = sceneObject.AddColumn(Place.AlongTop(StatsTop, 0, Edge, Edge), 0);
        for (int i = 0; i < MostStats; i++)
            SkillUpgradeStats.Add(_stats.sceneObject.AddRect<SkillUpgradeStatsHandler>("Stat",
                Place.AlongTop(0, SkillUpgradeStatsHandler.Height)));
        useButton = sceneObject.AddButton("", ButtonKind.Ordinary, Place.TopLeft(Edge, ButtonsTop, UseWidth, ButtonHeight), null,
            static face => face.size = 26);
        _condition = AddRemark(Place.TopLeft(Edge, ButtonsTop, UseWidth, ButtonHeight));
        UpgradeButton = sceneObject.AddButton("", ButtonKind.Main, Place.TopRight(Edge, ButtonsTop, UpgradeWidth, ButtonHeight), Act,
            static face => face.size = 30).WithKey(Key.U, PadButton.West);
        _remark = AddRemark(Place.TopRight(Edge, ButtonsTop, UpgradeWidth, ButtonHeight));
    }

    /// <summary>Adds a text in the place of a button.</summary>
    private Text AddRemark(Place place)
    {
        var remark = sceneObject.AddText("", Lettering.StrongBody, place, Look.Soft);
        (remark.wraps, remark.align) = (true, TextAlign.Center);
        return remark;
    }

    protected override void OnDisable() => TopBarHandler.inst?.setUpgradedXpValue(0);

    /// <summary>Highlights the stats that the new level has improved, from top to bottom.</summary>
    private void Celebrate()
    {
        var stats = selectedSkill.GetSkillUpgrades();
        int level = cards.LevelOf(selectedSkill.Id), grown = 0;
        for (int i = 0; i < Math.Min(stats.Count, SkillUpgradeStats.Count); i++)
        {
            if (selectedSkill.GetSkillValue(stats[i].UpgradeType, level) != selectedSkill.GetSkillValue(stats[i].UpgradeType, level - 1))
                SkillUpgradeStats[i].Celebrate(CelebrationInterval * grown++);
        }
    }

    private void Act()
    {
        switch (FindAction())
        {
            case MainAction.Upgrade:
                Upgrade();
                break;
            case MainAction.Claim:
                onGoToRanks?.Invoke();
                break;
            case MainAction.Watch:
                SubscriptionPopup.Show(onBought);
                break;
            case MainAction.PayMoney:
                PaymentSheet.Open(offer!, onBought);
                break;
            case MainAction.Buy:
                AskToBuy();
                break;
        }
    }

    private void Upgrade()
    {
        int experience = selectedSkill.Upgrade();
        if (experience == 0)
            return;
        AudioManager.Instance?.playSound(SoundIds.SOUND_UI_SKILL_OR_WEAPON_UPG);
        onUpgraded?.Invoke(experience);
        Celebrate();
    }

    /// <summary>
    /// Asks before a purchase: the button stands where other cards are upgraded, and some cards can also be won.
    /// </summary>
    private void AskToBuy()
    {
        var card = selectedSkill;
        if (!card.price.canBePaid)
        {
            card.price.TryPay(); // shows what is missing
            return;
        }
        PlayerReward price = card.price.currency == GameCurrency.GEMS ? new PlayerRewardHC(card.price.amount)
            : new PlayerRewardSC(card.price.amount);
        string message = string.Format(Localizer.text("BUY_NOW_FOR"), price.GetName())
            + (FreeWay.Find(card) is { } way ? "\n" + way.text : "");
        MessagePopup.Offer(card.GetName(), message, (Localizer.text("BUY_BUTTON"), Buy), (Localizer.text("CANCEL"), static () => { }));

        void Buy()
        {
            if (card.Buy())
                ContentUnlockedPanelHandler.Show(card, onBought);
        }
    }
}
