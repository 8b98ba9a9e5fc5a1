/*
 * Drives the developer console and the interfaces for other programs against a running menu, and
 * checks what the game does in answer. The constructor opens the menu before it wakes the console,
 * and xUnit builds a new instance for each test, so no test uses the console object of another. A
 * test then presses keys, calls Run or sends a request, lets frames pass where the game needs
 * time, and reads the purse, the active panel, the log or the answered text.
 */
using Grimsquad.Devtools;
using Grimsquad.Screens;
using Grimsquad.Tests.Screens;

namespace Grimsquad.Tests.Devtools;

/// <summary>Uses the console over the menu by keys, and reads the screen as other programs do.</summary>
public sealed class ConsoleTests : MenuFixture
{
    private readonly KxConsole _console;

    public ConsoleTests()
    {
        OpenMenu();
        _console = KxConsole.WakeUp();
        RunFrames(2);
    }

    [Fact]
    public void TypedCommandsRunWithoutReachingTheMenu()
    {
        var panel = MenuPanelsManager.inst!.currentActivePanel;
        Press(Key.Grave);
        Type("gems 500");
        Press(Key.Enter); // completes the name
        Assert.Equal(0, game.purse.gems.amount);
        // The purse was still empty after the first Enter, so completing a name must not run the
        // command. This second Enter runs it and adds the 500.
        Press(Key.Enter);
        Assert.Equal(500, game.purse.gems.amount);
        Type("nosuchthing 1");
        Press(Key.Enter);
        Type("addGemsCmd 500"); // replaces the failed line
        Press(Key.Enter);
        Assert.Equal(1000, game.purse.gems.amount);
        // Up brings back the last line, addGemsCmd 500, so Enter lifts the purse from 1000 to
        // 1500.
        Press(Key.Up);
        Press(Key.Enter);
        Assert.Equal(1500, game.purse.gems.amount);
        Press(Key.Digit2);
        Assert.Same(panel, MenuPanelsManager.inst.currentActivePanel);
        _console.Run("DebugExplorerShow"); // a page without a command line
        Press(Key.Digit2);
        Assert.Same(panel, MenuPanelsManager.inst.currentActivePanel);
        Press(Key.Escape);
        Assert.Equal((false, false), (_console.isOpen, Scenes.Find<PopupHandler>() != null));
        RunSeconds(0.5f);
        // The same key switches the panel once the console is closed. Without this check the two
        // earlier presses would prove nothing, because a key without any effect leaves the panel
        // alone too.
        Press(Key.Digit2);
        Assert.NotSame(panel, MenuPanelsManager.inst.currentActivePanel);
    }

    [Fact]
    public void TheClosedConsoleAllocatesNothing()
    {
        // Opens and closes the console once, so that whatever its first use allocates falls
        // outside the 60 measured frames.
        Press(Key.Grave);
        Press(Key.Grave);
        Scenes.Load(TransitionManager.SCENE_NAME); // an empty scene
        RunSeconds(3);
        Assert.Equal(0, Garbage.Of(static () => RunFrames(60)));
    }

    [Fact]
    public void AKeyRunsItsSavedCommandUntilThatIsRemoved()
    {
        _console.Run("memadd addCoinsCmd 7");
        Press(Key.Grave);
        Press(Key.F1);
        Assert.Equal(7, game.purse.coins.amount);
        _console.Run("memrem addCoinsCmd 7");
        RunFrames(2);
        // A second run would make 14 coins, so 7 shows that the key no longer runs the removed
        // command.
        Press(Key.F1);
        Assert.Equal(7, game.purse.coins.amount);
    }

    [Fact]
    public void EveryOfferCanBeShown()
    {
        int seen = 0;
        // Run returns false for the first number without an offer, which ends the loop. The
        // numbers begin at 0, so seen is then also the number of offers.
        for (; _console.Run($"showPopupOffer {seen}"); seen++)
        {
            RunFrames(2);
            Scenes.Find<OfferPopup>()!.Close();
            RunFrames(1);
        }
        Assert.InRange(seen, 20, 100);
        Assert.Equal($"There are {seen} offers now.", _console.log.messages[^1].text);
    }

    [Fact]
    public void TheLogKeepsTheLatestLines()
    {
        // Writes the numbers 0 to Most, one line too many, and then two equal lines, which aren't
        // merged. Of these Most + 3 messages the oldest three have to go, so 3 comes first. The
        // exceptions got only Most + 1 lines and lost just the 0.
        for (int i = 0; i < LogBook.Most + 1; i++)
            _console.log.TakeMessage($"Http: {i}", "at home", LineKind.Exception);
        for (int i = 0; i < 2; i++)
            _console.log.TakeMessage("Again", "", LineKind.Log);
        Assert.Equal((LogBook.Most, "3", "Http"),
            (_console.log.messages.Count, _console.log.messages[0].text, _console.log.messages[0].source));
        Assert.Equal((LogBook.Most, "1"), (_console.log.exceptions.Count, _console.log.exceptions[0].text));
        Assert.EndsWith(": Http: 1#@#at home", _console.log.exceptions[0].WithTrace());
        _console.log.TakeMessage("Log:Late", "", LineKind.Warning);
        Assert.EndsWith(": Warning:Late", $"{_console.log.messages[^1]}");
    }

    [Fact]
    public void ALinkIsFollowedAfterThreeSeconds()
    {
        _console.Run("DebugExplorerShow");
        _console.Run("testDeeplink menucharacters");
        Press(Key.Escape);
        RunSeconds(2);
        Assert.IsNotType<CharactersPanelHandler>(MenuPanelsManager.inst!.currentActivePanel);
        PlayUntil(static () => MenuPanelsManager.inst!.currentActivePanel is CharactersPanelHandler);
    }

    [Fact]
    public void AProgramReadsTheScreenAndPressesAButtonByItsName()
    {
        var screen = PEMRIKManager.OnGetScreenInfo();
        var settings = screen.Buttons.First(static button => button.Id == "SETTINGS");
        Assert.Equal("Navigation_Button_SETTINGS", settings.Name);
        Assert.InRange(settings.Center.X, 0, 1);
        Assert.Equal(ResponseCodes.SUCCESS, PEMRIKManager.OnExecCommand($"press {settings.Name}").ErrorCode);
        RunFrames(30);
        Assert.Equal("SettingsScreenHandler", PEMRIKManager.OnGetScreenInfo().Name);
        // The settings cover the button now.
        Assert.Equal(ResponseCodes.ERROR_EXEC_COMMAND_PARAMETERS, PEMRIKManager.OnExecCommand($"press {settings.Name}").ErrorCode);
        // The case of a command matters: this spelling is refused, while isplayeralive gets its
        // answer even with a word too many.
        Assert.Equal(ResponseCodes.ERROR_EXEC_COMMAND_NOT_SUPPORTED, PEMRIKManager.OnExecCommand("IsPlayerAlive").ErrorCode);
        Assert.Equal("false", PEMRIKManager.OnExecCommand("isplayeralive now").Response);
        game.purse.gems.Add(3, "");
        Assert.Equal("""{"currencies":{"hard":3,"soft":0}}""", PEMRIKManager.GetPlayerProfile());
    }

    [Fact]
    public void TheLeakReportIsShownWhileTheSearchRuns()
    {
        // The command works as a switch: this call brings up the report, and the second one below
        // takes it away.
        _console.Run("checkMemory");
        RunFrames(2);
        Assert.EndsWith("Checking / In Progress ...", Read());
        PlayUntil(() => Read() == "LEAKS: Not detected - O.K ");
        _console.Run("checkMemory");
        RunFrames(1);
        Assert.Null(Scenes.Find("Memory"));

        static string Read()
        {
            List<Text> lines = [];
            Scenes.Find("Memory")!.GetAllInChildren(lines);
            return lines.First(static line => line.text.StartsWith("LEAKS", StringComparison.Ordinal)).text;
        }
    }

    [Fact]
    public void ReadingTheMedianFrameRateResetsIt()
    {
        RunSeconds(9);
        Assert.Equal(60, FrameCounter.Instance!.TakeMedian());
        Assert.Equal(0, FrameCounter.Instance.TakeMedian());
    }

    [Fact]
    public void OtherProgramsLearnThatAMissionBegins()
    {
        var told = new SceneObject("Told").Add<PEMRIKSDK>();
        PlanetDetailsPopup.StartMission(1);
        Assert.Equal(["Entering Ingame"], told.TakeAll());
    }

    [Fact]
    public void EachRequestIsAnsweredWithOneLine()
    {
        var answers = new StringWriter();
        string[] lines = [];
        // The second request pays 500 gems before the third reads the profile, so the answers also
        // prove the order. An unknown command has to be answered too, or the fifth line would
        // never come.
        OutsideDoor.Open(new StringReader("isplayeralive\nrun addGemsCmd 500\nprofile\nrun nosuchthing\nscreen"), answers);
        RunUntil(() => (lines = answers.ToString().Split('\n', StringSplitOptions.RemoveEmptyEntries)).Length == 5);
        Assert.Equal("""{"code":0,"response":"false","error":""}""", lines[0].Trim());
        Assert.Contains("\"hard\":500", lines[2]);
        Assert.Contains("There is no nosuchthing", lines[3]);
        Assert.Contains("Navigation", lines[4]);
    }
}
