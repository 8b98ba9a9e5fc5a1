/*
 * Sets up a street with a player and keeps sending targets at him while leader and gear are
 * changed by key. Build makes the scene; RangeMaster then puts trial gear and skills into the
 * profile in Start, spawns up to a growing limit in Update, and writes the old values back on
 * quitting. A change of leader removes the old one and lets a new TrialPlayer enter at the same
 * place.
 */
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Content.City;
using Grimsquad.Enemies;
using Grimsquad.Missions;

namespace Grimsquad.Trials;

/// <summary>
/// A street for trying out weapons. F1 to F9 choose the leader; 5 to 0, minus and equals choose the gear on key
/// 1. --daytime 2 makes it night.
/// </summary>
internal static class RangeScene
{
    public static void Build()
    {
        bool isNight = Launch.dayTime == 2;
        _ = new SceneObject("Sky", sky => sky.Add<Sky>(air => air.atmosphere = isNight ? Atmosphere.Night : Atmosphere.Day));
        Lights.areOn = isNight;
        StreetBlock.Build();
        TrialPlayer.Enter(Vector3.Zero, lands: true);
        _ = new SceneObject("Range", range =>
        {
            // Set during construction, as Start sizes the enemy pool by it.
            range.Add<RangeMaster>(master => master.most = Launch.count ?? 24);
            SquadMates.Provide(range);
            range.Add<FoundItems>();
            range.Add<SecondChance>();
            range.Add<AmmoDropOnDeathHandler>();
        });
        Canvas.Create("Weapons", canvas =>
        {
            canvas.Get<Canvas>()!.takesFocus = false;
            canvas.AddText("F1 to F9: leaders   5 to 0, -, =: gear on 1   M: a mate", Lettering.Small, Place.TopLeft(32, 40), Look.Soft);
            canvas.AddText(FoundItems.Help, Lettering.Small, Place.TopLeft(32, 72), Look.Soft);
        });
    }
}

/// <summary>Spawns targets, and changes leader and gear.</summary>
internal sealed class RangeMaster : Component
{
    private const float SpawnSeconds = 0.45f, Edge = 22;
    private const int FewestTargets = 9;

    /// <summary>The targets, in the order in which they come.</summary>
    private static readonly EnemyIds[] Targets =
    [
        EnemyIds.ENEMY_ZOMBIE_PLAIN, EnemyIds.ENEMY_ZOMBIE_PLAIN, EnemyIds.ENEMY_ZOMBIE_RUNNER, EnemyIds.ENEMY_ZOMBIE_PLAIN,
        EnemyIds.ENEMY_ZOMBIE_ANARCHIST, EnemyIds.ENEMY_ZOMBIE_PLAIN, EnemyIds.ENEMY_ZOMBIE_PLAIN, EnemyIds.ENEMY_ZOMBIE_FOOTBALLER,
        EnemyIds.ENEMY_ZOMBIE_PLAIN, EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE,
    ];

    public int most = 24;

    private static readonly Key[] GearKeys = [Key.Digit5, Key.Digit6, Key.Digit7, Key.Digit8, Key.Digit9, Key.Digit0, Key.Minus, Key.Equal];

    private CharacterIds _selected;
    private EquipmentIds[] _gear = [];
    private List<string> _bought = [];
    private float _next = 1.5f;
    private int _spawned;

    private static GameData game => GameData.Instance;

    /// <summary>Restores the profile, which keeps nothing of what was tried out.</summary>
    protected override void OnApplicationQuit()
    {
        var player = game.EditPlayer();
        (player.selectedCharacterId, player.equippedActiveSkills, player.boughtSkillsIds) = (_selected, _gear, _bought);
    }

    protected override void Start()
    {
        // The old array and list are kept by reference. The profile must therefore get new ones
        // below; editing them in place would change what OnApplicationQuit restores.
        var player = game.EditPlayer();
        (_selected, _gear, _bought) = (player.selectedCharacterId, player.equippedActiveSkills, player.boughtSkillsIds);
        player.equippedActiveSkills = [EquipmentIds.GRENADE, EquipmentIds.TURRET, EquipmentIds.HEALTH_PACK];
        player.boughtSkillsIds = [.. VantorSkills.SkillsDictionary.Keys];
        FillSlots();
        Navigation.Bake(~(1 << Layers.Player | 1 << Layers.Enemy));
        foreach (var id in Targets.Distinct())
        {
            var record = EnemyConfig.getSpecs(id)!;
            // Six of the ten entries in Targets are plain and each other kind has one, so the
            // plain pool alone is sized for the whole crowd.
            record.poolSize = id == EnemyIds.ENEMY_ZOMBIE_PLAIN ? most : 5;
            EnemyConfig.AddNewElementsToPool(record);
        }
        // These three stand still in a row, as their AI is off. A spawn that returns null is
        // skipped.
        foreach (float distance in (ReadOnlySpan<float>)[5, 8, 11])
            SpawnerUtils.SpawnEnemy(new Vector3(distance, 0, 2.5f))?.Get<AIController>()?.DisableAI();
    }

    protected override void Update()
    {
        if (Fight.leader is not { } player)
            return;
        for (int i = 0; i < 9; i++)
        {
            // The distance from F1 is the character's number, so F3 gives 2. This relies on
            // consecutive values for F1 to F9.
            if (Input.WasPressed((Key)((int)Key.F1 + i)))
                ChangeLeader(player, (CharacterIds)i);
        }
        if (Input.WasPressed(Key.M))
            SquadMates.Call(player.transform.position + player.transform.right * 2, 100);
        for (int i = 0; i < GearKeys.Length; i++)
        {
            if (!Input.WasPressed(GearKeys[i]))
                continue;
            // The position in GearKeys is the equipment's number: 5 gives 0, equals gives 7.
            game.loadout.Equip(0, (EquipmentIds)i);
            FillSlots();
        }
        // The limit starts at 9 and grows by one for every four spawned, so a most of 24 is
        // reached after 60.
        if (Time.now < _next || SpawnerUtils.EnemiesSpawnedCount >= Math.Min(most, FewestTargets + _spawned / 4))
            return;
        _next = Time.now + SpawnSeconds;
        // Picks a point 22 out and up to 4 to either side, then turns it to one of four
        // directions.
        var place = Vector3.Transform(new Vector3(Chance.Range(-4f, 4f), 0, Edge), Headings.ToRotation(Chance.Range(0, 4) * 90));
        SpawnerUtils.SpawnEnemy(place, Targets[_spawned++ % Targets.Length], EnemyMode.Chase);
    }

    private static void FillSlots()
    {
        // Start may run before the player has entered; there is nothing to refill then.
        var level = LevelController.Instance!;
        if (level.player.IsAlive())
            level.gear.Refill();
    }

    private static void ChangeLeader(SceneObject player, CharacterIds who)
    {
        // The newcomer comes with his own camera and display, so the old ones go first. They are
        // found by name, which must match.
        foreach (string name in (ReadOnlySpan<string>)["Player display", "CameraFollowPlayer"])
            SceneObject.Destroy(Scenes.Find(name));
        SceneObject.Destroy(player);
        LevelController.Instance!.player = null;
        // Place and heading are still read from the leader destroyed above.
        TrialPlayer.Enter(player.transform.position, who, player.transform.heading);
    }
}
