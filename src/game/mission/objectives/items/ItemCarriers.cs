using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Missions;

/// <summary>The settings of an objective for items that some enemies carry.</summary>
public sealed class PickupItemsFromEnemiesSpecificData
{
    public int ItemsToCollect = 5;

    /// <summary>Templates of the items, with a <see cref="CollectHandler"/>.</summary>
    public Template[] ItemsPrefab = [];

    /// <summary>The share of enemies that carry an item, from 0 to 1.</summary>
    public float ItemDropChance = 0.4f;

    /// <summary>The template of a sign over enemies that carry an item.</summary>
    public Template? CarriedItemHandlerPrefab;

    /// <summary>The id of a text that tells the player at the start how to get the items.</summary>
    public string Advice = "";
}

/// <summary>
/// Gives items to some of the enemies that appear, and drops the items where their carriers die, as long as there are any.
/// </summary>
internal sealed class ItemCarriers
{
    private const float WayToGround = 4, DropHeight = 1.5f, AdviceSeconds = 9;

    /// <summary>The offset from a dead carrier to its item.</summary>
    private static readonly Vector3 Aside = new(1.5f, 0, 1.5f);

    private readonly Objective _objective;
    private readonly PickupItemsFromEnemiesSpecificData _data;
    private readonly List<SceneObject> _items = [], _carriers = [], _signs = [];
    private readonly Func<Vector3, bool>? _canCarryFrom;
    private int spawnIndex;

    /// <param name="made">Called for each item when it is created.</param>
    /// <param name="canCarryFrom">Returns false for places at which enemies appear without items.</param>
    public ItemCarriers(Objective objective, PickupItemsFromEnemiesSpecificData data, Action<CollectHandler>? made = null,
        Func<Vector3, bool>? canCarryFrom = null)
    {
        (_objective, _data, _canCarryFrom) = (objective, data, canCarryFrom);
        for (int i = 0; i < data.ItemsToCollect; i++)
        {
            var item = Chance.Pick(data.ItemsPrefab).Create(parent: MissionController.Instance?.sceneObject);
            made?.Invoke(item.Get<CollectHandler>()!);
            item.SetActive(false);
            _items.Add(item);
        }
        SpawnerUtils.EnemySpawned += Load;
        objective.ObjectiveActivatedEvent += () => _signs.ForEach(static sign => sign.SetActive(true));
        if (data.Advice != "")
            objective.ObjectiveActivatedEvent += () => messages?.showText(Localizer.text(data.Advice), AdviceSeconds);
    }

    private static IngameTextHandler? messages => LevelController.Instance?.player?.Get<IngameTextHandler>();

    /// <summary>True if an item lies on the ground or an enemy carries one.</summary>
    public bool hasAny => Find() != null;

    /// <summary>Returns an item on the ground, or else a carrier: the nearest one, or the first if no place is given.</summary>
    /// <param name="before">What an arrow leads to already. It counts as nearer than it is.</param>
    public SceneObject? Find(Vector3? place = null, SceneObject? before = null) => FindItem(place, before) ?? FindCarrier(place, before);

    public SceneObject? FindItem(Vector3? place, SceneObject? before) => Find(_items, place, before);
    public SceneObject? FindCarrier(Vector3? place, SceneObject? before) => Find(_carriers, place, before);

    /// <summary>The squared distance to something, by which an arrow chooses. What it leads to already counts as half as far.</summary>
    public static float Rate(SceneObject thing, Vector3 place, Vector3 here, SceneObject? before) =>
        Vector3.DistanceSquared(place, here) * (thing == before ? 0.25f : 1);

    /// <summary>Removes the items that are left, and the signs over their carriers.</summary>
    public void Clear()
    {
        SpawnerUtils.EnemySpawned -= Load;
        _signs.ForEach(SceneObject.Destroy);
        if (_data.Advice != "" && messages is { } said && said.isSaying(Localizer.text(_data.Advice)))
            said.hideText();
        foreach (var item in _items)
        {
            if (item.IsAlive() && item.Get<CollectHandler>() is { isCollected: false })
                item.SetActive(false);
        }
    }

    private static SceneObject? Find(List<SceneObject> objects, Vector3? place, SceneObject? before)
    {
        SceneObject? nearest = null;
        float least = float.MaxValue;
        foreach (var item in objects)
        {
            if (!item.IsAlive() || !item.activeSelf || item.Get<CollectHandler>() is { isCollected: true })
                continue;
            if (place is not { } here)
                return item;
            float distance = Rate(item, item.transform.position, here, before);
            if (distance < least)
                (nearest, least) = (item, distance);
        }
        return nearest;
    }

    private void Load(SceneObject enemy)
    {
        if (spawnIndex == _items.Count || Chance.value > _data.ItemDropChance || enemy.Get<HealthHandler>() is not { } health
            || _canCarryFrom?.Invoke(enemy.transform.position) == false)
            return;
        _carriers.Add(enemy);
        var sign = _data.CarriedItemHandlerPrefab?.Create(parent: enemy);
        if (sign != null)
        {
            sign.SetActive(_objective.IsObjectiveActive); // no item drops before that
            _signs.Add(sign);
        }
        health.addOnDeathCallback(Drop);
        health.addOnDisableCallback(() =>
        {
            _carriers.Remove(enemy);
            SceneObject.Destroy(sign);
            _signs.Remove(sign!);
        });
    }

    private void Drop(SceneObject carrier)
    {
        if (spawnIndex == _items.Count || !_objective.IsObjectiveActive || _objective.IsObjectiveCompleted)
            return;
        var item = _items[spawnIndex++];
        var place = carrier.transform.position;
        if (Navigation.TryNearest(place, WayToGround, out var ground))
            place = Navigation.Raycast(ground, ground + Aside, out var wall) ? wall : ground + Aside; // never behind a wall
        item.transform.position = place with { Y = place.Y + DropHeight };
        item.SetActive(true);
    }
}
