/*
 * Puts a column of buttons beside the pause screen, each of which sends a command line to the
 * console. AddTo makes the box and adds this component, whose Awake fills it; the public methods
 * build the lines and pass them to Run.
 */
namespace Grimsquad.Devtools;

/// <summary>
/// Buttons for developers beside the pause screen: they win or lose the mission, and advance the player. Each runs a console command.
/// </summary>
public sealed class DebugCanvasHandler : Component
{
    private const int Levels = 5, Coins = 1000;
    private const float Width = 300, Height = 60, Gap = 8, Margin = 16;

    /// <summary>
    /// The 6 must equal the number of buttons in Awake: six of 60 with five gaps of 8 and two
    /// margins of 16 make a height of 432.
    /// </summary>
    public static void AddTo(SceneObject pauseScreen) =>
        pauseScreen.AddBox(Place.Left(24, 0, Width + 2 * Margin, 6 * (Height + Gap) - Gap + 2 * Margin), Look.Wall, 12)
            .sceneObject.Add<DebugCanvasHandler>();

    public void completeMissions() => Run("completeMission");

    /// <summary>
    /// The words are spelled out because C# would format a bool as True or False, with a capital.
    /// </summary>
    public void debugEndGame(bool success) => Run($"debugEndGameCmd {(success ? "true" : "false")}");

    public void levelUp() => Run("levelUp");

    public void addCoins(int value) => Run($"addCoinsCmd {value}");

    public void unlockLevels(int levels) => Run($"unlockLevelsCmd {levels}");

    public void resetProgress() => Run("resetProgress");

    protected override void Awake()
    {
        float y = Margin;
        foreach (var (name, act) in ((string, Action)[])
        [
            ("Win", completeMissions), ("Lose", () => debugEndGame(false)),
            ("Level up", levelUp), ($"{Coins} coins", () => addCoins(Coins)),
            ($"Win {Levels} missions", () => unlockLevels(Levels)), ("Begin anew", resetProgress),
        ])
        {
            sceneObject.AddButton(name, ButtonKind.Ordinary, Place.TopLeft(Margin, y, Width, Height), act,
                static face => face.size = 22).takesFocus = false;
            y += Height + Gap;
        }
    }

    /// <summary>
    /// Without a console instance, a press does nothing.
    /// </summary>
    private static void Run(string line) => KxConsole.Instance?.Run(line);
}
