using static Grimsquad.Core.PoolIds;

namespace Grimsquad.Content;

/// <summary>
/// What is made ahead of a mission, and how many. Those with 0 are sized by the mission or made by who needs them,
/// with the second number to start with.
/// </summary>
public sealed class PoolTable : ContentSubject
{
    public static PoolSpecs[] Records() =>
    [
        // Pickups and texts
        Ready(POOLED_COLLECTIBLE_COIN_SMALL, "Prefabs/3dCoinSmall", 30),
        Ready(POOLED_COLLECTIBLE_COIN_MEDIUM, "Prefabs/3dCoinMedium", 20),
        Ready(POOLED_COLLECTIBLE_COIN_LARGE, "Prefabs/3dCoinLarge", 30),
        Ready(POOLED_COLLECTIBLE_GEM, "Prefabs/3dgem", 5),
        Ready(POOLED_TICKET, "Prefabs/3dTicket", 2),
        Ready(POOLED_AMMO_PICKUP, "Prefabs/AmmoPickup", 30),
        Ready(POOLED_FLOATING_TEXT_DISPLAYER, "Prefabs/FloatingText", 100),
        Ready(POOLED_ITEM_BEACON, "Prefabs/ItemBeacon", 8),
        Ready(POOLED_HELICOPTER_EVACUATE, "Prefabs/HelicopterEvacuate", 1),

        // Blasts, hits and clouds
        Ready(POOLED_SCALEABLE_EXPLOSION, "Effects/ScaleableExplosion", 16),
        Ready(POOLED_GROUND_EXPLOSION, "Effects/GroundExplosion", 6),
        Ready(POOLED_BLOOD_FX_GREEN, "Effects/BloodGreen", 70),
        OnDemand(POOLED_SPIDER_XPLO, "Effects/MineExplosion", 12),
        OnDemand(POOLED_ROBOT_EXPLOSION, "Effects/RobotExplosion", 6),
        OnDemand(POOLED_SMOKE_CLOUD, "Effects/SmokeCloud", 4),
        OnDemand(POOLED_HEALTH_PARTICLES, "Effects/HealthParticles", 5),
        OnDemand(POOLED_ORBITAL_EFFECT, "Effects/OrbitalBeam", 6),
        OnDemand(POOLED_FREEZING_EXPLOSION, "Effects/FreezingExplosion", 3),
        OnDemand(POOLED_ICE_EXPLOSION, "Effects/IceExplosion", 6),
        OnDemand(POOLED_FREEZING_AURA_HIT_EFFECT, "Effects/FreezingAuraHit", 4),
        OnDemand(POOLED_ELECTRICITY_EFFECT, "Effects/Electricity", 8),
        OnDemand(POOLED_TESLA_BEAM, "Effects/TeslaBeam", 8),
        OnDemand(POOLED_THUNDERBOLT, "Effects/Thunderbolt", 4),
        OnDemand(POOLED_SHOCK_WAVE, "Effects/ShockWave", 3),
        OnDemand(POOLED_BURNING_AREA, "Effects/BurningArea", 5),
        OnDemand(POOLED_TOXIC_AURA, "Effects/ToxicAura", 18),

        // What gear and enemies throw
        OnDemand(POOLED_FRAG_MINE, "Prefabs/Bullets/FragMine", 18),
        OnDemand(POOLED_SPLIT_BULLET, "Prefabs/Bullets/Fragment", 28),
        OnDemand(POOLED_BRICK_BULLET, "Prefabs/Bullets/Brick", 8),
        OnDemand(POOLED_BRICK_BULLET_FRACTURED, "Prefabs/Bullets/BrickFractured", 8),
        OnDemand(POOLED_HOUSEWIFE_KNIFE_BULLET, "Prefabs/Bullets/Knife", 8),
        OnDemand(POOLED_HOUSEWIFE_KNIFE_BULLET_2, "Prefabs/Bullets/Knife2", 8),
        OnDemand(POOLED_FIREFIGHTER_AXEBULLET, "Prefabs/Bullets/Axe", 6),
        OnDemand(POOLED_TOXIC_BULLET, "Prefabs/Bullets/Toxic", 8),
        OnDemand(POOLED_BOMBER_BOMB, "Prefabs/Bullets/Bomb", 6),
        OnDemand(POOLED_BOMBER_FROST_BOMB, "Prefabs/Bullets/FrostBomb", 6),
        OnDemand(POOLED_LANDING_MARK, "Effects/LandingMark", 6),
        OnDemand(POOLED_BURNING_TARGET, "Effects/BurningTarget", 3),
        OnDemand(POOLED_MOLOTOV_BOTTLE, "Prefabs/Bullets/MolotovBottle", 6),
        OnDemand(POOLED_FREEZING_BULLET, "Prefabs/Bullets/HardSnowball", 6),
        OnDemand(POOLED_SINE_BULLET, "Prefabs/Bullets/Firecracker", 6),

        // Bursting bodies, sized with the enemies
        OnDemand(POOLED_PLAIN_ZOMBIE_EXPLOSION, "Effects/Bodies/Plain", 32),
        OnDemand(POOLED_ANARCHIST_ZOMBIE_EXPLOSION, "Effects/Bodies/Anarchist", 8),
        OnDemand(POOLED_BOMBER_ZOMBIE_EXPLOSION, "Effects/Bodies/Bomber", 8),
        OnDemand(POOLED_FIREFIGHTER_ZOMBIE_EXPLOSION, "Effects/Bodies/Firefighter", 8),
        OnDemand(POOLED_FOOTBALLER_ZOMBIE_EXPLOSION, "Effects/Bodies/Footballer", 8),
        OnDemand(POOLED_HOUSEWIFE_ZOMBIE_EXPLOSION, "Effects/Bodies/Housewife", 8),
        OnDemand(POOLED_PUNK_ZOMBIE_EXPLOSION, "Effects/Bodies/Punk", 8),
    ];

    private static PoolSpecs Ready(PoolIds id, string path, int size) => new() { id = id, resourcePath = path, poolSize = size, initialPoolSize = size };

    private static PoolSpecs OnDemand(PoolIds id, string path, int size) => new() { id = id, resourcePath = path, initialPoolSize = size };

    internal override void AddTables(SceneObject tables) =>
        tables.Add<PoolConfig>(static table => (table.specs, table.defaultId) = (Records(), PoolIds.POOLED_UNNASSIGNED));

    internal override void Check(ContentFaults faults) =>
        faults.CheckIds<PoolSpecs, PoolIds>([.. Enum.GetValues<PoolIds>().Except(PoolConfig.getSpecsList().Select(static record => record.id))]);
}
