using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// An event on the map: its island, and a house below it with its state. A click on the island selects the event, a second one opens it.
/// </summary>
public abstract class EventTile : Component
{
    protected static readonly Lettering Note = new(22, FontWeight.Medium);

    public float size;

    private PanelFace _face = null!;
    private EventIsland _island = null!;

    public event Action<EventTile>? chosen, opened;

    public Tournament? tournament { get; protected set; }

    /// <summary>The island, which selects the event and then opens it.</summary>
    public Button button => _island.button;

    /// <summary>The house, which opens the event at once.</summary>
    public Button label { get; private set; } = null!;

    protected abstract float width { get; }
    protected abstract float height { get; }
    protected virtual Color roof => Look.Roof;
    protected virtual bool isLocked => false;

    public bool isChosen { get; private set; }

    protected Text title => _face.title;

    public void Choose(bool isOn)
    {
        isChosen = isOn;
        _face.Paint(isOn ? Look.Bone : roof);
    }

    protected void Show(TournamentGameMode island, string name)
    {
        _face.title.text = name;
        _island.picture = Pictures.Of(island);
        _island.isGrey = isLocked || League.state == League.State.Unreachable;
        Choose(isChosen);
    }

    /// <summary>Reduces a text's size until it fits the given width.</summary>
    protected static void Fit(Text text, float size, float room)
    {
        text.size = size;
        text.size = Math.Min(size, size * room / Math.Max(1, text.preferredWidth));
    }

    protected abstract void Lay(SceneObject house);

    protected override void Awake()
    {
        sceneObject.AddRect("Island", Place.Top(0, 0, size, size), added =>
        {
            var touched = added.MakeButton(() => (isChosen ? opened : chosen)?.Invoke(this));
            _island = added.Add<EventIsland>(island => island.button = touched);
        });
        var house = sceneObject.AddHouse(" ", Place.Top(0, size * 0.83f, width, height), Lay);
        _face = house.Get<PanelFace>()!;
        label = house.MakeButton(() => opened?.Invoke(this));
        label.takesFocus = false;
    }
}

/// <summary>
/// The picture of an island, which rises under the pointer. Only its diamond shape takes clicks, so that the
/// corners belong to its neighbours.
/// </summary>
public sealed class EventIsland : Graphic
{
    public Button button = null!;
    public Sprite? picture;
    public bool isGrey;

    private Touch _touch;

    protected override void Update() => _touch.Follow(button);

    protected override bool Covers(Vector2 point)
    {
        float half = rectTransform.rect.width / 2;
        var way = point - rectTransform.rect.center;
        return MathF.Abs(way.X) / half + MathF.Abs(way.Y + half * 0.1f) / half < 1.1f;
    }

    protected override void Draw(Painter painter)
    {
        if (picture == null)
            return;
        var rect = rectTransform.rect;
        float lift = Motion.isReduced ? 0 : 8 * (_touch.lit - _touch.pressed);
        if (button.isFocused)
            painter.Outline(new Rect(rect.left + rect.width * 0.06f, rect.bottom + rect.height * 0.1f,
                rect.width * 0.88f, rect.height * 0.84f),
                Look.Bone, 3, 24);
        painter.isGrey = isGrey;
        painter.Sprite(rect.center.X, rect.center.Y + lift, rect.width, picture,
            Color.White.Times(1 + 0.08f * _touch.lit).WithAlpha(isGrey ? 0.75f : 1));
        painter.isGrey = false;
    }
}

/// <summary>One of the week's tournaments: the player's best run, and the key that it gives.</summary>
public sealed class LiveEventTile : EventTile
{
    /// <summary>Called when the player starts the event from its popup.</summary>
    public Action? played;

    private Text _best = null!, _double = null!;
    private Image _key = null!;

    protected override float width => 304;
    protected override float height => 116;
    protected override bool isLocked => missing.Length > 0;

    public string missing => tournament == null ? "" : EventTexts.TellMissing(tournament.tournamentRequirement);

    public void SetTournament(Tournament shown)
    {
        tournament = shown;
        Show(shown.gameMode, EventTexts.NameOf(shown.gameMode));
        int best = GameData.Instance.getTournamentHighScore(shown.tournamentId);
        _best.text = missing is { Length: > 0 } lack ? lack : best < 1 ? EventTexts.WriteWaves(shown.gameMode)
            ?? Localizer.text("EVENT_NOT_PLAYED")
            : string.Format(Localizer.text("EVENT_BEST"), EventTexts.Write(shown.gameMode, best));
        _double.text = EventCalendar.GivesDoubleKeys(shown.gameMode) ? "×2" : "";
        Fit(_best, Note.size, width - (_double.text == "" ? 82 : 116));
        _key.sprite = PriceButtons.SignOf(shown.keyKind).solid;
    }

    protected override void Lay(SceneObject house)
    {
        _best = house.AddText("", Note, Place.TopLeft(20, 86), Look.Soft);
        _double = house.AddText("", Lettering.StrongSmall, Place.TopRight(62, 86));
        _key = house.AddIcon(Icons.SilverKey.solid, Place.TopRight(12, 65, 42, 42));
    }
}

/// <summary>The month's special event: the player's stage, and the reward of the last stage.</summary>
public sealed class SpecialEventTile : EventTile
{
    private Text _stage = null!, _prize = null!, _toWin = null!, _ends = null!;
    private WindowRow _windows = null!;
    private Image _picture = null!;

    protected override float width => 420;
    protected override float height => 146;
    protected override Color roof => Look.Rarities[(int)SpecialEvent.month.prize.UpgradePrices];

    public void SetTournament(Tournament shown)
    {
        tournament = shown;
        int stage = SpecialEvent.stage, count = SpecialEvent.stagesCount;
        Show(SpecialEvent.scheme?.island ?? shown.gameMode, Localizer.text(SpecialEvent.month.nameId));
        _ends.text = string.Format(Localizer.text("EVENT_ENDS_IN"), EventTexts.Write(SpecialEvent.end - SpecialEvent.now));
        Fit(title, 26, width - 44 - _ends.preferredWidth);
        _ends.color = Look.InkOn(isChosen ? Look.Bone : roof);
        _stage.text = string.Format(Localizer.text("STAGEXY"), stage, count);
        (_windows.count, _windows.value) = (count, stage - 1);
        var prize = SpecialEvent.rewards[^1].ToReward();
        _toWin.sceneObject.SetActive(prize != null);
        _picture.sceneObject.SetActive(prize != null);
        _prize.text = prize?.GetName() ?? "";
        _windows.rectTransform.sizeDelta = new Vector2(Math.Clamp(width - 146 - _prize.preferredWidth, 90, 190), 18);
        _picture.sprite = prize == null ? null : RewardTile.Of(prize).picture;
    }

    protected override void Lay(SceneObject house)
    {
        _ends = house.AddText("", Lettering.StrongSmall, Place.TopRight(14, 30));
        _stage = house.AddText("", Lettering.StrongBody, Place.TopLeft(20, 86));
        _windows = house.AddWindows(5, 0, Place.TopLeft(20, 110, 190, 18), Look.Unlit);
        _picture = house.AddIcon(Icons.Cards.solid, Place.TopRight(14, 58, 84, 84));
        _toWin = house.AddText(Localizer.text("EVENT_TO_WIN"), Lettering.Small, Place.TopRight(106, 86), Look.Soft);
        _prize = house.AddText("", Lettering.StrongBody, Place.TopRight(106, 116));
    }
}
