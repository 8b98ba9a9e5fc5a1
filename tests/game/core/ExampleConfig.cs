namespace Grimsquad.Tests.Core;

public sealed class ExampleSpecs : IListItem<ExampleIds>
{
    public string exampleString = "";
    public int exampleInt;
}

/// <summary>A small table to try pools and lookups with.</summary>
public sealed class ExampleConfig : ListConfig<ExampleSpecs, ExampleIds>
{
    protected override void Awake()
    {
        foreach (var record in specs)
            record.exampleInt = Math.Max(0, record.exampleInt);
        base.Awake();
    }
}
