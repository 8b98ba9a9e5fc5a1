namespace Grimsquad.Platform;

/// <summary>How to build an object that the game makes many of.</summary>
public sealed class Template(string name, Action<SceneObject> build)
{
    public string name { get; } = name;

    /// <summary>Makes a copy. Its components wake before this returns, unless it or its parent is inactive.</summary>
    public SceneObject Create(Vector3 position = default, Quaternion? rotation = null, SceneObject? parent = null, Action<SceneObject>? configure = null) =>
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

    /// <summary>The same with something added.</summary>
    public Template With(Action<SceneObject> more) => new(name, copy =>
    {
        build(copy);
        more(copy);
    });

    public override string ToString() => name;
}
