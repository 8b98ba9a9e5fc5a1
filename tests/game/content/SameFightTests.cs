/*
 * Guards the repeatability of a scripted fight, which is boiled down to one hash: seed 5 has to
 * give the same hash again here and in a second process.
 */
using System.Diagnostics;
using System.Globalization;

namespace Grimsquad.Tests.Content;

public sealed class SameFightTests : WorldFixture
{
    [Fact]
    public void TheSameSeedAndInputGiveTheSameFightInEveryProcess()
    {
        ulong first = PlayAnew(5);
        Assert.NotEqual(first, PlayAnew(6));
        // The fight with seed 6 in between shows that nothing it leaves behind changes this one.
        Assert.Equal(first, PlayAnew(5));
        Assert.Equal(first, PlayElsewhere(5));
    }

    private static ulong PlayAnew(int seed)
    {
        using var folder = new DataFolder();
        return ScriptedFight.Play(seed);
    }

    private static ulong PlayElsewhere(int seed)
    {
        using var folder = new DataFolder();
        string[] arguments = ["exec", typeof(Program).Assembly.Location, folder.path, seed.ToString(CultureInfo.InvariantCulture)];
        using var game = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true })!;
        // Reading comes before waiting, as a child that fills the pipe would never exit.
        string end = game.StandardOutput.ReadToEnd();
        game.WaitForExit();
        return ulong.Parse(end, CultureInfo.InvariantCulture);
    }
}
