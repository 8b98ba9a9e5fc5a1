namespace Grimsquad.Combat;

/// <summary>Leaps on from whom it hits to others nearby.</summary>
public sealed class LeapingBulletHandler : BulletHandler
{
    public int leaps = 1;

    private int _left;

    public override void reset()
    {
        base.reset();
        _left = leaps;
    }

    public override bool shouldRicochet() => _left-- > 0;
}
