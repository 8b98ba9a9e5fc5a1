using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>The warnings before a blast: rings on the ground, and ticks that get faster.</summary>
public partial class SelfExploder
{
    private const float RingSeconds = 0.5f;

    /// <summary>Rings that show the blast's radius and the burnt share of the fuse.</summary>
    public GroundRing? rangeRing, lifeLineRenderer;

    /// <summary>Draws the rings where it will land. That of the blast shows at once in its full size.</summary>
    public bool drawAtTarget;

    public SoundIds OnCollisionSoundId = SoundIds.SOUND_NONE;
    public bool CollisionSoundPlayerOnFirstCollisionOnly = true;

    /// <summary>Ticking sound from the first contact on. Each gap is shorter than the last.</summary>
    public SoundIds PreBlowUpTickingSound = SoundIds.SOUND_NONE;
    public float PreBlowUpTickingSoundStartGapTime = 0.5f, PreBlowUpTickingSoundMinimumGapTime = 0.1f;
    [SetOutside] public float PreBlowUpTickingSoundGapDivider = 2;

    private float _lineRadius, NextTick, NextTickGap;
    private bool OnCollisionSoundWasPlayed, FirstCollisionTookPlace;

    /// <summary>Whether a squad-mate has thrown it. Its rings would look like those of the leader's own gear.</summary>
    private protected bool isOfMate => _owner.IsAlive() && Fight.leader is { } leader && _owner != leader;

    private void ResetWarnings()
    {
        _lineRadius = 0;
        NextTick = 0;
        NextTickGap = 0;
        OnCollisionSoundWasPlayed = FirstCollisionTookPlace = false;
        rangeRing?.sceneObject.SetActive(false);
        lifeLineRenderer?.sceneObject.SetActive(false);
    }

    private void Warn()
    {
        if ((_isActive || drawAtTarget) && !isOfMate)
            DrawRings();
        if (PreBlowUpTickingSound == SoundIds.SOUND_NONE || NextTick <= 0 || Time.now <= NextTick)
            return;
        float late = Time.now - NextTick;
        if (NextTickGap == 0)
            NextTickGap = PreBlowUpTickingSoundStartGapTime;
        NextTickGap = MathF.Max(NextTickGap / PreBlowUpTickingSoundGapDivider, PreBlowUpTickingSoundMinimumGapTime);
        NextTick = Time.now + NextTickGap - late;
        AudioManager.Instance?.playSound(PreBlowUpTickingSound);
    }

    private void DrawRings()
    {
        float radius = getDamageRadius();
        var middle = drawAtTarget && _movementHandler?.movementVector is { } goal ? goal : transform.position;
        if (rangeRing != null)
        {
            _lineRadius = drawAtTarget ? radius : MathF.Min(_lineRadius + radius * Time.delta / RingSeconds, radius);
            Lay(rangeRing, middle, _lineRadius);
        }
        if (lifeLineRenderer != null && _isActive && lifeTime > 0)
            Lay(lifeLineRenderer, middle, MathF.Min(1, (Time.now - _lifeStart) / lifeTime) * radius);
    }

    private protected static void Lay(GroundRing ring, Vector3 middle, float radius)
    {
        ring.sceneObject.SetActive(true);
        ring.transform.position = middle with { Y = 0.05f };
        ring.transform.localRotation = Quaternion.Inverse(ring.transform.parent?.rotation ?? Quaternion.Identity);
        ring.radius = radius;
    }

    private void SoundContact()
    {
        if (!OnCollisionSoundWasPlayed || !CollisionSoundPlayerOnFirstCollisionOnly)
            AudioManager.Instance?.playSound(OnCollisionSoundId);
        OnCollisionSoundWasPlayed = true;
        if (!FirstCollisionTookPlace)
            (FirstCollisionTookPlace, NextTick) = (true, Time.now);
    }
}
