/*
 * Collects short text messages about the running game until another part of the program fetches
 * them with TakeAll. While the component is enabled it listens to scene changes and mission
 * starts, and turns them into lines that go through Add into one queue. Awake publishes the
 * component as Instance, which callers have to check for null.
 */
using Grimsquad.Screens;

namespace Grimsquad.Devtools;

public enum AppEventType { EVENT_LOAD_END = 1, EVENT_START, EVENT_STOP, EVENT_CUSTOM, EVENT_SDK }

/// <summary>Messages for programs that play the game, kept until they ask: that the game has loaded, and that a mission begins.</summary>
public sealed class PEMRIKSDK : Component
{
    /// <summary>
    /// When the 101st message arrives, the oldest is dropped, so a reader that never asks can't
    /// make the queue grow without end.
    /// </summary>
    private const int MostMessages = 100;

    private readonly Queue<string> _messages = [];
    private bool _hasLoaded;

    public static PEMRIKSDK? Instance { get; private set; }

    public void AddLog(string message) => Add(message);

    public void AddAppEvent(AppEventType type, int id, string description) => Add($"{type} {id} {description}");

    /// <summary>Returns all new messages, oldest first.</summary>
    public string[] TakeAll()
    {
        string[] all = [.. _messages];
        _messages.Clear();
        return all;
    }

    protected override void Awake() => Instance = this;

    protected override void OnEnable()
    {
        Scenes.activeSceneChanged += OnSceneChanged;
        PlanetDetailsPopup.missionStarts += OnMissionStarts;
    }

    protected override void Start() => CallLater(2, () => AddLog("Hello from Kelvane"));

    protected override void OnDisable()
    {
        Scenes.activeSceneChanged -= OnSceneChanged;
        PlanetDetailsPopup.missionStarts -= OnMissionStarts;
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
            Instance = null;
    }

    private void OnSceneChanged(Scene from, Scene to)
    {
        // Only the first arrival in the menu or the game counts as the end of loading; later
        // changes between them add nothing.
        if (_hasLoaded || to.name is not (SceneNames.Menu or SceneNames.Game))
            return;
        _hasLoaded = true;
        AddAppEvent(AppEventType.EVENT_LOAD_END, 0, "App Event Load End");
    }

    private void OnMissionStarts() => AddLog("Entering Ingame");

    private void Add(string line)
    {
        _messages.Enqueue(line);
        if (_messages.Count > MostMessages)
            _messages.Dequeue();
    }
}
