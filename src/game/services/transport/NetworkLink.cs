namespace Grimsquad.Services;

internal sealed class NetworkLink : IPublisherLink
{
    /// <summary>A whole profile takes some 20 kB, an image a few hundred.</summary>
    private const int MostBytes = 8 << 20;

    private static readonly HttpClient Client = new() { Timeout = Timeout.InfiniteTimeSpan, MaxResponseContentBufferSize = MostBytes };

    public Task<byte[]> Send(string address, string data, TimeSpan timeout, CancellationToken ending) =>
        Task.Run(async () =>
        {
            using var either = CancellationTokenSource.CreateLinkedTokenSource(ending);
            either.CancelAfter(timeout);
            using var request = new HttpRequestMessage(HttpMethod.Get, address);
            if (data != "")
            {
                request.Method = HttpMethod.Post;
                request.Content = new FormUrlEncodedContent([new("data", data)]);
            }
            using var reply = await Client.SendAsync(request, either.Token);
            reply.EnsureSuccessStatusCode(); // what stands on a page of errors is no answer
            return await reply.Content.ReadAsByteArrayAsync(either.Token);
        }, CancellationToken.None);
}
