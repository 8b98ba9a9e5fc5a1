/*
 * Builds the publisher's bar on a canvas of its own, and the news panel below it if asked to. Show
 * sets the items from left to right, each at the x that AddItem returned for the one before.
 * LayNews fills the panel from top to bottom at fixed heights, with AddStory for the last two
 * rows. HelpScreen finds this canvas by its name to hide it.
 */
using Grimsquad.Content;
using Grimsquad.Content.City;
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>What comes from the publisher: a few words in the menu's top bar, and below the chosen one what it holds.</summary>
internal static class PublisherBar
{
    private const float Width = 836, Margin = 20;

    public static void Show(bool isOpen)
    {
        Canvas.Create("Publisher", canvas =>
        {
            canvas.AddPlate("Bar", Place.TopRight(352, 30, 544, 64), bar =>
            {
                float x = 6;
                x = AddItem(bar, x, Icons.News, "News", 2, isOpen);
                x = AddItem(bar, x, Icons.Box, "Gift", 1);
                x = AddItem(bar, x, Icons.Receipt, "Orders", 1);
                AddItem(bar, x, Icons.Code, "Code", 0);
            });
            if (isOpen)
                canvas.AddRect("Open", Place.TopRight(MenuPanel.Right + 14, 128, Width, 730), LayNews);
        }, order: 5);
    }

    private static float AddItem(SceneObject bar, float x, Sign sign, string name, int news, bool isOpen = false)
    {
        // The text begins at 52 and 16 stay free after it, which makes 68. Size and weight must be
        // those of the text below, or the width no longer fits the word.
        float width = TextLayout.Measure(name, 22, FontWeight.SemiBold) + 68;
        bar.AddRect(name, Place.Left(x, 0, width, 52), item =>
        {
            if (isOpen)
                item.AddBox(Place.Fill(), Look.Bone, 8);
            item.AddIcon(sign.line, Place.Left(12, 0, 32, 32), isOpen ? Look.Ink : Look.Soft);
            item.AddText(name, new Lettering(22, FontWeight.SemiBold), Place.Left(52, 0), isOpen ? Look.Ink : Look.Bone);
            // A count of 0, as for "Code", gets no badge.
            if (news > 0)
                item.AddBadge(news.ToString(), Place.TopRight(-8, -16));
        });
        return x + width + 6;
    }

    private static void LayNews(SceneObject panel)
    {
        panel.Add<PanelFace>(static face => face.roofHeight = 24); // the word above it is its name
        // What was paid and never came stands first, until it is taken.
        panel.AddEntry(Place.AlongTop(38, 132, Margin, Margin), Pictures.Of(Chests.LargeChest), 112, "We owe you a star pack", "Paid on 3 June, then the line broke.")
            .AddButton("Collect", ButtonKind.Ordinary, Place.Right(16, 0, 156, 72), null, static face => face.size = 24);
        var lead = panel.AddRect("Lead", Place.AlongTop(186, 330, Margin, Margin));
        // Twice the size of its place: the panel's 836 less two margins is 796, by 240 high. With
        // the same proportions, filling the frame doesn't distort it.
        var picture = Studio.Photograph(1592, 480, new Shot(Miniature.Heading, Miniature.Pitch, 34, new Vector3(0, 5, 0)) { reach = 200 }, static harbour =>
        {
            var houses = Miniature.HousesOf(2);
            for (int x = -4; x <= 4; x++)
            {
                for (int z = -4; z <= 4; z++)
                {
                    // Keeps a diagonal band of the 9 by 9 grid: the 39 blocks where x + z lies
                    // from -2 to 2. The lambda reads the loop's own x and z, so it has to run
                    // before they move on.
                    if (Math.Abs(x + z) < 3)
                        harbour.AddChild("Block", block =>
                        {
                            // The 40 keeps the index from going negative: x * 3 + z * 5 falls to
                            // -32 at the grid's corner, and % keeps the sign. An empty list would
                            // make % throw.
                            Miniature.BuildBlock(block, 2, houses[(x * 3 + z * 5 + 40) % houses.Length], x - z > -1);
                            block.transform.localPosition = new Vector3(x, 0, z) * Miniature.BlockSize;
                        });
                }
            }
        }, Atmosphere.Dusk with { vignette = 0, hazeMost = 0 });
        lead.AddRect<Image>("Picture", Place.AlongTop(0, 240), image => (image.sprite, image.keepsShape, image.radius) = (picture, false, 10));
        lead.AddText("The ferry to Brineside runs again", Lettering.Label, Place.TopLeft(4, 268));
        lead.AddText("Twelve new missions, and nobody left to check tickets.", Lettering.Small, Place.TopLeft(4, 306), Look.Soft);
        lead.AddText("Today", Lettering.Small, Place.TopRight(4, 268), Look.Soft);
        AddStory(panel, 534, Studio.Photograph(Core.CharacterIds.CHARACTER_GRENADE_LAUNCHER, 176, 176, Shot.Portrait), "Vesna is back from the hills", "She walks. The dead walk. Guess who walks faster.", "Monday");
        AddStory(panel, 630, MapPictures.Enemy(Core.EnemyIds.ENEMY_ZOMBIE_FOOTBALLER), "Footballers lose their taste for walls", "They now stop before they hit one. Mostly.", "3 June");
    }

    private static void AddStory(SceneObject panel, float y, Sprite picture, string title, string text, string day)
    {
        // The entry gets no picture itself. The portrait of 72 is laid on it, with 6 free above,
        // below and at the left in a row of 84.
        var row = panel.AddEntry(Place.AlongTop(y, 84, Margin, Margin), null, 72, title, text);
        row.AddPortrait(picture, Place.Left(6, 0, 72, 72));
        row.AddText(day, Lettering.Small, Place.Right(20, -16), Look.Soft);
    }
}
