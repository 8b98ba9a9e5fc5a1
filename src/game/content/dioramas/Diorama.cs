using Grimsquad.Combat;
using Grimsquad.Content.City;
using Grimsquad.Presentation;

namespace Grimsquad.Content;

/// <summary>A small scene for a picture: people, chests, heaps and other models.</summary>
public sealed class Diorama(SceneObject root)
{
    private static readonly Color
        Gem = Color.Hex("2BA0B0"), DarkGem = Color.Hex("1B6C7E"), PaleGem = Color.Hex("8CE4E6"),
        Gold = Color.Hex("E39C34"), DarkGold = Color.Hex("C97F24"), PaleGold = Color.Hex("F3B64C");

    /// <summary>Colour of the fake shadows on the ground, since the studio has no real ones; null for none.</summary>
    public Color? shade;

    public void AddMesh(Mesh mesh, Vector3 at, Color? tint = null) => root.AddChild("Thing", thing =>
    {
        thing.transform.localPosition = at;
        thing.Add<MeshRenderer>(renderer => (renderer.mesh, renderer.tint) = (mesh, tint ?? Color.White));
    });

    /// <summary>Adds a model in a district's style, with its lights on.</summary>
    internal void AddDraft(District district, int seed, Action<Draft> draw, Vector3 at = default, Color? tint = null) =>
        Miniature.Model(root, district, seed, isWon: true, (draft, _) => draw(draft), tint).transform.localPosition = at;

    /// <summary>Adds a squad member with his weapon.</summary>
    public Animator AddSoldier(CharacterIds who, Vector3 at, float heading, float size = 1, bool isLeader = true)
    {
        Shade(at, 0.55f, 0.36f);
        var weapon = CharacterConfig.getSpecs(who)!.WeaponIds;
        Animator animator = null!;
        Stand("Soldier", at, heading, size, soldier =>
        {
            animator = Cast.Portray(soldier, who, isLeader);
            animator.SetFloat("WeaponType", (int)weapon);
        });
        return animator;
    }

    public void AddDead(EnemyIds id, Vector3 at, float heading, int individual, float size = 1, bool isGiant = false) =>
        Stand("Dead", at, heading, size, dead => Miniature.Dress(dead, id, individual, isGiant));

    /// <summary>Adds an animated enemy that alternates between walking and attacking.</summary>
    public void AddLivelyDead(EnemyIds id, Vector3 at, float heading, int individual, float size) => Stand("Dead", at, heading, size, dead =>
    {
        Cast.Enemy(dead, id, individual);
        dead.Add<AnimationSpeed>(static pace => pace.Speed = 0.8f);
        dead.Add<AnimationRotator>(static show => (show.attackAnimation, show.idle) = ("attack", "move"));
    });

    /// <summary>Adds a leader who walks back and forth between places.</summary>
    public void AddPatrol(float size, params ReadOnlySpan<Vector3> places)
    {
        List<Transform> posts = [];
        foreach (var place in places)
            posts.Add(root.AddChild("Post", post => post.transform.localPosition = place).transform);
        Stand("Guard", places[0], 0, size, guard =>
        {
            guard.Add<Figure>(static figure => figure.model = Soldiers.Of(CharacterIds.CHARACTER_SHOTGUN, Palette.Leader));
            guard.Add<Animator>(static animator => animator.graph = AnimationGraph.Of(SoldierClips.Strafe(0), SoldierClips.Stand));
            root.Add<UI3DAnimationHelper>(patrol =>
            {
                patrol.ObjectToMove = guard;
                patrol.speed = 1.1f;
                patrol.IdleTime = 2;
                patrol.targetList = posts;
                (patrol.walkAnim, patrol.IdleAnim) = (SoldierClips.Strafe(0).name, SoldierClips.Stand.name);
            });
        });
    }

    /// <param name="name">A name that <see cref="Treasure.Chest"/> knows.</param>
    public void AddChest(string name, Vector3 at, float heading, bool isOpen = false)
    {
        Shade(at, 1.05f, 0.75f);
        Stand("Chest", at, heading, 1, chest =>
        {
            chest.Add<Figure>(figure => figure.model = Treasure.Chest(name));
            chest.Add<Animator>(static animator => animator.graph = Treasure.ChestGraph);
            if (isOpen)
                chest.Add<Opened>();
        });
    }

    /// <summary>Adds a supply box as it stands in the streets: with a lamp on its lid, or open and empty.</summary>
    public void AddSupplyBox(bool isOpen) => Stand("Supply box", Vector3.Zero, 0, 1, box =>
    {
        Cast.SupplyCrate(box);
        if (isOpen)
            box.Add<Opened>();
        else
            Pickups.AddBeacon(box);
    });

    /// <summary>Adds an open chest that overflows with coins or gems.</summary>
    public void AddFullChest(string name, Vector3 at, float heading, bool hasGems = false)
    {
        AddChest(name, at, heading, isOpen: true);
        AddHeap(hasGems, at + new Vector3(0, 0.44f, 0), 26, 0.5f, (int)heading + 50);
    }

    /// <summary>Adds a heap of gems or coins.</summary>
    public void AddHeap(bool isOfGems, Vector3 at, int count, float radius, int seed = 1)
    {
        Shade(at, radius * 1.25f, radius * 1.1f);
        AddMesh(isOfGems
            ? Heap(count, radius, seed, DarkGem, static (m, i) =>
            {
                m.Cylinder(0, 0, -0.2f, 0.01f, 0.06f, 0.2f, 6, DarkGem, Gem, true);
                m.Cylinder(0, 0, 0.06f, 0.2f, 0.16f, 0.11f, 6, Gem, i % 3 == 0 ? PaleGem : Color.Hex("4CC3CB"));
            })
            : Heap(count, radius, seed, DarkGold, static (m, i) =>
                m.Cylinder(0, 0, -0.03f, 0.17f, 0.03f, 0.17f, 10, i % 2 == 0 ? DarkGold : Gold, PaleGold, true)), at);
    }

    private void Stand(string name, Vector3 at, float heading, float size, Action<SceneObject> build) => root.AddChild(name, figure =>
    {
        figure.transform.localPosition = at;
        figure.transform.localRotation = Headings.ToRotation(heading);
        figure.transform.localScale = new Vector3(size);
        build(figure);
    });

    private void Shade(Vector3 at, float width, float depth)
    {
        if (shade is not { } color || at.Y > 0)
            return;
        var patch = new MeshBuilder();
        var corners = new Vector3[14];
        for (int i = 0; i < corners.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / corners.Length);
            corners[i] = new Vector3(cos * width, 0, sin * depth);
        }
        patch.Face(corners, color, -Vector3.UnitY);
        AddMesh(patch.Build(), at + new Vector3(-0.18f, 0.012f, -0.12f));
    }

    /// <summary>A heap that is highest in the middle, with each piece lying at a different angle.</summary>
    private static Mesh Heap(int count, float radius, int seed, Color core, Action<MeshBuilder, int> thing)
    {
        var chance = new Generator(seed);
        var heap = new MeshBuilder();
        float top = count < 10 ? 0.16f : radius * 0.62f;
        if (count >= 10)
            heap.Cylinder(0, 0, 0, radius * 0.84f, top * 0.86f, 0.06f, 9, core.Times(0.8f), core);
        for (int i = 0; i < count; i++)
        {
            float away = MathF.Sqrt((i + 0.5f) / count), turn = i * 2.4f + chance.Range(-0.2f, 0.2f);
            var (sin, cos) = MathF.SinCos(turn);
            float height = count < 10 ? 0.17f : 0.08f + top * (1 - away);
            // Pieces lie roughly along the slope.
            float slope = count < 10 ? 0 : 0.5f * MathF.Min(1, 2 * away) + chance.Range(-0.3f, 0.3f);
            var lie = Matrix4x4.CreateRotationY(chance.Range(0, 6f)) * Matrix4x4.CreateFromAxisAngle(new Vector3(sin, 0, -cos), slope)
                * Matrix4x4.CreateRotationX(chance.Range(-0.2f, 0.2f))
                * Matrix4x4.CreateTranslation(cos * away * radius, height, sin * away * radius);
            using (heap.At(lie))
                thing(heap, i);
        }
        return heap.Build();
    }

    /// <summary>Shows a chest or box open from the start.</summary>
    private sealed class Opened : Component
    {
        protected override void Start() => Get<Animator>()!.Play("Open", phase: 0.99f);
    }
}
