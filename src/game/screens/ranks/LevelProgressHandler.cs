/*
 * Paints one rank of the ladder: a card with a coloured roof, and below it the rank's number on
 * the line of experience. SetDisplayedRank reads the player's progress once and keeps the finished
 * texts, picture and standing in fields, from which Draw paints. After a claim or a new level it
 * therefore has to be called again, or the card keeps its old standing. The standing decides the
 * colours and the line at the card's foot.
 */
using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>A rank on the ladder, with its reward, whether that is claimed, and the experience that it needs.</summary>
public sealed class LevelProgressHandler : Graphic
{
    /// <summary>
    /// Line is the distance from the top to the middle of the rank's number, 72 below the card's
    /// lower edge at 312.
    /// </summary>
    public const float Width = 184, Height = 312, Line = 384;

    private enum Standing { Claimed, Ready, Locked }

    /// <summary>
    /// Has to be assigned before the first frame, as Update and Draw use it without a check.
    /// </summary>
    public Selectable control = null!;

    /// <summary>Marks the rank whose details are shown.</summary>
    public SelectionCircle SelectedSplash = null!;

    /// <summary>Whether the experience is hidden, since the player's flag covers it.</summary>
    public bool isBehindFlag;

    private Sprite? _picture;
    private Standing _standing;
    private Touch _touch;
    private string _kind = "", _name = "", _state = "", _number = "", _experience = "";
    /// <summary>
    /// Index into Look.Rarities for a skill, or -1 for other rewards and for none.
    /// </summary>
    private int _rarity = -1;

    public int rank { get; private set; }

    /// <summary>The rank's reward; null for a claimed rank at the start of the ladder.</summary>
    public PlayerReward? reward { get; private set; }

    /// <param name="isStart">Whether it is the first rank on the ladder.</param>
    public void SetDisplayedRank(int number, bool isStart)
    {
        var game = GameData.Instance;
        rank = number;
        sceneObject.name = $"RankProgress {number}";
        // The claimed ranks are tested first, since they lie below the player's level as well.
        // With 4 claimed at level 6, rank 4 is claimed, 5 and 6 are ready, and 7 is locked.
        _standing = number <= game.Player.progressionClaimedRankNumber ? Standing.Claimed
            : number <= game.Player.level ? Standing.Ready
                : Standing.Locked;
        // Without a reward, the name stays empty, and Draw leaves out the picture and the
        // standing.
        reward = isStart && _standing == Standing.Claimed ? null : RankLadder.RewardOf(number)?.given;
        _number = NumberToStringPool.Get[number];
        _experience = number < 2 ? "" : Utils.FormatCount(game.experience.TotalAt(number));
        _name = reward?.GetName() ?? "";
        // A locked rank that opens no zone gets an empty text, which DrawStanding takes as the
        // sign to draw a padlock.
        _state = _standing switch
        {
            Standing.Claimed => Localizer.text("RANK_YOURS"),
            Standing.Ready => Localizer.text("RANK_EARNED"),
            _ => game.getCampaign().FindChapterOpenedBy(number) is > 0 and var zone
                ? string.Format(Localizer.text("OPENS_ZONE"), zone) : "",
        };
        // The number of the enum value is used as an index, so its order must match Look.Rarities.
        _rarity = reward is PlayerRewardSkill { Skill: var card } ? (int)card.UpgradePrices : -1;
        _kind = Localizer.text(reward switch
        {
            PlayerRewardSkill { Skill: var given } => Exhibits.CharacterOf(given) != null ? "RANK_CHARACTER" : "CATEGORY_GEAR",
            PlayerRewardChest => "RANK_CHEST",
            PlayerRewardHC => "RANK_GEMS",
            PlayerRewardSC => "CHEST_COINS",
            PlayerRewardUnlockEvents => "RANK_NEW",
            _ => number > 1 ? "RANK_YOURS" : "RANK_START",
        });
        _picture = reward == null ? null : RewardTile.Of(reward).picture;
    }

    /// <summary>
    /// Uses the same margins as the focus outline in Draw, 14 at the sides and 8 above and below.
    /// </summary>
    protected override void Awake() => SelectedSplash = sceneObject.AddSelectionCircle(Place.TopLeft(-14, -8, Width + 28, Height + 16));

    protected override void Update() => _touch.Follow(control);

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect.FromTop(0, Height);
        // The card rises by 8 when lit is 1 and sinks back when pressed is 1 too. A selected card
        // keeps still within its selection mark.
        if (!SelectedSplash.isSelected && !Motion.isReduced)
            rect = rect.Moved(new Vector2(0, 8 * (_touch.lit - _touch.pressed)));
        float middle = rect.center.X;
        bool isClaimed = _standing == Standing.Claimed;
        var roof = isClaimed ? Look.Face : _rarity >= 0 ? Look.Rarities[_rarity] : Look.Roof;
        if (control.isFocused)
            painter.Outline(new Rect(rect.x - 14, rect.y - 8, Width + 28, Height + 16), Look.Bone, 4, 14);
        painter.Box(rect with { height = Height - 20 }, isClaimed ? Look.Wall : Look.Tile, 10);
        if (!isClaimed)
            painter.Box(rect.FromTop(36, 176), Color.Mix(roof, Look.Night, 0.5f), Look.Tile);
        // The darker box is 5 taller than the roof painted over it, which leaves a strip of shadow
        // along the lower edge.
        painter.Box(new Rect(rect.x - 6, rect.top - 40, Width + 12, 40), Color.Mix(roof, Look.Night, 0.35f), 6);
        painter.Box(new Rect(rect.x - 6, rect.top - 35, Width + 12, 35), roof, 6);
        painter.Text(_kind, rect.x + 10, rect.top - 18, 19, FontWeight.Bold,
            isClaimed ? Look.Soft : _rarity >= 0 ? Look.DarkInk : Look.Bone);
        // The reward can't be null here, because SetDisplayedRank sets a picture only together
        // with a reward.
        if (_picture != null)
            painter.Sprite(middle, rect.top - 128, 164 * reward!.GetIconScale(), _picture, Color.White.WithAlpha(isClaimed ? 0.35f : 1));
        // Fit leaves 8 free on each side. A name that measures 336 at size 24 has 168 to fill and
        // is drawn at size 12.
        painter.Text(_name, middle, rect.top - 236, Fit(_name, 24, FontWeight.Bold), FontWeight.Bold, isClaimed ? Look.Soft : Look.Bone,
            TextAlign.Center);
        if (reward != null)
            DrawStanding(painter, middle, rect.top - 277);
        // Takes the unmoved rectangle, so that the number stays on the line while the card rises.
        DrawPlace(painter, rectTransform.rect.center.X, rectTransform.rect.top - Line);
    }

    private void DrawStanding(Painter painter, float x, float y)
    {
        switch (_standing)
        {
            case Standing.Claimed:
                // Centres the check mark and the text as a group that is 32 wider than the text. A
                // text of 100 starts the group at x - 66 and ends at x + 66.
                float left = x - TextLayout.Measure(_state, 22, FontWeight.SemiBold) / 2 - 16;
                painter.Sprite(left + 12, y, 28, Icons.Check.line, Look.Soft);
                painter.Text(_state, left + 32, y, 22, FontWeight.SemiBold, Look.Soft);
                break;
            case Standing.Ready: // the page hands it out itself, so it mustn't look like a button
                painter.Text(_state, x, y, 22, FontWeight.SemiBold, Look.Lamp, TextAlign.Center);
                break;
            case Standing.Locked when _state != "":
                painter.Text(_state, x, y, Fit(_state, 22, FontWeight.SemiBold), FontWeight.SemiBold, Look.Bone, TextAlign.Center);
                break;
            default:
                painter.Sprite(x, y, 30, Icons.Lock.line, Look.Faint);
                break;
        }
    }

    /// <summary>Makes a text smaller if it is too wide.</summary>
    private static float Fit(string text, float size, FontWeight weight) =>
        Math.Min(size, size * (Width - 16) / Math.Max(1, TextLayout.Measure(text, size, weight)));

    /// <summary>Draws the rank's number on the line of experience.</summary>
    private void DrawPlace(Painter painter, float x, float y)
    {
        bool isReached = _standing != Standing.Locked;
        // The dark box shows as a border of 4 around the coloured one.
        painter.Box(Rect.Around(new Vector2(x, y), new Vector2(64, 56)), Look.Night, 10);
        painter.Box(Rect.Around(new Vector2(x, y), new Vector2(56, 48)), isReached ? Look.Sky : Look.Face, 8);
        painter.Text(_number, x, y, 26, FontWeight.Bold, isReached ? Look.Ink : Look.Bone, TextAlign.Center);
        if (!isBehindFlag)
            painter.Text(_experience, x, y - 48, 20, FontWeight.Medium, Look.Soft, TextAlign.Center);
    }
}
