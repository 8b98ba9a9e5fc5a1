using System.Collections.Concurrent;
using System.Globalization;

namespace Grimsquad.Devtools;

public enum LineKind { Log, Command, Answer, Warning, Error, Exception }

/// <param name="source">Who says it, as far as known.</param>
/// <param name="trace">Where an error came from.</param>
public sealed record LogLine(DateTime time, LineKind kind, string source, string text, string trace)
{
    /// <summary>How often it came in a row, where that is counted.</summary>
    public int count = 1;

    private string clock => time.ToString("HH:mm:ss.fff", CultureInfo.InvariantCulture);
    private string said => source is LogBook.ConsoleSource or LogBook.UnknownSource ? text : $"{source}: {text}";

    /// <summary>As it is copied, with its kind unless it is an ordinary line.</summary>
    public override string ToString() => kind is LineKind.Warning or LineKind.Error or LineKind.Exception ? $"{clock}: {kind}:{said}" : $"{clock}: {said}";

    /// <summary>The same with where it came from, behind a mark that one can search for.</summary>
    public string WithTrace() => $"{clock}: {said}#@#{trace}";
}

/// <summary>The latest of what was logged, and of what the console was told and answered.</summary>
public sealed class LogBook : IDisposable
{
    public const int Most = 500;
    internal const string ConsoleSource = "Console", UnknownSource = "Game";
    private const int LongestSource = 22;

    private readonly ConcurrentQueue<(LogLevel level, string text)> _arrived = [];

    /// <summary>The oldest first. Errors with a trace also stand in <see cref="exceptions"/>, which others don't push out.</summary>
    public List<LogLine> messages { get; } = [];
    public List<LogLine> exceptions { get; } = [];

    /// <summary>Grows with each change.</summary>
    public int version { get; private set; }

    /// <summary>Listens to what the platform and the game report, from whatever thread.</summary>
    public LogBook() => Log.written += Take;

    public void Dispose() => Log.written -= Take;

    /// <summary>Enters what was reported since the last time.</summary>
    public void Read()
    {
        while (_arrived.TryDequeue(out var line))
        {
            int end = line.text.IndexOf('\n');
            ApplicationOnLogMessageReceived(end < 0 ? line.text : line.text[..end].TrimEnd(), end < 0 ? "" : line.text[(end + 1)..],
                line.level == LogLevel.Info ? LineKind.Log : line.level == LogLevel.Warning ? LineKind.Warning : end < 0 ? LineKind.Error : LineKind.Exception);
        }
    }

    /// <param name="condition">What happened.</param>
    public void ApplicationOnLogMessageReceived(string condition, string stackTrace, LineKind type)
    {
        condition = condition.Replace("Log:", "");
        // "Http: ..." and "HealthHandler of Player: ..." name their source.
        int end = condition.IndexOf(": ", StringComparison.Ordinal);
        bool isNamed = end is > 0 and <= LongestSource && !condition[..end].Contains(' ');
        Enter(new LogLine(DateTime.Now, type, isNamed ? condition[..end] : UnknownSource, isNamed ? condition[(end + 2)..] : condition, stackTrace));
    }

    public void Add(LineKind kind, string text, string trace = "") => Enter(new LogLine(DateTime.Now, kind, ConsoleSource, text, trace));

    /// <summary>Takes back the last command and its answer, if it was this one.</summary>
    public void Retract(string command)
    {
        if (messages.Count > 1 && messages[^1].kind == LineKind.Answer && messages[^2] is { kind: LineKind.Command } last && last.text.StartsWith($"{command} ", StringComparison.Ordinal))
            messages.RemoveRange(messages.Count - 2, 2);
    }

    private void Take(LogLevel level, string text) => _arrived.Enqueue((level, text));

    /// <summary>Adds a line; what repeats stands there as often as it came.</summary>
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
