using System.Globalization;
using System.Text.Json;

namespace Grimsquad.Services;

/// <summary>
/// The client of the game's publisher. Each method returns at once; its callbacks run in a later frame. Callers
/// interpret the reply's <c>ret</c>.
/// </summary>
public sealed partial class FennickServer : Component
{
    public const string game = "grimsquad_android";

    /// <summary>The game's name at the publisher.</summary>
    private const string PackageName = "grimsquad";

    /// <summary>The game clock in Unix milliseconds. Until the publisher sends its time, it follows the device.</summary>
    public long serverTime;

    /// <summary>The longest text of a reply. A profile has about 20,000 letters.</summary>
    private const int LongestReply = 1 << 20;

    private static readonly Wait ASecond = Wait.Seconds(1);

    /// <summary>
    /// The game clock's highest lag behind the device's, for example after the computer slept. Beyond it, the
    /// publisher is asked for the time.
    /// </summary>
    private static readonly TimeSpan MostLag = TimeSpan.FromMinutes(1);

    /// <summary>
    /// The range of valid times in milliseconds. A wrong time, such as one in seconds, would break everything that waits.
    /// </summary>
    private const long EarliestTime = 1_000_000_000_000, LatestTime = 10_000_000_000_000;

    public ServerSettings settings { get; private set; } = new();

    public static FennickServer? inst { get; private set; }

    /// <summary>
    /// Marks a request as settled in the profile, which sets this. Returns false if it was already, so that its goods aren't granted again.
    /// </summary>
    public static Func<string, bool> settle { internal get; set; } = static _ => true;

    /// <summary>The player's id at the publisher.</summary>
    public string id { get; private set; } = "";

    /// <summary>The base of all addresses. It follows the build's settings.</summary>
    public string ServerAdd => settings.head + host;

    private string host => ModeSetting.inst switch
    {
        { version: GameVersion.Dev } => settings.addressDev,
        { isOversea: true } => settings.addressOversea,
        _ => settings.addressChina,
    };

    private static string channel => (ModeSetting.inst?.channel ?? Channel.None).ToString();

    private static string appVersion => typeof(FennickServer).Assembly.GetName().Version?.ToString(3) ?? "";

    /// <summary>Whether the publisher is the built-in one, so that nothing leaves the program.</summary>
    public bool isBuiltIn => host == ServerSettings.BuiltIn && settings.head == ServerSettings.Secure;

    public void GetServerTime(Action<long>? onGetTime = null, Action? onFail = null) =>
        Http.inst.Load(ServerAdd + "srvtime.php", text =>
        {
            if (!long.TryParse(text, CultureInfo.InvariantCulture, out long time) || time is < EarliestTime or > LatestTime)
            {
                Debug.LogWarning($"The publisher's time can't be \"{text}\".");
                onFail?.Invoke();
                return;
            }
            serverTime = time;
            onGetTime?.Invoke(time);
        }, () => onFail?.Invoke());

    /// <summary>Asks for the publisher's copy of the profile.</summary>
    public void DownloadSyncData(Action<SyncDataRet>? onGetResult, Action? onFailed) =>
        Post("Cloud/get", Json.Write(new SyncDataReq { playerid = id }), 60, onGetResult, onFailed);

    /// <param name="profile">The profile as JSON.</param>
    public void UploadSyncData(string profile, Action<SyncDataRet>? onGetResult, Action? onFailed) =>
        Post("Cloud/update", profile, 60, onGetResult, onFailed);

    [ExternalOnly]
    public void UploadSyncData(Dictionary<string, string> tags, Action<SyncDataRet>? onGetResult, Action? onFailed)
    {
        var changes = new SyncData { playerid = id, updatefield =
            [.. tags.Select(tag => new SyncTagData { attribute = tag.Key, val = tag.Value })] };
        Post("Cloud/updateTag", Json.Write(changes), 30, onGetResult, onFailed);
    }

    protected override void Awake()
    {
        inst = this;
        Utils.publisherClock = () => serverTime;
        sceneObject.SurviveScenes();
        id = Helvix.Utils.GetUniqueDeviceId();
        settings = ServerSettings.Load();
        SWRVE.region = settings.region.ToUpperInvariant();
        serverTime = new DateTimeOffset(Utils.deviceClock()).ToUnixTimeMilliseconds();
    }

    protected override void Start()
    {
        StartRoutine(Tick());
        if (ModeSetting.inst is { isOnline: true })
            GetServerTime();
    }

    protected override void OnDestroy()
    {
        if (inst == this)
            (inst, Utils.publisherClock) = (null, null);
    }

    /// <summary>Posts a record to one of the game's actions. Unreadable replies count as failures.</summary>
    private void Post<T>(string action, string body, int timeout, Action<T>? onResult, Action? onFailed) =>
        Ask($"{game}/index.php/{action}", body, timeout, onResult, onFailed);

    /// <summary>Posts a record to any path of the publisher.</summary>
    private void Ask<T>(string path, string body, int timeout, Action<T>? onResult, Action? onFailed, bool isSecret = false)
    {
        Http.inst.Load(ServerAdd + path, text =>
        {
            if (onResult == null)
                return;
            try
            {
                onResult(ReadReply<T>(text));
            }
            catch (JsonException exception)
            {
                Debug.LogWarning($"The publisher's reply to {path.Split('?')[0]} can't be read: {exception.Message}");
                onFailed?.Invoke();
            }
            catch (Exception exception) when (exception is not OutOfMemoryException)
            {
                // A failing callback must not block the others.
                Debug.LogException(exception);
                onFailed?.Invoke();
            }
        }, () => onFailed?.Invoke(), body, timeout, isSecret);
    }

    /// <summary>
    /// Reads a reply's record. A text about an error, such as <c>{"message":"Bad gateway"}</c>, has none of its fields, or only a message.
    /// </summary>
    private static T ReadReply<T>(string text)
    {
        if (text.Length > LongestReply)
            throw new JsonException("it is too long.");
        using var reply = JsonDocument.Parse(text);
        return reply.RootElement is { ValueKind: JsonValueKind.Object } record
            && record.EnumerateObject().Any(static field => field.Name != "msg" && Json.HasField<T>(field.Name))
            ? Json.Read<T>(record) : throw new JsonException("it is something else.");
    }

    private IEnumerator<Wait?> Tick()
    {
        var counted = Utils.deviceClock();
        while (true)
        {
            yield return ASecond;
            serverTime += 1000;
            counted = counted.AddSeconds(1);
            if (Utils.deviceClock() is var now && now - counted < MostLag)
                continue;
            counted = now;
            if (ModeSetting.inst is { isOnline: true })
                GetServerTime();
        }
    }
}
