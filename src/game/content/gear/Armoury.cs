/*
 * Defines what missions can place as found equipment: open cases with a prize above them, and a
 * friendly beam turret. Two Case overloads turn a weapon or a gear id into a callback that fills
 * the prize object; the third builds the case around it and runs that callback last. BeamTurret is
 * put together from a cast model, the shared turret body and a shooting handler. Check looks up
 * the texts that the weapon cases show.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Gear;
using Grimsquad.Content.Sounds;
using Grimsquad.Content.Weapons;
using Grimsquad.Presentation;

namespace Grimsquad.Content;

/// <summary>
/// Equipment left behind by others, placed where a fight is coming: heavy weapons and gear in open cases, and a turret that guards its
/// place.
/// </summary>
public sealed class Armoury : ContentSubject
{
    /// <summary>
    /// These fields are set before Box further down, since static fields are set in the order they
    /// are written. That works because Box is read inside the template's callback, when a case is
    /// built.
    /// </summary>
    public static readonly Template Rockets = Case(WeaponIds.ROCKET_BATTERY, "ROCKETS", "FOUND_ROCKETS"),
        Mortar = Case(WeaponIds.FRAG_MORTAR, "MORTAR", "FOUND_MORTAR"),
        Airstrike = Case(EquipmentIds.AIRSTRIKE), Hammer = Case(EquipmentIds.HAMMER);

    /// <summary>A turret that holds its beam on one enemy after another until it is destroyed.</summary>
    public static readonly Template BeamTurret = new("Beam turret", static turret =>
    {
        turret.layer = Layers.RobotFriend;
        var head = Cast.BeamTurret(turret);
        // The model must have a child of exactly this name. Shots start from it and the beam is
        // drawn on it, so both turn with the head.
        var muzzle = head.transform.Find("BulletSpawnPoint")!;
        GearParts.AddTurretBody(turret, height: 1.6f,
            static health => (health.healthBase, health.healthScalesWithDifficulty) = (260, true));
        turret.Add<TurretAI>(mind => (mind.idleRotationSpeed, mind.ServoMovementAudioSourceRef) = (35, GearParts.AddServo(turret)));
        turret.Add<EnergyTurretShootingHandler>(gun =>
        {
            gun.weaponId = WeaponIds.WEAPON_TURRET_ENERGY;
            gun.damageBase = 1;
            gun.damageScalesWithDifficulty = true;
            gun.isDamageFromGear = true;
            gun.rotatedTransform = head.transform;
            gun.keepRotated = true;
            gun.maxAngleDelta = 300;
            gun.bulletSpawn = muzzle;
            gun.bulletSpawns = [muzzle];
            gun.EnergyTurretShot = SoundIds.SOUND_TURRET_ACTIVATE;
            gun.LoopedEnergySoundAudioSourceRef = turret.Add<AudioSource>(static hum =>
            {
                hum.clip = SquadSounds.Current;
                hum.volume = 0.6f; // softer than in the leader's hands
                hum.group = SoundGroups.Fight;
                hum.isSpatial = true;
                hum.loop = true;
            });
            gun.shootingEffect = muzzle.sceneObject.Add<LineRenderer>(static beam =>
            {
                beam.color = new Gradient(Color.White, Palette.Spark);
                beam.halo = Bullets.Charge;
                beam.isLocal = true;
                beam.isAdditive = true;
                beam.width = 0.12f;
            });
        });
        turret.Add<GroundRing>(static ring =>
        {
            GroundSigns.MarkGear(ring);
            // Set after MarkGear, so that this radius is the one that stays.
            ring.radius = 1;
        });
    });

    private static readonly Lazy<Mesh> Box = new(static () =>
    {
        var box = new MeshBuilder();
        box.Box(-0.9f, 0, -0.4f, 0.9f, 0.3f, 0.4f, Palette.Olive, bevel: 0.04f);
        // The dark sheet lies at 0.305, just above the box's top at 0.3; at the same height the
        // two surfaces would flicker through each other.
        box.Ground(-0.82f, -0.32f, 0.82f, 0.32f, 0.305f, Palette.Ink);
        box.Box(-0.9f, 0.2f, 0.35f, 0.9f, 1, 0.5f, Palette.Olive.Times(1.15f), bevel: 0.04f, hasBottom: true);
        foreach (int side in BodyBuilder.Sides)
        {
            // The straps reach one or two centimetres beyond the box and the lid, so that they
            // aren't hidden inside them.
            box.Box(side * 0.6f - 0.06f, 0, -0.42f, side * 0.6f + 0.06f, 0.31f, -0.38f, Palette.Leader);
            box.Box(side * 0.6f - 0.06f, 0.28f, 0.38f, side * 0.6f + 0.06f, 1.01f, 0.52f, Palette.Leader);
        }
        return box.Build();
    });

    private static Template Case(WeaponIds weapon, string title, string message) => Case($"{weapon}", held =>
    {
        held.transform.localScale = new Vector3(1.3f);
        // The weapon must have a model, or building its case fails.
        Arsenal.Get(weapon).model!.Create(parent: held);
        held.Add<EquipWeapon>(gear => (gear.weaponId, gear.title, gear.message) = (weapon, title, message));
    });

    private static Template Case(EquipmentIds id) => Case($"{id}", held =>
    {
        var gear = Backpack.Get(id);
        held.AddChild("Model", gear.AddModel);
        // GearKind returns null for this text unless a kind overrides it, so gear that goes into a
        // case needs its own.
        held.Add<FoundGear>(find => (find.gear, find.message) = (id, gear.found!));
    });

    /// <summary>An open case with an item above it, which the player takes by walking up to it.</summary>
    private static Template Case(string name, Action<SceneObject> fill) => new($"Case {name}", box =>
    {
        box.Add<MeshRenderer>(static renderer => renderer.mesh = Box.Value);
        box.Add<BoxCollider>(static solid => (solid.center, solid.size) = (new Vector3(0, 0.25f, 0), new Vector3(1.8f, 0.5f, 0.9f)));
        box.AddChild("Find", held =>
        {
            held.transform.localPosition = Vector3.UnitY;
            held.Add<PointLight>(static light =>
            {
                light.color = Palette.Leader;
                light.radius = 5;
                light.intensity = 1.4f;
            });
            GroundSigns.AddPrize(held);
            held.Add<CollectHandler>(static offer => (offer.verticalForce, offer.ShouldDestroyOnCollect) = (0, false));
            // Runs last, so the callback can rely on the light and the collect handler being
            // there, and can change what was set above, such as the scale.
            fill(held);
        });
    });

    internal override void Check(ContentFaults faults)
    {
        // Keep this list in step with the titles and messages passed to Case above; a new weapon
        // case isn't checked until its texts are added here.
        foreach (var text in (ReadOnlySpan<string>)["ROCKETS", "FOUND_ROCKETS", "MORTAR", "FOUND_MORTAR"])
            faults.CheckText(text);
    }
}
