namespace Grimsquad.Services;

/// <summary>A connection to the publisher: over the network, or inside the program.</summary>
internal interface IPublisherLink
{
    /// <summary>
    /// Sends a GET, or a form if there is data. The task fails if no reply arrives in time. Pages of errors are replies, too: callers find out
    /// whether they can read them.
    /// </summary>
    Task<byte[]> Send(string address, string data, TimeSpan timeout, CancellationToken ending);
}
