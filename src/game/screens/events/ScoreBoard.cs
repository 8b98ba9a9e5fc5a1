/*
 * Loads a leaderboard from the league and shows it as scrolling rows with reward blocks beside
 * them. Ask stores the request, which runs at once or, before the board is awake, at the end of
 * Awake. AskNow shows a waiting sign and tries until an answer comes; Show then replaces the sign
 * with the rows. Both go through Clear, which resets the shared state of the previous content.
 * LateUpdate scrolls to the player's row once, and afterwards moves the reward labels and switches
 * the arrows as the content scrolls.
 */
using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Progression;
using static Grimsquad.Services.FennickServer;

namespace Grimsquad.Screens;

/// <summary>
/// A long leaderboard with scrolling rows, centred on the player's own row at first. The rewards for places stand next to their rows, and
/// stay in sight as long as one of those rows is.
/// </summary>
internal sealed class ScoreBoard : Component
{
    /// <summary>
    /// A step is a row of 56 and a gap of 6. Heights, scrolling and gaps are all counted in steps.
    /// </summary>
    private const float RowHeight = 56, RowStep = 62, RewardWidth = 372, LabelHeight = 56;

    /// <summary>Width for the arrows beside the rows, and margin to the right of the scores.</summary>
    private const float Side = 60, ScoreMargin = 24;

    /// <summary>Seconds until the board asks again after a failure.</summary>
    private const float RetrySeconds = 1;

    /// <summary>Distance of the scores from the board's right edge.</summary>
    public const float ScoreRight = Side + ScoreMargin;

    private static readonly Lettering Number = new(25, FontWeight.Bold);

    /// <summary>
    /// The height is that of the whole reward block, which limits how far its label may slide.
    /// </summary>
    private readonly List<(RectTransform label, float height)> _labels = [];
    /// <summary>
    /// Besides being the content's root, this object identifies the current request: an answer
    /// counts only while the content it was asked for is still shown.
    /// </summary>
    private SceneObject? _shown;
    private ScrollView? _view;
    private Button? _up, _down;
    private Action? _ask;
    /// <summary>
    /// Set by Show and cleared by LateUpdate after the first scroll, so that the player can scroll
    /// away afterwards.
    /// </summary>
    private RectTransform? _own;
    /// <summary>
    /// The height of all rows, and the scroll position for which the labels and arrows were last
    /// placed.
    /// </summary>
    private float _height, _shownAt;
    private int _keyType;

    /// <summary>Width of the whole board.</summary>
    public float width;

    /// <summary>Formats a score.</summary>
    public Func<string, string> write = static score => score;

    /// <summary>Height of as many whole rows as fit.</summary>
    private float viewHeight =>
        MathF.Floor((((RectTransform)transform).sizeDelta.Y + RowStep - RowHeight) / RowStep) * RowStep - (RowStep - RowHeight);

    /// <summary>Loads and shows the rows, as soon as the board is awake.</summary>
    public void Ask(string board, TournamentGameMode mode, int rows, int around, IReadOnlyList<PlaceReward> rewards)
    {
        // The key type is needed later, when AddReward turns the rewards' texts into rewards. A
        // board without a mode uses 0.
        _keyType = mode == TournamentGameMode.NONE ? 0 : EventCalendar.NumberOf(mode);
        _ask = () => AskNow(board, mode, rows, around, rewards);
        // The arrows exist only after Awake, and Clear needs them. Until then the request waits in
        // _ask, and a later one replaces it.
        if (_up != null)
            _ask();
    }

    private void AskNow(string board, TournamentGameMode mode, int rows, int around, IReadOnlyList<PlaceReward> rewards)
    {
        Text? silence = null;
        Clear(content =>
        {
            silence = content.AddText("", Lettering.StrongBody, Place.Center(0, 50), Look.Soft);
            content.AddWindows(5, 0, Place.Center(0, 0, 220, 24), Look.Well).isWaiting = true;
        });
        // Remembers the waiting sign that belongs to this request. A newer request puts another
        // object into _shown, so a late answer is dropped and its retries end.
        var asked = _shown;
        Try();

        void Try() => League.AskBoard(board, mode, rows, around, answer =>
        {
            if (!this.IsAlive() || _shown != asked)
                return;
            // Only a board that is not asked for around a place makes room for free places, up to
            // the last rewarded one. With 100 rows and rewards down to place 50, that is 50.
            if (answer != null)
                Show(answer, rewards, around == 0 ? Math.Min(rows, rewards.LastOrDefault().lastPlace) : 0);
            else
            {
                silence!.text = Localizer.text("LEAGUE_UNREACHABLE");
                // The sign stays while Try repeats, so the message remains readable until an
                // answer replaces it.
                CallLater(RetrySeconds, Try, inRealTime: true);
            }
        });
    }

    protected override void Awake()
    {
        // Both arrows have to exist before the stored request runs, because Clear hides them.
        _up = AddArrow(Key.PageUp, PadButton.LeftTrigger, Icons.Up, Place.TopRight(0, 0, Side - 12, 64), -1);
        _down = AddArrow(Key.PageDown, PadButton.RightTrigger, Icons.Down, Place.BottomRight(0, 0, Side - 12, 64), 1);
        _ask?.Invoke();
    }

    protected override void LateUpdate()
    {
        if (_view == null)
            return;
        if (_own != null)
        {
            // The rows have their positions now, so scroll to the player's own.
            float above = MathF.Floor((viewHeight - RowHeight) / 2 / RowStep) * RowStep;
            // Puts whole rows above the player's own. With a view of 490, (490 - 56) / 2 / 62
            // rounds down to 3 rows, or 186; a row at 620 thus scrolls to 434. The clamp keeps the
            // first and last rows at the view's edges.
            _view.content.anchoredPosition = new Vector2(0,
                Math.Clamp(-_own.anchoredPosition.Y - above, 0, Math.Max(0, _height - viewHeight)));
            _own = null;
        }
        float top = _view.content.anchoredPosition.Y;
        // Nothing below changes without scrolling. After Clear the stored value is NaN, which
        // equals no number, so new content is always placed once.
        if (top == _shownAt)
            return;
        _shownAt = top;
        _up!.sceneObject.SetActive(top > 1);
        // The lower arrow disappears when less than a twentieth of the view is left below.
        _down!.sceneObject.SetActive(_height - top - viewHeight > 0.05f * viewHeight);
        // Keeps a label at the view's top while its block passes, but inside the block. For a
        // block at 620 with a height of 304, a scroll to 700 moves the label down by 80, and it
        // stops at 304 - 56 = 248.
        foreach (var (label, height) in _labels)
        {
            float from = -((RectTransform)label.parent!).anchoredPosition.Y;
            label.anchoredPosition = new Vector2(0, -Math.Clamp(top - from, 0, height - LabelHeight));
        }
    }

    private Button AddArrow(Key key, PadButton padButton, IconSet icon, Place place, int by) =>
        sceneObject.AddButton("", ButtonKind.Quiet, place, () => Scroll(by), face => (face.icon, face.size) = (icon, 20))
            .WithKey(key, padButton);

    /// <summary>Scrolls by a page less one row.</summary>
    private void Scroll(int by) => _view?.ScrollBy(new Vector2(0, by * (viewHeight - RowHeight)));

    /// <summary>
    /// The fields are reset before build runs, because build sets the view, the own row and the
    /// labels again.
    /// </summary>
    private void Clear(Action<SceneObject> build)
    {
        SceneObject.Destroy(_shown);
        _view = null;
        _own = null;
        _shownAt = float.NaN;
        _labels.Clear();
        _up!.sceneObject.SetActive(false);
        _down!.sceneObject.SetActive(false);
        _shown = sceneObject.AddRect("Shown", Place.Fill(), build);
    }

    /// <param name="places">Number of places to make room for, even if they are still free, so that their rewards are shown.</param>
    private void Show(IReadOnlyList<LeaderboardItem> rows, IReadOnlyList<PlaceReward> rewards, int places) => Clear(shown =>
    {
        // Without rewards the rows also take the width of the reward column and its gap of 12.
        float rowWidth = width - Side - (rewards.Count > 0 ? RewardWidth + 12 : 0);
        // The view's height is cut to whole rows: a board 500 high holds floor(506 / 62) = 8
        // steps, which gives 8 * 62 - 6 = 490.
        _view = shown.AddRect<ScrollView>("Rows", Place.AlongTop(0, viewHeight, 0, Side));
        _view.sceneObject.Add<TouchArea>();
        _view.sceneObject.Add<Mask>();
        if (rows.Count == 0)
            shown.AddText(Localizer.text("LEAGUE_EMPTY"), Lettering.StrongBody, Place.Center((rowWidth - width) / 2, 0), Look.Mint);
        int last = rows.Count == 0 ? 0 : rows[^1].order;
        // Appends the free places after the last row, so that their rewards have something to
        // stand beside. Three rows and room for 10 places add 4 to 10; if the rows already reach
        // further, nothing is added. This relies on rows sorted by place.
        int[] orders = [.. rows.Select(static row => row.order), .. Enumerable.Range(last + 1, Math.Max(0, places - last))];
        var tops = new float[orders.Length];
        _height = 0;
        for (int i = 0; i < orders.Length; i++)
        {
            if (i > 0 && orders[i] > orders[i - 1] + 1)
                _height += RowStep; // a whole row, so that the rows above and below stay aligned
            tops[i] = _height;
            _height += RowStep;
        }
        // The last row has no gap below it. Without rows the height stays 0 and not -6.
        _height = Math.Max(0, _height - (RowStep - RowHeight));
        _view.content = (RectTransform)_view.sceneObject.AddRect("Content", Place.AlongTop(0, _height), content =>
        {
            // Draws only the rows with a player. The remaining entries of tops belong to free
            // places and stay blank.
            for (int i = 0; i < rows.Count; i++)
            {
                var row = AddRow(content, rows[i], Place.TopLeft(0, tops[i], rowWidth, RowHeight));
                if (League.IsOwn(rows[i]))
                    _own = row;
                // More than one step between two rows means that places were skipped, and the dots
                // go into the empty row above this one.
                if (i > 0 && tops[i] - tops[i - 1] > RowStep)
                    content.AddText("· · ·", Lettering.StrongBody, Place.TopLeft(rowWidth / 2 - 20, tops[i] - RowStep / 2 - 3), Look.Soft);
            }
            foreach (var reward in rewards)
            {
                // Finds the first and last index inside the reward's places. For the orders 1, 2,
                // 3, 48, 49, 50 a reward for 11 to 48 gives 3 and 3, so it spans one row. One for
                // 4 to 10 gives 3 and 2, and is left out because none of its places is listed.
                int from = orders.Count(place => place < reward.firstPlace), to = orders.Count(place => place <= reward.lastPlace) - 1;
                if (to >= from)
                    AddReward(content, reward, Place.TopLeft(rowWidth + 12, tops[from], RewardWidth, tops[to] + RowHeight - tops[from]));
            }
        }).transform;
    });

    private RectTransform AddRow(SceneObject content, LeaderboardItem entry, Place place)
    {
        var row = content.AddBox(place, League.IsOwn(entry) ? Look.Bone : Look.Tile).sceneObject;
        FillRow(row, entry, write(entry.score));
        return (RectTransform)row.transform;
    }

    /// <summary>Adds a squad's place, name and score to its row. The player's own row also shows the leader.</summary>
    public static void FillRow(SceneObject row, LeaderboardItem entry, string score, string note = "", Color? placeColor = null)
    {
        bool isOwn = League.IsOwn(entry);
        var ink = isOwn ? Look.Ink : Look.Bone;
        row.LineUp(12, left: 24, right: ScoreMargin);
        // The fixed width lets the names begin at the same position whatever the number of digits.
        row.AddText($"{entry.order}", Number, color: placeColor ?? ink).WithWidth(60).hasEvenDigits = true;
        if (isOwn)
            row.AddPortrait(Pictures.Photograph(GameData.Instance.Player.selectedCharacterId, 144, 144, CameraShot.Portrait),
                Place.Left(0, 0, 46, 46));
        var texts = row.AddColumn(Place.Left(0, 0), 0).Grow().sceneObject;
        texts.AddText(entry.playername, Lettering.StrongBody, color: ink).hasMarks = false;
        if (note.Length > 0)
            texts.AddText(note, Lettering.StrongSmall.At(18), color: Look.SoftInk);
        row.AddText(score, Number, color: ink).hasEvenDigits = true;
    }

    private void AddReward(SceneObject content, PlaceReward reward, Place place)
    {
        var block = content.AddBox(place, Look.Tile).sceneObject;
        var label = block.AddRect("Label", Place.TopLeft(0, 0, RewardWidth, LabelHeight));
        // LateUpdate needs the block's height to stop the label at the block's end.
        _labels.Add(((RectTransform)label.transform, place.size.Y));
        // A single place is written as "1", a range as "4 - 10".
        string places = reward.firstPlace == reward.lastPlace ? $"{reward.firstPlace}" : $"{reward.firstPlace} - {reward.lastPlace}";
        label.LineUp(16, left: 18, right: 16);
        label.AddText(places, Lettering.StrongSmall, color: Look.Soft).Grow();
        AddRewards(label, CustomReward.ToRewards(reward.text, _keyType), Place.Left(0, 0));
    }

    /// <summary>Adds rewards as a line of small pictures with their amounts or names.</summary>
    public static void AddRewards(SceneObject parent, IEnumerable<PlayerReward> rewards, Place place) => parent.AddLine(place, 14, line =>
    {
        foreach (var reward in rewards)
        {
            // Coins and gems are told by their amounts; any other reward needs its name beside the
            // picture.
            var (picture, text) = reward switch
            {
                PlayerRewardSC coins => (Icons.Coin.solid, Utils.FormatCount(coins.SCAmount)),
                PlayerRewardHC gems => (Icons.Gem.solid, Utils.FormatCount(gems.HCAmount)),
                _ => (RewardTile.Of(reward).picture, reward.GetName()),
            };
            line.AddTextWithIcon(picture, text, Lettering.StrongBody);
        }
    });
}
