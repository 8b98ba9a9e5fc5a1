using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Progression;
using Grimsquad.Screens;
using static Grimsquad.Progression.EBattlePassChallengeTypes;

namespace Grimsquad.Devtools;

/// <summary>How well a program plays.</summary>
public enum Talent
{
    Able,

    /// <summary>Thinks four times slower, and aims up to a metre and a half beside.</summary>
    Clumsy,

    /// <summary>Besides, he shoots at where somebody was, sees danger late, loses his head among several, and seldom thinks of his gear.</summary>
    Beginner,

    /// <summary>Holds Space and lets the gun find its targets, goes where the arrow points, throws gear as soon as it has some, and never looks.</summary>
    Careless,

    /// <summary>Has no mouse: it fires short bursts by Space, and leaves the aim to the gun. All else it does as well as it can.</summary>
    Keys,
}

/// <summary>Fights its way to the mission's objectives. It weighs the eight ways that the keys allow, and shoots at whom it can see.</summary>
internal sealed class AutomaticFighter(Talent talent = Talent.Able) : IFighter
{
    private const float Sight = 16, Range = 9.5f, Fetch = 22, Step = 1.6f, Wary = 4.2f;

    /// <summary>With the blade alone he has to let them come.</summary>
    private const float BladeRange = 2.2f, BladeWary = 1.1f;

    private const float ThinkPause = 0.1f, Slowness = 4, AimError = 1.5f, PatienceSeconds = 3, StraySeconds = 0.8f;

    /// <summary>Without a mouse it fires so long, and then waits until the beat is over.</summary>
    private const float BurstBeat = 1.6f, BurstSeconds = 1.1f;

    // A beginner's
    private const float LateWary = 0.9f, PanicRoom = 2.6f, PanicSeconds = 3, CalmSeconds = 4, RecallChance = 0.05f, BeginnerError = 2.1f;
    private const int PanicCrowd = 3;

    /// <summary>A giant's ring drives anybody out who sees it; a beginner does when half of it is full.</summary>
    private const float RingDanger = 3, LateRing = 0.5f;

    private static readonly Key[] Keys = [Key.W, Key.D, Key.S, Key.A], GearKeys = [Key.Digit1, Key.Digit2, Key.Digit3, Key.Digit4];

    private readonly List<ObjectInfo> _enemies = [];
    private readonly List<Vector3> _path = [];
    private readonly List<CollectHandler> _pickups = [];
    private readonly Generator _whims = new(1);
    private float _nextThought, _nextAim, _nextCheck, _straysUntil, _calmUntil;
    private Vector3 _lastPlace, _aimError;
    private int _way = -1;
    private Vector3 _targetPlace;
    private SceneObject? _player;
    private GameplayTutorialManager? _lessons;
    private Key _pressed;
    private EBattlePassChallengeTypes? _challenge;

    private bool isClumsy => talent is not (Talent.Able or Talent.Keys);
    private bool isCareless => talent == Talent.Careless;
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
        if (ObeyLesson())
            return;
        LevelInfo.Instance!.getAliveObjectsInArea(player.transform.position, Sight, HealthType.TYPE_HOSTILE, _enemies);
        if (isCareless || talent == Talent.Keys)
            HoldSpace(isCareless || Time.now % BurstBeat < BurstSeconds);
        else
            Shoot(player);
        bool isThinking = Time.now >= _nextThought;
        UseGear(player.Get<HealthHandler>()!, hasIdea: !isBeginner || isThinking && _whims.value < RecallChance);
        if (!isThinking)
            return;
        _nextThought = Time.now + ThinkPause * (isClumsy ? Slowness : 1);
        if (isBeginner && Time.now >= _calmUntil && CountWithin(player.transform.position, PanicRoom) >= PanicCrowd)
        {
            // He stands still, or runs anywhere.
            (_straysUntil, _calmUntil, _nextAim) = (Time.now + PanicSeconds, Time.now + PanicSeconds + CalmSeconds, Time.now + PanicSeconds);
            _way = _whims.Range(-8, 8);
        }
        Press(Time.now < _straysUntil ? Math.Max(_way, -1) : ChooseWay(OnTheWay(player.transform.position)));
    }

    /// <summary>
    /// He remembers what the pass asks for, and leaves the gun or the gear alone if that is it. What he meant to do by the clock is forgotten:
    /// the game may have been started anew, and its clock with it.
    /// </summary>
    private void Begin(SceneObject player)
    {
        (_player, _lessons, _challenge) = (player, Scenes.Find<GameplayTutorialManager>(), BattlePassManager.GetCurrentChallenge()?.Challenge);
        (_nextThought, _nextAim, _nextCheck, _straysUntil, _calmUntil) = (0, 0, 0, 0, 0);
    }

    /// <summary>Where a lesson waits for a key, it presses that and nothing else.</summary>
    private bool ObeyLesson()
    {
        var asked = _lessons.IsAlive() ? _lessons.askedKey : Key.None;
        if (_pressed != Key.None)
            Input.Set(_pressed, false);
        _pressed = _pressed == Key.None ? asked : Key.None;
        if (_pressed != Key.None)
            Input.Set(_pressed, true);
        return asked != Key.None;
    }

    private bool isWithoutGun => _challenge == BPC_FINISH_MISSION_WITHOUT_USING_WEAPON;

    /// <summary>A blow may have thrown him between things where no path leads.</summary>
    private static Vector3 OnTheWay(Vector3 place) => Navigation.TryNearest(place, Step, out var ground) ? ground : place;

    /// <summary>Only a new press leaves the aim to the gun, once the mouse has moved.</summary>
    private static void HoldSpace(bool isHeld) => Input.Set(Key.Space, isHeld && (TargetAimJoystickHandler.Instance is { isMouseIdle: true } || !Input.IsDown(Key.Space)));

    private void Shoot(SceneObject player)
    {
        var place = OnTheWay(player.transform.position);
        ObjectInfo? target = null;
        float nearest = isWithoutGun ? BladeRange : Range;
        Input.Set(Key.Q, isWithoutGun && !WeaponSwitchHandler.IsMeleeWeaponEquiped() && !Input.IsDown(Key.Q));
        foreach (var enemy in _enemies)
        {
            float distance = Vector3.Distance(enemy.obj.transform.position, place);
            if (distance < nearest && !Navigation.Raycast(place, enemy.obj.transform.position, out _))
                (target, nearest) = (enemy, distance);
        }
        // Who is to gather a horde lets it come, as long as he can bear it.
        if (MissionController.Instance?.getCurrentObjective() is GatherHorde && player.Get<HealthHandler>()!.getHealthPercentage() > 0.5f)
            target = null;
        Input.Set(PointerButton.Left, target != null);
        if (target == null || Camera.main is not { } eye)
            return;
        if (isClumsy && Time.now >= _nextAim)
        {
            var beside = _whims.insideDisc * (isBeginner ? BeginnerError : AimError);
            (_aimError, _nextAim) = (new Vector3(beside.X, 0, beside.Y), Time.now + ThinkPause * Slowness);
            _targetPlace = target.obj.transform.position;
        }
        var seen = eye.WorldToScreen((isBeginner ? _targetPlace : target.obj.transform.position) + _aimError + Vector3.UnitY);
        Input.MovePointer(new Vector2(seen.X, seen.Y));
    }

    /// <summary>Presses one key at a time, and lets go of it in the next frame.</summary>
    private void UseGear(HealthHandler health, bool hasIdea)
    {
        foreach (var key in GearKeys)
            Input.Set(key, false);
        if (!hasIdea || _challenge == BPC_FINISH_MISSION_WITHOUT_USING_GEAR)
            return;
        foreach (var slot in LevelController.Instance!.GetPlayerSkillSlots())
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

    private int ChooseWay(Vector3 place)
    {
        var objective = MissionController.Instance?.getCurrentObjective()?.underWay;
        float radius = objective?.GetIndicatorRange() ?? 0;
        bool stays = objective is Escort || radius > 0 && !objective!.ShouldShowIndicator && objective is not BringItemsToHeliArea { isUnloading: false }; // within the circle, wherever that goes
        var goal = objective is null or { CanSpawnAnywhere: true, ShouldShowIndicator: false } ? place
            : stays ? objective.transform.position : objective.GetIndicatorDestinationPosition();
        if (objective is Events.LiveEventMode && FindPickup(place) is { } pickup)
            goal = pickup;
        bool isThere = Vector3.Distance(goal, place) < (stays ? radius * 0.8f : objective is KillEliteEnemy or DestroySwarm or KillAllEnemiesToActivate ? Range * 0.8f : 0.5f);
        var next = isThere ? place : NextCorner(place, goal);
        if (!isThere && IsStuck(place))
            return _whims.Range(0, 8);

        int best = -1;
        bool isPenned = true;
        float bestScore = Danger(place) + (isThere ? 0 : 0.3f);
        for (int way = 0; way < 8; way++)
        {
            var direction = Headings.ToDirection(way * 45 + 45);
            var end = place + direction * Step;
            if (Navigation.Raycast(place, end, out _))
                continue;
            isPenned = false;
            float score = Danger(end);
            if (!isThere)
                score -= 0.6f * Vector3.Dot(direction, Vector3.Normalize((next - place) with { Y = 0 }));
            else if (stays && Vector3.Distance(end, goal) > radius * 0.85f)
                score += 1;
            if (score < bestScore - 0.02f)
                (best, bestScore) = (way, score);
        }
        // A blow may have thrown him into a nook that no path leads out of; his body finds the gap by which it came.
        return isPenned ? _whims.Range(0, 8) : best;
    }

    /// <summary>What lies nearby in a live event.</summary>
    private Vector3? FindPickup(Vector3 place)
    {
        Scenes.FindAll(_pickups);
        Vector3? nearest = null;
        foreach (var item in _pickups)
        {
            if (!item.isCollected && Vector3.Distance(item.transform.position, place) < (nearest is { } known ? Vector3.Distance(known, place) : Fetch))
                nearest = item.transform.position;
        }
        return nearest;
    }

    /// <summary>Grows fast with whoever is within an arm's reach.</summary>
    private float Danger(Vector3 place)
    {
        if (isCareless)
            return 0;
        float danger = 0, wary = isWithoutGun ? BladeWary : isBeginner ? LateWary : Wary;
        foreach (var enemy in _enemies)
        {
            float room = Vector3.Distance(enemy.obj.transform.position, place) - enemy.colliderRadius;
            if (room < wary)
                danger += (wary - room) * (wary - room) / (wary * wary) * 2;
        }
        foreach (var giant in Fury.all)
            danger += giant.leap.warned > (isBeginner ? LateRing : 0) ? RingDanger * giant.leap.DepthOf(place) : 0;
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

    /// <summary>Whoever gets nowhere strays for a moment.</summary>
    private bool IsStuck(Vector3 place)
    {
        if (Time.now < _nextCheck)
            return false;
        bool isStuck = _nextCheck > 0 && Vector3.Distance(place, _lastPlace) < 1;
        (_lastPlace, _nextCheck) = (place, Time.now + PatienceSeconds);
        if (isStuck)
            _straysUntil = Time.now + StraySeconds;
        return isStuck;
    }

    /// <summary>Up on the screen is 0, and each eighth of a turn one more; -1 is to stand.</summary>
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
