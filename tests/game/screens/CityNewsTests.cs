/*
 * Tests the films of the city news: when one plays on the way home from a mission or at the start
 * of the menu, what it pays, how long the next one takes, and which stories and texts it shows.
 * ComesHomeToAFilm is the common path: it requests a film, loads the menu and reports whether a
 * FilmScreen appeared. Tests set the player's age, unlocks and purchases beforehand, since these
 * decide the outcome. The menu must be open before the helper is used.
 */
using Grimsquad.Content;
using Grimsquad.Screens;

namespace Grimsquad.Tests.Screens;

public sealed class CityNewsTests : MenuFixture
{
    [Fact]
    public void AfterAWeekMissionsEndWithAFilmForPlayersWhoHaveNotPaid()
    {
        OpenMenu();
        Assert.False(ComesHomeToAFilm()); // in the first week
        // Moves the first start eight days back, just past the week without films. From here each
        // step changes one condition, so each answer can be put down to it.
        player.firstGameOpenTimestamp -= 8 * Utils.DAY_IN_SECONDS;
        player.hasAllUnlocks = false;
        Assert.False(ComesHomeToAFilm()); // before the player knows the city news
        player.hasAllUnlocks = true;
        Assert.True(ComesHomeToAFilm());
        game.EditPlayer().totalNumberOfPurchasedIAPS++; // a subscription that has ended is no longer listed
        Assert.False(ComesHomeToAFilm());
    }

    [Fact]
    public void NoFilmFollowsOneThatThePlayerHasChosen()
    {
        OpenMenu();
        player.firstGameOpenTimestamp -= 8 * Utils.DAY_IN_SECONDS;
        Assert.True(ComesHomeToAFilm());
        WatchFilm();
        // Stands for a film the player asked for. It takes the place of the one due at the next
        // return.
        AdsManager.inst.PlayAds(AdsPos.Revive, static () => { });
        WatchFilm();
        Assert.False(ComesHomeToAFilm());
        // The request must be used up although no film came, or the film would appear at a later
        // visit to the menu.
        Assert.False(BackFromGameplayInterstitial.RequestShow); // nor does it come later
    }

    [Fact]
    public void TheMenuStartsWithAFilmOncePerRun()
    {
        OpenMenu();
        player.sessionCount = 1;
        Scenes.Load(SceneNames.Menu);
        RunFrames(10);
        var film = Scenes.Find<FilmScreen>()!;
        Assert.Equal(Localizer.text("FILM_ORDER"), film.note.text);
        film.Back();
        Assert.Null(Scenes.Find<FilmScreen>());
        // Loads the same scene again within one run: the film was already shown, so the menu must
        // come without it.
        Scenes.Load(SceneNames.Menu);
        RunFrames(10);
        Assert.Null(Scenes.Find<FilmScreen>());
    }

    [Theory]
    [InlineData(Unlock.CityNews, false)]
    [InlineData(Unlock.Vouchers, true)]
    public void AFilmOnlySpeaksOfVouchersToPlayersWhoHaveThem(Unlock last, bool speaks)
    {
        OpenMenu(Unlocks.MissionsFor(last));
        // Switched off so that the number of won missions alone decides what the player has.
        // MissionsFor gives just enough of them for the unlock in question.
        player.hasAllUnlocks = false;
        player.firstGameOpenTimestamp -= 8 * Utils.DAY_IN_SECONDS;
        Assert.True(ComesHomeToAFilm());
        Assert.Equal(speaks, Scenes.Find<FilmScreen>()!.note.text != "");
    }

    [Fact]
    public void TheStarsOfAMissionFlyIntoTheirChestAfterTheFilm()
    {
        OpenMenu();
        player.firstGameOpenTimestamp -= 8 * Utils.DAY_IN_SECONDS;
        game.LastMissionStarsObtained = 2;
        Assert.True(ComesHomeToAFilm());
        RunSeconds(4);
        // The film covers the menu, so the stars must wait for it. They count as delivered when
        // this value falls to 0, which may happen only after Close.
        Assert.Equal(2, game.LastMissionStarsObtained);
        Scenes.Find<FilmScreen>()!.Close();
        RunSeconds(4);
        Assert.Equal(0, game.LastMissionStarsObtained);
    }

    /// <summary>Enter skips it, as it goes on from any screen.</summary>
    [Theory]
    [InlineData(Key.Enter)]
    [InlineData(Key.Escape)]
    [InlineData(null)]
    public void AFilmPaysHoweverItIsClosed(Key? key)
    {
        OpenMenu();
        int rewards = 0;
        AdsManager.inst.PlayAds(AdsPos.Revive, () =>
        {
            rewards++;
            // Checked inside the reward itself: the next film must be ready by then, for a screen
            // that asks at once whether it can offer another.
            Assert.True(AdsManager.inst.IsAdsReady(AdsPos.Revive));
        });
        RunSeconds(1);
        if (key is { } skip)
            Press(skip);
        else
            WatchFilm();
        Assert.Null(Scenes.Find<FilmScreen>());
        Assert.Equal(1, rewards);
    }

    [Fact]
    public void AfterAFightTheNextFilmTakesSomeMinutesAndElsewhereNone()
    {
        OpenMenu();
        int coins = player.coins;
        DailySignPanel.Show();
        Click("FILM_NEWS");
        WatchFilm();
        // The film doubles the daily supplies, so the coins of the first day arrive twice. It
        // starts no waiting time, as the next line shows.
        Assert.Equal(coins + 2 * Calendar.Days[0].count, player.coins);
        Assert.True(CityNews.HasFilm(AdsPos.DoubleReward));

        bool isDoubled = false;
        CityNews.Play(AdsPos.DoubleReward, () => isDoubled = true);
        WatchFilm();
        Assert.True(isDoubled);
        // The two places share one waiting time: a film for the double reward also holds back the
        // one for the extra chest. The wait belongs to CityNews, so AdsManager still has a film
        // for each place.
        Assert.False(CityNews.HasFilm(AdsPos.DoubleReward) || CityNews.HasFilm(AdsPos.ExtraChest));
        Assert.All(AdsConfig.Places, static purpose => Assert.True(AdsManager.HasFilm(purpose)));
        // The clock of the server counts milliseconds, so the minutes are multiplied by 60,000.
        FennickServer.inst!.serverTime += CityNews.MinutesApart * 60_000;
        Assert.True(CityNews.HasFilm(AdsPos.ExtraChest));
    }

    [Fact]
    public void EachEditionHasOtherStoriesWhateverThePlayerHasDone()
    {
        OpenMenu();
        List<string> told = [];
        // Eight stories for a player with hardly any history, where missing numbers could leave a
        // text empty. The ten further down come after kills, stars and a loss.
        for (int i = 0; i < 4; i++)
            told.AddRange([NewsStory.NextOfSquad().text, NewsStory.NextOfCity().text]);
        for (int kill = 0; kill < 10; kill++)
            game.run.tally.NoteKill(WeaponIds.SHOTGUN, "", 0);
        player.lossesOfLastLostMission = 1;
        (player.totalKills, player.starsCount) = (1000, 10);
        player.killCounts.Increase(EnemyIds.ENEMY_ZOMBIE_RUNNER, 100);
        for (int i = 0; i < 10; i++)
            told.Add(NewsStory.NextOfSquad().text);
        // A brace left in a text means that a placeholder wasn't filled in.
        Assert.DoesNotContain(told, static text => text == "" || text.Contains('{'));
        Assert.True(told.TakeLast(10).Distinct().Count() == 10, string.Join('\n', told));
    }

    private static bool ComesHomeToAFilm()
    {
        // Set anew for each call, because a return to the menu uses the request up.
        BackFromGameplayInterstitial.RequestShow = true;
        Scenes.Load(SceneNames.Menu);
        RunFrames(10);
        return Scenes.Find<FilmScreen>() != null;
    }

    [Fact]
    public void TheRemarkOnTodaysSuppliesEndsBeforeTheNewsInAllLanguages()
    {
        OpenWholeMenu();
        DailySignPanel.Show();
        RunFrames(3);
        List<Text> texts = [];
        Scenes.FindAll(texts);
        // Found by its present text, so this must come before the loop overwrites it. The loop
        // then puts each translation into the same field without changing the language of the
        // game.
        var remark = texts.Find(static text => text.text == Localizer.text("DAILY_REMARK_0"))!;
        // Several locales can share one short name, and each table needs to be measured only once.
        foreach (string language in LanguageName.supportedLocales.Values.Select(static name => name.ShortName).Distinct())
        {
            foreach (var (_, text) in Localizer.ReadTable(language).Where(static entry => entry.Key.StartsWith("DAILY_REMARK_")))
            {
                remark.text = text;
                RunFrames(3);
                var column = remark.rectTransform.parent as RectTransform;
                // The widest line must fit the field, with 0.1 for rounding, and the column, which
                // grows with the number of lines, must not become taller than its parent.
                Assert.True(remark.MeasureLines().width <= remark.rectTransform.rect.width + 0.1f
                    && column!.rect.height <= (column.parent as RectTransform)!.rect.height, $"{language}: {text}");
            }
        }
    }
}
