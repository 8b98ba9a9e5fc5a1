using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Progression;
using Grimsquad.Screens;
using static Grimsquad.Progression.EBattlePassChallengeTypes;

namespace Grimsquad.Devtools;

/// <summary>
/// Fights its way to the mission's objectives. It rates the eight directions that the keys allow, and shoots at enemies in sight.
/// </summary>
public sealed class AutomaticFighter(Talent talent = Talent.Able) : IFighter
{
    private const float Sight = 16, Range = 9.5f, PickupRadius = 22, Step = 1.6f, DangerRadius = 4.2f;

    /// <summary>Distances in metres when only the blade may be used: enemies have to come close.</summary>
    private const float BladeRange = 2.2f, BladeDangerRadius = 1.1f;

    private const float ThinkSeconds = 0.1f, Slowness = 4, AimError = 1.5f, StuckSeconds = 3, StraySeconds = 0.8f;

    /// <summary>Seconds in which a careless player runs in a circle, as live events have no arrow to follow.</summary>
    private const float LapSeconds = 12;

    /// <summary>Without a mouse: seconds from one burst to the next, and seconds that a burst lasts.</summary>
    private const float BurstBeat = 1.6f, BurstSeconds = 1.1f;

    // For beginners
    private const float BeginnerDangerRadius = 0.9f, PanicRadius = 2.6f, PanicSeconds = 3, CalmSeconds = 4;
    private const float RecallChance = 0.05f, BeginnerError = 2.1f;
    private const int PanicCrowd = 3;

    /// <summary>Danger inside a giant's warning ring, and the share of the ring that must be filled before a beginner reacts.</summary>
    private const float RingDanger = 3, BeginnerRingShare = 0.2f;

    private static readonly Key[] Keys = [Key.W, Key.D, Key.S, Key.A], GearKeys = [Key.Digit1, Key.Digit2, Key.Digit3, Key.Digit4];

    private readonly List<ObjectInfo> _enemies = [];
    private readonly List<Vector3> _path = [];
    private readonly List<CollectHandler> _pickups = [];
    private readonly Generator _random = new(1);
    private float _nextThought, _nextAim, _nextCheck, _straysUntil, _calmUntil;
    private Vector3 _lastPlace, _aimError;
    private int _way = -1;

    /// <summary>Whether it stands still and strikes.</summary>
    private bool _isRooted;
    private Vector3 _targetPlace;
    private SceneObject? _player;
    private GameplayTutorialManager? _lessons;
    private Key _pressed;
    private EBattlePassChallengeTypes? _challenge;

    private bool isClumsy => talent is not (Talent.Able or Talent.Keys or Talent.Rooted or Talent.Blade);
    private bool isCareless => talent == Talent.Careless || isStill;
    private bool isStill => talent is Talent.Still or Talent.StillWithBlade;
    private bool isBeginner => talent == Talent.Beginner;

    public void Rest()
    {
        Press(-1);
        Input.Set(PointerButton.Left, false);
        Input.Set(Key.Space, false);
        foreach (var key in GearKeys)
            Input.Set(key, false);
    }

    public void Act(SceneObject player)
    {
        if (player != _player)
            Begin(player);
        if (FollowLesson())
            return;
        LevelInfo.Instance!.getAliveObjectsInArea(player.transform.position, Sight, HealthType.TYPE_HOSTILE, _enemies);
        if (talent == Talent.Rooted)
            _isRooted = !IsGathering(player) && IsMakingStand(player.transform.position);
        bool isStriking = _isRooted || talent == Talent.StillWithBlade;
        DrawBlade(isStriking || isWithoutGun);
        if (isStriking || isCareless || talent == Talent.Keys)
            Input.Set(Key.Space, isStriking || isCareless || Time.now % BurstBeat < BurstSeconds && !IsGathering(player));
        else
            Shoot(player);
        bool isThinking = Time.now >= _nextThought;
        UseGear(player.Get<HealthHandler>()!, mayUse: !isBeginner || isThinking && _random.value < RecallChance);
        bool isStaying = isStill || _isRooted
            || talent == Talent.Rooted
                && (Fight.throng.giant != null || Events.LiveEventModeController.Instance?.mode is Events.HordeLiveEvent);
        if (isStaying)
            Press(-1);
        if (!isThinking || isStaying)
            return;
        _nextThought = Time.now + ThinkSeconds * (isClumsy ? Slowness : 1);
        if (isBeginner && Time.now >= _calmUntil && CountWithin(player.transform.position, PanicRadius) >= PanicCrowd)
        {
            // Panic: stand still, or run in a random direction.
            (_straysUntil, _calmUntil, _nextAim) =
                (Time.now + PanicSeconds, Time.now + PanicSeconds + CalmSeconds, Time.now + PanicSeconds);
            _way = _random.Range(-8, 8);
        }
        Press(Time.now < _straysUntil ? Math.Max(_way, -1) : ChooseWay(ToWalkable(player.transform.position)));
    }

    /// <summary>
    /// Starts with a new player object. The pass's challenge may forbid gun or gear. All times are reset, as the
    /// game's clock may have started again.
    /// </summary>
    private void Begin(SceneObject player)
    {
        (_player, _lessons, _challenge) =
            (player, Scenes.Find<GameplayTutorialManager>(), BattlePassManager.GetCurrentChallenge()?.Challenge);
        (_nextThought, _nextAim, _nextCheck, _straysUntil, _calmUntil) = (0, 0, 0, 0, 0);
    }

    /// <summary>While a lesson waits for a key, presses that key and nothing else.</summary>
    private bool FollowLesson()
    {
        var asked = _lessons.IsAlive() ? _lessons.askedKey : Key.None;
        if (_pressed != Key.None)
            Input.Set(_pressed, false);
        _pressed = _pressed == Key.None ? asked : Key.None;
        if (_pressed != Key.None)
            Input.Set(_pressed, true);
        return asked != Key.None;
    }

    private bool isWithoutGun => talent == Talent.Blade || _challenge == BPC_FINISH_MISSION_WITHOUT_USING_WEAPON;

    /// <summary>The nearest walkable point, as a blow may have thrown the player off the walkable ground.</summary>
    private static Vector3 ToWalkable(Vector3 place) => Navigation.TryNearest(place, Step, out var ground) ? ground : place;

    /// <summary>Whether it lets a horde come that has to be gathered. It does so as long as its health lasts.</summary>
    private static bool IsGathering(SceneObject player) =>
        MissionController.Instance?.GetCurrentObjective() is GatherHorde && player.Get<HealthHandler>()!.getHealthPercentage() > 0.5f;

    /// <summary>Whether it stands on ground that has to be held, or hasn't yet struck down all of a crowd.</summary>
    private bool IsMakingStand(Vector3 place) => CountWithin(place, PanicRadius) >= (_isRooted ? 1 : PanicCrowd)
        || MissionController.Instance?.GetCurrentObjective()?.underWay is AreaObjective area && Stays(area);

    /// <summary>Takes the blade or the gun into the hand.</summary>
    private static void DrawBlade(bool isWanted) =>
        Input.Set(Key.Q, isWanted != WeaponSwitchHandler.IsMeleeWeaponEquiped() && !Input.IsDown(Key.Q));

    private void Shoot(SceneObject player)
    {
        var place = ToWalkable(player.transform.position);
        ObjectInfo? target = null;
        float nearest = isWithoutGun ? BladeRange : Range;
        foreach (var enemy in _enemies)
        {
            float distance = Vector3.Distance(enemy.obj.transform.position, place);
            if (distance < nearest && !Navigation.Raycast(place, enemy.obj.transform.position, out _))
                (target, nearest) = (enemy, distance);
        }
        if (IsGathering(player))
            target = null;
        Input.Set(PointerButton.Left, target != null);
        if (target == null || Camera.main is not { } eye)
            return;
        if (isClumsy && Time.now >= _nextAim)
        {
            var beside = _random.insideDisc * (isBeginner ? BeginnerError : AimError);
            (_aimError, _nextAim) = (new Vector3(beside.X, 0, beside.Y), Time.now + ThinkSeconds * Slowness);
            _targetPlace = target.obj.transform.position;
        }
        var seen = eye.WorldToScreen((isBeginner ? _targetPlace : target.obj.transform.position) + _aimError + Vector3.UnitY);
        Input.MovePointer(new Vector2(seen.X, seen.Y));
    }

    /// <summary>Presses one gear key at a time, and releases it in the next frame.</summary>
    private void UseGear(HealthHandler health, bool mayUse)
    {
        foreach (var key in GearKeys)
            Input.Set(key, false);
        if (!mayUse || _challenge == BPC_FINISH_MISSION_WITHOUT_USING_GEAR)
            return;
        foreach (var slot in LevelController.Instance!.gear.all)
        {
            if (!slot.sceneObject.activeSelf || slot.isInCooldown() || !IsWorth(slot.id, health))
                continue;
            Input.Set(GearKeys[slot.skillIndex], true);
            return;
        }
    }

    private bool IsWorth(EquipmentIds gear, HealthHandler health) => isCareless || gear switch
    {
        EquipmentIds.HEALTH_PACK => health.getHealthPercentage() < 0.6f,
        EquipmentIds.STIMPACK => health.getHealthPercentage() < 0.4f && _enemies.Count > 2,
        EquipmentIds.GRENADE => CountWithin(health.transform.position, 8) > 2,
        _ => CountWithin(health.transform.position, 10) > 4,
    };

    private int CountWithin(Vector3 place, float distance)
    {
        int count = 0;
        foreach (var enemy in _enemies)
            count += Vector3.DistanceSquared(enemy.obj.transform.position, place) < distance * distance ? 1 : 0;
        return count;
    }

    /// <summary>Whether the task is to stay within its circle, even if that moves.</summary>
    private static bool Stays(Objective task) => !task.ShouldShowIndicator && task is not BringItemsToHeliArea { isUnloading: false };

    private int ChooseWay(Vector3 place)
    {
        var objective = MissionController.Instance?.GetCurrentObjective()?.underWay;
        float radius = objective?.GetIndicatorRange() ?? 0;
        bool stays = objective is Escort or Convoy || radius > 0 && Stays(objective!);
        var goal = objective is null or { CanSpawnAnywhere: true, ShouldShowIndicator: false } ? place
            : stays ? objective.transform.position : objective.GetIndicatorDestinationPosition();
        if (objective is Events.LiveEventMode && FindPickup(place) is { } pickup)
            goal = pickup;
        bool isThere = Vector3.Distance(goal, place)
            < (stays ? radius * 0.8f : objective is KillEliteEnemy or DestroySwarm or KillAllEnemiesToActivate ? Range * 0.8f : 0.5f);
        var next = isThere ? place : NextCorner(place, goal);
        bool isCircling = isCareless && isThere && objective is Events.LiveEventMode;
        if ((isCircling || !isThere) && IsStuck(place))
            return _random.Range(0, 8);
        if (isCircling)
            return (int)(Time.now / LapSeconds * 8) % 8;

        int best = -1;
        bool isBlocked = true;
        float bestScore = Danger(place) + (isThere ? 0 : 0.3f);
        for (int way = 0; way < 8; way++)
        {
            var direction = Headings.ToDirection(way * 45 + 45);
            var end = place + direction * Step;
            if (Navigation.Raycast(place, end, out _))
                continue;
            isBlocked = false;
            float score = Danger(end);
            if (!isThere)
                score -= 0.6f * Vector3.Dot(direction, Vector3.Normalize((next - place) with { Y = 0 }));
            else if (stays && Vector3.Distance(end, goal) > radius * 0.85f)
                score += 1;
            if (score < bestScore - 0.02f)
                (best, bestScore) = (way, score);
        }
        // Every direction is blocked: a blow may have thrown the player into a nook without a path. Random steps find the gap.
        return isBlocked ? _random.Range(0, 8) : best;
    }

    /// <summary>The nearest item to pick up in a live event.</summary>
    private Vector3? FindPickup(Vector3 place)
    {
        Scenes.FindAll(_pickups);
        Vector3? nearest = null;
        foreach (var item in _pickups)
        {
            if (!item.isCollected && Vector3.Distance(item.transform.position, place)
                < (nearest is { } known ? Vector3.Distance(known, place) : PickupRadius))
                nearest = item.transform.position;
        }
        return nearest;
    }

    /// <summary>How dangerous a place is. The value rises steeply with enemies within arm's reach.</summary>
    private float Danger(Vector3 place)
    {
        if (isCareless)
            return 0;
        float danger = 0, wary = isWithoutGun ? BladeDangerRadius : isBeginner ? BeginnerDangerRadius : DangerRadius;
        foreach (var enemy in _enemies)
        {
            float room = Vector3.Distance(enemy.obj.transform.position, place) - enemy.colliderRadius;
            if (room < wary)
                danger += (wary - room) * (wary - room) / (wary * wary) * 2;
        }
        foreach (var giant in Fury.all)
        {
            if (giant.leap.warned > (isBeginner ? BeginnerRingShare : 0))
                danger += RingDanger * giant.leap.DepthOf(place);
            if (!isBeginner)
                danger += RingDanger * (giant.first == giant.leap ? giant.second : giant.first).DepthOf(place);
        }
        return danger;
    }

    private Vector3 NextCorner(Vector3 place, Vector3 goal)
    {
        Navigation.FindPath(place, Navigation.TryNearest(goal, 5, out var ground) ? ground : goal, _path);
        foreach (var corner in _path)
        {
            if (Vector3.DistanceSquared(corner, place) > 0.5f)
                return corner;
        }
        return goal;
    }

    /// <summary>Checks every few seconds whether the player has moved. If not, a random direction is kept for a moment.</summary>
    private bool IsStuck(Vector3 place)
    {
        if (Time.now < _nextCheck)
            return false;
        bool isStuck = _nextCheck > 0 && Vector3.Distance(place, _lastPlace) < 1;
        (_lastPlace, _nextCheck) = (place, Time.now + StuckSeconds);
        if (isStuck)
            _straysUntil = Time.now + StraySeconds;
        return isStuck;
    }

    /// <summary>
    /// Holds the keys for a direction: 0 is up on the screen, each step is an eighth of a turn clockwise, and -1 stands still.
    /// </summary>
    private void Press(int way)
    {
        _way = way;
        for (int i = 0; i < Keys.Length; i++)
        {
            int eighths = Math.Abs((way - 2 * i + 12) % 8 - 4);
            Input.Set(Keys[i], way >= 0 && eighths < 2);
        }
    }
}
