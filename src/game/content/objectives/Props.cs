/*
 * Builds what objectives show in the world: models, lights, colliders and mist. Small things to
 * pick up and signs above carriers are templates, while the larger props are methods that add
 * children to a given scene object and, where the objective needs them later, return a part or
 * store it on the objective. Shapes are drawn by functions that take a MeshBuilder; Add hangs such
 * a shape on a parent, and Model keeps the finished mesh for the next use. The mesh is found again
 * by the drawing method alone, so a drawing function must not depend on captured values. Heights
 * are y, and z runs from back to front.
 */
using Grimsquad.Combat;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Content;

/// <summary>Models of objectives: goods, finds, vehicles and machines.</summary>
internal static class Props
{
    /// <summary>
    /// Posts, side boards, lid and straps are all measured from this height. The canister reaches
    /// 0.5, so in the upper layer at 0.62 it ends at 1.12, just below the lid; a lower lid would
    /// cut into it.
    /// </summary>
    private const float LidHeight = 1.12f;

    /// <summary>Small items to pick up. They glow, so that they can be found in a crowd.</summary>
    public static readonly Template
        Bandage = Item("Bandage", static mesh =>
        {
            mesh.Cylinder(0, 0, -0.13f, 0.17f, 0.13f, 0.17f, 10, Palette.Cream, hasBottom: true);
            // The two bars of the cross begin inside the roll, whose radius is 0.17, and end at
            // 0.185, so they stand out without a gap behind them.
            mesh.Box(-0.03f, -0.08f, 0.15f, 0.03f, 0.08f, 0.185f, Palette.Hostile);
            mesh.Box(-0.08f, -0.03f, 0.15f, 0.08f, 0.03f, 0.185f, Palette.Hostile);
        }),
        Medicine = Item("Medicine", SmallCase),
        Ammunition = Item("Ammunition", AmmunitionBox),
        Can = Item("Can", Tin),
        CashTin = new("Cash tin", static tin =>
        {
            // Not made with Item, as the tin has no light and no prize sign but scatters its
            // contents.
            tin.Add<MeshRenderer>(static renderer => renderer.mesh = Model(static mesh =>
            {
                mesh.Box(-0.24f, -0.12f, -0.17f, 0.24f, 0.06f, 0.17f, Palette.Brick, bevel: 0.03f, hasBottom: true);
                mesh.Box(-0.25f, 0.06f, -0.18f, 0.25f, 0.11f, 0.18f, Palette.Brick.Times(1.2f));
                // Three coins at x = -0.13, 0 and 0.13. They begin at 0.1, just inside the lid
                // that ends at 0.11, so no gap shows below them.
                for (int i = -1; i <= 1; i++)
                    mesh.Cylinder(i * 0.13f, 0, 0.1f, 0.07f, 0.17f, 0.07f, 8, Palette.Lamp.Glowing(0.3f));
            }));
            tin.Add<CollectHandler>(static handler => handler.PickupDelayTime = 0.5f);
            tin.Add<CollectibleSpawn>(static spread =>
            {
                // Minimum and maximum are equal, which leaves no variation in the number; only the
                // distance varies.
                spread.minSpawnCount = 5;
                spread.maxSpawnCount = 5;
                spread.minDistance = 1.8f;
                spread.maxDistance = 2.8f;
            });
        }),
        Burger = Item("Burger", static mesh =>
        {
            // The layers meet at -0.04, 0.02 and 0.05, so a change of one height has to be made in
            // the layer above or below as well.
            mesh.Cylinder(0, 0, -0.12f, 0.19f, -0.04f, 0.2f, 10, Palette.Mustard, hasBottom: true);
            mesh.Cylinder(0, 0, -0.04f, 0.22f, 0.02f, 0.22f, 10, Palette.Wood.Times(0.7f));
            mesh.Cylinder(0, 0, 0.02f, 0.23f, 0.05f, 0.21f, 8, Palette.LightLeaf);
            mesh.Cylinder(0, 0, 0.05f, 0.2f, 0.17f, 0.09f, 10, Palette.Mustard);
        });

    /// <summary>Signs above enemies that carry an item: the item's model with an arrow below it.</summary>
    public static readonly Template MedicineSign = Sign(SmallCase), CanSign = Sign(Tin);

    /// <summary>Goods on a pallet, packed piece by piece, with a balloon that lifts them.</summary>
    public static void Pack(SceneObject target, CaptureAreaPackStuff area,
        Action<MeshBuilder> draw) => area.box = target.AddChild("Goods", goods =>
    {
        goods.transform.localRotation = Headings.ToRotation(180); // so that the open lid is behind the goods for the default camera
        goods.Add<BoxCollider>(static solid => (solid.center, solid.size) = (new Vector3(0, 0.5f, 0), new Vector3(1.9f, 1, 1.3f)));
        Add(goods, "Pallet", Vector3.Zero, static mesh =>
        {
            // Five planks of 0.3 at steps of 0.38 leave gaps of 0.08. Their top at 0.18 is where
            // the lower layer of goods stands.
            for (int i = -2; i <= 2; i++)
                mesh.Box(i * 0.38f - 0.15f, 0.12f, -0.62f, i * 0.38f + 0.15f, 0.18f, 0.62f, Palette.Wood, hasBottom: true);
            for (int i = -1; i <= 1; i++)
                mesh.Box(-0.92f, 0, i * 0.5f - 0.07f, 0.92f, 0.12f, i * 0.5f + 0.07f, Palette.Wood.Times(0.75f));
            foreach (int side in BodyBuilder.Sides)
            {
                foreach (int end in BodyBuilder.Sides)
                    mesh.Box(side * 0.87f - 0.05f, 0.18f, end * 0.57f - 0.05f, side * 0.87f + 0.05f, LidHeight, end * 0.57f + 0.05f,
                        Palette.Wood.Times(0.75f));
                // The boards touch each other and the lid, and differ in tone.
                const float Lowest = 0.2f, Board = (LidHeight - Lowest) / 3;
                // Each board is (1.12 - 0.2) / 3, about 0.307, high, so the three begin at 0.2,
                // 0.507 and 0.813 and the last one ends exactly at the lid.
                for (int i = 0; i < 3; i++)
                {
                    float low = Lowest + i * Board, tone = i == 1 ? 0.88f : 1;
                    // Multiplying by side mirrors both corners, so the larger x comes first on one
                    // side and second on the other. Box is relied on to take them in either order.
                    mesh.Box(side * 0.95f, low, -0.65f, side * 0.89f, low + Board, 0.65f, Palette.Wood.Times(tone));
                    mesh.Box(-0.94f, low, side * 0.66f, 0.94f, low + Board, side * 0.59f, Palette.Wood.Times(0.92f * tone));
                }
            }
        });
        area.heap = goods.AddChild("Heap", heap =>
        {
            // The collider is 0.9 wide, so the heap begins at x = 1, clear of the crate that ends
            // at 0.95.
            heap.transform.localPosition = new Vector3(1.45f, 0, 0);
            heap.Add<BoxCollider>(static solid => (solid.center, solid.size) = (new Vector3(0, 0.4f, 0), new Vector3(0.9f, 0.8f, 1.3f)));
            // The upper pieces come first, as they leave first.
            for (int i = 0; i < 8; i++)
                Add(heap, "Piece", new Vector3(i % 2 * 0.44f - 0.22f, i < 4 ? 0.43f : 0, i % 4 < 2 ? -0.33f : 0.33f), draw);
        });
        // The origin lies on the hinge at the back edge, and the boards run from there to z = 1.3.
        // Turning the part therefore swings the lid instead of spinning it about its middle;
        // without a turn it lies flat on the crate.
        area.lid = Add(goods, "Lid", new Vector3(0, LidHeight, -0.65f), static mesh =>
        {
            // The boards touch, or the open lid would cast a striped shadow.
            for (int i = 0; i < 5; i++)
                mesh.Box(i * 0.37f - 0.925f, 0, 0, i * 0.37f - 0.555f, 0.06f, 1.3f, Palette.Wood.Times(i % 2 == 0 ? 1 : 0.88f),
                    hasBottom: true);
            foreach (float z in (ReadOnlySpan<float>)[0.2f, 1])
                mesh.Box(-0.92f, 0.06f, z, 0.92f, 0.1f, z + 0.12f, Palette.Wood.Times(0.75f));
            mesh.Bar(new(-0.93f, 0, 0), new(0.93f, 0, 0), 0.1f, Palette.Wood.Times(0.75f)); // the hinge closes the gap of the open lid
        });
        // The crate starts open.
        area.lid.transform.localRotation = Headings.ToRotation(-140, 0, 0);
        var pieces = new List<SceneObject>();
        // The crate is filled from below: pieces 0 to 3 stand at 0.18 and 4 to 7 at 0.62. Piece 5,
        // for example, is at x = (1 - 1.5) * 0.44 = -0.22 and z = 0.2. There are eight, as in the
        // heap, so each piece that leaves the heap has its counterpart here.
        for (int i = 0; i < 8; i++)
            pieces.Add(Add(goods, "Piece", new Vector3((i % 4 - 1.5f) * 0.44f, i < 4 ? 0.18f : 0.62f, i % 2 == 0 ? -0.2f : 0.2f), draw));
        area.stages = [.. pieces];
        area.harness = Add(goods, "Straps", Vector3.Zero, static mesh =>
        {
            // Each strap is a single box through the whole crate and shows only where it stands
            // out: 0.68 against the boards' 0.65, and 1.25 against 1.22 for the battens of the
            // closed lid.
            foreach (int side in BodyBuilder.Sides)
                mesh.Box(side * 0.5f - 0.06f, 0.16f, -0.68f, side * 0.5f + 0.06f, LidHeight + 0.13f, 0.68f, Palette.Lamp);
        });
        area.parachute = Add(goods, "Balloon", Vector3.Zero, static mesh =>
        {
            Balloon(mesh);
            foreach (int side in BodyBuilder.Sides)
            {
                // The ropes run from the four corners to one point at 3.6, just inside the
                // balloon's mouth at 3.5.
                foreach (int end in BodyBuilder.Sides)
                    mesh.Bar(new Vector3(side * 0.9f, 0.2f, end * 0.6f), new Vector3(0, 3.6f, 0), 0.04f, Palette.Cream);
            }
        });
        area.parachute.transform.localScale = new Vector3(2); // shown at half of this size
    });

    /// <summary>Adds a balloon of striped cloth, 3 m high. Its mouth is 3.5 m above the ground.</summary>
    private static void Balloon(MeshBuilder mesh)
    {
        // Twelve strips of 30 degrees. The number has to stay even, or two strips of the same
        // colour would meet where the circle closes.
        const int Gores = 12;
        ReadOnlySpan<(float y, float radius)> rings =
            [(3.5f, 0.16f), (4.1f, 0.72f), (4.7f, 1.15f), (5.3f, 1.3f), (5.85f, 1.1f), (6.25f, 0.7f), (6.45f, 0)];
        for (int i = 0; i < Gores; i++)
        {
            var cloth = i % 2 == 0 ? Palette.Orange : Palette.Cream;
            var (from, to) = (Headings.ToDirection(i * 360f / Gores), Headings.ToDirection((i + 1) * 360f / Gores));
            // Starts at 1, as each band joins a ring to the one below it: seven rings give six
            // bands. The last ring has a radius of 0, so the top faces shrink to triangles. The
            // shade rises from 0.75 in the lowest band to 1 in the highest.
            for (int ring = 1; ring < rings.Length; ring++)
            {
                var (low, high) = (rings[ring - 1], rings[ring]);
                mesh.Face([At(from, low), At(to, low), At(to, high), At(from, high)],
                    cloth.Times(0.7f + 0.05f * ring).Glowing(0.15f), new Vector3(0, 5, 0));
            }
        }

        static Vector3 At(Vector3 way, (float y, float radius) ring) => way * ring.radius + new Vector3(0, ring.y, 0);
    }

    /// <summary>
    /// The middle equals half the height, so the case stands on the ground, while SmallCase is
    /// centred on it. Each needs a method of its own: Model would find the same mesh for one lambda
    /// with two different values of middle.
    /// </summary>
    public static void MedicineCase(MeshBuilder mesh) => Case(mesh, middle: 0.2f);

    /// <summary>A crate in the helicopter's colours and with its letter, so that nobody takes it for a magazine.</summary>
    public static void AmmunitionBox(MeshBuilder mesh)
    {
        mesh.Box(-0.22f, 0, -0.32f, 0.22f, 0.36f, 0.32f, Palette.Teal, bevel: 0.03f);
        // Both bands are 0.06 wide, from -0.26 to -0.2 and from 0.2 to 0.26, so they lie evenly
        // about the middle.
        foreach (float end in (ReadOnlySpan<float>)[-0.26f, 0.2f])
            mesh.Box(-0.23f, -0.01f, end, 0.23f, 0.37f, end + 0.06f, Palette.Leader);
        foreach (int side in (ReadOnlySpan<int>)[90, 270])
        {
            // The turn applies only inside the using, so the cartridges below are drawn unturned.
            // The letter lies at 0.235, just outside the bands at 0.23, or they would cover it.
            using (mesh.At(0, 0, 0, side))
                mesh.Lettering("H", 0, 0.06f, -0.235f, 0.24f, Palette.Cream, weight: 1.3f);
        }
        for (int i = -1; i <= 1; i++)
            Pickups.AddCartridge(mesh, 0, i * 0.13f, 0.28f, 0.34f);
    }

    public static void Canister(MeshBuilder mesh)
    {
        mesh.Box(-0.17f, 0, -0.25f, 0.17f, 0.42f, 0.25f, Palette.Brick, bevel: 0.04f, chamfer: 0.03f);
        mesh.Box(-0.04f, 0.42f, -0.18f, 0.04f, 0.49f, 0.08f, Palette.Brick.Times(0.7f));
        // The cap sits beside the handle, which ends at z = 0.08, and begins inside the body. It
        // is the highest point, which matters for the room below the lid in Pack.
        mesh.Cylinder(0, 0.18f, 0.4f, 0.05f, 0.5f, 0.05f, 6, Palette.Ink);
    }

    /// <summary>A generator on wheels, with its drawbar ahead and a lamp above it.</summary>
    public static void Generator(SceneObject target)
    {
        // Only the model is turned, so the target keeps its own heading for the way it travels.
        Add(target, "Generator", Vector3.Zero, City.Emergencies.Machine).transform.localRotation = Headings.ToRotation(-90);
        target.AddChild("Lamp", static lamp =>
        {
            lamp.transform.localPosition = new Vector3(0, 2.4f, 0);
            lamp.Add<PointLight>(static light =>
            {
                light.color = Palette.Lamp;
                light.radius = 9;
                light.intensity = 1.8f;
            });
        });
    }

    /// <summary>The bomb that horde objectives lure enemies to.</summary>
    public static SceneObject Bomb(SceneObject target) => Add(target, "Bomb", Vector3.Zero, static mesh =>
    {
        mesh.Cylinder(0, 0, 0, 0.42f, 0.95f, 0.42f, 10, Palette.Brick);
        // The bands are 0.02 wider than the body, or their surfaces would coincide.
        mesh.Cylinder(0, 0, 0.3f, 0.44f, 0.38f, 0.44f, 10, Palette.Ink);
        mesh.Cylinder(0, 0, 0.62f, 0.44f, 0.7f, 0.44f, 10, Palette.Ink);
        mesh.Box(-0.12f, 0.95f, -0.12f, 0.12f, 1.12f, 0.12f, Palette.Hostile.Glowing(1));
    });

    /// <summary>A toilet cabin, locked from inside. Its door faces the default camera.</summary>
    public static SceneObject Cabin(SceneObject target) => target.AddChild("Cabin", cabin =>
    {
        cabin.transform.localRotation = Headings.ToRotation(180);
        cabin.Add<BoxCollider>(static solid => (solid.center, solid.size) = (new Vector3(0, 1.1f, 0), new Vector3(1.2f, 2.2f, 1.2f)));
        Add(cabin, "Walls", Vector3.Zero, static mesh =>
        {
            mesh.Box(-0.6f, 0.08f, -0.6f, 0.6f, 2.1f, 0.6f, Palette.Teal, chamfer: 0.05f);
            mesh.Box(-0.66f, 2.1f, -0.66f, 0.66f, 2.3f, 0.66f, Palette.Cream, bevel: 0.08f);
            mesh.Box(-0.66f, 0, -0.66f, 0.66f, 0.1f, 0.66f, Palette.DarkMetal);
            mesh.Box(-0.4f, 0.15f, 0.58f, 0.4f, 1.98f, 0.61f, Palette.Ink); // seen once the door is gone
        });
        // A part of its own, so that it can fly off without the walls; FreeOccupant finds it by
        // this name. It covers z = 0.58 to 0.63 and is a little wider than the dark box behind it,
        // which stays hidden until then.
        Add(cabin, "Door", new Vector3(0, 0, 0.6f), static mesh =>
        {
            mesh.Box(-0.42f, 0.15f, -0.02f, 0.42f, 2, 0.03f, Palette.Cream.Times(0.9f));
            mesh.Box(0.25f, 1, 0.02f, 0.35f, 1.2f, 0.08f, Palette.Hostile.Glowing(0.6f));
            for (int i = 0; i < 3; i++)
                mesh.Box(-0.25f, 1.65f + i * 0.09f, 0.02f, 0.25f, 1.69f + i * 0.09f, 0.05f, Palette.Ink);
        });
    });

    /// <summary>Lets the man in the cabin out once he has thrown out everything: the door flies off, and he waves and runs away.</summary>
    public static void FreeOccupant(SceneObject target, ToiToi toilet)
    {
        // Needs toilet.cabin with a child of exactly this name. If either were missing, the
        // objective would fail while it is built, not at its completion.
        var door = toilet.cabin.transform.Find("Door")!.sceneObject;
        var farewell = target.Add<PickupObjectiveEffect>(effect => effect.objectsThatShouldBeAffected = [door]);
        var occupant = target.AddChild("Occupant", static man =>
        {
            // Turned like the cabin, so that he looks towards the door.
            man.transform.localRotation = Headings.ToRotation(180);
            Cast.Civilian(man, individual: 1);
            man.SetActive(false);
        });
        toilet.ObjectiveCompletedEvent += () =>
        {
            farewell.Play();
            occupant.SetActive(true);
            // The spawn point is 1 m above the ground, so 1 is taken off to keep his feet on it.
            // He needs 1 second for the way, and RunHome waits 1.3, so he is outside before he
            // runs.
            occupant.transform.TweenPosition(toilet.SpawnTransform.transform.position - Vector3.UnitY, 1).SetEase(Ease.OutCirc);
            occupant.Add<RunHome>(static home => home.delay = 1.3f);
        };
    }

    /// <summary>An open cellar door in the ground.</summary>
    public static void Cellar(SceneObject target) => Add(target, "Cellar", Vector3.Zero, static mesh =>
    {
        mesh.Ground(-0.95f, -0.95f, 0.95f, 0.95f, 0.1f, Palette.Ink); // higher than any pavement
        foreach (int side in BodyBuilder.Sides)
        {
            mesh.Box(side * 0.95f, 0, -1.1f, side * 1.1f, 0.14f, 1.1f, Palette.Paving);
            mesh.Box(-1.1f, 0, side * 0.95f, 1.1f, 0.14f, side * 1.1f, Palette.Paving);
            // Numerics applies the left matrix first: the leaf turns about its edge and is then
            // moved to the frame. Unturned it would cover the hole; 1.9 radians, about 109
            // degrees, put its far edge 0.9 higher and 0.3 outwards, so it leans open.
            using (mesh.At(Matrix4x4.CreateRotationZ(side * -1.9f) * Matrix4x4.CreateTranslation(side * 1.05f, 0.14f, 0)))
                mesh.Box(side * -0.95f, 0, -0.95f, 0, 0.07f, 0.95f, Palette.Wood, hasBottom: true);
        }
        // The stairs are flat strips, 0.01 above the dark floor so that the two don't flicker.
        // Their shares of the paving colour are 0.15, 0.3 and 0.45, so they seem to rise out of
        // the dark.
        for (int i = 0; i < 3; i++)
            mesh.Ground(-0.8f, 0.3f + i * 0.2f, 0.8f, 0.42f + i * 0.2f, 0.11f, Color.Mix(Palette.Ink, Palette.DarkPaving, 0.15f * (i + 1)));
    });

    /// <summary>Green mist that bursts out of a cellar and keeps rising until it is turned off.</summary>
    public static PortalScript Mist(SceneObject cellar)
    {
        // The same function makes both: the burst has 16 puffs and no rate, so it doesn't loop,
        // while the mist has no puffs at first but a rate of 9 and loops.
        var burst = Vapour("Burst", 16, 0);
        var mist = Vapour("Mist", 0, 9);
        return cellar.AddChild("Way out")
            .Add<PortalScript>(way =>
            {
                way.spawnEffect = burst;
                way.portalEffect = mist;
                way.ExplosionParticles = burst.Get<ParticleEmitter>();
            });

        SceneObject Vapour(string name, int count, float rate) => cellar.AddChild(name, vapour =>
        {
            // Both begin switched off; the PortalScript gets the objects as its effects.
            vapour.SetActive(false);
            vapour.transform.localPosition = new Vector3(0, 0.15f, 0);
            vapour.transform.localRotation = Headings.ToRotation(-90, 0, 0);
            vapour.Add<ParticleEmitter>(emitter =>
            {
                Effects.Burst(emitter, ParticleShape.Puff, count, Gradient.Fading(Palette.Goo.WithAlpha(0.4f), 0.3f), size: (0.3f, 0.55f),
                    speed: (0.3f, 1.1f), spread: 35, lifetime: (1.2f, 2), growth: 2, gravity: -0.05f, spin: 40);
                emitter.rate = rate;
                // Enough for both uses: the burst has 16 puffs, and at a rate of 9 with a life of
                // at most 2 about 18 are in the air at once.
                emitter.most = 40;
                emitter.isLooping = rate > 0;
                emitter.radius = 0.7f;
            });
        });
    }

    /// <summary>
    /// Poisoned air. Each cloud consists of flat discs of haze above and beside each other, out of which people rise from their knees on.
    /// </summary>
    public static DriftingClouds Gas(SceneObject target) => target.AddChild("Gas", static gas =>
    {
        // The layers' limits and the number of drifting clouds have to be equal, so that each
        // cloud can have a disc in every layer.
        const int Clouds = 64;
        gas.SetActive(false);
        ParticleEmitter Layer(float height, Between size) => gas.AddChild("Layer", layer =>
        {
            layer.transform.localPosition = new Vector3(0, height, 0);
            layer.transform.localRotation = Headings.ToRotation(-90, 0, 0);
        }).Add<ParticleEmitter>(haze =>
        {
            // Nothing is emitted by these settings, with a count of 0 and no start on enabling.
            // The lifetime is practically endless, so discs don't fade out by age while they
            // drift.
            Effects.Burst(haze, ParticleShape.GroundGlow, 0, Color.Hex("A4E03C").WithAlpha(0.44f), size, lifetime: float.MaxValue);
            (haze.most, haze.playsOnEnable, haze.radius, haze.isFlat) = (Clouds, false, 2.4f, true);
        });
        // The higher the layer, the smaller its discs, from 2.4 to 4 at the bottom down to 0.7 to
        // 1.6 at the top, so a cloud narrows upwards.
        gas.Add<DriftingClouds>(clouds => (clouds.count, clouds.layers) = (Clouds, [Layer(0.2f, (2.4f, 4)),
            Layer(0.45f, (1.4f, 2.8f)), Layer(0.7f, (0.7f, 1.6f))]));
    }).Get<DriftingClouds>()!;

    /// <summary>
    /// Only a model, for the escaping truck and the burger stand alike; a collider or an agent is
    /// up to the caller. The cab is at positive z, so the truck drives that way.
    /// </summary>
    public static void Truck(SceneObject target) => Add(target, "Truck", Vector3.Zero, static mesh =>
    {
        mesh.Box(-1, 0.5f, -2.1f, 1, 2.5f, 1.1f, Palette.Cream, bevel: 0.08f, chamfer: 0.08f);
        mesh.Box(-1.02f, 0.95f, -2.12f, 1.02f, 1.15f, 1.12f, Palette.Orange);
        mesh.Box(-0.95f, 0.5f, 1.1f, 0.95f, 1.95f, 2.2f, Palette.Orange, bevel: 0.15f, chamfer: 0.1f);
        mesh.Box(-0.8f, 1.25f, 2.1f, 0.8f, 1.8f, 2.22f, Palette.Glass);
        foreach (int side in BodyBuilder.Sides)
        {
            mesh.Box(side * 0.99f, 1.3f, -1.5f, side * 1.04f, 2.1f, 0.5f, Palette.Lamp.Glowing(0.7f), hasBottom: true);
            // The awning consists of five strips of 0.44, together 2.2 long, a little longer than
            // the 2 m window below it.
            for (int i = 0; i < 5; i++)
                mesh.Box(side * 1, 2.1f, -1.6f + i * 0.44f, side * 1.5f, 2.2f, -1.16f + i * 0.44f,
                    i % 2 == 0 ? Palette.Hostile : Palette.Cream, hasBottom: true);
            foreach (float z in new[] { -1.3f, 1.4f })
            {
                // A cylinder stands upright, so a quarter turn lays its axis across the truck. Its
                // middle is as high as its radius, 0.42, so the wheel just touches the ground.
                using (mesh.At(Matrix4x4.CreateRotationZ(MathF.PI / 2) * Matrix4x4.CreateTranslation(side * 0.95f, 0.42f, z)))
                    mesh.Cylinder(0, 0, -0.13f, 0.42f, 0.13f, 0.42f, 10, Palette.Ink, hasBottom: true);
            }
        }
        foreach (int side in BodyBuilder.Sides)
            mesh.Box(side * 0.65f - 0.13f, 0.75f, 2.15f, side * 0.65f + 0.13f, 0.95f, 2.25f, Palette.Lamp.Glowing(1));
        mesh.Cylinder(0, -0.6f, 2.5f, 0.5f, 2.65f, 0.5f, 10, Palette.Mustard);
        mesh.Cylinder(0, -0.6f, 2.65f, 0.52f, 2.75f, 0.52f, 10, Palette.Wood);
        mesh.Cylinder(0, -0.6f, 2.75f, 0.5f, 3.05f, 0.22f, 10, Palette.Mustard);
    });

    private static void SmallCase(MeshBuilder mesh) => Case(mesh, middle: 0);

    private static void Tin(MeshBuilder mesh)
    {
        mesh.Cylinder(0, 0, -0.18f, 0.13f, 0.18f, 0.13f, 10, Palette.Metal, hasBottom: true);
        // The label is 0.005 wider than the metal, so it covers it, and shorter, so both rims stay
        // visible.
        mesh.Cylinder(0, 0, -0.12f, 0.135f, 0.12f, 0.135f, 10, Palette.Brick);
    }

    /// <param name="middle">Height of the case's middle, in metres.</param>
    private static void Case(MeshBuilder mesh, float middle)
    {
        // The cross rises from Half to Top, 0.01 above the case, so it shows from above.
        const float Half = 0.2f, Top = 0.21f;
        mesh.Box(-Half, middle - Half, -0.24f, Half, middle + Half, 0.24f, Palette.Cream, bevel: 0.03f, hasBottom: true);
        mesh.Box(-0.04f, middle + Half, -0.14f, 0.04f, middle + Top, 0.14f, Palette.Hostile);
        mesh.Box(-0.13f, middle + Half, -0.044f, 0.13f, middle + Top, 0.044f, Palette.Hostile);
    }

    /// <summary>
    /// Returns the new part, so that callers can turn, scale or keep it. The function draw goes
    /// straight to Model and must follow the rule for Meshes.
    /// </summary>
    internal static SceneObject Add(SceneObject parent, string name,
        Vector3 place, Action<MeshBuilder> draw) => parent.AddChild(name, part =>
    {
        part.transform.localPosition = place;
        part.Add<MeshRenderer>(renderer => renderer.mesh = Model(draw));
    });

    /// <summary>Returns the model, which is built only once.</summary>
    private static Mesh Model(Action<MeshBuilder> draw) =>
        Meshes.TryGetValue(draw.Method, out var known) ? known : Meshes[draw.Method] = MeshBuilder.Make(draw);

    /// <summary>
    /// The key is the method and not the delegate, so a lambda that captures values would get the
    /// mesh of its first call, whatever the values are later. Wrapping a parameter, as in mesh
    /// =&gt; draw(mesh), would do the same to all goods. Entries stay for good, and a mesh is
    /// shared: the 16 pieces of a pack use one, so changing it would change them all.
    /// </summary>
    private static readonly Dictionary<System.Reflection.MethodInfo, Mesh> Meshes = [];

    private static Template Item(string name, Action<MeshBuilder> draw) => new(name, item =>
    {
        // This lambda may capture draw, as it only sets the renderer; the key is still the method
        // behind draw.
        item.Add<MeshRenderer>(renderer => renderer.mesh = Model(draw));
        item.Add<PointLight>(static light =>
        {
            light.color = Palette.Lamp;
            light.radius = 2.5f;
            light.intensity = 0.8f;
        });
        GroundSigns.AddPrize(item);
        item.Add<CollectHandler>(static handler => handler.PickupDelayTime = 0.5f);
    });

    private static Template Sign(Action<MeshBuilder> draw) => new("Carrier sign", sign =>
    {
        sign.transform.localPosition = new Vector3(0, 2.75f, 0);
        // The scale applies to the thing alone, not to the arrow. At 1.25 the case reaches down to
        // -0.25, and the arrow fills -0.55 to -0.31, so they don't touch.
        Add(sign, "Thing", Vector3.Zero, draw).transform.localScale = new Vector3(1.25f);
        // The radius grows from 0.01 at the bottom to 0.17 at the top, which makes the four-sided
        // cone point down at the carrier.
        Add(sign, "Mark", new Vector3(0, -0.55f, 0),
            static mesh => mesh.Cylinder(0, 0, 0, 0.01f, 0.24f, 0.17f, 4, Palette.Lamp.WithAlpha(0.3f)));
    });
}
