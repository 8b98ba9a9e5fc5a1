/*
 * Puts ten island pictures above ten block pictures on one canvas, for the chosen district or
 * district 0, so that both states of a piece stand one below the other.
 */
using Grimsquad.Content.City;
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>The city pieces that make up the campaign's maps, won and lost.</summary>
internal static class MiniaturesScene
{
    public static void Build() => Canvas.Create("Miniatures", static canvas =>
    {
        canvas.AddBox(Place.Fill(), Color.Hex("31354C"), 0);
        int district = Launch.district ?? 0;
        for (int i = 0; i < 10; i++)
            canvas.AddRect("Island", Place.TopLeft(10 + i % 5 * 380, 10 + i / 5 * 250, 360, 360))
                .Add<Image>(image => image.sprite = MapPictures.Island(district, i % 5, i < 5));
        var houses = Miniature.HousesOf(district);
        // The column picks houses 2, 4, 6, 8 and 10, so the list needs at least eleven entries.
        for (int i = 0; i < 10; i++)
            canvas.AddRect("Block", Place.TopLeft(10 + i % 5 * 380, 520 + i / 5 * 270, 360, 360))
                .Add<Image>(image => image.sprite = MapPictures.Block(district, houses[i % 5 * 2 + 2], i < 5));
    });
}
