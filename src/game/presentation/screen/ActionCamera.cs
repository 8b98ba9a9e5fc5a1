namespace Grimsquad.Presentation;

/// <summary>The camera that films from the side how the player arrives and leaves.</summary>
public sealed class ActionCamera : Component
{
    private const float Distance = 15;

    public void Film(Vector3 place)
    {
        transform.position = new Vector3(place.X - Distance, transform.position.Y, place.Z - Distance);
        sceneObject.SetActive(true);
    }

    public void Stop() => sceneObject.SetActive(false);
}
