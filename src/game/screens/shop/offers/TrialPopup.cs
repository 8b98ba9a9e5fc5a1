using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>
/// Offers a character as the squad's leader: for one mission in return for a film, or for good in return for money. The mission starts
/// whether the player accepts the trial or not; only a purchase leads back to the map.
/// </summary>
public sealed class TrialPopup : GameScreen
{
    /// <summary>Health and damage.</summary>
    private const int Stats = 2;

    /// <summary>The plate of the purchase at the foot of the scene, and its distance from the panel's edges.</summary>
    private const float PlateWidth = 728, PlateHeight = 124, Margin = 48;

    private readonly List<SkillUpgradeStatsHandler> _stats = [];
    private CharacterIds _character;
    private Action _start = null!;

    private static GameData game => GameData.Instance;

    /// <summary>Says what closing the popup does: the mission starts with the present leader.</summary>
    private static string closingText => string.Format(Localizer.text("TRIAL_NOT"), game.loadout.character.GetName());

    private Skill card => Skill.All[_character.ToString()];

    /// <param name="start">Starts the mission, with the character or without.</param>
    public static void Show(CharacterIds who, Action start) =>
        Open<TrialPopup>(order: 30, popup => (popup._character, popup._start) = (who, start));

    public override void Back()
    {
        Close();
        _start();
    }

    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas)
    {
        var popup = canvas.AddPopup(Localizer.text("TRIAL"), OfferPage.Width, OfferPage.Height, LayPanel, Back);
        popup.ignoresClicksBeside = true; // closing it starts the mission, and the cross says so
        popup.close.rectTransform.Set(Place.TopRight(0, 6, 460, 60));
        popup.close.Get<ButtonFace>()!.label.text = closingText;
        OfferPage.Arrive(this, popup);
    }

    private void LayPanel(SceneObject panel)
    {
        string name = card.GetName();
        var color = Look.Rarities[(int)card.UpgradePrices];
        OfferPage.AddScene(panel, _character, 2.7f, 0.05f, 0.42f);
        var shown = ShopOffersManager.GetCharacterOffer(_character);
        if (shown != null)
            OfferPage.MarkAsSeen(shown);
        var offer = shown != null && ShopOffers.Prices.ContainsKey(shown.product) ? shown : null;
        string more = offer == null && ShopSubscription.Brings(card) ? string.Format(Localizer.text("TRIAL_WITH_WATCH"), name) : "";
        OfferPage.AddColumn(panel, 14, column =>
        {
            var head = column.AddBox(Place.AlongTop(0, 76), Look.SillOf(color)).sceneObject
                .AddBox(Place.Fill(0, 0, 0, 5), color).sceneObject;
            head.LineUp(16, left: 24, right: 24);
            head.AddText(name, Lettering.Title, color: Look.DarkInk).Grow();
            head.AddText(card.GetRarity(), Lettering.StrongBody, color: Look.DarkInk);
            column.AddParagraph(card.GetDescription(), Lettering.Body);
            for (int i = 0; i < Stats; i++)
                _stats.Add(column.AddRect<SkillUpgradeStatsHandler>("Stat", Place.AlongTop(0, SkillUpgradeStatsHandler.Height)));
            column.AddBox(Place.AlongTop(0, 2), Look.Tile, 0);
            column.AddParagraph(Localizer.Join(Localizer.text("TRIAL_MESSAGE"), more), Lettering.Body.At(22));
            column.AddSpace();
            column.AddButton(Localizer.text("TRIAL_TRY"), ButtonKind.Ordinary, Place.AlongTop(0, 92), Try,
                static face =>
                {
                    face.size = 32;
                    NewsOffer.ShowCost(face);
                }).WithKey(Key.T, PadButton.North);
            column.AddButton(closingText, ButtonKind.Main, Place.AlongTop(0, 100), Back).WithKey(Key.Enter, PadButton.South);
        });
        if (offer != null)
            AddPurchase(panel, offer);
    }

    /// <summary>Adds the price and all that it brings, apart from the trial, which brings none of it.</summary>
    private void AddPurchase(SceneObject panel, ShopOffer offer)
    {
        var plate = panel.AddBox(Place.BottomLeft(Margin, Margin, PlateWidth, PlateHeight), Look.Wall).sceneObject;
        plate.LineUp(20, left: 16, right: 16);
        OfferButton.Add(plate, offer, Place.Left(0, 0, 340, 92), "TRIAL_RECRUIT", whenDelivered: Close);
        var extras = offer.ShopItems.SelectMany(static item => item.ToRewards()).Where(static reward => reward is not PlayerRewardSkill);
        plate.AddNamed(Localizer.text("TRIAL_STAYS"), string.Concat(extras.Select(static reward => $"+ {reward.GetName()} ")).TrimEnd(),
            Lettering.StrongBody, Lettering.Small);
        if (FreeWay.Find(card) is { } way)
            panel.AddTag(way.text, Place.BottomLeft(Margin, Margin + PlateHeight + 12), Look.Mint);
    }

    protected override void Start()
    {
        for (int i = 0; i < _stats.Count; i++)
        {
            _stats[i].HideNext();
            _stats[i].SetSkillUpgrade(card, card.GetSkillUpgrades()[i].UpgradeType, card.levelInUse, displayUpgradeBonuses: false);
        }
    }

    private void Try() => AdsManager.inst.PlayAds(AdsPos.Trial, () =>
    {
        card.CatchUp();
        var player = game.EditPlayer();
        player.selectedCharacterIdBeforeTrial = player.selectedCharacterId;
        player.selectedCharacterId = _character;
        Back();
    });
}
