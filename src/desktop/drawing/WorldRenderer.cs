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

    // In metres: scenery hides a figure from the first distance on, and a crowd from the second.
    private const float Kerb = 0.45f, Throng = 4;

    /// <summary>The width of a stripe and its gap in the silhouettes of hidden people, as a share of the picture's height.</summary>
    private const float Stripe = 0.009f;

    /// <summary>How much of what hides the leader shows through him.</summary>
    private const float LeaderClarity = 0.25f;

    // The leader's outline, which never changes: the widths of its bright band and of the dark one around it, in metres.
    private const float LeaderEdgeWidth = 0.08f, LeaderRimWidth = 0.115f;
    private static readonly Vector4 LeaderEdge = new(1, 0.96f, 0.86f, 1);

    // The outline of squad-mates in front of a crowd and in front of the ground: its width in metres, and its colour. It has the colour of
    // their rings, and is dark on the ground by day. Only the leader's is bright.
    private const float CrowdEdgeWidth = 0.1f, GroundEdgeWidth = 0.045f;
    private static readonly Vector4 SquadEdge = new(0.25f, 0.88f, 0.82f, 1), GroundEdge = new(0.09f, 0.07f, 0.17f, 1);

    /// <summary>The outline of giants: its width in metres and its colour.</summary>
    private const float GiantEdgeWidth = 0.07f;
    private static readonly Vector4 GiantEdge = new(0.8f, 0.55f, 1, 1);

    /// <summary>The edge of the enemy whom the player aims at: its width, and how far it lies behind him, in metres.</summary>
    private const float MarkedEdgeWidth = 0.065f, MarkedEdgeDepth = 0.4f;
    private static readonly Vector4 MarkedEdge = new(1, 0.77f, 0.42f, 1);

    /// <summary>
    /// The edge of enemies who are about to strike, and the width of the dark rim around it, without which it is lost among red clothes.
    /// </summary>
    private const float StrikingEdgeWidth = 0.1f, ThinStrikingEdge = 0.04f, StrikingRimWidth = 0.05f;
    private static readonly Vector4 StrikingEdge = new(1, 0.1f, 0.16f, 1);

    /// <summary>Extra light for the squad.</summary>
    private static readonly Vector3 Lift = new(1, 0.9f, 0.8f);

    private readonly SolidProgram _solids = new("solid.frag");
    private readonly SolidProgram _clear = new("clearing.frag");
    private readonly ShaderProgram _solidShadows = new("solid-shadow.vert", "shadow.frag");
    private readonly ShaderProgram _figures = new("figure.vert", "figure.frag");
    private readonly ShaderProgram _silhouettes = new("silhouette.vert", "silhouette.frag");
    private readonly ShaderProgram _figureShadows = new("figure-shadow.vert", "shadow.frag");

    private readonly StaticScenery _scenery = new();
    private readonly MovingSolids _moving = new();
    private readonly FigureCrowd _crowd = new();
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

    public WorldRenderer() => _lighting = new Lighting(_groundMap, _shadowMap);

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
            _still.KeepIfSettled();
        }
        LeaveClean();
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
            [_solids, _clear, _solidShadows, _figures, _silhouettes, _figureShadows, _scenery, _moving,
                _crowd, _marks, _roadCover, _effects, _groundMap, _shadowMap, _smoothing, _targets, _still])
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
        if (PixelMarks.areUsed)
            DrawSilhouettes(view);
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
        _effects.DrawOnTop(view);
        if (PixelMarks.areUsed)
            DrawEdges(view);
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

    /// <summary>Draws striped silhouettes of figures behind solids. What one figure hides of another stays hidden.</summary>
    private void DrawSilhouettes(in CameraView view)
    {
        UseSilhouettes(view, Kerb);
        Rlgl.DisableDepthMask();
        PixelMarks.KeepToHidden();
        _skyline.Clear(view.middle);
        _scenery.Raise(_skyline);
        _moving.Raise(_skyline);
        _crowd.Raise(_skyline);
        _silhouettes.Set("stripe", view.height * Stripe);
        _crowd.DrawSilhouettes(_silhouettes, view, _skyline);
        _silhouettes.Set("stripe", 0f);
        PixelMarks.Stop();
        if (_crowd.MayHideLeader(view.eye, _skyline))
            DrawHiddenLeader();
        Rlgl.EnableDepthMask();
    }

    /// <summary>
    /// Draws the leader over what hides him, such as lamp posts and cars. The depth comes first, so that no far limbs show.
    /// </summary>
    private void DrawHiddenLeader()
    {
        Rlgl.ColorMask(false, false, false, false);
        PixelMarks.MarkHiddenLeader();
        _crowd.DrawLeaderShape(_silhouettes);
        PixelMarks.Stop();
        Rlgl.EnableDepthMask();
        _figures.Use();
        _figures.Set("ahead", 0.95f);
        PixelMarks.KeepTo(PixelMark.HiddenLeader);
        _crowd.DrawLeader(_figures, Lift);
        Rlgl.ColorMask(true, true, true, true);
        PixelMarks.KeepOnceTo(PixelMark.HiddenLeader);
        _figures.Set("clear", LeaderClarity);
        _crowd.DrawLeader(_figures, Lift);
        _figures.Set("clear", 0f);
        _figures.Set("ahead", 0f);
        PixelMarks.Stop();
    }

    /// <summary>
    /// Outlines the squad on top of smoke, marks and numbers. The leader's outline is always the same, also where something hides him, so
    /// that players know him by it.
    /// </summary>
    private void DrawEdges(in CameraView view)
    {
        float daylight = Math.Clamp(view.atmosphere.sunLight.Y * 2 - 0.6f, 0, 1);
        var groundEdge = Vector4.Lerp(SquadEdge, GroundEdge, daylight);
        Rlgl.DisableDepthMask();
        if (_crowd.hasLeader)
            DrawLeaderEdge(view);
        UseSilhouettes(view, Throng);
        PixelMarks.KeepOnceTo(PixelMark.Figure);
        _crowd.DrawEdges(_silhouettes, view, SquadEdge, CrowdEdgeWidth);
        if (_crowd.hasGiants)
        {
            PixelMarks.KeepOnceTo(PixelMark.Giant);
            _crowd.DrawEdges(_silhouettes, view, SquadEdge, CrowdEdgeWidth);
        }
        UseSilhouettes(view, Kerb);
        PixelMarks.KeepOnceTo(PixelMark.Scenery);
        _crowd.DrawEdges(_silhouettes, view, groundEdge, GroundEdgeWidth);
        if (_crowd.hasGiants)
            _crowd.DrawEdges(_silhouettes, view, GiantEdge, GiantEdgeWidth, areGiants: true);
        PixelMarks.KeepBelow(PixelMark.Squad);
        UseSilhouettes(view, -MarkedEdgeDepth);
        _crowd.DrawMarkedEdge(_silhouettes, view, MarkedEdge, MarkedEdgeWidth);
        float strikingEdge = _effects.isLeaderThreatened ? ThinStrikingEdge : StrikingEdgeWidth;
        _crowd.DrawStrikingEdges(_silhouettes, view, GroundEdge, strikingEdge + StrikingRimWidth);
        _crowd.DrawStrikingEdges(_silhouettes, view, StrikingEdge, strikingEdge);
        PixelMarks.Stop();
        Rlgl.EnableDepthMask();
    }

    /// <summary>
    /// Outlines the leader over everything. His whole shape is marked before, or the outline would fill his legs where a kerb or a low wall
    /// hides them.
    /// </summary>
    private void DrawLeaderEdge(in CameraView view)
    {
        UseSilhouettes(view, Kerb);
        Rlgl.DisableDepthTest();
        Rlgl.ColorMask(false, false, false, false);
        PixelMarks.Mark(PixelMark.Leader);
        _crowd.DrawLeaderShape(_silhouettes);
        Rlgl.ColorMask(true, true, true, true);
        PixelMarks.KeepOnceAroundLeader();
        _crowd.DrawLeaderEdge(_silhouettes, view, LeaderEdge, LeaderEdgeWidth);
        _crowd.DrawLeaderEdge(_silhouettes, view, GroundEdge, LeaderRimWidth);
        Rlgl.EnableDepthTest();
    }

    /// <param name="slack">How far in front of a figure, in metres, something has to be to hide it.</param>
    private void UseSilhouettes(in CameraView view, float slack)
    {
        _silhouettes.Use();
        _silhouettes.Set("toPicture", view.toPicture);
        _silhouettes.Set("eye", view.eye);
        _silhouettes.Set("slack", slack);
    }

    private void DrawSolids(in CameraView view)
    {
        _lighting.Apply(_figures, view);
        Lighting.Enliven(_figures, view);
        var lift = view.isStudio ? Vector3.Zero : Lift;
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
            Rlgl.ColorMask(false, false, false, false);
            PixelMarks.Clean(PixelMark.Floor);
            _moving.Draw(_solids, view.frustum, MovingKind.House);
            Rlgl.ColorMask(true, true, true, true);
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
        Rlgl.ColorMask(false, false, false, false);
        draw(this);
        Rlgl.ColorMask(true, true, true, true);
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

    private static void Clear(Color? color)
    {
        if (color == null)
            Rlgl.ColorMask(false, false, false, false);
        uint bytes = EffectBatch.Paint(color ?? Color.Clear);
        Rlgl.ClearColor((byte)bytes, (byte)(bytes >> 8), (byte)(bytes >> 16), (byte)(bytes >> 24));
        Rlgl.ClearScreenBuffers();
        Rlgl.ColorMask(true, true, true, true);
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
