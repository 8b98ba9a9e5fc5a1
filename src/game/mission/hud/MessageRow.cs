using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>
/// The middle of the strip along the lower edge, where messages, lessons and a giant's bar take turns. A new text shines for a moment,
/// because the player looks at the fight.
/// </summary>
public sealed class MessageRow : Element
{
    /// <summary>In canvas units: the room between the squad-mates and the gear.</summary>
    public const float Width = 610;

    private const float Middle = -39, ShineSeconds = 1.5f;

    public static readonly Place Place = Place.Bottom(Middle, 0, Width, FreePart.StripHeight);

    public Text text = null!;

    private string _shown = "";
    private float _shinesUntil;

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
        text.color = Color.Mix(Look.Bone, Look.Lamp, Math.Clamp((_shinesUntil - Time.now) / ShineSeconds, 0, 1));
    }
}
