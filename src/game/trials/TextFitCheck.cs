using Grimsquad.Missions;

namespace Grimsquad.Trials;

/// <summary>
/// Finds texts that exceed their background, overlap each other or leave a button no room for its key, mostly in languages with long words.
/// </summary>
internal static class TextFitCheck
{
    /// <summary>Overlap in pixels that nobody notices.</summary>
    private const float Tolerance = 2;

    /// <summary>The share of a line's height that is empty above and below its letters.</summary>
    private const float Air = 0.42f;

    /// <summary>A description of each fault.</summary>
    public static List<string> Find()
    {
        List<Text> all = [];
        Scenes.FindAll(all);
        List<(Text text, Rect lines, Component ground)> seen = [];
        List<string> faults = [];
        foreach (var text in all)
        {
            if (!text.isActiveAndEnabled || text.color.a <= 0 || string.IsNullOrWhiteSpace(text.text) || IsHidden(text))
                continue;
            var own = text.MeasureLines();
            own = own.Grow(0, -Air * text.shownSize / 2);
            var lines = Rect.Between(text.rectTransform.ToScreen(own.min), text.rectTransform.ToScreen(own.max));
            if (!IsInView(text.transform, lines))
                continue;
            var ground = FindGround(text);
            var room = ground is Graphic face ? face.rectTransform.screenRect : new Rect(0, 0, Screen.width, Screen.height);
            float beyond = ground is Mask ? 0
                : Math.Max(Math.Max(room.left - lines.left, lines.right - room.right),
                    Math.Max(room.bottom - lines.bottom, lines.top - room.top));
            if (beyond > Tolerance)
                faults.Add($"\"{text.text}\" reaches {beyond:0} pixels beyond {ground.name}");
            seen.Add((text, lines.Grow(-Tolerance), ground));
        }
        List<ButtonFace> buttons = [];
        Scenes.FindAll(buttons);
        faults.AddRange(buttons.Where(static face => face is { isActiveAndEnabled: true, lacksRoomForKey: true })
            .Select(static face => $"\"{face.label.text}\" leaves no room for its button's key"));
        faults.AddRange(buttons.Where(IsBeyondPopup)
            .Select(static face => $"\"{face.label.text}\" stands beyond the edge of its window, because texts above it are too long"));
        foreach (var (text, lines, ground) in seen)
        {
            foreach (var (other, otherLines, otherGround) in seen)
            {
                var taken = ground == otherGround ? otherLines
                    : otherGround is Graphic face && IsWithin(face, ground) ? face.rectTransform.screenRect.Grow(-Tolerance) : default;
                if (text != other && lines.Intersects(taken))
                    faults.Add($"\"{text.text}\" runs into \"{other.text}\"");
            }
        }
        return faults;
    }

    private static bool IsBeyondPopup(ButtonFace face) => face.isActiveAndEnabled && face.sceneObject.GetInParents<Mask>() == null
        && face.sceneObject.GetInParents<Popup>() is { } popup
        && face.rectTransform.screenRect.bottom < ((RectTransform)popup.panel.transform).screenRect.bottom - Tolerance;

    private static bool IsWithin(Component inner, Component outer) => inner.transform.parent?.IsWithin(outer.transform) == true;

    private static bool IsHidden(Text text)
    {
        for (var at = text.transform; at != null; at = at.parent)
        {
            if (at.sceneObject.Get<Group>() is { isActiveAndEnabled: true, alpha: <= 0 })
                return true;
        }
        return false;
    }

    /// <summary>Whether a text is scrolled completely into view.</summary>
    private static bool IsInView(Transform at, Rect lines)
    {
        for (var around = at.parent; around != null; around = around.parent)
        {
            if (around.sceneObject.Get<Mask>() != null && ((RectTransform)around).screenRect is var view
                && (lines.bottom < view.bottom || lines.top > view.top))
                return false;
        }
        return true;
    }

    /// <summary>
    /// The nearest visible graphic behind a text, or else the scrolled area or canvas that contains it. The ground of messages in a fight
    /// only shines for a moment, and fades out towards its neighbours.
    /// </summary>
    private static Component FindGround(Text text)
    {
        for (var at = text.transform.parent!; ; at = at.parent!)
        {
            if (at.sceneObject.Get<Graphic>() is { isActiveAndEnabled: true } ground and not (Text or TouchArea or Tabs or MessageRow))
                return ground;
            if (((Component?)at.sceneObject.Get<Mask>() ?? at.sceneObject.Get<Canvas>()) is { } edge)
                return edge;
        }
    }
}
