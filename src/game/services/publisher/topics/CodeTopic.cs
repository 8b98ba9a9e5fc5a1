/*
 * Answers code redemptions for the built-in publisher, and a switch request that always gets
 * "true". A redemption is first compared with the last answered order, then with the used codes,
 * and last with the list, which is read at the first lookup. Only a code that passes all three is
 * marked as used and yields its products.
 */
namespace Grimsquad.Services;

/// <summary>Accepts the codes in Publisher/codes.json. Each works once; used codes are stored in the preferences.</summary>
internal sealed class CodeTopic : PublisherTopic
{
    private const string Use = "developer/index.php/Admin/Ajax/usecdkey", Switch = "pay/index.php/Gamecontroller/getredeemcodeswitch";
    private const string UsedKey = "Publisher.UsedCodes", LastKey = "Publisher.LastExchange";

    /// <summary>
    /// Codes that differ only in case count as duplicates here, and ToDictionary throws on them.
    /// </summary>
    private readonly Lazy<Dictionary<string, List<FennickServer.ExchangeProduct>>> _codes =
        new(static () => Read<Code>("codes")
            .ToDictionary(static code => code.code, static code => code.products, StringComparer.OrdinalIgnoreCase));

    public override IReadOnlyList<string> paths => [Use, Switch];

    private static string[] used => Preferences.GetString(UsedKey).Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public override string Answer(string path, string data) =>
        path == Switch ? "true" : Answer(Json.Read<FennickServer.ExchangeReq>(data));

    /// <summary>A repeated order gets the same answer.</summary>
    private string Answer(FennickServer.ExchangeReq request)
    {
        // Only the latest order is remembered, refusals included. An empty order number never
        // matches, so it is exchanged anew.
        var last = Json.ReadKept<Answered>(LastKey);
        if (request.order != "" && request.order == last.order)
            return last.answer;
        string answer = Exchange(request);
        Json.Keep(LastKey, new Answered { order = request.order, answer = answer });
        return answer;
    }

    private string Exchange(FennickServer.ExchangeReq request)
    {
        // The search in the used codes is case-sensitive, so they are stored and compared in upper
        // case: " abc " becomes "ABC".
        string code = request.cdkey.Trim().ToUpperInvariant();
        if (used.Contains(code))
            return Refuse("CODE_USED");
        if (!_codes.Value.TryGetValue(code, out var products))
            return Refuse("CODE_UNKNOWN");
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
