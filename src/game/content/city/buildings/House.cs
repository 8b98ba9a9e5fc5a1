using Grimsquad.Presentation;

namespace Grimsquad.Content.City;

/// <summary>One box of a house, in metres from the middle.</summary>
internal readonly record struct Wing(float x0, float z0, float x1, float z1, int floors)
{
    public float height => House.GroundFloor + (floors - 1) * House.Floor + House.Attic;

    /// <param name="margin">Metres around the wing that count as well.</param>
    public bool Holds(Vector3 place, float margin = 0) =>
        place.X > x0 - margin && place.X < x1 + margin && place.Z > z0 - margin && place.Z < z1 + margin;
}

/// <summary>A house with fronts on all sides. Its walls are modelled in white, and each copy gets one of the district's colours.</summary>
/// <param name="hall">Furnishes a large building, which then is a single hall. It fills the whole square. Others have rooms.</param>
internal sealed record House(string name, int tiles, int floors, Action<Room>? hall = null)
{
    public const float GroundFloor = 3.7f, Floor = 3;

    /// <summary>Height of the bare wall below the roof.</summary>
    public const float Attic = 0.45f;

    /// <summary>Metres between the walls and the edge of the house's tiles, for steps, awnings and goods.</summary>
    private const float Margin = 0.85f;

    /// <summary>The sign above its shops, if it has any.</summary>
    public string sign { get; init; } = "";

    /// <summary>The ground floor between the pilasters. The list repeats all around the house.</summary>
    public Bay[] bays { get; init; } = [Bays.Shop, Bays.Door, Bays.Shop, Bays.Shutter];

    public UpperWindow window { get; init; } = Windows.Sash;
    public Cladding? cladding { get; init; }
    public Action<Draft, Wing> roof { get; init; } = Roofs.Flat;

    /// <summary>Index of the house's colour among the district's accents.</summary>
    public int accent { get; init; }
    public Color[]? paints { get; init; }

    /// <summary>The boxes of the house, as shares of its half width. Null makes it a single box.</summary>
    public Wing[]? wings { get; init; }

    /// <summary>Adds the part that makes the house a landmark.</summary>
    public Action<Draft, House>? landmark { get; init; }

    public float half => tiles * 2.5f - Margin;

    /// <summary>Returns the boxes of the house in metres.</summary>
    public Wing[] MeasureWings() => wings == null
        ? [new(-half, -half, half, half, floors)]
        : Array.ConvertAll(wings, wing => new Wing(wing.x0 * half, wing.z0 * half, wing.x1 * half, wing.z1 * half, wing.floors));

    public Template ToTemplate(District district, string tag = "")
    {
        var model = new Model(district, name.Sum(letter => letter) + tiles, draft =>
        {
            Draw(draft);
            var all = MeasureWings();
            new FloorPlan(draft, this, isLarge: tiles > 2).Draw(all, (wing, heading) => FloorsBefore(wing, heading, all) == 0);
        });
        return new Template(name, building =>
        {
            building.tag = tag;
            var paint = Chance.Pick(paints ?? district.walls);
            model.AddTo(building, tint: paint);
            AlphaFadeTrigger.AddTo(building, model.AddFoundation(building, paint));
        });
    }

    /// <summary>Models the house around the middle of the draft.</summary>
    public void Draw(Draft draft)
    {
        var all = MeasureWings();
        draft.Solid(2 * half, all.Max(wing => wing.height), 2 * half);
        foreach (var wing in all)
        {
            var (x0, z0, x1, z1, _) = wing;
            draft.mesh.isTinted = true;
            draft.mesh.Box(x0, 0, z0, x1, GroundFloor, z1, Color.White, foot: 0.62f);
            draft.mesh.Box(x0, GroundFloor, z0, x1, wing.height, z1, Color.White);
            draft.mesh.isTinted = false;
            for (int heading = 0; heading < 360; heading += 90)
                DrawFront(draft, wing, heading, all);
            roof(draft, wing);
        }
        landmark?.Invoke(draft, this);
    }

    /// <summary>Number of floors on one side that are hidden behind another wing.</summary>
    private static int FloorsBefore(Wing wing, int heading, Wing[] all)
    {
        var (x0, z0, x1, z1, _) = wing;
        var ahead = new Vector3((x0 + x1) / 2, 0, (z0 + z1) / 2)
            - Headings.ToDirection(heading) * ((heading % 180 == 0 ? z1 - z0 : x1 - x0) / 2 + 0.5f);
        int hidden = 0;
        foreach (var other in all)
        {
            if (other != wing && other.Holds(ahead))
                hidden = Math.Max(hidden, other.floors);
        }
        return hidden;
    }

    private void DrawFront(Draft draft, Wing wing, int heading, Wing[] all)
    {
        var (x0, z0, x1, z1, top) = wing;
        var (middle, length) = heading switch
        {
            0 => (new Vector3((x0 + x1) / 2, 0, z0), x1 - x0),
            90 => (new Vector3(x0, 0, (z0 + z1) / 2), z1 - z0),
            180 => (new Vector3((x0 + x1) / 2, 0, z1), x1 - x0),
            _ => (new Vector3(x1, 0, (z0 + z1) / 2), z1 - z0),
        };
        int hidden = FloorsBefore(wing, heading, all);
        if (hidden >= top)
            return;
        using (draft.mesh.At(middle.X, 0, middle.Z, heading))
            new Front(draft, this, length, top, heading).Draw(hidden);
    }
}
