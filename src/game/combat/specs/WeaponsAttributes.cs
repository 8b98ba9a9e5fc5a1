namespace Grimsquad.Combat;

/// <summary>The angle of a weapon's spread in degrees, depending on how long it has been firing.</summary>
public abstract class WeaponsAttributes
{
    public abstract float GetValue(float time);
}

public sealed class ConstSystem(float value) : WeaponsAttributes
{
    public override float GetValue(float time) => value;
}

[ExternalOnly]
public sealed class CurveSystem(Curve curveValues) : WeaponsAttributes
{
    public override float GetValue(float time) =>
        curveValues.keys.Count == 0 ? 1 : curveValues.Evaluate(Math.Max(0, time));
}
