namespace Grimsquad.Platform;

/// <summary>
/// The place of an interface object in its parent. Distances are measured inwards from the side or corner that the object is attached to,
/// so <c>Place.TopRight(32, 32, 116, 60)</c> stays 32 units from the right and the top at any window width.
/// </summary>
public readonly record struct Place(Vector2 anchorMin, Vector2 anchorMax, Vector2 pivot, Vector2 position, Vector2 size)
{
    public static Place TopLeft(float x, float y, float width = 0, float height = 0) => At(0, 1, x, -y, width, height);
    public static Place Top(float x, float y, float width = 0, float height = 0) => At(0.5f, 1, x, -y, width, height);
    public static Place TopRight(float x, float y, float width = 0, float height = 0) => At(1, 1, -x, -y, width, height);
    public static Place Left(float x, float y, float width = 0, float height = 0) => At(0, 0.5f, x, -y, width, height);

    /// <summary>Relative to the parent's middle; y points down, as in the other methods.</summary>
    public static Place Center(float x, float y, float width = 0, float height = 0) => At(0.5f, 0.5f, x, -y, width, height);
    public static Place Right(float x, float y, float width = 0, float height = 0) => At(1, 0.5f, -x, -y, width, height);
    public static Place BottomLeft(float x, float y, float width = 0, float height = 0) => At(0, 0, x, y, width, height);
    public static Place Bottom(float x, float y, float width = 0, float height = 0) => At(0.5f, 0, x, y, width, height);
    public static Place BottomRight(float x, float y, float width = 0, float height = 0) => At(1, 0, -x, y, width, height);

    /// <summary>The parent's whole area, less a margin on each side.</summary>
    public static Place Fill(float left = 0, float top = 0, float right = 0, float bottom = 0) =>
        new(Vector2.Zero, Vector2.One, new(0.5f), new((left - right) / 2, (bottom - top) / 2), new(-left - right, -top - bottom));

    /// <summary>The parent's full width, at its top.</summary>
    public static Place AlongTop(float y, float height, float left = 0, float right = 0) =>
        new(new(0, 1), new(1, 1), new(0.5f, 1), new((left - right) / 2, -y), new(-left - right, height));

    /// <summary>The parent's full width, at its bottom.</summary>
    public static Place AlongBottom(float y, float height, float left = 0, float right = 0) =>
        new(new(0, 0), new(1, 0), new(0.5f, 0), new((left - right) / 2, y), new(-left - right, height));

    /// <summary>The parent's full height, at its left.</summary>
    public static Place AlongLeft(float x, float width, float top = 0, float bottom = 0) =>
        new(new(0, 0), new(0, 1), new(0, 0.5f), new(x, (bottom - top) / 2), new(width, -top - bottom));

    /// <summary>The parent's full height, at its right.</summary>
    public static Place AlongRight(float x, float width, float top = 0, float bottom = 0) =>
        new(new(1, 0), new(1, 1), new(1, 0.5f), new(-x, (bottom - top) / 2), new(width, -top - bottom));

    private static Place At(float anchorX, float anchorY, float x, float y, float width, float height)
    {
        var corner = new Vector2(anchorX, anchorY);
        return new Place(corner, corner, corner, new(x, y), new(width, height));
    }
}

public static class Places
{
    /// <summary>Adds an interface object below another one.</summary>
    public static SceneObject AddRect(this SceneObject parent, string name, Place place, Action<SceneObject>? build = null) =>
        new(name, new RectTransform(place), build, parent);

    /// <summary>Adds an interface object with one component, and returns that.</summary>
    public static T AddRect<T>(this SceneObject parent, string name, Place place, Action<T>? configure = null) where T : Component, new()
    {
        T added = null!;
        parent.AddRect(name, place, child => added = child.Add(configure));
        return added;
    }
}
