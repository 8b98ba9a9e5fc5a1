namespace Grimsquad.Devtools;

/// <summary>Keeps a copy of the profile from before the console's first change, until it is restored.</summary>
internal static class ProfileBackup
{
    private const string Key = "profile.beforeConsole";

    private static GameData game => GameData.Instance;

    public static bool exists => Preferences.Has(Key);

    /// <summary>Must be called before a command changes the profile.</summary>
    public static void Keep(LogBook log)
    {
        if (GameData.FindLoaded() is not { } game)
            throw new CommandFault("There is no profile yet.");
        if (exists)
            return;
        Preferences.SetString(Key, ProfileText.Write(game.Player));
        Preferences.Save();
        log.Add(LineKind.Log, "The profile as it was is kept; restoreProfile brings it back");
    }

    public static string Restore()
    {
        if (!exists)
            throw new CommandFault("The console has changed nothing in this profile.");
        game.setPlayerDataFromBase64(Preferences.GetString(Key));
        Preferences.Delete(Key);
        game.savePlayerData(isSync: true);
        Screens.TransitionManager.Instance?.transitionTo(SceneNames.Menu);
        return "The profile is as it was before the console changed it";
    }
}
