using Grimsquad.Content;
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>Opens one chest of each kind, for a player of the rank that the seed says. A count leaves out that many kinds.</summary>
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
