using Grimsquad.Combat;

namespace Grimsquad.Missions;

public sealed partial class GhostMovementHandler
{
    /// <summary>
    /// All that <see cref="Trained"/> and <see cref="Untrained"/> squad-mates do differently: how they walk, fight and hold areas.
    /// </summary>
    private abstract class Habits(GhostMovementHandler mate)
    {
        protected const float StuckSeconds = 2;

        /// <summary>Areas with a smaller radius in metres have no room to walk around.</summary>
        protected const float Room = 3;

        protected readonly GhostMovementHandler mate = mate;

        /// <summary>The place in an area to which he walks, and the time when he chooses another.</summary>
        protected Vector3? spot;
        protected float nextSpotTime;

        protected Vector3 position => mate.transform.position;

        /// <summary>Whether he stands still once play is over.</summary>
        public abstract bool waitsForResults { get; }

        /// <summary>Whether he walks on to his last goal while he decides what to do.</summary>
        public abstract bool walksWhileDeciding { get; }

        /// <summary>Seconds between two looks at whether his gear is of use.</summary>
        public abstract float gearPause { get; }

        public virtual void Start() { }

        /// <summary>Returns the place to which the agent walks next; null to stand still.</summary>
        public abstract Vector3? FindStep();

        /// <summary>Whether nothing blocks the way from his place.</summary>
        public abstract bool IsFree(Vector3 way);

        /// <summary>Whether he wanted to walk for some seconds, but got nowhere.</summary>
        public abstract bool IsStuck();

        /// <summary>Decides whether he fights, retreats or follows his leader. Otherwise he goes on with what he does.</summary>
        public abstract void ChooseAction();

        /// <summary>Attacks the gun's target, or gives it up.</summary>
        public abstract void setAttackAction();

        public abstract int CountEnemies(LevelInfo level, Vector3 point, float radius);

        /// <summary>Whether he may go for an enemy nearby.</summary>
        public abstract bool MayGoFor(SceneObject enemy);
        public abstract void GoFor(SceneObject enemy);

        /// <summary>Whether he does the mission's current objective by himself after he was called from a beacon.</summary>
        public abstract bool TakesOn(Objective current);

        /// <summary>Whether he may leave his leader to hold an area.</summary>
        public abstract bool MayHold(Objective area);

        /// <summary>Does his current objective for a frame.</summary>
        public abstract void ghostDoObjective();

        /// <summary>Forgets a target that he can't see, and looks for no other for a while.</summary>
        protected void GiveUpTarget()
        {
            mate._preventsAttackEndTime = Time.now + mate._blindSeconds;
            mate._gun.setTarget(null);
            mate._currentAction = AIAction.AI_ACTION_IDLE;
        }

        protected void LeaveObjective() => (mate._currentAction, spot) = (AIAction.AI_ACTION_IDLE, null);

        /// <summary>Returns the radius of an area, and the distance from its middle at which he has come far enough.</summary>
        protected static (float radius, float inner) Measure(Objective area)
        {
            float radius = area.GetIndicatorRange();
            return (radius, MathF.Max(radius / 1.25f, 2.75f));
        }

        protected bool IsWithinStep(Vector3 place) => Vector3.DistanceSquared(place, position) < 1;

        protected void ChooseSpot(Vector3 middle, float radius, float inner)
        {
            nextSpotTime = Time.now + Chance.Range(2.5f, 4f);
            spot = middle + Headings.ToDirection(Chance.Range(0f, 360f)) * Chance.Range(inner, MathF.Max(inner, radius));
        }
    }
}
