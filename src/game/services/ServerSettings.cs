using System.Text.Json;

namespace Grimsquad.Services;

/// <summary>
/// The publisher's addresses. Without a file server.json in the data folder, the built-in publisher is used. Example: <c>{ "head":
/// "https://", "addressOversea": "games.example.com/" }</c>.
/// </summary>
public sealed class ServerSettings
{
    public const string Secure = "https://", BuiltIn = "built-in/";

    public string head = Secure;
    public string addressDev = BuiltIn, addressChina = BuiltIn, addressOversea = BuiltIn;

    /// <summary>The game's key for the publisher's gift codes.</summary>
    public string codeSecret = "";

    /// <summary>
    /// The service that reports the results of orders, such as "https://orders.example.com", if it isn't the publisher's server.
    /// </summary>
    public string orderService = "";

    /// <summary>
    /// The payment service's page, such as "https://pay.example.com/?order=". It opens with the publisher's answer to "prepareorder" at its
    /// end, unless that is itself the address of a page.
    /// </summary>
    public string paymentPage = "";

    /// <summary>The region of sale, such as "CN", "US" or "IN". It determines the currency of prices.</summary>
    public string region = "CN";

    /// <summary>The support's mail address and web pages. Empty ones aren't offered.</summary>
    public string supportMail = "", supportPage = "", privacyPage = "", termsPage = "";

    /// <summary>Privacy pages of the advertising and analytics providers, and the name of the latter.</summary>
    public string adsPrivacyPage = "", analyticsPrivacyPage = "", analyticsProvider = "";

    /// <summary>The game's pages: its shop and its communities.</summary>
    public string gamePage = "", facebookPage = "", twitterPage = "";

    public static ServerSettings Load()
    {
        string file = Path.Combine(Folders.data, "server.json");
        if (!File.Exists(file))
            return new ServerSettings();
        try
        {
            return Json.Read<ServerSettings>(File.ReadAllText(file));
        }
        catch (Exception exception) when (exception is JsonException or IOException or UnauthorizedAccessException)
        {
            Debug.LogError($"{file} can't be read, so the game plays without a server: {exception.Message}");
            return new ServerSettings();
        }
    }
}
