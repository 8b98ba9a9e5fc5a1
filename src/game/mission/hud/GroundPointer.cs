using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Hovers over the ground beside the player and turns towards something. It grows when there is something to point at.</summary>
public abstract class GroundPointer : Component
{
    private const float GrowSeconds = 0.5f, ShrinkSeconds = 0.15f, Height = 0.2f;

    /// <summary>As much farther it goes when it points straight away from the camera, where the player would stand before it.</summary>
    private readonly float _hiddenByPlayer = SWRVE.GetResourceAttribute("Arrows", "HiddenByPlayer", 0f);

    protected SceneObject? player;

    /// <summary>There is something to point at.</summary>
    protected bool isIndicating { get; private set; }

    protected virtual float appearDelay => 0.75f;

    /// <summary>How far from the player it hovers, and how much of the way there it makes at once and in a second.</summary>
    protected virtual float reach => (MathF.Abs(MathF.Sin(2 * Time.now)) + 1.75f) * 0.5f;
    protected virtual float glide => Time.delta * 0.75f + 0.5f;

    /// <summary>Finds what to point at. False if there is nothing, or it is right here.</summary>
    protected abstract bool FindTarget(out Vector3 target);

    /// <summary>Where it hovers, so far from the player, and how it looks there.</summary>
    protected virtual (Vector3 place, Vector3 forward) FindPlace(Vector3 center, Vector3 way, float distance) => (center + way * distance, way);

    protected override void Awake()
    {
        player = LevelController.Instance?.player;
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
        bool shouldIndicate = FindTarget(out var target);
        if (shouldIndicate != isIndicating)
            SetIndicating(shouldIndicate);
        if (isIndicating)
            MoveTowards(target);
    }

    private void SetIndicating(bool isOn)
    {
        isIndicating = isOn;
        Tweens.Kill(transform);
        transform.TweenScale(isOn ? 1 : 0, isOn ? GrowSeconds : ShrinkSeconds).SetDelay(isOn ? appearDelay : 0);
    }

    private void MoveTowards(Vector3 target)
    {
        var center = player!.transform.position;
        var way = target - center;
        if (way == Vector3.Zero)
            return;
        way = Vector3.Normalize(way) with { Y = 0 };
        var (place, forward) = FindPlace(center, way, reach + _hiddenByPlayer * ShareHidden(way));
        var middle = center;
        Vector3 here = (transform.position - middle) with { Y = 0 }, there = (place - middle) with { Y = 0 };
        float share = Math.Min(1, glide), heading = Headings.Of(here);
        heading += Headings.Between(heading, Headings.Of(there)) * share;
        transform.position = (middle + Headings.ToDirection(heading) * float.Lerp(here.Length(), there.Length(), share)) with { Y = Height };
        if (forward != Vector3.Zero)
            transform.rotation = Quaternion.Slerp(transform.rotation, Headings.Look(forward), Math.Min(1, Time.delta * 0.75f + 0.5f));
    }

    private static float ShareHidden(Vector3 way)
    {
        if (Camera.main is not { } eye)
            return 0;
        float share = Math.Max(0, Vector3.Dot(way, Headings.ToDirection(Headings.Of(eye.transform.forward))));
        return share * share;
    }
}
