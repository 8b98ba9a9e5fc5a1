using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>
/// A piece of gear in play, which a <see cref="SkillSlot"/> takes from its pool. The slot sets its owner, asks where it can be placed, and
/// calls <see cref="activate"/>. It then acts until its time is over.
/// </summary>
public abstract class Activatable : Component
{
    /// <summary>The display of the time that is left.</summary>
    public SceneObject? durationFillBase;
    public Image? durationFill;

    /// <summary>Effect that stays with the item while it acts.</summary>
    public PoolIds activationEffect = PoolIds.POOLED_UNNASSIGNED;
    public SoundIds activatedSound = SoundIds.SOUND_NONE;

    /// <summary>Source of the activation sound; without one, the sound comes from the item's place.</summary>
    public AudioSource? activatedSoundAudioSourceToUse;

    /// <summary>Falls from the sky onto a beacon.</summary>
    public bool dropFromOrbit;

    /// <summary>Resets all components of the item when it has landed.</summary>
    [SetOutside] public bool resetOnDropComplete = true;

    private protected SceneObject? _owner, _effect;
    private protected float _startTime, _endTime;
    private protected bool _isActivated;

    public bool isActivated => _isActivated;

    /// <summary>The player or squad-mate who uses it. Without one, it is the player's.</summary>
    internal SceneObject owner => _owner.IsAlive() ? _owner : Fight.leader!;

    /// <param name="end">Time when it ends; 0 or less for never.</param>
    public virtual void activate(float end)
    {
        _isActivated = true;
        _startTime = Time.now;
        _endTime = end;
        PlaySound(activatedSound, activatedSoundAudioSourceToUse);
        _effect = PoolConfig.Take(activationEffect);
        FollowWithEffect();
    }

    /// <summary>Runs once when its time is over.</summary>
    public abstract void deactivate();

    /// <summary>The places where it can be put, the best first.</summary>
    /// <param name="spawnPosition">The wanted place; zero for any that fits.</param>
    /// <param name="manualTargetPosition">The target of a throw; zero if it isn't thrown.</param>
    public abstract Vector3[] getSpawnPosition(Vector3 spawnPosition, Vector3 manualTargetPosition);

    /// <summary>Changes the time when it ends.</summary>
    public virtual void setEndTime(float endTime) => _endTime = endTime;

    public void setOwner(SceneObject? owner) => _owner = owner;

    /// <summary>Whether no other gear can be used while it acts.</summary>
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

    private protected void PlaySound(SoundIds id, AudioSource? from)
    {
        if (from == null)
            AudioManager.Instance?.playSoundAtPosition(id, transform.position);
        else if (SoundConfig.getSpecs(id) is { sounds.Length: > 0 } sound && GameData.Instance.Player.soundEnabled)
            from.PlayOneShot(sound.sounds[0]);
    }

    /// <summary>Moves with the owner without being attached, because the owner may be switched off meanwhile.</summary>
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
