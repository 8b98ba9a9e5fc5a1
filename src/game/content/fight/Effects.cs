/*
 * Defines the particle looks of combat as templates, plus helpers that set things on fire. Make
 * gives an effect one emitter per layer action and numbers them in the order they are passed, so
 * the order of the arguments matters. Nearly all layers are filled in by Burst, directly or
 * through Fire, Roll and Stars. Burst overwrites a whole set of emitter fields, so a layer calls
 * it first and adjusts rate, limit, radius or duration afterwards. Steady fire works differently:
 * FireStream, AddFlames and AddGlowingGround add their own emitters and pour particles by rate.
 */
using Grimsquad.Combat;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Content;

/// <summary>Particle effects of fights. Smoke and fire have layers: dark outside, bright inside.</summary>
internal sealed class Effects : ContentSubject
{
    /// <summary>
    /// Static fields are initialised from top to bottom. With the colours first, they are set
    /// before any template below is created, and builders that read them can't meet an unset
    /// colour.
    /// </summary>
    private static readonly Color Flame = Color.Hex("FF8A3A"), Ember = Color.Hex("E2502F"),
        Soot = Color.Hex("3B2E58"), Smoke = Color.Hex("6B3F5E"),
        Core = Color.Hex("FFF6DA"), Gold = Color.Hex("FFC95E"), Dust = Color.Hex("B3A79F"), Snow = Color.Hex("E6F6FB");

    /// <summary>Sparks and dust where a bullet hits.</summary>
    public static readonly Template Impact = Make("Impact",
        sparks => Burst(sparks, ParticleShape.Spark, 5, Gradient.Fading(Gold), size: (0.035f, 0.06f), speed: (3, 7), spread: 70,
            lifetime: (0.1f, 0.2f), isAdditive: true),
        dust => Burst(dust, ParticleShape.Puff, 2, Gradient.Fading(Dust.WithAlpha(0.8f)),
            size: (0.08f, 0.14f), speed: (0.4f, 1), spread: 180, lifetime: (0.25f, 0.4f), growth: 2.2f),
        flash => Burst(flash, ParticleShape.Glow, 1, Gradient.Fading(Gold.WithAlpha(0.7f)), size: 0.4f, lifetime: 0.07f, isAdditive: true));

    /// <summary>
    /// The puffs shrink to 0.4 of their size while the shards keep theirs and fall faster, so the
    /// powder vanishes and the bits remain visible a little longer.
    /// </summary>
    public static readonly Template SnowImpact = Make("Snow impact",
        snow => Burst(snow, ParticleShape.Puff, 5, Gradient.Fading(Snow, 0.5f), size: (0.1f, 0.22f), speed: (1, 3), spread: 180,
            lifetime: (0.25f, 0.45f), growth: 0.4f, gravity: 0.6f),
        bits => Burst(bits, ParticleShape.Shard, 7, Snow, size: (0.04f, 0.08f), speed: (2, 5), spread: 120,
            lifetime: (0.3f, 0.5f), gravity: 1, spin: 600));

    /// <summary>
    /// The negative gravity lets the flames drift upwards, and the growth of 0.5 halves them on the
    /// way.
    /// </summary>
    public static readonly Template FireImpact = Make("Fire impact",
        fire => Burst(fire, ParticleShape.Puff, 2, new Gradient(Gold, Flame, Ember.WithAlpha(0)), size: (0.12f, 0.2f), speed: (0.5f, 1.5f),
            spread: 180, lifetime: (0.2f, 0.35f), growth: 0.5f, gravity: -0.3f));

    /// <summary>A jet of fire, 5 m long: smoke outside, white at the nozzle.</summary>
    public static readonly Template FireStream = new("Fire stream", stream =>
    {
        // The three layers nest because each one ends smaller than the one before: the outer puffs
        // grow to 0.45 to 0.68 (0.1 to 0.15 times 4.5), the middle ones to 0.28 to 0.44, the core
        // to 0.2 to 0.28. Keep that order of sizes when changing one, or the outer smoke no longer
        // frames the bright core.
        Pour(0, new Gradient(Ember.WithAlpha(0.6f), Ember.WithAlpha(0.5f), Smoke.WithAlpha(0)), 45, size: (0.1f, 0.15f), growth: 4.5f);
        Pour(1, new Gradient(Gold, Flame.WithAlpha(0.75f), Ember.WithAlpha(0)), 50, size: (0.07f, 0.11f), growth: 4);
        Pour(2, new Gradient(Core, Gold, Flame.WithAlpha(0)), 50, size: (0.05f, 0.07f), growth: 4);

        void Pour(int order, Gradient color, float rate, Between size, float growth) => stream.Add<ParticleEmitter>(fire =>
        {
            // Speed times lifetime gives the length of the jet: from 6.5 × 0.42 = 2.7 m for the
            // slowest puffs to 12.5 × 0.56 = 7 m for the fastest, and close to 5 m in the middle
            // of both ranges. If a weapon's reach changes, change these two together.
            Burst(fire, ParticleShape.Puff, 0, color, size, speed: (6.5f, 12.5f), spread: 6, lifetime: (0.42f, 0.56f), growth: growth,
                gravity: -0.15f, spin: 260);
            fire.rate = rate;
            // Burst was called with a count of 0 and so left a limit of 0; without this line there
            // would be no room for the poured particles. At 50 per second and at most 0.56 s of
            // life, about 28 are alive at once, well under 48.
            fire.most = 48;
            fire.isLooping = true;
            fire.order = order;
        });
    });

    /// <summary>Drops of blood that fly off a wounded person and move along with him.</summary>
    public static readonly Template Wound = Make("Wound",
        drops => Burst(drops, ParticleShape.Shard, 5, Palette.Blood, size: (0.04f, 0.1f), speed: (1.5f, 4), spread: 100,
            lifetime: (0.25f, 0.45f), gravity: 1, spin: 500),
        mist => Burst(mist, ParticleShape.Puff, 1, Gradient.Fading(Color.Hex("8E2347").WithAlpha(0.85f)),
            size: 0.16f, speed: 0.3f, spread: 180, lifetime: 0.2f, growth: 2));

    /// <summary>
    /// A heavier Wound: nearly three times the drops, larger and longer-lived, with four puffs of
    /// mist in place of one.
    /// </summary>
    public static readonly Template Blood = Make("Blood",
        drops => Burst(drops, ParticleShape.Shard, 14, Palette.Blood, size: (0.06f, 0.16f), speed: (2, 5.5f), spread: 75,
            lifetime: (0.4f, 0.8f), gravity: 1, spin: 600),
        mist => Burst(mist, ParticleShape.Puff, 4, Gradient.Fading(Color.Hex("8E2347").WithAlpha(0.8f)),
            size: (0.2f, 0.36f), speed: (0.5f, 1.4f), spread: 180, lifetime: (0.25f, 0.4f), growth: 1.8f));

    /// <summary>
    /// Explosions 1 m across, to be scaled to the blast's reach. A ring in the colour of the squad or of danger tells whose they are.
    /// </summary>
    public static readonly Template Explosion = Explode("Explosion", Palette.Squad), EnemyExplosion = Explode("Explosion", Palette.Hostile);

    /// <summary>
    /// The six fire layers go from outside to inside. Reach falls from 0.62 to 0.1 and lifetime
    /// from 0.48 s to 0.13 s, so the bright core goes out first and the soot last. A new layer
    /// belongs where its reach fits, because its place also sets its drawing order number. The ring
    /// ends at 0.4 × 1.25 = 0.5, the radius of a blast 1 m across. Only the ring uses the side's
    /// colour; the fire looks the same for friend and foe.
    /// </summary>
    private static Template Explode(string name, Color side) => Make(name, isBlast: true,
        soot => Fire(soot, 12, Soot, 0.62f, 0.19f, 0.48f, solid: 0.2f),
        smoke => Fire(smoke, 9, Smoke, 0.56f, 0.17f, 0.38f, solid: 0.3f),
        ember => Fire(ember, 11, Ember, 0.48f, 0.17f, 0.28f),
        flame => Fire(flame, 10, Flame, 0.36f, 0.17f, 0.23f),
        gold => Fire(gold, 8, Gold, 0.22f, 0.17f, 0.18f),
        core => Fire(core, 5, Core, 0.1f, 0.16f, 0.13f),
        sparks => Burst(sparks, ParticleShape.Spark, 22, Gradient.Fading(Gold), size: (0.008f, 0.016f), speed: (1.6f, 3), spread: 180,
            lifetime: (0.3f, 0.6f), isAdditive: true, drag: 3),
        rubble => Burst(rubble, ParticleShape.Shard, 12, Palette.Ink, size: (0.015f, 0.03f),
            speed: (1, 2.2f), spread: 180, lifetime: (0.5f, 0.9f), gravity: 0.8f, spin: 700),
        ring => Burst(ring, ParticleShape.GroundRing, 1, Gradient.Fading(side, 0.5f), size: 0.4f, lifetime: 0.6f, growth: 1.25f),
        shine => Burst(shine, ParticleShape.GroundGlow, 1, Gradient.Fading(Flame.WithAlpha(0.55f)),
            size: 0.75f, lifetime: 0.22f, isAdditive: true),
        glow => Burst(glow, ParticleShape.Glow, 1, Gradient.Fading(Flame.WithAlpha(0.5f)), size: 0.7f, lifetime: 0.12f, isAdditive: true));

    /// <summary>The glass of a car that a blast has hit, and the smoke of its engine.</summary>
    public static readonly Template BrokenCar = Make("Broken car",
        smoke =>
        {
            // The rate, duration and radius are set after this call because Burst resets the
            // duration to 0.05 s, far too short for an engine that keeps smoking.
            Burst(smoke, ParticleShape.Puff, 1, Gradient.Fading(Soot.WithAlpha(0.6f), 0.3f), size: (0.2f, 0.35f), speed: (0.8f, 1.4f),
                spread: 14, lifetime: (1.3f, 2), growth: 2.4f, spin: 30);
            (smoke.rate, smoke.duration, smoke.radius) = (6, 5, 0.25f);
        },
        glass => Burst(glass, ParticleShape.Shard, 24, Palette.LightGlass, size: (0.04f, 0.1f), speed: (2, 5), spread: 100,
            lifetime: (0.5f, 0.9f), gravity: 1, spin: 700));

    /// <summary>An explosion in gold and bright colours, for fireworks.</summary>
    public static readonly Template Firework = Make("Firework", isBlast: true,
        Stars(Color.Hex("FF6B8A")), Stars(Color.Hex("FFD75E")), Stars(Palette.Spark), Stars(Color.Hex("B07CE8")),
        smoke => Fire(smoke, 6, Smoke, 0.7f, 0.3f, 0.7f),
        core => Fire(core, 5, Core, 0.3f, 0.34f, 0.24f),
        glow => Burst(glow, ParticleShape.Glow, 1, Gradient.Fading(Gold.WithAlpha(0.9f)), size: 2, lifetime: 0.3f, isAdditive: true));

    /// <summary>
    /// Both layers are additive, so they brighten what is behind them, and the single glow is gone
    /// before the longest-lived sparks are.
    /// </summary>
    public static readonly Template Electricity = Make("Electricity",
        sparks => Burst(sparks, ParticleShape.Spark, 9, Gradient.Fading(Palette.Spark), size: (0.03f, 0.06f), speed: (2, 6), spread: 180,
            lifetime: (0.1f, 0.3f), isAdditive: true),
        glow => Burst(glow, ParticleShape.Glow, 1, Gradient.Fading(Palette.Spark.WithAlpha(0.7f)),
            size: 0.8f, lifetime: 0.15f, isAdditive: true));

    /// <summary>Dirt thrown up where something heavy hits the ground.</summary>
    public static readonly Template GroundHit = Make("Ground hit",
        dirt => Burst(dirt, ParticleShape.Shard, 12, Palette.DarkAsphalt, size: (0.05f, 0.13f), speed: (2, 5), spread: 60,
            lifetime: (0.4f, 0.7f), gravity: 1, spin: 600),
        dust =>
        {
            // The dust stays level and starts from a circle of 0.35, while the dirt above is
            // thrown up and falls back. The drag of 4 brakes the fast start, so the puffs slow
            // down as they spread.
            Burst(dust, ParticleShape.Puff, 14, Gradient.Fading(Dust.WithAlpha(0.7f), 0.2f),
                size: (0.12f, 0.26f), speed: (2.5f, 5), spread: 180, lifetime: (0.35f, 0.7f), growth: 1.9f, drag: 4);
            (dust.isLevel, dust.radius) = (true, 0.35f);
        });

    /// <summary>A thick cloud that hangs for about four seconds.</summary>
    public static readonly Template Cloud = Make("Smoke cloud", smoke =>
    {
        // The second argument of Fading is the share of the lifetime before the fade begins. At
        // 0.7, a puff that lives 3 s stays dense for 2.1 s and one that lives 4 s for 2.8 s, so
        // the cloud thins out over its last second or so. The drag of 2 stops the puffs from
        // drifting apart.
        Burst(smoke, ParticleShape.Puff, 16, Gradient.Fading(Color.Hex("8D86A0").WithAlpha(0.9f), 0.7f), size: (0.5f, 0.9f), speed: (1, 3),
            spread: 180, lifetime: (3, 4), growth: 1.6f, spin: 20, drag: 2);
        smoke.radius = 0.4f;
    });

    /// <summary>Green light that rises around a healed person until the effect's duration ends.</summary>
    public static readonly Template Healing = Make("Healing",
        motes =>
        {
            // The 14 motes of the burst make the effect visible at once, and the rate set below
            // keeps new ones coming. The slight negative gravity makes them rise, though they
            // start in all directions.
            Burst(motes, ParticleShape.Glow, 14, Gradient.Fading(Color.Hex("4FD98A"), 0.6f),
                size: (0.2f, 0.38f), speed: (0.3f, 0.8f), spread: 180, lifetime: (0.6f, 1.1f), gravity: -0.2f);
            (motes.rate, motes.radius) = (22, 0.75f);
        },
        ring => Burst(ring, ParticleShape.GroundRing, 1, Gradient.Fading(Color.Hex("57C795")), size: 0.3f, lifetime: 0.5f, growth: 4));

    /// <summary>Gold light around the player when an objective is done.</summary>
    public static readonly Template Triumph = Make("Triumph",
        ring => Burst(ring, ParticleShape.GroundRing, 1, Gradient.Fading(Gold), size: 0.3f, lifetime: 0.6f, growth: 6),
        rays => Burst(rays, ParticleShape.Spark, 20, Gradient.Fading(Gold, 0.4f), size: (0.06f, 0.1f), speed: (4, 8), spread: 30,
            lifetime: (0.5f, 0.9f), isAdditive: true, drag: 2),
        shine => Burst(shine, ParticleShape.GroundGlow, 1, Gradient.Fading(Gold.WithAlpha(0.6f)),
            size: 2, lifetime: 0.6f, isAdditive: true));

    /// <summary>A blast of cold, 1 m across.</summary>
    public static readonly Template Frost = Make("Frost",
        haze => Fire(haze, 14, Color.Hex("5E86B8").WithAlpha(0.85f), 0.62f, 0.16f, 0.6f, solid: 0.2f),
        mist => Fire(mist, 14, Color.Hex("6FB8DC").WithAlpha(0.9f), 0.5f, 0.14f, 0.46f, solid: 0.3f),
        rime => Fire(rime, 12, Color.Hex("A9DDF0"), 0.36f, 0.12f, 0.34f),
        core => Fire(core, 8, Snow, 0.2f, 0.11f, 0.24f),
        ice => Burst(ice, ParticleShape.Shard, 30, Color.Hex("BFEFFA"),
            size: (0.02f, 0.05f), speed: (1, 2.4f), spread: 180, lifetime: (0.5f, 0.9f), gravity: 0.7f, spin: 500),
        ring => Burst(ring, ParticleShape.GroundRing, 1, Gradient.Fading(Snow), size: 0.12f, lifetime: 0.35f, growth: 5.5f),
        shine => Burst(shine, ParticleShape.GroundGlow, 1, Gradient.Fading(Color.Hex("5FB4E8").WithAlpha(0.6f)),
            size: 0.6f, lifetime: 0.5f));

    /// <summary>
    /// Built when an ice block first asks for it, then shared: Lazy runs the function once and
    /// hands out the same mesh afterwards. Anything that alters this mesh would therefore alter the
    /// other blocks too, so per-block settings belong on the renderer.
    /// </summary>
    private static readonly Lazy<Mesh> Ice = new(static () =>
    {
        var block = new MeshBuilder();
        var (deep, bright) = (Color.Hex("5FB4D8"), Color.Hex("DDF6FF"));
        block.Blob(new Vector3(0, 1.7f, 0), new Vector3(1.15f, 1.9f, 1.15f), deep, bright.Glowing(0.3f), roughness: 0.16f);
        // Six spikes lean out of the block, 60 degrees apart and starting at 20. Their length
        // repeats every three steps (1.35, 1.55, 1.75) and their height every two (0.9, 1.6). As 2
        // and 3 share no factor, all six combinations differ: spike 0 ends at 1.35 and 0.9, spike
        // 3 at 1.35 and 1.6.
        for (int i = 0; i < 6; i++)
        {
            var way = Headings.ToDirection(i * 60 + 20);
            block.Bar(way * 0.7f, way * (1.35f + i % 3 * 0.2f) + new Vector3(0, 0.9f + i % 2 * 0.7f, 0), 0.5f, bright, 0.02f);
        }
        return block.Build();
    });

    /// <summary>The ice around a frozen body, scaled to its size. The mesh is two units wide.</summary>
    public static readonly Template IceBlock = new("Ice", ice =>
    {
        ice.Add<MeshRenderer>(renderer =>
        {
            renderer.mesh = Ice.Value;
            renderer.alpha = 0.78f;
            // The body inside has to show through, so the block is partly transparent, and a solid
            // shadow would not match that.
            renderer.castsShadow = false;
        });
    });

    /// <summary>
    /// Two rings of random size and lifetime spread at different paces. Growth multiplies the
    /// starting size, so they end between 0.3 × 9 = 2.7 and 0.5 × 9 = 4.5.
    /// </summary>
    public static readonly Template ShockWave = Make("Shock wave",
        ring => Burst(ring, ParticleShape.GroundRing, 2, Gradient.Fading(Core), size: (0.3f, 0.5f), lifetime: (0.35f, 0.5f), growth: 9),
        dust => Burst(dust, ParticleShape.Puff, 14, Gradient.Fading(Dust.WithAlpha(0.7f)), size: (0.2f, 0.35f), speed: (4, 6), spread: 180,
            lifetime: (0.3f, 0.5f), growth: 1.6f, drag: 4));

    /// <summary>A blow to the ground: a ring that grows to the blow's reach of 5 m, with dust and stones running outwards.</summary>
    public static readonly Template Quake = Make("Quake look",
        ring => Burst(ring, ParticleShape.GroundRing, 1, Gradient.Fading(Core), size: 0.2f, lifetime: 0.35f, growth: 25),
        dust => Roll(dust, ParticleShape.Puff, 34, Gradient.Fading(Dust.WithAlpha(0.8f)), (0.3f, 0.5f)),
        stones => Roll(stones, ParticleShape.Shard, 16, Palette.DarkPaving, (0.08f, 0.16f)));

    /// <summary>
    /// What a falling giant throws up: dust and stones that run outwards, and a cloud that stays over the body. Gold light breaks out of
    /// it.
    /// </summary>
    public static readonly Template GiantFall = Make("Giant's fall",
        rays => Burst(rays, ParticleShape.Spark, 44, Gradient.Fading(Gold, 0.5f), size: (0.1f, 0.18f), speed: (6, 13), spread: 45,
            lifetime: (0.7f, 1.3f), isAdditive: true, drag: 1.5f),
        shine => Burst(shine, ParticleShape.GroundGlow, 1, Gradient.Fading(Gold.WithAlpha(0.8f)), size: 5, lifetime: 1.4f,
            isAdditive: true),
        ring => Burst(ring, ParticleShape.GroundRing, 2, Gradient.Fading(Core), size: (0.4f, 0.6f), lifetime: (0.5f, 0.7f), growth: 12),
        stones => Burst(stones, ParticleShape.Shard, 24, Palette.DarkPaving, size: (0.08f, 0.2f), speed: (3, 7), spread: 70,
            lifetime: (0.5f, 0.9f), gravity: 1, spin: 500),
        dust =>
        {
            // The fast one of two dust layers: it races outwards and is gone within a second. The
            // cloud below starts slower, from a wider circle, and lives up to 1.6 s, so it is what
            // remains over the body.
            Burst(dust, ParticleShape.Puff, 34, Gradient.Fading(Dust.WithAlpha(0.8f), 0.2f), size: (0.25f, 0.5f), speed: (5, 9),
                spread: 180, lifetime: (0.6f, 1), growth: 1.8f, spin: 90, drag: 3);
            (dust.isLevel, dust.radius) = (true, 0.8f);
        },
        cloud =>
        {
            Burst(cloud, ParticleShape.Puff, 18, Gradient.Fading(Dust.WithAlpha(0.65f), 0.3f), size: (0.35f, 0.7f), speed: (0.8f, 2),
                spread: 180, lifetime: (0.9f, 1.6f), growth: 1.8f, spin: 30, drag: 2);
            (cloud.isLevel, cloud.radius) = (true, 1.3f);
        });

    public static readonly Template FloatingText = new("Floating text", text =>
    {
        text.Add<WorldText>(letters => (letters.height, letters.tilt) = (0.28f, 5));
        text.Add<FloatingTextDisplayer>();
    });

    /// <summary>
    /// Makes Triumph available under the path that the objective display uses. The function is only
    /// called when the resource is wanted, so registering doesn't fetch the template.
    /// </summary>
    internal override void Register() => Resources.Add(ObjectiveDisplay.RaysPath, static () => Triumph);

    /// <summary>
    /// Callers outside this class get plain effects; the light and wind of a blast can only be
    /// asked for through the private overload.
    /// </summary>
    public static Template Make(string name, params Action<ParticleEmitter>[] layers) => Make(name, false, layers);

    private static Template Make(string name, bool isBlast, params Action<ParticleEmitter>[] layers) => new(name, effect =>
    {
        for (int i = 0; i < layers.Length; i++)
        {
            // Copies for the closure below. A for loop has one variable i for all its rounds, so
            // an action that ran after the loop would see the final value: with three layers, i
            // would be 3 and layers[i] out of range.
            var configure = layers[i];
            int order = i;
            effect.Add<ParticleEmitter>(emitter =>
            {
                // Set before the layer's own action, which can therefore still choose another
                // order. Burst doesn't touch this field, so the number survives it.
                emitter.order = order;
                configure(emitter);
            });
        }
        if (isBlast)
        {
            // The same flame-coloured light serves each blast, whatever the colours of its layers,
            // fireworks included. Its brightness is set through the FadingLight, which starts at 3
            // and lasts a quarter of a second.
            effect.Add<PointLight>(light => (light.color, light.radius) = (Flame, 11.5f));
            effect.Add<FadingLight>(light => (light.seconds, light.intensity) = (0.25f, 3));
            effect.Add<BlastWind>();
        }
        // Added last, when the emitters and the light are already on the object.
        effect.Add<Effect>();
    });

    /// <summary>
    /// Sets up a short burst and writes each field it covers, defaults included, so a value set on
    /// one of them before the call is lost. It leaves order, rate, radius, looping and the level
    /// and flat flags alone. Without a speed, particles stay where they appear; a growth of 1 keeps
    /// their size, less shrinks them, and a negative gravity lets them rise.
    /// </summary>
    public static void Burst(ParticleEmitter emitter, ParticleShape shape, int count, Gradient color, Between size,
        Between speed = default, float spread = 0,
        Between? lifetime = null, float growth = 1, float gravity = 0, float spin = 0, bool isAdditive = false, float drag = 0)
    {
        emitter.shape = shape;
        emitter.burst = count;
        // Follows from the count, so a count of 0 gives a limit of 0. Emitters that only pour by
        // rate have to set their own limit after the call.
        emitter.most = count * 3;
        emitter.color = color;
        emitter.size = size;
        emitter.speed = speed;
        emitter.spread = spread;
        // The parameter is nullable because a Between of 0.3 can't be a default value in C#, and
        // its plain default would mean a lifetime of zero.
        emitter.lifetime = lifetime ?? 0.3f;
        emitter.growth = growth;
        emitter.gravity = gravity;
        emitter.spin = spin;
        emitter.isAdditive = isAdditive;
        emitter.drag = drag;
        // Long enough for a single burst. Effects that keep emitting set a longer duration or
        // loop.
        emitter.duration = 0.05f;
    }

    /// <summary>Sets the ground or a person on fire, within a radius in metres.</summary>
    /// <param name="rate">Flames per second.</param>
    /// <param name="height">Height of the tallest flames, in metres.</param>
    /// <param name="seconds">How long the fire burns; null burns as long as the object is active.</param>
    public static ParticleEmitter[] AddFlames(SceneObject burning, float radius, float rate, float height = 1, float? seconds = null)
    {
        // The emitters sit on a child that points upwards, so the flames rise while the burning
        // object keeps its own rotation.
        var fire = burning.AddChild("Flames", static flames => flames.transform.forward = Vector3.UnitY);
        return
        [
            Pour(ParticleShape.Glow, new Gradient(Flame.WithAlpha(0.3f), Flame.WithAlpha(0)),
                rate / 6, size: (0.4f, 0.7f), speed: (0.4f, 0.8f), lifetime: (0.3f, 0.5f), isAdditive: true),
            Pour(ParticleShape.Flame, new Gradient((0, Gold), (0.55f, Flame), (1, Ember.WithAlpha(0))),
                rate, size: (0.14f * height, 0.3f * height), speed: (0.8f, 1.8f), lifetime: (0.3f, 0.6f)),
            Pour(ParticleShape.Shard, new Gradient(Core, Flame), rate / 8,
                size: (0.02f, 0.04f), speed: (1.2f, 2.4f), lifetime: (0.5f, 0.9f)),
        ];

        ParticleEmitter Pour(ParticleShape shape, Gradient color, float perSecond, Between size, Between speed, Between lifetime,
            bool isAdditive = false) => fire.Add<ParticleEmitter>(tongues =>
            {
                // The count of 0 means no opening burst: the flames build up from the rate alone.
                // They shrink to 0.3 of their size as they rise, which gives them their tips.
                Burst(tongues, shape, 0, color, size, speed, spread: 10, lifetime, growth: 0.3f, gravity: -0.15f, spin: 400, isAdditive);
                tongues.rate = perSecond;
                // One second's worth is enough, since no layer's particles live longer than 0.9 s.
                // The extra one covers rates below 1: with a rate of 4, the glow gets 4 / 6 = 0.67
                // per second, which the cast cuts to 0.
                tongues.most = (int)perSecond + 1;
                tongues.radius = radius;
                tongues.isFlat = true;
                (tongues.duration, tongues.isLooping) = (seconds ?? 1, seconds == null);
            });
    }

    /// <summary>Adds flickering embers on the ground. They are seen also where a crowd makes the flames thin.</summary>
    /// <param name="radius">Of the burning ground, in metres.</param>
    public static ParticleEmitter AddGlowingGround(SceneObject burning, float radius, float seconds)
    {
        const float Largest = 0.9f;
        return burning.AddChild("Embers", static ground => ground.transform.forward = Vector3.UnitY).Add<ParticleEmitter>(embers =>
        {
            // The 30 embers light the ground from the first moment, and the rate keeps it lit.
            // Each one fades in and out through its gradient, and as they start at different
            // times, the ground flickers.
            Burst(embers, ParticleShape.GroundGlow, 30,
                new Gradient((0, Flame.WithAlpha(0)), (0.3f, Flame.WithAlpha(0.9f)), (0.6f, Ember.WithAlpha(0.8f)),
                    (1, Ember.WithAlpha(0))), size: (0.5f, Largest), speed: 0, lifetime: (0.5f, 0.9f));
            (embers.rate, embers.most, embers.duration) = (75, 64, seconds);
            (embers.radius, embers.isFlat) = (radius - Largest / 2, true);
        });
    }

    /// <summary>A ring of particles that runs outwards along the ground.</summary>
    private static void Roll(ParticleEmitter emitter, ParticleShape shape, int count, Gradient color, Between size)
    {
        Burst(emitter, shape, count, color, size, spread: 180, growth: 1.4f, spin: 200);
        (emitter.isLevel, emitter.radius) = (true, 0.3f);
    }

    /// <summary>One layer of a fireball: it bursts outwards, then hangs in the air until it fades.</summary>
    /// <param name="solid">The share of its lifetime before it starts to fade. Smoke that outlasts the flames hides the fight.</param>
    private static void Fire(ParticleEmitter emitter, int count, Color color, float reach, float size, float seconds, float solid = 0.6f)
    {
        // The puffs start fast, at 7 to 14 times the reach, and the drag of 13 stops them soon
        // after. How far they get depends on both, so changing the drag alone changes the size of
        // each fireball. For the soot of an explosion, with a reach of 0.62, the speeds are 4.3 to
        // 8.7 and the sizes 0.13 to 0.25. Lifetimes differ by a fifth, so a layer doesn't vanish
        // all at once.
        Burst(emitter, ParticleShape.Puff, count, Gradient.Fading(color, solid), size: (size * 0.7f, size * 1.3f),
            speed: (reach * 7, reach * 14), spread: 180,
            lifetime: (seconds * 0.8f, seconds), growth: 0.35f, gravity: -0.12f, spin: 60, drag: 13);
        emitter.radius = 0.1f;
    }

    /// <summary>
    /// Returns a layer action instead of filling an emitter, so that Firework can list one per
    /// colour. Each call keeps its own colour; the four together throw 56 sparks.
    /// </summary>
    private static Action<ParticleEmitter> Stars(Color color) => stars =>
        Burst(stars, ParticleShape.Spark, 14, Gradient.Fading(color, 0.4f),
            size: (0.05f, 0.09f), speed: (5, 8), spread: 180, lifetime: (0.35f, 0.7f), gravity: 0.35f, isAdditive: true, drag: 3);
}
