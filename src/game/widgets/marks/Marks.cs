namespace Grimsquad.Widgets;

/// <summary>Adds marks such as badges, tags and selection frames.</summary>
public static class Marks
{
    /// <summary>Adds a hidden selection frame.</summary>
    public static SelectionCircle AddSelectionCircle(this SceneObject parent, Place place)
    {
        var frame = parent.AddBox(place, Look.Bone.WithAlpha(0), 15);
        frame.outline = 4;
        var circle = frame.sceneObject.Add<SelectionCircle>();
        frame.sceneObject.SetActive(false);
        return circle;
    }

    /// <summary>Adds a small coloured tag, such as for a sale.</summary>
    public static Text AddTag(this SceneObject parent, string text, Place place, Color color, float size = 20)
    {
        var lettering = new Lettering(size, FontWeight.Bold);
        float width = TextLayout.Measure(text, size, lettering.weight) + size * 1.1f;
        return parent.AddBox(place with { size = new Vector2(width, size * 1.8f) }, color, 7).sceneObject.AddText(text, lettering,
            Place.Center(0, 0), Look.InkOn(color));
    }

    /// <summary>Adds an icon on a round background, such as a check mark.</summary>
    public static SceneObject AddSeal(this SceneObject parent, IconSet icon, Place place, Color color)
    {
        var seal = parent.AddBox(place, color, place.size.X / 2).sceneObject;
        seal.AddIcon(icon.line, Place.Center(0, 0, place.size.X * 0.8f, place.size.Y * 0.8f), Look.InkOn(color));
        return seal;
    }

    /// <summary>Adds a badge that is shown while its handler has something to report.</summary>
    public static T AddNotification<T>(this SceneObject parent, string text, Place place,
        Action<T>? configure = null) where T : NotificationHandler, new()
    {
        var badge = parent.AddRect("News", place with { size = new Vector2(44) },
            static news => news.transform.localScale = new Vector3(1 / NotificationHandler.RestingSize))
            .AddBadge(text, Place.Center(0, 0), isCalm: true);
        return parent.Add<T>(news =>
        {
            news.NotificationImage = badge;
            configure?.Invoke(news);
        });
    }

    /// <summary>Adds a hidden news mark to a button.</summary>
    public static NewsMark AddNewsMark(this SceneObject parent, Button control,
        string topic, Place place, Calling calling = Calling.Nothing)
    {
        var mark = parent.AddRect<NewsMark>("News", place with { size = new Vector2(36) }, added =>
        {
            added.control = control;
            added.topic = topic;
            added.calling = calling;
        });
        mark.sceneObject.Add<ScaleAnimOnEnable>();
        mark.sceneObject.SetActive(false);
        return mark;
    }

    /// <summary>Adds a hidden help box, which grows from the middle of its left side.</summary>
    public static Text AddHelpBox(this SceneObject parent, Place place, out HelpBoxActivator activator)
    {
        var box = parent.AddBox(place with { pivot = new Vector2(0, 0.5f) }, Look.Bone, 12).sceneObject;
        var text = box.AddParagraph("", Lettering.StrongSmall, Place.Fill(20, 12, 20, 12), Look.Ink);
        text.level = TextLevel.Middle;
        var handler = box.Add<HelpBoxHandler>();
        activator = parent.Add<HelpBoxActivator>(added => added.helpBoxHandler = handler);
        box.SetActive(false);
        return text;
    }

    /// <summary>Shows or hides the selection frame.</summary>
    public static void Show(this SelectionCircle circle, bool isSelected)
    {
        if (isSelected)
            circle.Select();
        else
            circle.Deselect();
    }
}
