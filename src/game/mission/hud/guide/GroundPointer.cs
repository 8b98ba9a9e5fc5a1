using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>
/// Hovers over the ground beside the player and turns towards a target. It appears when there is a target and the player stands.
/// </summary>
public abstract class GroundPointer : Component
{
    private const float GrowSeconds = 0.5f, ShrinkSeconds = 0.15f, Height = 0.2f;

    /// <summary>Metres that are added when it points straight away from the camera, where the player would cover it.</summary>
    private const float HiddenByPlayer = 2.2f;

    protected SceneObject? player;

    /// <summary>True while there is something to point at.</summary>
    protected bool isIndicating { get; private set; }

    /// <summary>Seconds until it appears. Without a delay it has its full size at once.</summary>
    protected virtual float appearDelay => 0.75f;

    /// <summary>Its distance from the player in metres, and the seconds in which it moves most of the way there.</summary>
    protected virtual float reach => (MathF.Abs(MathF.Sin(2 * Time.now)) + 1.75f) * 0.5f;
    protected virtual float glideSeconds => 0.09f;

    /// <summary>Finds the target. Returns false if there is none, or if the player is there.</summary>
    protected abstract bool FindTarget(out Vector3 target);

    protected override void Awake()
    {
        player = Fight.leader;
        transform.localScale = Vector3.Zero;
    }

    protected override void OnDisable()
    {
        isIndicating = false;
        Tweens.Kill(transform);
        transform.localScale = Vector3.Zero;
    }

    protected override void Update()
    {
        bool shouldIndicate = FindTarget(out var target) && player?.Get<HealthHandler>()?.isDead() != true;
        bool isNew = shouldIndicate && !isIndicating;
        if (shouldIndicate != isIndicating)
            SetIndicating(shouldIndicate);
        if (isIndicating)
            MoveTowards(target, isNew ? 1 : Motion.Follow(0, 1, glideSeconds));
    }

    private void SetIndicating(bool isOn)
    {
        isIndicating = isOn;
        Tweens.Kill(transform);
        if (isOn && appearDelay == 0)
            transform.localScale = Vector3.One;
        else
            transform.TweenScale(isOn ? 1 : 0, isOn ? GrowSeconds : ShrinkSeconds).SetDelay(isOn ? appearDelay : 0);
    }

    /// <param name="share">The share of the way to its new place that it moves now.</param>
    private void MoveTowards(Vector3 target, float share)
    {
        var center = player!.transform.position;
        var way = target - center;
        if (way == Vector3.Zero)
            return;
        way = Vector3.Normalize(way) with { Y = 0 };
        Vector3 here = (transform.position - center) with { Y = 0 }, there = way * (reach + HiddenByPlayer * ShareHidden(way));
        float heading = Headings.Of(here);
        heading += Headings.Between(heading, Headings.Of(there)) * share;
        transform.position =
            (center + Headings.ToDirection(heading) * float.Lerp(here.Length(), there.Length(), share)) with { Y = Height };
        if (way != Vector3.Zero)
            transform.rotation = Quaternion.Slerp(transform.rotation, Headings.Look(way), share);
    }

    private static float ShareHidden(Vector3 way)
    {
        if (Camera.main is not { } eye)
            return 0;
        float share = Math.Max(0, Vector3.Dot(way, Headings.ToDirection(Headings.Of(eye.transform.forward))));
        return share * share;
    }
}
