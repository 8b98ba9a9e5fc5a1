namespace Grimsquad.Core;

/// <summary>What a command can be told, such as a count.</summary>
public sealed record Argument(string name, string about)
{
    public static readonly Argument
        Count = new("count", "whole number"),
        Number = new("number", "may have a fraction"),
        Switch = new("on", "1 or 0; nothing turns it over");
}

/// <summary>A line that developers type to look at the running game or to change it.</summary>
/// <param name="about">What comes of it, in a few words. It can be found by them, too.</param>
/// <param name="run">
/// Gets the rest of the line, and answers in a sentence how things stand now. What can't be done is thrown as a <see cref="CommandFault"/>,
/// before anything has changed.
/// </param>
public sealed class Command(string name, string about, Argument[] arguments, Func<string, string> run)
{
    public string name { get; } = name;
    public string about { get; } = about;
    public IReadOnlyList<Argument> arguments { get; } = arguments;

    /// <summary>What else there is to know.</summary>
    public string manual = "";

    /// <summary>A short word for the same.</summary>
    public string alias = "";

    /// <summary>How things stand that it changes.</summary>
    public Func<string>? present;

    /// <summary>Whether it changes the player's profile, for good.</summary>
    public bool savesProfile;

    /// <summary>Works, but isn't offered.</summary>
    public bool isHidden;

    public string Run(string args) => run(args);
}

/// <summary>
/// The commands of one subject. They stand beside what they change, and are found by their type, so a new set needs no list.
/// </summary>
public abstract class CommandSet
{
    public abstract Command[] commands { get; }
}

/// <summary>A command can't do what it was asked for; the message says why.</summary>
public sealed class CommandFault(string message) : Exception(message);
