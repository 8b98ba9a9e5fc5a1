namespace Grimsquad.Widgets;

/// <summary>Others are there exactly while its object is, or exactly while it isn't.</summary>
public sealed class LinkActiveState : Component
{
    public SceneObject[] linkedObjects = [];
    public bool IsStateNegated;

    protected override void OnEnable() => Link(true);

    protected override void OnDisable() => Link(false);

    private void Link(bool isActive)
    {
        foreach (var linked in linkedObjects)
        {
            if (linked.IsAlive())
                linked.SetActive(isActive != IsStateNegated);
        }
    }
}
