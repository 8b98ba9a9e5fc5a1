/*
 * Checks when films open over the menu and when they pay. The first two tests load the menu scene
 * and look for a FilmScreen after ten frames. The other two start films through AdsManager and
 * count rewards or ask which films are available. Configuration is set before OpenMenu in the
 * tests that need it.
 */
using Grimsquad.Screens;

namespace Grimsquad.Tests.Screens;

public sealed class InterstitialTests : MenuFixture
{
    [Fact]
    public void AfterAWeekMissionsEndWithAFilmForPlayersWhoHaveNotPaid()
    {
        Set("AdsInterstitial", "AfterGameplayDisplayEachRuns", 1);
        OpenMenu();
        Assert.False(ComesHomeToAFilm()); // in the first week
        // Eight days put the first opening just beyond the week. The later steps each change one
        // more condition and keep the earlier ones.
        player.firstGameOpenTimestamp -= 8 * Utils.DAY_IN_SECONDS;
        Assert.True(ComesHomeToAFilm());
        TangleAdsPlayer.isOn = false;
        Assert.False(ComesHomeToAFilm());
        TangleAdsPlayer.isOn = true;
        game.EditPlayer().totalNumberOfPurchasedIAPS++; // a subscription that has ended is no longer listed
        Assert.False(ComesHomeToAFilm());
    }

    [Fact]
    public void TheMenuStartsWithAFilmOncePerRun()
    {
        Set("AdsInterstitial", "MenuActive", true);
        OpenMenu();
        player.sessionCount = 1;
        Scenes.Load(SceneNames.Menu);
        RunFrames(10);
        Scenes.Find<FilmScreen>()!.Back(); // it brings no reward, so it can be skipped at once
        Assert.Null(Scenes.Find<FilmScreen>());
        Scenes.Load(SceneNames.Menu);
        RunFrames(10);
        Assert.Null(Scenes.Find<FilmScreen>());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void FilmsBringTheirRewardWhetherTheyAreSkippedOrEndByThemselves(bool isSkipped)
    {
        OpenMenu();
        int rewards = 0;
        AdsManager.inst.PlayAds(AdsPos.FreeChest, () => rewards++);
        RunFrames(2);
        Assert.Equal(0, rewards);
        // Two frames in, the film has paid nothing. Eight seconds must outlast it, since nobody
        // closes it in that branch.
        if (isSkipped)
            WatchFilm();
        else
            RunSeconds(8);
        Assert.Null(Scenes.Find<FilmScreen>());
        Assert.Equal(1, rewards);
    }

    [Fact]
    public void OnlyNewsAboutAFightPausesThatAboutTheNext()
    {
        Set("CityNews", "PauseSeconds", 2);
        OpenMenu();
        AdsManager.inst.PlayAds(AdsPos.DoubleReward, static () => { });
        WatchFilm();
        Assert.True(AdsManager.HasFilmAfterFight(AdsPos.DoubleReward));
        AdsManager.inst.PlayFilmAfterFight(AdsPos.DoubleReward, static () => { });
        WatchFilm();
        // The film itself is still offered, and only the one after a fight has to wait. The
        // earlier film from PlayAds caused no such pause. The 2.1 seconds below just exceed the 2
        // that were set.
        Assert.Equal((true, false), (AdsManager.HasFilm(AdsPos.DoubleReward), AdsManager.HasFilmAfterFight(AdsPos.DoubleReward)));
        RunSeconds(2.1f);
        Assert.True(AdsManager.HasFilmAfterFight(AdsPos.DoubleReward));
    }

    private static bool ComesHomeToAFilm()
    {
        // The request is made anew for each return. Loading the scene also removes a film left
        // open by the previous call.
        BackFromGameplayInterstitial.RequestShow = true;
        Scenes.Load(SceneNames.Menu);
        RunFrames(10);
        return Scenes.Find<FilmScreen>() != null;
    }
}
