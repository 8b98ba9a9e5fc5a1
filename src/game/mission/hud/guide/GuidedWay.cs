using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>
/// The way on foot to an objective. It is found once, and stays where it is while the player follows it. When he leaves it, or the
/// objective moves, it leads him to a place further along the old way, unless another way is much shorter.
/// Places on it are given by the metres that are left from there to the end, which stay the same when its beginning changes.
/// </summary>
public sealed class GuidedWay
{
    /// <summary>The player has left the way when he is this far beside it.</summary>
    private const float OffWayDistance = 2.5f;

    /// <summary>It leads back to the place this many metres ahead.</summary>
    private const float Ahead = 12;

    /// <summary>Another way must be shorter by this.</summary>
    private const float LeastMetresSaved = 8;

    /// <summary>A goal may move this many metres from the end, and this share of the way that is left.</summary>
    private const float EndReach = 2.5f, EndShare = 0.2f;

    /// <summary>Metres between two looks from which on it is another goal.</summary>
    private const float Leap = 3;

    /// <summary>
    /// The player's next place is searched this many metres back and ahead, because the way may return on the other side of a wall.
    /// </summary>
    private const float Search = 5;

    private readonly List<Vector3> _corners = [], _found = [], _rest = [];
    private Vector3 _goal;
    private float _length, _aside;

    /// <summary>The player's place on the way: the metres that are left.</summary>
    public float left { get; private set; }

    /// <summary>The last point that can be reached.</summary>
    public Vector3 end => _corners.Count > 0 ? _corners[^1] : default;

    /// <summary>Leads from the player to a goal on the ground, along the old way if possible. Returns false if there is no way.</summary>
    public bool Lead(Vector3 player, Vector3 goal)
    {
        Follow(player);
        bool isSameGoal = _corners.Count > 0 && Vector3.Distance(goal, _goal) < Leap;
        _goal = goal;
        if (isSameGoal && _aside < OffWayDistance && Vector3.Distance(end, goal) <= Math.Min(EndReach, left * EndShare))
            return true;
        Navigation.FindPath(player, goal, _found);
        if (isSameGoal && left > Ahead && _aside < Ahead)
            Rejoin(player, goal);
        _corners.Clear();
        _corners.AddRange(_found);
        left = _length = Paths.LengthOf(_corners);
        _aside = 0;
        return _corners.Count > 0;
    }

    /// <summary>Moves the player's place to the point of the way that is nearest to him.</summary>
    public void Follow(Vector3 player)
    {
        float first = left + Search, last = left - Search, at = _length;
        _aside = float.PositiveInfinity;
        for (int i = 1; i < _corners.Count; i++)
        {
            var leg = _corners[i] - _corners[i - 1];
            float length = leg.Length();
            if (length > 0 && at >= last && at - length <= first)
            {
                // Rounding can put the upper limit a little below the lower one.
                float along = Math.Max(Math.Min(Vector3.Dot(player - _corners[i - 1], leg) / length, Math.Min(length, at - last)),
                    Math.Max(0, at - first));
                float aside = Vector3.Distance(player, _corners[i - 1] + leg * (along / length));
                if (aside < _aside)
                    (left, _aside) = (at - along, aside);
            }
            at -= length;
        }
    }

    /// <summary>Returns the point at a place, and the direction of the way there.</summary>
    public (Vector3 point, Vector3 direction) At(float place)
    {
        float at = _length;
        for (int i = 1; i < _corners.Count; i++)
        {
            var leg = _corners[i] - _corners[i - 1];
            float length = leg.Length();
            if (length > 0 && (at - length <= place || i == _corners.Count - 1))
                return (_corners[i - 1] + leg * Math.Clamp((at - place) / length, 0, 1), leg / length);
            at -= length;
        }
        return (end, default);
    }

    /// <summary>Replaces the shortest way by one that joins the old one, if that isn't much longer.</summary>
    private void Rejoin(Vector3 player, Vector3 goal)
    {
        var joint = At(left - Ahead).point;
        if (!Paths.Lead(joint, goal))
            return;
        _rest.Clear();
        _rest.AddRange(Paths.corners);
        if (!Paths.Lead(player, joint) || Paths.length + Paths.LengthOf(_rest) > Paths.LengthOf(_found) + LeastMetresSaved)
            return;
        _found.Clear();
        _found.AddRange(Paths.corners);
        _found.RemoveAt(_found.Count - 1);
        if (_rest.Count > 1 && _found.Count > 0 && !Navigation.Raycast(_found[^1], _rest[1], out _))
            _rest.RemoveAt(0); // no bend is needed there
        _found.AddRange(_rest);
    }
}
