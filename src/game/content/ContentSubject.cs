namespace Grimsquad.Content;

/// <summary>
/// A subject that content belongs to, such as weapons or chests. It registers and checks its own tables and templates. Subjects are found
/// by their type, so a new one needs no list.
/// </summary>
public abstract class ContentSubject
{
    private static ContentSubject[]? _subjects;

    internal static IReadOnlyList<ContentSubject> subjects => _subjects ??= Kinds.CreateAll<ContentSubject>();

    /// <summary>Registers templates, sounds and records under their resource paths. It can be called more than once.</summary>
    internal virtual void Register() { }

    /// <summary>Adds the subject's tables to the object that holds all tables.</summary>
    internal virtual void AddTables(SceneObject tables) { }

    /// <summary>Gives the player's state the tables that it needs.</summary>
    internal virtual void AddTables(GameData game) { }

    /// <summary>Applies remote configuration; called whenever the scene changes.</summary>
    internal virtual void ReadRemoteValues() { }

    /// <summary>Reports broken references.</summary>
    internal virtual void Check(ContentFaults faults) { }
}
