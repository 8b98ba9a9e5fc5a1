using System.Text;

namespace Grimsquad.Services;

/// <summary>The publisher that lives in the program, so that the game needs no network. Each of its topics answers for itself.</summary>
public sealed class BuiltInPublisher : IPublisherLink
{
    /// <summary>Requests to addresses below this one never leave the program.</summary>
    public const string Address = "https://built-in/";

    private readonly Dictionary<string, PublisherTopic> _topics = Kinds.CreateAll<PublisherTopic>()
        .SelectMany(static topic => topic.paths.Select(path => (path, topic))).ToDictionary(static entry => entry.path, static entry => entry.topic);

    /// <summary>Answers a request by the part of its address behind the host. What it asks there counts as its data. Can be called from any thread.</summary>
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
            return Task.FromException<byte[]>(exception); // whoever waits for it must go on
        }
    }
}
