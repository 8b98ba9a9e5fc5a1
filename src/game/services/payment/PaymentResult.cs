using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.RegularExpressions;

namespace Grimsquad.Services;

public enum PaymentOutcome { Open, Paid, Refused, Cancelled }

/// <summary>
/// The result of a payment. Payment services write it as parts such as <c>resultStatus={9000};memo={};result={...}</c>,
/// the last of which is a record.
/// </summary>
/// <param name="reason">The reason of a refusal: a text or its id.</param>
public readonly record struct PaymentResult(PaymentOutcome outcome, string reason = "")
{
    /// <summary>The answer for an order without a result.</summary>
    public const string Open = "memo={}";

    private const string Success = "9000", CancelledByPlayer = "6001", Accepted = "10000";

    /// <summary>
    /// Reads an answer about an order. Returns null if it decides nothing: it is incomplete, an error, or about another order.
    /// </summary>
    public static PaymentResult? Read(string text, string orderId)
    {
        string reason = Find(text, "memo") ?? "";
        if (text.Contains("resultStatus", StringComparison.Ordinal))
            Debug.LogInfo($"JudgeAlipayResult {PartsOf(text).Count()} {WithoutSignature(text)}");
        foreach (var (key, value) in PartsOf(text))
        {
            if (key == "resultStatus" && value == CancelledByPlayer)
                return new PaymentResult(PaymentOutcome.Cancelled, reason);
            if (key == "resultStatus" && value != Success)
            {
                Debug.LogWarning($"{key}={{{value}}}");
                return new PaymentResult(PaymentOutcome.Refused, reason);
            }
            if (key == "result" && Judge(value, orderId) is { } outcome)
                return new PaymentResult(outcome, reason);
        }
        return text.Trim() == Open ? new PaymentResult(PaymentOutcome.Open) : null;
    }

    public static string Paid(string orderId)
    {
        var receipt = new Receipt { response = new() { code = Accepted, msg = "Success", out_trade_no = orderId } };
        return $"resultStatus={{{Success}}};memo={{}};result={{{Json.Write(receipt)}}}";
    }

    public static string Refused(string reason) => $"resultStatus={{4000}};memo={{{reason}}};result={{}}";

    private static PaymentOutcome? Judge(string receipt, string orderId)
    {
        Debug.LogInfo($"Json {WithoutSignature(receipt)}");
        try
        {
            var response = receipt == "" ? new Response() : Json.Read<Receipt>(receipt).response;
            Debug.LogInfo($"Code {response.code}");
            if (response.code != Accepted)
                return PaymentOutcome.Refused;
            Debug.LogInfo($"TradeId {response.out_trade_no}");
            if (response.out_trade_no == orderId)
                return PaymentOutcome.Paid;
            Debug.LogWarning($"Asked about the order {orderId}, the publisher tells of {response.out_trade_no}.");
        }
        catch (JsonException exception)
        {
            Debug.LogWarning($"The receipt for the order {orderId} can't be read: {exception.Message}");
        }
        return null;
    }

    /// <summary>Removes the payment's signature, since players may share their logs.</summary>
    private static string WithoutSignature(string text) => Regex.Replace(text, "(?<=\"sign\"\\s*:\\s*\")[^\"]*", "");

    private static string? Find(string text, string key) =>
        PartsOf(text).Where(part => part.key == key).Select(static part => part.value).FirstOrDefault();

    /// <summary>Splits a text into keys and values, written as key={value}. Values may contain braces.</summary>
    private static IEnumerable<(string key, string value)> PartsOf(string text)
    {
        for (int from = 0; text.IndexOf("={", from, StringComparison.Ordinal) is >= 0 and var equals;)
        {
            int end = equals + 2, depth = 1;
            bool isQuoted = false;
            for (; end < text.Length; end++)
            {
                char letter = text[end];
                if (letter == '\\' && isQuoted)
                    end++;
                else if (letter == '"' && depth > 1)
                    isQuoted = !isQuoted;
                else if (!isQuoted && letter is '{' or '}' && (depth += letter == '{' ? 1 : -1) == 0)
                    break;
            }
            if (end >= text.Length)
                yield break; // the reply is incomplete
            yield return (text[from..equals].Trim(';', ' ', '\n', '\r'), text[(equals + 2)..end]);
            from = end + 1;
        }
    }

    private sealed class Receipt
    {
        [JsonPropertyName("alipay_trade_app_pay_response")] public Response response = new();
        public string sign = "", sign_type = "";
    }

    private sealed class Response
    {
        public string code = "", msg = "", out_trade_no = "";
    }
}
