namespace Grimsquad.Core;

public static class GameObjectExtension
{
    /// <summary>The transform itself or one below it with a name.</summary>
    public static Transform? FindDeepChild(this Transform parent, string name)
    {
        if (parent.sceneObject.name == name)
            return parent;
        var open = new Stack<Transform>([parent]);
        while (open.TryPop(out var at))
        {
            if (at.Find(name) is { } found)
                return found;
            foreach (var child in at)
                open.Push(child);
        }
        return null;
    }

    /// <summary>The same, but of the transform's own name a part is enough: that of a copy is longer.</summary>
    public static Transform? FindDeepChildContains(this Transform parent, string text) =>
        parent.sceneObject.name.Contains(text, StringComparison.Ordinal) ? parent : parent.FindDeepChild(text);
}
