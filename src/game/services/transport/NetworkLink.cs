namespace Grimsquad.Services;

internal sealed class NetworkLink : IPublisherLink
{
    private static readonly HttpClient Client = new() { Timeout = Timeout.InfiniteTimeSpan };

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
            return await reply.Content.ReadAsByteArrayAsync(either.Token);
        }, CancellationToken.None);
}
