using Grimsquad.Combat;
using Grimsquad.Content.Weapons;
using Grimsquad.Enemies;

namespace Grimsquad.Content;

/// <summary>Adds bodies to objects, with their models and animations. Call its methods while the object is being built.</summary>
public sealed class Cast : ContentSubject
{
    /// <summary>Opacity of the silhouette that shows through obstacles.</summary>
    private const float HiddenSoldier = 0.5f, HiddenEnemy = 0.4f;

    /// <summary>How much of the shade's colour is in a silhouette: it is behind something, and no light falls on it.</summary>
    private const float Shade = 0.35f;

    /// <summary>Colours of townspeople's shirts. They are muted: orange and cyan belong to the squad, and red to runners.</summary>
    private static readonly Color[] Shirts =
    [
        Color.Hex("A39B78"), Color.Hex("8C7B76"), Color.Hex("BDB8AC"), Palette.Slate, Color.Hex("7F9688"), Color.Hex("857890"),
        Color.Hex("77716F"),
    ];

    /// <summary>
    /// Adds a zombie's body. It rises from the ground, walks with "Forward" from 0 to 1, and reacts to the triggers and flags that enemies
    /// use.
    /// </summary>
    /// <param name="individual">Chooses clothes, pace and posture, so that a crowd looks varied; 0 for the standard look.</param>
    public static Animator Enemy(SceneObject enemy, EnemyIds id, int individual = 0)
    {
        var (kind, strain) = Bestiary.Get(id);
        var animator = Dress(enemy, kind.GetModel(strain, individual), kind.graph, individual, Shirts[individual % Shirts.Length]);
        var figure = enemy.Get<Figure>()!;
        (figure.silhouette, figure.isEnemy) = (Silhouette(Palette.Hostile, HiddenEnemy), true);
        return animator;
    }

    /// <summary>
    /// Adds a squad member's body, with a child "Weapon" in the right hand for <see cref="Arm"/>. It runs with "Forward" up to 1. With
    /// "Forward" and "Turn" from -0.5 to 0.5 it walks in any direction while looking ahead.
    /// </summary>
    /// <param name="isLeader">Marks him in the leader's colour, and lets nothing hide him. Others wear their own colours.</param>
    /// <param name="isBare">Leaves out the attachments worn over the clothes, which the caller adds.</param>
    public static Animator Soldier(SceneObject soldier, CharacterIds id, bool isLeader, bool isBare = false)
    {
        var animator = Dress(soldier, Soldiers.Of(id, isLeader ? Palette.Leader : Soldiers.ColourOf(id)),
            CastGraphs.Soldier, 0, Color.White);
        var figure = soldier.Get<Figure>()!;
        (figure.silhouette, figure.standsOut, figure.isForemost) =
            (Silhouette(isLeader ? Palette.Leader : Palette.Squad, HiddenSoldier), true, isLeader);
        Hang(soldier, "Spine_03", Bones.Chest);
        Hang(soldier, "Head", Bones.Head);
        Hang(soldier, "Weapon", Bones.Weapon);
        if (!isBare)
            CharacterLoader.PutOn(soldier, Attachments.Of(id), id);
        return animator;
    }

    /// <summary>Adds a squad member as menus show him: with his weapon, and with the seasonal hat if he is the leader.</summary>
    public static Animator Portray(SceneObject soldier, CharacterIds id, bool isLeader)
    {
        var animator = Soldier(soldier, id, isLeader);
        Arm(soldier, CharacterConfig.getSpecs(id)!.WeaponIds);
        Seasons.PutHatOn(soldier, id);
        return animator;
    }

    /// <summary>Whether the player has chosen this character as the leader.</summary>
    public static bool IsLeader(CharacterIds id) =>
        id == (GameData.FindLoaded()?.Player.selectedCharacterId ?? CharacterIds.CHARACTER_ASSAULT_RIFLE);

    /// <summary>
    /// Adds a survivor who sits on the ground and waves on the trigger "Saved". He stands out from a crowd as the squad does.
    /// </summary>
    public static Animator Civilian(SceneObject civilian, int individual)
    {
        var animator = Dress(civilian, Content.Civilian.Get(individual), Content.Civilian.Graph, individual, Color.White);
        var figure = civilian.Get<Figure>()!;
        (figure.silhouette, figure.standsOut) = (Silhouette(Palette.Squad, HiddenSoldier), true);
        return animator;
    }

    /// <summary>Adds the ring at the feet of squad-mates and people to protect. Its lit part shows their health.</summary>
    public static void AddFriendRing(SceneObject friend)
    {
        friend.Add<GroundRing>(GroundSigns.MarkFriend);
        friend.Add<HealthRing>();
    }

    /// <summary>Puts a weapon into a soldier's hand. Set the animator's "WeaponType" to the id's number as well.</summary>
    public static SceneObject Arm(SceneObject soldier, WeaponIds id) =>
        Arsenal.Get(id).model!.Create(parent: soldier.transform.Find("Weapon")!.sceneObject);

    /// <summary>Adds a body for <see cref="Corpse.Fall"/>, which gives it the looks of the killed person.</summary>
    public static Animator Body(SceneObject body)
    {
        var (kind, strain) = Bestiary.Get(EnemyIds.ENEMY_ZOMBIE_PLAIN);
        return Dress(body, kind.GetModel(strain, 0), CastGraphs.Fallen, 0, Color.White);
    }

    /// <summary>Registers the leaders' bodies and the swarm skull under their resource paths.</summary>
    internal override void Register()
    {
        foreach (var record in CharacterTable.Records())
            Resources.Add(record.Mesh, () => Soldiers.Of(record.id, Palette.Leader));
        Resources.Add(SwarmEnemyHandler.SkullPath, static () => Skulls.Swarm);
    }

    /// <summary>Adds the body of a plain zombie.</summary>
    public static Animator Walker(SceneObject enemy) => Enemy(enemy, EnemyIds.ENEMY_ZOMBIE_PLAIN);

    /// <summary>Adds the captain's body with the assault rifle.</summary>
    public static Animator Leader(SceneObject soldier)
    {
        var animator = Soldier(soldier, CharacterIds.CHARACTER_ASSAULT_RIFLE, isLeader: true);
        Arm(soldier, WeaponIds.ASSAULT_RIFLE);
        return animator;
    }

    /// <summary>Adds the decoy robot's body, which moves like a soldier.</summary>
    public static Animator Robot(SceneObject robot) => Dress(robot, Content.Robot.Model.Value, CastGraphs.Soldier, 0, Color.White);

    /// <summary>
    /// Adds a turret and returns its head, which the caller turns. On the trigger "Attack" its animator calls SpawnLeftBullet, then
    /// SpawnRightBullet.
    /// </summary>
    public static SceneObject Turret(SceneObject turret) => GunTurret.Build(turret);

    /// <summary>Adds a turret with a coil instead of barrels. It has no animations.</summary>
    public static SceneObject BeamTurret(SceneObject turret) => EnergyTurret.Build(turret);

    /// <summary>Adds a chest whose lid opens on "Open".</summary>
    public static Animator SupplyCrate(SceneObject crate) =>
        Dress(crate, Content.SupplyCrate.Model.Value, Content.SupplyCrate.Graph, 0, Color.White);

    /// <summary>Adds a gate that swings up on "Open".</summary>
    public static Animator FloodGate(SceneObject gate) =>
        Dress(gate, Content.FloodGate.Model.Value, Content.FloodGate.Graph, 0, Color.White);

    /// <summary>Adds a parachute for the clip that starts with "Land". It opens at once and folds up after two seconds.</summary>
    public static Animator Parachute(SceneObject parachute) => Content.Parachute.Build(parachute);

    /// <summary>Adds a helicopter that hovers with its ladder down, or waits on the ground.</summary>
    public static Animator Helicopter(SceneObject helicopter, bool isWaiting = false) => Content.Helicopter.Build(helicopter, isWaiting);

    /// <summary>Adds an object that follows a limb.</summary>
    public static SceneObject Hang(SceneObject body, string name, int limb, Vector3 offset = default) =>
        body.AddChild(name, child => child.Add<LimbAnchor>(anchor =>
        {
            anchor.limb = limb;
            anchor.offset = offset;
        }));

    private static Animator Dress(SceneObject body, FigureModel model, AnimationGraph graph, int individual, Color tint)
    {
        body.Add<Figure>(figure =>
        {
            figure.model = model;
            figure.tint = tint;
        });
        return body.Add<Animator>(animator =>
        {
            animator.graph = graph;
            animator.individual = individual;
        });
    }

    private static Color Silhouette(Color color, float alpha) => Color.Mix(color, Palette.Ink, Shade).WithAlpha(alpha);
}
