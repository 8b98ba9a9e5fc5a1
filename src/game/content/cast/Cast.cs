using Grimsquad.Combat;
using Grimsquad.Content.Weapons;

namespace Grimsquad.Content;

/// <summary>Puts bodies on objects, with all that moves them. Call it while the object is built.</summary>
public sealed class Cast : ContentSubject
{
    /// <summary>How strongly a body shows through what hides it.</summary>
    private const float HiddenSoldier = 0.85f, HiddenEnemy = 0.6f;

    private static readonly Color[] Shirts = [Palette.Mustard, Palette.Brick, Palette.Cream, Palette.Slate, Palette.Sage, Palette.Mauve, Palette.Wood];

    /// <summary>
    /// One of the dead. It rises, walks by "Forward" from 0 to 1, and acts on the triggers and switches that enemies use.
    /// What it throws or spits starts at its child "BulletSpawnPoint".
    /// </summary>
    /// <param name="individual">Above 0, who it is in a crowd: its clothes, its pace and how it holds itself.</param>
    public static Animator Enemy(SceneObject enemy, EnemyIds id, int individual = 0)
    {
        var (model, graph) = LookOf(id, individual);
        var animator = Dress(enemy, model, graph, individual, Shirts[individual % Shirts.Length]);
        enemy.Get<Figure>()!.silhouette = Palette.Hostile.WithAlpha(HiddenEnemy);
        if (graph == CastGraphs.Toxic)
            Hang(enemy, "BulletSpawnPoint", Bones.Head, new Vector3(0, 0.05f, 0.28f));
        else if (graph == CastGraphs.Anarchist || graph == CastGraphs.Housewife || graph == CastGraphs.Bomber || graph == CastGraphs.Firefighter
            || graph == CastGraphs.Reveller || graph == CastGraphs.Hopper)
            Hang(enemy, "BulletSpawnPoint", Bones.Weapon);
        return animator;
    }

    /// <summary>
    /// One of the squad, with an object "Weapon" in the right hand for <see cref="Arm"/>. It runs freely by "Forward" up to 1;
    /// with "Forward" and "Turn" from -0.5 to 0.5 it goes any way while it looks ahead.
    /// </summary>
    /// <param name="accent">What marks it: <see cref="Palette.Leader"/>, or <see cref="Palette.Squad"/>, with which it wears colours of its own.</param>
    /// <param name="isBare">Without what he wears over his clothes: somebody else dresses him.</param>
    public static Animator Soldier(SceneObject soldier, CharacterIds id, Color accent, bool isBare = false)
    {
        var animator = Dress(soldier, LookOf(id, accent == Palette.Squad ? Soldiers.ColourOf(id) : accent), CastGraphs.Soldier, 0, Color.White);
        var figure = soldier.Get<Figure>()!;
        (figure.silhouette, figure.standsOut) = (accent.WithAlpha(HiddenSoldier), true);
        Hang(soldier, "Spine_03", Bones.Chest);
        Hang(soldier, "Head", Bones.Head);
        Hang(soldier, "Weapon", Bones.Weapon);
        if (!isBare)
            CharacterLoader.PutOn(soldier, Attachments.Of(id), id);
        return animator;
    }

    /// <summary>One of the squad as menus show him: with his weapon, and in the season's hat if he leads.</summary>
    public static Animator Portray(SceneObject soldier, CharacterIds id, Color accent)
    {
        var animator = Soldier(soldier, id, accent);
        Arm(soldier, CharacterConfig.getSpecs(id)!.WeaponIds);
        Seasons.PutHatOn(soldier, id);
        return animator;
    }

    /// <summary>The captain is known as the leader; all others as the mates that they are until they lead.</summary>
    public static Color MarkOnCard(CharacterIds id) => id == CharacterIds.CHARACTER_ASSAULT_RIFLE ? Palette.Leader : Palette.Squad;

    /// <summary>Somebody to be saved, who sits on the ground and waves on "Saved".</summary>
    public static Animator Civilian(SceneObject civilian, int individual) => Dress(civilian, Content.Civilian.Get(individual), Content.Civilian.Graph, individual, Color.White);

    /// <summary>Puts a weapon into a soldier's hand. Its animator is told by "WeaponType", the id's number.</summary>
    public static SceneObject Arm(SceneObject soldier, WeaponIds id) =>
        Arsenal.Get(id).model!.Create(parent: soldier.transform.Find("Weapon")!.sceneObject);

    /// <summary>A body for <see cref="Corpse.Fall"/> alone; its figure is given the looks of whoever died.</summary>
    public static Animator Body(SceneObject body) => Dress(body, Zombies.Townsperson(0), CastGraphs.Fallen, 0, Color.White);

    /// <summary>Offers the leaders' bodies and what is hung on others under the paths that the game names.</summary>
    internal override void Register()
    {
        foreach (var record in CharacterTable.Records())
            Resources.Add(record.Mesh, () => LookOf(record.id, Palette.Leader));
        Resources.Add("Prefabs/LevelPieces/Objectives/SwarmSkullSprite", static () => Skulls.Swarm);
    }

    /// <summary>A walker of the plain kind.</summary>
    public static Animator Walker(SceneObject enemy, int individual = 0) => Enemy(enemy, EnemyIds.ENEMY_ZOMBIE_PLAIN, individual);

    /// <summary>The squad leader with the assault rifle.</summary>
    public static Animator Leader(SceneObject soldier)
    {
        var animator = Soldier(soldier, CharacterIds.CHARACTER_ASSAULT_RIFLE, Palette.Leader);
        Arm(soldier, WeaponIds.ASSAULT_RIFLE);
        return animator;
    }

    /// <summary>The squad's friend of tin. It moves as soldiers do.</summary>
    public static Animator Robot(SceneObject robot) => Dress(robot, Content.Robot.Model.Value, CastGraphs.Soldier, 0, Color.White);

    /// <summary>A turret on its stand; returns its head, which is to be turned. On "Attack" its animator calls SpawnLeftBullet, then SpawnRightBullet.</summary>
    public static SceneObject Turret(SceneObject turret) => GunTurret.Build(turret);

    /// <summary>The same with a coil in place of barrels; nothing of it moves by itself.</summary>
    public static SceneObject BeamTurret(SceneObject turret) => EnergyTurret.Build(turret);

    /// <summary>A chest whose lid flies back when its animator plays "Open".</summary>
    public static Animator SupplyCrate(SceneObject crate) => Dress(crate, Content.SupplyCrate.Model.Value, Content.SupplyCrate.Graph, 0, Color.White);

    /// <summary>A gate that swings up on "Open".</summary>
    public static Animator FloodGate(SceneObject gate) => Dress(gate, Content.FloodGate.Model.Value, Content.FloodGate.Graph, 0, Color.White);

    /// <summary>For the back of who lands on "Land". It opens at once and folds up after two seconds.</summary>
    public static Animator Parachute(SceneObject parachute) => Content.Parachute.Build(parachute);

    /// <summary>Hovers over its place with a ladder down, or waits on the ground.</summary>
    public static Animator Helicopter(SceneObject helicopter, bool isWaiting = false) => Content.Helicopter.Build(helicopter, isWaiting);

    /// <summary>An object that follows a limb.</summary>
    public static SceneObject Hang(SceneObject body, string name, int limb, Vector3 offset = default) => body.AddChild(name, child => child.Add<LimbAnchor>(anchor =>
    {
        anchor.limb = limb;
        anchor.offset = offset;
    }));

    private static (FigureModel, AnimationGraph) LookOf(EnemyIds id, int individual) => id switch
    {
        EnemyIds.ENEMY_ZOMBIE_RUNNER => (Zombies.Runner(), CastGraphs.Runner),
        EnemyIds.ENEMY_ZOMBIE_RUNNER_2 => (Zombies.Runner(second: true), CastGraphs.Runner),
        EnemyIds.ENEMY_ZOMBIE_TOXIC => (Zombies.Toxic(), CastGraphs.Toxic),
        EnemyIds.ENEMY_ZOMBIE_TOXIC_2 => (Zombies.Toxic(second: true), CastGraphs.Toxic),
        EnemyIds.ENEMY_ZOMBIE_ANARCHIST => (Zombies.Anarchist(), CastGraphs.Anarchist),
        EnemyIds.ENEMY_ZOMBIE_ANARCHIST_2 => (Zombies.Anarchist(second: true), CastGraphs.Anarchist),
        EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE => (Zombies.Housewife(), CastGraphs.Housewife),
        EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE_2 => (Zombies.Housewife(second: true), CastGraphs.Housewife),
        EnemyIds.ENEMY_ZOMBIE_FIREFIGHTER => (Zombies.Firefighter(), CastGraphs.Firefighter),
        EnemyIds.ENEMY_ZOMBIE_FIREFIGHTER_2 => (Zombies.Firefighter(second: true), CastGraphs.Firefighter),
        EnemyIds.ENEMY_ZOMBIE_BOMBER => (Zombies.Bomber(), CastGraphs.Bomber),
        EnemyIds.ENEMY_ZOMBIE_BOMBER_2 => (Zombies.Bomber(second: true), CastGraphs.Bomber),
        EnemyIds.ENEMY_ZOMBIE_PUNK => (Zombies.Punk(), CastGraphs.Punk),
        EnemyIds.ENEMY_ZOMBIE_PUNK_2 => (Zombies.Punk(second: true), CastGraphs.Punk),
        EnemyIds.ENEMY_ZOMBIE_FOOTBALLER => (Zombies.Footballer(), CastGraphs.Footballer),
        EnemyIds.ENEMY_ZOMBIE_FOOTBALLER_2 => (Zombies.Footballer(second: true), CastGraphs.Footballer),
        EnemyIds.ENEMY_ZOMBIE_XMAS => (Zombies.Reveller(), CastGraphs.Reveller),
        EnemyIds.ENEMY_ZOMBIE_CHINESE => (Zombies.Hopper(), CastGraphs.Hopper),
        _ => (Zombies.Townsperson(individual, second: id == EnemyIds.ENEMY_ZOMBIE_PLAIN_2), CastGraphs.Walker),
    };

    private static FigureModel LookOf(CharacterIds id, Color accent) => id switch
    {
        CharacterIds.CHARACTER_FLAMETHROWER => Soldiers.Stoker(accent),
        CharacterIds.CHARACTER_SHOTGUN => Soldiers.Breacher(accent),
        CharacterIds.CHARACTER_GRENADE_LAUNCHER => Soldiers.Grenadier(accent),
        CharacterIds.CHARACTER_MACHINE_GUN => Soldiers.Gunner(accent),
        CharacterIds.CHARACTER_SHOTGUN_SHERIFF => Soldiers.Sheriff(accent),
        CharacterIds.CHARACTER_SANTA => Soldiers.Santa(accent),
        CharacterIds.CHARACTER_CHINESE => Soldiers.Pyrotechnist(accent),
        CharacterIds.CHARACTER_BLACK_MALE => Soldiers.Electrician(accent),
        _ => Soldiers.Captain(accent),
    };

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
}
