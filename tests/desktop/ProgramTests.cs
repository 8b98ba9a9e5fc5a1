/*
 * Starts the real program as a process of its own and judges it by its exit status, its error
 * output and the files it leaves. Start gives each run the test's data folder, so a test can
 * prepare files there beforehand and read the profile afterwards. Runs are limited by a number of
 * frames, and wrong options or unusable folders must end them with status 2.
 */
using System.Diagnostics;
using System.Text.Json;
using Raylib_cs;

namespace Grimsquad.Tests.Desktop;

/// <summary>A test that starts the real program in a window. It is skipped without a display.</summary>
public class WindowFactAttribute : FactAttribute
{
    public WindowFactAttribute()
    {
        // Only Linux is asked for DISPLAY, since the other systems don't announce their screens by
        // this variable.
        if (OperatingSystem.IsLinux() && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY")))
            Skip = "There is no display to open a window on.";
    }
}

public sealed class ProgramTests : IDisposable
{
    private readonly DataFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [WindowFact]
    public unsafe void TheYardIsDrawnInARealWindow()
    {
        string picture = _folder.File("yard.png");
        var (status, errors) = Start("--scene", "Yard", "--seed", "1", "--size", "800x450", "--frames", "30", "--screenshot", picture);
        Assert.True(status == 0, $"The program ended with status {status}: {errors}");

        var image = Raylib.LoadImage(picture);
        Assert.Equal((800, 450), (image.Width, image.Height));
        var colors = new HashSet<int>();
        // Each third pixel in both directions is enough: 267 columns by 150 rows give 40,050
        // samples.
        for (int y = 0; y < image.Height; y += 3)
        {
            for (int x = 0; x < image.Width; x += 3)
                colors.Add(Raylib.ColorToInt(Raylib.GetImageColor(image, x, y)));
        }
        Raylib.UnloadImage(image);
        Assert.True(colors.Count > 500, $"A street has thousands of shades, not {colors.Count}.");
    }

    /// <summary>The city is built on a second thread while the window shows the loading screen.</summary>
    [WindowFact]
    public void AMissionStartsInAWindow()
    {
        string report = _folder.File("report.json");
        var (status, errors) = Start("--seed", "5", "--quality", "0", "--frames", "60", "--report", report);
        Assert.True(status == 0, $"The program ended with status {status}: {errors}");
        using var figures = JsonDocument.Parse(File.ReadAllText(report));
        // Sixty frames are too few to finish a mission, so the report of one that has started says
        // "unfinished".
        Assert.Equal("unfinished", figures.RootElement.GetProperty("mission").GetProperty("result").GetString());
    }

    [Theory]
    [InlineData("There is no scene \"Moon\"", "--scene", "Moon")]
    [InlineData("--size takes a width and a height", "--size", "big")]
    [InlineData("--size takes a width and a height from 320x200", "--size", "1x1")]
    [InlineData("--frames needs a value", "--frames")]
    [InlineData("--data needs a value", "--data", "")]
    [InlineData("There is no option \"--fly\"", "--fly")]
    public void AWrongOptionIsExplainedInOneSentence(string sentence, params string[] arguments)
    {
        var (status, errors) = Start(arguments);
        // Status 2 sets a refused start apart from a crash, and the single line below rules out a
        // stack trace.
        Assert.Equal(2, status);
        Assert.StartsWith(sentence, errors);
        Assert.Single(errors.TrimEnd().Split('\n'));
    }

    [Fact]
    public void AnUnusableDataFolderIsReportedInOneSentence()
    {
        string file = _folder.File("file");
        File.WriteAllText(file, "");
        // Start has already passed a --data of its own. The one given here comes later and must
        // win, as the file's name in the message shows.
        var (status, errors) = Start("--headless", "--frames", "1", "--data", file);
        Assert.Equal(2, status);
        Assert.Contains(file, Assert.Single(errors.TrimEnd().Split('\n')));
    }

    [Fact]
    public void ASecondGameRefusesTheSameDataFolder()
    {
        // The test holds the lock file open without sharing, as a running game would, so the
        // program can't open it.
        using var first = new FileStream(_folder.File("in-use"), FileMode.Create, FileAccess.Write, FileShare.None);
        var (status, errors) = Start("--headless", "--frames", "1");
        Assert.Equal(2, status);
        Assert.Contains("Another game", Assert.Single(errors.TrimEnd().Split('\n')));
    }

    [Theory]
    [InlineData("preferences.json")]
    [InlineData("installation.json")]
    public void ASaveThatCannotBeOpenedEndsTheStart(string name)
    {
        using var backup = new FileStream(_folder.File(name), FileMode.Create, FileAccess.Write, FileShare.None);
        var (status, errors) = Start("--headless", "--frames", "1");
        Assert.Equal(2, status);
        Assert.Contains(name, Assert.Single(errors.TrimEnd().Split('\n')));
        // The refused start may leave its lock file but no other: a new save written here would
        // take the place of one that merely couldn't be read.
        Assert.Equal([name, "in-use"], Directory.GetFiles(_folder.path).Select(Path.GetFileName).OrderDescending());
    }

    [Fact]
    public void ATrialKeepsItsProfileInAFolderOfItsOwn()
    {
        Start("--headless", "--frames", "200", "--scene", "Mission", "--mission", "9");
        // A trial of mission 9 gives a profile whose highest completed index is 7. The trials
        // below must not change this number.
        Assert.Equal(7, ReadMissions()); // the folder was empty, so the trial's profile is in it

        Preferences.Reload();
        // Without this mark the profile counts as a player's, so the next trials have to go to the
        // "trials" folder.
        Preferences.Delete("MadeByTrial"); // as if somebody had played
        Preferences.Save();
        Start("--headless", "--frames", "200", "--scene", "Mission", "--mission", "12");
        Start("--headless", "--frames", "200", "--event", "lanterns");
        Assert.Equal(7, ReadMissions());
        Folders.Use(_folder.File("trials"));
        Assert.NotEqual(7, ReadMissions());

        static int ReadMissions()
        {
            // Another process wrote the file, so the preferences in memory are out of date until
            // they are reloaded.
            Preferences.Reload();
            return ProfileText.Read(Preferences.GetString(LocalSave.Key)).highestCompletedLevelIndex;
        }
    }

    private (int status, string errors) Start(params string[] arguments)
    {
        var start = new ProcessStartInfo("dotnet") { RedirectStandardError = true, RedirectStandardOutput = true };
        start.ArgumentList.Add(typeof(Grimsquad.Desktop.Window).Assembly.Location);
        foreach (string argument in (string[])["--data", _folder.path, .. arguments])
            start.ArgumentList.Add(argument);
        using var program = Process.Start(start)!;
        // Nobody awaits this, but it keeps the output pipe empty. If the pipe filled up, the
        // program would block, and the read of its errors below would never end.
        program.StandardOutput.ReadToEndAsync();
        string errors = program.StandardError.ReadToEnd();
        program.WaitForExit();
        return (program.ExitCode, errors);
    }
}
