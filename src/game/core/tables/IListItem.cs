namespace Grimsquad.Core;

/// <summary>A record of a table, identified by its id.</summary>
public abstract class IListItem<T> where T : struct, Enum
{
    public string name = "";
    public T id;

    /// <summary>The template of its pooled objects; null if it has no pool.</summary>
    public Template? template;

    public int poolSize;

    /// <summary>The initial size of its pool.</summary>
    public int initialPoolSize;

    public void SetName() => name = id.ToString();

    public string GetName() => name;
}
