namespace Grimsquad.Presentation;

/// <summary>The camera that films from the side how the player arrives and leaves.</summary>
public sealed class ActionCamera : Component
{
    /// <summary>Its place, in metres from what it films.</summary>
    public static readonly Vector3 Offset = new(-15, 17, -15);

    public void Film(Vector3 place)
    {
        transform.position = place with { Y = 0 } + Offset;
        sceneObject.SetActive(true);
    }

    public void Stop() => sceneObject.SetActive(false);
}
