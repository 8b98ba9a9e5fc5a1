using Grimsquad.Content;

namespace Grimsquad.Trials;

/// <summary>Somebody to show a menu's screens to: of a rank, and past his first lessons.</summary>
internal sealed class Recruit : Component
{
    private int _rank;
    private Action<GameData> _then = null!;

    /// <summary>Calls back as soon as there is a player.</summary>
    public static void Bring(int rank, Action<GameData> then)
    {
        if (GameData.Instance == null!)
        {
            Tables.Create();
            _ = new SceneObject("GameData", static state => state.Add<GameData>());
        }
        _ = new SceneObject("Recruit", waiting => waiting.Add<Recruit>(recruit => (recruit._rank, recruit._then) = (rank, then)));
    }

    protected override void Update()
    {
        var game = GameData.Instance;
        if (game.Player == null!)
            return;
        SceneObject.Destroy(sceneObject);
        game.skipBasicTutorial();
        game.setPlayerLevelDebug(_rank);
        game.setPlayerProgressionClaimedLevelNumber(_rank);
        _then(game);
    }
}
