namespace Grimsquad.Screens;

/// <summary>
/// A question or notice with a header, a text, up to three buttons and an input field. It shows one message at a time; a new one replaces
/// the old one. A button runs its action and closes the popup, unless <see cref="AutoCloseOnButtonClick"/> is off.
/// </summary>
public class PopupHandler : GameScreen
{
    private const float UsualWidth = 760, WideWidth = 1100, Margin = 32, ButtonHeight = 80, Gap = 16;

    public Action? OnOk, OnBack, OnAdditional, OnClose;

    /// <summary>Reset to true whenever the popup closes.</summary>
    public bool AutoCloseOnButtonClick = true;

    private Popup _popup = null!;

    /// <summary>The main button, the way back, and a third button.</summary>
    public Button OkButton { get; private set; } = null!;
    public Button BackButton { get; private set; } = null!;
    public Button AdditionalButton { get; private set; } = null!;
    public Button CloseButton => _popup.close;
    public Text HeaderText => _popup.title;
    public Text PopupText { get; private set; } = null!;
    public InputField mainInputField { get; private set; } = null!;

    /// <summary>Whether the back key can't close the popup.</summary>
    public bool AndroidBackButtonDisabled { get; private set; }

    /// <summary>Extra height above the text, for subclasses.</summary>
    protected virtual float headRoom => 0;

    protected SceneObject panel => _popup.panel;

    /// <summary>Three buttons need more width.</summary>
    private float width => AdditionalButton.sceneObject.activeSelf ? WideWidth : UsualWidth;

    [ExternalOnly] public bool IsOpened() => isOpen;

    /// <summary>Shows a message with up to three answers, the main one first.</summary>
    /// <param name="name">The window's name in reports.</param>
    public void Ask(string name, string title, string message, params (string text, Action act)[] answers)
    {
        var (back, additional) = (answers.ElementAtOrDefault(1), answers.ElementAtOrDefault(2));
        ShowPopup(title, message, name, answers[0].text, back.text, additional.text, inputPlaceholder: null,
            onlyOkButton: answers.Length == 1, addAdditionalButton: answers.Length > 2, addInputField: false,
            answers[0].act, back.act, additional.act);
    }

    /// <summary>Shows a message. A header or text of null keeps the old one. Texts are already translated.</summary>
    /// <param name="popupTitle">The window's name in reports.</param>
    public void ShowPopup(string? headerText, string? popupText, string popupTitle,
        string okButton, string? backButton, string? additionalButton,
        string? inputPlaceholder, bool onlyOkButton, bool addAdditionalButton, bool addInputField, Action? ok, Action? back = null,
        Action? additional = null)
    {
        Open();
        sceneObject.name = popupTitle;
        CloseButton.sceneObject.SetActive(false);
        BackButton.sceneObject.SetActive(!onlyOkButton);
        AdditionalButton.sceneObject.SetActive(addAdditionalButton && !onlyOkButton);
        mainInputField.sceneObject.SetActive(addInputField);
        HeaderText.text = headerText ?? HeaderText.text;
        PopupText.text = popupText ?? PopupText.text;
        mainInputField.line.placeholder = inputPlaceholder ?? "";
        Label(OkButton, okButton);
        Label(BackButton, backButton);
        if (addAdditionalButton)
            Label(AdditionalButton, additionalButton);
        OnOk = ok;
        OnBack = back;
        OnAdditional = additional;
        Fit();
    }

    /// <summary>Closes the popup, calls <see cref="OnClose"/> and forgets all actions.</summary>
    public void ClosePopup()
    {
        var closed = OnClose;
        OnClose = null;
        closed?.Invoke();
        AutoCloseOnButtonClick = true;
        OnOk = OnBack = OnAdditional = null;
        sceneObject.name = "Popup";
        sceneObject.SetActive(false);
    }

    public override void Close() => ClosePopup();

    public void OnOkClick() => Answer(OnOk);
    public void OnBackClick() => Answer(OnBack);
    public void OnAdditionalClick() => Answer(OnAdditional);

    /// <summary>Makes the player choose a button.</summary>
    public void DisableAndroidBackButton() => AndroidBackButtonDisabled = true;

    /// <summary>
    /// The back key does what closing does, else what the back button does. It presses OK only where there is no back button.
    /// </summary>
    public override void Back()
    {
        if (AndroidBackButtonDisabled)
            return;
        var action = OnClose ?? OnBack ?? (BackButton.sceneObject.activeSelf ? null : OnOk);
        OnClose = null;
        action?.Invoke();
        ClosePopup();
    }

    /// <summary>Fits the panel's height to its contents. Call it after changing the text or buttons of an open popup.</summary>
    public void Fit()
    {
        float height = PanelFace.RoofHeight + Margin + headRoom,
            text = PopupText.text.Length > 0 ? PopupText.PreferredHeight(width - 2 * Margin) + 24 : 0;
        PopupText.rectTransform.Set(Place.AlongTop(height, text, Margin, Margin));
        height += text;
        if (mainInputField.sceneObject.activeSelf)
        {
            mainInputField.rectTransform.Set(Place.AlongTop(height, 68, Margin, Margin));
            height += 68 + 24;
        }
        PlaceButtons();
        ((RectTransform)_popup.panel.transform).SetSize(new Vector2(width, height + ButtonHeight + Margin));
    }

    protected override void Lay(SceneObject canvas) => _popup = canvas.AddPopup("", UsualWidth, 400, panel =>
    {
        PopupText = panel.AddParagraph("", Lettering.Body, Place.Fill());
        mainInputField = panel.AddInput("", Place.Fill());
        AdditionalButton = panel.AddButton("", ButtonKind.Ordinary, Place.Fill(), OnAdditionalClick);
        BackButton = panel.AddButton("", ButtonKind.Ordinary, Place.Fill(), OnBackClick);
        OkButton = panel.AddButton("", ButtonKind.Main, Place.Fill(), OnOkClick).WithKey(Key.Enter, PadButton.South);
    }, ClosePopup);

    private void Answer(Action? action)
    {
        action?.Invoke();
        if (!AutoCloseOnButtonClick)
            return;
        OnClose = null;
        ClosePopup();
    }

    private void PlaceButtons()
    {
        Button[] shown = [.. new[] { OkButton, BackButton, AdditionalButton }.Where(static button => button.sceneObject.activeSelf)];
        float each = (width - 2 * Margin - Gap * (shown.Length - 1)) / shown.Length;
        for (int i = 0; i < shown.Length; i++)
            shown[i].rectTransform.Set(Place.BottomRight(Margin + i * (each + Gap), Margin, each, ButtonHeight));
    }

    private static void Label(Button button, string? text) => button.Get<ButtonFace>()!.label.text = text ?? "";
}
