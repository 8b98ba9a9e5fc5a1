using Grimsquad.Combat;
using static Grimsquad.Missions.GhostMovementHandler.AIAction;

namespace Grimsquad.Missions;

/// <summary>
/// Decides what a squad-mate does. He stays near his leader, fights nearby enemies, helps to hold areas, and retreats when there are too
/// many enemies.
/// </summary>
internal sealed class MateMind(GhostMovementHandler mate, MateLeader player, MateSteps steps)
{
    private const float NearSquared = 2, FarFactor = 1.5f, HurtShare = 0.33f, Sight = 17.5f, SearchPause = 0.25f, SightPause = 0.5f;

    /// <summary>Seconds for which he stands and fights after he was stuck, because enemies may hold him.</summary>
    private const float BreakFreeSeconds = 2;

    /// <summary>He helps his leader if enemies are within LeaderRange metres of him, unless he is HelpRange metres away.</summary>
    private const float HelpRange = 25, LeaderRange = 7.5f;

    /// <summary>He begins an objective if no enemy is within FightRange metres, and leaves it when two are within BusyRange.</summary>
    private const float FightRange = 10, BusyRange = 9;

    /// <summary>Metres that he goes to look around.</summary>
    private const float ReconLeast = 6, ReconMost = 9;

    /// <summary>The whole angle in degrees behind him within which he retreats.</summary>
    private const float RetreatAngle = 60;

    /// <summary>Seconds for which he looks for no other target after he has lost one from sight.</summary>
    private const float BlindSeconds = 3;

    /// <summary>Two enemies this near make him step back.</summary>
    private const float StepBackDistance = 6;

    public readonly MateDuty duty = new(mate.transform);

    /// <summary>Null if he may not use any.</summary>
    public MateGear? gear;

    /// <summary>An enemy whom he follows everywhere.</summary>
    public SceneObject? goalAttackTarget;

    private readonly float _minDistance = Chance.Range(4f, 6f), _maxDistance = Chance.Range(7f, 11f);
    private readonly PlayerShootingHandler _gun = mate.Get<PlayerShootingHandler>()!;
    private readonly HealthHandler _healthHandler = mate.Get<HealthHandler>()!;

    private GhostMovementHandler.AIAction _currentAction = AI_ACTION_STAND;
    private float _distanceToLeader;

    /// <summary>Until when he stands, breaks free from enemies that hold him, and looks for no target.</summary>
    private float _standsUntil = Time.now + Chance.Range(1f, 1.5f), _breaksFreeUntil, _noTargetUntil;

    /// <summary>When he may retreat again because he is hurt, or only step back from enemies.</summary>
    private float _nextRetreat, _nextStepBack;

    /// <summary>When he next considers helping his leader, looks around, searches for a target, and checks that he sees it.</summary>
    private float _nextThought, _nextLookAround, _nextSearch, _nextSightCheck;

    /// <summary>Where he goes while he scouts or retreats.</summary>
    private Vector3 _goal;

    private static bool isLuring => LevelController.Instance?.briefing.isBait != null;

    private bool isHeld => Time.now <= _breaksFreeUntil;
    private bool isAttacking => _currentAction == AI_ACTION_ATTACK;

    public bool wantsToFire => isAttacking && Fight.Instance?.briefing.Spares(_gun.getTarget()) != true;

    /// <summary>Returns where he goes now; null to stand still.</summary>
    public Vector3? Decide()
    {
        _distanceToLeader = DistanceToLeader(mate.transform.position);
        ChooseAction();
        gear?.Use(isFighting: isAttacking && !isLuring);
        return Act();
    }

    private float DistanceToLeader(Vector3 place) => Vector3.Distance(place, player.position);

    /// <summary>Decides whether he fights, retreats or follows his leader. Otherwise he goes on with what he does.</summary>
    private void ChooseAction()
    {
        if (steps.IsStuck() && _currentAction is not (AI_ACTION_STAND or AI_ACTION_ATTACK))
        {
            EndAction();
            if (!mate.hasReachedTarget())
                _breaksFreeUntil = Time.now + BreakFreeSeconds;
        }
        if (goalAttackTarget != null && Pursue(goalAttackTarget))
            return;
        bool followsLeader = !duty.goalObjective.IsAlive() && !isHeld;
        if (followsLeader && _distanceToLeader >= FarFactor * _maxDistance)
        {
            _gun.setTarget(null);
            ReturnToLeader();
            return;
        }
        if (_currentAction == AI_ACTION_RETREAT)
            return;
        LookForTarget();
        if (_gun.getTarget() != null)
            Attack();
        if (isAttacking && !isHeld && _healthHandler.getHealthPercentage() < HurtShare && Time.now > _nextRetreat)
        {
            _nextRetreat = Time.now + 3;
            StepBack(10, 10);
            return;
        }
        if (followsLeader && _distanceToLeader >= _maxDistance
            && _currentAction is not (AI_ACTION_STAND or AI_ACTION_RECON or AI_ACTION_DO_OBJECTIVE))
            ReturnToLeader();
    }

    private void LookForTarget()
    {
        if (_gun.getTarget() != null || Time.now < _nextSearch)
            return;
        _nextSearch = Time.now + SearchPause;
        if (Time.now > _noTargetUntil)
            _gun.setClosestTarget();
    }

    /// <summary>Attacks the gun's target if he sees it.</summary>
    private void Attack()
    {
        if (Time.now <= _noTargetUntil || !_gun.isInAttackRange())
        {
            _gun.setTarget(null);
            return;
        }
        if (Time.now > _nextSightCheck)
        {
            _nextSightCheck = Time.now + SightPause;
            if (Navigation.Raycast(mate.transform.position, _gun.getTarget()!.transform.position, out _))
            {
                bool hasLostSight = isAttacking;
                if (hasLostSight)
                    EndAction();
                _noTargetUntil = Time.now + (hasLostSight ? BlindSeconds : SightPause);
                _gun.setTarget(null);
                return;
            }
        }
        _currentAction = AI_ACTION_ATTACK;
    }

    /// <returns>False if the target is dead or gone.</returns>
    private bool Pursue(SceneObject prey)
    {
        if (!prey.IsAlive() || !prey.activeInHierarchy || prey.Get<HealthHandler>()?.isDead() == true)
        {
            goalAttackTarget = null;
            return false;
        }
        if (_gun.getTarget() != prey)
            _gun.setTarget(prey);
        if (_gun.isInAttackRange() && Time.now > _noTargetUntil)
            Attack();
        else
            LookAround(prey.transform.position);
        return true;
    }

    /// <summary>Returns where his action leads him, and ends it when it is done.</summary>
    private Vector3? Act()
    {
        switch (_currentAction)
        {
            case AI_ACTION_IDLE:
                ChooseTask();
                return null;
            case AI_ACTION_STAND:
                if (Time.now > _standsUntil)
                    EndAction();
                return null;
            case AI_ACTION_ATTACK:
                if (_gun.getTarget() == null)
                {
                    EndAction();
                }
                else if (!isHeld && Time.now > _nextStepBack && mate.getEnemyCountInArea(StepBackDistance) > 1)
                {
                    _nextStepBack = Time.now + Chance.Range(0.5f, 2f);
                    StepBack(4, 5.5f);
                }
                return null;
            case AI_ACTION_MOVE_TOWARDS_PLAYER:
                if (player.isDead)
                    EndAction();
                else if (_distanceToLeader > _minDistance)
                    return player.position;
                else
                    Stand(0.25f, 0.75f);
                return null;
            case AI_ACTION_RETREAT or AI_ACTION_RECON:
                if (Vector3.DistanceSquared(_goal with { Y = 0 }, mate.transform.position with { Y = 0 }) >= NearSquared)
                    return _goal;
                if (_currentAction == AI_ACTION_RETREAT)
                    EndAction();
                else
                    Stand(0.5f, 1.5f);
                return null;
            default:
                if (!duty.isOver && mate.getEnemyCountInArea(BusyRange) <= 1)
                    return duty.FindNextPlace();
                EndAction();
                return null;
        }
    }

    /// <summary>Chooses between helping his leader, doing an objective, fighting and looking around.</summary>
    private void ChooseTask()
    {
        if (Time.now >= _nextThought && _distanceToLeader < HelpRange)
        {
            _nextThought = Time.now + 3;
            int enemies = mate.getEnemyCountInArea(player.position, LeaderRange);
            if (enemies > 0 && Chance.Range(0f, 1f) <= GetConcern(enemies))
            {
                ReturnToLeader();
                return;
            }
        }
        bool hasFight = Time.now > _noTargetUntil && mate.getEnemyCountInArea(FightRange) > 0;
        if (!hasFight && duty.TakeObjective(player.position, _minDistance))
        {
            _currentAction = AI_ACTION_DO_OBJECTIVE;
        }
        else if (!DefendLeader(Sight) && Time.now > _nextLookAround)
        {
            _nextLookAround = Time.now + Chance.Range(2f, 4f);
            var place = steps.FindPlace(180, ReconLeast, ReconMost);
            if (DistanceToLeader(place) <= _maxDistance)
                LookAround(place);
            else
                ReturnToLeader();
        }
    }

    /// <summary>Returns how likely he goes to help his leader.</summary>
    /// <param name="enemies">Their number around the leader.</param>
    private float GetConcern(int enemies)
    {
        float need = 1 - MathF.Sqrt(player.healthShare), fear = 1 - MathF.Sqrt(_healthHandler.getHealthPercentage());
        return MathF.Min(0.9f, MathF.Min((enemies - 1) / 5f, 0.6f) + need - 0.5f * fear);
    }

    /// <summary>Goes for the nearest enemy near his leader.</summary>
    private bool DefendLeader(float maxTargetDistance)
    {
        if (isLuring)
            return false;
        var (nearest, least) = ((SceneObject?)null, maxTargetDistance);
        foreach (var info in mate.GetEnemiesInArea(mate.transform.position, maxTargetDistance))
        {
            float distance = Vector3.Distance(info.obj.transform.position, mate.transform.position);
            if (distance < least && DistanceToLeader(info.obj.transform.position) <= _maxDistance)
                (nearest, least) = (info.obj, distance);
        }
        if (nearest != null)
            LookAround(nearest.transform.position);
        return nearest != null;
    }

    private void EndAction() => _currentAction = AI_ACTION_IDLE;

    private void Stand(float min, float max) =>
        (_currentAction, _standsUntil) = (AI_ACTION_STAND, Time.now + Chance.Range(min, max));

    private void ReturnToLeader() => _currentAction = AI_ACTION_MOVE_TOWARDS_PLAYER;

    private void LookAround(Vector3 place) => (_currentAction, _goal) = (AI_ACTION_RECON, place);

    /// <summary>Steps back from his target by some metres if there is room.</summary>
    private void StepBack(float least, float most)
    {
        _gun.setTarget(null);
        (_currentAction, _goal) = (AI_ACTION_RETREAT, steps.FindPlace(RetreatAngle, -most, -least));
    }
}
