namespace Grimsquad.Services;

/// <summary>
/// Accepts the codes in Publisher/codes.json and those of friends. Each works once; used codes are stored in the preferences.
/// </summary>
internal sealed class CodeTopic : PublisherTopic
{
    private const string Use = "developer/index.php/Admin/Ajax/usecdkey", Switch = "pay/index.php/Gamecontroller/getredeemcodeswitch",
        Invitation = Game + "Invite/getinvitation";
    private const string UsedKey = "Publisher.UsedCodes", InvitedByKey = "Publisher.InvitedBy", LastKey = "Publisher.LastExchange";

    private readonly Lazy<Dictionary<string, List<FennickServer.ExchangeProduct>>> _codes =
        new(static () => Read<Code>("codes")
            .ToDictionary(static code => code.code, static code => code.products, StringComparer.OrdinalIgnoreCase));

    public override IReadOnlyList<string> paths => [Use, Switch, Invitation];

    private static string[] used => Preferences.GetString(UsedKey).Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public override string Answer(string path, string data) => path switch
    {
        Switch => "true",
        Invitation =>
            Json.Write(new FennickServer.GetInvitationRet { ret = 0, data = Invite(Json.Read<FennickServer.GetActivityReq>(data).userid) }),
        _ => Answer(Json.Read<FennickServer.ExchangeReq>(data)),
    };

    /// <summary>A repeated order gets the same answer.</summary>
    private string Answer(FennickServer.ExchangeReq request)
    {
        var last = Json.ReadKept<Answered>(LastKey);
        if (request.order != "" && request.order == last.order)
            return last.answer;
        string answer = Exchange(request);
        Json.Keep(LastKey, new Answered { order = request.order, answer = answer });
        return answer;
    }

    private static FennickServer.Invitation Invite(string player) => new()
    {
        code = InvitationCodes.Invite(player),
        thanks = Preferences.GetString(InvitedByKey) is { Length: > 0 } host ? InvitationCodes.Thank(host, player) : "",
    };

    private string Exchange(FennickServer.ExchangeReq request)
    {
        string code = request.cdkey.Trim().ToUpperInvariant(), own = InvitationCodes.Invite(request.userid);
        if (used.Contains(code))
            return Refuse("CODE_USED");
        if (code == own)
            return Refuse("CODE_OWN");
        if (_codes.Value.TryGetValue(code, out var products))
            return Give(code, products);
        if (InvitationCodes.IsThanksFor(own, code))
            return Give(code, [new() { productid = "friend", count = "1" }]);
        if (!InvitationCodes.IsInvitation(code))
            return Refuse("CODE_UNKNOWN");
        if (Preferences.Has(InvitedByKey))
            return Refuse("CODE_INVITED");
        Preferences.SetString(InvitedByKey, code);
        return Give(code, Read<FennickServer.ExchangeProduct>("invitation"));
    }

    private static string Give(string code, List<FennickServer.ExchangeProduct> products)
    {
        Preferences.SetString(UsedKey, string.Join(' ', used.Append(code)));
        return Json.Write(new FennickServer.ExchangeRet { productid = products });
    }

    private sealed class Answered
    {
        public string order = "", answer = "";
    }

    private sealed class Code
    {
        public string code = "";
        public List<FennickServer.ExchangeProduct> products = [];
    }
}
