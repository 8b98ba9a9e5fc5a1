/*
 * Lists a few facts about the loaded profile, and the fields of its player as details. The entries
 * that act on the profile go through the console's commands instead of changing it here.
 */
namespace Grimsquad.Devtools;

/// <summary>Shows the saved profile.</summary>
internal sealed class ProfileView : BrowserPage
{
    public KxConsole console = null!;

    protected override IEnumerable<Entry> List()
    {
        if (GameData.FindLoaded() is not { } game)
            return [new("There is no profile yet", isFaint: true)];
        // Counts each letter of the encoded text as one byte: 4096 letters show as 4.000 kB.
        float size = game.getPlayerDataAsBase64().Length / 1024f;
        return
        [
            new($"Profile Timestamp: {game.Player.profileCreationTimestamp}"),
            new(FormattableString.Invariant($"Profile Size: {size:N3} kB")),
            new("Save it now", () => console.Run("addInvs")),
            ProfileBackup.exists ? new("Undo all that the console changed", () => console.Run("restoreProfile"))
                : new("The console has changed nothing in it", isFaint: true),
        ];
    }

    protected override IEnumerable<Entry> ListDetails() =>
        GameData.FindLoaded()?.Player is { } player ? Inspector.ListFields(player).Select(static field => new Entry(field)) : [];
}
