namespace Grimsquad.Screens;

/// <summary>Explains what the game would like to know, and lets the player allow or refuse each. Nothing is allowed at first.</summary>
public sealed class PopupHandlerGDPR : GameScreen
{
    private OnOffToggleHandler adsConsentToggle = null!, analyticsConsentToggle = null!;

    public static void ShowPopupDetails() => Open<PopupHandlerGDPR>(order: 50);

    public override void Close() => SceneObject.Destroy(sceneObject);

    private static ServerSettings pages => FennickServer.inst?.settings ?? new ServerSettings();

    private static bool hasPolicies => pages.privacyPage + pages.adsPrivacyPage + pages.analyticsPrivacyPage != "";

    protected override void Lay(SceneObject canvas) => canvas.AddPopup(Localizer.text("PRIVACY"), 860, hasPolicies ? 600 : 540, panel =>
    {
        var game = GameData.Instance;
        panel.AddParagraph(Localizer.text("GDPR_INFO_MORE"), Lettering.Body, Place.AlongTop(PanelFace.RoofHeight + 28, 130, 32, 32));
        panel.AddRect("Consents", Place.Fill(32, 212, 32, 150), page =>
        {
            analyticsConsentToggle = AddConsent(page, 0, "GDPR_ANALYTICS", game.GetGDPRAnalyticsAndSupport());
            adsConsentToggle = AddConsent(page, 1, "GDPR_ADS", game.GetGDPRPersonalizedAds());
        });
        AddPolicies(panel);
        panel.AddButton(Localizer.text("DONE"), ButtonKind.Main, Place.BottomRight(32, 36, 300, 88), acceptClicked, static face => face.size = 30).WithKey(Key.Enter, PadButton.Start);
    }, Close);

    /// <summary>The publisher's own policy, and those of who shows adverts and who counts. Each is there if its page is known.</summary>
    private static void AddPolicies(SceneObject panel)
    {
        panel.AddPages(Place.AlongBottom(140, 52, 8), ("PRIVACY_POLICY", pages.privacyPage), ("PRIVACY_POLICY_ADS", pages.adsPrivacyPage), ("PRIVACY_POLICY_ANALYTICS", pages.analyticsPrivacyPage));
    }

    /// <summary>Adds a switch that also says in a word what it means.</summary>
    private static OnOffToggleHandler AddConsent(SceneObject page, int line, string textId, bool isGiven)
    {
        OnOffToggleHandler consent = null!;
        var row = page.AddSwitch(line, Localizer.text(textId), isGiven, isOn => consent.SetToggle(isOn), Localizer.text($"{textId}_HINT")).transform.parent!.sceneObject;
        consent = row.Add<OnOffToggleHandler>(said => (said.ToggleOn, said.ToggleOff) = (AddWord("CONSENT_GIVEN", Look.Bone), AddWord("CONSENT_REFUSED", Look.Soft)));
        consent.SetToggle(isGiven);
        return consent;

        SceneObject AddWord(string wordId, Color color) => row.AddText(Localizer.text(wordId), Lettering.StrongSmall, Place.Right(126, 0), color).sceneObject;
    }

    /// <summary>Keeps what the switches show. Only who allows it is reported on.</summary>
    private void acceptClicked()
    {
        var game = GameData.Instance;
        game.SetGDPRAnalyticsAndSupport(analyticsConsentToggle.GetState());
        game.SetGDPRPersonalizedAds(adsConsentToggle.GetState());
        game.SetGetGDPRPopupWasShown(true);
        SWRVE.SendEvent("popup.SettingsGDPR", new SWRVE.EventBuilder().AddParam("adsConsent", adsConsentToggle.GetState()).AddParam("analyticsConsent", analyticsConsentToggle.GetState()));
        game.savePlayerData(true);
        Close();
    }
}
