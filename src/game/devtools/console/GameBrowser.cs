/*
 * Supplies BrowserPage with two lists: the children of the object being browsed, and the details
 * of its components. Both depend on _browsed, which Browse changes before it rebuilds the page;
 * null stands for the top of the scene.
 */
namespace Grimsquad.Devtools;

/// <summary>Browses the scene like folders, and shows an object's components.</summary>
internal sealed class GameBrowser : BrowserPage
{
    public KxConsole console = null!;

    private SceneObject? _browsed;

    protected override IEnumerable<Entry> List()
    {
        // Also true once the browsed object has been destroyed, which leads back to the roots.
        if (!_browsed.IsAlive())
            return Scenes.roots.Select(Enter);
        // A root has no parent, so its ".." entry browses null and lists the roots again.
        return Enumerable.Range(0, _browsed.transform.childCount).Select(index => Enter(_browsed.transform[index].sceneObject))
            .Prepend(new Entry($".. ({_browsed.name})", () => Browse(_browsed.transform.parent?.sceneObject)));
    }

    protected override IEnumerable<Entry> ListDetails()
    {
        if (!_browsed.IsAlive())
            return [new("Click an object to see into it", isFaint: true)];
        List<Component> parts = [];
        _browsed.GetAll(parts);
        return parts.SelectMany(part => Describe(part, console.log))
            .Prepend(new Entry(_browsed.activeSelf ? "Switch it off" : "Switch it on", () =>
            {
                _browsed.SetActive(!_browsed.activeSelf);
                // The entry's label depends on activeSelf, so it has to be built again.
                Refresh();
            }));
    }

    private Entry Enter(SceneObject child) =>
        new($"{child.name} [{child.transform.childCount}]", () => Browse(child), isFaint: !child.activeSelf);

    private void Browse(SceneObject? to)
    {
        _browsed = to;
        ShowFirstDetails();
        Refresh();
    }
}
