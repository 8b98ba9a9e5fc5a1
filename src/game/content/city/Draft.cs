namespace Grimsquad.Content.City;

/// <summary>A piece while it is modelled: its faces, what of it blocks the way, and its lamps. Parts add all three where the draft stands.</summary>
internal sealed class Draft(District district, int seed)
{
    /// <summary>A box, and where it stands if it stands aslant.</summary>
    public readonly record struct Block(Bounds box, Matrix4x4? place);

    /// <summary>A part that goes on moving: its hinge, its mesh about that, and what it does. Only a share of all copies have it.</summary>
    public readonly record struct Mover(Matrix4x4 hinge, Mesh mesh, Action<SceneObject> behave, float share);

    public readonly record struct Lamp(Vector3 at, Color color, float intensity, float radius, bool hasBeam);

    public readonly MeshBuilder mesh = new();

    /// <summary>What is left of a house while it makes way for the player.</summary>
    public readonly MeshBuilder foundation = new();

    public readonly List<Block> blocks = [];
    public readonly List<Lamp> lamps = [];
    public readonly List<Vector3> fires = [], machines = [];
    public readonly List<Mover> movers = [];

    /// <summary>Where a copy may have luggage tied down.</summary>
    public readonly List<Vector3> roofs = [];

    /// <summary>Decides on shapes and paints.</summary>
    public readonly Generator chance = new(seed);

    /// <summary>Decides on who is at home, so that a house has the same shape by day and by night.</summary>
    public readonly Generator lateChance = new(seed + 1);

    public District district { get; } = district;

    /// <summary>Adds a part at a place on the ground.</summary>
    public void Put(float x, float z, float heading, Action<Draft> part)
    {
        using (mesh.At(x, 0, z, heading))
            part(this);
    }

    /// <summary>Nobody gets through a box that stands on the ground with its middle at x and z.</summary>
    public void Solid(float width, float height, float depth, float x = 0, float z = 0)
    {
        var box = Bounds.Around(new Vector3(x, height / 2, z), new Vector3(width, height, depth));
        bool isStraight = MathF.Abs(mesh.place.M11 * mesh.place.M13) < 1e-4f;
        blocks.Add(isStraight ? new Block(box.Through(mesh.place), null) : new Block(box, mesh.place));
    }

    /// <summary>Something burns here.</summary>
    public void Burn(Vector3 at) => fires.Add(Vector3.Transform(at, mesh.place));

    /// <summary>Luggage may lie here.</summary>
    public void Roof(float height, float z) => roofs.Add(Vector3.Transform(new Vector3(0, height, z), mesh.place));

    /// <summary>Something runs here, and can be heard from near by.</summary>
    public void Hum(Vector3 at) => machines.Add(Vector3.Transform(at, mesh.place));

    /// <summary>Adds a part that moves about a hinge.</summary>
    public void Move(Vector3 hinge, Action<MeshBuilder> shape, Action<SceneObject> behave, float share = 1) =>
        movers.Add(new Mover(Matrix4x4.CreateTranslation(hinge) * mesh.place, MeshBuilder.Make(shape), behave, share));

    public void Shine(Vector3 at, Color color, float intensity, float radius, bool hasBeam = false) =>
        lamps.Add(new Lamp(Vector3.Transform(at, mesh.place), color, intensity, radius, hasBeam));
}
