/*
 * Lays out the menu page of the live events. Lay adds the head and the buttons, then four islands
 * with their labels, and at the bottom the league's chests and the key chest. AddSpecial and
 * AddTournament both draw their picture through AddIsland and hang a house with the details on its
 * lower part. An event's position is the centre of its island, from which the places of picture
 * and label are derived.
 */
using Grimsquad.Content;
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>All events that run: the month's special one, the three tournaments, and the chests that they fill.</summary>
internal sealed class EventsPage : MenuPanel
{
    private const float LabelWidth = 304;

    public override string nameId => "LIVE_EVENTS";
    public override Sign sign => Icons.Trophy;
    public override bool hasTown => true;

    public override int CountNews() => 2;

    protected override void Lay(SceneObject panel)
    {
        panel.AddHead("Live events", "12th in Quarter. Settled in 2 d 14 h");
        // Ends 272 from its right offset; the next button starts at 288, which leaves 16 between
        // them.
        panel.AddButton("League", ButtonKind.Ordinary, Place.TopRight(Right, 142, 272, 72), null, static face => (face.icon, face.size) = (Icons.Trophy, 26)).WithKey(Key.L, PadButton.North);
        panel.AddButton("How it works", ButtonKind.Quiet, Place.TopRight(Right + 288, 142, 240, 72), null, static face => (face.icon, face.size) = (Icons.Info, 24));

        AddSpecial(panel, 462, 528, 540);
        // The chosen one gets a bright label, and the main button below names it. Both have to
        // change together.
        AddTournament(panel, TournamentGameMode.HORDE, 930, 474, 430, "Best 2:42", isChosen: true);
        AddTournament(panel, TournamentGameMode.KILLING_FEAST, 1302, 600, 370, "Best 143", givesDouble: true);
        AddTournament(panel, TournamentGameMode.CHALLENGE_RUSH, 1676, 480, 370, "Not played yet");

        AddLeagueChests(panel);
        AddKeyChest(panel);
        panel.AddButton("Play Horde", ButtonKind.Main, Place.BottomRight(Right, Bottom, 440, 128), null, static face => (face.icon, face.size) = (Icons.Play, 38)).WithKey(Key.Enter, PadButton.South);
    }

    /// <summary>
    /// The label is 420 wide, so x - 210 centres it. It begins a third of the size below the
    /// centre: 178 for 540, where the island reaches 270, so the two overlap by about 92.
    /// </summary>
    private static void AddSpecial(SceneObject panel, float x, float y, float size)
    {
        AddIsland(panel, TournamentGameMode.GATHER_PRESENTS, x, y, size);
        panel.AddHouse("Parcels home", Sinking(Place.TopLeft(x - 210, y + size * 0.33f, 420, 146)), static house =>
        {
            house.AddText("Stage 3 of 5", Lettering.StrongBody, Place.TopLeft(20, 86));
            // Two of five are lit, because the third stage is still being played.
            house.AddWindows(5, 2, Place.TopLeft(20, 110, 190, 18), Look.Unlit);
            house.AddIcon(Pictures.Of(VantorSkills.CharacterSanta), Place.TopRight(14, 58, 84, 84));
            house.AddText("To win", Lettering.Small, Place.TopRight(106, 86), Look.Soft);
            house.AddText("Nadia", Lettering.StrongBody, Place.TopRight(106, 116));
        }, Look.Rarities[2], "Until 30 December");
    }

    /// <summary>
    /// Takes one of the three tournaments, since the mode picks the key by its distance from HORDE
    /// and there are three keys. The presents go through AddSpecial instead.
    /// </summary>
    private static void AddTournament(SceneObject panel, TournamentGameMode mode, float x, float y, float size, string best, bool isChosen = false, bool givesDouble = false)
    {
        AddIsland(panel, mode, x, y, size);
        panel.AddHouse(EventPieces.NameOf(mode), Sinking(Place.TopLeft(x - LabelWidth / 2, y + size * 0.33f, LabelWidth, 116)), house =>
        {
            house.AddText(best, Lettering.Body.At(22), Place.TopLeft(20, 86), Look.Soft);
            // The key reaches 12 + 42 = 54 in from the right, so at 62 the text keeps 8 away from
            // it.
            if (givesDouble)
                house.AddText("Today ×2", Lettering.StrongSmall, Place.TopRight(62, 86));
            house.AddIcon(EventPieces.Keys[mode - TournamentGameMode.HORDE].solid, Place.TopRight(12, 65, 42, 42));
        }, isChosen ? Look.Bone : null);
    }

    /// <summary>
    /// Turns a centre into the upper left corner: 930, 474 with a size of 430 starts at 715, 259.
    /// </summary>
    private static void AddIsland(SceneObject panel, TournamentGameMode mode, float x, float y, float size) =>
        panel.AddIcon(Pictures.Of(mode), Sinking(Place.TopLeft(x - size / 2, y - size / 2, size, size)));

    /// <summary>
    /// Names the same two chests that EventChestsScreen shows.
    /// </summary>
    private static void AddLeagueChests(SceneObject panel) =>
        panel.AddEntry(Place.BottomLeft(Left, Bottom, 590, 128), Pictures.Of(Chests.MediumChest), 124, "League chests", "1 large and 1 medium wait", Look.Wall)
            .AddButton("Open", ButtonKind.Ordinary, Place.Right(20, 0, 124, 72));

    private static void AddKeyChest(SceneObject panel)
    {
        // 606 is the 590 of the league's entry plus a gap of 16.
        var plate = panel.AddEntry(Place.BottomLeft(Left + 606, Bottom, 622, 128), Pictures.KeyChest, 124, "Key chest", "", Look.Wall);
        plate.AddText("2 to go", Lettering.Body.At(22), Place.TopRight(28, 44), Look.Soft);
        (string count, bool isFull)[] keys = [("3 / 3", true), ("1 / 3", false), ("3 / 3", true)];
        // In the order of EventPieces.Keys. The two to go are what the second kind lacks, and full
        // kinds are lit.
        for (int i = 0; i < keys.Length; i++)
        {
            plate.AddSigned(EventPieces.Keys[i].solid, keys[i].count, Lettering.StrongBody, Place.TopLeft(146 + i * 150, 88), keys[i].isFull ? Look.Lamp : Look.Bone);
        }
    }
}
