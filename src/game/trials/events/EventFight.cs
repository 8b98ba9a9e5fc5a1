/*
 * Stages a fight in the city and freezes it after a few seconds, as a backdrop for a mode's
 * display or for a result screen. Enter builds the scene and adds the component with its settings.
 * Start then creates the canvas and fills the enemy pools, and Update waits for the player before
 * it places enemies and things on the ground, once. That order matters: Gather draws on the pools,
 * and both Gather and Leave hang their marks on the canvas from Start.
 */
using Grimsquad.Content;
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>A fight for a mode's display to stand before, with what the mode leaves on the ground.</summary>
internal sealed class EventFight : Component
{
    /// <summary>Then the world stops, so that one can look at the display.</summary>
    private const float StillAfter = 3.5f;

    /// <summary>His place among those who come.</summary>
    private const int Giant = 13;

    /// <summary>
    /// 30 in all. Gather relies on at least 17, because it replaces the one at index 16 when
    /// presents are gathered.
    /// </summary>
    private static readonly (EnemyIds id, int count)[] Guests =
        [(EnemyIds.ENEMY_ZOMBIE_PLAIN, 20), (EnemyIds.ENEMY_ZOMBIE_PUNK, 6), (EnemyIds.ENEMY_ZOMBIE_FIREFIGHTER, 3), (EnemyIds.ENEMY_ZOMBIE_TOXIC, 1)];

    /// <summary>The last wave of a horde, beside its giant punk.</summary>
    private static readonly (EnemyIds id, int count)[] LastWave = [(EnemyIds.ENEMY_ZOMBIE_RUNNER, 10), (EnemyIds.ENEMY_ZOMBIE_PUNK, 6), (EnemyIds.ENEMY_ZOMBIE_PLAIN, 6)];

    public TournamentGameMode mode;

    /// <summary>Opens what stands before the fight in place of the mode's display.</summary>
    public Action? result;

    /// <summary>Nobody is left to fight.</summary>
    public bool isOver;

    /// <summary>
    /// Exists from Start on, even if a result replaces the mode's display, because marks for
    /// enemies and things left behind are added to it.
    /// </summary>
    private SceneObject _display = null!;

    /// <summary>
    /// With a result, that action runs in place of building the mode's display, and the game's own
    /// displays are hidden. With isOver no enemies come, but the mode's things still lie on the
    /// ground.
    /// </summary>
    public static void Enter(TournamentGameMode mode, Action? result = null, bool isOver = false)
    {
        GameData.Instance.setActiveSkill(0, EquipmentIds.GRENADE);
        GameData.Instance.setActiveSkill(1, EquipmentIds.TURRET);
        GameData.Instance.setActiveSkill(2, EquipmentIds.HEALTH_PACK);
        CityScene.Build(place =>
        {
            SquadLeader.Enter(place);
            if (mode == TournamentGameMode.GATHER_PRESENTS)
                _ = new SceneObject("Snow", static snow => snow.Add<Weather>(static weather => (weather.isSnow, weather.amount) = (true, 1)));
            _ = new SceneObject("Event", fight => fight.Add<EventFight>(added => (added.mode, added.result, added.isOver) = (mode, result, isOver)));
        });
    }

    protected override void Start()
    {
        _display = Canvas.Create("Mode display", canvas =>
        {
            if (result == null)
                ModeDisplays.Build(canvas, mode);
        });
        result?.Invoke();
        // One more than the list needs: the horde's giant is a punk on top of the six in the last
        // wave, which makes seven.
        foreach (var (id, count) in mode == TournamentGameMode.HORDE ? LastWave : Guests)
            Provide(id, count + 1);
        // As many as Gather puts among the guests when presents are gathered.
        Provide(EnemyIds.ENEMY_ZOMBIE_XMAS, 5);
    }

    protected override void Update()
    {
        // The player may not be there yet in the first frames, so this tries again each frame
        // until he is active.
        if (LevelController.Instance?.player is not { activeInHierarchy: true } player)
            return;
        // Stops further updates, so that the crowd and the things on the ground are placed once.
        enabled = false;
        if (result != null)
            LevelController.Instance.HideDisplays();
        if (!isOver)
            Gather(player);
        // Counted from the moment the player is found, not from Enter, so the enemies have the
        // full time to approach.
        CallLater(StillAfter, static () => Time.scale = 0);
        switch (mode)
        {
            case TournamentGameMode.KILLING_FEAST:
                Leave(player, new Vector3(-3.8f, 0, 1), Prizes.Hourglass.Value, Icons.Hourglass, "+8 s", 0.85f);
                break;
            case TournamentGameMode.GATHER_PRESENTS:
                Leave(player, new Vector3(-3.6f, 0, 1.2f), Prizes.Present.Value, Icons.Present, "", 1.3f);
                Leave(player, new Vector3(1.4f, 0, -3.2f), Prizes.Present.Value, Icons.Present, "", 1.3f);
                break;
        }
    }

    /// <summary>
    /// Writes the pool size into the enemy's record before elements are added from it. The id must
    /// have a record.
    /// </summary>
    private static void Provide(EnemyIds id, int count)
    {
        var record = EnemyConfig.getSpecs(id)!;
        record.poolSize = count;
        EnemyConfig.AddNewElementsToPool(record);
    }

    /// <summary>They come from all sides, in rings.</summary>
    private void Gather(SceneObject player)
    {
        // Shuffled first, so that what is put at a fixed index below stays there.
        var guests = (mode == TournamentGameMode.HORDE ? LastWave : Guests).SelectMany(static guest => Enumerable.Repeat(guest.id, guest.count)).OrderBy(_ => Chance.value).ToList();
        if (mode == TournamentGameMode.HORDE)
            guests.Insert(Giant, EnemyIds.ENEMY_ZOMBIE_PUNK);
        if (mode == TournamentGameMode.GATHER_PRESENTS)
        {
            // Replaces the guests at 0, 4, 8, 12 and 16, which spreads the five over the inner
            // rings.
            for (int i = 0; i < 5; i++)
                guests[i * 4] = EnemyIds.ENEMY_ZOMBIE_XMAS;
        }
        // Moves on only when a place was found, so a guest without one gets the next place
        // instead. A guest whose spawning fails is skipped.
        int next = 0;
        // Four rings of nine give 36 tries for 30 guests, or for 23 in a horde. Whoever is left
        // after the last ring doesn't come.
        foreach (float radius in (ReadOnlySpan<float>)[8, 9.5f, 11.5f, 13.5f])
        {
            float angle = Chance.Range(0f, 360);
            for (int i = 0; i < 9 && next < guests.Count; i++)
            {
                // Nine steps of 40 degrees close the circle, and each ring starts at a random
                // angle so that the places don't line up.
                var places = SpawnerUtils.GetAvailableSpawns(player.transform.position, radius, 1, startAngle: angle + i * 40, angleUsePercent: 0.08f, checkPathToPlayer: true);
                if (places.Count == 0)
                    continue;
                var id = guests[next++];
                // next has already moved on, so 14 means the guest at index 13: the giant in a
                // horde, whoever was shuffled there in other modes.
                bool isElite = mode != TournamentGameMode.GATHER_PRESENTS && next == Giant + 1;
                if (SpawnerUtils.SpawnEnemy(places[0], id, isElite ? EnemyMode.EliteChase : EnemyMode.Chase) is not { } enemy)
                    continue;
                enemy.Get<ChaseAIAction>()!.SetTarget(player);
                if (id == EnemyIds.ENEMY_ZOMBIE_XMAS)
                    ModeDisplays.AddMark(_display, enemy.transform, Icons.Present, "", 3);
            }
        }
    }

    /// <summary>
    /// The offset is added to the player's position without regard to where he faces. An empty text
    /// means no mark, and then the sign isn't used.
    /// </summary>
    private void Leave(SceneObject player, Vector3 offset, Mesh mesh, Sign sign, string text, float size) => _ = new SceneObject("Left behind", left =>
    {
        left.transform.position = player.transform.position + offset;
        left.Add<GroundRing>(static ring => (ring.color, ring.radius, ring.shine) = (Palette.Lamp, 0.95f, 0.5f));
        new Diorama(left).AddMesh(mesh, Vector3.Zero, scale: size);
        if (text.Length > 0)
            ModeDisplays.AddMark(_display, left.transform, sign, text, 2.3f);
    });
}
