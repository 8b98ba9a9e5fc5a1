namespace Grimsquad.Combat;

/// <summary>A dead body that looks like who died, and falls as the hit threw it.</summary>
public sealed class Corpse : Component
{
    /// <summary>The clips of those who fall.</summary>
    public const string Back = "die back", Forward = "die forward", Spin = "die spinning", Crumple = "die crumpling";

    /// <summary>The piece that has the looks.</summary>
    public Figure figure = null!;

    /// <summary>What it leaves on the ground, and how large that is.</summary>
    public Color blood = Palette.Blood;
    public float puddle = 0.55f;

    /// <summary>So soon one sees that he is dead.</summary>
    private const float PallorSeconds = 0.4f;

    private float _lies, _diedAt;

    /// <summary>Takes the place of somebody who has just died. The hit's power must be known by now.</summary>
    public void TakeAfter(SceneObject dead)
    {
        figure.transform.rotation = dead.transform.rotation;
        transform.localScale = dead.transform.localScale;
        if (dead.Get<Figure>() is { } living)
            (figure.model, figure.tint, figure.pose) = (living.model, living.tint, living.pose);
        Fall(figure.Get<Animator>()!, Get<AddExplosionForce>()!.GetPush());
    }

    /// <summary>Lets a body die the way it is pushed, in the world's directions. It stays down until it plays something else.</summary>
    public static void Fall(Animator animator, Vector3 push)
    {
        float ahead = Vector3.Dot(push, animator.transform.forward), aside = MathF.Abs(Vector3.Dot(push, animator.transform.right));
        animator.Play(aside > MathF.Abs(ahead) ? Spin : ahead < -0.3f ? Back : ahead > 0.3f ? Forward : Crumple, blend: 0.1f);
    }

    protected override void OnEnable() => (_lies, _diedAt, figure.pallor) = (Time.now + 0.6f, Time.now, 0);

    protected override void Update()
    {
        figure.pallor = MathF.Min(1, (Time.now - _diedAt) / PallorSeconds);
        if (Time.now < _lies)
            return;
        _lies = float.MaxValue;
        // Where many lie, each leaves less, or the street drowns in it.
        var place = figure.transform.position with { Y = 0 };
        Decals.Add(DecalShape.Splat, place, puddle * Chance.Sparkle.Range(0.7f, 1.2f) / (1 + 10 * Decals.CoverAt(place)), blood);
    }
}
