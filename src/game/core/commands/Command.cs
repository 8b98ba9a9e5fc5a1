namespace Grimsquad.Core;

/// <summary>An argument of a command, such as a number.</summary>
public sealed record Argument(string name, string about)
{
    public static readonly Argument
        Count = new("count", "whole number"),
        Number = new("number", "may have a fraction"),
        Switch = new("on", "1 or 0; nothing turns it over");
}

/// <summary>A command for developers, which shows or changes the state of the running game.</summary>
/// <param name="about">A short description, which is also searched.</param>
/// <param name="run">
/// Receives the arguments and returns a sentence about the new state. Invalid arguments throw a
/// <see cref="CommandFault"/> before anything changes.
/// </param>
public sealed class Command(string name, string about, Argument[] arguments, Func<string, string> run)
{
    public string name { get; } = name;
    public string about { get; } = about;
    public IReadOnlyList<Argument> arguments { get; } = arguments;

    /// <summary>Further details.</summary>
    public string manual = "";

    /// <summary>A short alternative name.</summary>
    public string alias = "";

    /// <summary>Returns the current value of the setting that it changes.</summary>
    public Func<string>? present;

    /// <summary>Whether it changes the player's profile permanently.</summary>
    public bool savesProfile;

    /// <summary>Whether it works without being listed.</summary>
    public bool isHidden;

    public string Run(string args) => run(args);
}

/// <summary>The commands of a subject. They are defined next to the code that they change, and found by type.</summary>
public abstract class CommandSet
{
    public abstract Command[] commands { get; }
}

/// <summary>A command can't be executed; the message says why.</summary>
public sealed class CommandFault(string message) : Exception(message);
