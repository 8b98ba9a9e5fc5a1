using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>A row of cards, with the model and the details of the chosen one.</summary>
public abstract class SkillsPanelHandler : MenuPanel
{
    private const float RowHeight = 380, Overhang = 24;

    /// <summary>The id of the card to choose when the panel is next shown.</summary>
    public string SkillIdToShow = "";

    private readonly List<SkillCardHandler> skillButtonHandlers = [];
    private ScrollToObjectHandler ScrollToObject = null!;
    private ScrollView _row = null!;
    private float _rowWidth;
    private Text _count = null!;

    private static GameData game => GameData.Instance;

    /// <summary>Whether the menu has the page with a card. New players don't see the gear's page yet.</summary>
    public static bool IsOpenFor(Skill card) => card.Category == SkillCategory.CharacterSkill || game.unlocks.Has(Unlock.Gear);

    protected abstract IEnumerable<Skill> getOrderedSkills();
    protected abstract string titleId { get; }
    protected abstract string countId { get; }
    protected abstract float cardWidth { get; }
    protected abstract float cardStep { get; }

    /// <summary>Distance of the model's stage from the left.</summary>
    protected abstract float stageLeft { get; }

    /// <summary>The card chosen when none is asked for.</summary>
    protected virtual Skill defaultSkill => skillButtonHandlers[0].Skill!;

    /// <summary>The card with which the chosen one is compared, if there is one.</summary>
    protected virtual Skill? rival => null;

    public Skill selectedSkill { get; private set; } = null!;
    protected Skills3DPreview preview { get; private set; } = null!;
    protected SkillDetailsHandler details { get; private set; } = null!;

    /// <summary>The buttons of the chosen card.</summary>
    public Button upgradeButton => details.UpgradeButton;
    public Button useButton => details.useButton;

    /// <summary>The details of the chosen card, including both buttons.</summary>
    public SceneObject cardDetails => details.sceneObject;

    /// <summary>Counts the cards that are ready for an upgrade.</summary>
    public override int CountNews()
    {
        int count = 0;
        foreach (var card in Skill.All.Values)
        {
            if (Holds(card) && card.CanSkillBeUpgraded() && (ShopSubscription.isOpen || !card.UnlockedBySubscription))
                count++;
        }
        return count;
    }

    public override void ComeBack() => SkillIdToShow = selectedSkill.Id;

    /// <summary>Returns the button of a card.</summary>
    public SceneObject? GetSkillButton(Skill skill) => skillButtonHandlers.Find(button => button.Skill == skill)?.sceneObject;

    public void selectSkillById(string id)
    {
        if (skillButtonHandlers.Find(button => button.Skill!.Id == id) is { } found)
            Select(found.Skill!);
    }

    protected abstract bool Holds(Skill card);

    /// <summary>The text on a card that is in use; otherwise empty.</summary>
    protected abstract string UseOf(Skill card);

    /// <summary>Updates the panel's own button for the chosen card.</summary>
    protected abstract void RefreshUse(DisableableButton button, ButtonFace face);

    protected abstract void Use();

    protected override void Lay(SceneObject panel)
    {
        panel.AddText(Localizer.text(titleId), Lettering.Screen, Heading);
        _count = panel.AddText("", Lettering.StrongBody, BelowHeading, Look.Soft);
        LayStage(panel);
        details = panel.AddRect<SkillDetailsHandler>("Details",
            Sinking(Place.TopRight(46, 136, SkillDetailsHandler.Width, SkillDetailsHandler.Height)), handler =>
            {
                handler.onUpgraded = OnUpgraded;
                handler.onBought = OnBought;
                handler.onGoToRanks = GoToRank;
            });
        details.useButton.onClick.Bind(Use);
        LayRow(panel);
    }

    protected override void OnEnable()
    {
        Select(skillButtonHandlers.Find(button => button.Skill!.Id == SkillIdToShow)?.Skill ?? defaultSkill);
        SkillIdToShow = "";
        // Gifts, daily supplies and ranks can be opened over the panel.
        game.cards.Added += OnCardsAdded;
        game.cards.Bought += OnCardsAdded;
    }

    protected override void OnDisable()
    {
        game.cards.Added -= OnCardsAdded;
        game.cards.Bought -= OnCardsAdded;
    }

    /// <summary>Updates once a frame: a chest can add hundreds of cards at once.</summary>
    private void OnCardsAdded() => CallSoon(RefreshCards);

    /// <summary>Chooses the focused card while the player moves along the row by keys. A row that fits stands in the middle.</summary>
    protected override void Update()
    {
        _row.content.SetWidth(Math.Max(_rowWidth, _row.rectTransform.size.X));
        if (FindNewFocus() is { } focused)
            SelectCardOf(focused);
    }

    private void SelectCardOf(Selectable control)
    {
        if (skillButtonHandlers.Find(button => button.face.control == control) is { Skill: { } card } && card != selectedSkill)
            Select(card);
    }

    protected void refresh()
    {
        RefreshCards();
        preview.ActivateSkillChangedEffect(Look.Rarities[(int)selectedSkill.UpgradePrices]);
    }

    private void RefreshCards()
    {
        int owned = 0;
        foreach (var button in skillButtonHandlers)
        {
            button.use = UseOf(button.Skill!);
            button.isLifted = button.face.isSelected = button.face.control!.isStart = button.Skill == selectedSkill;
            button.Refresh();
            owned += button.Skill!.IsLocked() ? 0 : 1;
        }
        _count.text = string.Format(Localizer.text(countId), owned, skillButtonHandlers.Count);
        preview.SetSkill(selectedSkill);
        int place = skillButtonHandlers.FindIndex(button => button.Skill == selectedSkill);
        RefreshUse(details.useButton, details.useButton.Get<ButtonFace>()!);
        details.SetSkill(selectedSkill, place > 0 ? skillButtonHandlers[place - 1].Skill : null, rival);
    }

    private void Select(Skill skill)
    {
        selectedSkill = skill;
        refresh();
        if (GetSkillButton(skill) is { } button)
            ScrollToObject.ScrollHorizontally((RectTransform)button.transform);
    }

    /// <summary>Chooses the previous or next card; the row wraps around.</summary>
    private void Step(int by)
    {
        int index = skillButtonHandlers.FindIndex(button => button.Skill == selectedSkill);
        var next = skillButtonHandlers[(index + by + skillButtonHandlers.Count) % skillButtonHandlers.Count];
        Select(next.Skill!);
        if (Focus.isShown && skillButtonHandlers.Exists(static button => button.face.control == Focus.current))
            Focus.Set(next.face.control!);
    }

    /// <summary>Adds the model of the chosen card, and the arrows to the previous and next card on both sides of it.</summary>
    private void LayStage(SceneObject panel)
    {
        const float Aside = 12, Up = 202;
        preview = Skills3DPreview.Add(panel, "Stage", Sinking(Place.TopLeft(stageLeft, 100, 544, 650)));
        preview.sceneObject.AddStepper(Key.Q, PadButton.LeftShoulder, -1, Place.BottomLeft(Aside, Up), () => Step(-1));
        preview.sceneObject.AddStepper(Key.E, PadButton.RightShoulder, 1, Place.BottomRight(Aside, Up), () => Step(1));
    }

    private void LayRow(SceneObject panel)
    {
        var cards = getOrderedSkills().ToList();
        _row = panel.AddRect<ScrollView>("Cards", Place.AlongBottom(0, RowHeight, Left - Overhang, 0),
            static view => (view.isHorizontal, view.isVertical) = (true, false));
        _row.sceneObject.Add<TouchArea>();
        _row.sceneObject.Add<Mask>();
        ScrollToObject = _row.sceneObject.Add<ScrollToObjectHandler>();
        _rowWidth = cards.Count * cardStep + 2 * Overhang;
        _row.content = (RectTransform)_row.sceneObject.AddRect("Content", Place.AlongLeft(0, _rowWidth), content =>
            content.AddRect("Row", Place.Center(0, 0, _rowWidth, RowHeight), middle =>
            {
                for (int i = 0; i < cards.Count; i++)
                {
                    var card = cards[i];
                    var shown = middle.AddSkillCard(Place.BottomLeft(Overhang + 8 + i * cardStep, 22, cardWidth), card);
                    shown.sceneObject.Add<TouchArea>();
                    shown.face.control = shown.sceneObject.Add<Button>(button => button.onClick.Bind(() => Select(card)));
                    skillButtonHandlers.Add(shown);
                }
            })).transform;
    }

    /// <summary>Opens the ranks at the one that brings the chosen card.</summary>
    private void GoToRank() => MenuStateManager.Instance!.ShowRank(selectedSkill.GetRequiredRankNumber());

    private void OnUpgraded(int experience)
    {
        XpToTopbarTransportHandler.AnimateXp((RectTransform)GetSkillButton(selectedSkill)!.transform, experience);
        Confetti.Burst((RectTransform)upgradeButton.transform, Look.Rarities[(int)selectedSkill.UpgradePrices]);
        refresh();
        preview.ShowNewLevel(selectedSkill);
    }

    private void OnBought()
    {
        refresh();
        startContextualTutorial();
    }

    /// <summary>Called after a card was bought in this panel.</summary>
    protected virtual void startContextualTutorial() { }
}
