namespace Grimsquad.Content.City;

/// <summary>Turns words on the ground around if they would be upside down in the picture.</summary>
public sealed class FacesReader : Component
{
    protected override void Awake()
    {
        if (Vector3.Dot(transform.forward, -SquadLeader.CameraOffset with { Y = 0 }) < 0)
            transform.Turn(180);
    }
}
