using Grimsquad.Combat;
using Grimsquad.Missions;

namespace Grimsquad.Events;

/// <summary>Leads the player to the nearest item that enemies have dropped in a live event, while it is outside the picture.</summary>
public sealed class IndicateClosestPickup : GroundPointer
{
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
        return nearest != null && !PictureEdge.Encloses(place, target);
    }
}
