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
            return string.Format(Localizer.text(kind.isTimed ? "ENDED_CLEARED" : summary.hasFallen ? "ENDED_DOWN" : isStage ? "ENDED_GOAL"
                : "ENDED_TIME"), name, clock);
        }
    }

    public TournamentGameMode mode => summary.mode.tournament.gameMode;
    private EventMode kind => summary.mode.kind;

    public void AddTo(SceneObject rows)
    {
        var tiles = rows.AddTiles("Run", Reports.RowOf(Reports.TileHeight));
        var place = Reports.TileOf(3, Reports.TileHeight);
        var score = tiles.AddFigure(place, Localizer.text(kind.scoreId),
            EventTexts.Write(mode, summary.score, showFraction: !isStage), CompareWithBest(), summary.isNewBest ? Look.Mint : Look.Soft);
        if (summary.isNewBest)
            score.AddTag(Localizer.text("NEW_BEST"), Place.TopRight(14, 14), Look.Lamp, 18);
        if (summary.hasLeague)
        {
            AddLeague(tiles, place);
            AddLevel(tiles, place);
        }
        else if (isStage)
            AddStage(tiles, Reports.TileOf(3, Reports.TileHeight, span: 2));
    }

    /// <summary>Adds the player's kills, how many of them he owes to his most successful gear, and his lowest health.</summary>
    public static void AddFight(SceneObject parent, Place place) => parent.AddLine(place, 30, static line =>
    {
        AddKills(line);
        var (gear, kills) = game.run.data.tally.gearKillsBySource.known.DefaultIfEmpty().MaxBy(static entry => entry.Value);
        if (kills > 0 && VantorSkills.SkillsDictionary.TryGetValue(gear, out var card))
            line.AddSigned(Pictures.Of(card), string.Format(Localizer.text("NAME_AND_VALUE"), card.GetName(), kills), Lettering.Label,
                Place.Left(0, 0));
        line.AddSigned(Icons.Heart.solid, string.Format(Localizer.text("STAR_STATE_LOWEST"),
            MathF.Ceiling(game.run.data.lowestPlayerHealthPercentage * 100)), Lettering.Label, Place.Left(0, 0));
    });

    public static void AddKills(SceneObject line) =>
        line.AddSigned(Icons.Skull.solid, $"{game.run.data.tally.kills}", Lettering.Label, Place.Left(0, 0));

    /// <summary>Adds the progress of the chest that three kinds of keys open.</summary>
    /// <param name="countsNew">Whether the text counts the keys that the run has brought. Until their chest is open, it doesn't.</param>
    /// <returns>The row of the keys that the run has brought, and its value with them.</returns>
    public (WindowRow row, float value)? AddKeys(SceneObject rows, bool countsNew)
    {
        (WindowRow, float)? newKeys = null;
        int missing = 0;
        var plate = rows.AddBox(Reports.RowOf(Reports.PlateHeight), Look.Wall, 12).sceneObject;
        plate.AddText(Localizer.text("LE_CHEST_POPUP_NAME"), Lettering.Label, Place.Left(28, 0, 210));
        for (int i = 0; i < KeyChest.Kinds.Count; i++)
        {
            var kind = KeyChest.Kinds[i];
            int required = KeyChest.Required(kind);
            plate.AddIcon(PriceButtons.SignOf(kind).solid, Place.Left(250 + i * 186, 0, 44, 44));
            if (required <= 0)
                continue;
            int held = game.purse.KeysOf(kind).amount, won = summary.rewards is { } league && league.keyKind == kind ? league.KeyAmount : 0,
                shown = countsNew ? held : held - won;
            var row = plate.AddWindows(required, Math.Min(required, held - won), Place.Left(306 + i * 186, -12, 104, 16), Look.Well);
            plate.AddText($"{shown} / {required}", Lettering.StrongSmall, Place.Left(306 + i * 186, 16),
                shown >= required ? Look.Lamp : Look.Soft);
            missing += Math.Max(0, required - shown);
            if (won > 0)
                newKeys = (row, Math.Min(required, held));
        }
        bool areInReward = !countsNew && summary.rewards is { KeyAmount: > 0 };
        plate.AddText(areInReward ? Localizer.text("KEYS_IN_REWARD") : missing == 0 ? Localizer.text("KEYS_ALL")
            : string.Format(Localizer.text("KEYS_MISSING"), missing),
            Lettering.StrongBody, Place.Right(28, 0, 320), areInReward || missing == 0 ? Look.Lamp : Look.Soft);
        return newKeys;
    }

    /// <summary>Adds the place in the league, or the reason why it is unknown.</summary>
    private void AddLeague(SceneObject tiles, Place place)
    {
        var tile = tiles.AddFigure(place, EventTexts.NameLeague(), "");
        if (summary.isLeagueOut)
        {
            tile.AddParagraph(Localizer.text("RUN_KEPT"), Lettering.StrongSmall, Place.TopLeft(24, 52, place.size.X - 48, 80));
            tile.AddButton(Localizer.text("TRY_AGAIN"), ButtonKind.Ordinary,
                Place.BottomLeft(20, 14, place.size.X - 40, 46), summary.AskLeague,
                static face => (face.icon, face.size) = (Icons.Replay, 21)).WithKey(Key.T);
        }
        else if (summary.rewards == null || League.state == League.State.Asking)
            tile.AddWindows(5, 0, Place.Center(0, 10, 180, 20), Look.Well).isWaiting = true;
        else if (League.own is { } own)
        {
            AddRanked(tile, own.order, Leagues.Squads);
            tile.AddText(string.Format(Localizer.text("RUN_CUPS"), own.score),
                Lettering.StrongBody, Place.TopLeft(24, 156, place.size.X - 48), Look.Soft);
        }
    }

    /// <summary>Adds the completed stage and the next one.</summary>
    private void AddStage(SceneObject tiles, Place place)
    {
        int next = game.Player.specialEventCurrentStage, count = game.GetSpecialEventStagesCount();
        var tile = tiles.AddFigure(place, Localizer.text("STAGE_DONE"), "");
        tile.AddText(next > 1 ? string.Format(Localizer.text("LIVE_EVENT_SUMMARY_PROMOTED"), next, count) : Localizer.text("STAGES_DONE"),
            Lettering.Title, Place.TopLeft(24, 92));
        tile.AddText(string.Format(Localizer.text(kind.stageGoalId), EventTexts.Write(mode, summary.mode.currentSpecialEventGoal)),
            Lettering.Small, Place.TopRight(24, 32), Look.Soft);
        tile.AddWindows(count, next > 1 ? next - 1 : count, Place.AlongBottom(24, 20, 24, 24));
    }

    /// <summary>Adds the run's reward level, and the score for the next one.</summary>
    private void AddLevel(SceneObject tiles, Place place)
    {
        int most = Leagues.Runs.Length;
        if (level == most)
        {
            var top = tiles.AddFigure(place, Localizer.text("REWARD_LEVEL"), "");
            AddRanked(top, level, most);
            top.AddText(Localizer.text("REWARD_LEVEL_TOP"), Lettering.StrongBody, Place.TopLeft(24, 156, place.size.X - 48), Look.Mint);
            return;
        }
        var tile = tiles.AddFigure(place, Localizer.text("REWARD_LEVEL"), $"{level}");
        tile.AddText(string.Format(Localizer.text("REWARD_LEVEL_OF"), most), Lettering.Body, Place.TopLeft(62, 86), Look.Soft);
        int next = EventMode.ScoreOf(mode, level + 1);
        tile.AddText(string.Format(Localizer.text("REWARD_LEVEL_NEXT"), EventTexts.CoinsOf(level + 1), EventTexts.Write(mode, next)),
            Lettering.StrongBody, Place.TopLeft(24, 130, place.size.X - 48));
        tile.AddBar(EventTexts.ShareOf(kind, summary.score, next), Look.Lamp, Place.AlongBottom(20, 16, 24, 24));
    }

    /// <summary>Adds a large number, and out of how many it is.</summary>
    private static void AddRanked(SceneObject tile, int number, int all)
    {
        var text = tile.AddText($"{number}", new Lettering(60, FontWeight.Bold), Place.TopLeft(24, 92));
        text.hasEvenDigits = true;
        tile.AddText(string.Format(Localizer.text("REWARD_LEVEL_OF"), all), Lettering.Body,
            Place.TopLeft(24 + text.preferredWidth + 12, 102), Look.Soft);
    }

    private string CompareWithBest()
    {
        if (summary.previousBest < 1)
            return Localizer.text("BEST_FIRST");
        int more = Math.Abs(summary.score - summary.previousBest);
        string text = Localizer.text(!summary.isNewBest ? "BEST_MISSED" : kind.isTimed ? "BEST_FASTER" : "BEST_MORE");
        return string.Format(text, EventTexts.Write(mode, more, showFraction: !isStage));
    }
}
