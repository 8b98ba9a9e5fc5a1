/*
 * Draws the state of League as three blocks side by side: the divisions, the top ten rows, and the
 * chests that their places bring. Lay makes the controls that stay, while Refresh updates the
 * texts and rebuilds everything else under _content. The rebuild happens only if a string made
 * from the displayed data differs from the one in _shown. AddBoard, AddRow and AddReward all take
 * their heights from TopOf, so a reward block stays level with its rows. Times for the lighting of
 * a new division count from _openedAt, which lets a rebuild continue the effect.
 */
using System.Globalization;
using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>The league: the week's leaderboard of all three tournaments, and a house with one storey per division.</summary>
public sealed class BestPlayersLeaderboard : EventsPage
{
    private const float RowHeight = 62, RowStep = 68, BoardLeft = 560, BoardTop = 300, BoardWidth = 900, RewardWidth = 412, LineHeight = 44;
    private const int Rows = 10;

    /// <summary>
    /// Seconds from the page's opening until the first window of a newly reached division lights up, and between two windows.
    /// </summary>
    private const float LightsAfter = 0.8f, LightsApart = 0.25f;

    private static readonly Lettering Number = new(26, FontWeight.Bold);

    private Button _retry = null!;
    private SceneObject? _content;
    private Text _settled = null!;
    /// <summary>
    /// The data from which _content was last built, written as one string. It starts empty, so the
    /// first Refresh builds the content.
    /// </summary>
    private string _shown = "";
    private float _openedAt;

    /// <summary>
    /// Half the width is taken off to centre it on the board: 110 of 220 here, and 140 of 280 for
    /// the retry button.
    /// </summary>
    protected override Place placeToWait => Sinking(Place.TopLeft(BoardLeft + BoardWidth / 2 - 110, BoardTop + 300, 220, 24));

    protected override void Lay(SceneObject page)
    {
        _retry = page.AddButton(Localizer.text("SYS_NO_CONNECTION_RETRY"), ButtonKind.Ordinary,
            Sinking(Place.TopLeft(BoardLeft + BoardWidth / 2 - 140, BoardTop + 270, 280, 84)), static () => League.Ask());
        AddBackButton();
        _settled = page.AddTime("", Place.TopRight(Right, 158));
        page.AddButton(Localizer.text("LEAGUE_PLAY"), ButtonKind.Main, Place.BottomRight(Right, Bottom, RewardWidth, 92),
            () => panel.Turn<EventsMap>(), static face => (face.icon, face.size) = (Icons.Play, 32)).WithKey(Key.Enter, PadButton.South);
    }

    protected override void OnEnable()
    {
        // Set before the base method, so that anything it sets off already counts from this
        // opening.
        _openedAt = Time.realNow;
        base.OnEnable();
    }

    protected override void Refresh()
    {
        bool isPractice = League.isPractice;
        title.text = Localizer.text("LEAGUE");
        // The first case that fits wins: a failed connection, then last week's result as long as
        // the player hasn't played this week, then the practice week's number, and finally the
        // division's name.
        about.text = League.state == League.State.Unreachable ? Localizer.text(League.isKnown ? "LEAGUE_OLD" : "LEAGUE_UNREACHABLE")
            : !League.hasPlayed && EventTexts.LastWeek() is { Length: > 0 } lastWeek ? lastWeek
            : isPractice ? string.Format(Localizer.text("LEAGUE_BY_GAME"),
                ISOWeek.GetWeekOfYear(Utils.getDateTimeFromTimestamp(EventCalendar.StartOf(EventCalendar.week))))
            : EventTexts.NameOf(Leagues.Of(League.division));
        // Written on each call, outside the comparison below, so this text can change without a
        // rebuild of the board.
        _settled.text = EventTexts.Settled();

        // Offered only if there is nothing to show. With older rows at hand the board stays,
        // dimmed.
        _retry.sceneObject.SetActive(League.state == League.State.Unreachable && League.board.Count == 0);
        // Building the content destroys and recreates many objects, so the data is compared as
        // text first. The character's id is included because the player's own row shows the
        // leader's portrait. A change in anything not listed here leaves the old content standing.
        string shown = Json.Write(League.board) + Json.Write(League.promised) + League.division + League.state + League.FindNextGoal()
            + GameData.Instance.Player.selectedCharacterId;
        if (shown == _shown)
            return;
        _shown = shown;
        // On the first pass _content is still null.
        SceneObject.Destroy(_content);
        _content = sceneObject.AddRect("Board", Place.Fill(), content =>
        {
            if (League.state == League.State.Unreachable)
                content.Add<Group>(static group => group.alpha = 0.55f);
            AddDivisions(content);
            AddBoard(content);
            AddRewards(content);
        });
    }

    /// <summary>Adds the house of divisions. The player's own division is lit.</summary>
    private void AddDivisions(SceneObject page) => page.AddRect("Divisions",
        Sinking(Place.TopLeft(Left + 12, BoardTop - 8, 300, 756)), house =>
    {
        const float Storey = 134;
        house.AddBox(Place.Fill(0, 30, 0, 0), Look.Wall, 4);
        house.AddBox(Place.AlongTop(6, 40, -12, -12), Look.RoofSill, 8);
        house.AddBox(Place.AlongTop(6, 34, -12, -12), Look.Roof, 8);
        house.AddBox(Place.TopLeft(24, -16, 44, 24), Look.RoofSill, 4);
        for (int i = 0; i < Leagues.Divisions.Length; i++)
        {
            var division = Leagues.Divisions[i];
            bool isOwn = i == League.division, isNext = i == League.division + 1;
            // Index 0 is the lowest division and belongs at the bottom, so the order is turned
            // round. The last division gets 58, the one below it 58 + 134 = 192.
            float top = 58 + (Leagues.Divisions.Length - 1 - i) * Storey;
            var floor = house.AddRect(division.name, Place.TopLeft(0, top, 300, Storey));
            if (isOwn)
                floor.AddBox(Place.Fill(-12, 2, -12, 8), Look.Bone, 10);
            // The four windows start at 28, 92, 156 and 220. They are lamp-lit in the player's
            // division, brown in the lower ones and unlit in the higher ones.
            for (int window = 0; window < 4; window++)
            {
                var frame = floor.AddBox(Place.TopLeft(28 + window * 64, 18, 50, 54),
                    isOwn ? Look.Lamp : i < League.division ? Color.Hex("8A6A3C") : Look.Unlit, 4);
                if (!isOwn)
                    continue;
                frame.sceneObject.AddBox(Place.Top(0, 0, 4, 54), Look.LampSill, 0);
                // Seconds left until this window lights up. At the opening the four wait 0.8,
                // 1.05, 1.3 and 1.55 seconds. If the content is rebuilt after one second, the
                // first has -0.2 and stays lit, while the second waits only 0.05 more.
                float dark = _openedAt + LightsAfter + window * LightsApart - Time.realNow;
                // The windows light up one by one only after a rise: the player had a place last
                // time, in a lower division than now. In other cases they keep the lamp colour
                // they were made with.
                if (dark <= 0 || League.last is not { place: > 0, division: var before } || before >= League.division)
                    continue;
                frame.color = Look.Unlit;
                Tween.Color(Look.Unlit, Look.Lamp, 0.15f, color => frame.color = color).SetDelay(dark).SetTarget(frame).InRealTime();
            }
            floor.AddBox(Place.TopLeft(28, 87, 8, 22), division.color, 3);
            floor.AddText(EventTexts.NameOf(division), Lettering.StrongBody, Place.TopLeft(46, 98),
                isOwn ? Look.Ink : isNext ? Look.Bone : Look.Soft);
            if (isOwn)
                floor.AddText(Localizer.text("LEAGUE_YOU"), Lettering.StrongSmall, Place.TopRight(28, 98), Look.SoftInk);
            if (isNext)
                floor.AddIcon(Icons.Up.line, Place.TopRight(26, 82, 32, 32), Look.Mint);
            // Separates a storey from the one below. The lowest has nothing below it, and next to
            // the player's own storey the bright box already makes the edge. With division 2 as
            // the own one, storeys 1 and 4 get a line, but 0, 2 and 3 don't.
            if (!isOwn && i > 0 && i - 1 != League.division)
                floor.AddBox(Place.AlongBottom(2, 4, 0, 0), Look.Sill, 0);
        }
    });

    private static void AddBoard(SceneObject page)
    {
        page.AddText(Localizer.count("CUPS", 2), Lettering.Small, Sinking(Place.TopLeft(BoardLeft, BoardTop - 22, BoardWidth - 28)),
            Look.Soft).align = TextAlign.Right;
        var rows = League.board.Take(Rows).ToList();
        for (int i = 0; i < rows.Count; i++)
            AddRow(page, i, rows[i]);
        // Scores are strings, and "0" and "" both count as no score. The hint appears when no
        // listed squad has one yet.
        if (rows.Count > 0 && !rows.Exists(static row => row.score is not ("0" or "")))
            page.AddText(Localizer.text("LEAGUE_EMPTY"), Lettering.StrongBody,
                Sinking(Place.TopLeft(BoardLeft + 4, BoardTop - 22)), Look.Mint);
        // The line sits in the gap that TopOf leaves above the first row that doesn't rise, so it
        // needs at least one row below it. An empty text adds no line.
        if (rows.Count > Leagues.Rising && EventTexts.Moves() is { Length: > 0 } moves)
        {
            page.AddRect("Line", Sinking(Place.TopLeft(BoardLeft, TopOf(Leagues.Rising) - LineHeight, BoardWidth, 40)), line =>
            {
                var color = League.canRise ? Look.Mint : Look.Soft;
                line.LineUp(12, left: 22, right: 8);
                line.AddIcon((League.canRise ? Icons.Up : Icons.Info).line, 28, color);
                line.AddText(moves, Lettering.StrongSmall, color: color);
                line.AddBox(Place.AlongTop(0, 2), color.WithAlpha(0.5f), 1).Grow();
            });
        }
    }

    /// <summary>
    /// Takes a row index from 0. Rows from Leagues.Rising on move down by LineHeight to make room
    /// for the line: row 9 would be at 300 + 9 * 68 = 912, and with the gap it is at 956.
    /// </summary>
    private static float TopOf(int row) => BoardTop + row * RowStep + (row >= Leagues.Rising ? LineHeight : 0);

    /// <summary>Adds a squad with its place, name and cups. The player's own row also shows the leader, and what comes next.</summary>
    private static void AddRow(SceneObject page, int index, FennickServer.LeaderboardItem entry)
    {
        bool isOwn = League.IsOwn(entry);
        // The own row can hold an extra text line. Only as the last row may it grow to 88, since
        // rows are 68 apart and a higher one would cover the next.
        var row = page.AddBox(Sinking(Place.TopLeft(BoardLeft, TopOf(index), BoardWidth, isOwn && index == Rows - 1 ? 88 : RowHeight)),
            isOwn ? Look.Bone : Look.Tile).sceneObject;
        // Goes by the place in the entry and not by the row index. Nobody is marked as rising
        // while League.canRise is false.
        bool rises = entry.order <= Leagues.Rising && League.canRise;
        var ink = isOwn ? Look.Ink : Look.Bone;
        row.LineUp(12, left: 24, right: 24);
        row.AddText($"{entry.order}", Number, color: !isOwn && rises ? Look.Mint : ink).WithWidth(60).hasEvenDigits = true;
        if (isOwn)
        {
            var leader = row.AddPortrait(null, Place.Left(0, 0, 46, 46));
            leader.color = Color.White;
            // The portrait is taken from the icon in the top bar, so that bar has to exist when
            // the own row is built.
            row.Add<CopyImageFrom>(copy => (copy.OriginalImage, copy.CopiedImage) = (TopBarHandler.inst!.selectedCharacterIcon, leader));
        }
        var texts = row.AddColumn(Place.Left(0, 0), 0).Grow().sceneObject;
        texts.AddText(entry.playername, Lettering.StrongBody, color: ink).hasMarks = false;
        if (isOwn && EventTexts.TellNextGoal() is { Length: > 0 } goal)
            texts.AddText(goal, Lettering.StrongSmall.At(18), color: Look.SoftInk);
        row.AddText(entry.score, Number, color: ink).hasEvenDigits = true;
    }

    private static void AddRewards(SceneObject page)
    {
        page.AddText(Localizer.text("LEAGUE_PLACE_BRINGS"), Lettering.Small,
            Sinking(Place.TopLeft(BoardLeft + BoardWidth + 20, BoardTop - 22)),
            Look.Soft);
        if (League.promised.Count > 0)
        {
            // Promised chests replace the general rewards and form a single block from place 1. It
            // spans at least three rows, even for one chest, so that there is room for pictures
            // and sums.
            AddReward(page, new PlaceReward("", 1, Math.Max(3, League.promised.Count)), [.. League.promised.Select(League.ToChest)]);
            return;
        }
        foreach (var reward in PlaceReward.All(Leagues.PlaceRewards))
        {
            // Ranges that start at place 10 or later are left out. The reward's text is a
            // comma-separated list with one chest per name: LARGECHEST gives the large one, and
            // any other name the medium one.
            if (reward.firstPlace < Rows)
                AddReward(page, reward, [.. reward.text.Split(',').Select(static name =>
                    League.ToChest(LeagueRules.ChestOf(name.Trim() == "LARGECHEST")))]);
        }
    }

    /// <summary>Adds the chests for a range of places next to their rows, with their total contents.</summary>
    private static void AddReward(SceneObject page, PlaceReward reward, TokenCurrencyChest[] chests)
    {
        // Places count from 1 and rows from 0, hence the subtraction. The end is capped at place
        // 9, so a range of 4 to 15 ends with the ninth row. As AddRewards passes no range that
        // starts after place 9, the height is at least that of one row.
        float top = TopOf(reward.firstPlace - 1), bottom = TopOf(Math.Min(reward.lastPlace, Rows - 1) - 1) + RowHeight;
        var block = page.AddBox(Sinking(Place.TopLeft(BoardLeft + BoardWidth + 16, top, RewardWidth, bottom - top)),
            Look.Wall, 10).sceneObject;
        block.StackUp(0, new Padding(8)).alignment = new Vector2(0, 0.5f);
        block.AddText(string.Format(Localizer.text("LEAGUE_PLACES"), reward.firstPlace, reward.lastPlace), Lettering.Small,
            Place.AlongTop(0, 0), Look.Soft);
        float size = chests.Length == 1 ? 200 : 100; // a single chest has a high block for itself
        var line = block.AddLine(Place.AlongTop(0, 0), 8);
        foreach (var chest in chests)
        {
            var column = line.AddColumn(Place.Left(0, 0), 0).Share().sceneObject;
            column.AddIcon(Pictures.Of(chest), Place.Top(0, 0, size, size));
            column.AddText(Localizer.textOrOwn(chest.ChestName), Lettering.Small.At(18), Place.AlongTop(0, 0), Look.Soft);
        }
        var sums = block.AddLine(Place.AlongTop(0, 0), 48);
        sums.Get<RowLayout>()!.alignment = new Vector2(0.5f);
        // Cards and coins are summed over all chests of the block, not given for each chest.
        sums.AddTextWithIcon(Icons.Cards.solid, Utils.FormatCount(chests.Sum(static chest => chest.TotalTokenAmount)), Number);
        sums.AddTextWithIcon(Icons.Coin.solid, Utils.FormatCount(chests.Sum(static chest => chest.CoinsAmount)), Number);
    }
}
