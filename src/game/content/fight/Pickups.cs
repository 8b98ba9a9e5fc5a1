/*
 * Builds the templates and meshes for what can be collected or opened: loose coins and gems, the
 * ammunition clip, the breakable crate that drops it, and the drop box with three kinds of loot.
 * The crate, clip, beacon and loose pieces get their meshes through a Lazy, so a shape is built at
 * first use and then shared, while the drop box builds its loot meshes whenever its callback runs.
 * Supplies hands Ammunition and Splinters to its handler, together with the crate itself. Coin,
 * Gem, Steel, AddCartridge and AddBeacon can be used by other classes too, so changing them may
 * show elsewhere.
 */
using Grimsquad.Combat;
using Grimsquad.Mapgen;
using Grimsquad.Missions;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>Things to pick up: coins, gems, ammunition and supply crates.</summary>
public static class Pickups
{
    internal static readonly Template SmallCoin = Loose("Small coin", static () => Coin(0.15f, Color.Hex("D9894A"))),
        MediumCoin = Loose("Coin", static () => Coin(0.19f, Color.Hex("D5DBE4"))),
        LargeCoin = Loose("Large coin", static () => Coin(0.24f, Color.Hex("FFC23D"))), LooseGem = Loose("Gem", Gem);

    private static readonly Lazy<Mesh> Beacon = new(static () =>
    {
        var lamp = new MeshBuilder { isTinted = true };
        lamp.Cylinder(0, 0, -0.1f, 0.13f, 0.04f, 0.13f, 6, Color.White.Glowing(1));
        // Tinting has to be off before the cap is added: the tint that AddBeacon sets on the
        // renderer then colours the lamp below and leaves the cap cream.
        lamp.isTinted = false;
        lamp.Cylinder(0, 0, 0.04f, 0.13f, 0.14f, 0.03f, 6, Palette.Cream.Glowing(1));
        return lamp.Build();
    });

    /// <summary>A box of supplies that a mission hides in the city.</summary>
    public static readonly Template DropBox = new("Drop box", static box =>
    {
        Cast.SupplyCrate(box);
        box.Add<BoxCollider>(static solid => (solid.center, solid.size) = (new Vector3(0, 0.45f, 0), new Vector3(1.6f, 0.9f, 1.2f)));
        box.Add<CampaignDropBox>(drop =>
        {
            drop.glow = AddBeacon(box).Add<ScalePulse>(static pulse => pulse.amount = 2.2f);
            drop.progressRing = box.Add<GroundRing>(static ring =>
            {
                ring.color = Palette.Prize;
                ring.thickness = 0.12f;
                ring.shine = 0.12f;
            });
            drop.coinItem = Loot(box, "Coins", Coin(0.45f, Color.Hex("FFC23D")));
            drop.gemItem = Loot(box, "Gems", Gem(), scale: 1.8f);
            drop.randomCardItem = Loot(box, "Cards", Card());
            // Passes the method itself, because the skill to draw is an argument that the handler
            // supplies when it calls.
            drop.drawCard = DrawOn;
        });
    });

    /// <summary>Size of the crate's collider. Shots fly level from the shoulder, so it is taller than the crate.</summary>
    private static readonly Vector3 CrateSize = new(1.4f, 1.6f, 1);

    /// <summary>An open steel crate with cartridges as large as a child, so that they are recognised from above.</summary>
    private static readonly Lazy<Mesh> AmmunitionCrate = new(static () =>
    {
        var crate = new MeshBuilder();
        crate.Box(-0.7f, 0.04f, -0.46f, 0.7f, 0.5f, 0.46f, Steel, bevel: 0.04f, foot: 0.8f);
        // This band stands out 0.015 beyond the crate on each side, so its faces don't coincide
        // with the crate's walls.
        crate.Box(-0.715f, 0.2f, -0.475f, 0.715f, 0.34f, 0.475f, Palette.Lamp);
        // At 0.506 this dark sheet lies just above the crate's top at 0.5, which makes the crate
        // look open without a real hollow.
        crate.Ground(-0.62f, -0.38f, 0.62f, 0.38f, 0.506f, Palette.Ink);
        foreach (int side in BodyBuilder.Sides)
        {
            crate.Box(side * 0.45f, 0, -0.5f, side * 0.65f, 0.08f, 0.5f, Palette.Ink);
            crate.Bar(new(side * 0.74f, 0.42f, -0.16f), new(side * 0.74f, 0.42f, 0.16f), 0.06f, Palette.Cream);
        }
        // The cartridges start at 0.4, sunk 0.1 below the top, and reach 0.4 + 1.05 = 1.45, still
        // under the collider's 1.6. Their widest radius is 0.17 * 1.05, about 0.18, so neighbours
        // 0.42 apart don't touch.
        for (int i = -1; i <= 1; i++)
            AddCartridge(crate, i * 0.42f, 0, 0.4f, 1.05f);
        return crate.Build();
    });

    /// <summary>
    /// AmmunitionCrate above reads this colour although static fields are set in textual order.
    /// That works because its Lazy puts off the building until Supplies asks for the mesh; built
    /// directly in the initializer, the crate would get a default colour.
    /// </summary>
    internal static readonly Color Steel = Color.Hex("3F4560");

    /// <summary>Adds a standing cartridge. Its size is its height in metres.</summary>
    internal static void AddCartridge(MeshBuilder mesh, float x, float z, float foot, float size)
    {
        // Five stacked pieces share their edges, at 0.06, 0.58, 0.66 and 0.84 of the height, so a
        // changed fraction or radius must be changed in both neighbours. All measures scale with
        // the size except the tip's radius of 0.01.
        var (brass, copper) = (Color.Hex("E3AA3E").Glowing(0.15f), Color.Hex("B5623F"));
        mesh.Cylinder(x, z, foot, 0.17f * size, foot + 0.06f * size, 0.17f * size, 8, brass.Times(0.75f), hasBottom: true);
        mesh.Cylinder(x, z, foot + 0.06f * size, 0.15f * size, foot + 0.58f * size, 0.15f * size, 8, brass);
        mesh.Cylinder(x, z, foot + 0.58f * size, 0.15f * size, foot + 0.66f * size, 0.115f * size, 8, brass.Times(0.85f));
        mesh.Cylinder(x, z, foot + 0.66f * size, 0.115f * size, foot + 0.84f * size, 0.085f * size, 8, copper);
        mesh.Cylinder(x, z, foot + 0.84f * size, 0.085f * size, foot + size, 0.01f, 8, copper.Times(1.15f));
    }

    private static readonly Template Splinters = new("Splinters", static splinters =>
    {
        splinters.transform.localRotation = Headings.ToRotation(-90, 0, 0);
        // Longer than the longest particle lifetime below, 0.9 s, so that no shard or dust
        // vanishes early.
        splinters.Add<WaitAndDestroy>(static end => end.WaitTime = 1.5f);
        splinters.AddChild("Boards", static boards => boards.Add<ParticleEmitter>(static wood =>
        {
            Effects.Burst(wood, ParticleShape.Shard, 16, Palette.Olive.Times(1.2f), size: (0.12f, 0.3f), speed: (2.5f, 5.5f), spread: 65,
                lifetime: (0.5f, 0.9f), gravity: 1, spin: 500);
            wood.radius = 0.5f;
        }));
        splinters.AddChild("Dust", static dust => dust.Add<ParticleEmitter>(static puff =>
            Effects.Burst(puff, ParticleShape.Puff, 5, Gradient.Fading(Palette.Paving.WithAlpha(0.7f), 0.3f), size: (0.25f, 0.45f),
                speed: (0.5f, 1.4f), spread: 90, lifetime: (0.4f, 0.8f), growth: 2)));
    });

    /// <summary>Three cartridges in a clip.</summary>
    private static readonly Lazy<Mesh> AmmunitionClip = new(static () =>
    {
        var clip = new MeshBuilder();
        clip.Box(-0.27f, -0.12f, -0.1f, 0.27f, 0.03f, 0.1f, Steel, bevel: 0.02f, hasBottom: true);
        // Each base has a radius of 0.17 * 0.5 = 0.085, so at a spacing of 0.17 the cartridges
        // just touch. Their feet at -0.08 are sunk into the clip, whose top is at 0.03.
        for (int i = -1; i <= 1; i++)
            AddCartridge(clip, i * 0.17f, 0, -0.08f, 0.5f);
        return clip.Build();
    });

    internal static readonly Template Ammunition = new("Ammunition", static pickup =>
    {
        pickup.Add<MeshRenderer>(static renderer => renderer.mesh = AmmunitionClip.Value);
        pickup.Add<CollectHandler>(static collect =>
        {
            collect.PickupDelayTime = 0.5f;
            collect.ShouldDestroyOnCollect = false;
            collect.IsAmmoClip = true;
        });
        pickup.Add<AmmoPickupHandler>();
    });

    /// <summary>A crate that breaks when shot, and drops ammunition.</summary>
    public static readonly Template Supplies = new("Supplies", static crate =>
    {
        crate.layer = Layers.Enemy;
        crate.Add<MeshRenderer>(static renderer => renderer.mesh = AmmunitionCrate.Value);
        crate.Add<PrefabBoundingBox>(static box => box.Size = CrateSize);
        // Multiplying by UnitY keeps just the height: the centre is (0, 0.8, 0), so the collider
        // stands on the ground and reaches from 0 to 1.6.
        crate.Add<BoxCollider>(static box => (box.center, box.size) = (CrateSize / 2 * Vector3.UnitY, CrateSize));
        crate.Add<HealthHandler>(static health =>
        {
            health.type = HealthType.TYPE_NEUTRAL;
            health.healthBase = 20;
            health.BasicDeathSound = SoundIds.SOUND_FREE_CHEST_OPEN;
        });
        crate.Add<SupplyCrateHandler>(supplies =>
        {
            supplies.AmmoDropPrefab = Ammunition;
            supplies.SupplyContainer = crate;
            supplies.Splinters = Splinters;
        });
    });

    /// <summary>Adds the lamp on the lid of an unopened box.</summary>
    internal static SceneObject AddBeacon(SceneObject box) => box.AddChild("Glow", static lamp =>
    {
        lamp.transform.localPosition = new Vector3(0, 0.98f, 0);
        lamp.Add<MeshRenderer>(static renderer =>
        {
            renderer.mesh = Beacon.Value;
            renderer.castsShadow = false;
            renderer.tint = Palette.Lamp;
        });
    });

    /// <summary>
    /// Places an item at a height of 0.6, inside the box's collider, which reaches up to 0.9. The
    /// scale applies to the whole child, so a small mesh such as the gem can be enlarged without a
    /// second shape.
    /// </summary>
    private static SceneObject Loot(SceneObject box, string name, Mesh mesh, float scale = 1) => box.AddChild(name, loot =>
    {
        loot.transform.localPosition = new Vector3(0, 0.6f, 0);
        loot.transform.localScale = new Vector3(scale);
        loot.Add<MeshRenderer>(renderer => renderer.mesh = mesh);
        loot.Add<PointLight>(static light =>
        {
            light.color = Palette.Lamp;
            light.radius = 3;
            light.intensity = 1;
        });
    });

    /// <summary>A card whose face is tinted in code.</summary>
    private static Mesh Card()
    {
        var card = new MeshBuilder();
        card.Box(-0.3f, -0.42f, -0.025f, 0.3f, 0.42f, 0.025f, Palette.Cream, bevel: 0.02f, hasBottom: true);
        card.isTinted = true;
        // The tinted face is 0.01 thicker than the card on both sides, so it shows on front and
        // back, and 0.05 smaller at each edge, which leaves a cream border.
        card.Box(-0.25f, -0.37f, -0.035f, 0.25f, 0.37f, 0.035f, Color.White.Glowing(0.4f), hasBottom: true);
        return card.Build();
    }

    /// <summary>Adds the skill's model to both sides of the card.</summary>
    private static void DrawOn(SceneObject card, Skill what)
    {
        const float Size = 0.4f, Foot = -0.33f, Face = 0.1f;
        foreach (int side in BodyBuilder.Sides)
        {
            Exhibits.Add(card.AddChild("Picture", picture =>
            {
                // The card's face ends at 0.035 from its middle, so a distance of 0.1 puts the
                // model in front of it. The model on the negative side is turned by 180 degrees to
                // face outwards too.
                picture.transform.localPosition = new Vector3(0, Foot, side * Face);
                picture.transform.localScale = new Vector3(Size);
                picture.transform.localRotation = Headings.ToRotation(side > 0 ? 0 : 180);
            }), what);
        }
    }

    /// <summary>A coin standing on its edge, with a raised rim.</summary>
    public static Mesh Coin(float radius, Color metal)
    {
        var coin = new MeshBuilder();
        // Cylinders are built upright, so a quarter turn about X lays their axis along Z and the
        // coin stands on its edge.
        using (coin.At(Matrix4x4.CreateRotationX(MathF.PI / 2)))
        {
            coin.Cylinder(0, 0, -0.035f, radius, 0.035f, radius, 12, metal.Glowing(0.25f), hasBottom: true);
            // The darker inner disc is 0.09 thick against 0.07 for the outer one, so it comes out
            // 0.01 on both faces instead of being hidden inside.
            coin.Cylinder(0, 0, -0.045f, radius * 0.68f, 0.045f, radius * 0.68f, 12, metal.Times(0.72f), hasBottom: true);
        }
        return coin.Build();
    }

    public static Mesh Gem()
    {
        var gem = new MeshBuilder();
        var color = Color.Hex("4FD0D6").Glowing(0.45f);
        // The lower part widens from almost a point to 0.22, where the upper part takes over with
        // the same radius and height; change both together or a gap opens.
        gem.Cylinder(0, 0, -0.24f, 0.01f, 0.06f, 0.22f, 7, color);
        gem.Cylinder(0, 0, 0.06f, 0.22f, 0.17f, 0.13f, 7, color.Times(1.25f));
        return gem.Build();
    }

    private static Template Loose(string name, Func<Mesh> model)
    {
        // Created outside the template's callback, so that objects made from one template share a
        // single mesh.
        var mesh = new Lazy<Mesh>(model);
        return new Template(name, collectible =>
        {
            collectible.Add<MeshRenderer>(renderer => renderer.mesh = mesh.Value);
            collectible.Add<CollectibleHandler>(static handler => handler.pickupSoundId = SoundIds.SOUND_COLLECT_COIN);
        });
    }
}
