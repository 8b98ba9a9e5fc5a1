/*
 * Shows the log as rows of equal height. The filter, the chips, a click on a row and a new
 * log.version seen by Update all lead to Refresh, which turns log.messages into _shown, where one
 * log line may take several rows, and hands the count to RowList. RowList then calls the functions
 * returned by LayRow, which read _shown by index, so _shown must be complete before the rows are
 * filled.
 */
using System.Globalization;

namespace Grimsquad.Devtools;

/// <summary>
/// The log: time, source and text. A click on an error unfolds its stack trace. The filter and the chips choose the lines.
/// </summary>
internal sealed class LogView : Component
{
    private const float RowHeight = 28.6f, TimeEnd = 140, SourceEnd = 234;

    /// <summary>Letters in a row.</summary>
    private const int RowLength = 56;

    private static readonly Lettering Plain = new(18, FontWeight.Medium), Strong = new(18, FontWeight.SemiBold);

    /// <summary>Names and colours of the chips: ordinary lines, warnings, errors.</summary>
    private static readonly (string name, Color color)[] Kinds = [("Log", Look.Soft), ("Warnings", Look.Lamp), ("Errors", Look.Brick)];

    public LogBook log = null!;

    /// <summary>
    /// One entry per row, not per log line: only the first row of a line shows its time and source.
    /// </summary>
    private readonly List<(LogLine line, string text, bool isFirst)> _shown = [];
    private readonly HashSet<LogLine> _clicked = [];
    private readonly bool[] _isOn = [true, true, true];
    private readonly Text[] _counts = new Text[3];
    private InputField _filter = null!;
    private RowList _rows = null!;
    private Text _nothing = null!;
    private int _version = -1;

    protected override void Awake()
    {
        _filter = sceneObject.AddInput("Filter", Place.TopLeft(0, 0, 226, 44));
        (_filter.line.size, _filter.characterLimit) = (20, 60);
        _filter.onChanged.Bind(_ => Refresh());
        sceneObject.AddIcon(Icons.Search.line, Place.TopLeft(188, 9, 26, 26), Look.Faint);
        float x = 236;
        for (int i = 0; i < Kinds.Length; i++)
            x += AddChip(i, x) + 8;
        sceneObject.AddButton("", ButtonKind.Quiet, Place.TopRight(0, 0, 52, 44),
            Copy, static face => (face.icon, face.size) = (Icons.Copy, 21));
        sceneObject.AddBox(Place.Fill(0, 56, 0, 0), Look.Well, 8);
        _rows = sceneObject.AddRows(Place.Fill(0, 64, 6, 8), RowHeight, LayRow);
        _nothing = sceneObject.AddText("Nothing. Good.", Lettering.Body, Place.Center(0, 28), Look.Faint);
    }

    protected override void Update()
    {
        if (_version != log.version)
            Refresh();
    }

    /// <summary>
    /// Returns the chip's width, from which Awake works out where the next one starts. Measuring
    /// the name with 500 behind it leaves room for a count of three digits.
    /// </summary>
    private float AddChip(int kind, float x)
    {
        var (name, color) = Kinds[kind];
        float width = TextLayout.Measure($"{name}500", 20, FontWeight.SemiBold) + 60;
        sceneObject.AddRect(name, Place.TopLeft(x, 0, width, 44), chip =>
        {
            var ground = chip.Add<RowFace>(static face => face.radius = 8);
            var dot = chip.AddBox(Place.Left(14, 0, 12, 12), color, 6);
            var label = chip.AddText(name, Lettering.StrongSmall, Place.Left(34, 0));
            _counts[kind] = chip.AddText("0", Lettering.Small, Place.Right(12, 0), Look.Soft);
            _counts[kind].hasEvenDigits = true;
            ground.control = chip.MakeButton(() =>
            {
                _isOn[kind] = !_isOn[kind];
                (label.color, dot.color) = _isOn[kind] ? (Look.Bone, color) : (Look.Faint, Look.Line);
                Refresh();
            });
        });
        return width;
    }

    private Action<int> LayRow(SceneObject row)
    {
        // RowList lays a row only when there is an entry for it, so index 0 exists here. The click
        // handler and the returned function share this variable: each fill sets it anew, so a
        // reused row unfolds the line it shows now.
        var shown = _shown[0];
        var ground = row.AddBox(Place.Fill(0, 0, -10, 0), Color.Clear, 0);
        ground.takesPointer = true;
        ground.sceneObject.Add<Button>().onClick.Bind(() => Unfold(shown.line));
        var time = row.AddText("", Plain, Place.Left(16, 0), Look.Faint);
        time.hasEvenDigits = true;
        var source = row.AddCell(TimeEnd + 10, 0, Plain, Look.Soft);
        var text = row.AddCell(SourceEnd + 10, 10, Strong, Look.Bone);
        return index =>
        {
            shown = _shown[index];
            var (line, part, isFirst) = shown;
            var color = ColorOf(line.kind);
            ground.color = KindOf(line) > 0 ? color.WithAlpha(0.13f) : Color.Clear;
            time.text = isFirst ? line.time.ToString("HH:mm:ss.fff", CultureInfo.InvariantCulture) : "";
            source.text = isFirst ? KxConsole.Trim(line.source, 11) : "";
            (text.text, text.color) = (part, isFirst ? color : Look.Soft);
        };
    }

    private void Unfold(LogLine line)
    {
        if (!_clicked.Remove(line))
            _clicked.Add(line);
        Refresh();
    }

    private void Refresh()
    {
        _version = log.version;
        _shown.Clear();
        Span<int> counts = stackalloc int[Kinds.Length];
        foreach (var line in log.messages)
        {
            // Counted before the chips and the filter apply, so a chip that is off still shows its
            // total.
            counts[KindOf(line)]++;
            if (!IsWanted(line))
                continue;
            // Lines from the console start unfolded, all others folded. A click turns either.
            if (_clicked.Contains(line) == IsAnswer(line))
            {
                _shown.Add((line, line.text, true));
                continue;
            }
            // The comparison with this index is made before the row is added, so it holds for the
            // first part alone.
            int first = _shown.Count;
            foreach (string part in Break(line.trace == "" ? line.text : $"{line.text}\n{line.trace}"))
                _shown.Add((line, part, _shown.Count == first));
        }
        for (int i = 0; i < _counts.Length; i++)
            _counts[i].text = NumberToStringPool.Get[counts[i]];
        _nothing.sceneObject.SetActive(_shown.Count == 0);
        // RowList checks its position against the old count first: a reader at the end follows new
        // lines, while one who has scrolled up keeps the same row number, as long as the list
        // still reaches that far.
        _rows.Fill(_shown.Count, keepsEnd: true);
    }

    /// <summary>
    /// Refresh and Copy share this test, but Copy takes whole lines, so a folded line is copied
    /// with its trace. The search covers text and source, not the trace.
    /// </summary>
    private bool IsWanted(LogLine line) => _isOn[KindOf(line)]
        && (line.text.Contains(_filter.text, StringComparison.OrdinalIgnoreCase)
            || line.source.Contains(_filter.text, StringComparison.OrdinalIgnoreCase));

    /// <summary>Copies the displayed lines to the clipboard.</summary>
    private void Copy() => Clipboard.text = string.Join('\n',
        log.messages.Where(IsWanted).Select(static line => line.trace == "" ? $"{line}" : line.WithTrace()));

    /// <summary>Breaks a text into rows, at spaces if possible.</summary>
    private static IEnumerable<string> Break(string text)
    {
        foreach (string line in text.Split('\n'))
        {
            string rest = line.TrimEnd();
            while (rest.Length > RowLength)
            {
                // A blank at index 56 still gives a full row of 56 letters. One at 28 or less
                // would leave half the row empty, so the text is cut at 56 instead. With 70
                // letters and blanks at 20 and 50, the rows get 50 and 19 letters; with the blank
                // at 20 alone, 56 and 14.
                int end = rest.LastIndexOf(' ', RowLength) is > RowLength / 2 and var blank ? blank : RowLength;
                yield return rest[..end];
                rest = rest[end..].TrimStart();
            }
            yield return rest;
        }
    }

    private static bool IsAnswer(LogLine line) => line.source == LogBook.ConsoleSource && line.trace == "";

    /// <summary>
    /// The result indexes Kinds, _isOn and _counts, so their order must match it. Commands and
    /// answers count as ordinary lines, though ColorOf gives them colours of their own.
    /// </summary>
    private static int KindOf(LogLine line) =>
        line.kind switch { LineKind.Warning => 1, LineKind.Error or LineKind.Exception => 2, _ => 0 };

    private static Color ColorOf(LineKind kind) => kind switch
    {
        LineKind.Command => Look.Sky,
        LineKind.Answer => Look.Mint,
        LineKind.Warning => Look.Lamp,
        LineKind.Error or LineKind.Exception => Look.Brick,
        _ => Look.Bone,
    };
}
