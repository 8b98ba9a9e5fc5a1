using Grimsquad.Content;
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>Opens one chest of each kind. The seed is the player's rank, and the count is the number of kinds to skip.</summary>
internal static class ChestScene
{
    public static void Build() => Recruit.Bring(Launch.seed ?? 12, static _ =>
    {
        var opening = ChestOpeningPanelHandler.Instance;
        opening.SceneToLoad = Scenes.active.name;
        opening.ActionAfterAllChestsOpened = () => Open(opening);
        Open(opening);
    });

    private static void Open(ChestOpeningPanelHandler opening)
    {
        opening.ChestsConfigs = [.. Chests.All.Skip(Launch.count ?? 0)];
        opening.Open();
    }
}
