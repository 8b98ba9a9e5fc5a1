namespace Grimsquad.Devtools;

/// <summary>The saved lines on the console's roof, as many as there is room for. A click or its key runs one, a right click forgets it.</summary>
internal sealed class SavedLines : Component
{
    /// <summary>Those that have a key.</summary>
    private const int Most = 4, LongestLine = 26;
    private const float Gap = 10;

    public KxConsole console = null!;

    private readonly List<SceneObject> _chips = [];
    private string[] _lines = [];

    public void Refresh()
    {
        _lines = DebugRedisCommandsManager.GetAllRedisConsoleCommands();
        foreach (var chip in _chips)
            SceneObject.Destroy(chip);
        _chips.Clear();
        float right = 0, room = ((RectTransform)transform).size.X - 80;
        for (int i = Math.Min(_lines.Length, Most) - 1; i >= 0; i--)
        {
            float width = TextLayout.Measure(KxConsole.Trim(_lines[i], LongestLine), 19, FontWeight.SemiBold) + 70;
            if (right + width > room)
                continue;
            AddChip(_lines[i], i, Place.Right(right, 0, width, 38));
            right += width + Gap;
        }
        if (_lines.Length > 0)
            _chips.Add(sceneObject.AddText("Saved", Lettering.Small, Place.Right(right + 6, 0), Look.Soft).sceneObject);
    }

    protected override void Update()
    {
        if (!ReferenceEquals(_lines, DebugRedisCommandsManager.GetAllRedisConsoleCommands()))
            Refresh();
        if (!console.isOpen)
            return;
        for (int i = 0; i < Math.Min(_lines.Length, Most); i++)
        {
            if (Input.WasPressed((Key)((int)Key.F1 + i)))
            {
                console.Run(_lines[i]);
                return;
            }
        }
    }

    private void AddChip(string line, int index, Place place) => _chips.Add(sceneObject.AddRect(line, place, chip =>
    {
        chip.Add<RowFace>(row => (row.control, row.plain, row.radius) = (chip.MakeButton(() => console.Run(line)), Look.RoofSill, 8));
        chip.Add<Forgetting>(forgetting => forgetting.line = line);
        chip.AddText(KxConsole.Trim(line, LongestLine), new Lettering(19, FontWeight.SemiBold), Place.Left(14, 0)).hasMarks = false;
        chip.AddText($"F{index + 1}", Lettering.Tag, Place.Right(14, 0), Look.Soft);
    }));

    /// <summary>Forgets a saved line at a right click on it.</summary>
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
