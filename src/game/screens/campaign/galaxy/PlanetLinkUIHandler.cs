namespace Grimsquad.Screens;

/// <summary>The path between two missions: dashes if the second one is unlocked, dots if not.</summary>
public sealed class PlanetLinkUIHandler : Graphic
{
    private const float Room = 128, Step = 26;

    private static readonly Color Reached = Color.Hex("F2DDB0");

    private Vector2 _from, _to;
    private bool _isFull;

    public PlanetLinkUIHandler() => takesPointer = false;

    /// <summary>Sets both ends, in the parent's coordinates.</summary>
    public void Join(Vector2 from, Vector2 to, bool isFull)
    {
        _from = from;
        _to = to;
        _isFull = isFull;
    }

    protected override void Draw(Painter painter)
    {
        // The ground of an island lies below the middle of its picture.
        var shift = new Vector2(0, -44);
        float length = (_to - _from).Length();
        var along = (_to - _from) / length;
        for (float at = Room; at < length - Room + 4; at += Step)
        {
            var point = _from + along * at + shift;
            if (_isFull)
                painter.Line(point, point + along * 13, 7, Reached);
            else
                painter.Disc(point, 4, Look.Faint);
        }
    }
}
