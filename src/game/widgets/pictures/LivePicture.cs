namespace Grimsquad.Widgets;

/// <summary>Shows an animated model. Its stage is switched off while the picture is hidden, and destroyed with it.</summary>
public sealed class LivePicture : Component
{
    private SceneObject _stage = null!;

    /// <summary>Adds a live picture to an element.</summary>
    /// <param name="width">The picture's width in pixels.</param>
    /// <param name="height">The picture's height in pixels.</param>
    public static LivePicture Add(SceneObject element, int width, int height, CameraShot shot, Action<SceneObject> build)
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
