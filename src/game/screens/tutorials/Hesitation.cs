using Grimsquad.Combat;
using Grimsquad.Missions;

namespace Grimsquad.Screens;

/// <summary>Whether the player has come no nearer to the objective for a while, without enemies close by.</summary>
internal sealed class Hesitation
{
    private const float Step = 1, Patience = 5;

    private Vector3 _goal;
    private float _nearest, _since;

    public bool isHesitating => Time.now > _since + Patience;

    public void Look(Vector3 player)
    {
        var goal = MissionController.Instance?.GetCurrentObjective()?.GetIndicatorDestinationPosition() ?? player;
        float distance = Vector3.Distance(goal, player);
        if (Vector3.Distance(goal, _goal) <= Step && distance > _nearest - Step && Fight.throng.Count(Zone.Street) == 0)
            return;
        (_goal, _nearest, _since) = (goal, distance, Time.now);
    }
}
