using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>
/// Keeps other enemies from covering a fighting giant, and from standing where it is about to land. They step out to the side on which the
/// player is, and then go on with the attack.
/// </summary>
public sealed class MakeRoomAIAction : AIAction
{
    /// <summary>How far they step beyond the free radius, in metres.</summary>
    private const float Margin = 0.5f;

    /// <summary>The radius in metres that stays free around a giant.</summary>
    private const float Room = 2.2f;

    private Vector3 _giant;

    public override float EvaluateAction()
    {
        if (Fury.all.IsEmpty || Fight.leader is not { } player || _healthHandler.isGiant)
            return 0;
        foreach (var giant in Fury.all)
        {
            _giant = giant.leap.ground with { Y = transform.position.Y };
            if (giant.isFighting && giant.prey == player && Vector3.Distance(transform.position, _giant) < Room)
                return Importance.Giant;
        }
        return 0;
    }

    public override void ExecuteAction()
    {
        if (Fight.leader is not { } player)
            return;
        var start = transform.position;
        var outwards = UnitVector.FromTo(_giant, start);
        var way = UnitVector.Of(
            (outwards == Vector3.Zero ? transform.forward : outwards) + UnitVector.FromTo(_giant, player.transform.position));
        Navigation.Raycast(start, _giant + way * (Room + Margin), out var end);
        _aiController.SetDestination(end);
        _attackHandler?.SetTarget(null);
        _aiController.Chase(player); // it may have turned away, and would look for the player in vain
    }
}
