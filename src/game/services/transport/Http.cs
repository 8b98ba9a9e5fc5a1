using System.Text;

namespace Grimsquad.Services;

/// <summary>
/// Handles all network requests: a GET, or a form with the single field "data". Exactly one of a request's two
/// callbacks runs, in a later frame. Without an address there is no request: neither runs, so that nobody tries again.
/// </summary>
public sealed partial class Http : Component
{
    private const int LoggedLetters = 100, LoggedBytes = 1000;

    private readonly IPublisherLink _builtIn = new BuiltInPublisher();
    private readonly IPublisherLink _network = new NetworkLink();
    private bool _isLeaving;

    public static Http inst { get; private set; } = null!;

    /// <summary>The number of requests whose callback hasn't run yet.</summary>
    public int openRequests { get; private set; }

    public void Load(string path, Action<string> onSuccess, Action onFailed, string postData = "", int timeout = 10, bool isSecret = false)
    {
        if (string.IsNullOrEmpty(path))
            Debug.LogError("Address is void!");
        else
            StartRoutine(LoadWebFile(path, reply => onSuccess(Encoding.UTF8.GetString(reply)), onFailed, postData, timeout, isSecret));
    }

    /// <summary>Waits briefly for the last requests before the program ends.</summary>
    public static void Finish() => NetworkLink.Finish();

    protected override void Awake()
    {
        inst = this;
        sceneObject.SurviveScenes();
    }

    protected override void OnApplicationQuit() => _isLeaving = true;

    protected override void OnDestroy()
    {
        if (inst == this)
            inst = null!;
    }

    private IEnumerator<Wait?> LoadWebFile(string path, Action<byte[]> onSuccess, Action onFailed, string postData, int timeout,
        bool isSecret = false)
    {
        string page = isSecret ? path.Split('?')[0] : Nameless(path), posted = isSecret ? "" : Cut(postData);
        Debug.LogInfo(postData == "" ? $"Get {page}" : $"Post {page} {posted}");
        using var ending = new CancellationTokenSource();
        openRequests++;
        try
        {
            // The built-in publisher answers when the reply is handled, so that its changes and those of the game are saved together.
            var reply = path.StartsWith(BuiltInPublisher.Address, StringComparison.Ordinal) ? null : Send(_network);
            do
                yield return null;
            while (reply is { IsCompleted: false });
            reply ??= Send(_builtIn);

            if (reply.IsCompletedSuccessfully)
            {
                Debug.LogInfo(isSecret ? "Got an answer"
                    : "Got " + Cut(Encoding.UTF8.GetString(reply.Result.AsSpan(0, Math.Min(reply.Result.Length, LoggedBytes)))));
                onSuccess(reply.Result);
            }
            else
            {
                string reason = reply.Exception?.GetBaseException().GetBaseException().Message ?? "it took too long.";
                Debug.LogWarning($"{page} can't be reached: {reason}");
                onFailed();
            }
        }
        finally
        {
            openRequests--;
            if (!_isLeaving)
                ending.Cancel(); // has no effect on a finished request
        }

        Task<byte[]> Send(IPublisherLink link) =>
            InternetConnectionManager.isCutOff ? Task.FromException<byte[]>(new IOException("the network is cut off."))
            : link.Send(path, postData, TimeSpan.FromSeconds(timeout), ending.Token);
    }

    private static string Cut(string text) => Nameless(text) is var all && all.Length > LoggedLetters ? all[..LoggedLetters] : all;

    /// <summary>Removes the player's id, since players may share their logs.</summary>
    private static string Nameless(string text) => text.Replace(Helvix.Utils.GetUniqueDeviceId(), "(id)", StringComparison.Ordinal);
}
