/*
 * Makes the decisions of a squad-mate who keeps to his leader and tests his ways on the navigation
 * mesh. ChooseAction picks an action and ghostDoObjective works through an objective, but neither
 * moves him: they write the action, the gun's target and movementVector into the shared mate, and
 * FindStep hands that vector out as the next step. Times compared with Time.now space out the
 * searches, sight tests and stuck checks.
 */
using Grimsquad.Combat;

namespace Grimsquad.Missions;

public sealed partial class GhostMovementHandler
{
    /// <summary>
    /// Stays near his leader, uses the navigation mesh, looks around for targets, sees over the heads of others, and steps aside where he
    /// would cover the leader.
    /// </summary>
    private sealed class Trained(GhostMovementHandler owner) : Habits(owner)
    {
        /// <summary>
        /// Members of the squad within InView metres cover each other in the picture, unless they stand BesideLeader metres apart sideways.
        /// </summary>
        private const float InView = 3.2f, BesideLeader = 1.1f;

        private const float SearchPause = 0.25f, SightPause = 0.5f;

        private Vector3 _checkedPlace;
        private float _nextStuckCheck, _nextSearch, _nextSightCheck;

        public override bool waitsForResults => true;
        public override bool walksWhileDeciding => false;
        public override float gearPause => 0.25f;

        /// <summary>
        /// A goal already in movementVector comes first. Only without one does he look for a step
        /// aside, which is then stored as his goal.
        /// </summary>
        public override Vector3? FindStep() => mate.movementVector ??= FindViewAside();

        public override bool IsFree(Vector3 way) => !Navigation.Raycast(position, position + way, out _);

        /// <summary>
        /// Compares his place with that of the last check, once every StuckSeconds, and answers
        /// false in between. Only the straight distance between the two places counts: under 1 m he
        /// is stuck, even if he walked a loop. Standing, attacking and doing an objective are
        /// exempt, since he may stay in place for them.
        /// </summary>
        public override bool IsStuck()
        {
            if (Time.now < _nextStuckCheck)
                return false;
            bool hasMoved = Vector3.DistanceSquared(position, _checkedPlace) >= 1;
            (_checkedPlace, _nextStuckCheck) = (position, Time.now + StuckSeconds);
            return !hasMoved && mate._currentAction
                is not (AIAction.AI_ACTION_STAND or AIAction.AI_ACTION_ATTACK or AIAction.AI_ACTION_DO_OBJECTIVE);
        }

        public override void ChooseAction()
        {
            if (mate.isLeftBehind)
            {
                mate._gun.setTarget(null);
                mate._currentAction = AIAction.AI_ACTION_MOVE_TOWARDS_PLAYER;
                return;
            }
            if (mate._currentAction == AIAction.AI_ACTION_RETREAT)
                return;
            // Read first, so that an attack begun below can't alter the answer.
            bool wasOnHisWay = mate.isOnHisWay;
            LookForTarget();
            if (mate._gun.getTarget() != null)
                setAttackAction();
            // RetreatIfHurt stands first so that it also runs while he is on his way; being on his
            // way only keeps him from following the leader.
            if (!mate.RetreatIfHurt() && !wasOnHisWay)
                mate.FollowLeader();
        }

        private void LookForTarget()
        {
            if (mate._gun.getTarget() != null || Time.now < _nextSearch)
                return;
            // The pause starts anew even while attacks are prevented: if he searches at 10 and the
            // ban ends at 10.1, he gets his target at 10.25 at the earliest.
            _nextSearch = Time.now + SearchPause;
            if (Time.now >= mate._preventsAttackEndTime)
                mate._gun.setClosestTarget();
        }

        /// <summary>
        /// Needs a target. One that is out of range is dropped, and the action stays as it was.
        /// </summary>
        public override void setAttackAction()
        {
            if (!mate._gun.isInAttackRange())
            {
                mate._gun.setTarget(null);
                return;
            }
            // Between two sight tests he attacks without a new ray.
            if (Time.now > _nextSightCheck)
            {
                _nextSightCheck = Time.now + SightPause;
                if (Navigation.Raycast(position, mate._gun.getTarget()!.transform.position, out _))
                {
                    GiveUpTarget();
                    return;
                }
            }
            mate._currentAction = AIAction.AI_ACTION_ATTACK;
        }

        public override int CountEnemies(LevelInfo level, Vector3 point, float radius) => level.GetEnemiesCountInRange(point, radius);

        public override bool MayGoFor(SceneObject enemy) => DistanceToLeader(enemy.transform.position) <= mate._maxDistance;

        public override void GoFor(SceneObject enemy) => mate.setReconAction(enemy.transform.position);

        public override bool TakesOn(Objective current) => current.ObjectiveName == GhostBeacon.Return;

        /// <summary>
        /// Measured from the leader, not from himself: with a range of 5 and a _minDistance of 2,
        /// the leader may be up to 7 m from the middle.
        /// </summary>
        public override bool MayHold(Objective area) =>
            DistanceToLeader(area.transform.position) <= area.GetIndicatorRange() + mate._minDistance;

        public override void ghostDoObjective()
        {
            if (mate.isObjectiveOver)
            {
                LeaveObjective();
                return;
            }
            // Not null here, because isObjectiveOver is true for a missing objective.
            var area = mate._currentObjective!;
            if (area.ObjectiveName == GhostBeacon.Return && mate._beacon.IsAlive())
            {
                mate.movementVector = mate._beacon.transform.position;
                return;
            }
            var middle = area.transform.position;
            var (radius, inner) = Measure(area);
            if (spot is { } goal)
            {
                bool isThere = IsWithinStep(goal);
                if (!isThere)
                    mate.movementVector = goal;
                // Dropping the spot leaves movementVector as it is. The branches below are skipped
                // now, so another place is chosen at the next call at the earliest.
                if (Time.now >= nextSpotTime
                    || (isThere && mate._captureBehavior == AICaptureObjectiveBehavior.AI_CAPTURE_BEHAVIOR_ALWAYS_MOVE))
                    spot = null;
            }
            else if (Vector3.Distance(position, middle) >= inner)
            {
                mate.movementVector = middle;
            }
            else if (radius > Room && mate._captureBehavior != AICaptureObjectiveBehavior.AI_CAPTURE_BEHAVIOR_STAND)
            {
                ChooseSpot(middle, radius, inner);
            }
        }

        private float DistanceToLeader(Vector3 place) => Vector3.Distance(place, mate._player!.transform.position);

        /// <summary>
        /// Returns where to step if he covers the leader or an earlier squad-mate in the picture, or is covered by one of them.
        /// </summary>
        private Vector3? FindViewAside()
        {
            if (Camera.main is not { } eye)
                return null;
            var aside = eye.transform.right with { Y = 0 };
            var squad = LevelController.Instance!.getPlayers();
            // The loop ends at himself, so of two mates who cover each other only the later one in
            // the list steps aside.
            for (int i = 0; i < squad.Count && squad[i] != mate.sceneObject; i++)
            {
                var way = position - squad[i].transform.position;
                float right = Vector3.Dot(way, aside);
                // He goes to 1.5 m on the side where he already is: with a level camera, at right
                // = 0.5 he moves 1 m further right, at -0.5 he moves 1 m further left.
                if (way.LengthSquared() < InView * InView && MathF.Abs(right) < BesideLeader)
                    return position + aside * ((right < 0 ? -1 : 1) * (BesideLeader + 0.4f) - right);
            }
            return null;
        }
    }
}
