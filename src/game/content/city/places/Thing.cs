using Grimsquad.Presentation;

namespace Grimsquad.Content.City;

/// <summary>Something that is placed only where people can still pass.</summary>
internal sealed class Thing(Model model, Color[]? paints = null)
{
    /// <summary>In metres along its own x axis.</summary>
    public float width => 2 * (model.solid?.extents.X ?? 0);

    /// <summary>Places the thing, unless something solid is closer than a distance.</summary>
    /// <param name="place">Position relative to the tile.</param>
    public bool TryPut(SceneObject tile, Vector3 place, float heading, Vector3 distance, Generator chance)
    {
        var turn = Headings.ToRotation(heading);
        if (model.solid is { } solid)
        {
            var rotation = Quaternion.Normalize(turn * tile.transform.rotation);
            var middle = Vector3.Transform(solid.center, turn) + place;
            middle = tile.transform.position + Vector3.Transform(middle, tile.transform.rotation);
            // Checks only above the ground, which is solid as well.
            if (Physics.CheckBox(middle with { Y = 0.6f }, solid.extents with { Y = 0.5f } + distance, rotation))
                return false;
        }
        tile.AddChild("Thing", thing =>
        {
            (thing.transform.localPosition, thing.transform.localRotation) = (place, turn);
            model.AddTo(thing, tint: paints?[chance.Range(0, paints.Length)]);
            if (model.isFrail)
                thing.Add<FrailThing>();
        });
        return true;
    }
}
