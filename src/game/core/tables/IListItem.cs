namespace Grimsquad.Core;

/// <summary>A record of a table, found by its id.</summary>
public abstract class IListItem<T> where T : struct, Enum
{
    public string name = "";
    public T id;

    /// <summary>What its pool copies; none for a record without a pool.</summary>
    public Template? template;

    public int poolSize;

    /// <summary>What a pool that is made on demand starts with.</summary>
    public int initialPoolSize;

    public void SetName() => name = id.ToString();

    public string GetName() => name;
}
