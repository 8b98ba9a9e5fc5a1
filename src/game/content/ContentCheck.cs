namespace Grimsquad.Content;

/// <summary>Runs every subject's content checks. The object with the content tables has to exist.</summary>
public static class ContentCheck
{
    /// <summary>Returns one sentence for each fault.</summary>
    public static List<string> Run()
    {
        var faults = new ContentFaults();
        foreach (var subject in ContentSubject.subjects)
            subject.Check(faults);

        foreach (string id in TextUses.Find())
            faults.CheckText(id);
        TextTables.Check(faults);
        return faults.all;
    }
}
