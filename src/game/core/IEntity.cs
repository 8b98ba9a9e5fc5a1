namespace Grimsquad.Core;

/// <summary>A component of hand-made levels whose settings are stored in the level's file.</summary>
public interface IEntity
{
    /// <summary>Returns the settings as they are stored in the file.</summary>
    [ExternalOnly] byte[] SerializeEntityObject();

    /// <summary>
    /// Applies stored settings before the component wakes. Throws <see cref="InvalidDataException"/> if they are invalid.
    /// </summary>
    void DeserializeEntityObject(byte[] serializedData);
}
