namespace Grimsquad.Tests.Core;

/// <summary>Ids of the sample table.</summary>
public enum ExampleIds
{
    ID_NONE = 0,
    ID_FIRST = 1,
    ID_SECOND = 2,
}
