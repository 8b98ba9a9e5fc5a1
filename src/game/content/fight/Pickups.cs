using Grimsquad.Combat;
using Grimsquad.Mapgen;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Content;

/// <summary>What lies about to be taken.</summary>
internal sealed class Pickups : ContentSubject
{
    internal override void Register()
    {
        Offer("3dCoinSmall", Coin(0.15f, Color.Hex("D9894A")));
        Offer("3dCoinMedium", Coin(0.19f, Color.Hex("D5DBE4")));
        Offer("3dCoinLarge", Coin(0.24f, Color.Hex("FFC23D")));
        Offer("3dgem", Gem());
        Offer("3dTicket", Ticket());
        Resources.Add("Prefabs/AmmoPickup", static () => Ammunition.Value);
    }

    /// <summary>Shines on the lid of a box that nobody has opened.</summary>
    private static readonly Lazy<Mesh> Beacon = new(static () =>
    {
        var lamp = new MeshBuilder();
        lamp.Cylinder(0, 0, -0.1f, 0.13f, 0.04f, 0.13f, 6, Palette.Lamp.Glowing(1));
        lamp.Cylinder(0, 0, 0.04f, 0.13f, 0.14f, 0.03f, 6, Palette.Lamp.Glowing(1), Palette.Cream.Glowing(1));
        return lamp.Build();
    });

    /// <summary>A box of supplies that a mission hides in its city.</summary>
    public static readonly Template DropBox = new("Drop box", static box =>
    {
        Cast.SupplyCrate(box);
        box.Add<BoxCollider>(static solid => (solid.center, solid.size) = (new Vector3(0, 0.45f, 0), new Vector3(1.6f, 0.9f, 1.2f)));
        box.Add<CampaignDropBox>(drop =>
        {
            drop.glow = box.AddChild("Glow", static lamp =>
            {
                lamp.transform.localPosition = new Vector3(0, 0.98f, 0);
                lamp.Add<MeshRenderer>(static renderer => (renderer.mesh, renderer.castsShadow) = (Beacon.Value, false));
            }).Add<ScalePulse>(static pulse => pulse.amount = 2.2f);
            drop.progressRing = box.Add<GroundRing>(static ring => (ring.color, ring.thickness, ring.shine) = (Palette.Lamp, 0.12f, 0.12f));
            drop.coinItem = Loot(box, "Coins", Coin(0.45f, Color.Hex("FFC23D")));
            drop.gemItem = Loot(box, "Gems", Gem(), scale: 1.8f);
            drop.randomCardItem = Loot(box, "Cards", Card());
        });
    });

    /// <summary>Has to be broken, and leaves ammunition all around.</summary>
    public static readonly Template Supplies = new("Supplies", static crate =>
    {
        crate.layer = Layers.Enemy;
        Cast.SupplyCrate(crate);
        crate.Add<PrefabBoundingBox>(static box => box.Size = new Vector3(1.6f, 0.9f, 1.2f));
        crate.Add<BoxCollider>(static box => (box.center, box.size) = (new Vector3(0, 0.45f, 0), new Vector3(1.6f, 0.9f, 1.2f)));
        crate.Add<HealthHandler>(static health => (health.type, health.healthBase) = (HealthType.TYPE_NEUTRAL, 20));
        crate.Add<SupplyCrateHandler>(supplies => (supplies.AmmoDropPrefab, supplies.SupplyContainer) = (Resources.Load<Template>("Prefabs/AmmoPickup")!, crate));
    });

    private static SceneObject Loot(SceneObject box, string name, Mesh mesh, float scale = 1) => box.AddChild(name, loot =>
    {
        (loot.transform.localPosition, loot.transform.localScale) = (new Vector3(0, 0.6f, 0), new Vector3(scale));
        loot.Add<MeshRenderer>(renderer => renderer.mesh = mesh);
        loot.Add<PointLight>(static light => (light.color, light.radius, light.intensity) = (Palette.Lamp, 3, 1));
    });

    /// <summary>Has the colour that it is given.</summary>
    private static Mesh Card()
    {
        var card = new MeshBuilder();
        card.Box(-0.3f, -0.42f, -0.025f, 0.3f, 0.42f, 0.025f, Palette.Cream, bevel: 0.02f, hasBottom: true);
        card.isTinted = true;
        card.Box(-0.25f, -0.37f, -0.035f, 0.25f, 0.37f, 0.035f, Color.White.Glowing(0.4f), hasBottom: true);
        return card.Build();
    }

    /// <summary>Stands on its edge, with a raised rim.</summary>
    public static Mesh Coin(float radius, Color metal)
    {
        var coin = new MeshBuilder();
        using (coin.At(Matrix4x4.CreateRotationX(MathF.PI / 2)))
        {
            coin.Cylinder(0, 0, -0.035f, radius, 0.035f, radius, 12, metal.Glowing(0.25f), hasBottom: true);
            coin.Cylinder(0, 0, -0.045f, radius * 0.68f, 0.045f, radius * 0.68f, 12, metal.Times(0.72f), hasBottom: true);
        }
        return coin.Build();
    }

    public static Mesh Gem()
    {
        var gem = new MeshBuilder();
        var color = Color.Hex("4FD0D6").Glowing(0.45f);
        gem.Cylinder(0, 0, -0.24f, 0.01f, 0.06f, 0.22f, 7, color);
        gem.Cylinder(0, 0, 0.06f, 0.22f, 0.17f, 0.13f, 7, color.Times(1.25f));
        return gem.Build();
    }

    /// <summary>For live events; its stub tears off.</summary>
    private static Mesh Ticket()
    {
        var ticket = new MeshBuilder();
        ticket.Box(-0.3f, -0.15f, -0.02f, 0.12f, 0.15f, 0.02f, Palette.Elite.Glowing(0.35f), hasBottom: true);
        ticket.Box(0.15f, -0.15f, -0.02f, 0.3f, 0.15f, 0.02f, Palette.Elite.Glowing(0.35f), hasBottom: true);
        ticket.Box(-0.22f, -0.07f, -0.03f, 0.04f, 0.07f, 0.03f, Palette.Cream, hasBottom: true);
        return ticket.Build();
    }

    private static void Offer(string name, Mesh mesh)
    {
        var template = new Template(name, collectible =>
        {
            collectible.Add<MeshRenderer>(renderer => renderer.mesh = mesh);
            collectible.Add<CollectibleHandler>(static handler => handler.pickupSoundId = SoundIds.SOUND_COLLECT_COIN);
        });
        Resources.Add($"Prefabs/{name}", () => template);
    }

    private static readonly Lazy<Template> Ammunition = new(static () =>
    {
        var box = new MeshBuilder();
        box.Box(-0.2f, -0.12f, -0.13f, 0.2f, 0.12f, 0.13f, Color.Hex("57604A"), bevel: 0.03f, hasBottom: true);
        box.Box(-0.21f, 0.03f, -0.14f, 0.21f, 0.07f, 0.14f, Palette.Lamp);
        for (int i = -1; i <= 1; i++)
            box.Cylinder(i * 0.11f, 0, 0.1f, 0.035f, 0.24f, 0.02f, 6, Palette.Mustard);
        var mesh = box.Build();
        return new Template("Ammunition", pickup =>
        {
            pickup.Add<MeshRenderer>(renderer => renderer.mesh = mesh);
            pickup.Add<CollectHandler>(collect => (collect.PickupDelayTime, collect.ShouldDestroyOnCollect) = (0.5f, false));
            pickup.Add<AmmoPickupHandler>();
        });
    });
}
