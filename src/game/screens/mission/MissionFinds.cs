/*
 * Polls the session's counts in each Update and passes them to Show, which returns at once unless
 * an amount has changed. Otherwise it rewrites the text, shows or hides the plate and lines up the
 * visible plates from the right. Awake must have made the texts before that.
 */
namespace Grimsquad.Screens;

/// <summary>Counts what the player has picked up in the mission: coins, gems, and boxes of all that there are.</summary>
internal sealed class MissionFinds : Element
{
    private const float Gap = 12, PunchSeconds = 0.25f;

    /// <summary>
    /// The order matters: Update and Show refer to these by index.
    /// </summary>
    private readonly Find[] _finds = [new(Icons.Coin), new(Icons.Gem), new(Icons.Box)];
    private int _boxes;

    /// <summary>An amount on its plate.</summary>
    private sealed class Find(Sign sign)
    {
        public readonly Sign sign = sign;
        public Text text = null!;
        public RectTransform plate = null!;
        /// <summary>
        /// Below any real count, so the first Show sets up the plate even for 0, but without the
        /// punch.
        /// </summary>
        public int shown = -1;
    }

    protected override void Awake()
    {
        foreach (var find in _finds)
        {
            find.text = sceneObject.AddAmount(find.sign, "", Place.TopRight(0, 4));
            find.plate = (RectTransform)find.text.transform.parent!;
        }
    }

    protected override void Start() => _boxes = GameData.Instance.GetCurrentMission()?.CampaignDropBoxes ?? 0;

    protected override void Update()
    {
        var game = GameData.Instance;
        Show(0, game.getSessionMandatoryObjectivesCoins() + game.getSessionOptionalObjectivesCoins() + game.getSessionEnemyCoins() + game.getSessionBoxCoins());
        Show(1, game.getSessionGemCount());
        Show(2, game.getSessionBoxesObtainedCount());
    }

    private void Show(int index, int amount)
    {
        var find = _finds[index];
        if (amount == find.shown)
            return;
        bool isFirst = find.shown < 0;
        find.shown = amount;
        find.text.text = index == 2 ? $"{amount} / {_boxes}" : Utils.FormatCount(amount);
        // Coins show even at 0, gems from the first one, boxes only if the mission has some, as in
        // "0 / 5".
        find.plate.sceneObject.SetActive(index == 2 ? _boxes > 0 : index == 0 || amount > 0);
        float right = 0;
        foreach (var other in _finds)
        {
            if (!other.plate.sceneObject.activeSelf)
                continue;
            // A text 40 wide gets a plate of 116, and the next plate starts at 128.
            float width = other.text.preferredWidth + 76;
            other.plate.Set(Place.TopRight(right, 4, width, 52));
            right += width + Gap;
        }
        if (isFirst)
            return;
        // Ends a punch still running, so that quick pickups don't add up their scales.
        Tweens.Complete(find.text.transform);
        find.text.transform.PunchScale(new Vector3(0.3f), PunchSeconds, 1);
    }
}
