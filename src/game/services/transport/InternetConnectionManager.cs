using System.Net.NetworkInformation;

namespace Grimsquad.Services;

/// <summary>
/// Knows whether the publisher can be reached. The built-in one always can. With any other, it looks now and then whether the device has a
/// network; once the connection is lost, it is back when the publisher answers.
/// </summary>
public sealed class InternetConnectionManager : Component
{
    /// <summary>Between two looks, in seconds of real time.</summary>
    public float connectionCheckInterval = 5, ingameConnectionCheckInterval = 15;

    private float _connectionCheckTime;
    private bool _isConnected = true;

    public static InternetConnectionManager? Instance { get; private set; }

    /// <summary>Whether the device has a network. It is asked beside the game, since the answer may take a while.</summary>
    public static Func<bool> isNetworkThere { get; set; } = NetworkInterface.GetIsNetworkAvailable;

    /// <summary>Plays that there is no network, for developers, until the game ends.</summary>
    public static bool isCutOff { get; set; }

    /// <summary>The player has said that he plays without. It holds until the game is left: nobody wants to be asked twice.</summary>
    public static bool isRefused { get; set; }

    public static bool isConnected => !isCutOff && isReachable;

    private static bool isReachable => FennickServer.inst is not { isBuiltIn: false } || Instance is not { _isConnected: false };

    /// <summary>Seconds until it looks again.</summary>
    public float untilNextCheck => Math.Max(0, _connectionCheckTime - Time.realNow);

    /// <summary>It is looking.</summary>
    public bool isChecking { get; private set; }

    /// <summary>Looks now.</summary>
    public void checkConnection()
    {
        if (!isChecking)
            StartRoutine(Check());
    }

    /// <summary>The publisher didn't answer.</summary>
    public void MarkLost()
    {
        if (!_isConnected || isChecking)
            return;
        _isConnected = false;
        _connectionCheckTime = Time.realNow + connectionCheckInterval;
        SessionJournal.Note("No connection");
    }

    protected override void Awake()
    {
        if (this.StaysUnless(Instance))
            Instance = this;
    }

    protected override void Update()
    {
        if (Time.realNow >= _connectionCheckTime && (isCutOff || FennickServer.inst is { isBuiltIn: false }))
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
        _isConnected = isReached.Value;
        isChecking = false;
        _connectionCheckTime = Time.realNow + (Scenes.active.name == SceneNames.Game ? ingameConnectionCheckInterval : connectionCheckInterval);
    }
}
