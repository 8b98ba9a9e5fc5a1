namespace Grimsquad.Services;

/// <summary>The publisher's prices for characters.</summary>
public sealed partial class FennickServer
{
    public sealed class CharactersRet
    {
        public int ret;
        public string msg = "";
        public List<CharactersData> data = [];
    }

    /// <summary>The name is the id of the card's text, such as "SKILL_CHARACTER_SANTA".</summary>
    public sealed class CharactersData
    {
        public string name = "";
        public int cost;
    }

    public void GetCharacters(Action<CharactersRet>? onGetResult, Action? onFailed) =>
        Post("Shop/getheroisaleconfig", Json.Write(new SyncDataReq { playerid = id }), 30, onGetResult, onFailed);
}
