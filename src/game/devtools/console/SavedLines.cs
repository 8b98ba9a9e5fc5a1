namespace Grimsquad.Devtools;

/// <summary>
/// Saved lines at the top of the console. A click or a key runs a line, a right click deletes it. The wheel or a drag
/// scrolls to those that don't fit.
/// </summary>
internal sealed class SavedLines : Component
{
    /// <summary>Number of lines with a key, and letters shown of a line.</summary>
    private const int WithKey = 4, LongestLine = 26;
    private const float Gap = 10;

    public KxConsole console = null!;

    private SceneObject? _shown;
    private string[] _lines = [];

    public void Refresh()
    {
        _lines = DebugRedisCommandsManager.GetAllRedisConsoleCommands();
        SceneObject.Destroy(_shown);
        float[] widths = [.. _lines.Select(static (line, i) =>
            TextLayout.Measure(KxConsole.Trim(line, LongestLine), 19, FontWeight.SemiBold) + (i < WithKey ? 70 : 28))];
        float width = Math.Min(((RectTransform)transform).size.X - 80, widths.Sum() + Math.Max(0, widths.Length - 1) * Gap);
        _shown = _lines.Length == 0 ? null : sceneObject.AddRect("Lines", Place.Fill(), shown =>
        {
            shown.AddText("Saved", Lettering.Small, Place.Right(width + 16, 0), Look.Soft);
            shown.AddSideScroll(Place.Right(0, 0, width, 38), Gap, row =>
            {
                for (int i = 0; i < _lines.Length; i++)
                    AddChip(row, _lines[i], i, widths[i]);
            });
        });
    }

    protected override void Update()
    {
        if (!ReferenceEquals(_lines, DebugRedisCommandsManager.GetAllRedisConsoleCommands()))
            Refresh();
        if (!console.isOpen)
            return;
        for (int i = 0; i < Math.Min(_lines.Length, WithKey); i++)
        {
            if (Input.WasPressed((Key)((int)Key.F1 + i)))
            {
                console.Run(_lines[i]);
                return;
            }
        }
    }

    private void AddChip(SceneObject row, string line, int index, float width) => row.AddRect(line, Place.AlongLeft(0, width), chip =>
    {
        chip.Add<LayoutItem>(item => item.width = width);
        chip.Add<RowFace>(row => (row.control, row.plain, row.radius) = (chip.MakeButton(() => console.Run(line)), Look.RoofSill, 8));
        chip.Add<Forgetting>(forgetting => forgetting.line = line);
        chip.AddText(KxConsole.Trim(line, LongestLine), new Lettering(19, FontWeight.SemiBold), Place.Left(14, 0)).hasMarks = false;
        if (index < WithKey)
            chip.AddText($"F{index + 1}", Lettering.Tag, Place.Right(14, 0), Look.Soft);
    });

    /// <summary>Deletes a saved line on a right click.</summary>
    private sealed class Forgetting : Component
    {
        public string line = "";

        protected override void Update()
        {
            if (Input.WasPressed(PointerButton.Right) && Get<Button>() is { state: ControlState.Hovered })
                DebugRedisCommandsManager.RemoveRedisConsoleCommand(line);
        }
    }
}
