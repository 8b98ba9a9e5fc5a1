/*
 * Watches a countdown run's score and announces a higher reward level or a beaten best, with a
 * text in the center and a sound. It speaks only while the objective is active and not completed,
 * and only in league events that aren't special tournaments.
 */
using Grimsquad.Events;
using Grimsquad.Presentation;

namespace Grimsquad.Screens;

/// <summary>Announces highlights in modes with a countdown: a reward reached, a new best.</summary>
internal sealed class RunHighlights : Component
{
    private CountdownMode _mode = null!;
    private int _best, _level;

    protected override void Start()
    {
        _mode = (CountdownMode)LiveEventModeController.Instance!.mode!;
        _best = _mode.tournament.isSpecialTournament ? 0 : GameData.Instance.getTournamentHighScore(_mode.tournament.tournamentId);
    }

    protected override void Update()
    {
        if (!_mode.IsObjectiveActive || _mode.IsObjectiveCompleted)
            return;
        int score = _mode.GetScore();
        if (_mode.tournament.isSpecialTournament || _mode.kind.league == null)
            return;
        int level = EventMode.LevelOf(_mode.tournament.gameMode, score);
        // Only a rise counts, so no level is announced twice. A jump from level 1 to 3 announces 3
        // alone.
        if (level > _level)
        {
            _level = level;
            Say(string.Format(Localizer.text("REWARD_REACHED"), EventTexts.CoinsOf(level)), SoundIds.SOUND_RESULTS_PANEL_STAR_1);
        }
        if (_best <= 0 || score <= _best)
            return;
        // Clearing the best makes the check above return from now on, so the record is announced
        // once.
        _best = 0;
        Say(Localizer.text("NEW_BEST"), SoundIds.SOUND_RESULTS_PANEL_STAR_3);
    }

    private static void Say(string text, SoundIds sound)
    {
        LiveEventModeController.Instance!.ShowCenterText(text);
        AudioManager.Instance?.playSound(sound);
    }
}
