namespace Grimsquad.Widgets;

/// <summary>
/// Places parts one after the other in lines and columns, so that nobody has to compute where they stand. Parts that are as large as their
/// contents need no place.
/// </summary>
public static class Lines
{
    /// <summary>
    /// Adds a line that places its parts one behind the other. It is as wide as its parts, unless its place has a width.
    /// </summary>
    public static SceneObject AddLine(this SceneObject parent, Place place, float gap, Action<SceneObject>? build = null) =>
        parent.AddRect("Line", place, line =>
    {
        line.LineUp(gap);
        build?.Invoke(line);
    });

    /// <summary>Makes an object, such as a plate, place its parts as a line does.</summary>
    /// <param name="left">The free space before the first part.</param>
    /// <param name="right">The free space behind the last part.</param>
    public static void LineUp(this SceneObject parts, float gap, float left = 0, float right = 0)
    {
        parts.Add<RowLayout>(row =>
        {
            row.spacing = gap;
            row.setsLength = true;
            row.alignment = new Vector2(0, 0.5f);
            row.padding = new Padding(left, 0, right, 0);
        });
        parts.KeepSize(isLine: true);
    }

    /// <summary>
    /// Adds a column that places its parts one below the other, each as wide as the column between its margins. It is as high as its parts,
    /// unless its place has a height.
    /// </summary>
    /// <param name="margin">The free space to the left and right of the parts.</param>
    public static ColumnLayout AddColumn(this SceneObject parent, Place place, float gap, Action<SceneObject>? build = null,
        float margin = 0)
    {
        var column = parent.AddRect("Column", place).StackUp(gap, new Padding(margin, 0, margin, 0));
        build?.Invoke(column.sceneObject);
        return column;
    }

    /// <summary>Makes an object, such as a plate, place its parts as a column does.</summary>
    /// <param name="padding">The free space around the parts.</param>
    public static ColumnLayout StackUp(this SceneObject parts, float gap, Padding padding = default)
    {
        var column = parts.Add<ColumnLayout>(layout =>
            (layout.spacing, layout.setsLength, layout.stretches, layout.padding) = (gap, true, true, padding));
        parts.KeepSize(isLine: false);
        return column;
    }

    /// <summary>Adds a name with a note below it to a line. They take the space that is left, and shrink to fit.</summary>
    public static (Text name, Text note) AddNamed(this SceneObject line, string name = "", string note = "", Lettering? lettering = null,
        Lettering? noteLettering = null)
    {
        (Text, Text) texts = default;
        line.AddColumn(Place.Left(0, 0), 4, column => texts = (column.AddText(name, lettering ?? Lettering.Label),
            column.AddText(note, noteLettering ?? Lettering.Body, color: Look.Soft))).Grow();
        return texts;
    }

    /// <summary>Adds a section to a column: its title, a note at the right of that, and its parts below.</summary>
    public static SceneObject AddSection(this SceneObject column, string title, float gap, Action<SceneObject> build, string note = "") =>
        column.AddColumn(Place.AlongTop(0, 0), gap, section =>
        {
            section.AddLine(Place.AlongTop(0, 0), 16, head =>
            {
                head.AddText(title, Lettering.Label).Grow();
                head.AddText(note, Lettering.StrongBody, color: Look.Soft);
            });
            build(section);
        }).sceneObject;

    /// <summary>Adds a line to a column, with a name at its left and the value at its right.</summary>
    public static Text AddField(this SceneObject column, string name, string value)
    {
        Text written = null!;
        column.AddLine(Place.AlongTop(0, 0), 16, line =>
        {
            line.AddText(name, Lettering.Small, color: Look.Soft).Grow();
            written = line.AddText(value, Lettering.StrongSmall.At(22));
        });
        return written;
    }

    /// <summary>Adds an icon to a line.</summary>
    public static Image AddIcon(this SceneObject line, Sprite icon, float size, Color? color = null) =>
        line.AddIcon(icon, Place.Left(0, 0, size, size), color);

    /// <summary>Gives a part of a line a width, whatever its contents need.</summary>
    public static T WithWidth<T>(this T part, float width) where T : Component
    {
        part.sceneObject.Item().width = width;
        return part;
    }

    /// <summary>
    /// Gives a part the space that is left in its line or column. Several parts share it; if their contents need none, equally.
    /// </summary>
    public static T Grow<T>(this T part) where T : Component
    {
        part.sceneObject.Grow();
        return part;
    }

    /// <inheritdoc cref="Grow{T}(T)"/>
    public static SceneObject Grow(this SceneObject part)
    {
        part.Item().grow = 1;
        return part;
    }

    /// <summary>Gives a part of a line the same width as the others that share it, whatever their contents need.</summary>
    public static T Share<T>(this T part) where T : Component => part.WithWidth(0).Grow();

    /// <summary>Adds an empty part that takes the space that is left, so that the parts behind it stand at the end.</summary>
    public static void AddSpace(this SceneObject parts) => parts.AddRect("Space", default).Grow();

    /// <summary>Leaves a part of a line or column at its own place.</summary>
    public static SceneObject StandAside(this SceneObject part)
    {
        part.Item().ignoresLayout = true;
        return part;
    }

    /// <summary>Keeps the size from an object's place in other lines and columns. Without a length there, it is as long as its parts.</summary>
    private static void KeepSize(this SceneObject parts, bool isLine)
    {
        var rect = (RectTransform)parts.transform;
        var (size, isStretched) = (rect.sizeDelta, isLine ? rect.anchorMin.X < rect.anchorMax.X : rect.anchorMin.Y < rect.anchorMax.Y);
        if (!isStretched && (isLine ? size.X : size.Y) <= 0)
            parts.Add<FitToContent>(fit => (fit.fitsWidth, fit.fitsHeight) = (isLine, !isLine));
        var item = parts.Item();
        (item.width, item.height) = (size.X > 0 ? size.X : null, size.Y > 0 ? size.Y : null);
    }

    private static LayoutItem Item(this SceneObject part) => part.Get<LayoutItem>() ?? part.Add<LayoutItem>();
}
