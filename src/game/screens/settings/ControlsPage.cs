namespace Grimsquad.Screens;

/// <summary>The settings for the control scheme and the keys. The pause screen lists the same keys.</summary>
internal static class ControlsPage
{
    private const float LineHeight = 43, KeyHeight = 40, ShortLineHeight = 44;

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
        int chosen = Array.IndexOf(Schemes, game.Player.controlsType);
        page.AddChoice(0, Localizer.text("CONTROLS_SCHEME"),
            [.. Schemes.Select(static scheme => Localizer.text(scheme.ToString()))], chosen, choice =>
        {
            game.setControlsType(Schemes[choice]);
            explanation.text = Explain(choice);
        });
        explanation = page.AddParagraph(Explain(chosen), Lettering.Small, Place.AlongTop(SettingsRows.Step, 56, 26, 26));
        for (int i = 0; i < Actions.Length; i++)
        {
            var (action, keys, buttons) = Actions[i];
            page.AddText(Localizer.text(action), Lettering.Body, Place.TopLeft(26, 178 + i * LineHeight));
            float right = 20;
            for (int k = keys.Length - 1; k >= 0; k--)
            {
                PadButton? button = k < buttons.Length ? buttons[k] : null;
                float width = Math.Max(48, KeyCap.Width(KeyCap.NameInFight(keys[k], button)) + 16);
                AddKey(page, keys[k], Place.TopRight(right, 178 - KeyHeight / 2 + i * LineHeight, width, KeyHeight), button,
                    i < Changeable);
                right += width + 4;
            }
        }
    }

    /// <summary>Lists the keys of a fight one below the other, for players who only want to look.</summary>
    public static void AddList(SceneObject parent, Place place) => parent.AddRect("Keys", place, list =>
    {
        for (int i = 0; i < Actions.Length - 2; i++) // without the pause itself and the window
        {
            var (action, keys, buttons) = Actions[i];
            float y = ShortLineHeight * (i + 0.5f);
            // The keys move when one of them is changed, or when the player takes a gamepad.
            var row = list.AddRect<RowLayout>("Row", Place.TopLeft(0, y - KeyCap.Height / 2, place.size.X, KeyCap.Height),
                static row => (row.spacing, row.setsLength, row.alignment) = (6, true, Vector2.UnitX));
            for (int k = 0; k < keys.Length; k++)
                row.sceneObject.AddKeyCap(keys[k], Place.Left(0, 0), k < buttons.Length ? buttons[k] : null, isOfFight: true);
            list.AddText(Localizer.text(action), Lettering.Small, Place.TopLeft(0, y, place.size.X - row.preferredWidth - 14), Look.Soft);
        }
    });

    /// <summary>Adds a key. One that can be changed is a button.</summary>
    private static void AddKey(SceneObject page, Key key, Place place, PadButton? padButton, bool isChangeable)
    {
        if (isChangeable)
            page.AddButton("", ButtonKind.Ordinary, place, () => KeyPopup.Show(key)).sceneObject.AddKeyCap(key,
                Place.Center(0, 2), padButton, Look.Bone, isOfFight: true);
        else
            page.AddKeyCap(key, place with { position = place.position + new Vector2(-6, -7) }, padButton);
    }

    private static string Explain(int scheme) => Localizer.text($"{Schemes[scheme]}_HINT");
}
