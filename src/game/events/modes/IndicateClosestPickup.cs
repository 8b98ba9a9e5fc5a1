using Grimsquad.Missions;

namespace Grimsquad.Events;

/// <summary>Leads the player to the nearest item that enemies have dropped in a live event, until he is close to it.</summary>
public sealed class IndicateClosestPickup : GroundPointer
{
    /// <summary>In metres. Items farther away may lie behind a panel or outside the picture.</summary>
    private const float Close = 5;

    protected override float appearDelay => 0;

    protected override bool FindTarget(out Vector3 target)
    {
        target = default;
        if (LiveEventModeController.Instance?.mode is not { IsObjectiveActive: true } mode || !player.IsAlive())
            return false;
        var place = player.transform.position;
        Vector3? nearest = null;
        foreach (var kind in mode.pickups)
        {
            if (kind.areWanted)
                kind.FindNearest(place, ref nearest);
        }
        target = nearest ?? default;
        return nearest != null && Vector3.Distance(place with { Y = target.Y }, target) > Close;
    }
}
