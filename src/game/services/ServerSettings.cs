using System.Text.Json;

namespace Grimsquad.Services;

/// <summary>
/// Where the publisher is. Without a file server.json in the data folder it is the built-in one; a publisher's own build names its
/// hosts there: <c>{ "head": "https://", "addressOversea": "games.example.com/" }</c>.
/// </summary>
public sealed class ServerSettings
{
    public const string Secure = "https://", BuiltIn = "built-in/";

    public string head = Secure;
    public string addressDev = BuiltIn, addressChina = BuiltIn, addressOversea = BuiltIn;

    /// <summary>By which the publisher's service for gift codes knows the game.</summary>
    public string codeSecret = "";

    /// <summary>Who says what became of an order, such as "https://orders.example.com", if that isn't the publisher's own server.</summary>
    public string orderService = "";

    /// <summary>Where he sells, which is the currency of his prices: "CN", "US", "IN" and so on.</summary>
    public string region = "CN";

    /// <summary>Where players write to, and pages for the browser. What is empty isn't offered.</summary>
    public string supportMail = "", supportPage = "", privacyPage = "", termsPage = "";

    /// <summary>What those say who show adverts and who count, and the name of who counts.</summary>
    public string adsPrivacyPage = "", analyticsPrivacyPage = "", analyticsProvider = "";

    /// <summary>Where the game itself is to be had and judged, and where its makers talk.</summary>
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
