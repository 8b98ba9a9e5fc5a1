using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Describes a won run of a live event: its title, and the tiles with its score and what that is worth.</summary>
internal sealed class RunTiles(EventSummary summary)
{
    private static GameData game => GameData.Instance;

    public bool isStage => summary.mode.tournament.isSpecialTournament;

    /// <summary>The run's reward level from the league or, until it answers, by the score.</summary>
    public int level => Math.Clamp(summary.rewards?.xpLevel ?? EventMode.LevelOf(mode, summary.score), 0, Leagues.Runs.Length);

    /// <summary>Whether the run was too short for any reward, and so isn't called a victory.</summary>
    public bool isWorthNothing => summary.hasLeague && level == 0;

    public string title => Localizer.text(isWorthNothing ? "WON_NOTHING" : kind.wonId);

    /// <summary>The event, how the run ended, and its time.</summary>
    public string ending
    {
        get
        {
            var played = summary.mode;
            string name = EventTexts.NameOf(mode), clock = Utils.formatTime(played.getActualTime(), zeroesInFront: true);
            return string.Format(Localizer.text(kind.isTimed ? "ENDED_CLEARED" : summary.hasFallen ? "ENDED_DOWN"
                : isStage || hasGotUp ? "ENDED_GOAL"
                : "ENDED_TIME"), name, clock);
        }
    }

    public TournamentGameMode mode => summary.mode.tournament.gameMode;
    private EventMode kind => summary.mode.kind;

    /// <summary>Whether the player had fallen before, so that he can't be praised for lasting.</summary>
    private static bool hasGotUp => game.run.lowestPlayerHealthPercentage <= 0;

    public void AddTo(SceneObject rows)
    {
        var tiles = rows.AddTiles("Run", ReportParts.RowOf(ReportParts.TileHeight));
        var place = ReportParts.TileOf(3, ReportParts.TileHeight);
        var score = tiles.AddFigure(place, Localizer.text(kind.scoreId),
            EventTexts.Write(mode, summary.score, showFraction: !isStage), CompareWithBest(), summary.isNewBest ? Look.Mint : Look.Soft);
        if (summary.isNewBest && !isStage) // a stage only remembers its own tries
            score.AddTag(Localizer.text("NEW_BEST"), Place.TopRight(14, 14), Look.Lamp, 18).transform.parent!.sceneObject.StandAside();
        if (summary.hasLeague)
        {
            AddLeague(tiles, place);
            AddLevel(tiles, place);
        }
        else if (isStage)
            AddStage(tiles, ReportParts.TileOf(3, ReportParts.TileHeight, span: 2));
        foreach (var tile in tiles.transform)
            tile.sceneObject.Get<ColumnLayout>()!.alignment = Vector2.Zero; // so that all captions stand at the same height
    }

    /// <summary>Adds the player's kills, how many of them he owes to his most successful gear, and his lowest health.</summary>
    public static void AddFight(SceneObject line)
    {
        AddKills(line);
        var (gear, kills) = game.run.tally.gearKillsBySource.known.DefaultIfEmpty().MaxBy(static entry => entry.Value);
        if (kills > 0 && VantorSkills.SkillsDictionary.TryGetValue(gear, out var card))
            line.AddTextWithIcon(Pictures.Of(card), $"{kills}", Lettering.Label);
        line.AddTextWithIcon(Icons.Heart.solid, string.Format(Localizer.text("STAR_STATE_LOWEST"),
            MathF.Ceiling(game.run.lowestPlayerHealthPercentage * 100)), Lettering.Label);
    }

    public static void AddKills(SceneObject line) =>
        line.AddTextWithIcon(Icons.Skull.solid, $"{game.run.tally.kills}", Lettering.Label);

    /// <summary>Adds the progress of the chest that three kinds of keys open.</summary>
    /// <param name="countsNew">Whether the text counts the keys that the run has brought. Until their chest is open, it doesn't.</param>
    /// <returns>The row of the keys that the run has brought, and its value with them.</returns>
    public (WindowRow row, float value)? AddKeys(SceneObject rows, bool countsNew)
    {
        (WindowRow, float)? newKeys = null;
        int missing = 0;
        var plate = rows.AddBox(ReportParts.RowOf(ReportParts.PlateHeight), Look.Wall, 12).sceneObject;
        plate.LineUp(16, left: 28, right: 28);
        plate.AddText(Localizer.text("LE_CHEST_POPUP_NAME"), Lettering.Label);
        foreach (var kind in KeyChest.Kinds)
        {
            int required = KeyChest.Required(kind);
            plate.AddIcon(PriceButtons.IconOf(kind).solid, 44);
            if (required <= 0)
                continue;
            int held = game.purse.KeysOf(kind).amount, won = summary.rewards is { } league && league.keyKind == kind ? league.KeyAmount : 0,
                shown = countsNew ? held : held - won;
            plate.AddColumn(Place.Left(0, 0, 104), 4, column =>
            {
                var row = column.AddWindows(required, Math.Min(required, held - won), Place.AlongTop(0, 16), Look.Well);
                column.AddText($"{shown}/{required}", Lettering.StrongSmall, color: shown >= required ? Look.Lamp : Look.Soft);
                if (won > 0)
                    newKeys = (row, Math.Min(required, held));
            });
            missing += Math.Max(0, required - shown);
        }
        bool areInReward = !countsNew && summary.rewards is { KeyAmount: > 0 };
        plate.AddText(areInReward ? Localizer.text("KEYS_IN_REWARD") : missing == 0 ? EventTexts.TellKeyChests()
            : string.Format(Localizer.text("KEYS_MISSING"), missing), Lettering.StrongBody,
            color: areInReward || missing == 0 ? Look.Lamp : Look.Soft).Grow().align = TextAlign.Right;
        return newKeys;
    }

    /// <summary>Adds the place in the league, or the reason why it is unknown.</summary>
    private void AddLeague(SceneObject tiles, Place place)
    {
        var tile = tiles.AddFigure(place, EventTexts.NameLeague());
        if (summary.isLeagueOut)
        {
            tile.AddParagraph(Localizer.text("RUN_KEPT"), Lettering.StrongSmall);
            tile.AddButton(Localizer.text("TRY_AGAIN"), ButtonKind.Ordinary, Place.AlongTop(0, 46), summary.AskLeague,
                static face => (face.icon, face.size) = (Icons.Replay, 21)).WithKey(Key.T);
        }
        else if (summary.rewards == null || League.state == League.State.Asking)
            tile.AddWindows(5, 0, Place.AlongTop(0, 20), Look.Well).isWaiting = true;
        else if (League.own is { } own)
        {
            AddRanked(tile, own.order, Leagues.Squads);
            string goal = EventTexts.TellNextGoal();
            tile.AddParagraph(goal != "" ? goal : string.Format(Localizer.text("RUN_CUPS"), own.score), Lettering.StrongSmall);
        }
    }

    /// <summary>Adds the completed stage and the next one.</summary>
    private void AddStage(SceneObject tiles, Place place)
    {
        int next = game.Player.specialEventCurrentStage, count = game.GetSpecialEventStagesCount();
        var tile = tiles.AddFigure(place, Localizer.text("STAGE_DONE"));
        tile.AddText(string.Format(Localizer.text(kind.stageGoalId), EventTexts.Write(mode, summary.mode.currentSpecialEventGoal)),
            Lettering.Small, color: Look.Soft);
        tile.AddText(next > 1 ? string.Format(Localizer.text("LIVE_EVENT_SUMMARY_PROMOTED"), next, count) : Localizer.text("STAGES_DONE"),
            Lettering.Title);
        tile.AddWindows(count, next > 1 ? next - 1 : count, Place.AlongTop(0, 20));
    }

    /// <summary>Adds the run's reward level, and the score for the next one.</summary>
    private void AddLevel(SceneObject tiles, Place place)
    {
        int most = Leagues.Runs.Length;
        var tile = tiles.AddFigure(place, Localizer.text("REWARD_LEVEL"));
        AddRanked(tile, level, most);
        if (level == most)
        {
            tile.AddText(Localizer.text("REWARD_LEVEL_TOP"), Lettering.StrongBody, color: Look.Mint);
            return;
        }
        int next = EventMode.ScoreOf(mode, level + 1);
        tile.AddText(string.Format(Localizer.text("REWARD_LEVEL_NEXT"), EventTexts.CoinsOf(level + 1), EventTexts.Write(mode, next)),
            Lettering.StrongBody);
        tile.AddBar(EventTexts.ShareOf(kind, summary.score, next), Look.Lamp, Place.AlongTop(0, 16));
    }

    /// <summary>Adds a large number, and out of how many it is.</summary>
    private static void AddRanked(SceneObject tile, int number, int all) => tile.AddLine(Place.AlongTop(0, 0), 12, line =>
    {
        line.AddText($"{number}", new Lettering(60, FontWeight.Bold)).hasEvenDigits = true;
        line.AddText(string.Format(Localizer.text("REWARD_LEVEL_OF"), all), Lettering.Body, color: Look.Soft).Grow();
    });

    private string CompareWithBest()
    {
        if (summary.previousBest < 1)
            return isStage ? "" : Localizer.text("BEST_FIRST");
        int more = Math.Abs(summary.score - summary.previousBest);
        string text = Localizer.text(!summary.isNewBest ? "BEST_MISSED" : kind.isTimed ? "BEST_FASTER" : "BEST_MORE");
        return string.Format(text, EventTexts.Write(mode, more, showFraction: !isStage));
    }
}
