using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>What several screens of the live events share.</summary>
internal static class EventPieces
{
    /// <summary>From the lowest to the highest. The player lives in the third.</summary>
    public static readonly (string name, Color color)[] Divisions =
        [("Street", Color.Hex("98A2B3")), ("Block", Color.Hex("57C795")), ("Quarter", Color.Hex("4C9FE0")), ("City", Color.Hex("B07CE8")), ("Skyline", Color.Hex("FF7D5C"))];
    public const int OwnDivision = 2;

    /// <summary>Each tournament gives one kind, in the order of the modes.</summary>
    public static readonly Sign[] Keys = [Icons.SilverKey, Icons.GoldKey, Icons.EpicKey];

    public static string NameOf(TournamentGameMode mode) => mode switch
    {
        TournamentGameMode.HORDE => "Horde",
        TournamentGameMode.KILLING_FEAST => "Killing feast",
        TournamentGameMode.CHALLENGE_RUSH => "Challenge rush",
        _ => "Parcels home",
    };

    /// <summary>Adds a page's name, what is to be known first, and the player's tickets beside his money.</summary>
    public static void AddHead(this SceneObject panel, string title, string below)
    {
        panel.AddText(title, Lettering.Screen, Place.TopLeft(MenuPanel.Left, 178));
        panel.AddText(below, Lettering.StrongBody, Place.TopLeft(MenuPanel.Left + 2, 244), Look.Soft);
        panel.AddAmount(Icons.Ticket, "3", Place.TopRight(MenuPanel.Right + 296, 36));
    }

    /// <summary>Adds the way back from a page that belongs to the events.</summary>
    public static void AddWayBack(this SceneObject panel, float x) =>
        panel.AddButton("All events", ButtonKind.Quiet, Place.TopLeft(MenuPanel.Left + x, 222, 280, 44), null, static face => (face.icon, face.size) = (Icons.Back, 22)).WithKey(Key.Escape, PadButton.East);
}
