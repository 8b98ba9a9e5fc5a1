using Grimsquad.Missions;

namespace Grimsquad.Screens;

/// <summary>Stops the mission while it is open.</summary>
public sealed class PauseScreenHandler : GameScreen
{
    private const float Width = 440;

    public bool isPaused => isOpen;

    /// <summary>Opens or closes it. There is nothing to pause once the mission is over.</summary>
    public void togglePause()
    {
        var level = LevelController.Instance!;
        if (isPaused)
        {
            sceneObject.SetActive(false);
            level.resumeGame();
        }
        else if (level.gameRunning)
        {
            Open();
            level.pauseGame();
        }
    }

    public override void Close()
    {
        if (isPaused)
            togglePause();
    }

    /// <summary>Gives the mission up. Where there is no menu yet, that ends the game.</summary>
    public static void Quit()
    {
        Time.scale = 1;
        if (GameData.Instance.getStartingSceneName() == SceneNames.Menu)
            GameData.Instance.exitToMenu();
        else
            Utils.ForceQuit();
    }

    protected override void Lay(SceneObject canvas) => canvas.AddPopup(Localizer.text("PAUSED"), Width + 80, 336 + SoundSliders.Height, panel =>
    {
        panel.AddButton(Localizer.text("RESUME"), ButtonKind.Main, Place.Top(0, 116, Width, 80), Close).WithKey(Key.Enter, PadButton.South);
        panel.AddButton(Localizer.text("QUIT"), ButtonKind.Ordinary, Place.Top(0, 212, Width, 72), Quit);
        panel.AddSoundSliders(Place.Top(0, 304, Width, SoundSliders.Height));
    }, close: Close);
}
