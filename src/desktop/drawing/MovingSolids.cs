/*
 * Sorts the shown solids into opaque and see-through lists, which the drawing methods then read.
 * Gather has to run first for each view, since the lists stay as they are until its next call.
 * Static solids are taken only while their alpha is below 1.
 */
using Raylib_cs;

namespace Grimsquad.Desktop.Drawing;

/// <summary>Draws the solids that stand alone: those that move, and those that are see-through now.</summary>
internal sealed class MovingSolids : IDisposable
{
    private readonly MeshStore _meshes = new();
    private readonly List<MeshRenderer> _solid = [];
    private readonly List<(float depth, MeshRenderer solid)> _seeThrough = [];

    public void Gather(in CameraView view)
    {
        _meshes.Sweep();
        _solid.Clear();
        _seeThrough.Clear();
        foreach (var solid in MeshRenderer.shown)
        {
            // A static wall at alpha 0.5 passes and becomes see-through; at 1 it is skipped, and
            // at 0 anything is.
            if ((solid.isStatic && solid.alpha >= 1) || solid.alpha <= 0 || !view.Sees(solid))
                continue;
            if (solid.alpha >= 1)
                _solid.Add(solid);
            else
                _seeThrough.Add((view.DepthOf(solid), solid));
        }
        // Farthest first: depths 3, 9 and 5 become 9, 5, 3. Each solid also writes its depth, so a
        // nearer one drawn earlier would cut out those behind it.
        _seeThrough.Sort(static (one, other) => other.depth.CompareTo(one.depth));
    }

    /// <summary>See-through ones go on casting their shadow, or it would jump.</summary>
    public void DrawShadows(ShaderProgram program, in Frustum sun)
    {
        foreach (var solid in _solid)
            DrawShadow(solid, program, sun);
        foreach (var (_, solid) in _seeThrough)
            DrawShadow(solid, program, sun);
    }

    public void Draw(ShaderProgram program, in Frustum view)
    {
        foreach (var solid in _solid)
            Draw(solid, program, view);
    }

    /// <summary>First only their depth, then the colour of what is nearest, so that no inner walls show.</summary>
    public void DrawSeeThrough(ShaderProgram program, in Frustum view)
    {
        foreach (var (_, solid) in _seeThrough)
        {
            Rlgl.ColorMask(false, false, false, false);
            Draw(solid, program, view);
            Rlgl.ColorMask(true, true, true, true);
            program.Set("alpha", solid.alpha);
            // The same faces come again at equal depth, so the depth test has to let equal values
            // through.
            Draw(solid, program, view);
        }
        // The value stays in the program, and later solids would be see-through too.
        program.Set("alpha", 1f);
    }

    public void Dispose() => _meshes.Dispose();

    private void DrawShadow(MeshRenderer solid, ShaderProgram program, in Frustum sun)
    {
        if (solid.castsShadow)
            Draw(solid, program, sun);
    }

    private void Draw(MeshRenderer solid, ShaderProgram program, in Frustum view)
    {
        var place = solid.transform.toWorld;
        // Tests again, because the lists were gathered for the camera while this frustum may be
        // the sun's.
        if (!view.Sees(solid.mesh.bounds.Through(place)))
            return;
        program.Set("place", place);
        program.Set("tint", new Vector3(solid.tint.r, solid.tint.g, solid.tint.b));
        _meshes[solid.mesh].Draw();
    }
}
