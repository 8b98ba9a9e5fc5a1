using System.Globalization;

namespace Grimsquad.Services;

/// <summary>The last events and problems, each with its time. They stay in memory until the player sends them.</summary>
public static class SessionJournal
{
    private const int Lines = 4, LongestLine = 52;

    private static readonly Queue<string> Noted = [];

    public static string[] last
    {
        get
        {
            lock (Noted)
                return [.. Noted];
        }
    }

    /// <summary>Adds an entry. It can be called from any thread.</summary>
    public static void Note(string text)
    {
        string line = text.Split('\n')[0].Trim();
        line = Utils.deviceClock().ToLocalTime().ToString("HH:mm:ss  ", CultureInfo.InvariantCulture)
            + (line.Length > LongestLine ? line[..(LongestLine - 1)] + "…" : line);
        lock (Noted)
        {
            Noted.Enqueue(line);
            if (Noted.Count > Lines)
                Noted.Dequeue();
        }
    }

    public static void Clear()
    {
        lock (Noted)
            Noted.Clear();
    }
}
