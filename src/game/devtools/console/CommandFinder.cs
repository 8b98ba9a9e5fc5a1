namespace Grimsquad.Devtools;

/// <summary>Finds commands by letters of their name, which needn't be adjacent, and by words of their description.</summary>
public static class CommandFinder
{
    private const int WholeName = 1000, InName = 500, AboutWord = 400, ManualWord = 330, Apart = 300;

    /// <summary>A typed plural also finds words in the singular, if they have at least this many letters.</summary>
    private const int LongWord = 4;

    /// <summary>Lists matching commands, best first. Arguments behind a complete name are ignored.</summary>
    public static void Find(string typed, List<Command> into)
    {
        into.Clear();
        var (name, args) = CommandBook.Split(typed);
        if (CommandBook.Find(name) is { } meant && typed.Contains(' '))
        {
            into.Add(meant);
            return;
        }
        string[] words = typed.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        into.AddRange(CommandBook.all.Where(static command => !command.isHidden)
            .Select(command => (command, score: words.Length == 0 ? 1 : words.Min(word => Score(command, word))))
            .Where(static found => found.score > 0).OrderByDescending(static found => found.score).Select(static found => found.command));
        if (into.Count == 0 && args != "" && CommandBook.Split(typed).name is { Length: > 0 } first)
            Find(first, into); // "gems 500" finds what "gems" does
    }

    /// <summary>The command whose name differs least from the typed one.</summary>
    public static Command Nearest(string name) => CommandBook.all.Where(static command => !command.isHidden)
        .MinBy(command => Distance(name.ToLowerInvariant(), command.name.ToLowerInvariant()))!;

    /// <summary>Marks the typed letters in a name. False if the name doesn't contain all of them in this order.</summary>
    public static bool Mark(string name, ReadOnlySpan<char> typed, Span<bool> marks)
    {
        marks.Clear();
        int whole = name.AsSpan().IndexOf(typed, StringComparison.OrdinalIgnoreCase);
        if (whole >= 0)
        {
            marks.Slice(whole, typed.Length).Fill(true);
            return true;
        }
        int at = 0;
        for (int i = 0; i < typed.Length; i++, at++)
        {
            int next = IndexOf(name, at, typed[i]), head = next;
            if (next < 0)
                return false;
            // Prefer the first letter of a word to a letter inside one.
            while (head > at && !char.IsUpper(name[head]))
                head = IndexOf(name, head + 1, typed[i]);
            marks[at = head > next && Remains(name, head + 1, typed[(i + 1)..]) ? head : next] = true;
        }
        return true;
    }

    private static int Score(Command command, string word)
    {
        if (command.name.Equals(word, StringComparison.OrdinalIgnoreCase) || command.alias.Equals(word, StringComparison.OrdinalIgnoreCase))
            return WholeName;
        int at = command.name.IndexOf(word, StringComparison.OrdinalIgnoreCase);
        if (at >= 0)
            return InName + (at == 0 || char.IsUpper(command.name[at]) ? 50 : 0) - command.name.Length;
        if (HasWord(command.about, word))
            return AboutWord - command.about.Length;
        if (HasWord(command.manual, word))
            return ManualWord;
        Span<bool> marks = stackalloc bool[command.name.Length];
        return Mark(command.name, word, marks) ? Apart - (marks.LastIndexOf(true) - marks.IndexOf(true)) * 3 - marks.IndexOf(true) : 0;
    }

    /// <summary>Whether a word of the text begins with the given word.</summary>
    private static bool HasWord(string text, string word) =>
        text.Split([' ', ',', '.', ':', ';', '\''], StringSplitOptions.RemoveEmptyEntries)
            .Any(told => told.StartsWith(word, StringComparison.OrdinalIgnoreCase)
                || told.Length >= LongWord && word.Equals($"{told}s", StringComparison.OrdinalIgnoreCase));

    private static int IndexOf(string name, int from, char letter)
    {
        int found = from >= name.Length ? -1 : name.AsSpan(from).IndexOfAny(char.ToLowerInvariant(letter), char.ToUpperInvariant(letter));
        return found < 0 ? -1 : from + found;
    }

    private static bool Remains(string name, int from, ReadOnlySpan<char> letters)
    {
        foreach (char letter in letters)
        {
            from = IndexOf(name, from, letter) + 1;
            if (from == 0)
                return false;
        }
        return true;
    }

    /// <summary>Number of letters to change, add or remove to turn one text into the other.</summary>
    private static int Distance(string from, string to)
    {
        int[] row = [.. Enumerable.Range(0, to.Length + 1)];
        for (int i = 1; i <= from.Length; i++)
        {
            int corner = row[0];
            row[0] = i;
            for (int j = 1; j <= to.Length; j++)
                (corner, row[j]) = (row[j], Math.Min(Math.Min(row[j], row[j - 1]) + 1, corner + (from[i - 1] == to[j - 1] ? 0 : 1)));
        }
        return row[^1];
    }
}
