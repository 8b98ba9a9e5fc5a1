using System.Globalization;

namespace Grimsquad.Services;

/// <summary>A command in a link: a verb and its arguments, separated by single spaces.</summary>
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

    /// <summary>The number of words, including the verb.</summary>
    public int length => _words.Length;

    /// <summary>The first argument as a number.</summary>
    public int number => NumberAt(1);

    /// <summary>The word at an index; empty if there is none.</summary>
    public string this[int index] => index < _words.Length ? _words[index] : "";

    /// <summary>Returns 0 if the word isn't a number.</summary>
    public int NumberAt(int index) =>
        int.TryParse(this[index], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number) ? number : 0;

    public static IEnumerable<DeeplinkCommand> Read(string link) =>
        link.Split(';').Select(static command => new DeeplinkCommand(command)).Where(static command => command.verb != "");
}
