namespace Grimsquad.Services;

/// <summary>What the built-in publisher answers to one kind of request. A new one is found by its type.</summary>
internal abstract class PublisherTopic
{
    protected const string Game = FennickServer.game + "/index.php/";

    /// <summary>The parts of addresses, behind the host, that it answers.</summary>
    public abstract IReadOnlyList<string> paths { get; }

    /// <summary>Can be called from any thread.</summary>
    public abstract string Answer(string path, string data);

    /// <summary>Reads a list that belongs to the built-in publisher.</summary>
    protected static List<T> Read<T>(string name) => Json.Read<List<T>>(Resources.Load<string>($"Publisher/{name}") ?? "[]");

    /// <param name="reason">A text's id, or a text for whoever reads the log.</param>
    public static string Refuse(string reason) => Json.Write(new Refusal { msg = reason });

    private sealed class Refusal
    {
        public int ret = 1;
        public string msg = "";
    }
}
