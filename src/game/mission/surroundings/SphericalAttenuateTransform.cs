/*
 * Sinks outputTransform below sourceTransform's place by the square of its distance to the player,
 * and rests while neither has moved.
 */
using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Lowers distant objects below the horizon, as if the ground were a sphere.</summary>
public sealed class SphericalAttenuateTransform : Component
{
    private const float _RADIUS = 225, _ATTENUATE = 180;

    public Transform sourceTransform = null!, outputTransform = null!;

    private (Vector3 place, Vector3 player)? _last;

    protected override void Update()
    {
        if (Fight.leader is not { } player)
            return;
        var (place, from) = (sourceTransform.position, player.transform.position);
        if (_last == (place, from))
            return;
        _last = (place, from);
        // The share stops at 1, so the drop never exceeds _ATTENUATE: at 112.5 m it is 0.5, which
        // lowers by 45 m, and from 225 m on by 180 m.
        float distance = MathF.Min(1, Vector3.Distance(place, from) / _RADIUS);
        outputTransform.position = place - new Vector3(0, _ATTENUATE * distance * distance, 0);
    }
}
