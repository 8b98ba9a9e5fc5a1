using System.Runtime.InteropServices;
using Grimsquad.Mapgen;
using Grimsquad.Presentation;

namespace Grimsquad.Content.City;

/// <summary>
/// The mesh and other parts of a piece. They are built when first needed, once for the day and once with
/// lights on, and shared by all copies.
/// </summary>
internal sealed class Model(District district, int seed, Action<Draft> draw)
{
    /// <summary>Share of the street lamps that flicker. Each needs a dynamic light, of which only a few are visible at once.</summary>
    private const float FaultyShare = 0.05f;

    /// <summary>The height and half the width, in metres, from which on things withstand giants.</summary>
    private const float FrailHeight = 2, FrailReach = 1.8f;

    private static readonly HashSet<Model> Drawn = [];

    private District district { get; } = district;
    private readonly (Mesh mesh, Mesh foundation, Draft draft)?[] _known = new (Mesh, Mesh, Draft)?[2];

    /// <summary>A box around everything solid, or null if nothing is.</summary>
    public Bounds? solid
    {
        get
        {
            Bounds? all = null;
            foreach (var (box, place) in known.draft.blocks)
            {
                var bounds = box.Through(place ?? Matrix4x4.Identity);
                all = all?.Including(bounds) ?? bounds;
            }
            return all;
        }
    }

    /// <summary>Size of the smallest box around the origin that contains everything solid.</summary>
    public Vector3 room => solid is { } box ? Vector3.Max(-box.min, box.max) * new Vector3(2, 1, 2) : Vector3.Zero;

    /// <summary>Whether a giant can break it: it is low, and nothing on it burns, shines, moves or makes sounds.</summary>
    public bool isFrail
    {
        get
        {
            var (mesh, _, draft) = known;
            var (size, high) = (mesh.bounds.extents, mesh.bounds.max.Y);
            return high < FrailHeight && MathF.Max(size.X, size.Z) < FrailReach && draft is { isCar: false, blocks.Count: > 0,
                lamps.Count: 0, fires.Count: 0, machines.Count: 0, movers.Count: 0, words.Count: 0, roofs.Count: 0 };
        }
    }

    private (Mesh mesh, Mesh foundation, Draft draft) known => _known[Lights.areOn ? 1 : 0] ??= Draw();

    /// <summary>
    /// Frees the models of all districts but one. Existing copies keep their meshes, and models that are needed again are built again.
    /// </summary>
    public static void ForgetAllBut(string? district) => Drawn.RemoveWhere(model =>
    {
        if (model.district.name == district)
            return false;
        Array.Clear(model._known);
        return true;
    });

    /// <summary>Adds the model to an object under construction, with its colliders and lamps.</summary>
    public void AddTo(SceneObject piece, bool castsShadow = true, Color? tint = null)
    {
        var (mesh, _, draft) = known;
        if (mesh.indices.Length > 0)
        {
            piece.Add<MeshRenderer>(renderer =>
            {
                renderer.mesh = mesh;
                renderer.isStatic = true;
                renderer.castsShadow = castsShadow;
                renderer.tint = tint ?? Color.White;
            });
        }
        if (draft.isCar)
            piece.Add<ParkedCar>(static car => car.damage = Effects.BrokenCar);
        foreach (var block in draft.blocks)
            Add(piece, block);
        foreach (var fire in draft.fires)
            Fires.Add(piece, fire);
        foreach (var roof in draft.roofs)
        {
            piece.AddChild("Roof", top =>
            {
                top.transform.localPosition = roof;
                top.Add<RandomDecorationSpawner>(luggage => luggage.Prefabs = district.luggage);
            });
        }
        foreach (var machine in draft.machines)
            MachineHum.Add(piece, machine);
        foreach (var mover in draft.movers)
        {
            if (Chance.Sparkle.value <= mover.share)
                Add(piece, mover);
        }
        foreach (var (middle, words) in draft.words)
        {
            piece.AddChild("Words", child =>
            {
                child.transform.localPosition = middle;
                child.Add<MeshRenderer>(renderer => (renderer.mesh, renderer.isStatic, renderer.castsShadow) = (words, true, false));
                child.Add<FacesReader>();
            });
        }
        if (!Lights.areOn)
            return;
        foreach (var lamp in draft.lamps)
            Add(piece, lamp);
    }

    /// <summary>Adds the part of a house that stays visible while the rest makes way. It is off until then.</summary>
    public SceneObject AddFoundation(SceneObject house, Color tint) => house.AddChild("Foundation", left =>
    {
        left.SetActive(false);
        // Marked like the rest, so that it counts as part of the house.
        left.Add<MeshRenderer>(renderer =>
        {
            renderer.mesh = known.foundation;
            renderer.tint = tint;
            renderer.opensUp = true;
        });
        if (known.draft.hall is { } inside)
        {
            left.AddChild("Hall", hall =>
            {
                hall.Add<MeshRenderer>(renderer => (renderer.mesh, renderer.opensUp, renderer.castsShadow) = (inside, true, false));
                hall.Add<FacesCamera>();
            });
        }
    });

    private (Mesh, Mesh, Draft) Draw()
    {
        var draft = new Draft(district, seed);
        draw(draft);
        Drawn.Add(this);
        var mesh = draft.mesh.Finish();
        var outlines = Cover.Cut(mesh);
        foreach (ref var block in CollectionsMarshal.AsSpan(draft.blocks))
            block = block with { stopsShots = Cover.IsGivenBy(block, outlines) };
        return (mesh, draft.foundation.Finish(), draft);
    }

    private static void Add(SceneObject piece, Draft.Block block)
    {
        var owner = block.place == null && block.stopsShots ? piece : piece.AddChild("Collider", child =>
        {
            if (!block.stopsShots)
                child.layer = Core.Layers.InvisibleCollider;
            Matrix4x4.Decompose(block.place ?? Matrix4x4.Identity, out var scale, out var turn, out var at);
            child.transform.localPosition = at;
            child.transform.localRotation = turn;
            child.transform.localScale = scale;
        });
        owner.Add<BoxCollider>(box => (box.center, box.size) = (block.box.center, block.box.size));
    }

    private static void Add(SceneObject piece, Draft.Mover mover) => piece.AddChild("Mover", child =>
    {
        Matrix4x4.Decompose(mover.hinge, out var scale, out var turn, out var at);
        child.transform.localPosition = at;
        child.transform.localRotation = turn;
        child.transform.localScale = scale;
        child.Add<StaysApart>();
        child.Add<MeshRenderer>(renderer => (renderer.mesh, renderer.castsShadow) = (mover.mesh, false));
        mover.behave(child);
    });

    private static void Add(SceneObject piece, Draft.Lamp lamp) => piece.AddChild("Lamp", child =>
    {
        child.transform.localPosition = lamp.at;
        bool isFaulty = lamp.hasBeam && Chance.Sparkle.value < FaultyShare;
        child.Add<PointLight>(light =>
        {
            light.color = lamp.color;
            light.intensity = lamp.intensity;
            light.radius = lamp.radius;
            light.isStatic = !isFaulty;
            light.hasBeam = lamp.hasBeam;
            light.isFire = lamp.isFire;
        });
        if (isFaulty)
            Stirrings.Flicker(child, lamp.color);
    });
}
