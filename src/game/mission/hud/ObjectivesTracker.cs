using Grimsquad.Combat;
using Grimsquad.Progression;

namespace Grimsquad.Missions;

/// <summary>
/// The list of the mission's objectives and of the stars that the player can still get. Soon after the landing it folds to the open
/// objectives, as wide as their text, with the clock of a star for speed beside them. From then on only the player folds and unfolds it.
/// </summary>
public sealed class ObjectivesTracker : Component
{
    public const float HeaderHeight = 54;

    /// <summary>How the headings of the objectives and of the stars are written.</summary>
    public static readonly Lettering Title = new(26, FontWeight.Bold);

    private const float FoldDelay = 3, FoldSeconds = 0.3f;

    /// <summary>The template of a row, with an <see cref="ObjectiveDisplay"/>.</summary>
    public Template TemplateDisplay = null!;

    /// <summary>The parent of the rows, behind the header.</summary>
    public SceneObject rows = null!;

    public RectTransform header = null!;
    public Group all = null!, title = null!;

    /// <summary>The key that folds the list, while it does so, and the clock in its place.</summary>
    public SceneObject key = null!, clock = null!;
    public Text clockText = null!;

    /// <summary>The arrow on the button that folds and unfolds. It points up while there is something to fold.</summary>
    public SceneObject HideArrow = null!;

    /// <summary>The width of the unfolded list, and what the folded one needs beside its longest text, and for the key.</summary>
    public float openWidth, margins, keyWidth;

    private readonly List<ObjectiveDisplay> _objectivesDisplays = [];
    private bool _objectivesHidden;

    /// <summary>How often it was folded or unfolded: once by itself, if the player didn't do it before.</summary>
    private int _toggleCalledCount;

    /// <summary>How far the title and the stars are unfolded, from 0 to 1.</summary>
    private float _restOpen = 1;
    private RectTransform? _stars;
    private float _starsHeight;
    private int _clockSeconds = -1;

    /// <summary>The star for speed, if the player can still get it. The clock shows it.</summary>
    private StarConditionScript? _timed;

    /// <summary>Whether it shows more than the open objectives.</summary>
    public bool isUnfolded => !_objectivesHidden;

    /// <summary>False in a pause, and while a lesson slows the game down.</summary>
    private static bool canToggle => Time.scale > 0.95f;

    private static MissionRun run => GameData.Instance.run;

    public void ToggleHidingObjectives()
    {
        if (!canToggle)
            return;
        if (_objectivesHidden)
        {
            SWRVE.SendEvent("mission.objectiveList");
            SWRVE.SendUserAttributes(false);
        }
        _objectivesHidden = !_objectivesHidden;
        _toggleCalledCount++;
        Tweens.Kill(HideArrow.transform);
        HideArrow.transform.TweenLocalRotation(Headings.ToRotation(0, 0, _objectivesHidden ? 0 : 180), 0.5f).SetEase(Ease.OutExpo);
        foreach (var row in _objectivesDisplays)
            row.ChangeState(_objectivesHidden, shouldPlayEffect: false, hideOnComplete: false);
        FoldRest(_objectivesHidden);
    }

    public void updateObjectivesStatus()
    {
        foreach (var row in _objectivesDisplays)
        {
            row.UpdateObjectiveStatus();
            row.ChangeState(_objectivesHidden && row.canBeHidden(), shouldPlayEffect: _objectivesHidden, hideOnComplete: _objectivesHidden);
        }
        HideArrow.SetActive(_objectivesDisplays.Count > 1 || _stars != null);
    }

    protected override void Start()
    {
        if (run.mission is not { } mission || !run.kind.endsByObjectives)
        {
            sceneObject.SetActive(false);
            return;
        }
        foreach (var entry in mission.ObjectivesData)
        {
            if (entry.isOptional)
                continue;
            var row = TemplateDisplay.Create(parent: rows).Get<ObjectiveDisplay>()!;
            row.SetObjective(entry);
            _objectivesDisplays.Add(row);
        }
        if (LevelController.Instance?.Get<MissionStars>()?.stars is { Count: > 0 } stars && !stars.All(static star => star.wasObtained))
        {
            _stars = (RectTransform)rows.AddRect("Stars", Place.TopLeft(0, 0, 0, 0), list =>
            {
                list.AddBox(Place.AlongTop(0, 2), Look.Line.WithAlpha(0.6f), 0);
                list.AddText(Localizer.text("MISSION_STARS"), Title, Place.TopLeft(0, 2 + HeaderHeight / 2));
                _starsHeight = 2 + HeaderHeight;
                foreach (var star in stars.Where(static star => !star.wasObtained))
                {
                    StarConditionHandler.Create(list, Place.AlongTop(_starsHeight, StarConditionHandler.HeightOf(star)), star);
                    _starsHeight += StarConditionHandler.HeightOf(star);
                }
                list.Add<Group>();
            }).transform;
            _stars.SetHeight(_starsHeight);
            _timed = stars.FirstOrDefault(static star => !star.wasObtained && star.condition.hasTimer())?.condition;
        }
        StartRoutine(FoldLater());
        MissionController.Instance!.ObjectivesStatusChanged += updateObjectivesStatus;
        updateObjectivesStatus();
    }

    protected override void Update() => ShowClock();

    protected override void LateUpdate()
    {
        bool isLit = false;
        float textWidth = 0;
        foreach (var row in _objectivesDisplays)
        {
            isLit |= row.isLit;
            textWidth = Math.Max(textWidth, row.textWidth);
        }
        float foldedWidth = Math.Min(openWidth, textWidth + margins + keyWidth);
        ((RectTransform)rows.transform).SetWidth(float.Lerp(foldedWidth, openWidth, _restOpen));
        all.alpha = isLit || !_objectivesHidden ? 1 : 0; // no plate without a text
    }

    protected override void OnDestroy() => MissionController.Instance?.ObjectivesStatusChanged -= updateObjectivesStatus;

    private void ShowClock()
    {
        bool isShown = _objectivesHidden && GameData.Instance.missionsWon > 0 && _timed?.getIsSuccess() == false && !_timed.getIsFailure();
        key.SetActive(!isShown && canToggle);
        clock.SetActive(isShown);
        if (!isShown || _timed!.watched == _clockSeconds)
            return;
        _clockSeconds = _timed.watched;
        clockText.text = Utils.formatTime(_clockSeconds, zeroesInFront: false);
        clockText.color = _timed.isAtRisk ? Look.BrickTrail : Look.Lamp;
    }

    private IEnumerator<Wait?> FoldLater()
    {
        while (Fight.leader?.Get<PlayerController>() is { isInPlay: false })
            yield return null;
        yield return Wait.Seconds(FoldDelay);
        while (_toggleCalledCount == 0)
        {
            ToggleHidingObjectives(); // does nothing while a tutorial slows the game down
            yield return null;
        }
    }

    /// <summary>Folds the title and the stars.</summary>
    private void FoldRest(bool isFolded)
    {
        Tweens.Kill(header);
        Tween.Float(_restOpen, isFolded ? 0 : 1, FoldSeconds, share =>
        {
            _restOpen = share;
            header.SetHeight(HeaderHeight * share);
            title.alpha = ObjectiveDisplay.AlphaAt(1 - share); // the first row's text soon reaches it
            if (_stars is not { } list)
                return;
            list.SetHeight(_starsHeight * share);
            list.sceneObject.Get<Group>()!.alpha = title.alpha;
        }).SetEase(Ease.OutExpo).SetTarget(header);
    }
}
