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
    private const float WayToGround = 4, DropHeight = 1.5f, AdviceSeconds = 9, Near = 20;

    /// <summary>The offset from a dead carrier to its item.</summary>
    private static readonly Vector3 Aside = new(1.5f, 0, 1.5f);

    private readonly Objective _objective;
    private readonly PickupItemsFromEnemiesSpecificData _data;
    private readonly List<SceneObject> _items = [], _carriers = [], _signs = [];
    private readonly Func<Vector3, bool>? _canCarryFrom;
    private int _spawnIndex;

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
            objective.ObjectiveActivatedEvent += () => messages?.showNews(Localizer.text(data.Advice), AdviceSeconds,
                () => objective is { ObjectiveProgress: 0, IsObjectiveCompleted: false }); // until the first item is found
    }

    private static IngameTextHandler? messages => Fight.leader?.Get<IngameTextHandler>();

    /// <summary>True if an item lies on the ground or an enemy carries one.</summary>
    public bool hasAny => _items.Exists(IsThere) || _carriers.Exists(IsThere);

    /// <summary>Counts the items near a place that lie on the ground or are carried by enemies.</summary>
    public int CountNear(Vector3 place)
    {
        return _items.Count(IsNear) + _carriers.Count(IsNear);

        bool IsNear(SceneObject thing) => IsThere(thing) && Vector3.Distance(thing.transform.position, place) < Near;
    }

    /// <summary>Adds the items on the ground to a list.</summary>
    public void ListItems(List<SceneObject> into)
    {
        foreach (var item in _items)
        {
            if (IsThere(item))
                into.Add(item);
        }
    }

    /// <summary>Offers an arrow the items on the ground.</summary>
    public void ShowItems(ArrowGoal goal) => Show(_items, goal, isFree: true);

    /// <summary>Offers an arrow the enemies that carry items.</summary>
    public void ShowCarriers(ArrowGoal goal) => Show(_carriers, goal, isFree: false);

    /// <summary>Removes the items that are left, and the signs over their carriers.</summary>
    public void Clear()
    {
        SpawnerUtils.EnemySpawned -= Load;
        _signs.ForEach(SceneObject.Destroy);
        foreach (var item in _items)
        {
            if (item.IsAlive() && item.Get<CollectHandler>() is { isCollected: false })
                item.SetActive(false);
        }
    }

    private static void Show(List<SceneObject> objects, ArrowGoal goal, bool isFree)
    {
        foreach (var thing in objects)
        {
            if (IsThere(thing))
                goal.Consider(thing, isFree);
        }
    }

    private static bool IsThere(SceneObject thing) =>
        thing.IsAlive() && thing.activeSelf && thing.Get<CollectHandler>() is not { isCollected: true };

    private void Load(SceneObject enemy)
    {
        // Each carrier drops its item, so there are never more carriers than items that haven't been dropped.
        if (_spawnIndex + _carriers.Count >= _items.Count || Chance.value > _data.ItemDropChance
            || enemy.Get<HealthHandler>() is not { } health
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
        if (_spawnIndex == _items.Count || !_objective.IsObjectiveActive || _objective.IsObjectiveCompleted)
            return;
        var item = _items[_spawnIndex++];
        var place = carrier.transform.position;
        if (Navigation.TryNearest(place, WayToGround, out var ground))
            place = Navigation.Raycast(ground, ground + Aside, out var wall) ? wall : ground + Aside; // never behind a wall
        item.transform.position = place with { Y = place.Y + DropHeight };
        item.SetActive(true);
    }
}
