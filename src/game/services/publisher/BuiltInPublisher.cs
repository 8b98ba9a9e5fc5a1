using System.Globalization;
using System.Text;

namespace Grimsquad.Services;

/// <summary>
/// The publisher that lives in the program, so that the game needs no network. It keeps nothing: it gives the time, takes uploads,
/// and has no profile to give back, so that the device's own save counts.
/// </summary>
public sealed class BuiltInPublisher : IPublisherLink
{
    /// <summary>Requests to addresses below this one never leave the program.</summary>
    public const string Address = "https://built-in/";

    private const string Game = FennickServer.game + "/index.php/";

    /// <summary>Answers a request by the part of its address behind the host. Can be called from any thread.</summary>
    public string Answer(string path, string data) => path.Split('?')[0] switch
    {
        "srvtime.php" => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds().ToString(CultureInfo.InvariantCulture),
        Game + "Cloud/get" => Refuse("No profile is kept here."),
        Game + "Cloud/update" or Game + "Cloud/updateTag" => """{"ret":0,"msg":""}""",
        _ => Refuse($"There is no {path} here."),
    };

    Task<byte[]> IPublisherLink.Send(string address, string data, TimeSpan timeout, CancellationToken ending) =>
        Task.FromResult(Encoding.UTF8.GetBytes(Answer(address[Address.Length..], data)));

    private static string Refuse(string reason) => Json.Write(new Refusal { msg = reason });

    private sealed class Refusal
    {
        public int ret = 1;
        public string msg = "";
    }
}
