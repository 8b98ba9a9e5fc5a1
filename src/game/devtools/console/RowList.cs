namespace Grimsquad.Devtools;

/// <summary>A list of any length. It has only as many rows as fit, and fills them again while scrolling.</summary>
internal sealed class RowList : Graphic, IScrollHandler, IDragHandler
{
    private const float BarWidth = 6, RowsPerNotch = 3;

    /// <summary>Lays out a row, and returns the function that fills it with an entry.</summary>
    public Func<SceneObject, Action<int>> lay = null!;
    public float rowHeight, gap;

    private readonly List<(SceneObject row, Action<int> fill)> _rows = [];
    private int _count;
    private float _first, _grip;

    /// <summary>Number of rows that are visible at once.</summary>
    public int fitting => Math.Max(1, (int)((rectTransform.size.Y + gap) / (rowHeight + gap)));

    public bool isAtEnd => _first >= mostFirst - 0.01f;

    private int mostFirst => Math.Max(0, _count - fitting);

    /// <summary>Shows changed entries. With <paramref name="keepsEnd"/>, a list that was scrolled to its end stays at its end.</summary>
    public void Fill(int count, bool keepsEnd = false)
    {
        bool wasAtEnd = isAtEnd;
        _count = count;
        ScrollTo(keepsEnd && wasAtEnd ? mostFirst : (int)_first);
    }

    public void ScrollTo(float first)
    {
        _first = Math.Clamp(first, 0, mostFirst);
        while (_rows.Count < Math.Min(_count, fitting))
            AddRow();
        for (int i = 0; i < _rows.Count; i++)
        {
            int index = (int)_first + i;
            _rows[i].row.SetActive(index < _count);
            if (index < _count)
                _rows[i].fill(index);
        }
    }

    /// <summary>Scrolls just far enough to show an entry.</summary>
    public void Reveal(int index) => ScrollTo(Math.Clamp((int)_first, index - fitting + 1, Math.Max(index, 0)));

    public void OnScroll(PointerEvent pointer) => ScrollTo(MathF.Round(_first - pointer.scroll.Y * RowsPerNotch));

    public void OnBeginDrag(PointerEvent pointer) => _grip = _first + Above(pointer);

    public void OnDrag(PointerEvent pointer) => ScrollTo(_grip - Above(pointer));

    protected override void Draw(Painter painter)
    {
        if (mostFirst == 0)
            return;
        var rect = rectTransform.rect;
        float height = Math.Max(24, rect.height * fitting / _count), way = (rect.height - height) * _first / mostFirst;
        painter.Box(new Rect(rect.right - BarWidth, rect.top - way - height, BarWidth, height), Look.Line, 3);
    }

    private float Above(PointerEvent pointer) => rectTransform.FromScreen(pointer.position).Y / (rowHeight + gap) * -1;

    private void AddRow() =>
        sceneObject.AddRect("Row", Place.AlongTop(_rows.Count * (rowHeight + gap), rowHeight, 0, BarWidth + 4),
            row => _rows.Add((row, lay(row))));
}

internal static class RowLists
{
    public static RowList AddRows(this SceneObject parent, Place place,
        float rowHeight, Func<SceneObject, Action<int>> lay, float gap = 0) =>
        parent.AddRect<RowList>("Rows", place, list => (list.rowHeight, list.gap, list.lay) = (rowHeight, gap, lay));

    /// <summary>Adds a text that is cut off where its cell ends.</summary>
    public static Text AddCell(this SceneObject row, float left, float right, Lettering lettering, Color color)
    {
        Text cell = null!;
        row.AddRect("Cell", Place.Fill(left, 0, right, 0), room =>
        {
            room.Add<Mask>();
            cell = room.AddText("", lettering, Place.Left(0, 0), color);
            cell.hasMarks = false;
        });
        return cell;
    }
}
