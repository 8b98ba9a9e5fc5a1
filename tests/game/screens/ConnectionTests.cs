/*
 * Tests what the menu does without a connection, and the ways into help and out of the game. The
 * constructor opens the whole menu for each test. InternetConnectionManager.isCutOff plays the
 * lost connection, and CheckInternetConnection.Hold keeps an action back until a retry succeeds.
 * The tests then click through the notices by the keys of their texts.
 */
using System.Text;
using Grimsquad.Screens;

namespace Grimsquad.Tests.Screens;

/// <summary>Tests the menu's messages about a missing connection, and its help.</summary>
public sealed class ConnectionTests : MenuFixture
{
    public ConnectionTests() => OpenWholeMenu();

    [Fact]
    public void ANewConnectionAttemptShowsItsProgressAndResult()
    {
        InternetConnectionManager.isCutOff = true;
        bool hasStarted = false;
        // The action must wait through the failed retry and run only after the one made with the
        // connection restored.
        CheckInternetConnection.Hold(() => hasStarted = true);
        RunFrames(5);
        Click("SYS_NO_CONNECTION_RETRY");
        Assert.NotNull(Scenes.Find<ConnectionSearch>());
        RunUntil(static () => Scenes.Find<PopupHandler>() != null);
        Assert.StartsWith(Localizer.text("SYS_NO_CONNECTION_STILL"), Scenes.Find<PopupHandler>()!.PopupText.text);
        InternetConnectionManager.isCutOff = false;
        Click("SYS_NO_CONNECTION_RETRY");
        RunUntil(() => hasStarted);
    }

    [Fact]
    public void TheReportOfALostConnectionIsCopiedAndTheNoticeComesBack()
    {
        InternetConnectionManager.isCutOff = true;
        CheckInternetConnection.Hold(static () => { });
        RunFrames(5);
        Click("REPORT_ISSUE");
        RunFrames(2);
        Click("COPY");
        // The copied report is UTF-8 text in Base64, so it has to be decoded before its lines can
        // be searched.
        Assert.Contains("\nec=0.100.0\n", Encoding.UTF8.GetString(Convert.FromBase64String(Clipboard.text)));
        Scenes.Find<HelpScreen>()!.Back();
        RunFrames(5);
        Assert.NotNull(Find("SYS_NO_CONNECTION_RETRY"));
        // The flag is static and would outlast this test.
        InternetConnectionManager.isCutOff = false;
    }

    [Fact]
    public void HelpLeadsToTheKeys()
    {
        SettingsScreenHandler.openSettings();
        Click("HELP");
        RunFrames(2);
        Click("SETTINGS_CONTROLS");
        RunFrames(2);
        Assert.Null(Scenes.Find<HelpScreen>());
        // The tabs count from 0, so help leads to the third one.
        Assert.Equal(2, Scenes.Find<SettingsScreenHandler>()!.sceneObject.GetInChildren<Tabs>()!.selected);
    }

    [Fact]
    public void WhoIsRefusedByThePublisherQuitsEvenIfHeSkipsTheFilm()
    {
        ProfileSync.notices!.ShowNotifyPopup("Closed for today");
        Click("QUIT");
        // The click opens a film first, and the game quits only when that is left, here by going
        // back before its end.
        Assert.False(World.isQuitting);
        var film = Scenes.Find<FilmScreen>()!;
        Assert.Equal("", film.note.text); // no order would help him
        film.Back();
        Assert.True(World.isQuitting);
    }
}
