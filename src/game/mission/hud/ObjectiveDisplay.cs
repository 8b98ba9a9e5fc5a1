using Grimsquad.Combat;
using Grimsquad.Progression;

namespace Grimsquad.Missions;

/// <summary>An objective's row in the list, with its name, colour and progress. A completed one folds up.</summary>
public sealed class ObjectiveDisplay : Component
{
    internal const string RaysPath = "Effects/Particles/VFX_ObjectiveComplete_Gold";

    /// <summary>The distance of the text from the row's left end, where the sign is.</summary>
    public const float TextLeft = 28;

    /// <summary>The space below a name of two lines, so that it doesn't touch the progress or the next name.</summary>
    private const float BelowTwoLines = 10;

    private const float _maxHeight = 50, _hidingAnimationDuration = 0.3f, NewSeconds = 1.5f;

    /// <summary>Seconds for which a completed row shines before it folds.</summary>
    private const float CompleteDelay = 2;

    /// <summary>The share of the folding after which the text is gone, because the next row then reaches it.</summary>
    private const float TextLeaves = 0.35f;

    private static readonly Color _inactiveObjectiveColor = new(0.5f, 0.5f, 0.5f);

    public Typewriter ObjectiveNameTypeWriter = null!;
    public Bar ObjectiveProgress = null!;
    public Image Checkmark = null!, ObjectiveColor = null!;

    /// <summary>Shines when the objective is complete.</summary>
    public ImageMaskAnimationHandler ObjectiveCompleteEffect = null!;

    /// <summary>The whole row.</summary>
    public Group content = null!;

    private Objective _objective = null!;
    private Routine? _hideOnCompleteCoroutine;
    private bool _isHidden;
    private float _hidingProgress;

    /// <summary>Whether the row tells for a moment that its objective has ended, before it folds.</summary>
    private bool _tellsOfEnd;

    /// <summary>Whether the row has something to tell: what to do now, or what has just ended.</summary>
    public bool isLit => _objective.IsObjectiveActive || _tellsOfEnd;

    /// <summary>The width of the sign and the text, or 0 while the row is folded.</summary>
    public float textWidth => content.alpha > 0 ? TextLeft + label.preferredWidth : 0;

    private Text label => ObjectiveNameTypeWriter.targetText!;

    private Color restingColor => _objective.IsObjectiveActive ? Look.Bone : _inactiveObjectiveColor;

    public void SetObjective(ObjectiveData data)
    {
        _objective = data.Objective;
        ObjectiveNameTypeWriter.enabled = _objective.ShouldUseTypeWriter;
        // Elites are announced with a sound.
        ObjectiveNameTypeWriter.SoundEnabled = _objective is KillEliteEnemy;
        ObjectiveNameTypeWriter.keySound = SoundIds.SOUND_ULTRA_BOSS_INTRO_TYPER;
        _objective.TrackerStatusChangedEvent += updateTrackerText;
        label.text = _objective.LocalizedObjectiveName;
        updateHidingAnimation(_hidingProgress);
    }

    public void UpdateObjectiveStatus()
    {
        bool isActive = _objective.IsObjectiveActive, isCompleted = _objective.IsObjectiveCompleted;
        label.color = restingColor;
        ObjectiveColor.sceneObject.SetActive(isActive);
        ObjectiveColor.color = _objective.ObjectiveColor;
        Checkmark.sceneObject.SetActive(!isActive && isCompleted && !_objective.wasInVain);
        ObjectiveProgress.sceneObject.SetActive(isActive && _objective.ObjectiveProgress is > 0 and < 1);
    }

    /// <summary>Folds the row up if there is nothing to do for it now, or unfolds it.</summary>
    /// <param name="hideOnComplete">Shows a completed one for a moment before it folds.</param>
    public void ChangeState(bool shouldHide, bool shouldPlayEffect, bool hideOnComplete)
    {
        if (!sceneObject.activeInHierarchy)
            return;
        if (shouldHide && !_isHidden && canBeHidden())
        {
            bool isCompleted = _objective.IsObjectiveCompleted;
            var hiding = StartRoutine(hide(isCompleted && hideOnComplete ? CompleteDelay : 0, isCompleted));
            if (isCompleted && hideOnComplete)
                _hideOnCompleteCoroutine = hiding;
            if (isCompleted && shouldPlayEffect && !_objective.wasInVain)
                SpawnVFXRayOnPlayer();
        }
        else if (!shouldHide && _isHidden)
        {
            show();
        }
        else if (_objective.IsObjectiveCompleted)
        {
            Shine();
        }
    }

    public bool canBeHidden() => _objective.IsObjectiveCompleted || !_objective.IsObjectiveActive;

    protected override void Update()
    {
        if (!_objective.IsObjectiveActive)
            return;
        float progress = _objective.ObjectiveProgress;
        bool isUnderWay = progress is > 0 and <= 1;
        ObjectiveColor.sceneObject.SetActive(isUnderWay || !_objective.IsObjectiveCompleted);
        ObjectiveProgress.sceneObject.SetActive(isUnderWay);
        ObjectiveProgress.value = progress;
    }

    private void Shine()
    {
        if (ObjectiveCompleteEffect.sceneObject.activeSelf || _objective.wasInVain)
            return;
        ObjectiveCompleteEffect.sceneObject.SetActive(true);
        ObjectiveCompleteEffect.InvertFadeMaskIn();
    }

    /// <summary>
    /// The whole line is there at once, because it is read in the middle of a fight, and the list becomes as wide. Its colour draws the eye.
    /// </summary>
    private void updateTrackerText(string text)
    {
        label.text = text;
        updateHidingAnimation(_hidingProgress); // it may need another line
        if (_objective.ShouldUseTypeWriter)
            Highlight();
    }

    private void Highlight()
    {
        Tweens.Kill(label);
        Tween.Float(1, 0, NewSeconds, news => label.color = Color.Mix(restingColor, Look.Lamp, news))
            .SetEase(Ease.InCubic).SetTarget(label);
    }

    private IEnumerator<Wait?> hide(float delayTime, bool isEffectAvailable)
    {
        _isHidden = true;
        if (isEffectAvailable)
            Shine();
        _tellsOfEnd = delayTime > 0;
        yield return Wait.RealSeconds(delayTime);
        _tellsOfEnd = false;
        Fold(to: 1);
    }

    private void show()
    {
        _hideOnCompleteCoroutine?.Stop();
        _hideOnCompleteCoroutine = null;
        _isHidden = _tellsOfEnd = false;
        if (!canBeHidden())
            Highlight();
        Fold(to: 0);
    }

    private void Fold(float to)
    {
        Tweens.Kill(this);
        Tween.Float(_hidingProgress, to, _hidingAnimationDuration, updateHidingAnimation).SetEase(Ease.OutExpo).SetTarget(this);
    }

    private void updateHidingAnimation(float value)
    {
        _hidingProgress = value;
        float below = label.preferredWidth > label.rectTransform.rect.width ? BelowTwoLines : 0;
        ((RectTransform)transform).SetHeight(float.Lerp(_maxHeight + below, 0, value));
        content.alpha = AlphaAt(value);
    }

    /// <summary>The alpha of a text, by how far its row has folded up.</summary>
    internal static float AlphaAt(float folded) => Math.Max(0, 1 - folded / TextLeaves);

    private static void SpawnVFXRayOnPlayer()
    {
        if (Fight.leader is { } player)
            Resources.Load<Template>(RaysPath)?.Create(rotation: Headings.ToRotation(-90, 0, 0), parent: player);
    }
}
