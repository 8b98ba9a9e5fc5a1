namespace Grimsquad.Progression;

/// <summary>A mission as the campaign or an event defines it.</summary>
public sealed partial class Mission
{
    public string id = "";
}
