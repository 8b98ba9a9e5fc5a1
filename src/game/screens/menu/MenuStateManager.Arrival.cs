using System.Reflection;

namespace Grimsquad.Screens;

/// <summary>What a player sees first when he comes to the menu: one thing at a time, and mostly nothing.</summary>
public sealed partial class MenuStateManager
{
    private const int FilmCoins = 100;

    private static bool _hasToldOfUpdate;

    /// <summary>Shows the next thing that waits, if there is one. Whoever shows something calls it again when that is done.</summary>
    public void checkForTutorialsAndPopups()
    {
        if (AppsFlyerRewardPopupHandler.GetRewardToClaimResourceId(expectInstallationReward: true) is { } installation)
            AppsFlyerRewardPopupHandler.Show(installation, "INSTALL", "300 COINS,10 GEMS");
        else if (processAndCheckLongAbsenceReward())
            AppsFlyerRewardPopupHandler.Show(AppsFlyerRewardPopupHandler.LongAbsence, "ABSENCE", "500 COINS,SMALLCHEST");
        else if (AppsFlyerRewardPopupHandler.GetRewardToClaimResourceId(expectInstallationReward: false) is { } promised)
            AppsFlyerRewardPopupHandler.Show(promised, "INSTALL", "300 COINS,10 GEMS");
        else if (GameData.Instance.getPreregistrationRewardPending())
            AppsFlyerRewardPopupHandler.Show(AppsFlyerRewardPopupHandler.Preregistration, "PREREGISTRATION", "1000 COINS,30 GEMS");
        else if (!MenuTutorial.StartNext() && GameData.Instance.GameSession.ReturnedToMenuAfterFailure)
        {
            GameData.Instance.GameSession.ReturnedToMenuAfterFailure = false;
            Advice.Show(mainPanel.sceneObject);
        }
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        GameData.Instance.NotEnoughCoins += NotEnoughCoins;
    }

    protected override void Start()
    {
        if (!ShowUpdatePopupIfNeeded())
            checkForTutorialsAndPopups();
        SWRVE.SendEvent("menu.enterMain");
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (GameData.Instance is { } game)
            game.NotEnoughCoins -= NotEnoughCoins;
    }

    /// <summary>Tells once in a run that the publisher has a newer version.</summary>
    private static bool ShowUpdatePopupIfNeeded()
    {
        string own = Assembly.GetEntryAssembly()?.GetName().Version?.ToString(3) ?? "0.0.0";
        if (_hasToldOfUpdate || Utils.VersionStringToLong(own) >= Utils.VersionStringToLong(SWRVE.GetResourceAttribute("TOLK", "CurrentGameVersionAndroid", "0.0.0")))
            return false;
        _hasToldOfUpdate = true;
        MessagePopup.Show(Localizer.text("UPDATE_TITLE"), Localizer.text("UPDATE_MESSAGE"), (Localizer.text("GO_ON"), static () => Instance?.checkForTutorialsAndPopups()));
        return true;
    }

    /// <summary>Whether the player was away for long and hasn't had his reward yet. Otherwise he counts as seen now.</summary>
    private static bool processAndCheckLongAbsenceReward()
    {
        var game = GameData.Instance;
        long seen = game.getLastSeenInMenuTimestamp(), now = Utils.getServerToLocalTimestamp();
        if (seen != 0 && now - seen > SWRVE.GetResourceAttribute("LongAbsenceReward", "TimeRequired", 4320) * 60L)
            return true;
        game.setLastSeenInMenuTimestamp(now);
        game.savePlayerData(true);
        return false;
    }

    /// <summary>Offers coins for a film. Without one, the purse alone shows the lack.</summary>
    private void NotEnoughCoins(int lack)
    {
        if (!AdsManager.inst.IsAdsReady(AdsPos.FreeCoin))
            return;
        PopupScreen.ShowPopup(Localizer.text("NOT_ENOUGH_COINS"), string.Format(Localizer.text("NO_COINS_POP_PUP"), Utils.FormatCount(lack), FilmCoins), "NotEnoughCash",
            Localizer.text("WATCH_FILM"), Localizer.text("RATE_US_LATER"), "", "", false, false, false,
            static () => AdsManager.inst.PlayAds(AdsPos.FreeCoin, static () => GameData.Instance.addCoins(FilmCoins, "FreeCoin", saveProfileAutomatically: true)));
    }
}
