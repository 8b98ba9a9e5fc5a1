namespace Grimsquad.Mapgen;

/// <summary>Places props where nothing solid is in the way.</summary>
internal sealed class PropScatter(SceneObject generator)
{
    private readonly Dictionary<Template, Vector3> _sizes = [];

    /// <summary>Builds a prop on the ground if its box fits there.</summary>
    /// <param name="room">Metres that must be free all around it.</param>
    public void PlaceIfFree(Template? prop, Vector3 position, float heading,
        Func<Template, Vector3, float, SceneObject?> place, float room = 0)
    {
        if (prop != null && IsFree(position, SizeOf(prop) + 2 * new Vector3(room, 0, room), Headings.ToRotation(heading)))
            place(prop, position, heading);
    }

    /// <summary>Scatters props in patches.</summary>
    /// <param name="resolution">Number of possible places along each side of a tile.</param>
    /// <param name="patchSize">Size of the patches, counted in such places.</param>
    /// <param name="room"><inheritdoc cref="PlaceIfFree"/></param>
    public void Strew(CityPlan map, IReadOnlyList<Template> props, float resolution, float patchSize,
        Func<Template, Vector3, float, SceneObject?> place, float room = 0)
    {
        float distance = CityPlan.CellSize / resolution;
        for (int i = 0; i < resolution * map.width; i++)
        {
            for (int j = 0; j < resolution * map.height; j++)
            {
                if (Noise.At(i / patchSize, j / patchSize) <= 0.5f)
                    continue;
                float x = (i + 0.5f) * distance + Chance.Range(-distance / 2, distance / 2);
                float z = (j + 0.5f) * distance + Chance.Range(-distance / 2, distance / 2);
                var prop = Chance.Pick(props);
                PlaceIfFree(prop, new Vector3(x, 0, z), Chance.Range(0f, 360f), place, room);
            }
        }
    }

    private bool IsFree(Vector3 position, Vector3 size, Quaternion rotation) =>
        !Physics.CheckBox(position + new Vector3(0, size.Y / 2 + 0.01f, 0), size / 2, rotation);

    /// <summary>Reads a prop's size from an inactive copy, without using up random numbers.</summary>
    private Vector3 SizeOf(Template prop)
    {
        if (_sizes.TryGetValue(prop, out var size))
            return size;
        var state = Chance.state;
        var asleep = generator.AddChild("Sample", static sample => sample.SetActive(false));
        var box = prop.Create(parent: asleep).Get<PrefabBoundingBox>();
        SceneObject.Destroy(asleep);
        Chance.state = state;
        return _sizes[prop] = box?.Size
            ?? throw new InvalidOperationException($"{prop} needs a {nameof(PrefabBoundingBox)} to be strewn about.");
    }
}
