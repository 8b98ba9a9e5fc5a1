using Raylib_cs;

namespace Grimsquad.Desktop.Drawing;

/// <summary>
/// Keeps people visible: outlines the squad, giants and enemies who matter now, and shows hidden people through solids.
/// </summary>
internal sealed class Outlines(FigureCrowd crowd, ShaderProgram figures) : IDisposable
{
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

    private readonly ShaderProgram _shapes = new("silhouette.vert", "silhouette.frag");

    /// <summary>Draws striped silhouettes of figures behind solids. What one figure hides of another stays hidden.</summary>
    public void DrawHidden(in CameraView view, Skyline skyline)
    {
        UseShapes(view, Kerb);
        Rlgl.DisableDepthMask();
        PixelMarks.KeepToHidden();
        _shapes.Set("stripe", view.height * Stripe);
        crowd.DrawSilhouettes(_shapes, view, skyline);
        _shapes.Set("stripe", 0f);
        PixelMarks.Stop();
        if (crowd.MayHideLeader(view.eye, skyline))
            DrawHiddenLeader();
        Rlgl.EnableDepthMask();
    }

    /// <summary>
    /// Outlines the squad on top of smoke, marks and numbers. The leader's outline is always the same, also where something hides him, so
    /// that players know him by it.
    /// </summary>
    public void Draw(in CameraView view, bool isLeaderThreatened)
    {
        float daylight = Math.Clamp(view.atmosphere.sunLight.Y * 2 - 0.6f, 0, 1);
        var groundEdge = Vector4.Lerp(SquadEdge, GroundEdge, daylight);
        Rlgl.DisableDepthMask();
        if (crowd.hasLeader)
            DrawLeaderEdge(view);
        UseShapes(view, Throng);
        PixelMarks.KeepOnceTo(PixelMark.Figure);
        crowd.DrawEdges(_shapes, view, SquadEdge, CrowdEdgeWidth);
        if (crowd.hasGiants)
        {
            PixelMarks.KeepOnceTo(PixelMark.Giant);
            crowd.DrawEdges(_shapes, view, SquadEdge, CrowdEdgeWidth);
        }
        UseShapes(view, Kerb);
        PixelMarks.KeepOnceTo(PixelMark.Scenery);
        crowd.DrawEdges(_shapes, view, groundEdge, GroundEdgeWidth);
        if (crowd.hasGiants)
            crowd.DrawEdges(_shapes, view, GiantEdge, GiantEdgeWidth, areGiants: true);
        PixelMarks.KeepBelow(PixelMark.Squad);
        UseShapes(view, -MarkedEdgeDepth);
        crowd.DrawMarkedEdge(_shapes, view, MarkedEdge, MarkedEdgeWidth);
        float strikingEdge = isLeaderThreatened ? ThinStrikingEdge : StrikingEdgeWidth;
        crowd.DrawStrikingEdges(_shapes, view, GroundEdge, strikingEdge + StrikingRimWidth);
        crowd.DrawStrikingEdges(_shapes, view, StrikingEdge, strikingEdge);
        PixelMarks.Stop();
        Rlgl.EnableDepthMask();
    }

    public void Dispose() => _shapes.Dispose();

    /// <summary>
    /// Draws the leader over what hides him, such as lamp posts and cars. The depth comes first, so that no far limbs show.
    /// </summary>
    private void DrawHiddenLeader()
    {
        using (new NoColors())
        {
            PixelMarks.MarkHiddenLeader();
            crowd.DrawLeaderShape(_shapes);
            PixelMarks.Stop();
            Rlgl.EnableDepthMask();
            figures.Use();
            figures.Set("ahead", 0.95f);
            PixelMarks.KeepTo(PixelMark.HiddenLeader);
            crowd.DrawLeader(figures, FigureCrowd.SquadLift);
        }
        PixelMarks.KeepOnceTo(PixelMark.HiddenLeader);
        figures.Set("clear", LeaderClarity);
        crowd.DrawLeader(figures, FigureCrowd.SquadLift);
        figures.Set("clear", 0f);
        figures.Set("ahead", 0f);
        PixelMarks.Stop();
    }

    /// <summary>
    /// Outlines the leader over everything. His whole shape is marked before, or the outline would fill his legs where a kerb or a low wall
    /// hides them.
    /// </summary>
    private void DrawLeaderEdge(in CameraView view)
    {
        UseShapes(view, Kerb);
        Rlgl.DisableDepthTest();
        using (new NoColors())
        {
            PixelMarks.Mark(PixelMark.Leader);
            crowd.DrawLeaderShape(_shapes);
        }
        PixelMarks.KeepOnceAroundLeader();
        crowd.DrawLeaderEdge(_shapes, view, LeaderEdge, LeaderEdgeWidth);
        crowd.DrawLeaderEdge(_shapes, view, GroundEdge, LeaderRimWidth);
        Rlgl.EnableDepthTest();
    }

    /// <param name="slack">How far in front of a figure, in metres, something has to be to hide it.</param>
    private void UseShapes(in CameraView view, float slack)
    {
        _shapes.Use();
        _shapes.Set("toPicture", view.toPicture);
        _shapes.Set("eye", view.eye);
        _shapes.Set("slack", slack);
    }
}
