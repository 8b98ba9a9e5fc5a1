using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>
/// Low clouds that drift over the ground wherever the player is. There are always the same ones: those that he leaves behind come back
/// ahead of him, out of his sight.
/// </summary>
public sealed class DriftingClouds : Component
{
    /// <summary>Half the width in metres of the square that they fill. It is a little wider than the picture.</summary>
    private const float Reach = 23;

    private static readonly Vector3 Wind = Headings.ToDirection(70) * 0.9f;

    public int count;

    /// <summary>Each has one flat part of every cloud, which never ages.</summary>
    public ParticleEmitter[] layers = [];

    /// <summary>From 0, without any clouds, to 1.</summary>
    public float density
    {
        set
        {
            sceneObject.SetActive(value > 0);
            foreach (var layer in layers)
                layer.alpha = value;
        }
    }

    /// <summary>Puts the parts of each cloud above each other.</summary>
    protected override void OnEnable()
    {
        foreach (var layer in layers)
            layer.Emit(count);
        for (int i = 0; i < count; i++)
        {
            var place = new Vector3(Chance.Sparkle.Range(-Reach, Reach), 0, Chance.Sparkle.Range(-Reach, Reach));
            foreach (var layer in layers)
                layer.particles[i].position += place;
        }
    }

    protected override void LateUpdate()
    {
        if (Fight.leader is not { } player)
            return;
        var middle = player.transform.position;
        foreach (var layer in layers)
        {
            foreach (ref var cloud in layer.particles)
            {
                var place = cloud.position + Wind * Time.delta;
                cloud.position = place with { X = Wrap(place.X, middle.X), Z = Wrap(place.Z, middle.Z) };
            }
        }
    }

    /// <summary>Returns the coordinate within reach of the middle that lies whole widths away.</summary>
    private static float Wrap(float at, float middle) => at - 2 * Reach * MathF.Round((at - middle) / (2 * Reach));
}
