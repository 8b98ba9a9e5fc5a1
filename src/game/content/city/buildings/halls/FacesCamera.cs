namespace Grimsquad.Content.City;

/// <summary>Turns the inside of a building to the camera, however the building stands.</summary>
public sealed class FacesCamera : Component
{
    protected override void Awake() => transform.heading = 0;
}
