namespace Grimsquad.Desktop.Drawing;

/// <summary>Draws the particles of an emitter in their shape.</summary>
internal sealed class ParticlePainter(EffectBatch batch)
{
    private static readonly Color Core = Color.Hex("FFFAE1");

    // Among enemies, clouds and flames are thinner near the leader. Flashes, sparks and splinters stay as they are.
    private const float Thinned = 0.65f; // the share of their opacity that they lose at most
    private const float NearLeader = 5; // metres from him within which they lose all of it
    private const float FarFromLeader = 10; // metres from him from which on they lose nothing

    private Vector3 _leader;
    private float _press;

    /// <summary>Sets where the leader is, and how hard enemies press him, from 0 to 1.</summary>
    public void MakeRoom(Vector3 leader, float press) => (_leader, _press) = (leader, press);

    public void Draw(ParticleEmitter emitter)
    {
        var toWorld = emitter.isLocal ? emitter.transform.toWorld : Matrix4x4.Identity;
        bool isCloud = _press > 0 && emitter.shape is ParticleShape.Puff or ParticleShape.Glow or ParticleShape.Flame;
        int drawn = 0;
        foreach (ref readonly var particle in emitter.particles)
        {
            float age = particle.age / particle.lifetime;
            var color = emitter.color.At(age);
            var place = emitter.isLocal ? Vector3.Transform(particle.position, toWorld) : particle.position;
            color = color.WithAlpha(color.a * emitter.alpha * (isCloud ? ThicknessAt(place) : 1));
            if (color.a <= 0)
                continue;
            float size = particle.size * float.Lerp(1, emitter.growth, age);
            uint paint = EffectBatch.Paint(color, emitter.isAdditive);
            uint clear = EffectBatch.Paint(color.WithAlpha(0));
            switch (emitter.shape)
            {
                case ParticleShape.Puff:
                    // Puffs are nearer to the camera than the ground that they touch, and each is a little nearer than the last.
                    DrawPuff(batch.TowardsEye(place, size * 1.3f + 0.01f * drawn++), size, particle, color, emitter.isAdditive);
                    break;
                case ParticleShape.Spark:
                    var flight = emitter.isLocal ? Vector3.TransformNormal(particle.velocity, toWorld) : particle.velocity;
                    float speed = flight.Length();
                    if (speed > 0.01f)
                        batch.Beam(place - flight / speed * size * 6, place, size * 0.3f, size, clear, paint);
                    break;
                case ParticleShape.Shard:
                    DrawShard(place, size, particle, color, emitter.isAdditive);
                    break;
                case ParticleShape.Glow:
                    DrawGlow(place, size, paint, clear);
                    break;
                case ParticleShape.Flash:
                    DrawFlash(place, emitter.transform.forward, particle.angle, size, color);
                    break;
                case ParticleShape.Flame:
                    DrawFlame(batch.TowardsEye(place, size), particle, size, color);
                    break;
                case ParticleShape.GroundGlow:
                    batch.Disc(place + new Vector3(0, 0.05f, 0), new Vector3(size, 0, 0), new Vector3(0, 0, size), paint, clear, 24);
                    break;
                case ParticleShape.GroundRing:
                    batch.Ring(place + new Vector3(0, 0.05f, 0), size, size * 1.1f, paint, clear);
                    break;
            }
        }
    }

    private float ThicknessAt(Vector3 place) => 1 - Thinned * _press
        * Math.Clamp((FarFromLeader - Vector3.Distance(place, _leader)) / (FarFromLeader - NearLeader), 0, 1);

    /// <summary>
    /// Draws a disc that faces the camera. It is nearer to it, and smaller, so that it looks the same but the ground doesn't cut it off.
    /// </summary>
    private void DrawGlow(Vector3 place, float size, uint middle, uint rim)
    {
        const float Nearer = 2.2f; // metres for each metre of the disc's radius
        float share = 1 / (1 + Nearer * size / Vector3.Distance(place, batch.eye));
        size *= share;
        batch.Disc(Vector3.Lerp(batch.eye, place, share), batch.right * size, batch.up * size, middle, rim);
    }

    private void DrawPuff(Vector3 center, float size, in Particle particle, Color color, bool shines)
    {
        const int Corners = 8;
        // The shady side is redder for fire, and darker for smoke.
        var shade = color.r > 0.78f && color.r > color.b ? Color.Mix(color, new Color(1, 0.47f, 0.2f, color.a), 0.3f) : color.Times(0.78f);
        uint plain = EffectBatch.Paint(color, shines), dark = EffectBatch.Paint(shade, shines);
        uint light = EffectBatch.Paint(Color.Mix(color, Color.White.WithAlpha(color.a), 0.16f), shines);

        Span<Vector2> outline = stackalloc Vector2[Corners + 1];
        for (int i = 0; i < Corners; i++)
        {
            var (sin, cos) = MathF.SinCos(particle.angle + i * MathF.Tau / Corners);
            // A fixed, uneven radius for each corner.
            float radius = 0.82f + (particle.seed * 31 + i * 97) % 64 / 210f;
            outline[i] = new Vector2(cos, sin) * radius;
        }
        outline[Corners] = outline[0];
        for (int i = 0; i < Corners; i++)
        {
            var (a, b) = (outline[i], outline[i + 1]);
            var middle = (a + b) / 2;
            float facing = middle.Y - middle.X * 0.5f;
            batch.Triangle(center, InPicture(center, a * size), InPicture(center, b * size),
                facing > 0.35f ? light : facing < -0.35f ? dark : plain);
        }
    }

    private void DrawShard(Vector3 center, float size, in Particle particle, Color color, bool shines)
    {
        var (sin, cos) = MathF.SinCos(particle.angle);
        // The scrap tumbles, so that its width changes.
        float breadth = 0.25f + 0.75f * MathF.Abs(MathF.Sin(particle.angle * 1.7f + particle.seed));
        var (along, across) = (new Vector2(cos, sin) * size, new Vector2(-sin, cos) * size * breadth);
        uint light = EffectBatch.Paint(color, shines), dark = EffectBatch.Paint(color.Times(0.8f), shines);
        batch.Triangle(InPicture(center, along), InPicture(center, across), InPicture(center, -along), light);
        batch.Triangle(InPicture(center, along), InPicture(center, -across), InPicture(center, -along * 0.8f), dark);
    }

    /// <summary>Draws a flame that leans to one side, with a brighter one inside.</summary>
    private void DrawFlame(Vector3 place, in Particle particle, float size, Color color)
    {
        var up = Vector3.Normalize(particle.velocity);
        var aside = Vector3.Normalize(Vector3.Cross(up, batch.eye - place));
        var tip = up * 2.1f + aside * (0.5f * MathF.Sin(particle.angle));
        foreach (float part in (ReadOnlySpan<float>)[1, 0.55f])
        {
            uint paint = EffectBatch.Paint(part == 1 ? color : Color.Mix(color, Core.WithAlpha(color.a), 0.4f));
            float reach = size * part;
            var (left, right) = (place - aside * (0.62f * reach), place + aside * (0.62f * reach));
            batch.Triangle(left, place - up * (0.7f * reach), right, paint);
            batch.Triangle(left, place + tip * reach, right, paint);
            place = batch.TowardsEye(place, 0.02f);
        }
    }

    /// <summary>
    /// Draws three nested stars, the outermost in the particle's colour. Each has three points around its length, so that it can be seen
    /// from any side.
    /// </summary>
    private void DrawFlash(Vector3 place, Vector3 forward, float angle, float size, Color color)
    {
        for (int i = 0; i < 3; i++)
        {
            uint paint = EffectBatch.Paint(Color.Mix(color, Core.WithAlpha(color.a), i / 2f));
            float reach = (1 - i * 0.25f) * size;
            place = batch.TowardsEye(place, 0.12f);
            var side = Vector3.Normalize(Vector3.Cross(forward, batch.eye - place));
            var (ahead, aside) = (forward * reach, side * reach);
            for (int corner = 0; corner < 3; corner++)
            {
                var point = aside * (1.15f * MathF.Cos(angle + corner * MathF.Tau / 3));
                batch.Triangle(place - ahead * 0.05f, place + ahead * 0.35f + point * 0.24f, place + ahead * 1.05f, paint);
                batch.Triangle(place, place + ahead * 0.45f, place + ahead * 0.42f + point * 0.55f, paint);
                batch.Triangle(place - ahead * 0.1f, place + ahead * 0.2f, place - ahead * 0.02f + point * 0.36f, paint);
            }
        }
    }

    private Vector3 InPicture(Vector3 center, Vector2 offset) => center + batch.right * offset.X + batch.up * offset.Y;
}
