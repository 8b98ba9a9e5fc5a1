/*
 * Checks that ContentCheck passes the game's own content and names the faults planted in it. Each
 * fault test damages a translation or a record first, runs the check and then looks for the
 * messages. A missing translation is no fault there but a task that TextTables.Prepare writes out.
 */
using Grimsquad.Combat;
using Grimsquad.Content;

namespace Grimsquad.Tests.Content;

public sealed class ContentCheckTests : GameFixture
{
    [Fact]
    public void TheContentCheckFindsNoFaults() => Assert.Empty(ContentCheck.Run());

    [Fact]
    public void AMissingTranslationIsATaskAndABrokenOneAFault()
    {
        string german = Resources.Load<string>("Localization/de")!;
        // PAUSED loses its line to an unknown key, PERCENT gets a wrong placeholder, and QUIT gets
        // both a surplus semicolon and a character without a font. The last two lines make the
        // three faults; the renamed key adds none.
        string changed = german.Replace("\nPAUSED;", "\nPAUSE;").Replace("\nPERCENT;{0}", "\nPERCENT;{1}")
            .Replace("\nQUIT;", "\nQUIT;Weg;\u0F00");
        Resources.Add("Localization/de", () => changed);
        var faults = ContentCheck.Run();
        // The German table goes back before the asserts, so a failing one doesn't leave the
        // changed text behind.
        Resources.Add("Localization/de", () => german);
        Assert.Equal(3, faults.Count);
        foreach (string start in (string[])["The text PERCENT has other",
            "In \"de\" one \";\"", "No font has these characters of \"de\": \u0F00"])
            Assert.Single(faults, fault => fault.StartsWith(start, StringComparison.Ordinal));

        File.WriteAllText(folder.File("en.txt"), Resources.Load<string>("Localization/en"));
        File.WriteAllText(folder.File("de.txt"), changed);
        using var tasks = new StringWriter();
        TextTables.Prepare(folder.path, tasks);
        // The line break put before the output lets the first task match as well.
        foreach (string start in (string[])["The text PAUSED (\"Paused\") is missing",
            "The text PAUSE, which", "The text PERCENT has other"])
            Assert.Contains($"\nde: {start}", "\n" + tasks);
        // Prepare also adds the missing key to the file, with no text after it.
        Assert.Contains("\nPAUSED;\n", File.ReadAllText(folder.File("de.txt")));
    }

    [Fact]
    public void ABrokenReferenceIsNamed()
    {
        // One wrong id breaks two rules: SHOTGUN has no record left, and a character still carries
        // it.
        WeaponConfig.getSpecs(WeaponIds.SHOTGUN)!.id = WeaponIds.MACHINE_GUN;
        CharacterConfig.getSpecs(CharacterIds.CHARACTER_SHOTGUN)!.CharacterAttachments = [new("Prefabs/Nothing", "Head")];

        var faults = ContentCheck.Run();
        Assert.Contains(faults, fault => fault.Contains("0 records for SHOTGUN"));
        Assert.Contains(faults, fault => fault.Contains("CHARACTER_SHOTGUN carries SHOTGUN"));
        Assert.Contains("CHARACTER_SHOTGUN needs the template \"Prefabs/Nothing\", which isn't there.", faults);
    }
}
