namespace Grimsquad.Combat;

/// <summary>A bullet that leaps on from the first enemy that it hits to another one nearby.</summary>
public sealed class LeapingBulletHandler : BulletHandler
{
    private bool _hasLeapt;

    public override void reset()
    {
        base.reset();
        _hasLeapt = false;
    }

    public override bool shouldRicochet()
    {
        if (_hasLeapt)
            return false;
        return _hasLeapt = true;
    }
}
