using Grimsquad.Events;

namespace Grimsquad.Screens;

/// <summary>The best players that the publisher knows of.</summary>
public sealed class BestPlayersPage : ProfilePage
{
    private const int Most = 5;

    /// <summary>The built-in publisher knows nobody, and a real one may not have answered yet.</summary>
    public static bool isThere => !League.isPractice && League.board.Count > 0;

    protected override void Lay(SceneObject page)
    {
        for (int i = 0; i < Math.Min(Most, League.board.Count); i++)
            AddPlayer(page, i, League.board[i]);
    }

    private static void AddPlayer(SceneObject page, int line, FennickServer.LeaderboardItem player)
    {
        bool isOwn = player == League.own;
        var row = page.AddEntry(Place.AlongTop(line * 92, 84), Icons.Squad.line, 72, player.playername, string.Format(Localizer.text("REWARD_TROPHIES"), player.score),
            isOwn ? Look.Bone : null, isOwn ? Look.Ink : Look.Soft);
        row.AddText(Utils.FormatCount(player.order), Lettering.Title, Place.Right(28, 0), isOwn ? Look.Ink : Look.Bone);
    }
}
