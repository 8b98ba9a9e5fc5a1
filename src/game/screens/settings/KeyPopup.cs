/*
 * Polls the input until a key goes down that may be assigned, hands it to KeySettings together
 * with the key that identifies the action, and closes itself.
 */
namespace Grimsquad.Screens;

/// <summary>Waits for the new key of an action.</summary>
public sealed class KeyPopup : GameScreen
{
    private static readonly Key[] Keys = Enum.GetValues<Key>();

    /// <summary>Keys that the fight shares with menus, and those that always move the player, too.</summary>
    private static readonly Key[] Fixed = [Key.None, Key.Escape, Key.Enter, Key.PadEnter, Key.Tab, Key.Backspace, Key.F11, Key.Up,
        Key.Down, Key.Left, Key.Right];

    private Key _action;

    public static void Show(Key action) => Open<KeyPopup>(order: 120, popup => popup._action = action);

    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas) => canvas.AddPopup(Localizer.text("KEY_TITLE"), 620, panel =>
        panel.AddParagraph(string.Format(Localizer.text("KEY_MESSAGE"), KeyCap.NameInFight(_action, null)), Lettering.Body,
            color: Look.Bone), Close);

    protected override void Update()
    {
        if (!Input.anyPressed)
            return;
        foreach (var key in Keys)
        {
            // A fixed key is passed over without a message, and the popup goes on waiting.
            if (!Input.WasPressed(key) || Fixed.Contains(key))
                continue;
            KeySettings.Change(_action, key);
            Close();
            // Ends the scan, so that if two keys go down at once, only the first in the order of
            // the enum is assigned.
            return;
        }
    }
}
