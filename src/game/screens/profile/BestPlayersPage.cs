using Grimsquad.Events;

namespace Grimsquad.Screens;

/// <summary>Lists the best players of the league.</summary>
public sealed class BestPlayersPage : ProfilePage
{
    /// <summary>False with the built-in publisher, which has no other players, and until a real one has answered.</summary>
    public static bool isThere => !League.isPractice && League.board.Count > 0;

    protected override void Lay(SceneObject page)
    {
        // Horizontal drags turn the profile's page.
        var list = page.AddScroll<ScrollRectExtended>(Place.Fill(), 8, static rows =>
        {
            foreach (var player in League.board)
                AddPlayer(rows, player);
        });
        list.PreventHorizontalScrolling = true;
        list.HorizontalScrollingSrollRectReference = page.GetInParents<ScrollView>();
    }

    private static void AddPlayer(SceneObject page, FennickServer.LeaderboardItem player)
    {
        bool isOwn = player == League.own;
        string cups = string.Format(Localizer.text("NAME_AND_VALUE"), Localizer.count("CUPS", 2), player.score);
        var row = page.AddEntry(Place.AlongTop(0, 84), Icons.Squad.line, 72, player.playername, cups,
            isOwn ? Look.Bone : null, isOwn ? Look.Ink : Look.Soft);
        row.AddText(Utils.FormatCount(player.order), Lettering.Title, Place.Right(28, 0), isOwn ? Look.Ink : Look.Bone);
    }
}
