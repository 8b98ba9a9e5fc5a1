namespace Grimsquad.Screens;

/// <summary>Asks for the player's name, and can make one up.</summary>
public sealed class NamePopup : PopupHandler
{
    private const int MaxLetters = 12;

    private bool _isWriting;

    private static GameData game => GameData.Instance;

    public static void Show() => Prepare<NamePopup>(order: 50).AskForName();

    public void AskForName()
    {
        AutoCloseOnButtonClick = false;
        ShowPopup(Localizer.text("POPUP_NAME_CALL"),
            Localizer.Join(Localizer.text("POPUP_NAME_INSERT"), string.Format(Localizer.text("POPUP_NAME_LENGTH"), MaxLetters)),
            "ChangeNamePopup", Localizer.text("POPUP_NAME_ACCEPT"), Localizer.text("POPUP_NAME_RANDOMIZE"), "",
            inputPlaceholder: game.isUnnamed ? "" : game.Player.playerName, onlyOkButton: false, addAdditionalButton: false,
            addInputField: true, SaveName, MakeUpName);
        CloseButton.sceneObject.SetActive(true);
        mainInputField.characterLimit = MaxLetters;
        mainInputField.onEndEdit.Add(text =>
        {
            mainInputField.text = text.Trim() is { Length: > 0 } name ? name : mainInputField.line.placeholder;
            if (Input.WasPressed(Key.Enter))
                SaveName();
        });
        BeginWriting();
    }

    /// <summary>Clears the current name when the player begins to write.</summary>
    protected override void Update()
    {
        if (mainInputField.isEditing && !_isWriting && mainInputField.text == mainInputField.line.placeholder)
            mainInputField.text = "";
        _isWriting = mainInputField.isEditing;
    }

    /// <summary>Only closes the popup; the back button makes up a name.</summary>
    public override void Back() => ClosePopup();

    /// <summary>Saves the name unless it contains a forbidden word. An empty field keeps the current name.</summary>
    private void SaveName()
    {
        string name = mainInputField.text.Trim();
        if (!IsLegal(name))
        {
            PopupText.text = Localizer.text("NAME_ILLEGAL");
            Fit();
            return;
        }
        if (name != "")
            game.setPlayerName(name);
        game.savePlayerData(true);
        ClosePopup();
    }

    private void MakeUpName()
    {
        mainInputField.text = PlayerNameGenerator.GenerateNewPlayerName();
        BeginWriting();
    }

    /// <summary>Starts editing at once, except with a gamepad.</summary>
    private void BeginWriting()
    {
        if (Input.lastDevice != InputDevice.Gamepad)
            mainInputField.BeginEdit();
    }

    private static bool IsLegal(string name) =>
        !(Resources.Load<string>("TextFilter/wordsFilter") ?? "").Split(',')
            .Any(word => word.Trim() is { Length: > 1 } unwanted && name.Contains(unwanted, StringComparison.Ordinal));
}
