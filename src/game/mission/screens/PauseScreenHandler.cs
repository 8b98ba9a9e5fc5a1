using Grimsquad.UI;

namespace Grimsquad.Missions;

/// <summary>Stops the mission while its popup is open.</summary>
public sealed class PauseScreenHandler : Component
{
    public Popup popup = null!;

    public bool isPaused { get; private set; }

    /// <summary>Opens or closes it. There is nothing to pause once the mission is over.</summary>
    public void togglePause()
    {
        var level = LevelController.Instance!;
        if (!isPaused && !level.gameRunning)
            return;
        isPaused = !isPaused;
        popup.sceneObject.SetActive(isPaused);
        if (isPaused)
            level.pauseGame();
        else
            level.resumeGame();
    }

    /// <summary>Gives the mission up. Where there is no menu yet, that ends the game.</summary>
    public void Quit()
    {
        Time.scale = 1;
        if (GameData.Instance.getStartingSceneName() == "MainMenu")
            GameData.Instance.exitToMenu();
        else
            Utils.ForceQuit();
    }
}
