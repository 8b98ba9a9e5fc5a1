namespace Grimsquad.Platform;

/// <summary>
/// Where an interface object stands in its parent. Distances run inwards from the side or corner that it holds on to, so
/// <c>Place.TopRight(32, 32, 116, 60)</c> stays 32 from the right and the top, however wide the window is.
/// </summary>
public readonly record struct Place(Vector2 anchorMin, Vector2 anchorMax, Vector2 pivot, Vector2 position, Vector2 size)
{
    public static Place TopLeft(float x, float y, float width = 0, float height = 0) => At(0, 1, x, -y, width, height);
    public static Place Top(float x, float y, float width = 0, float height = 0) => At(0.5f, 1, x, -y, width, height);
    public static Place TopRight(float x, float y, float width = 0, float height = 0) => At(1, 1, -x, -y, width, height);
    public static Place Left(float x, float y, float width = 0, float height = 0) => At(0, 0.5f, x, -y, width, height);

    /// <summary>Around the parent's middle; y grows downwards as for the others.</summary>
    public static Place Center(float x, float y, float width = 0, float height = 0) => At(0.5f, 0.5f, x, -y, width, height);
    public static Place Right(float x, float y, float width = 0, float height = 0) => At(1, 0.5f, -x, -y, width, height);
    public static Place BottomLeft(float x, float y, float width = 0, float height = 0) => At(0, 0, x, y, width, height);
    public static Place Bottom(float x, float y, float width = 0, float height = 0) => At(0.5f, 0, x, y, width, height);
    public static Place BottomRight(float x, float y, float width = 0, float height = 0) => At(1, 0, -x, y, width, height);

    /// <summary>As large as its parent, less a margin on each side.</summary>
    public static Place Fill(float left = 0, float top = 0, float right = 0, float bottom = 0) =>
        new(Vector2.Zero, Vector2.One, new(0.5f), new((left - right) / 2, (bottom - top) / 2), new(-left - right, -top - bottom));

    /// <summary>As wide as its parent, at its top.</summary>
    public static Place AlongTop(float y, float height, float left = 0, float right = 0) =>
        new(new(0, 1), new(1, 1), new(0.5f, 1), new((left - right) / 2, -y), new(-left - right, height));

    /// <summary>As wide as its parent, at its bottom.</summary>
    public static Place AlongBottom(float y, float height, float left = 0, float right = 0) =>
        new(new(0, 0), new(1, 0), new(0.5f, 0), new((left - right) / 2, y), new(-left - right, height));

    /// <summary>As high as its parent, at its left.</summary>
    public static Place AlongLeft(float x, float width, float top = 0, float bottom = 0) =>
        new(new(0, 0), new(0, 1), new(0, 0.5f), new(x, (bottom - top) / 2), new(width, -top - bottom));

    /// <summary>As high as its parent, at its right.</summary>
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
    /// <summary>Adds an interface object at a place below another one.</summary>
    public static SceneObject AddRect(this SceneObject parent, string name, Place place, Action<SceneObject>? build = null) =>
        new(name, new RectTransform(place), build, parent);

    /// <summary>Adds an interface object that is there for one component.</summary>
    public static T AddRect<T>(this SceneObject parent, string name, Place place, Action<T>? configure = null) where T : Component, new()
    {
        T added = null!;
        parent.AddRect(name, place, child => added = child.Add(configure));
        return added;
    }
}
