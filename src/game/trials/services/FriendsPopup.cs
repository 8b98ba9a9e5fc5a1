/*
 * Shows the friends page of the profile popup: rewards for invited friends, three friends, and the
 * player's own code to pass on. Lay borrows the size, the left edge and the player's column from
 * ProfilePopup, so the page fits that popup, and then adds the tabs, LayRewards, a row from
 * AddFriend for each friend, and the code drawn by CodeWindows.
 */
using Grimsquad.Content;
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>Friends who were invited, and what one gets for them.</summary>
internal sealed class FriendsPopup : GameScreen
{
    private const float Left = ProfilePopup.Left, Width = ProfilePopup.Width - Left - 32;
    private const int Joined = 2;

    protected override void Lay(SceneObject canvas) => canvas.AddPopup("Profile", ProfilePopup.Width, ProfilePopup.Height, static panel =>
    {
        ProfilePopup.LayPlayer(panel);
        // Tabs count from 0, so 1 is "Friends", the page shown here.
        panel.AddTabs(Place.TopLeft(Left, 108, 700, 56), "Achievements", "Friends", "Best players").selected = 1;
        panel.AddText("Signed in", Lettering.StrongBody, Place.TopRight(32, 136), Look.Soft);
        panel.AddBox(Place.TopRight(152, 128, 16, 16), Look.Mint, 8);
        LayRewards(panel);
        AddFriend(panel, 0, CharacterIds.CHARACTER_FLAMETHROWER, "Ada Quill", "Rank 9, in Old Town", 3);
        AddFriend(panel, 1, CharacterIds.CHARACTER_SHOTGUN, "Tomas Reed", "Rank 5, last here yesterday", 3);
        AddFriend(panel, 2, CharacterIds.CHARACTER_SANTA, "Mila Okafor", "Joined today", 2);
        var plate = panel.AddBox(Place.BottomLeft(Left, 32, 680, 128), Look.Tile, 12).sceneObject;
        plate.AddText("Your code", Lettering.StrongBody, Place.TopLeft(24, 34));
        plate.AddText("Friends enter it under Gift code", Lettering.Small, Place.TopRight(24, 34), Look.Soft);
        // Eight windows for eight characters, and least at 0, as a finished code has no windows
        // still to be filled.
        plate.AddRect<CodeWindows>("Code", Place.AlongBottom(16, 56, 24, 24), static code => (code.text, code.count, code.least) = ("JUNO4K7P", 8, 0));
        panel.AddButton("Copy", ButtonKind.Main, Place.BottomRight(32, 32, 288, 128), null, static face => (face.icon, face.size) = (Icons.Copy, 34)).WithKey(Key.Enter, PadButton.South);
    }, Close);

    private static void LayRewards(SceneObject panel)
    {
        (Sprite picture, string name)[] rewards =
        [
            (Pictures.Gems, "20 gems"), (Pictures.Of(Chests.SmallChest), "Small chest"), (Pictures.Of(VantorSkills.Decoy), "Decoy"),
            (Pictures.Gems, "60 gems"), (Pictures.Of(Chests.LargeChest), "Large chest"),
        ];
        for (int i = 0; i < rewards.Length; i++)
        {
            // The first reward is taken and the second ready, which fits the two friends below who
            // count.
            bool isTaken = i == 0, isReady = i == 1;
            // The reward at index i needs i + 1 friends, so the last asks for 5. The ready one has
            // no note, because its button stands there: 52 high and 8 from the bottom, within the
            // foot of 62.
            string note = isTaken ? "Taken" : isReady ? "" : i == 2 ? "3 friends" : $"{i + 1} friends";
            var tile = panel.AddReward(Place.TopLeft(Left + i * 198.4f, 180, 190, 208), rewards[i].picture, rewards[i].name, note, isTaken ? Look.Wall : null, Color.White.WithAlpha(isTaken ? 0.4f : 1), foot: 62);
            if (isTaken)
                tile.AddBox(Place.Fill(), Look.Tile).outline = 2;
            if (isReady)
                tile.AddButton("Take", ButtonKind.Ordinary, Place.AlongBottom(8, 52, 8, 8), null, static face => face.size = 22);
        }
    }

    /// <summary>
    /// The rank here is how many of three windows are lit, and 3 means that the friend counts. It
    /// is apart from the rank in the text: Ada is at rank 9 there but passes 3.
    /// </summary>
    private static void AddFriend(SceneObject panel, int line, CharacterIds who, string name, string about, int rank)
    {
        var row = panel.AddEntry(Place.TopLeft(Left, 404 + line * 92, Width, 84), null, 72, name, about);
        // Photographed at twice its size on the page. In a row of 84, a portrait of 72 leaves 6
        // above and below, the same as at its left.
        row.AddPortrait(Studio.Photograph(who, 144, 144, Shot.Portrait), Place.Left(6, 0, 72, 72));
        row.AddWindows(3, rank, Place.Right(24, 0, 150, 24), Look.Well, 6);
        row.AddText(rank < 3 ? "Counts from rank 3" : "Counts", Lettering.StrongSmall, Place.Right(196, 0), rank < 3 ? Look.Soft : Look.Bone);
    }
}
