namespace Grimsquad.Screens;

/// <summary>Asks for the player's name, and makes one up for whoever has no idea.</summary>
public sealed class NamePopup : PopupHandler
{
    private const int MostLetters = 12;

    private bool _isWriting;

    public static void Show() => Prepare<NamePopup>(order: 50).ShowPopupChooseName();

    public void ShowPopupChooseName()
    {
        AutoCloseOnButtonClick = false;
        ShowPopup(Localizer.text("POPUP_NAME_CALL"), Localizer.text("POPUP_NAME_INSERT"), "ChangeNamePopup", Localizer.text("POPUP_NAME_ACCEPT"), Localizer.text("POPUP_NAME_RANDOMIZE"), "",
            GameData.Instance.getPlayerName(), false, false, true, setNewPlayerName, generateRandomName);
        CloseButton.sceneObject.SetActive(true);
        mainInputField.characterLimit = MostLetters;
        mainInputField.onEndEdit.Add(text =>
        {
            mainInputField.text = text.Trim() is { Length: > 0 } name ? name : mainInputField.line.placeholder;
            if (Input.WasPressed(Key.Enter))
                setNewPlayerName();
        });
        Write();
    }

    /// <summary>The present name stands there until one writes another.</summary>
    protected override void Update()
    {
        if (mainInputField.isEditing && !_isWriting && mainInputField.text == mainInputField.line.placeholder)
            mainInputField.text = "";
        _isWriting = mainInputField.isEditing;
    }

    /// <summary>The way back makes up a name; the back key only closes.</summary>
    public override void Back() => ClosePopup();

    /// <summary>Takes what was written, unless it holds a word that isn't wanted. Nothing written leaves the name as it is.</summary>
    private void setNewPlayerName()
    {
        string name = mainInputField.text.Trim();
        if (!IsLegal(name))
        {
            PopupText.text = Localizer.text("NAME_ILLEGAL");
            Fit();
            return;
        }
        if (name != "")
            GameData.Instance.setPlayerName(name);
        GameData.Instance.savePlayerData(true);
        ClosePopup();
    }

    private void generateRandomName()
    {
        mainInputField.text = PlayerNameGenerator.GenerateNewPlayerName();
        Write();
    }

    /// <summary>One can type at once, also to change what was made up.</summary>
    private void Write()
    {
        if (Input.lastDevice != InputDevice.Gamepad)
            mainInputField.BeginEdit();
    }

    private static bool IsLegal(string name) =>
        !(Resources.Load<string>("TextFilter/wordsFilter") ?? "").Split(',').Any(word => word.Trim() is { Length: > 1 } unwanted && name.Contains(unwanted, StringComparison.Ordinal));
}
