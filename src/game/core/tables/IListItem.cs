namespace Grimsquad.Core;

/// <summary>A record of a table, found by its id.</summary>
public abstract class IListItem<T> where T : struct, Enum
{
    public string name = "";
    public T id;

    /// <summary>Where the record's object template is found; empty for records without one, and for those that bring it themselves.</summary>
    public string resourcePath = "";

    /// <summary>What its pool copies.</summary>
    public virtual Template? template => resourcePath == "" ? null : Resources.Load<Template>(resourcePath);

    public int poolSize;

    /// <summary>What a pool that is made on demand starts with.</summary>
    public int initialPoolSize;

    public void SetName() => name = id.ToString();

    public string GetName() => name;
}
