namespace Grimsquad.Mapgen;

/// <summary>What a level's table of entities can name: something that is built where it stands, or an enemy who is there from the start.</summary>
/// <param name="check">Reads an entity's settings as it would itself, and throws if it couldn't. None if it has no settings.</param>
public sealed record LevelEntity(Template template, Action<byte[]>? check = null, bool isObjective = false, EnemyIds enemyId = EnemyIds.ENEMY_NONE);
