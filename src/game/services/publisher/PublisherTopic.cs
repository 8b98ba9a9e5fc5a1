namespace Grimsquad.Services;

/// <summary>Answers one kind of request to the built-in publisher. Topics are found by type.</summary>
internal abstract class PublisherTopic
{
    protected const string Game = FennickServer.game + "/index.php/";

    /// <summary>The paths that this topic answers.</summary>
    public abstract IReadOnlyList<string> paths { get; }

    /// <summary>Answers a request.</summary>
    public abstract string Answer(string path, string data);

    /// <summary>Reads a list from the publisher's files.</summary>
    protected static List<T> Read<T>(string name) => Json.Read<List<T>>(Resources.Load<string>($"Publisher/{name}") ?? "[]");

    /// <param name="reason">A text's id, or a text for the log.</param>
    public static string Refuse(string reason) => Json.Write(new Refusal { msg = reason });

    private sealed class Refusal
    {
        public int ret = 1;
        public string msg = "";
    }
}
