/*
 * Gives the game's settings typed properties and reads and writes small text files with callbacks.
 * Most properties go through CryptoPrefs, a few through plain Preferences, and nothing is cached
 * here, so each read asks the store again. ModeSetting.Awake overwrites the build's settings at
 * the start, after ClearSaveData in a Factory build. The file methods come in pairs: one takes a
 * full path, the other a name in the cache folder. Saving runs in the background, while reading
 * and deleting run on the caller's thread.
 */
using System.Globalization;

namespace Grimsquad.Core;

/// <summary>Typed settings that are stored beside the profile. They are written with the next save.</summary>
public static class SaveManager
{
    /// <summary>
    /// Enums are stored as their numbers, so renumbering members changes what saved settings mean.
    /// A missing entry reads as 0, here None.
    /// </summary>
    public static GameConsole GameConsole { get => (GameConsole)CryptoPrefs.GetInt("Console"); set =>
        CryptoPrefs.SetInt("Console", (int)value); }
    public static GameVersion GameVersion { get => (GameVersion)CryptoPrefs.GetInt("Version"); set =>
        CryptoPrefs.SetInt("Version", (int)value); }
    public static Channel GameChannel { get => (Channel)CryptoPrefs.GetInt("Channel"); set => CryptoPrefs.SetInt("Channel", (int)value); }
    [ExternalOnly] public static int GameMode { get => CryptoPrefs.GetInt("GameMode"); set => CryptoPrefs.SetInt("GameMode", value); }
    public static LocalLanguage GameLanguage
    {
        get => (LocalLanguage)CryptoPrefs.GetInt("Language");
        set => CryptoPrefs.SetInt("Language", (int)value);
    }

    /// <summary>The number of starts.</summary>
    public static int Played { get => CryptoPrefs.GetInt("Played"); set => CryptoPrefs.SetInt("Played", value); }

    /// <summary>
    /// Full volume if nothing is stored or the entry is damaged, but 0 if the stored text isn't a
    /// number.
    /// </summary>
    public static float SoundVolume { get => CryptoPrefs.GetFloat("SoundVolume", 1); set => CryptoPrefs.SetFloat("SoundVolume", value); }
    /// <summary>
    /// UserInfo builds its entry's name from this id, so changing the id also changes which record
    /// UserInfo reads and writes.
    /// </summary>
    [ExternalOnly]
    public static string CurrentUserId { get => CryptoPrefs.GetString("CurrentUserId"); set =>
        CryptoPrefs.SetString("CurrentUserId", value); }
    [ExternalOnly]
    public static string UserList { get => CryptoPrefs.GetString("UserList"); set => CryptoPrefs.SetString("UserList", value); }

    /// <summary>The JSON record of the current user.</summary>
    [ExternalOnly] public static string UserInfo { get => GetUserInfo(CurrentUserId); set => AddUserInfo(CurrentUserId, value); }

    [ExternalOnly]
    public static int UpdateState { get => CryptoPrefs.GetInt("UpdateState"); set => CryptoPrefs.SetInt("UpdateState", value); }
    [ExternalOnly]
    public static int VersionCode { get => CryptoPrefs.GetInt("VersionCode"); set => CryptoPrefs.SetInt("VersionCode", value); }
    public static GameLogLevel LogLevel { get => (GameLogLevel)Preferences.GetInt("LogLevel"); set =>
        Preferences.SetInt("LogLevel", (int)value); }
    /// <summary>
    /// The default -1 is FrameRate.Auto; 0 would mean Default.
    /// </summary>
    public static FrameRate FrameRate { get => (FrameRate)Preferences.GetInt("FrameRate", -1); set =>
        Preferences.SetInt("FrameRate", (int)value); }
    [ExternalOnly]
    public static string UnlockedObjs { get => CryptoPrefs.GetString("UnlockedObjs"); set => CryptoPrefs.SetString("UnlockedObjs", value); }
    [ExternalOnly]
    public static string LastLotteryTime
    {
        get => Preferences.GetString("LastLotteryTime", "0");
        set => Preferences.SetString("LastLotteryTime", value);
    }
    [ExternalOnly] public static int UpdatePage { get => Preferences.GetInt("UpdatePage"); set => Preferences.SetInt("UpdatePage", value); }

    /// <summary>Unused: open orders are stored in the profile.</summary>
    [ExternalOnly]
    public static string OrderList { get => CryptoPrefs.GetString("OrderList"); set => CryptoPrefs.SetString("OrderList", value); }

    [ExternalOnly]
    public static int LocalSavedAnalysisIndex
    {
        get => CryptoPrefs.GetInt("LocalSavedAnalysisIndex");
        set => CryptoPrefs.SetInt("LocalSavedAnalysisIndex", value);
    }
    [ExternalOnly]
    public static int LocalUploadedAnalysisIndex
    {
        get => CryptoPrefs.GetInt("LocalUploadedAnalysisIndex");
        set => CryptoPrefs.SetInt("LocalUploadedAnalysisIndex", value);
    }
    [ExternalOnly] public static int SignDay { get => CryptoPrefs.GetInt("SignDay"); set => CryptoPrefs.SetInt("SignDay", value); }
    [ExternalOnly]
    public static int DailyChestProgress { get => CryptoPrefs.GetInt("DailyChestProgress"); set =>
        CryptoPrefs.SetInt("DailyChestProgress", value); }
    /// <summary>
    /// Stored as 1 or 0; any other number reads as false.
    /// </summary>
    [ExternalOnly]
    public static bool IsVisited { get => CryptoPrefs.GetInt("IsVisited") == 1; set => CryptoPrefs.SetInt("IsVisited", value ? 1 : 0); }

    /// <summary>The time of the last daily sign-in, in local time; the start of 1601 if there was none.</summary>
    [ExternalOnly]
    public static DateTime LastSignTime
    {
        // FromFileTime throws on a negative number, so that counts as 0, like text that isn't a
        // number.
        get => DateTime.FromFileTime(long.TryParse(CryptoPrefs.GetString("LastSignTime", "0"), CultureInfo.InvariantCulture, out long time)
            && time >= 0 ? time : 0);
        // ToFileTime takes the value as local time unless it is marked as UTC, and throws for
        // times before 1601.
        set => CryptoPrefs.SetString("LastSignTime", value.ToFileTime().ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// Ends with the slash because file names are appended directly.
    /// </summary>
    [ExternalOnly] private static string localPath => Folders.cache + "/";

    /// <summary>
    /// The result is empty if the user has no readable record.
    /// </summary>
    [ExternalOnly] public static string GetUserInfo(string userId) => CryptoPrefs.GetString("UserInfo" + userId);
    [ExternalOnly] public static void AddUserInfo(string userId, string info) => CryptoPrefs.SetString("UserInfo" + userId, info);
    [ExternalOnly] public static void DeleteUserInfo(string userId) => CryptoPrefs.DeleteKey("UserInfo" + userId);

    /// <summary>Removes all preferences, including the saved profile.</summary>
    public static void ClearSaveData() => CryptoPrefs.DeleteAll();

    /// <summary>
    /// Writes a text and a line break to a file without blocking the frame. The file is written completely or not at all.
    /// </summary>
    [ExternalOnly]
    public static async void SaveStringToLocal(string path, string content, Action? onSaved = null, Action? onError = null)
    {
        // The method is async void, so callers can't await it or catch its exceptions. Every
        // failure of the write therefore has to end in this catch, and the callbacks are the only
        // report.
        try
        {
            await Task.Run(() =>
            {
                // Creates missing folders, so a name may contain subfolders. The path needs a
                // folder part: for a bare file name this call throws, and the save ends in
                // onError.
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                SafeFile.Write(path, content + "\n");
            });
        }
        catch (Exception exception)
        {
            Debug.LogWarning($"{path} could not be written: {exception.Message}");
            // After the await this may be running on a pool thread, so the callbacks are handed to
            // MainThreadExecManager instead of being called here.
            MainThreadExecManager.Exec(onError);
            return;
        }
        // The file is already written at this point. If onSaved throws, onError runs as well, so
        // onError doesn't prove that the save failed.
        MainThreadExecManager.Exec(() => Attempt(() => onSaved?.Invoke(), onError));
    }

    /// <summary>
    /// Blocks until the file is read. The text includes the line break that SaveStringToLocal
    /// added: "abc" comes back as "abc\n". An exception in onLoaded also leads to onError.
    /// </summary>
    [ExternalOnly]
    public static void ReadLocalString(string path, Action<string> onLoaded, Action? onError = null) =>
        UseFile(path, () => onLoaded(File.ReadAllText(path)), onError);

    /// <summary>
    /// If onDeleted throws, onError runs although the file is already gone.
    /// </summary>
    [ExternalOnly]
    public static void DeleteLocalString(string path, Action? onDeleted = null, Action? onError = null) =>
        UseFile(path, () =>
        {
            File.Delete(path);
            onDeleted?.Invoke();
        }, onError);

    // The same for files in the cache folder
    [ExternalOnly]
    public static void SaveStringFile(string saveName, string content, Action? onSaved = null, Action? onError = null) =>
        SaveStringToLocal(localPath + saveName, content, onSaved, onError);

    [ExternalOnly]
    public static void LoadStringFile(string fileName, Action<string> onLoaded, Action? onError = null) =>
        ReadLocalString(localPath + fileName, onLoaded, onError);

    [ExternalOnly]
    public static void DeleteStringFile(string fileName, Action? onDeleted = null, Action? onError = null) =>
        DeleteLocalString(localPath + fileName, onDeleted, onError);

    /// <summary>
    /// Runs the action only if the file exists. A missing file is logged and reported through
    /// onError without an exception; a folder at that path counts as missing too.
    /// </summary>
    [ExternalOnly]
    private static void UseFile(string path, Action use, Action? onError)
    {
        if (File.Exists(path))
        {
            // The file can still vanish or be locked after the check above; Attempt turns that
            // into onError.
            Attempt(use, onError);
            return;
        }
        Debug.LogError(path + " is not Exist!");
        onError?.Invoke();
    }

    /// <summary>
    /// Logs an exception from the action and then calls onError. An exception from onError itself
    /// reaches the caller.
    /// </summary>
    [ExternalOnly]
    private static void Attempt(Action action, Action? onError)
    {
        try
        {
            action();
        }
        catch (Exception exception)
        {
            Debug.LogException(exception);
            onError?.Invoke();
        }
    }
}
