namespace Grimsquad.Content.City;

/// <summary>Something that is only put up where people can still pass.</summary>
internal sealed class Thing(Model model, Color[]? paints = null)
{
    /// <summary>Stands where it is asked to, if nothing solid is within a distance of it.</summary>
    /// <param name="place">By the tile's own axes.</param>
    public bool TryPut(SceneObject tile, Vector3 place, float heading, Vector3 distance, Generator chance)
    {
        var turn = Headings.ToRotation(heading);
        if (model.solid is { } solid)
        {
            var rotation = Quaternion.Normalize(turn * tile.transform.rotation);
            var middle = Vector3.Transform(solid.center, turn) + place;
            middle = tile.transform.position + Vector3.Transform(middle, tile.transform.rotation);
            // The ground is solid, too.
            if (Physics.CheckBox(middle with { Y = 0.6f }, solid.extents with { Y = 0.5f } + distance, rotation))
                return false;
        }
        tile.AddChild("Thing", thing =>
        {
            (thing.transform.localPosition, thing.transform.localRotation) = (place, turn);
            model.AddTo(thing, tint: paints?[chance.Range(0, paints.Length)]);
        });
        return true;
    }
}
