using Grimsquad.Content.City;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// A mission's island on the map: lit when won, dark and mossy when it can be played, grey when locked. The next mission's island is
/// the largest and shows its name.
/// </summary>
public sealed class PlanetUIHandler : Graphic
{
    public const float Size = 304, CurrentSize = 380;

    private const float WidestName = 300, BodyHeight = 98, FaceSize = 78;

    /// <summary>Seconds in which an island that was just won still lies dark on the map, and in which it then lights up.</summary>
    private const float DarkSeconds = 0.6f, LightSeconds = 0.5f;

    /// <summary>Distance from the centre of the next mission's island to the bottom of its name.</summary>
    public const float CurrentReach = CurrentSize * 0.36f + 16 + 22 + BodyHeight;

    /// <summary>The tint of an island that isn't won yet.</summary>
    private static readonly Color Infested = Color.Hex("D8DCAE");

    private static readonly Color Far = Color.Hex("B9BDCC"), Plate = Color.Hex("1B1E2AF0"), MossInk = Color.Hex("1B2208");

    public Button PlanetSelectButton = null!;

    /// <summary>How far the next mission's name can reach to the left of its island, before the menu would cover it.</summary>
    public float roomAtLeft;

    private static GameData game => GameData.Instance;

    public event Action<Mission, int>? PlanetSelected;

    /// <summary>Raised with the reason when an island is pressed whose mission comes later.</summary>
    public event Action<string>? UnavailablePlanetSelected;

    private Mission currentMission = null!;
    private RenderTarget _picture = null!;
    private string _number = "", _title = "", _state = "";
    private int _miniature;
    private MissionFoe _foe;
    private string _foeName = "";

    /// <summary>Taken when first drawn, since most missions are out of sight.</summary>
    private Sprite? _foePicture;

    private bool _isAvailable, _isCompleted;
    private Touch _touch;

    /// <summary>The infested island, as long as the change to the won one is shown; and seconds since that began.</summary>
    private RenderTarget? _before;
    private float _changing;

    /// <summary>Opacity from 0 to 1, which rises once the picture is ready.</summary>
    private float _opacity;

    public int currentMissionNumber { get; private set; }

    /// <summary>Whether this is the next mission.</summary>
    public bool isCurrent { get; private set; }

    public static PlanetUIHandler Add(SceneObject page, string name)
    {
        PlanetUIHandler planet = null!;
        page.AddRect(name, Place.Center(0, 0, Size, Size), added =>
        {
            var button = added.MakeButton(() => planet.PlanetButtonPressed());
            planet = added.Add<PlanetUIHandler>(shown => shown.PlanetSelectButton = button);
        });
        return planet;
    }

    /// <param name="miniature">Index of the district's island to show.</param>
    public void SetMission(Mission mission, int missionNumber, int miniature)
    {
        currentMission = mission;
        currentMissionNumber = missionNumber;
        PlanetSelectButton.turn = missionNumber;
        _isAvailable = game.isLevelAvailable(missionNumber - 1);
        _isCompleted = game.missions.IsWon(missionNumber - 1);
        isCurrent = !_isCompleted && _isAvailable;
        _miniature = miniature;
        _picture = TakePicture(_isCompleted);
        _before = null;
        _number = $"{missionNumber}";
        (_title, _state) = isCurrent ? (game.GetMissionTitle(mission, missionNumber), Localizer.text("MAP_INFESTED")) : ("", "");
        _foe = _isCompleted ? default : MissionFoe.Find(mission, missionNumber);
        _foeName = !isCurrent ? "" : _foe.isNew ? string.Format(Localizer.text("NAME_AND_VALUE"), Localizer.text("NEW"), _foe.name)
            : _foe.name;
        _foePicture = null;
        sceneObject.name = $"Planet {missionNumber}";
        rectTransform.SetSize(new Vector2(isCurrent ? CurrentSize : Size));
    }

    /// <summary>Whether the island is shown as it is now.</summary>
    public bool isSettled => _before == null;

    /// <summary>Shows the island once more as it was before the player won it, and then lights it up.</summary>
    public void LightUp()
    {
        if (!Motion.isReduced && _isCompleted)
            (_before, _changing) = (TakePicture(isWon: false), 0);
    }

    /// <summary>Does nothing in a chapter that needs a higher rank, whose notice says so.</summary>
    public void PlanetButtonPressed()
    {
        var campaign = game.getCampaign();
        if (campaign.GetChapter(campaign.GetMissionChapterNumber(currentMissionNumber)).IsLockedByRank())
            return;
        if (_isAvailable)
            PlanetSelected?.Invoke(currentMission, currentMissionNumber);
        else
            UnavailablePlanetSelected?.Invoke(string.Format(Localizer.text("YOUR_CURRENT_MISSION_IS_ON_PLANET"),
                campaign.GetPlayerCurrentMissionNumber()));
    }

    protected override void Update()
    {
        _touch.Follow(PlanetSelectButton);
        _opacity = _picture.texture == 0 || _before is { texture: 0 } ? 0 : Motion.Approach(_opacity, 1, 0.2f);
        if (_before == null || _opacity < 1 || SceneChange.isTransitioning)
            return;
        bool wasDark = _changing < DarkSeconds;
        _changing += Time.delta; // a film stops it
        if (wasDark && _changing >= DarkSeconds)
        {
            AudioManager.Instance?.playSound(SoundIds.SOUND_OBJECTIVE_COMPLETED);
            Confetti.Burst(rectTransform, Look.Lamp);
            transform.PunchScale(new Vector3(0.15f), 0.5f, 1).InRealTime();
        }
        if (_changing >= DarkSeconds + LightSeconds)
            _before = null;
    }

    private RenderTarget TakePicture(bool isWon)
    {
        var campaign = game.getCampaign();
        return MapPictures.Island(Districts.OfChapter(campaign.GetMissionChapterNumber(currentMissionNumber)), _miniature, isWon,
            campaign.GetTile(currentMission));
    }

    /// <summary>Covers only the island's diamond shape, so that the corners belong to its neighbours.</summary>
    protected override bool Covers(Vector2 point)
    {
        float half = rectTransform.rect.width / 2;
        return MathF.Abs(point.X) / half + MathF.Abs(point.Y + half * 0.15f) / (half * 0.95f) < 1.15f;
    }

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        float lift = Motion.isReduced ? 0 : 8 * (_touch.lit - _touch.pressed);
        rect = rect.Moved(new Vector2(0, lift));
        painter.isGrey = !_isAvailable;
        if (_before != null)
            painter.Picture(rect, _before, Infested.WithAlpha(_opacity));
        float share = _before == null ? 1 : Math.Clamp((_changing - DarkSeconds) / LightSeconds, 0, 1);
        painter.Picture(rect, _picture,
            (_isCompleted ? Color.White : _isAvailable ? Infested : Far).Times(1 + 0.08f * _touch.lit).WithAlpha(_opacity * share));
        painter.isGrey = false;

        float middle = -rect.height * 0.36f - 16;
        if (isCurrent)
            DrawCurrent(painter, middle);
        else if (_isCompleted)
            DrawStars(painter, middle);
        else
        {
            var plate = Frame(painter, new Rect(-40, middle - 20, 80, 40));
            painter.Box(plate, Plate, 8);
            painter.Text(_number, 0, middle, 24, FontWeight.Bold, Look.Soft, TextAlign.Center);
            if (_foe.isSpecial)
            {
                var face = new Rect(-108, middle - 32, 64, 64);
                painter.Box(face, Plate, 8);
                painter.Sprite(face.center.X, face.center.Y, 60, _foePicture ??= _foe.picture, Far);
            }
        }
    }

    private void DrawStars(Painter painter, float y)
    {
        bool isFlawless = true;
        float left = Math.Min(-72, -26 - TextLayout.Measure(_number, 24, FontWeight.Bold) - 20);
        painter.Box(Frame(painter, new Rect(left, y - 22, 72 - left, 44)), Plate, 8);
        for (int star = 0; star < 3; star++)
        {
            bool isWon = game.stars.Has(currentMissionNumber - 1, star);
            isFlawless &= isWon;
            painter.Sprite(-10 + star * 30, y + 1, 28, Icons.Star.full, isWon ? Look.Lamp : Look.Line);
        }
        painter.Text(_number, -34, y, 24, FontWeight.Bold, isFlawless ? Look.Lamp : Look.Bone, TextAlign.Right);
    }

    private void DrawCurrent(Painter painter, float y)
    {
        // Long names are set smaller to fit the plate.
        var (size, width) = FitName(_title, 24);
        var (foeSize, foeWidth) = FitName(_foeName, 20);
        float plate = Math.Max(304, Math.Max(width, foeWidth) + FaceSize + 52), left = Math.Max(-plate / 2, -roomAtLeft),
            bottom = y - 22 - BodyHeight;
        painter.Box(new Rect(left + 8, bottom, plate - 16, BodyHeight + 6), Look.Wall, 10);
        painter.Box(Frame(painter, new Rect(left, y - 26, plate, 48)), Color.Mix(Look.Moss, Look.Night, 0.35f), 8);
        painter.Box(new Rect(left, y - 22, plate, 44), Look.Moss, 8);
        painter.Text(_number, left + 20, y, 26, FontWeight.Bold, MossInk);
        painter.Text(_state, left + plate - 20, y, 22, FontWeight.Bold, MossInk, TextAlign.Right);
        var face = new Rect(left + 16, bottom + 8, FaceSize, FaceSize);
        painter.Box(face, Look.Tile, 8);
        painter.Sprite(face.center.X, face.center.Y, FaceSize - 4, _foePicture ??= _foe.picture, Color.White);
        painter.Text(_title, face.right + 14, bottom + 64, size, FontWeight.SemiBold, Look.Bone);
        painter.Text(_foeName, face.right + 14, bottom + 32, foeSize, FontWeight.SemiBold, _foe.isNew ? Look.Moss : Look.Soft);
    }

    /// <summary>Returns the size at which a name fits, and its width in that size.</summary>
    private static (float size, float width) FitName(string name, float size)
    {
        float width = TextLayout.Measure(name, size, FontWeight.SemiBold), share = Math.Min(1, WidestName / width);
        return (size * share, width * share);
    }

    private Rect Frame(Painter painter, Rect plate)
    {
        if (PlanetSelectButton.isFocused)
            painter.Outline(plate.Grow(7), Look.Bone, 3, 14);
        return plate;
    }
}
