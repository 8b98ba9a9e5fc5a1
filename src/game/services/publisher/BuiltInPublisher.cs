using System.Text;

namespace Grimsquad.Services;

/// <summary>
/// The publisher inside the program, so that the game needs no network. Each topic answers its own requests. Topics use the profile and the
/// preferences, so only the thread that runs the frames may ask them.
/// </summary>
public sealed class BuiltInPublisher : IPublisherLink
{
    /// <summary>The base of addresses that are answered inside the program.</summary>
    public const string Address = "https://built-in/";

    private readonly Dictionary<string, PublisherTopic> _topics = Kinds.CreateAll<PublisherTopic>()
        .SelectMany(static topic => topic.paths.Select(path => (path, topic))).ToDictionary(static entry => entry.path,
            static entry => entry.topic);

    /// <summary>Answers a request by its path. Parameters in the path count as data.</summary>
    public string Answer(string path, string data)
    {
        if (path.IndexOf('?') is >= 0 and var mark)
            (path, data) = (path[..mark], data == "" ? path[(mark + 1)..] : data);
        return _topics.TryGetValue(path, out var topic) ? topic.Answer(path, data) : PublisherTopic.Refuse($"There is no {path} here.");
    }

    Task<byte[]> IPublisherLink.Send(string address, string data, TimeSpan timeout, CancellationToken ending)
    {
        try
        {
            return Task.FromResult(Encoding.UTF8.GetBytes(Answer(address[Address.Length..], data)));
        }
        catch (Exception exception) when (exception is not OutOfMemoryException)
        {
            return Task.FromException<byte[]>(exception); // reported as a failed request, so that the caller continues
        }
    }
}
