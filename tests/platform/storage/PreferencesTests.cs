/*
 * Checks that preferences survive restarts, damaged files, links and locks. Each test works in a
 * data folder of its own, where it writes or spoils the files behind the static Preferences class.
 * Reload stands for a restart: it makes the next reads come from the files instead of from memory.
 * Save keeps the state before it in a second file, which the tests on damage and locking rely on.
 */
using System.Globalization;

namespace Grimsquad.Tests.Storage;

public sealed class PreferencesTests : IDisposable
{
    /// <summary>
    /// The test framework creates an instance for each test and disposes it afterwards, so no files
    /// pass from one test to the next.
    /// </summary>
    private readonly DataFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [Fact]
    public void ValuesComeBackAfterARestartInAnyCulture()
    {
        var culture = CultureInfo.CurrentCulture;
        try
        {
            // A culture with a decimal comma would spoil the JSON if numbers were written by its
            // rules. The finally block puts the old culture back even if saving throws.
            CultureInfo.CurrentCulture = new CultureInfo("") { NumberFormat = { NumberDecimalSeparator = "," } };
            Preferences.SetString("Name", "Größe \"7\"\n龍");
            Preferences.SetInt("Count", -3);
            Preferences.SetInt("Gone", 1);
            Preferences.Delete("Gone");
            Assert.True(Preferences.Save());
            Preferences.Reload();
        }
        finally
        {
            CultureInfo.CurrentCulture = culture;
        }
        Assert.Equal("Größe \"7\"\n龍", Preferences.GetString("Name"));
        Assert.Equal(-3, Preferences.GetInt("Count"));
        Assert.False(Preferences.Has("Gone"));
        // Reading a text as a number gives the caller's default, not an exception.
        Assert.Equal(9, Preferences.GetInt("Name", 9));
    }

    [Theory]
    [InlineData("{\n  \"Name\": \"Juno\",\n  \"Played\": 1", 1)] // cut off
    [InlineData("{\n  \"Name\": \"Juno\",\n  \"Played\": \u0000\u0000\n}", 0)]
    [InlineData("[1]", 0)]
    public void ADamagedFileIsKeptAndItsIntactValuesAreRead(string damaged, int played)
    {
        File.WriteAllText(_folder.File("preferences.json"), damaged);
        Assert.Equal((played, damaged.Contains("Juno") ? "Juno" : "", true),
            (Preferences.GetInt("Played"), Preferences.GetString("Name"), Preferences.wasDamaged));
        // The damaged text is kept unchanged under another name, so the save below can't destroy
        // it.
        Assert.Equal(damaged, File.ReadAllText(_folder.File("preferences.broken-1.json")));

        Preferences.SetInt("Played", 2);
        Preferences.Save();
        Preferences.Reload();
        Assert.Equal(2, Preferences.GetInt("Played"));
    }

    /// <summary>Flips each bit of the file: either that does no harm, or all values are from the previous save.</summary>
    [Fact]
    public void AllValuesAreFromTheSameSave()
    {
        string file = _folder.File("preferences.json"), previous = _folder.File("preferences.previous.json");
        // After two saves the main file holds moment 2 and the previous one moment 1.
        for (int moment = 1; moment <= 2; moment++)
        {
            Preferences.SetInt("Cents", moment);
            Preferences.SetString("Goods", $"for {moment}");
            Preferences.Save();
        }
        byte[] newest = File.ReadAllBytes(file), before = File.ReadAllBytes(previous);
        for (int bit = 0; bit < newest.Length * 8; bit++)
        {
            byte[] damaged = [.. newest];
            // The remainder is taken before the shift: bit 13 is in byte 1, with the mask 1 << 5 =
            // 32.
            damaged[bit / 8] ^= (byte)(1 << bit % 8);
            File.WriteAllBytes(file, damaged);
            Preferences.Reload();
            int moment = Preferences.GetInt("Cents");
            // The number and the text must name the same moment, 1 if the previous save was used
            // and 2 otherwise. A mixture such as 2 with "for 1" fails. Restoring doesn't count as
            // damage, since a whole save was found.
            Assert.Equal((Preferences.wasRestored ? 1 : 2, $"for {moment}", false),
                (moment, Preferences.GetString("Goods"), Preferences.wasDamaged));
            // Frees the name for the next round. File.Delete does nothing if the file is missing,
            // as it may be after a harmless flip.
            File.Delete(_folder.File("preferences.broken-1.json"));
        }
        Assert.Equal(before, File.ReadAllBytes(previous));
    }

    [Fact]
    public void InvalidValuesAreLeftOut()
    {
        // C exceeds the largest int, 2147483647, and D the largest float, about 3.4e38. Each bad
        // entry is dropped alone, so E remains.
        File.WriteAllText(_folder.File("preferences.json"), """{ "A": null, "B": [1], "C": 99999999999, "D": 1e99, "E": 5 }""");
        Assert.Equal([false, false, false, false, true], "ABCDE".Select(static key => Preferences.Has(key.ToString())));
    }

    [Fact]
    public void ALinkedFileStaysALink()
    {
        string elsewhere = _folder.File("elsewhere.json");
        File.WriteAllText(elsewhere, """{ "Played": 1 }""");
        File.CreateSymbolicLink(_folder.File("preferences.json"), elsewhere);
        Preferences.SetInt("Played", 2);
        Assert.True(Preferences.Save());
        Assert.Contains("2", File.ReadAllText(elsewhere));
        // Replacing the file by renaming a new one over it would turn the link into a plain file,
        // so saving has to write to the link's target.
        Assert.Equal(elsewhere, new FileInfo(_folder.File("preferences.json")).LinkTarget);
    }

    [Fact]
    public void AFileThatAnotherProgramHoldsIsNotDamaged()
    {
        // Two saves leave a previous file with the value 1. Falling back to it because of the lock
        // would therefore show in the value and in wasRestored.
        foreach (int moment in (int[])[1, 2])
        {
            Preferences.SetInt("Played", moment);
            Preferences.Save();
        }
        var scanner = new FileStream(_folder.File("preferences.json"), FileMode.Open, FileAccess.Read, FileShare.None);
        Preferences.Reload();
        Assert.Throws<InaccessibleFileException>(Preferences.Load);
        // Releases the lock once, after 300 ms. It is started only after Load has failed, so that
        // Load meets the lock for certain, while the read below has to wait until the file is
        // free.
        using var end = new Timer(_ => scanner.Dispose(), null, 300, Timeout.Infinite);
        Assert.Equal((2, false), (Preferences.GetInt("Played"), Preferences.wasRestored));
    }

    [Fact]
    public void RemainsOfAnInterruptedWriteDoNoHarm()
    {
        Preferences.SetInt("Played", 1);
        Preferences.Save();
        // Half a file under the temporary name must neither be read in place of the real one nor
        // block the next save.
        File.WriteAllText(_folder.File("preferences.json.new"), "{ \"Pla");
        Preferences.Reload();
        Assert.Equal(1, Preferences.GetInt("Played"));
        Preferences.SetInt("Played", 2);
        Preferences.Save();
        Preferences.Reload();
        Assert.Equal(2, Preferences.GetInt("Played"));
    }
}
