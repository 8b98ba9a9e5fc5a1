namespace Grimsquad.Widgets;

/// <summary>Shows a model that moves. Its stage rests while the picture isn't to be seen, and goes with it.</summary>
public sealed class LivePicture : Component
{
    private SceneObject _stage = null!;

    /// <summary>Adds it to an element.</summary>
    /// <param name="width">Of the picture, in pixels.</param>
    /// <param name="height">The same.</param>
    public static LivePicture Add(SceneObject element, int width, int height, Shot shot, Action<SceneObject> build)
    {
        var picture = Studio.Frame(width, height);
        element.Add<Image>(image => (image.sprite, image.takesPointer) = (picture, false));
        return element.Add<LivePicture>(live => live._stage = Studio.Stage(element.name, picture, shot, build));
    }

    protected override void OnEnable() => _stage.SetActive(true);

    protected override void OnDisable()
    {
        if (_stage.IsAlive())
            _stage.SetActive(false);
    }

    protected override void OnDestroy() => SceneObject.Destroy(_stage);
}
