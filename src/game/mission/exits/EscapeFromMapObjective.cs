using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>The settings of an exit in a level's file.</summary>
/// <param name="EscapeAngle">A heading, in degrees.</param>
/// <param name="CameraRotation">Rotation about x, y and z in degrees.</param>
public readonly record struct EscapeFromMapData(float EscapeAngle, float AreaRadius, Vector3 CameraPosition, Vector3 CameraRotation,
    float CameraFieldOfView, float CameraNearClipPlane, float CameraFarClipPlane)
{
    /// <summary>Writes the numbers in the order above.</summary>
    public byte[] Write()
    {
        using var data = new MemoryStream();
        using var writer = new BinaryWriter(data);
        foreach (float number in (ReadOnlySpan<float>)[EscapeAngle, AreaRadius, CameraPosition.X, CameraPosition.Y, CameraPosition.Z,
            CameraRotation.X, CameraRotation.Y, CameraRotation.Z, CameraFieldOfView, CameraNearClipPlane, CameraFarClipPlane])
            writer.Write(number);
        return data.ToArray();
    }

    public static EscapeFromMapData Read(byte[] bytes)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes));
        var data = new EscapeFromMapData(Next(360), Next(100), Place(10000), Place(360), Next(170), Next(1000), Next(10000));
        return data is { AreaRadius: > 0, CameraFieldOfView: > 0, CameraNearClipPlane: > 0 }
            && data.CameraFarClipPlane > data.CameraNearClipPlane
            ? data : throw new InvalidDataException("The way out of the level has no area or nobody to film it.");

        float Next(float most)
        {
            float number = reader.ReadSingle();
            return MathF.Abs(number) <= most
                ? number : throw new InvalidDataException($"The settings of a way out can't have {number} where it stands.");
        }

        Vector3 Place(float most) => new(Next(most), Next(most), Next(most));
    }
}

/// <summary>
/// An exit at the edge of a hand-made level. Once its area was held, bombs stop the pursuers, and the squad runs off the map in front of a
/// separate camera.
/// </summary>
public sealed class EscapeFromMapObjective : CaptureArea, IEntity
{
    private const float RunSeconds = 6, TurnSeconds = 2.15f, WayOut = 25;

    /// <summary>Seconds for which the squad still runs when the circle has closed.</summary>
    private const float LastSeconds = 1;

    /// <summary>The camera follows the player by less than this many metres, so that he leaves the picture before the road ends.</summary>
    private const float CameraWay = 7;

    /// <summary>Inactive until the player runs. Its child is the camera.</summary>
    public SceneObject escapeCamera = null!;

    private EscapeFromMapData escapeFromMapData;
    private Vector3 directionVector;

    public byte[] SerializeEntityObject() => escapeFromMapData.Write();

    public void DeserializeEntityObject(byte[] serializedData)
    {
        escapeFromMapData = EscapeFromMapData.Read(serializedData);
        areaSpecificData.AreaRadius = escapeFromMapData.AreaRadius;
    }

    /// <summary>The ending. The template binds it to the completion.</summary>
    public void EscapeFromMapEndCallback()
    {
        BeginEvacuation();
        CallLater(LastSeconds, StandardEndObjectiveCallback); // the results would hide the escape
    }

    protected override void objectiveAwake()
    {
        var (angle, _, place, turn, view, near, far) = escapeFromMapData;
        escapeCamera.transform.position = place;
        escapeCamera.transform.rotation = Headings.ToRotation(turn.X, turn.Y, turn.Z);
        if (escapeCamera.GetInChildren<CameraRig>(includeInactive: true) is { } film)
            (film.fieldOfView, film.nearClip, film.farClip) = (view, near, far);
        directionVector = Headings.ToDirection(angle);
        base.objectiveAwake();
    }

    protected override void onShrinkStarted()
    {
        LevelController.StopSpawners(); // the results would remove pursuers in plain view
        Evacuation.Clear(playerGameObject!.transform.position, Evacuation.NearDistance);
        LevelController.Instance!.ClearForFilm(true);
        playerGameObject.Get<GroundRing>()?.enabled = false;
        escapeCamera.SetActive(true);
        OpenTheWay();
        GhostController.Instance?.RunAlong(directionVector);
        StartRoutine(moveContinously(RunSeconds));
    }

    /// <summary>Opens the gates on the way out, and switches off its invisible walls.</summary>
    private void OpenTheWay()
    {
        List<GateOpeningHandler> gates = [];
        Scenes.FindAll(gates);
        foreach (var gate in gates)
        {
            if (Vector3.Distance(gate.transform.position, transform.position) < WayOut)
                gate.OpenTheGate();
        }
        List<RayHit> walls = [];
        Physics.RaycastAll(transform.position + Vector3.UnitY, directionVector, walls, WayOut, 1 << Layers.InvisibleCollider);
        foreach (var wall in walls)
            wall.collider.enabled = false;
    }

    /// <summary>Moves the player into the middle of the area at first, then more and more towards the way out.</summary>
    private IEnumerator<Wait?> moveContinously(float duration)
    {
        if (playerGameObject?.Get<TapToMove>() is not { } feet)
            yield break;
        var inwards = UnitVector.FromTo(feet.transform.position, transform.position);
        for (float time = Time.delta; time < duration; time += Time.delta)
        {
            feet.Move(Vector3.Lerp(inwards, directionVector, MathF.Min(1, time / TurnSeconds)));
            var way = (feet.transform.position - transform.position) with { Y = 0 };
            float length = way.Length();
            escapeCamera.transform.position = escapeFromMapData.CameraPosition + way * (CameraWay / (length + CameraWay));
            yield return null;
        }
    }
}
