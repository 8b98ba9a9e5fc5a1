using Raylib_cs;

namespace Grimsquad.Desktop.Drawing;

/// <summary>Opaque moving solids: small ones such as weapons, large ones that hide people, and what is left of opened houses.</summary>
internal enum MovingKind
{
    Small, Large, House,
}

/// <summary>Draws the solids that aren't merged into blocks: those that move, and those that are transparent.</summary>
internal sealed class MovingSolids : IDisposable
{
    // The opacity that a faded solid keeps.
    private const float Veil = 0.25f;

    /// <summary>
    /// The shares of its height that are left of a sinking house when it begins to fade, and when it is gone. No roof ever stands in the
    /// rooms that stay.
    /// </summary>
    private const float FadesFrom = 0.85f, Gone = 0.5f;

    /// <summary>Half the height and width, in metres, from which on a solid hides people.</summary>
    private const float LargeExtent = 0.4f;

    private readonly MeshStore _meshes = new();
    private readonly List<MeshRenderer> _solid = [], _signs = [], _opening = [];
    private readonly List<(float depth, MeshRenderer solid)> _seeThrough = [];

    public void Gather(in CameraView view)
    {
        _meshes.Sweep();
        _solid.Clear();
        _signs.Clear();
        _opening.Clear();
        hasHouses = false;
        _seeThrough.Clear();
        foreach (var solid in MeshRenderer.shown)
        {
            if ((solid.isStatic && solid.alpha >= 1) || solid.alpha <= 0)
                continue;
            if (solid.isSign)
                _signs.Add(solid);
            else if (solid.alpha >= 1)
            {
                _solid.Add(solid);
                hasHouses |= solid.opensUp;
            }
            else if (!solid.opensUp)
                _seeThrough.Add((view.DepthOf(solid), solid));
            else if (SolidityOf(solid) > Gone)
                _opening.Add(solid);
        }
        _seeThrough.Sort(static (one, other) => other.depth.CompareTo(one.depth));
    }

    /// <summary>Draws the shadows of what is left of lowered houses, and of faded scenery.</summary>
    public void DrawStillShadows(ShaderProgram program, in Frustum sun)
    {
        foreach (var solid in MeshRenderer.shown)
        {
            if (solid.opensUp ? solid is { isStatic: false, alpha: >= 1 } : solid is { isStatic: true, alpha: > 0 and < 1 })
                DrawShadow(solid, program, sun);
        }
    }

    /// <summary>The shadows of all that fades or makes way sink with it.</summary>
    public void DrawShadows(ShaderProgram program, in Frustum sun)
    {
        foreach (var solid in _opening)
            DrawShadow(solid, program, sun);
        foreach (var solid in _solid)
        {
            if (!solid.opensUp)
                DrawShadow(solid, program, sun);
        }
        foreach (var (_, solid) in _seeThrough)
        {
            if (!solid.isStatic)
                DrawShadow(solid, program, sun, SolidityOf(solid));
        }
    }

    /// <summary>Whether the floor of an opened house is drawn.</summary>
    public bool hasHouses { get; private set; }

    /// <summary>Draws the houses that begin to open up. They sink.</summary>
    public void DrawOpening(SolidProgram program, in Frustum view)
    {
        foreach (var solid in _opening)
        {
            if (SolidityOf(solid) >= FadesFrom)
                Draw(solid, program, view);
        }
    }

    /// <summary>Draws those that fade while they sink on.</summary>
    public void DrawLeaving(SolidProgram program, in Frustum view)
    {
        foreach (var solid in _opening)
        {
            if (SolidityOf(solid) >= FadesFrom)
                continue;
            DrawDepth(solid, program, view);
            Draw(solid, program, view, (SolidityOf(solid) - Gone) / (FadesFrom - Gone));
        }
    }

    /// <summary>Draws the opaque solids of a kind.</summary>
    public void Draw(SolidProgram program, in Frustum view, MovingKind kind)
    {
        foreach (var solid in _solid)
        {
            if (KindOf(solid) == kind)
                Draw(solid, program, view);
        }
    }

    /// <summary>Adds large solids, and the houses that are opening up.</summary>
    public void Raise(Skyline skyline)
    {
        foreach (var solid in _solid)
        {
            if (KindOf(solid) == MovingKind.Large)
                skyline.Raise(solid.mesh.bounds.Through(solid.transform.toWorld));
        }
        foreach (var solid in _opening)
            skyline.Raise(solid.mesh.bounds.Through(PlaceOf(solid)));
    }

    public void DrawSigns(SolidProgram program, in Frustum view)
    {
        if (_signs.Count == 0)
            return;
        Rlgl.DisableDepthTest();
        foreach (var sign in _signs)
            Draw(sign, program, view, sign.alpha);
        Rlgl.EnableDepthTest();
    }

    /// <summary>
    /// Draws fading solids until they are as faint as the veil that stays. The veil is drawn once for all solids, so nothing changes
    /// suddenly. The depth comes first, then the colour of the nearest faces, so that no inner walls show.
    /// </summary>
    public void DrawFading(SolidProgram program, in Frustum view)
    {
        foreach (var (_, solid) in _seeThrough)
        {
            if (solid.alpha <= Veil)
                continue;
            DrawDepth(solid, program, view);
            Draw(solid, program, view, SolidityOf(solid));
        }
    }

    /// <summary>Draws the veil of the nearest solid in each pixel. Several veils would look like haze.</summary>
    public void DrawVeil(SolidProgram program, in Frustum view)
    {
        foreach (var (_, solid) in _seeThrough)
            DrawDepth(solid, program, view);
        foreach (var (_, solid) in _seeThrough)
            Draw(solid, program, view, MathF.Min(solid.alpha, Veil));
    }

    /// <summary>Returns 1 for an opaque solid, and 0 if only its veil is left.</summary>
    private static float SolidityOf(MeshRenderer solid) => Math.Clamp((solid.alpha - Veil) / (1 - Veil), 0, 1);

    public void Dispose() => _meshes.Dispose();

    private static MovingKind KindOf(MeshRenderer solid)
    {
        var half = solid.mesh.bounds.extents;
        return solid.opensUp ? MovingKind.House
            : MathF.Min(half.Y, MathF.Max(half.X, half.Z)) > LargeExtent ? MovingKind.Large : MovingKind.Small;
    }

    private void DrawShadow(MeshRenderer solid, ShaderProgram program, in Frustum sun, float height = 1)
    {
        if (!solid.castsShadow || !Sees(sun, solid, out var place))
            return;
        program.Set("place", Matrix4x4.CreateScale(1, height, 1) * place);
        _meshes[solid.mesh].Draw();
    }

    private void DrawDepth(MeshRenderer solid, SolidProgram program, in Frustum view)
    {
        using (new NoColors())
            Draw(solid, program, view);
    }

    private void Draw(MeshRenderer solid, SolidProgram program, in Frustum view, float alpha = 1)
    {
        if (!Sees(view, solid, out var place))
            return;
        program.Place(place, new Vector3(solid.tint.r, solid.tint.g, solid.tint.b), alpha);
        _meshes[solid.mesh].Draw();
    }

    /// <summary>Houses that make way sink into the ground. They are a little wider then, so that they cover the walls that stay.</summary>
    private static Matrix4x4 PlaceOf(MeshRenderer solid)
    {
        const float Wider = 1.004f;
        var place = solid.transform.toWorld;
        if (!solid.opensUp || solid.alpha >= 1)
            return place;
        float height = solid.mesh.bounds.Through(place).max.Y;
        return Matrix4x4.CreateScale(Wider, 1, Wider) * place * Matrix4x4.CreateTranslation(0, height * (SolidityOf(solid) - 1), 0);
    }

    private static bool Sees(in Frustum view, MeshRenderer solid, out Matrix4x4 place)
    {
        place = PlaceOf(solid);
        return view.Sees(solid.mesh.bounds.Through(place));
    }
}
