/*
 * Makes a template for an aura that works on the object it is attached to. Ring, sound and shards
 * belong to the aura itself, while Growth reaches up to the parent's Figure and swaps its model
 * for as long as the aura is enabled. The aura therefore has to be a child of the elite before it
 * is enabled.
 */
using Grimsquad.Content.Sounds;

namespace Grimsquad.Content;

/// <summary>Turns about an elite's feet, throws up shards, and lends it body and voice of a giant.</summary>
internal static class EliteAura
{
    public static readonly Template Template = new("Elite aura", aura =>
    {
        aura.Add<GroundRing>(ring => (ring.color, ring.radius, ring.spikes, ring.spin, ring.shine) = (Palette.Elite, 1.3f, 10, 20, 0.35f));
        SpecialSounds.Bellow(aura);
        aura.Add<Growth>();
        aura.AddChild("Shards", shards =>
        {
            shards.transform.localRotation = Headings.ToRotation(-90, 0, 0);
            shards.Add<ParticleEmitter>(emitter =>
            {
                (emitter.shape, emitter.color, emitter.isLooping) = (ParticleShape.Shard, Gradient.Fading(Palette.Elite), true);
                (emitter.rate, emitter.lifetime, emitter.size, emitter.growth) = (7, (0.7f, 1.3f), (0.05f, 0.1f), 0.2f);
                (emitter.speed, emitter.radius, emitter.spin) = ((0.8f, 1.8f), 0.8f, 200);
            });
        });
    });

    private sealed class Growth : Component
    {
        private Figure? _figure;
        private FigureModel _plain = null!;

        /// <summary>
        /// Looks the figure up anew each time, so the aura can move to another parent while
        /// disabled. Without a parent or Figure, nothing is swapped.
        /// </summary>
        protected override void OnEnable()
        {
            _figure = transform.parent?.sceneObject.Get<Figure>();
            if (_figure != null)
                (_plain, _figure.model) = (_figure.model, Elite.Of(_figure.model));
        }

        /// <summary>
        /// Restores the model saved on enabling, which overwrites any model set in between.
        /// </summary>
        protected override void OnDisable() => _figure?.model = _plain;
    }
}
