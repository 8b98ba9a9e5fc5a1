namespace Grimsquad.State;

/// <summary>Access to the profile's lists: amounts by id, ids without repetition, and bits by mission.</summary>
public static class SavedLists
{
    public static SavedLevel<T>? FindItem<T>(this List<SavedLevel<T>>? list, T id)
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

    public static int ValueOf<T>(this List<SavedLevel<T>>? list, T id) => list.FindItem(id)?.value ?? 0;

    public static void AddItem<T>(this List<SavedLevel<T>>? list, T id, int value) =>
        list?.Add(new SavedLevel<T> { id = id, value = value });

    public static void Increase<T>(this List<SavedLevel<T>>? list, T id, int amount)
    {
        if (list.FindItem(id) is { } item)
            item.value += amount;
        else
            list.AddItem(id, amount);
    }

    public static void AddOnce(this List<string> ids, string id)
    {
        if (!ids.Contains(id))
            ids.Add(id);
    }

    /// <summary>Fills the list up to an index. Returns whether something was missing.</summary>
    public static bool GrowTo(this List<byte> list, int index)
    {
        bool isShort = list.Count <= index;
        while (list.Count <= index)
            list.Add(0);
        return isShort;
    }
}
