using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>
/// The middle of the strip along the lower edge, where messages, lessons and a giant's bar take turns. A new text and the ground behind it
/// shine for a moment, because the player looks at the fight.
/// </summary>
public sealed class MessageRow : Graphic
{
    /// <summary>In canvas units: the room between the squad-mates and the gear.</summary>
    public const float Width = 610;

    private const float Middle = -39, ShineSeconds = 1.5f, GroundShine = 0.35f;

    public static readonly Place Place = Place.Bottom(Middle, 0, Width, FreePart.StripHeight);

    public Text text = null!;

    private string _shown = "";
    private float _shinesUntil;

    private float shine => Math.Clamp((_shinesUntil - Time.now) / ShineSeconds, 0, 1);

    public MessageRow() => takesPointer = false;

    /// <summary>Adds a text of up to two lines, which gets smaller if it is longer.</summary>
    public static Text AddText(SceneObject row, Lettering lettering)
    {
        var text = row.AddText("", lettering, Place.Center(0, 0, Width - 24, FreePart.StripHeight - 14));
        (text.wraps, text.minSize) = (true, 15);
        return text;
    }

    protected override void LateUpdate()
    {
        if (text.text != _shown)
            (_shown, _shinesUntil) = (text.text, Time.now + ShineSeconds);
        text.color = Color.Mix(Look.Bone, Look.Lamp, shine);
    }

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        var (middle, edge) = (Look.Lamp.WithAlpha(GroundShine * shine * shine), Look.Lamp.WithAlpha(0));
        rect = rect with { height = rect.height - 8 }; // below the strip's edge
        painter.Box(rect with { width = rect.width / 2 }, edge, middle, isSideways: true);
        painter.Box(rect with { x = rect.center.X, width = rect.width / 2 }, middle, edge, isSideways: true);
    }
}
