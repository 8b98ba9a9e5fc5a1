namespace Grimsquad.Progression;

/// <summary>A card: a character or a piece of gear that can be upgraded.</summary>
public sealed partial class Skill
{
    public string Id = "";
}
