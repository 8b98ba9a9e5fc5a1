using System.Text.Json;
using System.Text.Json.Serialization;

namespace Grimsquad.Services;

public sealed partial class FennickServer
{
    public sealed class SyncDataReq
    {
        public string playerid = "", type = "";
    }

    /// <summary>The publisher's answer about a profile; 0 means success.</summary>
    public sealed class SyncDataRet
    {
        public int ret;
        public string msg = "";

        /// <summary>The profile as it was sent, with everything that only later versions know. The state reads it.</summary>
        [JsonPropertyName("data")]
        public JsonElement original;
    }

    public sealed class SyncData
    {
        public string playerid = "";
        public List<SyncTagData> updatefield = [];
    }

    public sealed class SyncTagData
    {
        public string attribute = "", val = "";
    }

    /// <summary>An amount of something, such as "coin", "gem", "ticket", "yellowkey" or "greenkey".</summary>
    public sealed class ShopUnit
    {
        public string id = "";
        public int count;
    }
}
