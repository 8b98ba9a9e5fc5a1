using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Grimsquad.Tests;

/// <summary>Offers the built-in publisher at a local port, to test the client over real HTTP. Tests can replace its answers.</summary>
public sealed class LoopbackPublisher : IDisposable
{
    /// <summary>A game that ends in the middle of a request never sends the rest.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);

    private HttpListener _listener = new();
    private readonly BuiltInPublisher _publisher = new();

    /// <summary>Answers by path and data; null leaves it to the built-in publisher.</summary>
    public Func<string, string, string?> answer = (_, _) => null;

    public int status = 200;

    /// <summary>The path and the data of each request, in order.</summary>
    public readonly ConcurrentQueue<(string path, string data)> requests = new();

    /// <summary>Tells the game in a data folder to use this publisher.</summary>
    public LoopbackPublisher(DataFolder folder)
    {
        UsePort(folder, Listen());
        _ = Task.Run(Serve);
    }

    public static int FreePort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    /// <param name="orderService">Address of the service that confirms orders, if it isn't the publisher's.</param>
    public static void UsePort(DataFolder folder, int port, string orderService = "") =>
        File.WriteAllText(folder.File("server.json"),
            $$"""{"head":"http://","addressOversea":"127.0.0.1:{{port}}/","orderService":"{{orderService}}"}""");

    public IEnumerable<string> actions =>
        requests.Select(request => request.path[(request.path.IndexOf("index.php/") + "index.php/".Length)..])
            .Where(path => path.StartsWith("Cloud"));

    public void Dispose() => _listener.Close();

    /// <summary>Starts to listen at a free port. Another program may take it first, so this tries several.</summary>
    private int Listen()
    {
        for (int attempt = 0; ; attempt++)
        {
            int port = FreePort();
            _listener.Prefixes.Add($"http://127.0.0.1:{port}/");
            try
            {
                _listener.Start();
                return port;
            }
            catch (HttpListenerException) when (attempt < 10)
            {
                _listener = new HttpListener();
            }
        }
    }

    private async Task Serve()
    {
        while (_listener.IsListening)
        {
            HttpListenerContext context;
            try
            {
                context = await _listener.GetContextAsync();
            }
            catch (Exception exception) when (exception is HttpListenerException or ObjectDisposedException)
            {
                return;
            }
            try
            {
                await Reply(context);
            }
            catch (Exception exception) when (exception is IOException or HttpListenerException
                or InvalidOperationException or TimeoutException or NullReferenceException)
            {
                // The game didn't wait for the answer, as happens on a busy machine, or ended while the built-in publisher looked
                // at its state. The next request counts.
            }
        }
    }

    public string AnswerBetweenFrames(string path, string data)
    {
        lock (WorldFixture.Frame)
            return _publisher.Answer(path, data);
    }

    private async Task Reply(HttpListenerContext context)
    {
        using var reader = new StreamReader(context.Request.InputStream, Encoding.UTF8);
        string form = await reader.ReadToEndAsync().WaitAsync(Patience);
        string data = form.StartsWith("data=") ? WebUtility.UrlDecode(form["data=".Length..]) : "";
        string path = context.Request.RawUrl![1..];
        requests.Enqueue((path, data));
        var reply = Encoding.UTF8.GetBytes(answer(path, data) ?? AnswerBetweenFrames(path, data));
        context.Response.StatusCode = status;
        await context.Response.OutputStream.WriteAsync(reply).AsTask().WaitAsync(Patience);
        context.Response.Close();
    }
}
