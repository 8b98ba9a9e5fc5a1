namespace Grimsquad.Content;

/// <summary>Lets every subject check its content. It needs the tables' object in the world.</summary>
public static class ContentCheck
{
    /// <summary>What is wrong, a sentence each.</summary>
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
