using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Shows a player's card, wherever one is shown: how far it is, whether it can be upgraded, and how many were won.</summary>
public sealed class SkillCardHandler : Component
{
    private const float Lift = 28, LiftSeconds = 0.3f, SinkSeconds = 0.15f;

    public CardFace face = null!;

    private int multipleAmount;
    private bool _isFull;
    private float _rest;

    public Skill? Skill { get; private set; }

    /// <summary>The chosen card of a row stands higher than the others.</summary>
    public bool isLifted
    {
        get;
        set
        {
            if (value == field)
                return;
            field = value;
            var rect = (RectTransform)transform;
            Tweens.Kill(this);
            rect.TweenAnchored(rect.anchoredPosition with { Y = _rest + (value ? Lift : 0) }, Motion.isReduced ? 0 : value ? LiftSeconds : SinkSeconds).SetEase(Ease.OutQuad).SetTarget(this).InRealTime();
        }
    }

    public void setSkill(Skill skill)
    {
        if (skill == Skill)
            return;
        Skill = skill;
        Refresh();
    }

    /// <summary>What the card is in use for, from the next refresh on.</summary>
    public string use = "";

    /// <summary>How many of something a chest gave.</summary>
    public static string WriteAmount(int amount) => SWRVE.GetResourceAttribute("Cards", "Times", "x ") + Utils.FormatCount(amount);

    /// <summary>A count of cards that were won, from the next refresh on; 0 shows none.</summary>
    public void SetMultipleAmount(int amount) => multipleAmount = amount;

    /// <summary>Says that no more cards of it are needed, in place of how many there are.</summary>
    public void DisplayMaxAmount()
    {
        _isFull = true;
        Refresh();
    }

    public void Refresh()
    {
        if (Skill == null)
            return;
        face.content = Describe(Skill) with { amount = multipleAmount > 0 ? WriteAmount(multipleAmount) : "", use = use };
        if (_isFull)
            face.content = face.content with { tokens = Localizer.text("VALUE_MAX"), progress = 1, bar = BarColor(isReady: false), isReady = false, mastery = null };
    }

    /// <summary>What a card shows of itself.</summary>
    public static CardContent Describe(Skill card)
    {
        var game = GameData.Instance;
        int level = game.getSkillLevel(card.Id), held = game.getTokenCount(card.Id), needed = RarityConfig.getSpecs(card.UpgradePrices)!.getRequiredTokensAtLevel(level);
        bool isWhole = card.IsMaxLevel(), isReady = card.CanSkillBeUpgraded();
        var shown = new CardContent(card.GetName(), (int)card.UpgradePrices, card.GetRarity()) { portrait = Pictures.Of(card) };
        return card.IsLocked()
            ? shown with { condition = Condition(card), isReady = isReady }
            : shown with
            {
                level = $"{Localizer.text("LEVEL_PREFIX")} {level + 1}",
                mastery = card.mastery,
                tokens = isWhole ? Localizer.text("VALUE_MAX") : card.mastery != null && !isReady ? Localizer.text("CARD_MASTERY") : $"{Utils.FormatCount(held)} / {Utils.FormatCount(needed)}",
                progress = isWhole ? 1 : Math.Min(1, (float)held / needed),
                bar = BarColor(isReady),
                isReady = isReady,
            };
    }

    private static Color BarColor(bool isReady) =>
        Color.TryParse(SWRVE.GetResourceAttribute("Cards", isReady ? "ReadyColor" : "ProgressColor", ""), out var color) ? color : isReady ? new Color(0.2f, 0.67f, 0.06f) : new Color(0.1f, 0.5f, 0.8f);

    /// <summary>What it takes to get a locked card.</summary>
    private static string Condition(Skill card) =>
        card.IsEarnedByRank() ? Localizer.text("RANK_EARNED")
        : card.UnlockedByProfileLevel ? string.Format(Localizer.text("RANK_NUMBER"), card.GetRequiredRankNumber())
        : Localizer.text(card.IsOnInProgressLiveEventNow() ? "LIVE_EVENTS" : "BUY_BUTTON");

    protected override void Awake() => _rest = ((RectTransform)transform).anchoredPosition.Y;

    protected override void OnEnable() => Refresh();
}

public static class SkillCards
{
    /// <summary>Adds a card of a width, with the middle of its roof at its place.</summary>
    public static SkillCardHandler AddSkillCard(this SceneObject parent, Place place, Skill card, int amount = 0)
    {
        SkillCardHandler handler = null!;
        parent.AddRect(card.Id, place with { size = new Vector2(place.size.X, place.size.X * CardFace.Proportion) }, root =>
        {
            var face = root.Add<CardFace>();
            handler = root.Add<SkillCardHandler>(added => added.face = face);
            handler.SetMultipleAmount(amount);
            handler.setSkill(card);
        });
        return handler;
    }
}
