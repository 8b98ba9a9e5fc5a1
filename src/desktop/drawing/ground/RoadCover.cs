/*
 * Lays a repeating 50-metre square of street detail around the middle of the view: puddles, or
 * tracks and drifts once the snow is deep enough. Both meshes are built with the object, and each
 * call of Draw picks one and places four copies of it. When pixel marks are in use, it makes three
 * passes: an invisible flat copy finds the pixels with a road close beneath, the visible pattern
 * keeps to them, and another flat copy cleans up the marks. The passes depend on each other, so
 * their order matters.
 */
using Raylib_cs;

namespace Grimsquad.Desktop.Drawing;

/// <summary>
/// Puddles, or snowdrifts and tracks, on the streets. The pattern repeats all over the world, just above the height of roads. Higher ground
/// hides it, and over lower ground, such as a river, it isn't drawn.
/// </summary>
internal sealed class RoadCover : IDisposable
{
    private const float Area = 50, Lift = 0.016f, SnowLift = 0.045f;

    /// <summary>
    /// In metres: how far below the pattern a road may be, and the pattern's thickness while it is only used to find roads.
    /// </summary>
    private const float Depth = 0.06f, Flat = 0.001f;

    /// <summary>How much snow lies in the tracks, from 0 to 1.</summary>
    private const float SnowInTracks = 0.78f;

    /// <summary>The depth of snow from which on it drifts.</summary>
    private const float Drifting = 0.6f;

    private static readonly Color Rim = Color.Hex("434662"), Water = Color.Hex("4A5378").Glowing(0.06f);
    /// <summary>
    /// Footprints take Track, while the wheel tracks take Shade.
    /// </summary>
    private static readonly Color Drift = Color.Hex("BCCBE8"), Track = Color.Hex("2C4272"), Shade = Color.Hex("51699A");

    private readonly GpuMesh _puddles = new(MeshBuilder.Make(AddPuddles)), _snow = new(MeshBuilder.Make(AddSnow));

    /// <summary>Whether there are drifts, which are higher than the floors of houses.</summary>
    public static bool isDrifting => Weather.snow >= Drifting;

    public void Draw(SolidProgram program, in CameraView view)
    {
        // Thin snow thaws on the streets.
        bool isSnow = isDrifting;
        var (mesh, lift) = isSnow ? (_snow, SnowLift) : (_puddles, Lift);
        // Subtracting half a square picks the two squares per axis that surround the view's
        // middle. At x = 60, 60 / 50 - 0.5 = 0.7 rounds down to 0, so copies at 0 and 50 cover 0
        // to 100. The middle thus stays at least 25 m from the outer border.
        var corner = new Vector2(view.middle.X, view.middle.Z) / Area - new Vector2(0.5f);
        // The pattern gets less snow than its surroundings, and the value must be put back at the
        // end because the program keeps it for later draws.
        if (isSnow)
            program.Set("snow", SnowInTracks * Weather.snow);
        if (PixelMarks.areUsed)
        {
            using (new NoColors())
            {
                // The copy is only a probe: if it wrote depth, it could hide lower things drawn
                // after it.
                Rlgl.DisableDepthMask();
                PixelMarks.CountHidden();
                // Puddles are probed at 0.016 - 0.06 = -0.044 m and snow at -0.015 m. A road at
                // height 0 hides the probe and so gets marked, but a river bed below it doesn't.
                // Depth has to stay greater than both lifts for this to work.
                Draw(lift - Depth, Flat);
                Rlgl.EnableDepthMask();
            }
            PixelMarks.KeepTo(PixelMark.Silhouette);
        }
        Draw(lift);
        if (PixelMarks.areUsed)
        {
            using var _ = new NoColors();
            PixelMarks.Clean(PixelMark.Silhouette);
            // Repeats the probe's height and thickness, so that it covers the same pixels as the
            // marking pass.
            Draw(lift - Depth, Flat);
        }
        if (isSnow)
            program.Set("snow", Weather.snow);

        void Draw(float height, float thickness = 1)
        {
            for (int x = 0; x <= 1; x++)
            {
                for (int z = 0; z <= 1; z++)
                {
                    var place = Matrix4x4.CreateTranslation((MathF.Floor(corner.X) + x) * Area, height, (MathF.Floor(corner.Y) + z) * Area);
                    // The scale comes before the translation, so it flattens the shape but not its
                    // lift. Unflattened, a drift of 0.15 m would stick out of the road while
                    // probing and not be hidden there.
                    program.Place(Matrix4x4.CreateScale(1, thickness, 1) * place, Vector3.One);
                    mesh.Draw();
                }
            }
        }
    }

    public void Dispose()
    {
        _puddles.Dispose();
        _snow.Dispose();
    }

    private static void AddPuddles(MeshBuilder builder)
    {
        const int Corners = 11, Count = 34;
        var chance = new Generator(11);
        Span<Vector3> rim = stackalloc Vector3[Corners], water = stackalloc Vector3[Corners];
        for (int i = 0; i < Count; i++)
        {
            var center = new Vector3(chance.Range(0, Area), 0, chance.Range(0, Area));
            float radius = chance.Range(0.4f, 1.1f), turn = chance.Range(0, MathF.Tau);
            var stretch = i % 2 == 0 ? new Vector3(1.7f, 0, 0.7f) : new Vector3(0.7f, 0, 1.7f);
            for (int k = 0; k < Corners; k++)
            {
                var (sin, cos) = MathF.SinCos(turn + k * MathF.Tau / Corners);
                var corner = new Vector3(sin, 0, cos) * stretch * radius * chance.Range(0.75f, 1.15f);
                rim[k] = center + corner;
                // The water is a smaller copy of the rim, 3 mm higher so that the two faces don't
                // lie in one plane. The slight shift makes the visible rim uneven in width.
                water[k] = center + corner * 0.8f + new Vector3(-0.04f, 0.003f, -0.04f);
            }
            builder.Face(rim, Rim, center - Vector3.UnitY);
            builder.Face(water, Water, center - Vector3.UnitY);
        }
    }

    private static void AddSnow(MeshBuilder builder)
    {
        const int Cars = 12, Walkers = 34, Drifts = 46;
        var chance = new Generator(12);
        for (int i = 0; i < Cars; i++)
            AddWheels(builder, chance, isAlongX: i % 2 == 0);
        for (int i = 0; i < Walkers; i++)
            AddSteps(builder, chance);
        for (int i = 0; i < Drifts; i++)
            AddDrift(builder, chance);
    }

    /// <summary>Adds the tracks of a car.</summary>
    private static void AddWheels(MeshBuilder builder, Generator chance, bool isAlongX)
    {
        const int Steps = 14;
        // Half is half a track's width, and Gauge is the distance of each wheel from the car's
        // middle, so the tracks are 0.26 m wide and 1.44 m apart.
        const float Step = 1.7f, Half = 0.13f, Gauge = 0.72f;
        var ahead = isAlongX ? Vector3.UnitX : Vector3.UnitZ;
        var side = isAlongX ? Vector3.UnitZ : Vector3.UnitX;
        var at = new Vector3(chance.Range(0, Area), 0, chance.Range(0, Area));
        float sway = chance.Range(0, MathF.Tau);
        for (int i = 0; i < Steps; i++)
        {
            // Each piece starts where the last one ended, and both ends are widened along the same
            // side vector, so the strips join without gaps.
            var (from, to) = (Along(i), Along(i + 1));
            foreach (float wheel in (ReadOnlySpan<float>)[-Gauge, Gauge])
                builder.Face(
                    [from + side * (wheel - Half), from + side * (wheel + Half), to + side * (wheel + Half), to + side * (wheel - Half)],
                    Shade, from - Vector3.UnitY);
        }

        // The path swings 0.35 m to either side. At 0.45 radians a step, 14 steps make about one
        // full wave over 23.8 m.
        Vector3 Along(int step) => at + ahead * (step * Step) + side * (0.35f * MathF.Sin(sway + step * 0.45f));
    }

    /// <summary>Adds somebody's footprints.</summary>
    private static void AddSteps(MeshBuilder builder, Generator chance)
    {
        // Footprints lie 2 mm above the wheel tracks, so that crossing ones don't share a plane.
        var at = new Vector3(chance.Range(0, Area), 0.002f, chance.Range(0, Area));
        float heading = chance.Range(0, MathF.Tau);
        for (int i = 0; i < 18; i++)
        {
            heading += chance.Range(-0.16f, 0.16f);
            var ahead = new Vector3(MathF.Sin(heading), 0, MathF.Cos(heading));
            var side = new Vector3(ahead.Z, 0, -ahead.X);
            at += ahead * 0.48f;
            // The walker's middle moves along the path, and the feet fall 0.13 m to alternate
            // sides of it.
            var foot = at + side * (i % 2 == 0 ? 0.13f : -0.13f);
            builder.Face([foot + ahead * 0.15f, foot + side * 0.065f, foot - ahead * 0.13f, foot - side * 0.065f],
                Track, foot - Vector3.UnitY);
        }
    }

    /// <summary>Adds a low, long heap of snow.</summary>
    private static void AddDrift(MeshBuilder builder, Generator chance)
    {
        const int Corners = 9;
        var center = new Vector3(chance.Range(0, Area), 0, chance.Range(0, Area));
        // The height follows the size, so the largest heap is 1.3 * 0.12 = 0.156 m high.
        float size = chance.Range(0.5f, 1.3f), height = size * chance.Range(0.07f, 0.12f);
        var top = center + new Vector3(chance.Range(-0.2f, 0.2f), height, chance.Range(-0.2f, 0.2f));
        Vector3 first = default, last = default;
        // Nine triangles fan out from the top. The first round only stores a corner, and the last
        // closes the ring with that stored corner, since a newly computed one would have another
        // random reach and leave a gap.
        for (int i = 0; i <= Corners; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Corners);
            // Mixing sine and cosine in both axes makes a slanted oval instead of a circle.
            var next = center + new Vector3(1.1f * sin + 0.5f * cos, 0, 0.9f * cos + 0.3f * sin) * size * chance.Range(0.8f, 1.1f);
            if (i == 0)
                first = next;
            else
                builder.Face([top, last, i == Corners ? first : next], Drift, center - Vector3.UnitY);
            last = next;
        }
    }
}
