using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>
/// A piece of gear in play, taken from its pool by a <see cref="SkillSlot"/>: it is given its owner, says where it can be placed,
/// and acts from <see cref="activate"/> until its time is over.
/// </summary>
public abstract class Activatable : Component
{
    /// <summary>Shows the time that is left.</summary>
    public SceneObject? durationFillBase;
    public Image? durationFill;

    /// <summary>Keeps to the item while it acts.</summary>
    public PoolIds activationEffect = PoolIds.POOLED_UNNASSIGNED;
    public SoundIds activatedSound = SoundIds.SOUND_NONE;

    /// <summary>From which that is heard; otherwise it comes from where the item is.</summary>
    public AudioSource? activatedSoundAudioSourceToUse;

    /// <summary>Falls from the sky, where a beacon calls it.</summary>
    public bool dropFromOrbit;

    /// <summary>Everything on it starts anew when it has arrived.</summary>
    public bool resetOnDropComplete = true;

    private protected SceneObject? _owner, _effect;
    private protected float _startTime, _endTime;
    private protected bool _isActivated;

    public bool isActivated => _isActivated;

    /// <param name="end">When it ends; 0 or less for never.</param>
    public virtual void activate(float end)
    {
        (_isActivated, _startTime, _endTime) = (true, Time.now, end);
        Sound(activatedSound, activatedSoundAudioSourceToUse);
        _effect = PoolConfig.Take(activationEffect);
        FollowWithEffect();
    }

    /// <summary>Runs once, when its time is over.</summary>
    public abstract void deactivate();

    /// <summary>Where it can be placed, the best place first.</summary>
    /// <param name="spawnPosition">Where it is wanted; zero for wherever it fits.</param>
    /// <param name="manualTargetPosition">Where it is to be thrown; zero if it isn't thrown.</param>
    public abstract Vector3[] getSpawnPosition(Vector3 spawnPosition, Vector3 manualTargetPosition);

    /// <summary>Ends it sooner or later than planned.</summary>
    public virtual void setEndTime(float endTime) => _endTime = endTime;

    public virtual void setOwner(SceneObject? owner) => _owner = owner;

    /// <summary>No other gear can be used while it acts.</summary>
    public virtual bool isBlockingOtherActivations() => false;

    protected override void Awake() => PoolConfig.Prepare(activationEffect);

    protected override void Update()
    {
        if (durationFill != null)
            durationFill.fillAmount = Math.Clamp(1 - (Time.now - _startTime) / (_endTime - _startTime), 0, 1);
        FollowWithEffect();
        if (_endTime > 0 && Time.now > _endTime && _isActivated)
        {
            _isActivated = false;
            deactivate();
        }
        durationFillBase?.SetActive(_isActivated);
    }

    private protected void Sound(SoundIds id, AudioSource? from)
    {
        if (from == null)
            AudioManager.Instance?.playSoundAtPosition(id, transform.position);
        else if (SoundConfig.getSpecs(id) is { sounds.Length: > 0 } sound && GameData.Instance.isSoundEnabled())
            from.PlayOneShot(sound.sounds[0]);
    }

    /// <summary>Keeps to its owner without being a part of him: he may leave play while it acts.</summary>
    private protected void StayWithOwner(Vector3 offset)
    {
        if (_owner.IsAlive())
            transform.position = _owner.transform.position + offset;
    }

    protected override void OnDisable() => (_isActivated, _effect) = (false, null);

    private void FollowWithEffect()
    {
        if (_effect is { isDestroyed: false, activeSelf: true })
            _effect.transform.position = transform.position;
    }
}
