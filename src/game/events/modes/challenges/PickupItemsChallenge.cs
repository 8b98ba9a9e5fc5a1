/*
 * Kills drop items until enough are out, and each pickup raises the progress. AwakeChallenge
 * creates the pickups switched off, ResetChallenge switches them on and zeroes both counts, and
 * Pickup switches them off once the challenge is complete.
 */
using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Events;

/// <summary>Pick up items that some enemies drop. They stay until they are taken, also for the next round.</summary>
public sealed class PickupItemsChallenge : SingleChallenge
{
    public int itemsToPickup;

    /// <summary>In percent.</summary>
    public int percentageDropChance;
    public bool isDroppingOnlyFromElite;
    public Template droppableItemGameObject = null!;

    private const float TextSeconds = 1.5f;

    private FadingPickups _items = null!;
    private int pickedItems, spawnedItems;

    public override string ChallengeTranslatedText =>
        string.Format(Localizer.text(isDroppingOnlyFromElite ? "PICKUP_FROM_GIANT" : "PICKUP_X_ITEMS"), itemsToPickup);

    public override void ResetChallenge()
    {
        base.ResetChallenge();
        (pickedItems, spawnedItems, _items.areWanted) = (0, 0, true);
    }

    public override void NoteKill(SceneObject enemy, HealthHandler health)
    {
        // Counts the items dropped, not those picked up, so no more than itemsToPickup drop in a
        // round. The chance is rolled last: 0 never drops, since the lowest roll is 1.
        if (spawnedItems == itemsToPickup || isDroppingOnlyFromElite && enemy.Get<EliteEnemyHandler>() == null
            || Chance.Range(1, 100) > percentageDropChance)
            return;
        spawnedItems++;
        _items.Drop(enemy.transform.position);
    }

    protected override void AwakeChallenge() =>
        _items = new FadingPickups(droppableItemGameObject, challengeRushLiveEvent, Pickup, itemsToPickup) { areWanted = false };

    private void Pickup()
    {
        if (!_items.areWanted)
            return;
        Reach(++pickedItems / (float)itemsToPickup);
        Fight.leader?.Get<IngameTextHandler>()?.showText(
            $"{pickedItems}/{itemsToPickup} {Localizer.text("COUNTER_PICKED_UP")}", TextSeconds);
        // Must follow Reach, which sets isCompleted: with 3 items, the third pickup gives 3/3 and
        // ends it.
        _items.areWanted = !isCompleted;
    }
}
