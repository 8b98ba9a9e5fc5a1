using System.Text.Json;

namespace Grimsquad.State;

/// <summary>Reads and writes the profile in messages to the publisher, which knows it only as JSON.</summary>
public static class PublishersCopy
{
    extension(FennickServer.SyncDataRet answer)
    {
        /// <summary>The profile in the answer, read anew each time. Its version is 0 if there is none.</summary>
        public PlayerData data => answer.original.ValueKind is JsonValueKind.Undefined or JsonValueKind.Null
            ? new() : Json.Read<PlayerData>(answer.original);
    }

    extension(FennickServer server)
    {
        public void UploadSyncData(PlayerData player, Action<FennickServer.SyncDataRet>? onGetResult, Action? onFailed) =>
            server.UploadSyncData(player.convertToJson(), onGetResult, onFailed);
    }
}
