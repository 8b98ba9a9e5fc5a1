namespace Grimsquad.Widgets;

/// <summary>Adds icons and pictures together with their texts, on lines, plates and tiles.</summary>
public static class Entries
{
    /// <summary>Adds an icon followed by a text.</summary>
    /// <param name="iconColor">Colour for an icon that has none of its own.</param>
    public static Text AddTextWithIcon(this SceneObject parent, Sprite icon, string text, Lettering lettering, Place place = default,
        Color? color = null, Color? iconColor = null)
    {
        Text written = null!;
        parent.AddLine(place, 8, line =>
        {
            line.AddIcon(icon, lettering.size * 1.4f, iconColor);
            written = line.AddText(text, lettering, color: color);
        });
        return written;
    }

    /// <summary>Adds a plate with an amount that the player owns.</summary>
    public static Text AddAmount(this SceneObject parent, IconSet icon, string amount, Place place) =>
        parent.AddSignedPlate("Amount", icon.solid, amount, new Lettering(26, FontWeight.Bold),
            place with { size = new Vector2(0, 52) }, Look.Plate);

    /// <summary>Adds a running time on a plate that is readable in front of any picture.</summary>
    public static Text AddTime(this SceneObject parent, string time, Place place)
    {
        var text = parent.AddSignedPlate("Time", Icons.Clock.line, time, Lettering.StrongSmall, place with { size = new Vector2(0, 40) },
            Look.Night.WithAlpha(0.8f), Look.Soft);
        text.hasEvenDigits = true;
        return text;
    }

    /// <summary>Adds a list entry: a tile with a picture, a name and a note.</summary>
    /// <param name="picture">Null leaves the space empty.</param>
    /// <param name="size">The picture's size.</param>
    /// <param name="ground">The tile's colour, such as Bone for the chosen entry.</param>
    public static SceneObject AddEntry(this SceneObject parent, Place place, Sprite? picture, float size, string name, string note,
        Color? ground = null, Color? tint = null, Color? noteColor = null)
    {
        var paint = ground ?? Look.Tile;
        var tile = parent.AddBox(place, paint).sceneObject;
        float height = place.size.Y, left = Math.Min(24, (height - size) / 2), x = left + size + 20;
        if (picture != null)
            tile.AddIcon(picture, Place.Left(left, 0, size, size), tint);
        bool isLarge = height > 110;
        AddLineOf(name, isLarge ? Lettering.Label : Lettering.StrongBody, isLarge ? -20 : -16, Look.InkOn(paint));
        AddLineOf(note, Lettering.Small, isLarge ? 22 : 18, noteColor ?? (paint == Look.Bone ? Look.SoftInk : Look.Soft));
        return tile;

        void AddLineOf(string text, Lettering lettering, float y, Color color)
        {
            float width = Math.Max(0, place.size.X - x - 12); // a stretching tile has none yet
            tile.AddText(text, lettering, Place.Left(x, y, width), color).hasMarks = false; // it may be a player's name
        }
    }

    /// <summary>Adds a tile with a caption. Other parts stand below it.</summary>
    public static SceneObject AddFigure(this SceneObject parent, Place place, string caption)
    {
        var tile = parent.AddBox(place, Look.Tile, 12).sceneObject;
        tile.StackUp(6, new Padding(24, 12, 24, 12)).alignment = new Vector2(0, 0.5f);
        tile.AddText(caption, Lettering.Small, color: Look.Soft);
        return tile;
    }

    /// <summary>Adds a tile with a caption, a number and a note.</summary>
    public static SceneObject AddFigure(this SceneObject parent, Place place,
        string caption, string number, string note = "", Color? color = null)
    {
        var tile = parent.AddFigure(place, caption);
        tile.AddText(number, new Lettering(note.Length > 0 ? 60 : 44, FontWeight.Bold)).hasEvenDigits = true;
        if (note.Length > 0)
            tile.AddText(note, Lettering.StrongBody, color: color);
        return tile;
    }

    /// <summary>Adds a tile for a reward or a product, with its name and a note.</summary>
    /// <param name="foot">Space below the name, if it needs more than the note.</param>
    public static SceneObject AddReward(this SceneObject parent, Place place,
        Sprite picture, string name, string note = "", Color? ground = null, Color? tint = null, float foot = 0)
    {
        var tile = parent.AddBox(place, ground ?? Look.Tile).sceneObject;
        if (foot == 0)
            foot = note.Length > 0 ? 36 : 8;
        tile.AddIcon(picture, Place.Fill(8, 8, 8, foot + 36), tint);
        var title = tile.AddText(name, Lettering.StrongBody, Place.AlongBottom(foot, 32, 8, 8));
        (title.minSize, title.align) = (16, TextAlign.Center);
        var small = tile.AddText(note, Lettering.Small, Place.AlongBottom(foot / 2 - 8, 24, 8, 8), Look.Soft);
        (small.minSize, small.align) = (14, TextAlign.Center);
        return tile;
    }

    private static Text AddSignedPlate(this SceneObject parent, string name,
        Sprite icon, string text, Lettering lettering, Place place, Color color, Color? iconColor = null)
    {
        Text written = null!;
        parent.AddPlate(name, place, plate =>
        {
            plate.Get<Image>()!.color = color;
            plate.LineUp(7, left: 10, right: 16);
            plate.AddIcon(icon, lettering.size * 1.4f, iconColor);
            written = plate.AddText(text, lettering);
        });
        return written;
    }
}
