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

        // Each text that the program asks for by its id must be in every table, and each table must have what the English one has.
        foreach (string id in TextUses.Find())
            faults.CheckText(id);
        foreach (var (id, _) in Localizer.ReadTable("en"))
            faults.CheckText(id);
        return faults.all;
    }
}
