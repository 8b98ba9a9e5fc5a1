namespace Grimsquad.Presentation;

/// <summary>Raises its object by a random height below one centimetre, so that overlapping ones don't flicker.</summary>
public sealed class RandomYAssigner : Component
{
    protected override void Awake() => transform.position = transform.position with { Y = Chance.Sparkle.Range(0, 0.01f) };
}
