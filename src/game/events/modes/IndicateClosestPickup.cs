using Grimsquad.Combat;
using Grimsquad.Missions;

namespace Grimsquad.Events;

/// <summary>Leads the player back to what the dead have left for him in a live event, once it is out of the picture.</summary>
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
