using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>
/// A plane passes over a place, and bombs explode along its way. The same bombs clear the place where people are picked up.
/// </summary>
public sealed class Airstrike : Activatable
{
    private const float Push = 500, GrowSeconds = 0.5f, SmokeSeconds = 2;

    /// <summary>The radius in metres of the burnt ground that shows afterwards what has been there.</summary>
    private const float Scorch = 1.8f;

    public float singleExplosionRadius, singlExplosionDamge;

    /// <summary>Card whose damage replaces the bombs'.</summary>
    [ExternalOnly] public Skill? damageIncreaseSkill;

    /// <summary>The bombs in order, each below a marker of its own; the seconds until the first, and between two.</summary>
    public AirstrikeBombExplosion[] airStrikeBombExplosions = [];
    public float firstBomb = 1.2f, bombPause = 0.14f;
    public SceneObject? Plane;
    public AudioSource? PlaneAudioSource;
    public SoundIds explosionSound = SoundIds.SOUND_NONE;

    private int lastExplosionSoundIndex = -1;
    private Vector3 _manualTargetPosition;
    private AISoundSource? _aiSoundSource;
    private bool _suppressHealthPointsInHealthHandler, _suppressAirplaneAnimation;

    public float getExplosionDamage() => damageIncreaseSkill.Stat(SkillUpgradeType.DamageIncreaseUpgrade) ?? singlExplosionDamge;

    public void SetSingleExplosionRadius(float radius) => singleExplosionRadius = radius;
    public void SetSingleExplosionDamage(float damage) => singlExplosionDamge = damage;

    /// <summary>Hides the damage numbers, and marks the hits as part of the show.</summary>
    public void SuppressHealthPointsInHealthHandler() => _suppressHealthPointsInHealthHandler = true;
    public void SuppressAirplaneAnimation() => _suppressAirplaneAnimation = true;

    public override Vector3[] getSpawnPosition(Vector3 spawnPosition, Vector3 manualTargetPosition) =>
        [_manualTargetPosition = manualTargetPosition == Vector3.Zero ? owner.transform.position : manualTargetPosition];

    public override void activate(float end)
    {
        var way = (_manualTargetPosition - owner.transform.position) with { Y = 0 };
        transform.forward = way.LengthSquared() > 0.01f ? way : owner.transform.forward;
        base.activate(end);
        if (_suppressAirplaneAnimation)
            return;
        PlaneAudioSource?.Play();
        ActivateScaleIn();
    }

    public override void deactivate() => sceneObject.SetActive(false);

    /// <summary>Returns the ways in metres from the aimed place to the bombs, with z pointing away from the player.</summary>
    public Vector3[] FindBombs() => Array.ConvertAll(airStrikeBombExplosions, static bomb => bomb.transform.parent!.localPosition);

    /// <summary>Lets the bombs' marks on the ground grow.</summary>
    public void ActivateScaleIn()
    {
        foreach (var bomb in airStrikeBombExplosions)
        {
            var mark = bomb.transform.parent!;
            mark.localScale = Vector3.Zero;
            mark.TweenScale(1, GrowSeconds);
        }
    }

    protected override void Awake()
    {
        base.Awake();
        if (_suppressAirplaneAnimation)
            transform.position = owner.transform.position;
        _aiSoundSource = Get<AISoundSource>();
        foreach (var bomb in airStrikeBombExplosions)
            bomb.OnBombExplosion += Explode;
    }

    protected override void OnEnable()
    {
        Plane?.SetActive(!_suppressAirplaneAnimation); // the last strike switched it off
        foreach (var bomb in airStrikeBombExplosions)
        {
            bomb.sceneObject.SetActive(false);
            MarkOf(bomb)?.enabled = !_suppressAirplaneAnimation; // nobody has to avoid the bombs of a film
        }
        StartRoutine(Bomb());
    }

    private static GroundRing? MarkOf(AirstrikeBombExplosion bomb) => bomb.transform.parent!.sceneObject.Get<GroundRing>();

    private IEnumerator<Wait?> Bomb()
    {
        yield return Wait.Seconds(firstBomb);
        foreach (var bomb in airStrikeBombExplosions)
        {
            bomb.sceneObject.SetActive(true);
            yield return Wait.Seconds(bombPause);
        }
        yield return Wait.Seconds(SmokeSeconds);
        sceneObject.SetActive(false);
    }

    private void Explode(Vector3 place, AirstrikeBombExplosion bomb)
    {
        MarkOf(bomb)?.enabled = false;
        if (bomb.BombExplosionAudioSource != null)
            AudioManager.Instance?.PlayRandomAudioClip(bomb.BombExplosionAudioSource, explosionSound, ref lastExplosionSoundIndex);
        _aiSoundSource?.GenerateAISoundSource(place);
        BurntGround.Add(place, Scorch);
        using var near = Nearby.Find(place, singleExplosionRadius);
        foreach (var info in near)
        {
            if (info.healthHandler is not { type: HealthType.TYPE_HOSTILE } health)
                continue;
            health.getHit(new Hit(getExplosionDamage(), DamageType.TYPE_CRITICAL)
            {
                push = UnitVector.FromTo(place, info.obj.transform.position) * Push,
                isFromGear = true,
                source = _suppressHealthPointsInHealthHandler ? GameData.airStrikeVisual : "AIRSTRIKE",
            });
        }
    }
}

/// <summary>A bomb of an airstrike, which explodes when it is activated.</summary>
public sealed class AirstrikeBombExplosion : Component
{
    public delegate void BombExploded(Vector3 place, AirstrikeBombExplosion bomb);

    public event BombExploded? OnBombExplosion;

    public AudioSource? BombExplosionAudioSource;

    protected override void OnEnable()
    {
        OnBombExplosion?.Invoke(transform.position, this);
        VirtualCameraShake.Shake(3.3f, 7, 0.5f);
    }
}
