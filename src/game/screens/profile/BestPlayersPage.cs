using Grimsquad.Events;

namespace Grimsquad.Screens;

/// <summary>The best players that the publisher knows of. The built-in one knows nobody, and says so.</summary>
public sealed class BestPlayersPage : ProfilePage
{
    private const int Most = 5;

    protected override void Lay(SceneObject page)
    {
        var game = GameData.Instance;
        if (!League.isPractice && League.board.Count > 0)
        {
            for (int i = 0; i < Math.Min(Most, League.board.Count); i++)
            {
                var player = League.board[i];
                AddPlayer(page, i, player.playername, string.Format(Localizer.text("REWARD_TROPHIES"), player.score), player.order, player == League.own, Icons.Squad.line);
            }
            return;
        }
        var own = AddPlayer(page, 0, game.getPlayerName(), $"{Localizer.text("RANK")} {game.getPlayerLevel()}", 1, isOwn: true);
        own.AddPortrait(Studio.Photograph(game.getSelectedCharacterId(), 144, 144, Shot.Portrait), Place.Left(6, 0, 72, 72));
        page.AddEntry(Foot, Icons.Trophy.line, 60, Localizer.text("BEST_ALONE"), Localizer.text(League.isPractice ? "BEST_ALONE_HINT" : "BEST_UNKNOWN_HINT"), tint: Look.Soft);
    }

    private static SceneObject AddPlayer(SceneObject page, int line, string name, string note, int order, bool isOwn, Sprite? picture = null)
    {
        var row = page.AddEntry(Place.AlongTop(line * 92, 84), picture, 72, name, note, isOwn ? Look.Bone : null, isOwn ? Look.Ink : Look.Soft);
        row.AddText(Utils.FormatCount(order), Lettering.Title, Place.Right(28, 0), isOwn ? Look.Ink : Look.Bone);
        return row;
    }
}
