using System.Net;

namespace Grimsquad.Services;

internal sealed class NetworkLink : IPublisherLink
{
    /// <summary>The largest reply. A profile has about 20 kB, an image a few hundred.</summary>
    private const int MostBytes = 8 << 20;

    private static readonly HttpClient Client = Create(new SocketsHttpHandler());

    /// <summary>The longest wait for the last requests when the game ends.</summary>
    private static readonly TimeSpan Farewell = TimeSpan.FromSeconds(1);

    /// <summary>Uses a new connection for each request.</summary>
    private static readonly HttpClient Careful = Create(new SocketsHttpHandler { PooledConnectionLifetime = TimeSpan.Zero });

    /// <summary>
    /// Whether the server keeps connections open. Servers older than HTTP/1.1 close them without notice, and
    /// the next request would be lost.
    /// </summary>
    private static volatile bool _keepsConnections;

    private static int _underway;

    /// <inheritdoc cref="Http.Finish"/>
    public static void Finish() => SpinWait.SpinUntil(static () => Volatile.Read(ref _underway) == 0, Farewell);

    public async Task<byte[]> Send(string address, string data, TimeSpan timeout, CancellationToken ending)
    {
        Interlocked.Increment(ref _underway);
        try
        {
            return await Task.Run(() => Ask(address, data, timeout, ending), CancellationToken.None);
        }
        finally
        {
            Interlocked.Decrement(ref _underway);
        }
    }

    private static async Task<byte[]> Ask(string address, string data, TimeSpan timeout, CancellationToken ending)
    {
        using var either = CancellationTokenSource.CreateLinkedTokenSource(ending);
        either.CancelAfter(timeout);
        using var request = new HttpRequestMessage(HttpMethod.Get, address);
        if (data != "")
        {
            request.Method = HttpMethod.Post;
            request.Content = new FormUrlEncodedContent([new("data", data)]);
        }
        using var reply = await (_keepsConnections ? Client : Careful).SendAsync(request, either.Token);
        _keepsConnections = reply.Version >= HttpVersion.Version11;
        byte[] text = await reply.Content.ReadAsByteArrayAsync(either.Token);
        // A publisher may explain an error in the reply's text. An error without a text is no reply.
        return text.Length > 0 || reply.IsSuccessStatusCode ? text : throw new HttpRequestException($"it answers {(int)reply.StatusCode}.");
    }

    private static HttpClient Create(SocketsHttpHandler handler) =>
        new(handler) { Timeout = Timeout.InfiniteTimeSpan, MaxResponseContentBufferSize = MostBytes };
}
