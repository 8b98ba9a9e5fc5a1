/*
 * Equips squad-mates and brings them into a running mission. SquadCall starts it: it gives the
 * level a GhostController through Provide, then calls mates one after another. A call asks the
 * Roster for a gun and drops a beacon that carries the mate's name, level and weapon. The
 * GhostController holds Create, which builds the mate for a weapon, and Introduce, which announces
 * him and adds his plate. The weapon identifies a mate throughout: his body, sounds, card and
 * origin are all looked up from it.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;
using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>What squad-mates have, how they look, and how they arrive. The <see cref="Roster"/> says who comes.</summary>
public static class SquadMates
{
    private static readonly List<GhostController.Choice<EquipmentIds>> Gear =
    [
        new(EquipmentIds.HEALTH_PACK, 1, 3),
        new(EquipmentIds.GRENADE, 1, 2),
        new(EquipmentIds.MINEFIELD, 10, 1),
        new(EquipmentIds.TURRET, 15, 1),
        new(EquipmentIds.ORBITAL_STRIKE, 30, 1),
    ];

    private static readonly Template Warp = Effects.Make("Arrival",
        ring =>
        {
            ring.transform.forward = Vector3.UnitY; // turns all layers of the effect
            Effects.Burst(ring, ParticleShape.GroundRing, 2, Gradient.Fading(Palette.Squad),
                size: (0.3f, 0.6f), lifetime: (0.5f, 0.8f), growth: 4);
        },
        rays => Effects.Burst(rays, ParticleShape.Spark, 26, Gradient.Fading(Palette.Squad, 0.4f),
            size: (0.05f, 0.09f), speed: (4, 9), spread: 14, lifetime: (0.5f, 0.9f), isAdditive: true, drag: 2),
        glow => Effects.Burst(glow, ParticleShape.GroundGlow, 1, Gradient.Fading(Palette.Squad.WithAlpha(0.6f)), size: 2,
            lifetime: 0.9f, isAdditive: true));

    /// <summary>
    /// Built on first use and shared by all beacons.
    /// </summary>
    private static readonly Lazy<Mesh> Capsule = new(static () =>
    {
        var capsule = new MeshBuilder();
        capsule.Cylinder(0, 0, 0, 0.3f, 0.14f, 0.24f, 8, Palette.DarkMetal);
        capsule.Cylinder(0, 0, 0.14f, 0.12f, 0.6f, 0.12f, 8, Palette.Cream);
        capsule.Cylinder(0, 0, 0.6f, 0.15f, 0.7f, 0.05f, 8, Palette.Squad.Glowing(1));
        // Three legs at 0, 120 and 240 degrees. Each runs from the shaft, 0.12 m out and 0.3 m up,
        // down to the ground 0.42 m out.
        for (int i = 0; i < 3; i++)
            capsule.Bar(Headings.ToDirection(i * 120) * 0.12f + new Vector3(0, 0.3f, 0),
                Headings.ToDirection(i * 120) * 0.42f, 0.05f, Palette.Leader);
        return capsule.Build();
    });

    private static readonly Template Beacon = new("GhostBeacon", beacon =>
    {
        beacon.AddChild("Capsule").Add<MeshRenderer>(renderer => renderer.mesh = Capsule.Value);
        beacon.Add<PointLight>(light =>
        {
            light.color = Palette.Squad;
            light.radius = 2.5f;
            light.intensity = 0.7f;
        });
        var trail = beacon.AddChild("Trail");
        trail.Add<TrailRenderer>(smoke =>
        {
            smoke.color = Gradient.Fading(Palette.Squad);
            smoke.startWidth = 0.5f;
            smoke.endWidth = 0.1f;
            smoke.lifetime = 0.4f;
            smoke.isAdditive = true;
        });
        // The beacon gets the trail as an object of its own, so the trail must have been created
        // before.
        beacon.Add<GhostBeacon>(call => call.trail = trail);
    });

    /// <summary>Lets squad-mates join a level.</summary>
    public static void Provide(SceneObject level) => level.Add<GhostController>(squad =>
    {
        // The controller knows neither looks nor gear. It gets the lists to choose from, and two
        // callbacks: one builds a mate for a weapon, the other introduces him.
        squad.weapons = Roster.Weapons;
        squad.skills = Gear;
        squad.warpEffect = Warp;
        squad.create = Create;
        squad.spawned = Introduce;
    });

    /// <summary>Drops a beacon beside a place, which calls the next mate, with his own gun.</summary>
    public static void Call(Vector3 place, int level)
    {
        // If no gun is left, nothing drops. The name comes from the same card that Roster.Draw
        // uses to see who is already here; with another name, the same mate could be drawn twice.
        // The beacon starts at a height of 50 m.
        if (Roster.Draw(level) is { } weapon)
            Beacon.Create(place with { Y = 50 }).Get<GhostBeacon>()!.setGhostInfo(Roster.CardOf(weapon).GetName(), level, weapon);
    }

    /// <summary>Creates a mate with all that the leader has, except the player's controls.</summary>
    private static SceneObject Create(WeaponIds weapon) => new("Mate", mate =>
    {
        // Asleep while he is put together, so that no part starts before the others exist. Nothing
        // in this method wakes him.
        mate.SetActive(false);
        (mate.tag, mate.layer) = ("Player", Layers.RobotFriend);
        // The figure comes first, because the shared body and the arms look for its Spine_03 and
        // Weapon.
        AddBody(mate, weapon);
        mate.Add<Agent>(feet =>
        {
            feet.radius = PlayerTemplate.MateRoom;
            feet.turnSpeed = 0;
            feet.stoppingDistance = 0.1f;
            feet.acceleration = 20;
        });
        mate.Add<AttackTarget>(target => target.defaultPriority = 4);
        PlayerTemplate.AddBody(mate);
        // Takes the place of the player's controls. It has to stand between AddBody and AddArms,
        // as the controller is added last.
        mate.Add<GhostMovementHandler>();
        mate.Add<AISoundSource>(); // enemies hear a mate's shots, too
        PlayerTemplate.AddArms(mate);
        SquadSounds.Give(mate, Roster.BearerOf(weapon), isLeader: false);
        Cast.AddFriendRing(mate);
        MateSigns.AddName(mate);
    });

    /// <summary>
    /// Used for the mate himself and again for the figure on his plate, so that both look the same.
    /// </summary>
    private static void AddBody(SceneObject mate, WeaponIds weapon) => Cast.Soldier(mate, Roster.BearerOf(weapon).id, isLeader: false);

    private static void Introduce(SceneObject mate)
    {
        // Read from the gun, so the mate must already have his weapon when he is introduced.
        var weapon = mate.Get<PlayerShootingHandler>()!.weaponId;
        // Without a leader the message is skipped, but the mate still gets his plate. The
        // condition ties the message to times when no throng is near.
        Fight.leader?.Get<IngameTextHandler>()?.showAside(Localizer.Join(
            string.Format(Localizer.text("MATE_COMES"), mate.Get<GhostMovementHandler>()!.ghostTag), OriginOf(weapon)), 6,
            isTrue: static () => !Fight.throng.isNear);
        MateSigns.AddPlate(mate, soldier => AddBody(soldier, weapon));
    }

    /// <summary>Returns where a mate comes from: the player's squad or, for a guest, how the player can win him.</summary>
    private static string OriginOf(WeaponIds weapon)
    {
        // An unlocked card means a member of the player's own squad. For a guest, the way to win
        // him is added only once ranks are unlocked and FreeWay finds one; otherwise the text just
        // calls him a guest.
        var card = Roster.CardOf(weapon);
        if (!card.IsLocked())
            return Localizer.text("MATE_OWN");
        string way = GameData.Instance.unlocks.Has(Unlock.Ranks) ? FreeWay.Find(card)?.text ?? "" : "";
        return Localizer.Join(Localizer.text("MATE_GUEST"), way);
    }
}

/// <summary>Calls the squad-mates after the start of a mission.</summary>
internal sealed class SquadCall : Component
{
    /// <summary>
    /// Pause is in seconds, Distance is how far from the player to look for landing places.
    /// </summary>
    private const float Pause = 4, Distance = 3;

    /// <summary>How far the player has come: the mission's number or, on the city map, one more than the blocks he has won.</summary>
    public int mission;

    protected override void Start()
    {
        // Has to come before the calls, which rely on GhostController.Instance.
        SquadMates.Provide(sceneObject);
        // In mission 1 nobody comes. In mission 2 one mate is called after 4 * 1.5 = 6 s; from
        // mission 12 a second one follows after 4 * 2.5 = 10 s.
        int mates = Roster.CountIn(mission);
        for (int i = 0; i < mates; i++)
            CallLater(Pause * (i + 1.5f), Call);
    }

    private void Call()
    {
        // Checked when the time comes, as the mission may have ended or the player may be gone by
        // then. That call is dropped and not repeated.
        if (LevelController.Instance is not { gameRunning: true, player: { } player })
            return;
        var places = GhostController.Instance!.getSpawns(player.transform.position, Distance);
        // If there is no free place around the player, the beacon comes down where he stands.
        SquadMates.Call(places.Count > 0 ? Chance.Pick(places) : player.transform.position, mission);
    }
}
