using Grimsquad.Content;

namespace Grimsquad.Combat;

/// <summary>A dead body that looks like who died, and falls as the hit threw it.</summary>
public sealed class Corpse : Component
{
    /// <summary>The piece that has the looks.</summary>
    public Figure figure = null!;

    /// <summary>What it leaves on the ground, and how large that is.</summary>
    public Color blood = Palette.Blood;
    public float puddle = 0.55f;

    private float _lies;

    /// <summary>Takes the place of somebody who has just died. The hit's power must be known by now.</summary>
    public void TakeAfter(SceneObject dead)
    {
        figure.transform.rotation = dead.transform.rotation;
        transform.localScale = dead.transform.localScale;
        if (dead.Get<Figure>() is { } living)
            (figure.model, figure.tint, figure.pose) = (living.model, living.tint, living.pose);
        Cast.Fall(figure.Get<Animator>()!, Get<AddExplosionForce>()!.GetPush());
    }

    protected override void OnEnable() => _lies = Time.now + 0.6f;

    protected override void Update()
    {
        if (Time.now < _lies)
            return;
        _lies = float.MaxValue;
        Decals.Add(DecalShape.Splat, figure.transform.position with { Y = 0 }, puddle * Chance.Sparkle.Range(0.7f, 1.2f), blood);
    }
}
