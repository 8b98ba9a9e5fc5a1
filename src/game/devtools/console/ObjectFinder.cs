/*
 * Looks up components while a type's name is typed and keeps them in _found, from which List makes
 * the entries. A click stores one in _detail for ListDetails to describe. Both outlive the search,
 * so each is checked with IsAlive before use, as objects may be destroyed meanwhile.
 */
namespace Grimsquad.Devtools;

/// <summary>Finds all components of a type, and shows the fields of the clicked one.</summary>
internal sealed class ObjectFinder : BrowserPage
{
    public KxConsole console = null!;

    private List<Component> _found = [];
    private Component? _detail;
    private InputField _search = null!;

    protected override float head => 56;

    protected override void Awake()
    {
        _search = sceneObject.AddInput("A type, such as HealthHandler", Place.TopLeft(0, 0, 440, 46), characterLimit: 60);
        _search.line.size = 20;
        _search.onChanged.Bind(_ => Search());
        base.Awake();
    }

    protected override IEnumerable<Entry> List() =>
        _found.Where(static found => found.IsAlive()).Select(found => new Entry(found.name, () =>
        {
            _detail = found;
            ShowFirstDetails();
            Refresh();
        }, isFaint: !found.isActiveAndEnabled));

    protected override IEnumerable<Entry> ListDetails() => _detail.IsAlive() ? Describe(_detail, console.log)
        : [new(_found.Count == 0 ? "Nothing yet" : $"{_found.Count} found; click one", isFaint: true)];

    /// <summary>
    /// A null result keeps the last list and detail on display; any other result, even an empty
    /// one, replaces the list and clears the detail.
    /// </summary>
    private void Search()
    {
        if (Inspector.FindAll(_search.text) is not { } found)
            return; // the type's name is still being typed
        (_found, _detail) = (found, null);
        Refresh();
    }
}
