namespace Grimsquad.Screens;

/// <summary>The settings for the control scheme and the keys. The pause screen lists the same keys.</summary>
internal static class ControlsPage
{
    private static readonly ControlsType[] Schemes = [ControlsType.CONTROLS_STICK_ATTACK_BUTTON, ControlsType.CONTROLS_STICK_AUTO_ATTACK,
        ControlsType.CONTROLS_TAP];

    /// <summary>The number of first rows whose keys can be changed: those of the fight.</summary>
    private const int Changeable = 6;

    private static readonly (string action, Key[] keys, PadButton[] buttons)[] Actions =
    [
        ("CONTROLS_MOVE", [Key.W, Key.A, Key.S, Key.D], [PadButton.Up, PadButton.Left, PadButton.Down, PadButton.Right]),
        ("CONTROLS_SHOOT", [Key.Space], [PadButton.RightTrigger]),
        ("CONTROLS_GEAR", [Key.Digit1, Key.Digit2, Key.Digit3],
            [PadButton.LeftShoulder, PadButton.RightShoulder, PadButton.LeftTrigger]),
        ("CONTROLS_FOUND", [Key.Digit4], [PadButton.West]),
        ("CONTROLS_BLADE", [Key.Q], [PadButton.North]),
        ("CONTROLS_RELOAD", [Key.R], []),
        ("OBJECTIVES", [Key.Tab], [PadButton.Select]),
        ("CONTROLS_PAUSE", [Key.Escape], [PadButton.Start]),
        ("PICTURE_FULL_SCREEN", [Key.F11], []),
    ];

    public static void Build(SceneObject page)
    {
        Text explanation = null!;
        var game = GameData.Instance;
        page.AddChoice(Localizer.text("CONTROLS_SCHEME"),
            [.. Schemes.Select(static scheme => Localizer.text(scheme.ToString()))], Array.IndexOf(Schemes, game.Player.controlsType),
            choice =>
        {
            game.setControlsType(Schemes[choice]);
            explanation.text = ExplainAll();
        });
        explanation = page.AddRect("Explanation", Place.AlongTop(0, 52)).AddParagraph(ExplainAll(), Lettering.Small,
            Place.Fill(26, 0, 26, 0));
        page.AddColumn(Place.AlongTop(0, 0), 3, static column =>
        {
            for (int i = 0; i < Actions.Length; i++)
                AddKeys(column, 40, i, Lettering.Body, i < Changeable ? AddChangeable : static (line, key, button) =>
                    line.AddKeyCap(key, Place.Left(0, 0), button));
        }, margin: 26);
    }

    /// <summary>
    /// Explains the control scheme, and lists the keys of a fight one below the other, for players who only want to look.
    /// </summary>
    /// <returns>The explanation, which changes with the scheme.</returns>
    public static Text AddList(SceneObject parent, Place place)
    {
        var column = parent.AddColumn(place, 10).sceneObject;
        var explanation = column.AddParagraph(Explain(), Lettering.Small);
        column.AddColumn(Place.AlongTop(0, 0), 0, static keys =>
        {
            for (int i = 0; i < Actions.Length - 2; i++) // without the pause itself and the window
                AddKeys(keys, 44, i, Lettering.Small, static (line, key, button) =>
                    line.AddKeyCap(key, Place.Left(0, 0), button, isOfFight: true), Look.Soft);
        });
        return explanation;
    }

    /// <summary>Adds a line with the name of an action and its keys.</summary>
    private static void AddKeys(SceneObject column, float height, int index, Lettering lettering,
        Action<SceneObject, Key, PadButton?> addKey, Color? color = null) => column.AddLine(Place.AlongTop(0, height), 6, line =>
    {
        var (action, keys, buttons) = Actions[index];
        line.AddText(Localizer.text(action), lettering, color: color).Grow();
        for (int i = 0; i < keys.Length; i++)
            addKey(line, keys[i], i < buttons.Length ? buttons[i] : null);
    });

    /// <summary>Adds a key that the player can change.</summary>
    private static void AddChangeable(SceneObject line, Key key, PadButton? button)
    {
        const float Edge = 3;
        float width = KeyCap.Width(KeyCap.NameInFight(key, button)) + 2 * Edge, height = KeyCap.Height + 2 * Edge + ButtonFace.Sill;
        line.AddButton("", ButtonKind.Ordinary, Place.Left(0, 0, width, height), () => KeyPopup.Show(key)).sceneObject.AddKeyCap(key,
            Place.Center(0, -ButtonFace.Sill / 2), button, Look.Bone, isOfFight: true);
    }

    /// <summary>Explains the scheme that the player has chosen.</summary>
    public static string Explain() => Localizer.text($"{GameData.Instance.Player.controlsType}_HINT");

    private static string ExplainAll() => $"{Explain()}\n{Localizer.text("CONTROLS_CHANGE")}";
}
