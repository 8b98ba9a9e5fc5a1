namespace Grimsquad.Content;

/// <summary>
/// A subject that content belongs to, such as the weapons or the chests. It brings its own tables and templates and checks them
/// itself. Subjects are found by their type, so a new one needs no list.
/// </summary>
public abstract class ContentSubject
{
    private static ContentSubject[]? _subjects;

    internal static IReadOnlyList<ContentSubject> subjects => _subjects ??= Kinds.CreateAll<ContentSubject>();

    /// <summary>Offers templates, sounds and records under their resource paths. It may be called again.</summary>
    internal virtual void Register() { }

    /// <summary>Adds its tables to the object that holds them all.</summary>
    internal virtual void AddTables(SceneObject tables) { }

    /// <summary>Takes over what remote configuration says, whenever the scene changes.</summary>
    internal virtual void ReadRemoteValues() { }

    /// <summary>Names what leads nowhere.</summary>
    internal virtual void Check(ContentFaults faults) { }
}
