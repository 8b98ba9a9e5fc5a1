using Grimsquad.Events;
using Grimsquad.Missions;

namespace Grimsquad.Screens;

/// <summary>Builds the signs in the streets that lead the player: arrows, footprints, and marks at enemies and pickups.</summary>
internal static class GuideSigns
{
    private static readonly Template Arrow = new("Arrow", static arrow =>
        arrow.Add<IndicatePosition>(pointer => pointer.arrowImage = AddSign(arrow.AddChild("Head"), DrawArrow, scale: 2)));

    private static readonly Template WayMark = new("Way mark", static mark => AddSign(mark, DrawDart).isSign = false);

    private static readonly Template Footprint = new("Footprint", print =>
    {
        var shape = new MeshBuilder();
        var color = Palette.Squad.Glowing(0.9f);
        using var _ = shape.At(0, 0, 0, scale: 2.2f); // large enough to be seen from above
        foreach (int side in (int[])[-1, 1]) // left prints are mirrored, which turns the lower side up
        {
            shape.Face([new(0.1f, 0, 0.2f), new(0.22f, 0, 0.2f), new(0.24f, 0, 0), new(0.1f, 0, 0)], color, new(0, side, 0));
            shape.Face([new(0.11f, 0, -0.04f), new(0.21f, 0, -0.04f), new(0.2f, 0, -0.14f), new(0.12f, 0, -0.14f)], color, new(0, side, 0));
        }
        var mesh = shape.Build();
        print.Add<MeshRenderer>(renderer => (renderer.mesh, renderer.castsShadow, renderer.isSign) = (mesh, false, true));
    });

    private delegate void Drawing(MeshBuilder shape, float height, Color color, float edge = 0);

    public static void Create(MissionRun run)
    {
        _ = new SceneObject("Arrows", static arrows => arrows.Add<PathToObjectivesArrowsHandler>(static handler =>
            (handler.indicatePositionArrow, handler.wayMark) = (Arrow, WayMark)));
        if (run.tournament is { } liveEvent)
        {
            if (EventMode.Of(liveEvent.gameMode).hasCarriers)
                AddPointer<IndicateClosestEnemyWithPresent>(Palette.Hostile);
            else
                AddPointer<IndicateClosestEnemy>(Palette.Hostile);
            AddPointer<IndicateClosestPickup>(Palette.Lamp);
        }
        _ = new SceneObject("Crowd mark", static mark =>
        {
            AddSign(mark, DrawTip, color: Palette.Cream); // as the ring at his feet
            mark.Add<CrowdMark>();
        });
        _ = new SceneObject("Footprints", static prints =>
            prints.Add<PathToObjectiveIndicatorHandler>(static handler => handler.footParticle = Footprint));
    }

    /// <summary>Adds a bright sign with a dark edge, which is visible on any ground. One without a colour takes that of its tint.</summary>
    private static MeshRenderer AddSign(SceneObject sign, Drawing draw, float scale = 1, Color? color = null)
    {
        var shape = new MeshBuilder();
        using (shape.At(0, 0, 0, scale: scale))
        {
            draw(shape, 0, Palette.Ink, edge: 0.05f);
            shape.isTinted = color == null;
            draw(shape, 0.03f, (color ?? Color.White).Glowing(color == null ? 0.5f : 0.9f));
        }
        return sign.Add<MeshRenderer>(renderer => (renderer.mesh, renderer.castsShadow, renderer.isSign) = (shape.Build(), false, true));
    }

    /// <summary>Draws an arrow with a shaft. A head alone would seem to point sideways from some angles.</summary>
    private static void DrawArrow(MeshBuilder shape, float height, Color color, float edge)
    {
        const float Wing = 0.34f, Shaft = 0.12f, Length = 0.46f;
        using var _ = shape.At(0, height, 0);
        shape.Face([new(0, 0, Length + 1.6f * edge), new(Wing + 2.2f * edge, 0, -edge), new(-Wing - 2.2f * edge, 0, -edge)],
            color, new(0, -1, 0));
        shape.Face([new(Shaft + edge, 0, -edge), new(Shaft + edge, 0, -Length * 0.75f - edge),
            new(-Shaft - edge, 0, -Length * 0.75f - edge),
            new(-Shaft - edge, 0, -edge)], color, new(0, -1, 0));
    }

    /// <summary>Draws an open angle that points ahead.</summary>
    private static void DrawDart(MeshBuilder shape, float height, Color color, float edge)
    {
        const float Wing = 0.32f, Back = 0.28f, Width = 0.22f;
        using var _ = shape.At(0, height, 0);
        foreach (int side in (int[])[-1, 1])
        {
            float wing = side * (Wing + edge);
            shape.Face([new(0, 0, edge), new(wing, 0, -Back - edge), new(wing, 0, -Back - Width - edge), new(0, 0, -Width - edge)],
                color, new(0, -1, 0));
        }
    }

    /// <summary>Draws a tip that points down and faces the usual camera.</summary>
    private static void DrawTip(MeshBuilder shape, float height, Color color, float edge)
    {
        using var _ = shape.At(-height, 0.2f, -height, 45, 1 + 8 * edge); // the higher one is nearer to the camera
        shape.Face([new(0, -0.3f, 0), new(-0.3f, 0.15f, 0), new(0, 0.05f, 0), new(0.3f, 0.15f, 0)], color, new(0, 0, 1));
    }

    private static void AddPointer<T>(Color color) where T : GroundPointer, new() => _ = new SceneObject(typeof(T).Name, pointer =>
    {
        AddSign(pointer, DrawArrow, scale: 0.9f, color);
        pointer.Add<T>();
    });
}
