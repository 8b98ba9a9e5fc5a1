namespace Grimsquad.Screens;

/// <summary>
/// Asks for the player's consent to analytics and personalised adverts. Nothing is allowed at first. A page of information comes before
/// the settings. The back key leads from them to it, then to a shorter one, and then out.
/// </summary>
public sealed class PopupHandlerGDPR : GameScreen
{
    private OnOffToggleHandler adsConsentToggle = null!, analyticsConsentToggle = null!;

    private static GameData game => GameData.Instance;

    public static void ShowPopupDetails() => showDetailsPart();

    public override void Close() => SceneObject.Destroy(sceneObject);

    public override void Back()
    {
        Close();
        showDetailsPart();
    }

    private static void showSimpleInfoPart() => Tell("GDPR_INFO", KeepChoices, ("SETTINGS", showDetailsPart));

    private static void showDetailsPart() => Tell("GDPR_INFO_MORE", showSimpleInfoPart, pages.privacyPage == ""
        ? [("SETTINGS", showSettingsPart)]
        : [("SETTINGS", showSettingsPart), ("PRIVACY_POLICY", static () =>
        {
            CheckInternetConnection.OpenPage(pages.privacyPage);
            showDetailsPart();
        })]);

    private static void showSettingsPart() => Open<PopupHandlerGDPR>(order: 50);

    /// <summary>Shows a page of information. Accepting here keeps the current choices.</summary>
    /// <param name="goBack">What the back key does.</param>
    private static void Tell(string textId, Action goBack, params (string textId, Action act)[] ways)
    {
        var popup = MessagePopup.Offer(Localizer.text("INFO"), Localizer.text(textId),
            [(Localizer.text("POPUP_NAME_ACCEPT"), KeepChoices), .. ways.Select(static way => (Localizer.text(way.textId), way.act))]);
        popup.OnClose += goBack;
    }

    private static ServerSettings pages => FennickServer.inst?.settings ?? new ServerSettings();

    private static bool hasPolicies => pages.privacyPage + pages.adsPrivacyPage + pages.analyticsPrivacyPage != "";

    protected override void Lay(SceneObject canvas) => canvas.AddPopup(Localizer.text("INFO"), 860, panel =>
    {
        analyticsConsentToggle =
            AddConsent(panel, "GDPR_ANALYTICS", game.Player.GDPRAnalyticsAndSupportConsent, pages.analyticsProvider);
        adsConsentToggle = AddConsent(panel, "GDPR_ADS", game.Player.GDPRPersonalizedAdsConsent);
        if (hasPolicies) // of the publisher and its partners
            panel.AddPages(Place.AlongTop(0, 52), ("PRIVACY_POLICY", pages.privacyPage), ("PRIVACY_POLICY_ADS", pages.adsPrivacyPage),
                ("PRIVACY_POLICY_ANALYTICS", pages.analyticsPrivacyPage));
        panel.AddLine(Place.AlongTop(0, 100), 16, buttons =>
        {
            buttons.AddSpace();
            buttons.AddButton(Localizer.text("BACK"), ButtonKind.Ordinary, Place.Left(0, 0, 300, 88), Back, static face => face.size = 30);
            buttons.AddButton(Localizer.text("POPUP_NAME_ACCEPT"), ButtonKind.Main, Place.Left(0, 0, 300, 88), acceptClicked,
                static face => face.size = 30).WithKey(Key.Enter, PadButton.Start);
        });
    }, Close, SettingsRows.Gap);

    /// <summary>Adds a switch with a word that tells its state.</summary>
    /// <param name="provider">The partner who receives the data, if known.</param>
    private static OnOffToggleHandler AddConsent(SceneObject page, string textId, bool isGiven, string provider = "")
    {
        string title = Localizer.text(textId) + (provider == "" ? "" : $": {provider.ToUpperInvariant()}");
        OnOffToggleHandler consent = null!;
        var toggle = page.AddSwitch(title, isGiven, isOn => consent.SetToggle(isOn), Localizer.text($"{textId}_HINT"));
        consent = toggle.sceneObject.Add<OnOffToggleHandler>(said =>
            (said.ToggleOn, said.ToggleOff) = (AddWord("CONSENT_GIVEN", Look.Bone), AddWord("CONSENT_REFUSED", Look.Soft)));
        consent.SetToggle(isGiven);
        return consent;

        SceneObject AddWord(string wordId, Color color) => toggle.AddBefore(Localizer.text(wordId), color).sceneObject;
    }

    /// <summary>Saves the choices.</summary>
    private void acceptClicked()
    {
        Accept(analyticsConsentToggle.GetState(), adsConsentToggle.GetState());
        Close();
    }

    private static void KeepChoices() => Accept(game.Player.GDPRAnalyticsAndSupportConsent, game.Player.GDPRPersonalizedAdsConsent);

    /// <summary>Saves the choices and reports them, if analytics are allowed.</summary>
    private static void Accept(bool analytics, bool ads)
    {
        var player = game.EditPlayer();
        player.GDPRAnalyticsAndSupportConsent = analytics;
        player.GDPRPersonalizedAdsConsent = ads;
        player.GDPRPopupWasShown = true;
        SWRVE.SendEvent("popup.SettingsGDPR", new SWRVE.EventBuilder().AddParam("adsConsent", ads).AddParam("analyticsConsent", analytics));
        game.savePlayerData(true);
    }
}
