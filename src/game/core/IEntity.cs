namespace Grimsquad.Core;

/// <summary>A component of hand-made levels whose settings are kept in the level's file.</summary>
public interface IEntity
{
    /// <summary>The settings as the file keeps them.</summary>
    byte[] SerializeEntityObject();

    /// <summary>Takes the settings over, before the component wakes. Throws <see cref="InvalidDataException"/> for what can't be.</summary>
    void DeserializeEntityObject(byte[] serializedData);
}
