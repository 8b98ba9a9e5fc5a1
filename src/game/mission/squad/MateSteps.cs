using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Finds places where a squad-mate can walk and stand, and notices if he is stuck.</summary>
internal sealed class MateSteps(Transform mate)
{
    private const float StuckSeconds = 2;

    /// <summary>
    /// Members of the squad within InView metres cover each other in the picture, unless they stand BesideLeader metres apart sideways.
    /// </summary>
    private const float InView = 3.2f, BesideLeader = 1.2f;

    /// <summary>Others within ArmsLength metres are in his way if its cosine to their direction is at least InTheWay.</summary>
    private const float ArmsLength = 1.5f, InTheWay = 0.4f;

    /// <summary>
    /// In a fight, he keeps FromLeader metres from the leader, and stands OffLine metres beside the line on which the leader fires, up to
    /// LineLength metres ahead. When he makes room, he takes Spare metres more.
    /// </summary>
    private const float FromLeader = 2, OffLine = 0.8f, LineLength = 8, Spare = 0.4f;

    /// <summary>
    /// In a fight, he stands FromPeople metres outside of a group of people whom the squad protects. People within Group metres
    /// belong together.
    /// </summary>
    private const float FromPeople = 1.5f, Group = 4;

    private Vector3 _checkedPlace;
    private float _farthestSquared, _nextStuckCheck;

    /// <summary>Whether he has stayed within a metre for some seconds. Must be called in every frame.</summary>
    public bool IsStuck()
    {
        _farthestSquared = MathF.Max(_farthestSquared, Vector3.DistanceSquared(mate.position, _checkedPlace));
        if (Time.now < _nextStuckCheck)
            return false;
        bool isStuck = _farthestSquared < 1;
        (_checkedPlace, _farthestSquared, _nextStuckCheck) = (mate.position, 0, Time.now + StuckSeconds);
        return isStuck;
    }

    /// <summary>
    /// Returns a free place within an angle ahead of him, or behind him for negative distances; his own place if there is none.
    /// </summary>
    public Vector3 FindPlace(float angle, float minDistance, float maxDistance)
    {
        const int Tries = 10;
        for (int i = 0; i < Tries; i++)
        {
            var way = Vector3.Transform(mate.forward, Headings.ToRotation(Chance.Range(-angle / 2, angle / 2)))
                * Chance.Range(minDistance, maxDistance);
            if (!Navigation.Raycast(mate.position, mate.position + way, out _))
                return mate.position + way;
        }
        return mate.position;
    }

    /// <summary>Returns his goal, or a step to the side if a member of the squad stands in his way there.</summary>
    public Vector3 StepAround(Vector3 goal)
    {
        var way = UnitVector.Of((goal - mate.position) with { Y = 0 });
        var squad = LevelController.Instance!.squad.all;
        for (int i = 0; i < squad.Count; i++)
        {
            var other = (squad[i].transform.position - mate.position) with { Y = 0 };
            if (squad[i] == mate.sceneObject || other.Length() > ArmsLength || Vector3.Dot(UnitVector.Of(other), way) < InTheWay)
                continue;
            var aside = UnitVector.Of(new Vector3(other.Z, 0, -other.X)) * ArmsLength;
            if (Vector3.Dot(aside, way) < 0)
                aside = -aside;
            return mate.position + (Navigation.Raycast(mate.position, mate.position + aside, out _) ? -aside : aside);
        }
        return goal;
    }

    /// <summary>
    /// Returns where to step if he covers the leader or an earlier squad-mate in the picture, or is covered by one of them. On his way to a
    /// goal, he only keeps out of the place where one of them stands.
    /// </summary>
    public Vector3? FindViewAside(Vector3? goal)
    {
        if (Camera.main is not { } eye)
            return null;
        var place = goal ?? mate.position;
        float reach = goal == null ? InView : BesideLeader;
        var squad = LevelController.Instance!.squad.all;
        for (int i = 0; i < squad.Count && squad[i] != mate.sceneObject; i++)
        {
            if (FindAside(eye, place, squad[i].transform.position, reach) is { } aside)
                return aside;
        }
        return null;
    }

    /// <summary>Returns where to stand beside somebody instead of a place where one of them would cover the other in the picture.</summary>
    private Vector3? FindAside(Camera eye, Vector3 place, Vector3 other, float reach)
    {
        var aside = eye.transform.right with { Y = 0 };
        var way = (place - other) with { Y = 0 };
        float right = Vector3.Dot(way, aside);
        if (way.LengthSquared() >= reach * reach || MathF.Abs(right) >= BesideLeader)
            return null;
        int side = Vector3.Dot(mate.position - other, aside) < 0 ? -1 : 1;
        return place + aside * (side * (BesideLeader + 0.4f) - right);
    }

    /// <summary>
    /// Returns where he is safe if he stands or goes where something is about to strike, or where the ground burns or is poisoned.
    /// </summary>
    public Vector3? FindSafePlace(Vector3? goal)
    {
        var danger = GroundSigns.FindWarning(mate.position, Spare) ?? (goal is { } place ? GroundSigns.FindWarning(place, 0) : null);
        return danger == null ? null : StandOff(danger.transform.position, danger.radius + 2 * Spare, mate.right);
    }

    /// <summary>
    /// Returns where to step in a fight if he stands among protected people, too near the leader, or where the leader fires.
    /// </summary>
    public Vector3? FindClearPlace(Vector3? goal)
    {
        if (!Fight.throng.isNear || Fight.leader is not { } leader || leader == mate.sceneObject)
            return null;
        var place = goal ?? mate.position;
        if (FindWayOut(place) is { } outside)
            return outside;
        var way = (place - leader.transform.position) with { Y = 0 };
        if (way.LengthSquared() < FromLeader * FromLeader)
        {
            // On his way to the leader, he stops on his own side.
            var apart = StandOff(leader.transform.position, FromLeader + Spare, leader.transform.right);
            return Camera.main is { } eye ? FindAside(eye, apart, leader.transform.position, InView) ?? apart : apart;
        }
        var (line, right) = (leader.transform.forward, leader.transform.right);
        float ahead = Vector3.Dot(way, line), aside = Vector3.Dot(way, right);
        if (goal != null || ahead is <= 0 or > LineLength || MathF.Abs(aside) >= OffLine)
            return null;
        return place + right * ((aside < 0 ? -1 : 1) * (OffLine + Spare) - aside);
    }

    /// <summary>Returns the nearest place outside of the group of protected people to which a place belongs.</summary>
    private Vector3? FindWayOut(Vector3 place)
    {
        using var around = Nearby.Find(place, Group, HealthType.TYPE_FRIENDLY);
        var people = around.list;
        people.RemoveAll(static info => info.obj.Get<HelpCall>() == null);
        if (people.Count == 0)
            return null;
        var (middle, radius) = (Vector3.Zero, FromPeople);
        foreach (var info in people)
            middle += info.obj.transform.position / people.Count;
        foreach (var info in people)
            radius = MathF.Max(radius, FromPeople + Vector3.Distance(info.obj.transform.position, middle));
        var way = (place - middle) with { Y = 0 };
        return way.LengthSquared() < radius * radius ? StandOff(middle, radius + Spare, mate.right) : null;
    }

    /// <summary>Returns the place on his side of a point, at a distance from it.</summary>
    /// <param name="otherwise">The direction to take if he stands right on the point.</param>
    private Vector3 StandOff(Vector3 point, float distance, Vector3 otherwise)
    {
        var outwards = UnitVector.Of((mate.position - point) with { Y = 0 });
        return point + (outwards == Vector3.Zero ? otherwise : outwards) * distance;
    }
}
