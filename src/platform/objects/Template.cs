namespace Grimsquad.Platform;

/// <summary>Builds a kind of object that the game creates many times.</summary>
public sealed class Template(string name, Action<SceneObject> build)
{
    public string name { get; } = name;

    /// <summary>Creates an object. Its components wake before this returns, unless it or its parent is inactive.</summary>
    public SceneObject Create(Vector3 position = default, Quaternion? rotation = null, SceneObject? parent = null,
        Action<SceneObject>? configure = null) =>
        new($"{name}(Clone)", copy =>
        {
            copy.template = this;
            build(copy);
            if (position != default)
                copy.transform.localPosition = position;
            if (rotation is { } turn)
                copy.transform.localRotation = turn;
            configure?.Invoke(copy);
        }, parent);

    /// <summary>A template that builds the same object and then runs <paramref name="more"/> on it.</summary>
    public Template With(Action<SceneObject> more) => new(name, copy =>
    {
        build(copy);
        more(copy);
    });

    public override string ToString() => name;
}
