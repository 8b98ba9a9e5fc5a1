using System.Net.NetworkInformation;

namespace Grimsquad.Services;

/// <summary>
/// Knows whether the publisher can be reached. The built-in one always can. For any other, it checks the device's network at intervals. The
/// connection is also lost when the publisher doesn't answer, and back when he does.
/// </summary>
public sealed class InternetConnectionManager : Component
{
    /// <summary>Seconds between two checks, in the menu and in missions.</summary>
    public float connectionCheckInterval = 5, ingameConnectionCheckInterval = 15;

    private const float FirstCheckAfter = 1;

    private float _connectionCheckTime;
    private bool _isConnected = true, _connectionChecked;

    public static InternetConnectionManager? Instance { get; private set; }

    /// <summary>Whether the device has a network. It is called in the background, since it may take a while.</summary>
    public static Func<bool> isNetworkThere { get; set; } = NetworkInterface.GetIsNetworkAvailable;

    /// <summary>Simulates a missing network until the game ends, for developers.</summary>
    public static bool isCutOff { get; set; }

    /// <summary>
    /// Whether the player has chosen to play offline. It holds until the game ends, so that the question comes only once.
    /// </summary>
    public static bool isRefused { get; set; }

    public static bool isConnected => !isCutOff && isReachable;

    /// <summary>Whether the connection is known to be lost. Before the first check it counts as available.</summary>
    public static bool isLost => isCutOff || Instance is { _isConnected: false };

    private static bool isReachable =>
        FennickServer.inst is not { isBuiltIn: false } || Instance is null or { _isConnected: true, _connectionChecked: true };

    /// <summary>Seconds until the next check.</summary>
    public float untilNextCheck => Math.Max(0, _connectionCheckTime - Time.realNow);

    public bool isChecking { get; private set; }

    /// <summary>Checks the connection now.</summary>
    public void checkConnection()
    {
        if (!isChecking)
            StartRoutine(Check());
    }

    /// <summary>Checks the connection after a delay in seconds. Until then it counts as missing.</summary>
    public void forceCheckConnection(float delay)
    {
        _connectionChecked = false;
        _connectionCheckTime = Time.realNow + delay;
    }

    /// <summary>Records that the publisher didn't answer.</summary>
    public void MarkSilent()
    {
        if (!_isConnected)
            return;
        (_isConnected, _connectionChecked) = (false, true);
        _connectionCheckTime = Time.realNow + connectionCheckInterval;
    }

    protected override void Awake()
    {
        if (!this.StaysUnless(Instance))
            return;
        Instance = this;
        _connectionCheckTime = Time.realNow + FirstCheckAfter;
    }

    protected override void Update()
    {
        if (Time.realNow >= _connectionCheckTime && (isCutOff || FennickServer.inst is { isBuiltIn: false }))
            checkConnection();
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
        {
            Instance = null;
            isCutOff = false;
            isRefused = false;
        }
    }

    private IEnumerator<Wait?> Check()
    {
        isChecking = true;
        var network = Task.Run(isNetworkThere);
        do
            yield return null;
        while (!network.IsCompleted);
        bool? isReached = network is { IsCompletedSuccessfully: true, Result: false } ? false : _isConnected ? true : null;
        if (isReached == null)
            FennickServer.inst!.GetServerTime(_ => isReached = true, () => isReached = false);
        while (isReached == null)
            yield return null;
        (_isConnected, _connectionChecked) = (isReached.Value, true);
        isChecking = false;
        _connectionCheckTime = Time.realNow
            + (Scenes.active.name == SceneNames.Game ? ingameConnectionCheckInterval : connectionCheckInterval);
    }
}
