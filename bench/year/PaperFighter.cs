using Grimsquad.Combat;
using Grimsquad.Devtools;
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Progression;
using static Grimsquad.Progression.EBattlePassChallengeTypes;

namespace Grimsquad.Bench;

/// <summary>
/// Fights on bare ground at high speed. It kills as many enemies as players did in the same time, then wins or loses. All rewards, from
/// drops to stars, are left to the game.
/// </summary>
internal sealed class PaperFighter(Habits habits, Generator luck) : IFighter
{
    /// <summary>Time scales. Events run slower, as each wave has to appear.</summary>
    private const float CampaignTimeScale = 10, EventTimeScale = 2;

    private const float CoarseStep = 0.1f, FineStep = 0.02f;
    private const float LeastSeconds = 85, MostSeconds = 175, KillsPerGiant = 7, SpawnDistance = 14;

    /// <summary>
    /// Growth of the kill rate in live events, and the rank at which it is complete. Cards improve faster than waves grow.
    /// </summary>
    private const float Growth = 0.3f, GrownAt = 40;

    /// <summary>Chance to survive a live event.</summary>
    private const float StandingChance = 0.75f;

    /// <summary>Share of all kills made with gear. Kills by squad-mates count as the leader's.</summary>
    private const float GearShare = 0.25f;

    private readonly List<ObjectInfo> _enemies = [];
    private readonly List<CollectHandler> _pickups = [];
    private readonly List<CampaignDropBox> _boxes = [];
    private SceneObject? _player;
    private EBattlePassChallengeTypes? _challenge;
    private float _endsAt, _dueKills;
    private bool _isWon, _isOver;

    private static GameData game => GameData.Instance;

    private static bool isOfCampaign => game.run.kind.endsByObjectives;

    public void Act(SceneObject player)
    {
        if (player != _player)
            Begin(player);
        (Time.scale, Time.physicsStep) = (isOfCampaign ? CampaignTimeScale : EventTimeScale, CoarseStep);
        _dueKills += (isOfCampaign ? habits.killsPerSecond
            : habits.eventKillsPerSecond * (1 + Growth * Math.Min(1, game.Player.level / GrownAt))) * Time.delta;
        KillEnemies(player);
        PickUp();
        if (Time.now < _endsAt || _isOver)
            return;
        _isOver = true;
        if (!_isWon)
        {
            player.Get<HealthHandler>()!.SetGodMode(false, nameof(PaperFighter));
            player.Get<HealthHandler>()!.getHit(new Hit(player.Get<HealthHandler>()!.getHealth()));
        }
        else if (isOfCampaign)
            LevelController.Instance!.completeMission();
    }

    public void Rest() => (Time.scale, Time.physicsStep) = (Time.scale > 1 ? 1 : Time.scale, FineStep);

    private void Begin(SceneObject player)
    {
        (_player, _isOver, _dueKills) = (player, false, 0);
        _challenge = BattlePassManager.GetCurrentChallenge()?.Challenge;
        _isWon = luck.value < (isOfCampaign ? habits.winChance : StandingChance);
        _endsAt = Time.now + luck.Range(LeastSeconds, MostSeconds);
        var health = player.Get<HealthHandler>()!;
        if (luck.value > habits.careChance)
            health.getHit(new Hit(health.getHealth() * 0.8f));
        health.SetGodMode(true, nameof(PaperFighter));
        Scenes.FindAll(_boxes);
        foreach (var box in _boxes)
        {
            if (luck.value < habits.boxChance)
                box.transform.position = player.transform.position + Vector3.UnitX;
        }
    }

    private void KillEnemies(SceneObject player)
    {
        if (isOfCampaign)
        {
            var mix = game.run.mission.EasyModeWeights;
            for (int missing = (int)_dueKills - SpawnerUtils.EnemiesSpawnedCount; missing > 0; missing--)
                SpawnerUtils.SpawnEnemy(player.transform.position + Headings.ToDirection(luck.Range(0f, 360)) * SpawnDistance,
                    mix[Utils.PickRandomIndex([.. mix.Select(static entry => entry.Weight)])].EnemyId);
        }
        LevelInfo.Instance!.getAliveObjectsInArea(player.transform.position, float.MaxValue, HealthType.TYPE_HOSTILE, _enemies);
        foreach (var enemy in _enemies)
        {
            float worth = enemy.obj.Get<EliteEnemyHandler>() == null ? 1 : KillsPerGiant;
            if (_dueKills < worth)
                return;
            _dueKills -= worth;
            Kill(enemy.obj, player);
        }
        _dueKills = MathF.Min(_dueKills, KillsPerGiant); // kills can't be saved up
    }

    /// <summary>Kills with gun or gear, unless the pass's challenge forbids it.</summary>
    private void Kill(SceneObject enemy, SceneObject player)
    {
        var gear = game.Player.equippedActiveSkills;
        int slot = luck.Range(0, gear.Length);
        bool isByGear = gear[slot] != EquipmentIds.NONE && luck.value < GearShare && _challenge != BPC_FINISH_MISSION_WITHOUT_USING_GEAR;
        if (isByGear)
            game.recordItemUsed(slot);
        else if (_challenge != BPC_FINISH_MISSION_WITHOUT_USING_WEAPON)
            game.recordShootFromGun();
        var health = enemy.Get<HealthHandler>()!;
        var hit = new Hit(health.getHealth()) { from = player, isDeadly = true };
        var weapon = _challenge == BPC_FINISH_MISSION_WITHOUT_USING_WEAPON ? WeaponIds.SCRAP_SWORD : game.getActiveWeapon().id;
        health.getHit(isByGear ? hit with { isFromGear = true, source = EquipmentConfig.getSpecs(gear[slot])!.Skill!.Id }
            : hit with { weapon = weapon });
    }

    private void PickUp()
    {
        Scenes.FindAll(_pickups);
        foreach (var item in _pickups)
            item.Pickup();
    }
}
