using Grimsquad.Content;
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>Opens one chest of each kind. --rank is the player's, and --page N begins with the Nth kind.</summary>
internal static class ChestScene
{
    public static void Build() => Recruit.Bring(Launch.rank ?? 12, static _ =>
    {
        var opening = ChestOpeningPanelHandler.Instance;
        opening.SceneToLoad = Scenes.active.name;
        Open(opening, (Launch.page ?? 1) - 1);
    });

    private static void Open(ChestOpeningPanelHandler opening, int kind)
    {
        opening.ActionAfterAllChestsOpened = () => Open(opening, (kind + 1) % Chests.All.Count);
        opening.ChestsConfigs = [Chests.All[kind]];
        opening.Open();
    }
}
