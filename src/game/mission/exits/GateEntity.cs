namespace Grimsquad.Missions;

/// <summary>A gate of a hand-made level that opens when an objective is completed. Without such an objective it stays shut.</summary>
public sealed class GateEntity : GateOpeningHandler, IEntity
{
    /// <summary>The objective's index in the mission's list.</summary>
    public int objectiveIndex = -1;

    public byte[] SerializeEntityObject() => [(byte)objectiveIndex];
    public void DeserializeEntityObject(byte[] serializedData) => objectiveIndex = Read(serializedData);

    public static int Read(byte[] data) =>
        data.Length == 1 ? data[0] : throw new InvalidDataException($"A gate has one byte of settings, not {data.Length}.");

    protected override void Start()
    {
        if (barrier != null)
            barrier.enabled = true; // only now, so that the ground behind it counts as reachable
        if (GameData.Instance.run.mission is { } mission && objectiveIndex >= 0 && objectiveIndex < mission.ObjectivesData.Count)
            mission.ObjectivesData[objectiveIndex].Objective.ObjectiveCompletedEvent += OpenTheGate;
    }
}
