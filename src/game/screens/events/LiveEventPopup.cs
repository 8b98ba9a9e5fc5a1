/*
 * Shows one tournament in two columns: the island, rules and key on the left, the player's
 * standing and the reward table on the right. The tournament has to be set before Lay runs, since
 * the title, the mode and the rewards are derived from it. Lay builds the panel once and calls
 * Refresh, which replaces only the right column and runs again whenever League.changed fires while
 * the popup is enabled. The play button tells the map's tile and then calls the static Play, which
 * puts the film and the connection check before the start of the mission.
 */
using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Details of a tournament: its task, the player's standing, and a run's rewards.</summary>
public sealed class LiveEventPopup : GameScreen
{
    /// <summary>
    /// The right column gets what three margins and the left column leave: 1560 - 760 - 96 = 704.
    /// </summary>
    private const float Width = 1560, Height = 884, Margin = 32, Top = 108, LeftWidth = 760, RightWidth = Width - LeftWidth - 3 * Margin;

    private static readonly Lettering Number = new(26, FontWeight.Bold);

    public Tournament tournament = null!;

    /// <summary>The map's tile from which the popup was opened, if any.</summary>
    public LiveEventTile? tile;

    /// <summary>
    /// The panel stays for the popup's life, while _shown is the right column that each Refresh
    /// destroys and builds anew.
    /// </summary>
    private SceneObject _panel = null!, _shown = null!;

    private static GameData game => GameData.Instance;

    /// <summary>
    /// Empty when the requirement is met. The play button's state and the line under the figures
    /// both depend on that.
    /// </summary>
    private string missing => EventTexts.TellMissing(tournament.tournamentRequirement);

    private TournamentGameMode mode => tournament.gameMode;
    private EventMode kind => EventMode.Of(mode);

    /// <summary>Whether a film comes before playing. Players who have ever paid just play.</summary>
    public static bool IsForFilm(Tournament tournament) =>
        !tournament.isSpecialTournament && tournament.gameMode == League.forFilm && Interstitials.areSeen
        && AdsManager.HasFilm(AdsPos.Ticket);

    /// <summary>
    /// Starts a tournament's mission, after a film if needed. Without a connection the player is asked first, since the
    /// league has to receive the result.
    /// </summary>
    public static void Play(Tournament tournament)
    {
        // Go is handed on as the continuation, so the connection question comes after the film and
        // not before it.
        if (IsForFilm(tournament))
            Interstitials.Play(AdsPos.Ticket, Go);
        else
            Go();

        void Go() => CheckInternetConnection.Hold(() => LiveEventsController.Instance!.PlayLiveEvent(tournament));
    }

    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas) => canvas.AddPopup(EventTexts.NameOf(mode), Width, Height, panel =>
    {
        _panel = panel;
        AddStage(panel);
        Refresh();
        panel.AddButton(Localizer.text("EVENT_PLAY"), ButtonKind.Main, Place.BottomRight(Margin, Margin, RightWidth, 108), () =>
        {
            // Told before Play, so the tile hears of the click ahead of any film or connection
            // question.
            tile?.played?.Invoke();
            Play(tournament);
        }, face => (face.icon, face.size) = (IsForFilm(tournament) ? Icons.Television : Icons.Play, 38))
            .WithKey(Key.Enter, PadButton.South).OnPurpose().SetState(missing == "");
    }, Close);

    protected override void OnEnable()
    {
        base.OnEnable();
        // The event outlives the popup, so OnDisable has to remove this same handler, or a closed
        // popup would still be refreshed.
        League.changed += Refresh;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        League.changed -= Refresh;
    }

    private void Refresh()
    {
        // The first call comes from Lay, when there is no column yet.
        if (_shown.IsAlive())
            SceneObject.Destroy(_shown);
        _shown = _panel.AddColumn(Place.TopRight(Margin, Top, RightWidth), 12, rows =>
        {
            AddStanding(rows);
            rows.AddSection(Localizer.text("EVENT_RUN_GIVES"), 8, AddRewards, Localizer.text("EVENT_HIGHER"));
        }).sceneObject;
    }

    private void AddStage(SceneObject panel)
    {
        var stage = panel.AddBox(Place.TopLeft(Margin, Top, LeftWidth, 572), Color.Hex("1C2030"), 12);
        stage.endColor = Color.Hex("6B5560");
        stage.sceneObject.AddBox(Place.Center(0, 190, 520, 110), Look.Shade.WithAlpha(0.55f), 55).softness = 50;
        // The mode is handed over in the initialiser because the panel needs it to build its
        // scene.
        stage.sceneObject.AddRect<LiveEventRenderPanel>("Island", Place.Center(0, -8, 700, 700), island => island.mode = mode);
        // The callback opens a new popup with the same tournament and tile, as closing destroys
        // this one.
        CharactersPanelHandler.AddLeaderButton(panel, Place.TopLeft(Margin + 16, 592), EventTexts.NameOf(mode), () =>
            Open<LiveEventPopup>(order: 30, popup => (popup.tournament, popup.tile) = (tournament, tile)));
        var column = panel.AddColumn(Place.TopLeft(Margin + 4, Top + 592, LeftWidth - 8), 10).sceneObject;
        column.AddText(Localizer.text(kind.tournamentId), Lettering.Label);
        column.AddText(Localizer.text(kind.tournamentScoreId), Lettering.Body.At(22), color: Look.Soft);
        var facts = Lettering.StrongSmall.At(22);
        var rules = column.AddLine(Place.AlongTop(0, 0), 32);
        rules.AddTextWithIcon(Icons.Clock.solid, Localizer.text(kind.isTimed ? "EVENT_THREE_MINUTES" : "EVENT_TWO_MINUTES"), facts);
        rules.AddTextWithIcon(Icons.Squad.solid, Localizer.text("EVENT_ALONE"), facts);
        var keys = column.AddLine(Place.AlongTop(0, 0), 32);
        // The text's id is made from the key's kind, so a new kind needs its own EVENT_GIVES_
        // text.
        keys.AddTextWithIcon(PriceButtons.IconOf(tournament.keyKind).solid, Localizer.text($"EVENT_GIVES_{tournament.keyKind}"), facts);
        if (EventCalendar.GivesDoubleKeys(mode))
            keys.AddText(Localizer.text("EVENT_DOUBLE"), facts, color: Look.Lamp);
    }

    private void AddStanding(SceneObject rows)
    {
        int best = game.getTournamentHighScore(tournament.tournamentId);
        bool isOut = League.state == League.State.Unreachable;
        // Two figures share the column with a gap of 16 between them: (704 - 16) / 2 = 344 each.
        var (figures, place) = (rows.AddLine(Place.AlongTop(0, 0), 16), Place.Left(0, 0, (RightWidth - 16) / 2, 124));
        figures.AddFigure(place, Localizer.text("EVENT_YOUR_BEST"),
            best < 1 ? "–" : EventTexts.Write(mode, best));
        // A place is shown only after a league run and while the league can be reached; otherwise
        // a dash stands there. The own entry is read only behind this check.
        figures.AddFigure(place, string.Format(Localizer.text("EVENT_ALL_MODES"), EventTexts.NameInLeague(Leagues.Of(League.division))),
            League.hasPlayed && !isOut ? string.Format(Localizer.text("LEAGUE_PLACE"), League.own!.order) : "–");
        // One line has room for one message, so the order is a priority: a missing requirement,
        // then an unreachable league, then the next goal if there is one, and the general text
        // last.
        string line = missing != "" ? string.Format(Localizer.text("EVENT_MISSING"), missing) : isOut ? Localizer.text("LEAGUE_UNREACHABLE")
            : EventTexts.TellNextGoal() is { Length: > 0 } goal ? goal : EventTexts.Moves();
        rows.AddText(line, Lettering.Body.At(22), color: missing != "" ? Look.Lamp : Look.Soft);
    }

    private void AddRewards(SceneObject rows)
    {
        // The level that the best score reaches decides which row is drawn light and carries the
        // player's score.
        int best = game.getTournamentHighScore(tournament.tournamentId), own = EventMode.LevelOf(mode, best);
        int keys = EventCalendar.GivesDoubleKeys(mode) ? 2 : 1;
        // Counts down so that the highest level is at the top. Levels start at 1 but the array at
        // 0, hence level - 1 below.
        for (int level = Leagues.Runs.Length; level > 0; level--)
        {
            var reward = Leagues.Runs[level - 1];
            bool isOwn = level == own;
            var row = rows.AddBox(Place.AlongTop(0, 66), isOwn ? Look.Bone : Look.Tile).sceneObject;
            var ink = isOwn ? Look.Ink : Look.Bone;
            string score = EventTexts.Write(mode, EventMode.ScoreOf(mode, level));
            // A score to reach gets a plus, such as "143+". For a timed mode the lowest level only
            // says that the run was cleared, and the higher ones show their time.
            score = !kind.isTimed ? $"{score}+" : level == 1 ? Localizer.text("EVENT_CLEARED") : score;
            row.LineUp(8, left: 24);
            var cell = row.AddRect("Score", default).Grow();
            // On the player's own row the score moves up by 12 to make room for the second line at
            // 17.
            cell.AddText(score, Number, Place.Left(0, isOwn ? -12 : 0), ink);
            if (isOwn)
                cell.AddText(string.Format(Localizer.text("EVENT_YOU"), EventTexts.Write(mode, best)), Lettering.StrongSmall.At(19),
                    Place.Left(0, 17), Look.SoftInk);
            AddAmount(row, Icons.Trophy, reward.cups, ink, isOwn);
            // Only the keys are multiplied on double days; cups, coins and gems stay as the run
            // gives them.
            AddAmount(row, PriceButtons.IconOf(tournament.keyKind), reward.keys * keys, ink, isOwn);
            AddAmount(row, Icons.Coin, LeagueRules.CoinsOf(reward), ink, isOwn);
            AddAmount(row, Icons.Gem, reward.gems, ink, isOwn);
        }
    }

    /// <summary>Adds an icon with an amount, or an empty space for nothing. On a light row the icon gets a dark background.</summary>
    private static void AddAmount(SceneObject row, IconSet icon, int amount, Color ink, bool isOnBone)
    {
        // The cell is added and grown even for an amount of 0, so that the columns stay aligned
        // from row to row.
        var cell = row.AddRect("Amount", default).Grow();
        if (amount == 0)
            return;
        if (isOnBone)
            cell.AddBox(Place.Left(-4, 0, 42, 46), Look.Wall, 8);
        cell.AddTextWithIcon(icon.solid, Utils.FormatCount(amount), Number, Place.Left(0, 0), ink);
    }
}
