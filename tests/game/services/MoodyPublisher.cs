/*
 * Runs a misbehaving publisher in a second process, so that its delays and floods don't share
 * threads with the game under test. The constructor starts this same assembly with Command and an
 * address, waits for the line "ready", and then points the game there. In the new process Serve
 * answers one request after another and hands each reply to Send, which delays, cuts or floods it
 * according to the mood. SetMood changes that mood over HTTP as well, by a path that Serve keeps
 * for itself.
 */
using System.Diagnostics;
using System.Net;
using System.Text;
using Grimsquad.Content;

namespace Grimsquad.Tests.Services;

/// <summary>A small publisher in a process of its own. It can be told to answer badly.</summary>
public sealed class MoodyPublisher : IDisposable
{
    /// <summary>The argument that starts this assembly as a publisher.</summary>
    public const string Command = "publisher";

    /// <summary>
    /// Well-formed JSON with values no client should follow: negative prices and counts, numbers
    /// beyond 32 bits, a category and a type out of range, paths to local files, and text with
    /// markup and placeholders.
    /// </summary>
    private const string Hostile = """
        {"ret":0,"flag":true,"partner_ratio":1e30,"selfad":[{"index":-1,"filelist":[{"ad_img_url":"file:///etc/passwd","md5":"../../x"}]}],"partnerad":null,
        "productid":[{"productid":"gem","count":"-99999999999"},{"productid":"coin","count":"1e9"}],
        "shop_gems":[{"productid":"com.fennick.kelvane.medium_hc","price":"-5"}],
        "data":[{"title":"<size=9999>x","text":"{0}{1}","link":"addgems 99999","img":"file:///etc/passwd","time":9223372036854775807,"status":1,"activityid":-1,"rewards":[{"category":99,"type":-7,"count":-500}],"productid":"gem","count":"-3"}]}
        """;

    private readonly Process _process;
    private readonly HttpClient _client = new();
    private readonly string _address;
    /// <summary>
    /// The other process gets a data folder of its own, so it can't disturb the files of the game
    /// under test.
    /// </summary>
    private readonly DataFolder _folder = new(isForOthers: true);

    /// <summary>Starts it, and tells the game in a data folder to use it.</summary>
    public MoodyPublisher(DataFolder game)
    {
        int port = LoopbackPublisher.FreePort();
        _address = $"http://127.0.0.1:{port}/";
        _process = Process.Start(new ProcessStartInfo("dotnet",
            ["exec", typeof(Program).Assembly.Location, _folder.path, Command, _address]) { RedirectStandardOutput = true })!;
        // Blocks until the listener is up. If the process ends early, ReadLine gives null and the
        // test fails here rather than at some later request.
        Assert.Equal("ready", _process.StandardOutput.ReadLine());
        LoopbackPublisher.UsePort(game, port);
    }

    /// <summary>"good", "slow", "silent", "half", "page", "error", "endless", "wrong" or "hostile".</summary>
    public void SetMood(string mood) => _client.GetStringAsync($"{_address}mood/{mood}").Wait();

    public void Dispose()
    {
        // Serve never returns, so the process has to be killed. Waiting for its end comes before
        // the folder is disposed, as it may still use files there.
        _process.Kill();
        _process.WaitForExit();
        _process.Dispose();
        _client.Dispose();
        _folder.Dispose();
    }

    internal static void Serve(string address)
    {
        Tables.Create();
        Tables.AddGameData(); // the built-in league looks at the player
        var publisher = new BuiltInPublisher();
        using var listener = new HttpListener();
        listener.Prefixes.Add(address);
        listener.Start();
        // The constructor waits for this line, so it must come after Start and be the first one
        // written.
        Console.WriteLine("ready");
        string mood = "good";
        while (true)
        {
            var context = listener.GetContext();
            string path = context.Request.RawUrl![1..];
            // Changes of mood are handled here and never reach Send, so they work even while the
            // mood is "silent".
            if (path.StartsWith("mood/"))
            {
                mood = path["mood/".Length..];
                context.Response.Close();
                continue;
            }
            using var reader = new StreamReader(context.Request.InputStream, Encoding.UTF8);
            string form = reader.ReadToEnd();
            string data = form.StartsWith("data=") ? WebUtility.UrlDecode(form["data=".Length..]) : "";
            // Three moods replace the text. The others get the ordinary answer, which Send may
            // then delay, cut or withhold; an unknown mood acts like "good".
            string reply = mood switch { "page" => "<html>Please log in to this network</html>",
                "wrong" => """{"ret":{"a":1},"data":"seven"}""", "hostile" => Hostile, _ => publisher.Answer(path, data) };
            // Sending isn't awaited, so a slow or endless reply doesn't keep the loop from the
            // next request.
            _ = Task.Run(() => Send(context.Response, mood, Encoding.UTF8.GetBytes(reply)));
        }
    }

    private static async Task Send(HttpListenerResponse response, string mood, byte[] reply)
    {
        // Returning without closing leaves the connection open and the game waiting.
        if (mood == "silent")
            return;
        if (mood == "slow")
            await Task.Delay(700);
        try
        {
            response.StatusCode = mood == "error" ? 500 : 200;
            // Up to 1000 × 100,000 bytes, 100 MB, go out before the real reply. A game that hangs
            // up ends this earlier by an exception.
            for (int i = 0; mood == "endless" && i < 1000; i++)
                await response.OutputStream.WriteAsync(new byte[100_000]);
            if (mood == "half")
            {
                // The full length is announced, but half is sent: of 41 bytes, 20. The flush sends
                // them off before Abort cuts the connection, so the game sees a reply that breaks
                // off.
                response.ContentLength64 = reply.Length;
                await response.OutputStream.WriteAsync(reply.AsMemory(0, reply.Length / 2));
                await response.OutputStream.FlushAsync();
                response.Abort();
                return;
            }
            await response.OutputStream.WriteAsync(reply);
            response.Close();
        }
        catch (Exception exception) when (exception is HttpListenerException or IOException or ObjectDisposedException)
        {
            // The game has closed the connection.
        }
    }
}
