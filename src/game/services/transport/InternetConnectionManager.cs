using System.Net.NetworkInformation;

namespace Grimsquad.Services;

/// <summary>
/// Knows whether the publisher can be reached. The built-in one always can. With any other, it looks now and then whether the device has a
/// network. If settings say so, a publisher who doesn't answer is lost as well, and the connection is back when he does.
/// </summary>
public sealed class InternetConnectionManager : Component
{
    /// <summary>Between two looks, in seconds. They rest while the game does, unless settings say otherwise.</summary>
    public float connectionCheckInterval = 5, ingameConnectionCheckInterval = 15;

    private const float FirstCheckAfter = 1;

    private float _connectionCheckTime;
    private bool _isConnected = true, _connectionChecked;

    public static InternetConnectionManager? Instance { get; private set; }

    /// <summary>Whether the device has a network. It is asked beside the game, since the answer may take a while.</summary>
    public static Func<bool> isNetworkThere { get; set; } = NetworkInterface.GetIsNetworkAvailable;

    /// <summary>Plays that there is no network, for developers, until the game ends.</summary>
    public static bool isCutOff { get; set; }

    /// <summary>The player has said that he plays without. It holds until the game is left: nobody wants to be asked twice.</summary>
    public static bool isRefused { get; set; }

    public static bool isConnected => !isCutOff && isReachable;

    /// <summary>There is no connection, as far as is known. Before the first look, it is worth a try.</summary>
    public static bool isLost => isCutOff || Instance is { _isConnected: false };

    private static bool isReachable => FennickServer.inst is not { isBuiltIn: false } || Instance is null or { _isConnected: true, _connectionChecked: true };

    /// <summary>Seconds until it looks again.</summary>
    public float untilNextCheck => Math.Max(0, _connectionCheckTime - now);

    private float now => Time.realNow;

    /// <summary>It is looking.</summary>
    public bool isChecking { get; private set; }

    /// <summary>Looks now.</summary>
    public void checkConnection()
    {
        if (!isChecking)
            StartRoutine(Check());
    }

    /// <summary>Looks anew after so many seconds. Until then nobody counts on a connection.</summary>
    public void forceCheckConnection(float delay)
    {
        _connectionChecked = false;
        _connectionCheckTime = now + delay;
    }

    /// <summary>The publisher didn't answer.</summary>
    public void MarkSilent()
    {
        if (!_isConnected)
            return;
        (_isConnected, _connectionChecked) = (false, true);
        _connectionCheckTime = now + connectionCheckInterval;
        SessionJournal.Note("No connection");
    }

    protected override void Awake()
    {
        if (!this.StaysUnless(Instance))
            return;
        Instance = this;
        _connectionCheckTime = now + FirstCheckAfter;
    }

    protected override void Update()
    {
        if (now >= _connectionCheckTime && (isCutOff || FennickServer.inst is { isBuiltIn: false }))
            checkConnection();
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
            (Instance, isCutOff, isRefused) = (null, false, false);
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
        if (isReached != _isConnected)
            SessionJournal.Note(isReached.Value ? "Connected" : "No connection");
        (_isConnected, _connectionChecked) = (isReached.Value, true);
        isChecking = false;
        _connectionCheckTime = now + (Scenes.active.name == SceneNames.Game ? ingameConnectionCheckInterval : connectionCheckInterval);
    }
}
