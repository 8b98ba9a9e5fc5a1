namespace Grimsquad.Mapgen;

/// <summary>
/// An entry for a level's table of entities: an object that is built in place, or an enemy who is present from the start.
/// </summary>
/// <param name="check">Reads an entity's settings, and throws if they are invalid. Null if it has no settings.</param>
public sealed record LevelEntity(Template template, Action<byte[]>? check = null,
    bool isObjective = false, EnemyIds enemyId = EnemyIds.ENEMY_NONE);
