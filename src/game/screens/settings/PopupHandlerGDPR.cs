namespace Grimsquad.Screens;

/// <summary>
/// Explains what the game would like to know, and lets the player allow or refuse each. Nothing is allowed at first. Either all stands on one page, or he is told in two steps first; the
/// back key leads back through them, and out at the first.
/// </summary>
public sealed class PopupHandlerGDPR : GameScreen
{
    private OnOffToggleHandler adsConsentToggle = null!, analyticsConsentToggle = null!;

    public static void ShowPopupDetails()
    {
        showDetailsPart();
    }

    public override void Close() => SceneObject.Destroy(sceneObject);

    public override void Back()
    {
        Close();
        showDetailsPart();
    }

    private static void showSimpleInfoPart() => Tell("GDPR_INFO", back: KeepChoices, ("SETTINGS", showDetailsPart));

    private static void showDetailsPart() => Tell("GDPR_INFO_MORE", back: showSimpleInfoPart, pages.privacyPage == ""
        ? [("SETTINGS", showSettingsPart)]
        : [("SETTINGS", showSettingsPart), ("PRIVACY_POLICY", static () =>
        {
            CheckInternetConnection.OpenPage(pages.privacyPage);
            showDetailsPart();
        })]);

    private static void showSettingsPart() => Open<PopupHandlerGDPR>(order: 50);

    /// <summary>Whoever accepts here leaves all as it is.</summary>
    private static void Tell(string textId, Action back, params (string textId, Action act)[] ways)
    {
        var popup = MessagePopup.Offer(Localizer.text("INFO"), Localizer.text(textId), [(Localizer.text("POPUP_NAME_ACCEPT"), KeepChoices), .. ways.Select(static way => (Localizer.text(way.textId), way.act))]);
        popup.OnClose += back;
    }

    private static ServerSettings pages => FennickServer.inst?.settings ?? new ServerSettings();

    /// <summary>In steps, one has read already what it is about.</summary>
    private static float aboutHeight => 0;

    private static bool hasPolicies => pages.privacyPage + pages.adsPrivacyPage + pages.analyticsPrivacyPage != "";

    protected override void Lay(SceneObject canvas) => canvas.AddPopup(Localizer.text("INFO"), 860, (hasPolicies ? 488 : 428) + aboutHeight, panel =>
    {
        var game = GameData.Instance;
        panel.AddRect("Consents", Place.Fill(32, 100 + aboutHeight, 32, 150), page =>
        {
            analyticsConsentToggle = AddConsent(page, 0, "GDPR_ANALYTICS", game.GetGDPRAnalyticsAndSupport(), pages.analyticsProvider);
            adsConsentToggle = AddConsent(page, 1, "GDPR_ADS", game.GetGDPRPersonalizedAds());
        });
        AddPolicies(panel);
        panel.AddButton(Localizer.text("BACK"), ButtonKind.Ordinary, Place.BottomRight(348, 36, 300, 88), Back, static face => face.size = 30);
        panel.AddButton(Localizer.text("POPUP_NAME_ACCEPT"), ButtonKind.Main, Place.BottomRight(32, 36, 300, 88), acceptClicked, static face => face.size = 30).WithKey(Key.Enter, PadButton.Start);
    }, Close);

    /// <summary>The publisher's own policy, and those of who shows adverts and who counts. Each is there if its page is known.</summary>
    private static void AddPolicies(SceneObject panel)
    {
        panel.AddPages(Place.AlongBottom(140, 52, 8), ("PRIVACY_POLICY", pages.privacyPage), ("PRIVACY_POLICY_ADS", pages.adsPrivacyPage), ("PRIVACY_POLICY_ANALYTICS", pages.analyticsPrivacyPage));
    }

    /// <summary>Adds a switch that also says in a word what it means.</summary>
    /// <param name="provider">Who would know it, if he is named.</param>
    private static OnOffToggleHandler AddConsent(SceneObject page, int line, string textId, bool isGiven, string provider = "")
    {
        string title = Localizer.text(textId) + (provider == "" ? "" : $": {provider.ToUpperInvariant()}");
        OnOffToggleHandler consent = null!;
        var row = page.AddSwitch(line, title, isGiven, isOn => consent.SetToggle(isOn), Localizer.text($"{textId}_HINT")).transform.parent!.sceneObject;
        consent = row.Add<OnOffToggleHandler>(said => (said.ToggleOn, said.ToggleOff) = (AddWord("CONSENT_GIVEN", Look.Bone), AddWord("CONSENT_REFUSED", Look.Soft)));
        consent.SetToggle(isGiven);
        return consent;

        SceneObject AddWord(string wordId, Color color) => row.AddText(Localizer.text(wordId), Lettering.StrongSmall, Place.Right(126, 0), color).sceneObject;
    }

    /// <summary>Keeps what the switches show.</summary>
    private void acceptClicked()
    {
        Accept(analyticsConsentToggle.GetState(), adsConsentToggle.GetState());
        Close();
    }

    private static void KeepChoices() => Accept(GameData.Instance.GetGDPRAnalyticsAndSupport(), GameData.Instance.GetGDPRPersonalizedAds());

    /// <summary>Only who allows it is reported on.</summary>
    private static void Accept(bool analytics, bool ads)
    {
        var game = GameData.Instance;
        game.SetGDPRAnalyticsAndSupport(analytics);
        game.SetGDPRPersonalizedAds(ads);
        game.SetGetGDPRPopupWasShown(true);
        SWRVE.SendEvent("popup.SettingsGDPR", new SWRVE.EventBuilder().AddParam("adsConsent", ads).AddParam("analyticsConsent", analytics));
        game.savePlayerData(true);
    }
}
