using Grimsquad.Progression;

namespace Grimsquad.Mapgen;

/// <summary>
/// An entry for a level's table of entities: an object that is built in place, or an enemy who is present from the start.
/// </summary>
/// <param name="check">Reads an entity's settings, and throws if they are invalid. Null if it has no settings.</param>
/// <param name="objective">The objective that the object carries, if it has one.</param>
public sealed record LevelEntity(Template template, Action<byte[]>? check = null,
    ObjectiveDataAsset? objective = null, EnemyIds enemyId = EnemyIds.ENEMY_NONE);
