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
        opening.ActionAfterAllChestsOpened = () => Open(opening);
        Open(opening);
    });

    private static void Open(ChestOpeningPanelHandler opening)
    {
        opening.ChestsConfigs = [.. Chests.All.Skip((Launch.page ?? 1) - 1)];
        opening.Open();
    }
}
