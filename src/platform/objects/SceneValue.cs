namespace Grimsquad.Platform;

/// <summary>
/// A value that all objects of a scene share. It begins anew with each scene, so static fields of this type need no reset.
/// </summary>
/// <param name="begin">Returns the first value; null for the type's default.</param>
public sealed class SceneValue<T>(Func<T>? begin = null)
{
    private Scene? _scene;
    private T _value = default!;

    public ref T value
    {
        get
        {
            if (_scene != Scenes.active)
                (_scene, _value) = (Scenes.active, begin == null ? default! : begin());
            return ref _value;
        }
    }
}
