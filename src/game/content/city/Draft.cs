namespace Grimsquad.Content.City;

/// <summary>A piece under construction: its mesh, its colliders and its lamps. Parts add all three at the current position.</summary>
internal sealed class Draft(District district, int seed)
{
    /// <summary>A solid box, with its position and rotation if it is not parallel to the axes.</summary>
    public readonly record struct Block(Bounds box, Matrix4x4? place)
    {
        /// <summary>Whether it stops shots as well as people. <see cref="Cover"/> decides it when the mesh is complete.</summary>
        public bool stopsShots { get; init; }
    }

    /// <summary>
    /// A part that keeps moving: its hinge, its mesh around the hinge, and its behaviour. Only a share of all copies has it.
    /// </summary>
    public readonly record struct Mover(Matrix4x4 hinge, Mesh mesh, Action<SceneObject> behave, float share);

    /// <summary>Letters that lie on the ground, with their middle.</summary>
    public readonly record struct Words(Vector3 middle, Mesh mesh);

    public readonly record struct Lamp(Vector3 at, Color color, float intensity, float radius, bool hasBeam, bool isFire);

    public readonly MeshBuilder mesh = new();

    /// <summary>The part of a house that stays visible while the rest makes way.</summary>
    public readonly MeshBuilder foundation = new();

    /// <summary>The inside of a large building, as the camera sees it. Others have theirs in the foundation.</summary>
    public Mesh? hall;

    public readonly List<Block> blocks = [];
    public readonly List<Lamp> lamps = [];
    public readonly List<Vector3> fires = [], machines = [];
    public readonly List<Mover> movers = [];
    public readonly List<Words> words = [];

    /// <summary>Whether it is a car, which blasts rock.</summary>
    public bool isCar;

    /// <summary>Positions for luggage.</summary>
    public readonly List<Vector3> roofs = [];

    /// <summary>Chooses shapes and paints.</summary>
    public readonly Generator chance = new(seed);

    /// <summary>Chooses lit windows. It is separate, so that a house has the same shape by day and by night.</summary>
    public readonly Generator lateChance = new(seed + 1);

    public District district { get; } = district;

    /// <summary>Adds a part at a position on the ground.</summary>
    public void Put(float x, float z, float heading, Action<Draft> part)
    {
        using (mesh.At(x, 0, z, heading))
            part(this);
    }

    /// <summary>Adds a solid box that stands on the ground, with its middle at x and z.</summary>
    public void Solid(float width, float height, float depth, float x = 0, float z = 0)
    {
        var box = Bounds.Around(new Vector3(x, height / 2, z), new Vector3(width, height, depth));
        bool isStraight = MathF.Abs(mesh.place.M11 * mesh.place.M13) < 1e-4f;
        blocks.Add(isStraight ? new Block(box.Through(mesh.place), null) : new Block(box, mesh.place));
    }

    /// <summary>Adds a fire.</summary>
    public void Burn(Vector3 at) => fires.Add(Vector3.Transform(at, mesh.place));

    /// <summary>Adds a position for luggage.</summary>
    public void Roof(float height, float z) => roofs.Add(Vector3.Transform(new Vector3(0, height, z), mesh.place));

    /// <summary>Adds the sound of a running machine.</summary>
    public void Hum(Vector3 at) => machines.Add(Vector3.Transform(at, mesh.place));

    /// <summary>Adds a part that moves around a hinge.</summary>
    public void Move(Vector3 hinge, Action<MeshBuilder> shape, Action<SceneObject> behave, float share = 1) =>
        movers.Add(new Mover(Matrix4x4.CreateTranslation(hinge) * mesh.place, MeshBuilder.Make(shape), behave, share));

    /// <summary>Writes on the ground, so that it can be read from the usual camera wherever the piece is placed.</summary>
    /// <param name="stretch">How much longer the letters are than on a wall, for approaching drivers.</param>
    public void Write(string text, Vector3 middle, float height, float stretch, Color color) =>
        words.Add(new Words(Vector3.Transform(middle, mesh.place), MeshBuilder.Make(letters =>
        {
            using (letters.At(new Matrix4x4(1, 0, 0, 0, 0, 0, stretch, 0, 0, -1, 0, 0, 0, 0, 0, 1)))
                letters.Lettering(text, 0, -height / 2, 0, height, color, weight: 1);
        })));

    public void Shine(Vector3 at, Color color, float intensity, float radius, bool hasBeam = false, bool isFire = false) =>
        lamps.Add(new Lamp(Vector3.Transform(at, mesh.place), color, intensity, radius, hasBeam, isFire));
}
