/*
 * Tests the encrypted settings and the installation file that holds their key and the player's id.
 * CryptoPrefs stores each tested value in Preferences under a hash of its name, so the tests look
 * beneath it to check the format or plant damage. Others check that the id outlives a broken file,
 * and what missing values read as.
 */
using System.Globalization;

namespace Grimsquad.Tests.Core;

public sealed class CryptoPrefsTests : GameFixture
{
    [Fact]
    public void ValuesAreStoredInTheFormatOfEarlierBuilds()
    {
        // With a fixed key and vector the stored text can be predicted. The literals are compared
        // with the raw Preferences, because a change made to both writing and reading would go
        // unnoticed in a round trip, yet make saved settings unreadable.
        var installation = Installation.current;
        (installation.settingsKey, installation.settingsVector) = ("Wk9xR2hVcDdLbTRzVnE4Yk5wM2xHdTJh", "Lk3Tq8Vw+nB2cXo7RfHsEg==");
        SaveManager.Played = 1;
        CryptoPrefs.SetString("PlayerLanguage", "zhCN");
        Assert.Equal("Bq9cc9wBTHolkXk+XoTvtA==", Preferences.GetString("0332c6e2b8c4737cc5236cf76acc069e"));
        Assert.Equal("h+vAkz5SLbwWpSVm0+59tg==", Preferences.GetString(Helvix.Utils.md5("PlayerLanguage")));
    }

    /// <summary>With one wrong digit, the publisher would see an unknown player.</summary>
    [Theory]
    [InlineData("cut off")]
    [InlineData("a wrong digit")]
    [InlineData("a key that isn't one")]
    public void ThePlayersIdSurvivesADamagedFile(string damage)
    {
        string id = Installation.current.playerId, file = folder.File("installation.json"), text = File.ReadAllText(file);
        // Another folder gives another id here, so the equality at the end can't come about by
        // chance.
        using (new DataFolder())
            Assert.NotEqual(id, Installation.current.playerId);
        // The wrong digit keeps the file well formed and the id as long as before. The last case
        // has a key and vector of the usual 32 and 24 characters, so their length doesn't give
        // them away.
        File.WriteAllText(file, damage switch
        {
            "cut off" => text[..50],
            "a wrong digit" => text.Replace(id, (id[0] == '0' ? '1' : '0') + id[1..]),
            _ => $$"""{"playerId":"x","settingsKey":"{{new string('€', 32)}}","settingsVector":"{{new string('!', 24)}}"}""",
        });
        // Choosing the folder again makes the game read the damaged file. The id has to return,
        // and to be in the file again.
        Folders.Use(folder.path);
        Assert.Equal(id, Installation.current.playerId);
        Assert.Contains(id, File.ReadAllText(file));
    }

    [Fact]
    public void WithoutTheDataFolderTheSameComputerGivesTheSameId()
    {
        static string IdOn(string computer)
        {
            Outside.computer = computer;
            // Each call gets an empty folder, so the id can't come from a file.
            using var _ = new DataFolder();
            return Installation.current.playerId;
        }

        try
        {
            Assert.Equal(IdOn("one"), IdOn("one"));
            Assert.NotEqual(IdOn("one"), IdOn("other"));
        }
        finally
        {
            Outside.computer = "";
        }
    }

    [Fact]
    public void ValuesAreReadInAnyCulture()
    {
        var culture = CultureInfo.CurrentCulture;
        try
        {
            // If the current culture were used for writing, 0.5 would be stored as "0,5". A comma
            // is still understood when reading, as "1,5" shows below.
            CultureInfo.CurrentCulture = new CultureInfo("") { NumberFormat = { NumberDecimalSeparator = "," } };
            CryptoPrefs.SetFloat("Volume", 0.5f);
        }
        finally
        {
            CultureInfo.CurrentCulture = culture;
        }
        CryptoPrefs.SetString("Comma", "1,5");
        CryptoPrefs.SetString("Sixteen", "0123456789abcdef");
        CryptoPrefs.SetString("Empty", "");
        Assert.Equal(0.5f, CryptoPrefs.GetFloat("Volume"));
        Assert.Equal(1.5f, CryptoPrefs.GetFloat("Comma"));
        Assert.Equal("0123456789abcdef", CryptoPrefs.GetString("Sixteen"));
        Assert.Equal("", CryptoPrefs.GetString("Empty", "other"));
        // The default stands in for a missing value only: text that is no number reads as 0, not
        // as 7.
        Assert.Equal((7, 0), (CryptoPrefs.GetInt("Missing", 7), CryptoPrefs.GetInt("Sixteen", 7)));
    }

    [Theory]
    [InlineData("no Base64!")]
    [InlineData("AAAA")]
    public void ADamagedValueCountsAsMissing(string damaged)
    {
        // This goes round the encryption. The first text can't be decoded, and the second decodes
        // to three bytes, too few for a cipher block.
        Preferences.SetString(Helvix.Utils.md5("Played"), damaged);
        Assert.Equal(0, SaveManager.Played);
        Assert.Equal(5, CryptoPrefs.GetInt("Played", 5));
    }

    [Fact]
    public void AFreshDeviceHasTheFirstSettings()
    {
        Assert.Equal((1f, FrameRate.Auto, "0", false),
            (SaveManager.SoundVolume, SaveManager.FrameRate, SaveManager.LastLotteryTime, SaveManager.IsVisited));
        // An unset time is the start of Windows file time. It is compared in UTC because west of
        // Greenwich the local year would still be 1600.
        Assert.Equal(1601, SaveManager.LastSignTime.ToUniversalTime().Year);
        var now = DateTime.Now;
        SaveManager.LastSignTime = now;
        Assert.Equal(now, SaveManager.LastSignTime);
    }

    [Fact]
    public void FilesAreWrittenBesideTheFrame()
    {
        new SceneObject("Queue").Add<MainThreadExecManager>();
        string? read = null;
        // Loading starts in the callback of saving, so the file is there by then. The text comes
        // back with a line break added.
        SaveManager.SaveStringFile("Notes/1", "a", () => SaveManager.LoadStringFile("Notes/1", text => read = text));
        RunUntil(() => read != null);
        Assert.Equal("a\n", read);

        bool hasFailed = false;
        SaveManager.LoadStringFile("Notes/2", _ => { }, () => hasFailed = true);
        Assert.True(hasFailed);
        Assert.EndsWith("Notes/2 is not Exist!", Assert.Single(errors));
        errors.Clear();
    }
}
