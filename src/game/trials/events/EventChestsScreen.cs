/*
 * Draws the screen for the chests that events give. Lay puts two houses side by side and lets a
 * method fill each: AddLeague shows the chests from a league, AddKeyChest the progress of three
 * kinds of keys. Names, counts and sentences are written out here, so a number that stands in
 * several places has to be changed in each of them.
 */
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>The chests of the live events: those that a league gave, and the one that keys of three kinds open.</summary>
internal sealed class EventChestsScreen : GameScreen
{
    private const float Width = 832, Height = 676, Top = 176;

    protected override void Lay(SceneObject canvas)
    {
        canvas.AddRect<Facade>("Facade", Place.Fill(), static wall => (wall.middle, wall.light) = (520, 0.75f));
        canvas.AddText("Event chests", Lettering.Screen, Place.Top(0, 92));
        // Both houses are shifted by half a width plus 20, one to each side. That sets them 872
        // apart, and with 832 of width a gap of 40 remains.
        canvas.AddHouse("League chests", Place.Top(-Width / 2 - 20, Top, Width, Height), AddLeague, note: "2 to open");
        canvas.AddHouse("Key chest", Place.Top(Width / 2 + 20, Top, Width, Height), AddKeyChest, note: "Starts anew in 2 d 14 h");
        canvas.AddButton("Back", ButtonKind.Quiet, Place.BottomLeft(84, 48, 240, 108), Close, static face => face.icon = Icons.Back).WithKey(Key.Escape, PadButton.East);
        canvas.AddButton("Open the large one", ButtonKind.Main, Place.BottomRight(100, 48, 520, 108), null, static face => face.size = 34).WithKey(Key.Enter, PadButton.South);
    }

    private static void AddLeague(SceneObject house)
    {
        (TokenCurrencyChest chest, string name, string count, string from)[] chests = [(Chests.LargeChest, "Large chest", "×1", "For the first three"), (Chests.MediumChest, "Medium chest", "×1", "For the first fifteen")];
        // Tiles start 396 apart and are 372 wide, so 24 lies between them. The second ends at 32 +
        // 396 + 372 = 800, which leaves the same margin of 32 on the right.
        for (int i = 0; i < chests.Length; i++)
        {
            // Both tiles get a circle, but it is shown on the first one alone.
            bool isChosen = i == 0;
            var tile = house.AddReward(Place.TopLeft(32 + i * 396, 88, 372, 448), Pictures.Of(chests[i].chest), chests[i].name, chests[i].from, isChosen ? Look.Face : null);
            tile.AddSelectionCircle(Place.Fill(-10, -10, -10, -10)).Show(isChosen);
            tile.AddTag(chests[i].count, Place.TopRight(16, 16), Look.Bone, 30);
        }
        house.AddText("You were 2nd in Block last week.", Lettering.StrongBody, Place.TopLeft(36, 584));
        house.AddText("They wait as long as you like.", Lettering.Body, Place.TopLeft(36, 626), Look.Soft);
    }

    private static void AddKeyChest(SceneObject house)
    {
        house.AddIcon(Pictures.KeyChest, Place.TopLeft(24, 58, 280, 280));
        house.AddText("Two gold keys to go", Lettering.Title, Place.TopLeft(320, 168));
        house.AddText("Holds 62 cards and 1 200 coins.", Lettering.Body, Place.TopLeft(320, 216), Look.Soft);
        house.AddText("The next one takes 4 keys of each.", Lettering.Body, Place.TopLeft(320, 250), Look.Soft);
        // In the order of the modes from HORDE on. The second kind has 1 of 3, hence the two gold
        // keys to go above.
        int[] owned = [3, 1, 3];
        for (int i = 0; i < owned.Length; i++)
        {
            var tile = house.AddBox(Place.TopLeft(32 + i * 261, 338, 246, 306), Look.Tile, 12).sceneObject;
            tile.AddIcon(Pictures.Key(i), Place.Top(0, 8, 160, 160));
            tile.AddWindows(3, owned[i], Place.Top(0, 176, 188, 26), Look.Well, 7);
            tile.AddText($"{owned[i]} / 3", Lettering.StrongBody, Place.Top(0, 228), owned[i] == 3 ? Look.Lamp : Look.Bone);
            // Counts on the tournaments following each other in the enum from HORDE on. NameOf
            // calls a mode that it doesn't know Parcels home.
            tile.AddText(EventPieces.NameOf(TournamentGameMode.HORDE + i), Lettering.Body.At(22), Place.Top(0, 266), Look.Soft);
        }
    }
}
