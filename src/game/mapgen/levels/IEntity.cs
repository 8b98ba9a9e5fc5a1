namespace Grimsquad.Mapgen;

/// <summary>A component of hand-made levels whose settings are kept in the level's file.</summary>
public interface IEntity
{
    /// <summary>The settings as the file keeps them.</summary>
    byte[] SerializeEntityObject();

    /// <summary>Takes the settings over, before the component wakes. Throws <see cref="InvalidDataException"/> for what can't be.</summary>
    void DeserializeEntityObject(byte[] serializedData);
}

/// <summary>What a level's table of entities can name: something that is built where it stands, or an enemy who is there from the start.</summary>
/// <param name="check">Reads an entity's settings as it would itself, and throws if it couldn't. None if it has no settings.</param>
public sealed record LevelEntity(Template template, Action<byte[]>? check = null, bool isObjective = false, EnemyIds enemyId = EnemyIds.ENEMY_NONE);
