/*
 * Holds a group on its own object at the referenced group's alpha with each update, and at 0 from
 * being enabled until the next update and after being disabled.
 */
namespace Grimsquad.Widgets;

/// <summary>Copies the alpha of another group.</summary>
public sealed class SoftEnable : Component
{
    public Group ReferenceCanvasGroup = null!;

    private Group canvasGroup = null!;

    protected override void Awake() => canvasGroup = sceneObject.GetOrAdd<Group>();

    protected override void OnEnable() => canvasGroup.alpha = 0;

    protected override void Update() => canvasGroup.alpha = ReferenceCanvasGroup.alpha;

    protected override void OnDisable() => canvasGroup.alpha = 0;
}
