/*
 * Gathers the commands of all command sets, finds them by name or alias, and runs typed lines. Run
 * splits the line, logs it, looks up the command and logs its answer or its fault, so callers get
 * only a success flag and no exception from the command itself.
 */
namespace Grimsquad.Devtools;

/// <summary>All console commands, and the method that runs them.</summary>
public static class CommandBook
{
    private static Command[]? _all;

    /// <summary>
    /// Built on first use and then kept, so each set's commands are read once.
    /// </summary>
    public static IReadOnlyList<Command> all =>
        _all ??= [.. Kinds.CreateAll<CommandSet>().SelectMany(static set => set.commands)
            .OrderBy(static command => command.name, StringComparer.OrdinalIgnoreCase)];

    /// <summary>The line last run for each command.</summary>
    public static Dictionary<string, string> lastRuns { get; } = [];

    /// <summary>
    /// Commands without an alias have an empty one, which an empty name would otherwise match.
    /// </summary>
    public static Command? Find(string name) =>
        all.FirstOrDefault(command => Is(command.name, name) || command.alias != "" && Is(command.alias, name));

    /// <summary>Splits a line into the command's name and its arguments.</summary>
    public static (string name, string args) Split(string line)
    {
        line = line.Trim();
        // Spaces around the arguments are dropped: "gems   500" gives "gems" and "500".
        int end = line.IndexOf(' ');
        return end < 0 ? (line, "") : (line[..end], line[(end + 1)..].Trim());
    }

    /// <summary>Runs a line, and logs it with its answer.</summary>
    /// <returns>Whether the command succeeded.</returns>
    public static bool Run(string line, LogBook log)
    {
        var (name, args) = Split(line);
        log.Add(LineKind.Command, $"{name} {args}".TrimEnd());
        if (Find(name) is not { } command)
        {
            log.Add(LineKind.Error, $"There is no {name}. {CommandFinder.Nearest(name).name}?");
            return false;
        }
        try
        {
            // Comes before the command and inside the try, so if the backup throws, the command
            // doesn't run.
            if (command.savesProfile)
                ProfileBackup.Keep(log);
            string answer = command.Run(args);
            // Reached only on success, and stored under the command's full name even if its alias
            // was typed.
            lastRuns[command.name] = $"{command.name} {args}".TrimEnd();
            if (answer != "")
                log.Add(LineKind.Answer, answer);
            return true;
        }
        catch (Exception fault) when (fault is CommandFault or FormatException)
        {
            // Expected faults, such as a wrong argument, show only their message; others get a
            // trace as well.
            log.Add(LineKind.Error, fault.Message);
        }
        catch (Exception fault)
        {
            log.Add(LineKind.Error, $"{command.name} failed: {fault.Message}", trace: fault.ToString());
        }
        return false;
    }

    private static bool Is(string name, string typed) => name.Equals(typed, StringComparison.OrdinalIgnoreCase);
}
