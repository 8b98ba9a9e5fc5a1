using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>The ladder of ranks, from which the player takes what he has earned.</summary>
public sealed class RanksProgressionPanelHandler : MenuPanel
{
    private const float Step = 214, LineTop = 304, MoveSeconds = 0.8f, FlagWidth = 280;
    private const int Seen = 8, StepsAtOnce = 6;

    private readonly List<LevelProgressHandler> _ranks = [];
    private RectTransform _strip = null!;
    private Bar _line = null!;
    private SceneObject _flag = null!;
    private RectTransform _flagPlate = null!;
    private Text _next = null!, _flagTotal = null!, _flagLeft = null!, _name = null!, _about = null!;
    private Image _flagPicture = null!, _picture = null!;
    private Button _claim = null!;
    private WindowRow _pages = null!;
    private int _first, _offset, _selected, _focused;

    public Button claimButton => _claim;

    public override string nameId => "RANKS_TITLE";
    public override Sign sign => Icons.Star;

    public override int CountNews() => RankLadder.hasUnclaimed ? GameData.Instance.getPlayerLevel() - GameData.Instance.getPlayerProgressionClaimedLevelNumber() : 0;

    protected override void Lay(SceneObject panel)
    {
        int count = GameData.Instance.getVantorLevels().Levels.Count;
        panel.AddText(Localizer.text("RANKS_TITLE"), Lettering.Screen, Place.TopLeft(Left, 178));
        _next = panel.AddText("", Lettering.StrongBody, Place.TopLeft(Left + 2, 244), Look.Soft);
        panel.AddStepper(Key.Q, PadButton.LeftShoulder, -1, Place.TopRight(Right + 92 + 16 + 104 + 16, 156), () => Move(_offset - StepsAtOnce));
        panel.AddStepper(Key.E, PadButton.RightShoulder, 1, Place.TopRight(Right, 156), () => Move(_offset + StepsAtOnce));
        _pages = panel.AddWindows(4, 0, Place.TopRight(Right + 92 + 16, 169, 104, 18), Look.Unlit, 6);
        _pages.color = Look.Bone;

        panel.AddRect("Ladder", Sinking(Place.AlongTop(LineTop - 20, 560, Left - 36, 0)), view =>
        {
            view.Add<Mask>();
            _strip = (RectTransform)view.AddRect("Strip", Place.TopLeft(36, 20, count * Step, 540), strip =>
            {
                _line = strip.AddBar(0, Look.Sky, Place.TopLeft(-36, LevelProgressHandler.Line - 8, count * Step + 36, 16), Look.Unlit);
                LayFlag(strip);
                for (int i = 0; i < count; i++)
                    AddRank(strip, i);
            }).transform;
        });
        LayFoot(panel);
    }

    protected override void OnEnable() => Refresh();

    /// <summary>Keys may lead to a rank that is out of sight.</summary>
    protected override void Update()
    {
        int focused = -1;
        for (int i = 0; i < _ranks.Count; i++)
        {
            if (_ranks[i].control.isFocused)
                focused = i;
        }
        if (focused >= 0 && focused != _focused && (focused < _offset || focused >= _offset + Seen))
            Move(focused < _offset ? focused : focused - Seen + 1);
        _focused = focused;
    }

    private void Refresh()
    {
        var game = GameData.Instance;
        int level = game.getPlayerLevel();
        _first = RankLadder.MatchSector(level).min;
        for (int i = 0; i < _ranks.Count; i++)
            _ranks[i].SetDisplayedRank(_first + i);

        float place = (level - _first + game.getPlayerLevelProgress()) * Step + LevelProgressHandler.Width / 2;
        for (int i = 0; i < _ranks.Count; i++)
            _ranks[i].isBehindFlag = MathF.Abs(i * Step + LevelProgressHandler.Width / 2 - place) < 48;
        _line.value = (place + 36) / _line.rectTransform.size.X;
        ((RectTransform)_flag.transform).anchoredPosition = new Vector2(place, -LevelProgressHandler.Line + 16);
        // At the ladder's very beginning it flies to the right.
        _flagPlate.anchoredPosition = new Vector2(Math.Max(0, FlagWidth / 2 - place - 28), 0);
        _flagTotal.text = Utils.FormatCount(game.GetExperience());
        _flagLeft.text = string.Format(Localizer.text("RANK_TO_GO"), Utils.FormatCount(game.getRemainingXpToLevelUp()), level + 1);
        _flagPicture.sprite = Pictures.Of(game.getSelectedCharacterSkill());
        _next.text = TellNext(level);

        int claimed = game.getPlayerProgressionClaimedLevelNumber();
        _claim.sceneObject.SetActive(RankLadder.hasUnclaimed);
        _claim.Get<ButtonFace>()!.label.text = string.Format(Localizer.text("RANK_CLAIM"), claimed + 1);
        Select(Math.Clamp(claimed < level ? claimed + 1 : level + 1, _first, _first + _ranks.Count - 1));
        _offset = -1;
        Move(_selected - _first - 2, isAtOnce: true);
    }

    /// <summary>Who joins next, and when.</summary>
    private static string TellNext(int level)
    {
        for (int rank = level + 1; rank <= level + 12; rank++)
        {
            if (RankLadder.RewardOf(rank)?.given is PlayerRewardSkill { Skill: var card })
                return string.Format(Localizer.text(rank == level + 1 ? "RANK_NEXT_CARD" : "RANK_CARD_IN"), card.GetName(), rank - level);
        }
        return "";
    }

    private void Move(int offset, bool isAtOnce = false)
    {
        offset = Math.Clamp(offset, 0, _ranks.Count - Seen);
        if (offset == _offset)
            return;
        _offset = offset;
        _pages.value = 1 + (_pages.count - 1) * (float)offset / (_ranks.Count - Seen);
        Tweens.Kill(_strip);
        var to = new Vector2(36 - offset * Step, -20);
        if (isAtOnce || Motion.isReduced)
            _strip.anchoredPosition = to;
        else
            _strip.TweenAnchored(to, MoveSeconds).SetEase(Ease.OutQuart).InRealTime();
    }

    private void Select(int rank)
    {
        _selected = rank;
        foreach (var shown in _ranks)
            shown.SelectedSplash.Show(shown.rank == rank);
        var reward = RankLadder.RewardOf(rank)?.given;
        _picture.sprite = LevelProgressHandler.PictureOf(reward);
        _picture.enabled = _picture.sprite != null;
        _name.text = reward?.GetName() ?? Localizer.text("RANK_START");
        string hint = reward?.GetHintDescription() ?? "";
        bool isWaiting = rank <= GameData.Instance.getPlayerLevel() && rank > GameData.Instance.getPlayerProgressionClaimedLevelNumber() && !RankLadder.hasUnclaimed;
        _about.text = isWaiting ? Localizer.text("RANK_WAITS") : hint != "" ? hint : string.Format(Localizer.text(reward is PlayerRewardUnlockEvents ? "RANK_EVENTS_DESC" : "RANK_GIVES"), rank);
    }

    private void AddRank(SceneObject strip, int index) =>
        strip.AddRect("Rank", Place.TopLeft(index * Step, 0, LevelProgressHandler.Width, 460), place =>
        {
            place.Add<TouchArea>();
            var button = place.Add<Button>();
            var shown = place.Add<LevelProgressHandler>(rank => rank.control = button);
            button.onClick.Bind(() => Select(shown.rank));
            _ranks.Add(shown);
        });

    /// <summary>Where the player stands.</summary>
    private void LayFlag(SceneObject strip) => _flag = strip.AddRect("Flag", new Place(new(0, 1), new(0, 1), new(0.5f, 1), default, new(FlagWidth, 172)), flag =>
    {
        flag.AddBox(Place.Top(0, 0, 6, 104), Look.Bone, 3);
        var plate = flag.AddBox(Place.Bottom(0, 0, FlagWidth, 72), Look.Bone, 10);
        _flagPlate = plate.rectTransform;
        _flagPicture = plate.sceneObject.AddPortrait(null, Place.BottomLeft(8, 8, 56, 56));
        _flagPicture.color = Color.White;
        _flagTotal = plate.sceneObject.AddText("", new Lettering(26, FontWeight.Bold), Place.BottomLeft(80, 47), Look.Ink);
        _flagLeft = plate.sceneObject.AddText("", new Lettering(19, FontWeight.SemiBold), Place.BottomLeft(80, 19), Color.Hex("4A4550"));
    });

    private void LayFoot(SceneObject panel)
    {
        var plate = panel.AddBox(Place.BottomLeft(Left, Bottom, 1228, 128), Look.Wall, 12).sceneObject;
        _picture = plate.AddIcon(Icons.Star.line, Place.Left(8, 0, 128, 128));
        _name = plate.AddText("", Lettering.Label, Place.TopLeft(152, 40));
        _about = plate.AddText("", Lettering.Body, Place.TopLeft(152, 84), Look.Soft);
        _claim = panel.AddButton("", ButtonKind.Main, Place.BottomRight(Right, Bottom, 440, 128), () => RankUpPanelHandler.Show(Refresh), static face => face.size = 34).WithKey(Key.Enter, PadButton.South);
    }
}
