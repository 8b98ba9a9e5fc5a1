namespace Grimsquad.Content;

/// <summary>Collects faults in the game's content, one sentence each, and has the checks that subjects share.</summary>
internal sealed class ContentFaults
{
    private readonly List<string> _faults = [], _missing = [];

    private readonly HashSet<string> _textIds = [.. Localizer.ReadTable("en").Select(static text => text.Key)];

    /// <summary>Missing templates come last.</summary>
    public List<string> all => [.. _faults.Distinct(), .. _missing];

    public void Add(string fault) => _faults.Add(fault);

    /// <summary>Checks that each id, except the given ones, has exactly one record.</summary>
    public void CheckIds<K, T>(params T[] without)
        where K : IListItem<T>
        where T : struct, Enum
    {
        var records = ListConfig<K, T>.getSpecsList();
        foreach (var id in Enum.GetValues<T>().Except(without))
        {
            int count = records.Count(record => record.id.Equals(id));
            if (count != 1)
                Add($"The table of {typeof(T).Name} has {count} records for {id}; it needs one.");
        }
    }

    public void CheckTemplate(Enum user, string path)
    {
        if (path != "" && Resources.Load<Template>(path) == null)
            _missing.Add($"{user} needs the template \"{path}\", which isn't there.");
    }

    /// <summary>Checks that the English table has the text; <see cref="TextTables"/> checks the other languages.</summary>
    public void CheckText(string id)
    {
        if (!_textIds.Contains(id))
            Add($"The text {id} is missing in \"en\".");
    }
}
