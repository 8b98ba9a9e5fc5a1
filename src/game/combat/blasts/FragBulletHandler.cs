using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>Marks ground on which shells burst.</summary>
public interface IGround;

/// <summary>A shell that bursts into a ring of bullets when it touches the ground or anything solid.</summary>
public sealed class FragBulletHandler : Component
{
    private const float Height = 0.5f;

    /// <summary>Breadth of the flash in metres.</summary>
    private const float Flash = 3.2f;

    public int NumberOfFrags;

    /// <summary>Speed of the splinters, in metres a second.</summary>
    public int FragsSpeed;
    public PoolIds FragId = PoolIds.POOLED_UNNASSIGNED;
    public float FragDamage;

    /// <summary>
    /// Metres from the shell at which the splinters start. All aim at a circle of 1 m radius around it, so those that
    /// start farther out fly inwards.
    /// </summary>
    public float SpawnDistance;

    /// <summary>Fires the splinters. They have no owner.</summary>
    public void spawnBullets()
    {
        float damage = FragDamage * GameData.Instance.getDamageDifficultyMultiplier();
        for (int i = 0; i < NumberOfFrags; i++)
        {
            if (PoolConfig.Take(FragId) is not { } frag)
                return;
            var way = Vector3.Transform(UnitVector.Of(transform.forward with { Y = 0 }), Headings.ToRotation(i * 360f / NumberOfFrags));
            frag.transform.position = (transform.position + way * SpawnDistance) with { Y = Height };
            frag.Get<BulletHandler>()!.init(FragsSpeed, 0, new Hit(damage));
            frag.Get<MovementHandler>()?.setTarget((transform.position + way) with { Y = Height });
        }
    }

    protected override void Awake() => PoolConfig.Prepare(FragId);

    protected override void OnTriggerEnter(Collider other)
    {
        bool isGround = other.sceneObject.layer == Layers.TerrainPlane || other.Get<IGround>() != null;
        bool isWall = !other.isTrigger && other.Get<HealthHandler>() == null && other.sceneObject.tag != "Bullet";
        if (!isGround && !isWall)
            return;
        spawnBullets();
        PoolConfig.Show(PoolIds.POOLED_GROUND_EXPLOSION, transform.position);
        PoolConfig.Show(PoolIds.POOLED_SCALEABLE_EXPLOSION, transform.position, Flash);
        AudioManager.Instance?.playSoundAtPosition(SoundIds.SOUND_EXPLOSION, transform.position);
    }
}
