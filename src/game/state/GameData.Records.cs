/*
 * Finds entries by a linear search, on which reading and increasing both build; a null list reads
 * as empty and ignores writes.
 */
namespace Grimsquad.State;

/// <summary>Access to numbers that the profile keeps by id: kills by enemy, and amounts and levels by card.</summary>
public sealed partial class GameData
{
    public static SavedLevel<T>? getPlayerLevelItem<T>(List<SavedLevel<T>>? list, T id)
    {
        if (list == null)
            return null;
        foreach (var item in list)
        {
            if (EqualityComparer<T>.Default.Equals(item.id, id))
                return item;
        }
        return null;
    }

    public static int getPlayerLevelItemValue<T>(List<SavedLevel<T>>? list, T id) => getPlayerLevelItem(list, id)?.value ?? 0;

    /// <summary>
    /// Appends without looking for the id. A second entry for it would stay hidden, because the
    /// search returns the first match.
    /// </summary>
    public static void addPlayerLevelItem<T>(List<SavedLevel<T>>? list, T id, int value) =>
        list?.Add(new SavedLevel<T> { id = id, value = value });

    /// <summary>
    /// An id without an entry counts as 0, so a first increase by 3 stores 3.
    /// </summary>
    public static void increasePlayerLevelItemValue<T>(List<SavedLevel<T>>? list, T id, int amount)
    {
        if (getPlayerLevelItem(list, id) is { } item)
            item.value += amount;
        else
            addPlayerLevelItem(list, id, amount);
    }
}
