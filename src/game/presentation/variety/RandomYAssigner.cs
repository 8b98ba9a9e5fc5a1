namespace Grimsquad.Presentation;

/// <summary>Lays its object somewhere within the last centimetre above the ground, so that two that lie on each other don't flicker.</summary>
public sealed class RandomYAssigner : Component
{
    protected override void Awake() => transform.position = transform.position with { Y = Chance.Sparkle.Range(0, 0.01f) };
}
