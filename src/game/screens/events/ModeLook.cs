using Grimsquad.Events;

namespace Grimsquad.Screens;

/// <summary>How the modes of the live events are written and drawn.</summary>
internal static class ModeLook
{
    public static string NameOf(TournamentGameMode mode) => Localizer.text($"MODE_{mode}");

    public static Sign SignOf(TournamentGameMode mode) => mode switch
    {
        TournamentGameMode.HORDE => Icons.Clock,
        TournamentGameMode.KILLING_FEAST => Icons.Skull,
        TournamentGameMode.CHALLENGE_RUSH => Icons.Check,
        TournamentGameMode.GATHER_PRESENTS => Icons.Present,
        _ => Icons.Lantern,
    };

    /// <summary>A score as one says it: "2:42" or "143".</summary>
    public static string Write(TournamentGameMode mode, int score) =>
        mode == TournamentGameMode.HORDE ? Utils.formatTime(score / 100f, zeroesInFront: false) : LiveEventModeController.GetProgressRepresentation(mode, score, showFraction: false);
}
