namespace Grimsquad.Combat;

/// <summary>The part of a bomb that can be shot. It is no target and doesn't count as a kill.</summary>
public sealed class BombShell : HealthHandler
{
    public override void getHit(Hit hit)
    {
        if (!isDead())
            setHealth(MathF.Max(0, getHealth() - hit.damage));
    }

    protected override void Start()
    {
        base.Start();
        LevelInfo.Instance?.remove(sceneObject);
    }
}
