namespace Grimsquad.Combat;

/// <summary>What of a bomb can be shot. It is nobody's target, and nobody's kill.</summary>
public sealed class BombShell : HealthHandler
{
    public override void getHit(Vector3 force, float damage, DamageType damageType, SceneObject? attacker, bool isDamageFromGear = false, string sourceId = "", WeaponIds weaponId = WeaponIds.NOT_SET)
    {
        if (!isDead())
            setHealth(MathF.Max(0, getHealth() - damage));
    }

    protected override void Start()
    {
        base.Start();
        LevelInfo.Instance?.remove(sceneObject);
    }
}
