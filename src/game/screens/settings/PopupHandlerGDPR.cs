namespace Grimsquad.Screens;

/// <summary>Explains what the game would like to know, and lets the player allow or refuse each. Nothing is allowed at first.</summary>
public sealed class PopupHandlerGDPR : GameScreen
{
    private Toggle adsConsentToggle = null!, analyticsConsentToggle = null!;

    public static void ShowPopupDetails() => Open<PopupHandlerGDPR>(order: 50);

    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas) => canvas.AddPopup(Localizer.text("PRIVACY"), 860, 600, panel =>
    {
        var game = GameData.Instance;
        panel.AddParagraph(Localizer.text("GDPR_INFO_MORE"), Lettering.Body, Place.AlongTop(PanelFace.RoofHeight + 28, 130, 32, 32));
        panel.AddRect("Consents", Place.Fill(32, 250, 32, 150), page =>
        {
            analyticsConsentToggle = page.AddSwitch(0, Localizer.text("GDPR_ANALYTICS"), game.GetGDPRAnalyticsAndSupport(), static _ => { }, Localizer.text("GDPR_ANALYTICS_HINT"));
            adsConsentToggle = page.AddSwitch(1, Localizer.text("GDPR_ADS"), game.GetGDPRPersonalizedAds(), static _ => { }, Localizer.text("GDPR_ADS_HINT"));
        });
        panel.AddButton(Localizer.text("POPUP_NAME_ACCEPT"), ButtonKind.Main, Place.BottomRight(32, 36, 300, 88), acceptClicked, static face => face.size = 30).WithKey(Key.Enter, PadButton.Start);
    }, Close);

    /// <summary>Keeps what the switches show. Only who allows it is reported on.</summary>
    private void acceptClicked()
    {
        var game = GameData.Instance;
        game.SetGDPRAnalyticsAndSupport(analyticsConsentToggle.isOn);
        game.SetGDPRPersonalizedAds(adsConsentToggle.isOn);
        game.SetGetGDPRPopupWasShown(true);
        SWRVE.SendEvent("popup.SettingsGDPR", new SWRVE.EventBuilder().AddParam("adsConsent", adsConsentToggle.isOn).AddParam("analyticsConsent", analyticsConsentToggle.isOn));
        game.savePlayerData(true);
        Close();
    }
}
