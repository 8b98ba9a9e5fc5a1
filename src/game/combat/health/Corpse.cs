namespace Grimsquad.Combat;

/// <summary>A dead body that looks like the person who died, and falls in the direction of the hit.</summary>
public sealed class Corpse : Component
{
    /// <summary>Names of the clips in which bodies fall.</summary>
    public const string Back = "die back", Forward = "die forward", Spin = "die spinning", Crumple = "die crumpling";

    /// <summary>The part that gets the dead person's looks.</summary>
    public Figure figure = null!;

    /// <summary>Seconds until the body has turned pale.</summary>
    private const float PallorSeconds = 0.4f;

    /// <summary>Size of the puddle of blood, in metres.</summary>
    private const float Puddle = 0.55f;

    private float _lies, _diedAt;

    /// <summary>Copies looks and place of somebody who has just died. The fatal hit must be set before.</summary>
    public void TakeAfter(SceneObject dead)
    {
        figure.transform.rotation = dead.transform.rotation;
        transform.localScale = dead.transform.localScale;
        if (dead.Get<Figure>() is { } living)
        {
            figure.model = living.model;
            figure.tint = living.tint;
            figure.pose = living.pose;
        }
        Fall(figure.Get<Animator>()!, Get<AddExplosionForce>()!.GetPush());
    }

    /// <summary>Plays the fall that fits a push in world directions. The body lies until another clip is played.</summary>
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
        // Where many lie, each leaves less blood, or the street drowns in it.
        var place = figure.transform.position with { Y = 0 };
        Decals.Add(DecalShape.Splat, place, Puddle * Chance.Sparkle.Range(0.7f, 1.2f) / (1 + 10 * Decals.CoverAt(place)), Palette.Blood);
    }
}
