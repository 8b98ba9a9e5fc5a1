namespace Grimsquad.State;

/// <summary>The player's key bindings. Changes apply at once and are written with the next save.</summary>
public static class KeySettings
{
    private const string KeysKey = "Controls.Keys";

    public static void Change(Key action, Key pressed)
    {
        KeyMap.Change(action, pressed);
        Preferences.SetString(KeysKey, KeyMap.Write());
    }

    /// <summary>Applies the bindings of earlier runs.</summary>
    public static void Apply() => KeyMap.Read(Preferences.GetString(KeysKey));
}
