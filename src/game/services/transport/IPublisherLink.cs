namespace Grimsquad.Services;

/// <summary>A connection to the publisher: over the network, or inside the program.</summary>
internal interface IPublisherLink
{
    /// <summary>Sends a GET, or a form if there is data. The task fails if no reply arrives in time.</summary>
    Task<byte[]> Send(string address, string data, TimeSpan timeout, CancellationToken ending);
}
