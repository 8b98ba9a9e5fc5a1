using Grimsquad.Screens;

namespace Grimsquad.Devtools;

public enum AppEventType { EVENT_LOAD_END = 1, EVENT_START, EVENT_STOP, EVENT_CUSTOM, EVENT_SDK }

/// <summary>What the game has told programs that play it, until they ask: that it can be played, and that a mission begins.</summary>
public sealed class PEMRIKSDK : Component
{
    private const int Most = 100;

    private readonly Queue<string> _told = [];
    private bool _hasLoaded;

    public static PEMRIKSDK? Instance { get; private set; }

    public void AddLog(string message) => Tell(message);

    public void AddAppEvent(AppEventType type, int id, string description) => Tell($"{type} {id} {description}");

    /// <summary>Tells all that is new, the oldest first.</summary>
    public string[] TakeAll()
    {
        string[] all = [.. _told];
        _told.Clear();
        return all;
    }

    protected override void Awake() => Instance = this;

    protected override void OnEnable()
    {
        Scenes.activeSceneChanged += Notice;
        PlanetDetailsPopup.missionStarts += NoticeMission;
    }

    protected override void Start() => CallLater(2, () => AddLog("Hello from Kelvane"));

    protected override void OnDisable()
    {
        Scenes.activeSceneChanged -= Notice;
        PlanetDetailsPopup.missionStarts -= NoticeMission;
    }

    protected override void OnDestroy()
    {
        if (Instance == this)
            Instance = null;
    }

    private void Notice(Scene from, Scene to)
    {
        if (_hasLoaded || to.name is not (SceneNames.Menu or SceneNames.Game))
            return;
        _hasLoaded = true;
        AddAppEvent(AppEventType.EVENT_LOAD_END, 0, "App Event Load End");
    }

    private void NoticeMission() => AddLog("Entering Ingame");

    private void Tell(string line)
    {
        _told.Enqueue(line);
        if (_told.Count > Most)
            _told.Dequeue();
    }
}
