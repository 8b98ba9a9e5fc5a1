using Grimsquad.Screens;

namespace Grimsquad.Tests.Screens;

/// <summary>Tests the menu's messages about a missing connection.</summary>
public sealed class ConnectionTests : MenuFixture
{
    public ConnectionTests() => OpenWholeMenu();

    [Fact]
    public void ANewConnectionAttemptShowsItsProgressAndResult()
    {
        InternetConnectionManager.isCutOff = true;
        bool hasStarted = false;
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
    public void HelpWithAPurchaseNeedsAConnection()
    {
        InternetConnectionManager.isCutOff = true;
        HelpScreen.Show();
        List<Text> texts = [];
        Scenes.FindAll(texts);
        texts.Find(static text => text.text == Localizer.text("HELP_PAID"))!.transform.parent!.sceneObject.Get<Button>()!.Click();
        RunFrames(5);
        Assert.StartsWith(Localizer.text("SYS_NO_CONNECTION_MESSAGE"), Scenes.Find<PopupHandler>()!.PopupText.text);
        Click("GO_ON");
        Assert.Null(Scenes.Find<PopupHandler>());
        InternetConnectionManager.isCutOff = false;
    }

    [Fact]
    public void ALetterToTheSupportOutlivesItsWindow()
    {
        for (int visit = 0; visit < 2; visit++)
        {
            HelpScreen.Show();
            RunFrames(2);
            var letter = Scenes.Find<InputField>()!;
            Assert.Equal(visit == 0 ? "" : "My chest is gone", letter.text);
            letter.text = "My chest is gone";
            Scenes.Find<HelpScreen>()!.Back();
            RunFrames(2);
        }
    }

    [Fact]
    public void WhoIsRefusedByThePublisherQuitsEvenIfHeSkipsTheFilm()
    {
        ProfileSync.notices!.ShowNotifyPopup("Closed for today");
        Click("QUIT");
        Assert.False(World.isQuitting);
        var film = Scenes.Find<FilmScreen>()!;
        Assert.Equal("", film.note.text); // no order would help him
        film.Back();
        Assert.True(World.isQuitting);
    }
}
