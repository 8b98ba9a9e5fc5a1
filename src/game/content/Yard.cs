using Grimsquad.Content.City;
using Grimsquad.Devtools;

namespace Grimsquad.Content;

/// <summary>A crossing by day, to try things in.</summary>
internal static class Yard
{
    public static void Build()
    {
        _ = new SceneObject("Sky", static air => air.Add<Sky>());
        StreetBlock.Build();
        Visitor.Arrive(new Vector3(-2, 0, -4));
    }
}
