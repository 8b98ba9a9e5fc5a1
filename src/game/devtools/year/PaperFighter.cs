using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Progression;
using static Grimsquad.Progression.EBattlePassChallengeTypes;

namespace Grimsquad.Devtools;

/// <summary>
/// Fights on bare ground with time running fast: he fells as many as players fell in that time, and then all is done or lost. What that
/// brings, from drops to stars, is up to the game.
/// </summary>
internal sealed class PaperFighter(Habits habits, Generator luck) : IFighter
{
    /// <summary>In events the waves set the pace, and each has to be seen.</summary>
    private const float Haste = 10, EventHaste = 2;

    private const float CoarseStep = 0.1f, FineStep = 0.02f;
    private const float LeastSeconds = 85, MostSeconds = 175, GiantIsWorth = 7, Near = 14;

    /// <summary>In live events, where waves grow less than cards do, he gets better up to a rank.</summary>
    private const float Growth = 0.3f, GrownAt = 40;

    /// <summary>To see the end of a live event.</summary>
    private const float StandingChance = 0.75f;

    /// <summary>Of all that fall; squad-mates count as the leader's own.</summary>
    private const float ByGear = 0.25f;

    private readonly List<ObjectInfo> _enemies = [];
    private readonly List<CollectHandler> _pickups = [];
    private readonly List<CampaignDropBox> _boxes = [];
    private SceneObject? _player;
    private EBattlePassChallengeTypes? _challenge;
    private float _endsAt, _owed;
    private bool _isWon, _isOver;

    private static bool isOfCampaign => GameData.Instance.MissionKind.endsByObjectives;

    public void Act(SceneObject player)
    {
        if (player != _player)
            Begin(player);
        (Time.scale, Time.physicsStep) = (isOfCampaign ? Haste : EventHaste, CoarseStep);
        _owed += (isOfCampaign ? habits.killsPerSecond : habits.eventKillsPerSecond * (1 + Growth * Math.Min(1, GameData.Instance.getPlayerLevel() / GrownAt))) * Time.delta;
        Fell(player);
        PickUp();
        if (Time.now < _endsAt || _isOver)
            return;
        _isOver = true;
        if (!_isWon)
        {
            player.Get<HealthHandler>()!.SetGodMode(false, nameof(PaperFighter));
            player.Get<HealthHandler>()!.getHit(Vector3.Zero, player.Get<HealthHandler>()!.getHealth(), DamageType.TYPE_DEFAULT, null);
        }
        else if (isOfCampaign)
            LevelController.Instance!.completeMission();
    }

    public void Rest() => (Time.scale, Time.physicsStep) = (Time.scale > 1 ? 1 : Time.scale, FineStep);

    private void Begin(SceneObject player)
    {
        (_player, _isOver, _owed) = (player, false, 0);
        _challenge = BattlePassManager.GetCurrentChallenge()?.Challenge;
        _isWon = luck.value < (isOfCampaign ? habits.winChance : StandingChance);
        _endsAt = Time.now + luck.Range(LeastSeconds, MostSeconds);
        var health = player.Get<HealthHandler>()!;
        if (luck.value > habits.careChance)
            health.getHit(Vector3.Zero, health.getHealth() * 0.8f, DamageType.TYPE_DEFAULT, null);
        health.SetGodMode(true, nameof(PaperFighter));
        _boxes.Clear();
        Scenes.FindAll(_boxes);
        foreach (var box in _boxes)
        {
            if (luck.value < habits.boxChance)
                box.transform.position = player.transform.position + Vector3.UnitX;
        }
    }

    private void Fell(SceneObject player)
    {
        var game = GameData.Instance;
        if (isOfCampaign)
        {
            var mix = game.GetCurrentMission()!.EasyModeWeights;
            for (int missing = (int)_owed - SpawnerUtils.EnemiesSpawnedCount; missing > 0; missing--)
                SpawnerUtils.SpawnEnemy(player.transform.position + Headings.ToDirection(luck.Range(0f, 360)) * Near, mix[Utils.PickRandomIndex([.. mix.Select(static entry => entry.Weight)])].EnemyId);
        }
        LevelInfo.Instance!.getAliveObjectsInArea(player.transform.position, float.MaxValue, HealthType.TYPE_HOSTILE, _enemies);
        foreach (var enemy in _enemies)
        {
            float worth = enemy.obj.Get<EliteEnemyHandler>() == null ? 1 : GiantIsWorth;
            if (_owed < worth)
                return;
            _owed -= worth;
            Kill(enemy.obj, player);
        }
        _owed = MathF.Min(_owed, GiantIsWorth); // nobody saves up shots
    }

    /// <summary>By gun or gear, and without the one that the pass wants to rest.</summary>
    private void Kill(SceneObject enemy, SceneObject player)
    {
        var game = GameData.Instance;
        var gear = game.getActiveSkills();
        int slot = luck.Range(0, gear.Length);
        bool isByGear = gear[slot] != EquipmentIds.NONE && luck.value < ByGear && _challenge != BPC_FINISH_MISSION_WITHOUT_USING_GEAR;
        if (isByGear)
            game.recordItemUsed(slot);
        else if (_challenge != BPC_FINISH_MISSION_WITHOUT_USING_WEAPON)
            game.recordShootFromGun();
        enemy.Get<HealthHandler>()!.getHit(Vector3.Zero, enemy.Get<HealthHandler>()!.getHealth(), DamageType.TYPE_DEFAULT, player, isByGear, isByGear ? EquipmentConfig.getSpecs(gear[slot])!.Skill!.Id : "",
            isByGear ? WeaponIds.NOT_SET : _challenge == BPC_FINISH_MISSION_WITHOUT_USING_WEAPON ? WeaponIds.SCRAP_SWORD : game.getActiveWeapon().id);
    }

    private void PickUp()
    {
        _pickups.Clear();
        Scenes.FindAll(_pickups);
        foreach (var item in _pickups)
            item.Pickup();
    }
}
