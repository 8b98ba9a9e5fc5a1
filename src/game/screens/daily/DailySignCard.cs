/*
 * Draws one tile of the daily calendar and turns a press into a callback. Add builds the child
 * objects once; Show then fills them for a given day and can be called again whenever the page or
 * the state changes. Draw paints the background, the header band and the outlines from the flags
 * that Show stored. Show leaves the selection alone: the owner sets it through frame, and Draw
 * reads it back for the glow.
 */
using Grimsquad.Content;

namespace Grimsquad.Screens;

/// <summary>
/// A day of the calendar, with its reward and whether that was taken. The next day has a frame of its own, and the pressed one glows.
/// </summary>
public sealed class DailySignCard : Graphic
{
    private const float Roof = 42;

    private Button _button = null!;
    private Image _icon = null!;
    private Text _day = null!, _amount = null!;
    private SceneObject _check = null!;
    private bool _isNext, _isDue;
    private Touch _touch;

    public int day { get; private set; }
    public bool isSigned { get; private set; }
    public SelectionCircle frame { get; private set; } = null!;

    /// <summary>
    /// Marks the last day of a week. Days count from 0, so 6 and 13 qualify, which are shown as 7
    /// and 14. A taken day or the next one loses the mark and keeps the colours of its own state.
    /// </summary>
    private bool isSpecial => !isSigned && !_isNext && (day + 1) % 7 == 0;

    public static DailySignCard Add(SceneObject panel, Place place, Action<DailySignCard> choose)
    {
        // Assigned inside the callback below, which therefore has to run before AddRect returns.
        DailySignCard card = null!;
        panel.AddRect("Day", place, added =>
        {
            card = added.Add<DailySignCard>();
            card._button = added.MakeButton(() => choose(card));
            card.frame = added.AddSelectionCircle(Place.Fill(-7, -7, -7, -7));
            card._day = added.AddText("", Lettering.Small with { weight = FontWeight.Bold }, Place.TopLeft(14, Roof / 2));
            card._icon = added.AddIcon(Icons.Coin.solid, Place.Center(0, -2, 112, 106));
            card._amount = added.AddText("", new Lettering(26, FontWeight.Bold), Place.Bottom(0, 26));
            card._check = added.AddBox(Place.TopRight(10, 7, 28, 28), Look.Mint, 14).sceneObject;
            card._check.AddIcon(Icons.Check.line, Place.Center(0, 0, 24, 24), Look.MintInk);
        });
        return card;
    }

    /// <param name="isNext">Whether this is the next reward.</param>
    /// <param name="isDue">Whether it can be taken now. Otherwise its frame is calm.</param>
    public void Show(int day, bool isSigned, bool isNext, bool isDue)
    {
        // The state is stored before any colour is picked, because isSpecial reads day, isSigned
        // and _isNext.
        this.day = day;
        this.isSigned = isSigned;
        (_isNext, _isDue) = (isNext, isDue);
        var reward = Calendar.Days[day];
        float alpha = isSigned ? 0.4f : 1;
        var tile = RewardTile.Of(reward.ToReward());
        (_icon.sprite, _icon.color) = (tile.picture, (tile.color ?? Color.White).WithAlpha(alpha));
        _day.text = string.Format(Localizer.text("DAILY_DAY"), day + 1);
        _day.color = isDue ? Look.Ink : isSpecial ? Look.DarkInk : isSigned ? Look.Soft : Look.Bone;
        // A locked card is announced as new instead of by its count, and a chest by its name.
        // Other rewards show their count.
        _amount.text = reward.card is { } card ? card.IsLocked() ? Localizer.text("DAILY_NEW") : $"+{reward.count}"
            : reward.type == DailyRewardType.Chest ? Localizer.text("DAILY_CHEST_NAME") : $"+{Utils.FormatCount(reward.count)}";
        _amount.color = isSigned ? Look.Soft : Look.Bone;
        _check.SetActive(isSigned);
    }

    protected override void Update() => _touch.Follow(_button);

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        // The glow and the focus outline reach 6 and 7 units beyond the tile. They are painted
        // first, so the tile's own box comes on top of them.
        if (frame.isSelected)
            painter.Shadow(rect.Grow(6), Look.Bone.WithAlpha(0.45f), 36, 14);
        if (_button.isFocused)
            painter.Outline(rect.Grow(7), Look.Bone, 3, 14);
        painter.Box(rect, Color.Mix(_isDue ? Look.Face : Look.Tile, Look.LitFace, _touch.lit * 0.5f), 8);
        painter.Box(rect.FromTop(0, Roof), _isDue ? Look.Bone : isSpecial ? Look.Rarities[2] : isSigned ? Look.RoofSill : Look.Roof, 8);
        if (_isNext)
            painter.Outline(rect, _isDue ? Look.Lamp : Look.Soft, _isDue ? 6 : 3, 8);
    }
}
