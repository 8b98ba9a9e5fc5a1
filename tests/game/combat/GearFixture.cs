using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Enemies;
using Grimsquad.Trials;

namespace Grimsquad.Tests.Combat;

/// <summary>A test on a paved field, with gear in the player's pockets. The player doesn't heal over time.</summary>
public abstract class GearFixture : PlayerFixture
{
    protected CharacterIds who = CharacterIds.CHARACTER_SHOTGUN;

    /// <summary>Whether the player comes by parachute.</summary>
    protected bool lands;

    protected SkillSlot Slot(int index) => level.gear.all[index];

    protected void EnterWith(params EquipmentIds[] gear)
    {
        player.boughtSkillsIds = [.. VantorSkills.SkillsDictionary.Keys];
        player.equippedActiveSkills = [.. gear, .. Enumerable.Repeat(EquipmentIds.NONE, 3 - gear.Length)];
        new SceneObject("Floor", static floor =>
        {
            floor.layer = Layers.TerrainPlane;
            floor.Add<BoxCollider>(static box => (box.center, box.size) = (new(0, -0.5f, 0), new(60, 1, 60)));
        });
        Navigation.Bake(1 << Layers.TerrainPlane);
        TrialPlayer.Enter(default, who, heading: 0, lands);
        RunFrames(3);
    }

    /// <summary>Adds an enemy that hunts the player.</summary>
    protected static SceneObject Hunter(Vector3 place)
    {
        var record = EnemyConfig.getSpecs(EnemyIds.ENEMY_ZOMBIE_PLAIN)!;
        record.poolSize = 1;
        EnemyConfig.AddNewElementsToPool(record);
        return SpawnerUtils.SpawnEnemy(place, EnemyIds.ENEMY_ZOMBIE_PLAIN, EnemyMode.Chase)!;
    }
}
