using Grimsquad.Presentation;

namespace Grimsquad.Missions;

/// <summary>Shows how the mission went, and adds its experience to the profile.</summary>
public sealed class ResultsScreenHandler : Component
{
    /// <summary>Lies over the mission; built when it is over.</summary>
    public Action<MissionSummary> show = null!;

    /// <summary>What was shown, once the mission is over.</summary>
    public MissionSummary? summary { get; private set; }

    public void showResults(bool success)
    {
        var game = GameData.Instance;
        float seconds = game.getSessionLength();
        LevelController.Instance!.endGameEvents();
        int xp = success ? game.getSessionEnemyXp() + game.getSessionMandatoryObjectivesXp() + game.getSessionOptionalObjectivesXp() : 0;
        summary = new MissionSummary(success, game.getSessionLevel() + 1, game.getSessionKillCount(), seconds, xp, game.getPlayerLevel(), game.getPlayerXp());
        game.addXp(xp);
        game.savePlayerData(isSync: true);
        HideDisplays();
        AudioManager.Instance?.playMusic(success ? SoundIds.MUSIC_VICTORY_JINGLE : SoundIds.MUSIC_FAIL_JINGLE);
        show(summary);
    }

    /// <summary>What was shown of the mission would only be in the way.</summary>
    private void HideDisplays()
    {
        List<Canvas> canvases = [];
        Scenes.FindAll(canvases);
        foreach (var canvas in canvases)
        {
            if (canvas.order < Get<Canvas>()!.order)
                canvas.sceneObject.SetActive(false);
        }
    }
}

/// <summary>How a mission went.</summary>
/// <param name="rank">Before the experience.</param>
public sealed record MissionSummary(bool isWon, int number, int kills, float seconds, int experience, int rank, int rankExperience);
