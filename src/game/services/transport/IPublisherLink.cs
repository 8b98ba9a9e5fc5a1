namespace Grimsquad.Services;

/// <summary>A way to the publisher: across the network, or within the program.</summary>
internal interface IPublisherLink
{
    /// <summary>Sends a GET, or a form if there is data. The task fails if no reply comes in time.</summary>
    Task<byte[]> Send(string address, string data, TimeSpan timeout, CancellationToken ending);
}
