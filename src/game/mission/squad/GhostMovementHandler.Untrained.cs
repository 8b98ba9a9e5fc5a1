/*
 * Steers a squad-mate by sphere casts against colliders instead of a navigation mesh. Start has to
 * run first, as the casts use the collider and radius that it stores. ChooseAction and
 * ghostDoObjective set the action, the target and the goal in movementVector; FindStep then turns
 * the goal into a short step along the way from findMovementDirection, which remembers its
 * direction and its side of the obstacle from call to call.
 */
using Grimsquad.Combat;

namespace Grimsquad.Missions;

public sealed partial class GhostMovementHandler
{
    /// <summary>
    /// Feels his way along obstacles, fights the enemies that he meets, and doesn't decide anew before he has arrived.
    /// </summary>
    private sealed class Untrained(GhostMovementHandler owner) : Habits(owner)
    {
        private const float CheckPause = 0.2f, SightPause = 0.5f, Feeler = 1, LeastTurn = 20;
        private const int MostTurns = 18;

        /// <summary>Layers that he has to walk around.</summary>
        private const int InTheWay = ~(1 << Layers.IgnoreRaycast | 1 << Layers.TerrainPlane | 1 << Layers.Bullet | 1 << Layers.Debris);

        private Collider _collider = null!;
        private float _sphereCastRadius, _losCheckNextTime, _freeRouteAngle;
        private Vector3 _pathDestination, _movementDirection;
        private Vector3 _checkedPlace;
        private float _farthestSquared, _nextStuckCheck, _nextSightCheck, _setTargetObjectiveNextTime;
        private Vector3? _currentObjectivePosition;

        public override bool waitsForResults => false;
        public override bool walksWhileDeciding => true;
        public override float gearPause => 0;

        public override void Start()
        {
            _collider = mate.Get<Collider>()!;
            // A quarter of the collider's width, times his scale: 1 m wide at scale 1 gives a
            // radius of 0.25 m.
            _sphereCastRadius = _collider.bounds.size.X * 0.25f * mate.transform.localScale.X;
        }

        /// <summary>
        /// Returns a point close ahead rather than the goal, so that he rounds obstacles step by
        /// step. The goal itself stays in movementVector.
        /// </summary>
        public override Vector3? FindStep() =>
            mate.movementVector is { } goal ? position + Ways.Of(findMovementDirection(goal)) * Feeler : null;

        /// <summary>Returns the direct way if it is free, or else the way along the obstacle, on the side that was free before.</summary>
        private Vector3 findMovementDirection(Vector3 destination)
        {
            var ahead = (destination - _collider.bounds.center) with { Y = 0 };
            // A goal more than 1 m from that of the last detour makes the old direction useless.
            // This comes before the pause below, so he turns to a new goal at once.
            if (Vector3.DistanceSquared(destination, _pathDestination) > 1)
                _movementDirection = ahead;
            if (Time.now < _losCheckNextTime)
                return _movementDirection;
            _losCheckNextTime = Time.now + CheckPause;
            // The cast ends 1 m before the destination, so that whatever stands there doesn't
            // count as an obstacle. Closer than 1 m, the length is negative and the way counts as
            // free.
            if (!IsBlocked(ahead, ahead.Length() - 1))
                return _movementDirection = ahead;

            _pathDestination = destination;
            // With the next metre ahead free, the detour is over and its side is forgotten.
            // Otherwise he goes on from his last direction and keeps the side.
            if (!IsBlocked(ahead, Feeler))
                _freeRouteAngle = 0;
            var way = _freeRouteAngle == 0 ? ahead : _movementDirection;
            float side = _freeRouteAngle, turn = 0;
            // Each turn is added to the way already turned. Without a side, the turns -20, 40,
            // -60, 80 give -20, 20, -40, 40 degrees from the start, so the 18 casts cover the full
            // circle in steps of 20. With a side, all turns go the same way: 20, 60, 120 degrees
            // and so on.
            for (int i = 1; i <= MostTurns; i++)
            {
                if (!IsBlocked(way, Feeler))
                {
                    // Only the sign matters later, as the side to try first. If the first way was
                    // free, the side found before is kept.
                    if (turn != 0)
                        _freeRouteAngle = turn;
                    return _movementDirection = way;
                }
                turn = LeastTurn * i * (side != 0 ? MathF.Sign(side) : i % 2 == 0 ? 1 : -1);
                way = Vector3.Transform(way, Headings.ToRotation(turn));
            }
            // Every way tried was blocked, so he keeps his last direction.
            return _movementDirection;
        }

        public override bool IsFree(Vector3 way) => !IsBlocked(way, way.Length());

        private bool IsBlocked(Vector3 way, float length) =>
            length > 0 && Physics.SphereCast(_collider.bounds.center, _sphereCastRadius, Ways.Of(way), out _, length, InTheWay);

        /// <summary>
        /// Keeps the farthest distance from the last checked place, measured at each call, so
        /// someone who went 3 m away and came back has moved (9 &gt;= 1). It has to be called
        /// between the checks too, or such a trip goes unnoticed. Doing an objective isn't exempt
        /// here.
        /// </summary>
        public override bool IsStuck()
        {
            _farthestSquared = MathF.Max(_farthestSquared, Vector3.DistanceSquared(position, _checkedPlace));
            if (Time.now < _nextStuckCheck)
                return false;
            bool hasMoved = _farthestSquared >= 1;
            (_checkedPlace, _farthestSquared, _nextStuckCheck) = (position, 0, Time.now + StuckSeconds);
            return !hasMoved && mate._currentAction is not (AIAction.AI_ACTION_STAND or AIAction.AI_ACTION_ATTACK);
        }

        public override void ChooseAction()
        {
            bool wasOnHisWay = mate.isOnHisWay;
            // Being left behind doesn't interrupt a way that he has already begun.
            if (mate.isLeftBehind && !wasOnHisWay)
            {
                mate._currentAction = AIAction.AI_ACTION_MOVE_TOWARDS_PLAYER;
                return;
            }
            if (mate._currentAction == AIAction.AI_ACTION_RETREAT)
                return;
            if (mate._gun.getTarget() != null)
                setAttackAction();
            bool isFighting = mate._currentAction == AIAction.AI_ACTION_ATTACK;
            // A fight lets him follow the leader even if he was on his way before.
            if (!mate.RetreatIfHurt() && (!wasOnHisWay || isFighting))
                mate.FollowLeader();
        }

        /// <summary>
        /// While attacks are prevented, he drops his target. The cast goes where he faces, so it
        /// only confirms a target in front of him; between casts he attacks without a new one.
        /// </summary>
        public override void setAttackAction()
        {
            if (Time.now <= mate._preventsAttackEndTime)
            {
                mate._gun.setTarget(null);
                return;
            }
            if (Time.now > _nextSightCheck)
            {
                _nextSightCheck = Time.now + SightPause;
                if (findObjectInLineOfSight(mate._gun.getRange()) != mate._gun.getTarget())
                {
                    // At first he may not have turned towards the target yet.
                    if (mate._currentAction == AIAction.AI_ACTION_ATTACK)
                        GiveUpTarget();
                    return;
                }
            }
            mate._currentAction = AIAction.AI_ACTION_ATTACK;
        }

        /// <summary>Returns what he would hit now.</summary>
        private SceneObject? findObjectInLineOfSight(float maxDistance) =>
            Physics.SphereCast(_collider.bounds.center, _sphereCastRadius, mate.transform.forward, out var hit, maxDistance, InTheWay)
                ? hit.sceneObject : null;

        /// <summary>Also counts enemies that are only partly inside.</summary>
        public override int CountEnemies(LevelInfo level, Vector3 point, float radius) =>
            level.getAliveObjectsInArea(point, radius, HealthType.TYPE_HOSTILE, mate._around).Count;

        public override bool MayGoFor(SceneObject enemy) => true;

        public override void GoFor(SceneObject enemy)
        {
            var place = enemy.transform.position;
            mate._gun.setTarget(enemy);
            if (mate._gun.isInAttackRange())
            {
                mate.setReconAction(place);
                return;
            }
            mate.movementVector = place;
            setAttackAction();
        }

        public override bool TakesOn(Objective current) => true;

        /// <summary>
        /// The leader's distance doesn't count; findObjectiveToDo only asks about areas within
        /// Sight of the mate himself.
        /// </summary>
        public override bool MayHold(Objective area) => true;

        public override void ghostDoObjective()
        {
            if (spot is { } goal)
            {
                if (IsWithinStep(goal))
                {
                    mate.movementVector = null;
                    // Makes the time test below fail, so that he goes on to another place in this
                    // same call.
                    if (mate._captureBehavior == AICaptureObjectiveBehavior.AI_CAPTURE_BEHAVIOR_ALWAYS_MOVE)
                        nextSpotTime = 0;
                }
                // Until the time is up, nothing below runs, including the test whether the
                // objective is over.
                if (Time.now < nextSpotTime)
                    return;
                spot = null;
            }
            if (mate._currentObjective.IsAlive())
            {
                if (mate._currentObjective.ObjectiveName == GhostBeacon.Return && mate._beacon.IsAlive())
                    mate.movementVector = mate._beacon.transform.position;
                else
                    HoldArea(mate._currentObjective);
            }
            // Tested last and outside the block above, so that an objective that no longer exists
            // is left too.
            if (mate.isObjectiveOver)
                LeaveObjective();
        }

        private void HoldArea(Objective area)
        {
            if (_currentObjectivePosition is { } goal && IsWithinStep(goal))
                mate.movementVector = null;
            var middle = area.transform.position;
            var (radius, inner) = Measure(area);
            if (Vector3.Distance(position, middle) >= inner)
            {
                // During the pause movementVector stays untouched. Its random length lets
                // squad-mates head for the middle at different moments.
                if (Time.now <= _setTargetObjectiveNextTime)
                    return;
                _setTargetObjectiveNextTime = Time.now + Chance.Range(0.25f, 1.25f);
                _currentObjectivePosition = mate.movementVector = middle;
            }
            else if (radius > Room && Time.now > nextSpotTime)
            {
                if (mate._captureBehavior != AICaptureObjectiveBehavior.AI_CAPTURE_BEHAVIOR_STAND)
                    ChooseSpot(middle, radius, inner);
                // The caller only gets here with spot null, so a mate who stands gets null and
                // stops, while the others walk to the place just chosen.
                mate.movementVector = spot;
            }
        }
    }
}
