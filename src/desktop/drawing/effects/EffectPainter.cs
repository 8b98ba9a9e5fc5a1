using Raylib_cs;

namespace Grimsquad.Desktop.Drawing;

/// <summary>Draws everything that isn't solid: rings, lines, particles, weather and letters.</summary>
internal sealed class EffectPainter : IDisposable
{
    private readonly EffectBatch _batch = new();
    private readonly ParticlePainter _particles;
    private readonly BandPainter _bands;
    private readonly RingPainter _rings;
    private readonly FanPainter _fans;
    private readonly TextPainter _texts;
    private readonly WeatherPainter _weather;
    private readonly LampPainter _lamps;
    private readonly List<(float depth, Component effect)> _sorted = [];

    public EffectPainter()
    {
        _particles = new ParticlePainter(_batch);
        _bands = new BandPainter(_batch);
        _rings = new RingPainter(_batch);
        _fans = new FanPainter(_batch);
        _texts = new TextPainter(_batch);
        _weather = new WeatherPainter(_batch);
        _lamps = new LampPainter(_batch);
    }

    /// <summary>Whether something is about to strike the leader. Less important signs step back then.</summary>
    public bool isLeaderThreatened => _rings.isLeaderThreatened;

    /// <summary>Draws fans of light and rings on the ground. Call this before drawing anything transparent.</summary>
    /// <param name="leader">The place around which dangers are marked.</param>
    /// <param name="press">How hard enemies press the leader, from 0 to 1.</param>
    public void DrawOnGround(in CameraView view, Vector3 leader, float press)
    {
        _rings.Watch(leader, press);
        Begin(view);
        foreach (var fan in GroundFan.shown)
            _fans.Draw(fan);
        DrawRings(view, areWarnings: false);
        DrawRings(view, areWarnings: true);
        End();
    }

    /// <param name="leader">The place around which they are thinner.</param>
    /// <param name="press">How much so, from 0 to 1.</param>
    public void Draw(in CameraView view, Vector3 leader, float press)
    {
        Begin(view);
        _particles.MakeRoom(leader, press);
        _batch.sparesFighters = PixelMarks.areUsed;
        if (!view.isStudio)
            _lamps.Draw(view, isWet: !Weather.shown.IsEmpty && !Weather.shown[0].isSnow,
                isSnowy: !Weather.shown.IsEmpty && Weather.shown[0].isSnow);

        Sort(view);
        foreach (var (_, effect) in _sorted)
        {
            switch (effect)
            {
                case ParticleEmitter emitter: _particles.Draw(emitter); break;
                case LineRenderer line: _bands.Draw(line); break;
                case TrailRenderer trail: _bands.Draw(trail); break;
            }
        }
        if (!view.isStudio)
        {
            foreach (var weather in Weather.shown)
                _weather.Draw(weather, view.middle);
        }
        End();
        _batch.sparesFighters = false;
    }

    /// <summary>Draws what is always visible.</summary>
    /// <param name="hasTexts">Otherwise <see cref="DrawTexts"/> is called later.</param>
    public void DrawOnTop(in CameraView view, bool hasTexts)
    {
        Begin(view);
        if (PixelMarks.areUsed)
        {
            // On the roof of a car, the ring of somebody behind it would look as if he stood there.
            PixelMarks.KeepBelow(PixelMark.Figure);
            if (isLeaderThreatened)
            {
                foreach (var ring in GroundRing.shown)
                    _rings.DrawAlarm(ring);
            }
            DrawThrough(view, static ring => ring.glimmer); // above the alarm, so that he finds his feet
            DrawThrough(view, static ring => ring.isWarning ? 1 : 0); // dangers stay above the rings that glimmer
            PixelMarks.KeepTo(PixelMark.Giant);
        }
        Rlgl.DisableDepthTest();
        if (!isLeaderThreatened)
            DrawThrough(view, static ring => ring.glimmer);
        if (PixelMarks.areUsed)
        {
            PixelMarks.KeepTo(PixelMark.Figure);
            if (!isLeaderThreatened) // his ring would cover the danger in pieces
                DrawThrough(view, static ring => ring.glimmer);
            DrawThrough(view, static ring => ring.overBodies);
            PixelMarks.KeepBelow(PixelMark.Squad);
        }
        if (hasTexts)
            AddTexts(view);
        _batch.Flush();
        PixelMarks.Stop();
        Rlgl.EnableDepthTest();
        End();
    }

    /// <summary>Draws the texts of the world over a finished picture.</summary>
    public void DrawTexts(in CameraView view)
    {
        Begin(view);
        AddTexts(view);
        End();
    }

    public void Dispose() => _batch.Dispose();

    private void AddTexts(in CameraView view)
    {
        foreach (var text in WorldText.shown)
        {
            if (view.frustum.Sees(text.transform.position, 2))
                _texts.Draw(text);
        }
    }

    private void DrawRings(in CameraView view, bool areWarnings)
    {
        foreach (var ring in GroundRing.shown)
        {
            if (ring.isWarning == areWarnings && view.frustum.Sees(ring.transform.position, ring.radius + 1))
                _rings.Draw(ring);
        }
    }

    /// <summary>Draws the rings that show through what stands on them.</summary>
    /// <param name="strengthOf">Returns how strongly a ring shows through, or 0.</param>
    private void DrawThrough(in CameraView view, Func<GroundRing, float> strengthOf)
    {
        foreach (var ring in GroundRing.shown)
        {
            float strength = strengthOf(ring);
            if (strength > 0 && view.frustum.Sees(ring.transform.position, ring.radius + 1))
                _rings.DrawThrough(ring, strength);
        }
        _batch.Flush();
    }

    private void Begin(in CameraView view)
    {
        Rlgl.DisableDepthMask();
        Rlgl.DisableBackfaceCulling();
        _batch.Begin(view.camera, view.toPicture);
    }

    private void End()
    {
        _batch.Flush();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
    }

    private void Sort(in CameraView view)
    {
        // Effects with a higher order count as slightly nearer.
        const float OrderStep = 1e-3f;
        _sorted.Clear();
        foreach (var emitter in ParticleEmitter.shown)
        {
            if (!emitter.particles.IsEmpty)
                _sorted.Add((view.DepthOf(emitter) - emitter.order * OrderStep, emitter));
        }
        foreach (var line in LineRenderer.shown)
            _sorted.Add((view.DepthOf(line), line));
        foreach (var trail in TrailRenderer.shown)
            _sorted.Add((view.DepthOf(trail), trail));
        _sorted.Sort(static (one, other) => other.depth.CompareTo(one.depth));
    }
}
