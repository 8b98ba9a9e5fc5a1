/*
 * Builds the aura that turns an enemy into an elite while it hangs on it. The template makes the
 * ring, the voice and the particles, and hands GiantAura the parts it works with; landing and
 * embers start switched off, while the shards do not. Growth swaps the model of the parent's
 * figure for the elite one on enabling and puts the plain one back on disabling.
 */
using Grimsquad.Content.Sounds;
using Grimsquad.Enemies;

namespace Grimsquad.Content;

/// <summary>An elite enemy's aura: spikes around its feet, rising shards, a deep voice and a giant's body.</summary>
internal static class EliteAura
{
    public static readonly Template Template = new("Elite aura", aura =>
    {
        aura.Add<GroundRing>(ring =>
        {
            GroundSigns.MarkEnemy(ring);
            // Set after MarkEnemy, so that this radius holds whatever the sign brings along.
            ring.radius = 1.1f;
        });
        SpecialSounds.Bellow(aura);
        aura.Add<Growth>();
        var parts = aura.Add<GiantAura>();
        parts.stars = AttackParts.AddStars(aura);
        (parts.arrows, parts.dust) = (AttackParts.AddLane(aura), AttackParts.AddChargeDust(aura));
        parts.landing = aura.AddChild("Landing", static ground =>
        {
            ground.SetActive(false);
            ground.Add<ParticleEmitter>(static ring =>
                Effects.Burst(ring, ParticleShape.GroundRing, 1, Gradient.Fading(Palette.Cream, 0.6f),
                    size: 0.2f, lifetime: 0.4f, growth: 7.7f));
            ground.Add<ParticleEmitter>(static dust =>
            {
                Effects.Burst(dust, ParticleShape.Puff, 20, Gradient.Fading(Palette.Paving.WithAlpha(0.8f), 0.3f), size: (0.15f, 0.26f),
                    speed: (3, 5), spread: 180, lifetime: (0.4f, 0.7f), growth: 1.6f, spin: 200, drag: 3.5f);
                dust.isLevel = true;
            });
        });
        parts.embers = aura.AddChild("Embers", static embers =>
        {
            embers.SetActive(false);
            embers.transform.localPosition = new Vector3(0, 0.6f, 0);
            // Turns the emitter upwards, so that the sparks rise in a cone.
            embers.transform.localRotation = Headings.ToRotation(-90, 0, 0);
            embers.Add<ParticleEmitter>(static sparks =>
            {
                // The count is 0, so the sparks come from the rate below: 34 a second, living up
                // to 1 s, stay under the limit of 50.
                Effects.Burst(sparks, ParticleShape.Shard, 0, Gradient.Fading(Palette.Hostile), size: (0.08f, 0.17f),
                    speed: (1.5f, 3.2f), spread: 25, lifetime: (0.5f, 1), growth: 0.2f, spin: 300);
                (sparks.rate, sparks.isLooping, sparks.duration, sparks.radius, sparks.most) = (34, true, 1, 0.55f, 50);
            });
        });
        aura.AddChild("Shards", shards =>
        {
            shards.transform.localPosition = new Vector3(0, 0.23f, 0);
            shards.transform.localRotation = Headings.ToRotation(-90, 0, 0);
            shards.Add<ParticleEmitter>(emitter =>
            {
                emitter.shape = ParticleShape.Shard;
                emitter.color = Gradient.Fading(Palette.Giant);
                emitter.isLooping = true;
                emitter.rate = 7;
                emitter.lifetime = (0.7f, 1.3f);
                emitter.size = (0.05f, 0.1f);
                emitter.growth = 0.2f;
                emitter.speed = (0.8f, 1.8f);
                emitter.radius = 0.8f;
                emitter.spin = 200;
            });
        });
    });

    private sealed class Growth : Component
    {
        private Figure? _figure;
        private FigureModel _plain = null!;

        protected override void OnEnable()
        {
            // Looked up at each enabling, as the aura may hang from another enemy by then. Without
            // a parent or a figure the field becomes null, and neither method changes a model.
            _figure = transform.parent?.sceneObject.Get<Figure>();
            // The right side is read before either assignment, so _plain gets the model from
            // before the swap.
            if (_figure != null)
                (_plain, _figure.model) = (_figure.model, Elite.Of(_figure.model));
        }

        /// <summary>
        /// Restores the plain model, so that the next enabling hands Elite.Of a plain one again.
        /// </summary>
        protected override void OnDisable() => _figure?.model = _plain;
    }
}
