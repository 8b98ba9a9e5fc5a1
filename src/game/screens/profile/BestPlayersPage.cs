namespace Grimsquad.Screens;

/// <summary>The best players that the publisher knows of.</summary>
public sealed class BestPlayersPage : ProfilePage
{
    protected override void Lay(SceneObject page)
    {
        var game = GameData.Instance;
        var row = page.AddEntry(Place.AlongTop(0, 84), null, 72, game.getPlayerName(), $"{Localizer.text("RANK")} {game.getPlayerLevel()}", Look.Bone);
        row.AddPortrait(Studio.Photograph(game.getSelectedCharacterId(), 144, 144, Shot.Portrait), Place.Left(6, 0, 72, 72));
        row.AddText("1", Lettering.Title, Place.Right(28, 0), Look.Ink);
        page.AddEntry(Foot, Icons.Trophy.line, 60, Localizer.text("BEST_ALONE"), Localizer.text("BEST_ALONE_HINT"), tint: Look.Soft);
    }
}
