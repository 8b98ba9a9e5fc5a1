using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>
/// Keeps clear of a giant that fights, and of where it is about to land: who is near walks off, and who is after a player beside it waits at the edge until one of them comes out.
/// Those who throw go on from there.
/// </summary>
public sealed class MakeRoomAIAction : AIAction
{
    /// <summary>Matters more than a hunt, and less than a blow that has begun.</summary>
    private const float Awe = 2;

    /// <summary>How wide the edge is.</summary>
    private const float Edge = 1.5f;

    /// <summary>Without it there is none.</summary>
    private readonly float _room = SWRVE.GetResourceAttribute("Giants", "Room", 0f);

    private Vector3 _giant;
    private bool _isInside;

    public override float EvaluateAction()
    {
        if (_room <= 0 || Fury.all.IsEmpty || Fight.Instance?.player is not { } player || _healthHandler.isGiant)
            return 0;
        foreach (var giant in Fury.all)
        {
            _giant = giant.leap.ground with { Y = transform.position.Y };
            float toPlayer = Vector3.Distance(player.transform.position, _giant), distance = Vector3.Distance(transform.position, _giant);
            _isInside = distance < _room;
            if (giant.isFighting && giant.prey == player && (_isInside || distance < _room + Edge && toPlayer < _room))
                return Awe;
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
