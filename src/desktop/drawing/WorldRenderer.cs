using System.Diagnostics;
using Raylib_cs;

namespace Grimsquad.Desktop.Drawing;

/// <summary>Draws the world as its cameras see it. The interface is drawn on top, after it.</summary>
public sealed class WorldRenderer : IDisposable
{
    // Which faces aren't drawn: for the sun's view, and for the cameras' views, which are mirrored.
    private const int CullBack = 1, CullFront = 0;

    // Seconds that preparations may take in each frame.
    private const double Portion = 0.01;

    private readonly SolidProgram _solids = new("solid.frag");
    private readonly SolidProgram _clear = new("clearing.frag");
    private readonly ShaderProgram _solidShadows = new("solid-shadow.vert", "shadow.frag");
    private readonly ShaderProgram _figures = new("figure.vert", "figure.frag");
    private readonly ShaderProgram _figureShadows = new("figure-shadow.vert", "shadow.frag");

    private readonly StaticScenery _scenery = new();
    private readonly MovingSolids _moving = new();
    private readonly FigureCrowd _crowd = new();
    private readonly Outlines _outlines;
    private readonly Skyline _skyline = new();
    private readonly GroundMarks _marks = new();
    private readonly RoadCover _roadCover = new();
    private readonly EffectPainter _effects = new();
    private readonly GroundMap _groundMap = new();
    private readonly ShadowMap _shadowMap = new();
    private readonly Lighting _lighting;
    private readonly EdgeSmoothing _smoothing = new();
    private readonly TargetPictures _targets = new();
    private readonly StillPicture _still = new();
    private readonly List<Camera> _cameras = [];

    public WorldRenderer() => (_lighting, _outlines) = (new Lighting(_groundMap, _shadowMap), new Outlines(_crowd, _figures));

    /// <summary>Whether no camera drew into the window, so that there is nothing below the interface.</summary>
    public bool isWindowEmpty { get; private set; } = true;

    /// <summary>The kept picture of the world while the game is paused. Nothing is drawn into the window then.</summary>
    internal Picture? still => _still.current;

    /// <summary>Does a part of the preparations for a new scene's first picture. Returns whether all are done.</summary>
    public bool Prepare()
    {
        bool isMapReady = _groundMap.Prepare();
        long start = Stopwatch.GetTimestamp();
        while (Stopwatch.GetElapsedTime(start).TotalSeconds < Portion)
        {
            if (Camera.main is not { } camera || !_scenery.PrepareBlock(new CameraView(camera).middle))
                return isMapReady;
        }
        return false;
    }

    /// <param name="isWindowSeen">Otherwise only the pictures for the interface are drawn, because some are drawn only once.</param>
    public void Draw(bool isWindowSeen = true)
    {
        Rlgl.DrawRenderBatchActive();
        _targets.Sweep();
        _scenery.Update();
        _groundMap.Update();

        // The world is left-handed, and the cameras' matrices mirror it. That reverses the direction of the faces' corners.
        Rlgl.SetCullFace(CullFront);
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.DisableColorBlend();
        Rlgl.EnableDepthTest();

        SortCameras();
        var (width, height) = (0, 0);
        _still.Forget();
        foreach (var camera in _cameras)
        {
            if (camera.target != null)
            {
                DrawTarget(camera, camera.target);
                continue;
            }
            if (!isWindowSeen)
                break;
            var view = new CameraView(camera);
            bool isFirst = width == 0;
            (width, height) = (view.width, view.height);
            if (isFirst && _still.Covers(view))
                break;
            Draw(view, 0, isFirst ? BehindAll(view) : null);
        }
        Rlgl.DisableFramebuffer();
        isWindowEmpty = width == 0;
        if (!isWindowEmpty && still == null)
        {
            _smoothing.SmoothWindow(width, height);
            if (isCoarse)
                DrawTexts();
            _still.KeepIfSettled();
        }
        LeaveClean();
    }

    /// <summary>Whether the window's picture has less than full resolution. Texts are then drawn after it, so that they can be read.</summary>
    private static bool isCoarse => Screen.fineness < 1;

    private void DrawTexts()
    {
        Rlgl.EnableColorBlend();
        foreach (var camera in _cameras)
        {
            if (camera.target == null)
                _effects.DrawTexts(new CameraView(camera));
        }
        Rlgl.DisableColorBlend();
    }

    /// <summary>Writes what was drawn in this frame to a PNG file.</summary>
    public unsafe void SaveScreenshot(string path)
    {
        Rlgl.DrawRenderBatchActive();
        var pixels = Rlgl.ReadScreenPixels(Screen.width, Screen.height);
        try
        {
            var image = new Raylib_cs.Image { Data = pixels, Width = Screen.width, Height = Screen.height, Mipmaps = 1, Format =
                PixelFormat.UncompressedR8G8B8A8 };
            if (!Raylib.ExportImage(image, path))
                throw new IOException($"The picture can't be written to \"{path}\".");
        }
        finally
        {
            Raylib.MemFree(pixels);
        }
    }

    public void Dispose()
    {
        foreach (var part in (ReadOnlySpan<IDisposable>)
            [_solids, _clear, _solidShadows, _figures, _figureShadows, _scenery, _moving, _crowd,
                _outlines, _marks, _roadCover, _effects, _groundMap, _shadowMap, _smoothing, _targets, _still])
            part.Dispose();
    }

    /// <summary>Cameras that draw into a target come first.</summary>
    private void SortCameras()
    {
        _cameras.Clear();
        foreach (var camera in Camera.shown)
        {
            int at = _cameras.Count;
            while (at > 0 && camera.target != null && _cameras[at - 1].target == null)
                at--;
            _cameras.Insert(at, camera);
        }
    }

    private void DrawTarget(Camera camera, RenderTarget target)
    {
        var (draft, final) = (_targets.DraftOf(target), _targets.Of(target));
        target.drawnIn = Time.frame;
        Draw(new CameraView(camera), draft.frame, camera.background);
        Rlgl.EnableFramebuffer(final.frame);
        _smoothing.Draw(draft);
        Rlgl.EnableDepthTest();
    }

    /// <param name="background">Null keeps the picture of the previous camera.</param>
    private void Draw(in CameraView view, uint frame, Color? background)
    {
        _moving.Gather(view);
        _scenery.Open(view);
        _crowd.Gather(view);
        _lighting.Gather(view);
        if (!view.isStudio)
            DrawShadows(view);

        Rlgl.EnableFramebuffer(frame);
        Rlgl.Viewport(0, 0, view.width, view.height);
        Clear(background);
        // Only the window has a stencil buffer for marks.
        PixelMarks.Start(areWanted: frame == 0 && !view.isStudio);
        DrawSolids(view);
        PixelMarks.Stop();

        Rlgl.EnableColorBlend();
        _marks.Draw(_solids);
        _effects.DrawOnGround(view, _crowd.foremost, _crowd.press);
        DrawFallen();
        if (PixelMarks.areUsed && !view.isFilm)
            DrawHidden(view);
        PixelMarks.KeepBelow(PixelMark.Leader);
        _solids.Use();
        Lighting.Dull(_solids, view, isScenery: true);
        _moving.DrawLeaving(_solids, view.frustum);
        Lighting.Dull(_solids, view, isScenery: false);
        _moving.DrawFading(_solids, view.frustum);
        PixelMarks.Stop();
        // Effects come before the veil of faded solids, which would hide all effects behind it.
        _effects.Draw(view, _crowd.foremost, _crowd.press);
        if (_scenery.hasGlass)
            DrawGlass();
        _solids.Use();
        if (_scenery.hasClearCanopies)
            DrawClearCanopies(view);
        Lighting.Dull(_solids, view, isScenery: false);
        PixelMarks.KeepTo(PixelMark.Scenery);
        _moving.DrawVeil(_solids, view.frustum);
        // Signs are drawn over cars, crates and bodies, so that the way is always shown.
        PixelMarks.KeepBelow(PixelMark.Squad);
        _moving.DrawSigns(_solids, view.frustum);
        PixelMarks.Stop();
        _effects.DrawOnTop(view, hasTexts: frame != 0 || !isCoarse);
        if (PixelMarks.areUsed)
            _outlines.Draw(view, _effects.isLeaderThreatened);
        Rlgl.DisableColorBlend();
    }

    /// <summary>Draws the dead over the ground and its signs, but never over the living.</summary>
    private void DrawFallen()
    {
        if (!_crowd.hasFallen)
            return;
        PixelMarks.KeepBelow(PixelMark.Figure);
        _figures.Use();
        DrawDepthFirst(static world => world._crowd.DrawFallen(world._figures));
        PixelMarks.Stop();
    }

    private void DrawShadows(in CameraView view)
    {
        bool isSceneryOld = _shadowMap.Follow(view);
        var sun = new Frustum(_shadowMap.toMap);
        Rlgl.SetCullFace(CullBack);
        _solidShadows.Use();
        _solidShadows.Set("toShadow", _shadowMap.toMap);
        if (isSceneryOld)
        {
            _shadowMap.BeginScenery();
            if (ShadowMap.isUsed)
            {
                _scenery.DrawShadows(_solidShadows, sun);
                _moving.DrawStillShadows(_solidShadows, sun);
            }
        }
        _shadowMap.BeginMoving();
        if (ShadowMap.isUsed)
        {
            _moving.DrawShadows(_solidShadows, sun);
            _figureShadows.Use();
            _figureShadows.Set("toShadow", _shadowMap.toMap);
            _crowd.DrawShadows(_figureShadows);
        }
        _shadowMap.End();
        Rlgl.SetCullFace(CullFront);
    }

    /// <summary>Shows people whom solids hide.</summary>
    private void DrawHidden(in CameraView view)
    {
        _skyline.Clear(view.middle);
        _scenery.Raise(_skyline);
        _moving.Raise(_skyline);
        _crowd.Raise(_skyline);
        _outlines.DrawHidden(view, _skyline);
    }

    private void DrawSolids(in CameraView view)
    {
        _lighting.Apply(_figures, view);
        Lighting.Enliven(_figures, view);
        var lift = view.isStudio ? Vector3.Zero : FigureCrowd.SquadLift;
        PixelMarks.Mark(PixelMark.Leader);
        _crowd.DrawLeader(_figures, lift);
        PixelMarks.MarkUpTo(PixelMark.Squad);
        _crowd.DrawMates(_figures, lift);
        PixelMarks.MarkUpTo(PixelMark.Figure);
        _crowd.DrawOthers(_figures);
        if (_crowd.hasGiants)
        {
            PixelMarks.MarkUpTo(PixelMark.Giant);
            _crowd.DrawGiants(_figures);
        }
        PixelMarks.Mark(PixelMark.Scenery);
        _crowd.DrawMachines(_figures);

        _lighting.Apply(_solids, view);
        _scenery.MakeWay(_solids);
        // Moving solids, such as weapons in hands, belong to the figures.
        PixelMarks.Mark(PixelMark.Foremost);
        Lighting.LightWorn(_solids, view, isWorn: true);
        _moving.Draw(_solids, view.frustum, MovingKind.Small);
        Lighting.LightWorn(_solids, view, isWorn: false);
        PixelMarks.Mark(PixelMark.Scenery);
        _moving.Draw(_solids, view.frustum, MovingKind.Large);
        Lighting.Dull(_solids, view, isScenery: true);
        // No snow lies on the floors of opened houses, and no shade of their walls.
        _solids.Set("snow", 0f);
        _solids.Set("indoors", 1f);
        bool keepsFloors = PixelMarks.areUsed && RoadCover.isDrifting && _moving.hasHouses;
        if (keepsFloors)
            PixelMarks.Mark(PixelMark.Floor);
        _moving.Draw(_solids, view.frustum, MovingKind.House);
        if (keepsFloors)
            PixelMarks.Mark(PixelMark.Scenery);
        _solids.Set("snow", view.isStudio ? 0 : Weather.snow);
        _solids.Set("indoors", 0f);
        _scenery.Draw(_solids, view.frustum, view.eye);
        _moving.DrawOpening(_solids, view.frustum);
        if (_scenery.hasGlass)
            DrawSolidPartOfGlass(view);
        if (!Weather.shown.IsEmpty && !view.isStudio)
            _roadCover.Draw(_solids, view);
        if (keepsFloors)
        {
            using var _ = new NoColors();
            PixelMarks.Clean(PixelMark.Floor);
            _moving.Draw(_solids, view.frustum, MovingKind.House);
        }
    }

    /// <summary>Draws what is solid of the scenery that is partly glass.</summary>
    private void DrawSolidPartOfGlass(in CameraView view)
    {
        _lighting.Apply(_clear, view);
        Lighting.Dull(_clear, view, isScenery: true);
        _scenery.DrawGlass(_clear, isSolid: true);
        _solids.Use();
    }

    /// <summary>Draws the glass over people and effects.</summary>
    private void DrawGlass()
    {
        _clear.Use();
        DrawDepthFirst(static world => world._scenery.DrawGlass(world._clear, isSolid: false));
    }

    /// <summary>Draws canopies that make way, as glass in their own shape. People behind them keep their colours.</summary>
    private void DrawClearCanopies(in CameraView view)
    {
        Lighting.Dull(_solids, view, isScenery: true);
        PixelMarks.KeepBelow(PixelMark.Figure);
        DrawDepthFirst(static world => world._scenery.DrawClearCanopies(world._solids));
        PixelMarks.Stop();
    }

    /// <summary>Draws the depth first and then the colours, so that nothing transparent shows its far side or its inside.</summary>
    private void DrawDepthFirst(Action<WorldRenderer> draw)
    {
        using (new NoColors())
            draw(this);
        draw(this);
    }

    /// <summary>Returns the colour behind the world: the camera's background, or the haze if it has none.</summary>
    private static Color BehindAll(in CameraView view)
    {
        if (view.camera.background.a > 0)
            return view.camera.background;
        // The colour that the shaders give the haze near the upper edge, so that the land disappears in it.
        var air = view.atmosphere;
        var haze = Vector3.SquareRoot(air.haze * (Vector3.One + air.haze * 0.12f) / (Vector3.One + air.haze * 0.62f));
        haze = Vector3.Lerp(new Vector3(Vector3.Dot(haze, new Vector3(0.3f, 0.59f, 0.11f))), haze, air.saturation * Lighting.SceneryColor);
        haze /= 1 + MathF.Max(MathF.Max(haze.X, MathF.Max(haze.Y, haze.Z)) - 0.92f, 0);
        haze *= air.brightness * Lighting.SceneryLight - air.vignette * 0.15f;
        return new Color(haze.X, haze.Y, haze.Z);
    }

    /// <param name="color">Null clears only the depth.</param>
    private static void Clear(Color? color)
    {
        if (color is not { } background)
        {
            using (new NoColors())
                Rlgl.ClearScreenBuffers();
            return;
        }
        uint bytes = EffectBatch.Paint(background);
        Rlgl.ClearColor((byte)bytes, (byte)(bytes >> 8), (byte)(bytes >> 16), (byte)(bytes >> 24));
        Rlgl.ClearScreenBuffers();
    }

    /// <summary>Restores the state that raylib's own drawing and the interface expect.</summary>
    private static void LeaveClean()
    {
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.DisableTexture();
        Rlgl.DisableDepthTest();
        Rlgl.SetCullFace(CullBack);
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.Viewport(0, 0, Screen.width, Screen.height);
    }
}
