using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>
/// Keeps enemies away from a fighting giant and from where it is about to land. Enemies close to it walk away. Enemies that chase a player
/// beside it wait at the edge, and throw from there if they can.
/// </summary>
public sealed class MakeRoomAIAction : AIAction
{
    /// <summary>The width of the edge in metres.</summary>
    private const float Edge = 1.5f;

    /// <summary>The radius in metres that stays free around a giant.</summary>
    private readonly float _room = SWRVE.GetResourceAttribute("Giants", "Room", 6f);

    private Vector3 _giant;
    private bool _isInside;

    public override float EvaluateAction()
    {
        if (Fury.all.IsEmpty || Fight.Instance?.player is not { } player || _healthHandler.isGiant)
            return 0;
        foreach (var giant in Fury.all)
        {
            _giant = giant.leap.ground with { Y = transform.position.Y };
            float toPlayer = Vector3.Distance(player.transform.position, _giant), distance = Vector3.Distance(transform.position, _giant);
            _isInside = distance < _room;
            if (giant.isFighting && giant.prey == player && (_isInside || distance < _room + Edge && toPlayer < _room))
                return Importance.Giant;
        }
        return 0;
    }

    public override void ExecuteAction()
    {
        if (!_isInside)
        {
            _aiController.SetDestination(transform.position);
            return;
        }
        _attackHandler?.SetTarget(null);
        var way = Ways.To(_giant, transform.position);
        var start = transform.position;
        Navigation.Raycast(start, _giant + (way == Vector3.Zero ? transform.forward : way) * (_room + Edge / 2), out var end);
        _aiController.SetDestination(end);
    }
}
