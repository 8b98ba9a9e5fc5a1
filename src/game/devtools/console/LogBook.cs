using System.Collections.Concurrent;
using System.Globalization;

namespace Grimsquad.Devtools;

public enum LineKind { Log, Command, Answer, Warning, Error, Exception }

/// <param name="source">The author of the line, if known.</param>
/// <param name="trace">The stack trace of an error.</param>
public sealed record LogLine(DateTime time, LineKind kind, string source, string text, string trace)
{
    private string clock => time.ToString("HH:mm:ss.fff", CultureInfo.InvariantCulture);
    private string said => source is LogBook.ConsoleSource or LogBook.UnknownSource ? text : $"{source}: {text}";

    /// <summary>The line as it is copied. Warnings and errors name their kind.</summary>
    public override string ToString() =>
        kind is LineKind.Warning or LineKind.Error or LineKind.Exception ? $"{clock}: {kind}:{said}" : $"{clock}: {said}";

    /// <summary>The same with its stack trace, behind a mark that can be searched for.</summary>
    public string WithTrace() => $"{clock}: {said}#@#{trace}";
}

/// <summary>The latest log messages, console commands and answers.</summary>
public sealed class LogBook : IDisposable
{
    public const int Most = 500;
    internal const string ConsoleSource = "Console", UnknownSource = "Game";
    private const int LongestSource = 22;

    private readonly ConcurrentQueue<(LogLevel level, string text)> _arrived = [];

    /// <summary>
    /// All lines, oldest first. Errors with a trace are also in <see cref="exceptions"/>, where other lines can't push them out.
    /// </summary>
    public List<LogLine> messages { get; } = [];
    public List<LogLine> exceptions { get; } = [];

    /// <summary>Increases with each change.</summary>
    public int version { get; private set; }

    /// <summary>Listens to log messages of the platform and the game, from any thread.</summary>
    public LogBook() => Log.written += Take;

    public void Dispose() => Log.written -= Take;

    /// <summary>Adds the messages that have arrived since the last call.</summary>
    public void Read()
    {
        while (_arrived.TryDequeue(out var line))
        {
            int end = line.text.IndexOf('\n');
            TakeMessage(end < 0 ? line.text : line.text[..end].TrimEnd(), end < 0 ? "" : line.text[(end + 1)..],
                line.level == LogLevel.Info ? LineKind.Log : line.level == LogLevel.Warning ? LineKind.Warning
                    : end < 0 ? LineKind.Error : LineKind.Exception);
        }
    }

    /// <param name="condition">The message.</param>
    public void TakeMessage(string condition, string stackTrace, LineKind type)
    {
        condition = condition.Replace("Log:", "");
        // "Http: ..." and "HealthHandler of Player: ..." name their source.
        int end = condition.IndexOf(": ", StringComparison.Ordinal);
        bool isNamed = end is > 0 and <= LongestSource && !condition[..end].Contains(' ');
        Enter(new LogLine(DateTime.Now, type, isNamed ? condition[..end] : UnknownSource,
            isNamed ? condition[(end + 2)..] : condition, stackTrace));
    }

    public void Add(LineKind kind, string text, string trace = "") => Enter(new LogLine(DateTime.Now, kind, ConsoleSource, text, trace));

    /// <summary>Removes the last command and its answer, if it was the given command.</summary>
    public void Retract(string command)
    {
        if (messages.Count > 1 && messages[^1].kind == LineKind.Answer && messages[^2] is { kind: LineKind.Command } last
            && last.text.StartsWith($"{command} ", StringComparison.Ordinal))
            messages.RemoveRange(messages.Count - 2, 2);
    }

    private void Take(LogLevel level, string text) => _arrived.Enqueue((level, text));

    private void Enter(LogLine line)
    {
        version++;
        Enter(messages, line);
        if (line.kind == LineKind.Exception)
            Enter(exceptions, line);
    }

    private static void Enter(List<LogLine> lines, LogLine line)
    {
        lines.Add(line);
        if (lines.Count > Most)
            lines.RemoveAt(0);
    }
}
