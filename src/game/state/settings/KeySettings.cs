namespace Grimsquad.State;

/// <summary>The keys that the player has chosen. A change counts at once, and is written with the next save.</summary>
public static class KeySettings
{
    private const string KeysKey = "Controls.Keys";

    public static void Change(Key action, Key pressed)
    {
        KeyMap.Change(action, pressed);
        Preferences.SetString(KeysKey, KeyMap.Write());
    }

    public static void Reset()
    {
        KeyMap.Reset();
        Preferences.Delete(KeysKey);
    }

    /// <summary>Takes up what was chosen in earlier runs.</summary>
    public static void Apply() => KeyMap.Read(Preferences.GetString(KeysKey));
}
