namespace Grimsquad.Widgets;

/// <summary>Copies the alpha of another group.</summary>
public sealed class SoftEnable : Component
{
    public Group ReferenceCanvasGroup = null!;

    private Group _canvasGroup = null!;

    protected override void Awake() => _canvasGroup = sceneObject.GetOrAdd<Group>();

    protected override void OnEnable() => _canvasGroup.alpha = 0;

    protected override void Update() => _canvasGroup.alpha = ReferenceCanvasGroup.alpha;

    protected override void OnDisable() => _canvasGroup.alpha = 0;
}
