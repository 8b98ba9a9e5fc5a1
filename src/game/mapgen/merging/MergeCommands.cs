/*
 * Lets the console change two static switches of MeshCombine and answers with the new state.
 * Objects read them in Awake and Start, so those that have already started are not affected.
 */
namespace Grimsquad.Mapgen;

/// <summary>Commands for merging the meshes of the next city.</summary>
internal sealed class MergeCommands : CommandSet
{
    private static string merging => $"Meshes are {(MeshCombine.MergingEnabled ? "" : "not ")}merged";
    private static string portions => $"Merging takes {(MeshCombine.PortionMerge ? "many frames" : "one frame")}";

    public override Command[] commands =>
    [
        new("setMeshMerging", "Whether the meshes of the next city are merged", [Argument.Switch], static args =>
        {
            // A blank argument flips the switch, and anything that is neither "1" nor an on word
            // turns it off.
            MeshCombine.MergingEnabled = string.IsNullOrWhiteSpace(args) ? !MeshCombine.MergingEnabled
                : args == "1" || ConsoleManager.isOnWord(args);
            return merging;
        }) { present = static () => merging },
        new("setPortionMerge", "Whether they are merged bit by bit", [new("on", "true or false; nothing turns it over")], static args =>
        {
            // Here everything but true or false flips the switch, even "1".
            MeshCombine.PortionMerge = bool.TryParse(args, out bool isOn) ? isOn : !MeshCombine.PortionMerge;
            return portions;
        }) { present = static () => portions },
    ];
}
