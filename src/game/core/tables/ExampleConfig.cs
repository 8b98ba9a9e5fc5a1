namespace Grimsquad.Core;

public sealed class ExampleSpecs : IListItem<ExampleIds>
{
    public string exampleString = "";
    public int exampleInt;
}

/// <summary>A table to copy when a new kind is needed; the tests of tables and pools use it.</summary>
public sealed class ExampleConfig : ListConfig<ExampleSpecs, ExampleIds>
{
    protected override void Awake()
    {
        foreach (var record in specs)
            record.exampleInt = Math.Max(0, record.exampleInt);
        base.Awake();
    }
}
