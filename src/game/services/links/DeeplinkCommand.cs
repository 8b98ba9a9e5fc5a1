using System.Globalization;

namespace Grimsquad.Services;

/// <summary>One of the commands that a link is made of: a verb, and the words behind it. Between them stands a single blank.</summary>
public sealed class DeeplinkCommand
{
    private readonly string[] _words;

    private DeeplinkCommand(string command)
    {
        text = command.Trim();
        _words = [.. text.Split(' ').Select(static word => word.Trim())];
    }

    public string text { get; }
    public string verb => _words[0].ToLowerInvariant();

    /// <summary>How many words there are, with the verb.</summary>
    public int length => _words.Length;

    /// <summary>Its second word as a number.</summary>
    public int number => NumberAt(1);

    /// <summary>A word by its place; empty if it is missing.</summary>
    public string this[int index] => index < _words.Length ? _words[index] : "";

    /// <summary>0 for what is no number.</summary>
    public int NumberAt(int index) => int.TryParse(this[index], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number) ? number : 0;

    public static IEnumerable<DeeplinkCommand> Read(string link) => link.Split(';').Select(static command => new DeeplinkCommand(command)).Where(static command => command.verb != "");
}
