/*
 * Lays out a page with a list of entries on the left and details on the right, and leaves their
 * content to subclasses. Awake builds the two row lists, and Refresh asks List and ListDetails for
 * entries and tells the rows how many there are. Each row then fetches its entry by index from the
 * shared lists, and a click runs that entry's action. Describe supplies ready-made details for a
 * component, whose method entries write their results to the log.
 */
namespace Grimsquad.Devtools;

/// <summary>A list on the left, and details of the clicked entry on the right.</summary>
internal abstract class BrowserPage : Component
{
    /// <param name="act">Called on a click. Null for entries that are only to be read.</param>
    protected sealed record Entry(string text, Action? act = null, bool isFaint = false, bool isHead = false);

    private const float ListWidth = 440;

    /// <summary>
    /// The rows keep references to these two lists, so they have to be refilled in place and not
    /// replaced by new ones.
    /// </summary>
    private readonly List<Entry> _entries = [], _details = [];
    private RowList _list = null!, _detailList = null!;

    /// <summary>Height that is left free above the list.</summary>
    protected virtual float head => 0;

    /// <summary>Fills both lists again.</summary>
    public void Refresh()
    {
        _entries.Clear();
        _details.Clear();
        _entries.AddRange(List());
        _details.AddRange(ListDetails());
        // Fill comes after both lists are complete, because rows read their entries by index.
        _list.Fill(_entries.Count);
        _detailList.Fill(_details.Count);
    }

    protected abstract IEnumerable<Entry> List();

    protected abstract IEnumerable<Entry> ListDetails();

    protected override void Awake()
    {
        sceneObject.AddBox(Place.Fill(ListWidth + 12, 0, 0, 0), Look.Tile);
        _list = sceneObject.AddRows(Place.AlongLeft(0, ListWidth, head), 40, row => LayRow(row, _entries, Look.Tile), gap: 4);
        _detailList = sceneObject.AddRows(Place.Fill(ListWidth + 24, 10, 6, 10), 28, row => LayRow(row, _details, Color.Clear));
    }

    protected override void OnEnable() => Refresh();

    protected void ShowFirstDetails() => _detailList.ScrollTo(0);

    /// <summary>The fields of a component, and an entry for each method that a click can call.</summary>
    protected static IEnumerable<Entry> Describe(Component component, LogBook log)
    {
        // As an iterator, this reads the component while the result is being enumerated, not when
        // Describe is called.
        yield return new(component.GetType().Name, isHead: true);
        foreach (string field in Inspector.ListFields(component))
            yield return new(field);
        yield return new($"Enabled: {component.enabled}", isFaint: true);
        yield return new($"Active + Enabled: {component.isActiveAndEnabled}", isFaint: true);
        foreach (var method in Inspector.ListMethods(component))
        {
            yield return new($"{method.Name}()", () =>
            {
                log.Add(LineKind.Command, $"{component.GetType().Name}.{method.Name}()");
                try
                {
                    // Invoked without arguments, so Inspector.ListMethods has to supply methods
                    // that take none.
                    object? answer = method.Invoke(component, null);
                    log.Add(LineKind.Answer, method.ReturnType == typeof(void) ? "Done" : $"{answer ?? "null"}");
                }
                catch (Exception fault)
                {
                    // Reflection wraps an exception from the called method in one of its own. The
                    // base exception carries the message that is of use.
                    log.Add(LineKind.Error, fault.GetBaseException().Message, fault.GetBaseException().ToString());
                }
            });
        }
    }

    private static Action<int> LayRow(SceneObject row, List<Entry> entries, Color ground)
    {
        // Shared by the click handler and the returned function. When a row is given another
        // index, its button acts on the new entry without being bound again.
        Entry shown = null!;
        var face = row.Add<RowFace>(face => (face.plain, face.radius) = (ground, 6));
        var button = row.MakeButton(() => shown.act?.Invoke());
        var text = row.AddCell(12, 8, Lettering.Small.At(18), Look.Bone);
        return index =>
        {
            shown = entries[index];
            (text.text, text.weight) = (shown.text, shown.isHead ? FontWeight.Bold : FontWeight.Medium);
            // The clear ground marks the detail list, and only there do clickable entries get a
            // colour of their own.
            text.color = shown.isHead ? Look.Lamp
                : shown.isFaint ? Look.Faint : ground == Color.Clear && shown.act != null ? Look.Sky : Look.Bone;
            face.control = shown.act == null ? null : button;
        };
    }
}
