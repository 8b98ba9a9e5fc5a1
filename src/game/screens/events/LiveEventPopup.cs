using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Details of a tournament: its task, the player's standing, and a run's rewards.</summary>
public sealed class LiveEventPopup : GameScreen
{
    private const float Width = 1560, Height = 884, Margin = 32, Top = 108, LeftWidth = 760, RightWidth = Width - LeftWidth - 3 * Margin;

    /// <summary>The heights of the rows on the right, and the gap between them.</summary>
    private const float FiguresHeight = 124, NoteHeight = 44, CaptionHeight = 50, RewardHeight = 66, Gap = 8;

    private static readonly Lettering Number = new(26, FontWeight.Bold);

    public Tournament tournament = null!;

    /// <summary>The map's tile from which the popup was opened, if any.</summary>
    public LiveEventTile? tile;

    private SceneObject _panel = null!, _shown = null!;

    private static GameData game => GameData.Instance;

    private string missing => EventTexts.TellMissing(tournament.tournamentRequirement);

    private TournamentGameMode mode => tournament.gameMode;
    private EventMode kind => EventMode.Of(mode);

    /// <summary>Whether a film has to be watched before playing. Players who have switched films off just play.</summary>
    public static bool IsForFilm(Tournament tournament) =>
        !tournament.isSpecialTournament && tournament.gameMode == League.forFilm && game.lessons.areBasicsDone
        && AdsManager.HasFilm(AdsPos.Ticket);

    /// <summary>
    /// Starts a tournament's mission, after a film if needed. Without a connection the player is asked first, since the
    /// league has to receive the result.
    /// </summary>
    public static void Play(Tournament tournament)
    {
        if (IsForFilm(tournament))
            AdsManager.inst.PlayAds(AdsPos.Ticket, Go);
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
        panel.AddButton(Localizer.text("BOARDS"), ButtonKind.Ordinary, Place.BottomRight(Margin + 424, Margin, RightWidth - 424, 108),
            () => TournamentBoardScreen.Show(mode), static face => face.icon = Icons.Trophy).WithKey(Key.L, PadButton.North);
        panel.AddButton(Localizer.text("EVENT_PLAY"), ButtonKind.Main, Place.BottomRight(Margin, Margin, 408, 108), () =>
        {
            tile?.played?.Invoke();
            Play(tournament);
        }, face => (face.icon, face.size) = (IsForFilm(tournament) ? Icons.Television : Icons.Play, 38))
            .WithKey(Key.Enter, PadButton.South).SetState(missing == "");
    }, Close);

    protected override void OnEnable()
    {
        base.OnEnable();
        League.changed += Refresh;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        League.changed -= Refresh;
    }

    private void Refresh()
    {
        if (_shown.IsAlive())
            SceneObject.Destroy(_shown);
        _shown = _panel.AddColumn(Place.TopRight(Margin, Top, RightWidth, 0), Gap, rows =>
        {
            AddStanding(rows);
            AddRewards(rows);
        }).sceneObject;
    }

    private void AddStage(SceneObject panel)
    {
        var stage = panel.AddBox(Place.TopLeft(Margin, Top, LeftWidth, 572), Color.Hex("1C2030"), 12);
        stage.endColor = Color.Hex("6B5560");
        stage.sceneObject.AddBox(Place.Center(0, 190, 520, 110), Look.Shade.WithAlpha(0.55f), 55).softness = 50;
        stage.sceneObject.AddRect<LiveEventRenderPanel>("Island", Place.Center(0, -8, 700, 700), island => island.mode = mode);
        AddFirstPrize(panel);
        if (tile != null) // elsewhere, the squad would open behind the screen that led here
            CharactersPanelHandler.AddWayHere(panel, Place.TopLeft(Margin + 16, 592), this, () =>
                Open<LiveEventPopup>(order: 30, popup => (popup.tournament, popup.tile) = (tournament, tile)));
        panel.AddText(Localizer.text(kind.tournamentId), Lettering.Label, Place.TopLeft(Margin + 4, 722, LeftWidth - 8));
        panel.AddText(Localizer.text(kind.tournamentScoreId), Lettering.Body.At(22),
            Place.TopLeft(Margin + 4, 764, LeftWidth - 8), Look.Soft);
        panel.AddLine(Place.TopLeft(Margin, 822), 32, line =>
        {
            line.AddSigned(Icons.Clock.solid, Localizer.text(kind.isTimed ? "EVENT_THREE_MINUTES" : "EVENT_TWO_MINUTES"),
                Lettering.StrongSmall.At(22), Place.Left(0, 0));
            line.AddSigned(PriceButtons.SignOf(tournament.keyKind).solid, Localizer.text($"EVENT_GIVES_{tournament.keyKind}"),
                Lettering.StrongSmall.At(22), Place.Left(0, 0));
            if (EventCalendar.GivesDoubleKeys(mode))
                line.AddText(Localizer.text("EVENT_DOUBLE"), Lettering.StrongSmall.At(22), Place.Left(0, 0), Look.Lamp);
        });
    }

    /// <summary>Adds the chest for the day's first place, or else the week's. A click shows its contents.</summary>
    private void AddFirstPrize(SceneObject panel)
    {
        var ofDay = FindFirstPrize(isOfWeek: false);
        if ((ofDay ?? FindFirstPrize(isOfWeek: true)) is not { } chest)
            return;
        var prize = panel.AddRect("FirstPrize", Place.TopLeft(Margin + LeftWidth - 196, 508, 180, 156), window =>
        {
            window.AddIcon(Pictures.Of(chest), Place.Top(0, -14, 140, 140));
            window.AddText(Localizer.text(ofDay != null ? "EVENT_FIRST_OF_DAY" : "EVENT_FIRST_PRIZE"), Lettering.StrongSmall,
                Place.Bottom(0, 22, 172)).align = TextAlign.Center;
        });
        ShopPieces.MakeDoor(prize, () => ChestContentPopupHandler.Show(chest));
    }

    private TokenCurrencyChest? FindFirstPrize(bool isOfWeek)
    {
        var first = new TournamentBoard(mode, isOfWeek)
            .Rewards(League.division, TournamentBoard.SpanOf(isOfWeek, Utils.getSystemTimestamp()))
            .FirstOrDefault();
        return CustomReward.ToRewards(first.text ?? "").OfType<PlayerRewardChest>().FirstOrDefault()?.Chest;
    }

    private void AddStanding(SceneObject rows)
    {
        const float Half = (RightWidth - 16) / 2;
        var figures = rows.AddRect("Figures", Place.AlongTop(0, FiguresHeight));
        int best = game.getTournamentHighScore(tournament.tournamentId);
        figures.AddFigure(Place.TopLeft(0, 0, Half, FiguresHeight), Localizer.text("EVENT_YOUR_BEST"),
            best < 1 ? EventTexts.WriteWaves(mode) ?? "–" : EventTexts.Write(mode, best));
        bool isOut = League.state == League.State.Unreachable;
        figures.AddFigure(Place.TopRight(0, 0, Half, FiguresHeight),
            string.Format(Localizer.text("EVENT_ALL_MODES"), EventTexts.NameOf(Leagues.Of(League.division))),
            League.hasPlayed && !isOut ? string.Format(Localizer.text("LEAGUE_PLACE"), League.own!.order) : "–");
        string line = missing != "" ? string.Format(Localizer.text("EVENT_MISSING"), missing) : isOut ? Localizer.text("LEAGUE_UNREACHABLE")
            : EventTexts.Moves();
        rows.AddRect("Note", Place.AlongTop(0, NoteHeight)).AddText(line, Lettering.Body.At(22), Place.Left(4, 0, RightWidth - 8),
            missing != "" ? Look.Lamp : Look.Soft);
    }

    private void AddRewards(SceneObject rows)
    {
        var caption = rows.AddRect("Caption", Place.AlongTop(0, CaptionHeight));
        caption.AddText(Localizer.text("EVENT_RUN_GIVES"), Lettering.Label, Place.Left(4, 0));
        caption.AddText(Localizer.text("EVENT_HIGHER"), Lettering.Body.At(22), Place.Right(4, 0), Look.Soft);
        int best = game.getTournamentHighScore(tournament.tournamentId), own = EventMode.LevelOf(mode, best);
        int keys = EventCalendar.GivesDoubleKeys(mode) ? 2 : 1;
        for (int level = Leagues.Runs.Length; level > 0; level--)
        {
            var reward = Leagues.Runs[level - 1];
            bool isOwn = level == own;
            var row = rows.AddBox(Place.AlongTop(0, RewardHeight), isOwn ? Look.Bone : Look.Tile).sceneObject;
            var ink = isOwn ? Look.Ink : Look.Bone;
            string score = EventTexts.Write(mode, EventMode.ScoreOf(mode, level));
            score = !kind.isTimed ? $"{score}+" : level == 1 ? Localizer.text("EVENT_CLEARED") : score;
            row.AddText(score, Number, Place.Left(24, isOwn ? -12 : 0), ink);
            if (isOwn)
                row.AddText(string.Format(Localizer.text("EVENT_YOU"), EventTexts.Write(mode, best)), Lettering.StrongSmall.At(19),
                    Place.Left(24, 17), Look.SoftInk);
            AddAmount(row, Icons.Trophy, reward.cups, 172, ink, isOwn);
            AddAmount(row, PriceButtons.SignOf(tournament.keyKind), reward.keys * keys, 304, ink, isOwn);
            AddAmount(row, Icons.Coin, LeagueRules.CoinsIn(reward.coins, League.division), 422, ink, isOwn);
            if (reward.gems > 0)
                AddAmount(row, Icons.Gem, reward.gems, 574, ink, isOwn);
        }
    }

    /// <summary>Adds an icon with an amount. On a light row the icon gets a dark background.</summary>
    private static void AddAmount(SceneObject row, Sign sign, int amount, float x, Color ink, bool isOnBone)
    {
        if (isOnBone)
            row.AddBox(Place.Left(x - 4, 0, 42, 46), Look.Wall, 8);
        row.AddSigned(sign.solid, Utils.FormatCount(amount), Number, Place.Left(x, 0), ink);
    }
}
