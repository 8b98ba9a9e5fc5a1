using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Shows a card as the player has it: its level and tokens, whether it can be upgraded, and how many were won.</summary>
public sealed class SkillCardHandler : Component
{
    private const float Lift = 28, LiftSeconds = 0.3f, SinkSeconds = 0.15f, CountSeconds = 0.5f;

    public CardFace face = null!;

    private int multipleAmount;

    /// <summary>Won cards that the bar doesn't show yet.</summary>
    private int _uncounted;

    /// <summary>Cards in chests that are still closed. They are already the player's, but the bar doesn't tell yet.</summary>
    public int unopened;

    private bool _isFull;
    private float _rest;

    public Skill? Skill { get; private set; }

    /// <summary>Whether the card is raised above its row, as the chosen one is.</summary>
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
            rect.TweenAnchored(rect.anchoredPosition with { Y = _rest + (value ? Lift : 0) },
                Motion.isReduced ? 0 : value ? LiftSeconds : SinkSeconds).SetEase(Ease.OutQuad).SetTarget(this).InRealTime();
        }
    }

    public void setSkill(Skill skill)
    {
        if (skill == Skill)
            return;
        Skill = skill;
        Refresh();
    }

    /// <summary>The text on a card in use, such as its pocket's number; applied by the next refresh.</summary>
    public string use = "";

    /// <summary>Called when the won cards have filled the bar.</summary>
    public Action? onReady;

    /// <summary>Whether the won cards allow an upgrade of the leader or of carried gear that wasn't possible before.</summary>
    public bool isNews => GameData.Instance.loadout.Uses(Skill!) && Describe(Skill!, unopened).isReady
        && !Describe(Skill!, unopened + multipleAmount).isReady;

    /// <summary>Formats the amount of a reward.</summary>
    public static string WriteAmount(int amount) => $"x {Utils.FormatCount(amount)}";

    /// <summary>Sets the number of cards won, applied by the next refresh; 0 hides it.</summary>
    public void SetMultipleAmount(int amount) => multipleAmount = amount;

    /// <summary>Shows that the card needs no more tokens.</summary>
    public void DisplayMaxAmount()
    {
        _isFull = true;
        Refresh();
    }

    public void Refresh()
    {
        if (Skill == null)
            return;
        string amount = multipleAmount > 0 ? WriteAmount(multipleAmount) : "";
        face.content = Describe(Skill, _uncounted + unopened) with { amount = amount, use = _uncounted > 0 ? "" : use };
        if (_isFull)
            face.content = face.content with { tokens = Localizer.text("VALUE_MAX"), progress = 1, isReady = false };
    }

    /// <summary>Fills the bar from the number before the cards were won. A card that can be upgraded now swells.</summary>
    public void CountUp(float delay)
    {
        if (Motion.isReduced || _isFull || Skill!.IsLocked())
            return;
        _uncounted = multipleAmount;
        Refresh();
        bool wasReady = face.content.isReady;
        Tween.Float(multipleAmount, 0, CountSeconds, left =>
        {
            _uncounted = (int)left;
            Refresh();
        }).SetDelay(delay).SetTarget(face).InRealTime().OnComplete(() =>
        {
            if (!face.content.isReady || wasReady)
                return;
            transform.PunchScale(new Vector3(onReady == null ? 0.12f : 0.3f), 0.4f, 1).InRealTime();
            onReady?.Invoke();
        });
    }

    /// <summary>Describes a card's current state.</summary>
    /// <param name="without">The number of held cards to leave out.</param>
    public static CardContent Describe(Skill card, int without = 0)
    {
        var game = GameData.Instance;
        int level = game.cards.LevelOf(card.Id), held = Math.Max(0, game.cards.CountOf(card.Id) - without),
            needed = RarityConfig.getSpecs(card.UpgradePrices)!.getRequiredTokensAtLevel(level);
        bool isWhole = card.IsMaxLevel(), isReady = SkillsPanelHandler.IsOpenFor(card) && card.CanSkillBeUpgraded() && held >= needed;
        var shown = new CardContent(card.GetName(), (int)card.UpgradePrices, card.GetRarity()) { portrait = Pictures.Of(card) };
        return card.IsLocked()
            ? shown with { condition = Condition(card) }
            : shown with
            {
                level = $"{Localizer.text("LEVEL_PREFIX")} {level + 1}",
                tokens = isWhole ? Localizer.text("VALUE_MAX") : $"{Utils.FormatCount(held)} / {Utils.FormatCount(needed)}",
                progress = isWhole ? 1 : Math.Min(1, (float)held / needed),
                isReady = isReady,
            };
    }

    /// <summary>What the player has to do to get a locked card.</summary>
    private static string Condition(Skill card) =>
        card.IsEarnedByRank() ? Localizer.text("CARD_CLAIM")
        : FreeWay.Find(card)?.place ?? Localizer.text("BUY_BUTTON");

    protected override void Awake() => _rest = ((RectTransform)transform).anchoredPosition.Y;

    protected override void OnEnable()
    {
        Refresh();
        GameData.Instance.cards.Added += RefreshSoon; // a chest can be opened over any page
    }

    protected override void OnDisable() => GameData.Find()?.cards.Added -= RefreshSoon;

    /// <summary>Refreshes once a frame: a chest can add hundreds of cards at once.</summary>
    private void RefreshSoon() => CallSoon(Refresh);
}

public static class SkillCards
{
    /// <summary>Adds a card of the given width. Its height follows from that.</summary>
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
