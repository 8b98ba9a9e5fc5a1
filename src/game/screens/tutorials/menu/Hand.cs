/*
 * Renders the lessons' pictures from small 3D models through Studio, each on first request, and
 * keeps them in static fields for later calls. Both hands come from the same bars in Take, which
 * mirrors them by the sign of its argument.
 */
namespace Grimsquad.Screens;

/// <summary>Pictures for the lessons in the menu: the pointing hand and the robot.</summary>
internal static class Hand
{
    private static readonly CameraShot View = new(180, 28, 1.2f, new Vector3(0, 0.1f, 0));

    private static RenderTarget? _left, _right, _robot;

    public static RenderTarget Robot =>
        _robot ??= Studio.Photograph(368, 328, new CameraShot(196, 8, 0.8f, new Vector3(0, 1.02f, 0)), static robot =>
            robot.Add<Figure>(static figure => figure.model = Content.Robot.Model.Value));

    /// <summary>
    /// Only the requested side is rendered; the other field stays null until it is needed.
    /// </summary>
    public static RenderTarget Picture(bool pointsLeft) => pointsLeft ? _left ??= Take(-1) : _right ??= Take(1);

    /// <summary>
    /// The side is -1 or 1. With 1 the fingertip's X of 0.86 becomes -0.86, which this camera shows
    /// at the right.
    /// </summary>
    private static RenderTarget Take(int side) => Studio.Photograph(472, 316, View, hand => hand.Add<MeshRenderer>(renderer =>
    {
        var (skin, glove, sleeve) = (Color.Hex("F6D9B8"), Palette.Leader, Color.Hex("3E5C9A"));
        var shape = new MeshBuilder();
        Bar(new(0.05f, 0.12f, 0.02f), new(0.86f, 0.2f, 0.1f), 0.15f, skin, 0.11f); // the pointing finger
        Bar(new(0.1f, 0, 0.16f), new(0.34f, 0.1f, 0.3f), 0.14f, skin, 0.12f);
        // Each finger lies 0.1 lower and ends 0.03 earlier: the far X is 0.27, 0.24, then 0.21.
        for (int i = 0; i < 3; i++) // the folded fingers
            Bar(new(0.02f, -0.04f - i * 0.1f, 0.02f), new(0.27f - i * 0.03f, -0.05f - i * 0.1f, 0.12f), 0.14f, skin);
        Bar(new(-0.26f, -0.07f, 0), new(0.06f, -0.03f, 0), 0.36f, skin);
        // Thicker than palm and sleeve, so it stands out as a cuff between them.
        Bar(new(-0.4f, -0.1f, 0), new(-0.27f, -0.07f, 0), 0.42f, glove);
        Bar(new(-0.9f, -0.2f, -0.02f), new(-0.4f, -0.1f, 0), 0.36f, sleeve);
        renderer.mesh = shape.Build();

        // The camera looks from behind, so left and right are swapped.
        void Bar(Vector3 near, Vector3 far, float thickness, Color color, float? end = null) =>
            shape.Bar(near with { X = -side * near.X }, far with { X = -side * far.X }, thickness, color, end);
    }));
}
