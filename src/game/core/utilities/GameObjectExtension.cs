namespace Grimsquad.Core;

public static class GameObjectExtension
{
    /// <summary>Finds the transform or one of its descendants by name.</summary>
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

    /// <summary>Finds a transform by a part of its name, since copies have longer names.</summary>
    public static Transform? FindDeepChildContains(this Transform parent, string text) =>
        parent.sceneObject.name.Contains(text, StringComparison.Ordinal) ? parent : parent.FindDeepChild(text);
}
