/*
 * Takes the lamps and turrets near it off the power supply in Start, and subscribes to the
 * completion of one objective of the current mission. When that event fires, LightUp runs as a
 * routine over the two lists that Start filled and sorted, so it handles only what Start itself
 * switched off. The settings come from two bytes and must be read before Start runs.
 */
using Grimsquad.Combat;
using Grimsquad.Missions;

namespace Grimsquad.Mapgen;

/// <summary>
/// Keeps street lamps and turrets off until an objective is done. The lamps then come on one after the other, the nearest
/// first, and the turrets follow.
/// </summary>
public sealed class PowerGrid : Component, IEntity
{
    private const int Size = 2, Steps = 6;

    private static readonly Wait BetweenSteps = Wait.Seconds(0.22f);

    /// <summary>Index of the objective in the mission's list.</summary>
    public int objectiveIndex;
    public float radius = 30;

    private readonly List<PointLight> _lamps = [];
    private readonly List<TurretAI> _turrets = [];

    /// <summary>
    /// Both values are cut to a byte, so a radius of 30.5 comes back as 30.
    /// </summary>
    public byte[] SerializeEntityObject() => [(byte)objectiveIndex, (byte)radius];
    public void DeserializeEntityObject(byte[] serializedData) => (objectiveIndex, radius) = Read(serializedData);

    public static (int objectiveIndex, float radius) Read(byte[] data) =>
        data.Length == Size ? (data[0], data[1])
            : throw new InvalidDataException($"A power grid has {Size} bytes of settings, not {data.Length}.");

    protected override void Start()
    {
        // Without a mission, or with an index past its list, nothing is switched off, as no event
        // could switch it on again.
        if (GameData.Instance.run.mission is not { } mission || objectiveIndex >= mission.ObjectivesData.Count)
            return;
        Scenes.FindAll(_lamps);
        // Lamps that are already off are left out, or LightUp would turn them on too.
        _lamps.RemoveAll(lamp => !lamp.needsPower || !lamp.enabled || DistanceTo(lamp) > radius);
        _lamps.Sort((a, b) => DistanceTo(a).CompareTo(DistanceTo(b)));
        foreach (var lamp in _lamps)
            lamp.enabled = false;
        Scenes.FindAll(_turrets);
        _turrets.RemoveAll(turret => Vector3.Distance(turret.transform.position, transform.position) > radius);
        foreach (var turret in _turrets)
            turret.enabled = false;
        mission.ObjectivesData[objectiveIndex].Objective.ObjectiveCompletedEvent += () => StartRoutine(LightUp());
    }

    private float DistanceTo(PointLight lamp) => Vector3.Distance(lamp.transform.position, transform.position);

    private IEnumerator<Wait?> LightUp()
    {
        for (int step = 0; step < Steps; step++)
        {
            // Integer bounds share out the lamps without gaps or repeats: 10 lamps come on as 1,
            // 2, 2, 1, 2 and 2. With fewer than six, some steps only wait.
            for (int i = _lamps.Count * step / Steps; i < _lamps.Count * (step + 1) / Steps; i++)
            {
                if (_lamps[i].IsAlive())
                    _lamps[i].enabled = true;
            }
            yield return BetweenSteps;
        }
        // Turrets may have been destroyed or deactivated in the meantime. They go first, so that
        // the news appears only if a turret really comes on.
        _turrets.RemoveAll(static turret => !turret.sceneObject.IsAlive() || !turret.sceneObject.activeSelf);
        foreach (var turret in _turrets)
            turret.enabled = true;
        if (_turrets.Count > 0)
            Fight.leader?.Get<IngameTextHandler>()?.showNews(Localizer.text("POWER_TURRET"), 5);
    }
}
