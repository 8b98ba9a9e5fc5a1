namespace Grimsquad.Widgets;

/// <summary>Switches other objects on and off together with its own, or the other way round.</summary>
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
