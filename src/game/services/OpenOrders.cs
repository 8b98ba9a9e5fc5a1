namespace Grimsquad.Services;

/// <summary>
/// What was asked of the publisher and not answered yet, by a name that stays the same when it is asked again. So what got lost on the way
/// back isn't used up, and nothing comes twice.
/// </summary>
internal static class OpenOrders
{
    private const string Key = "Publisher.OpenOrders";

    /// <summary>Tells the order's name, and keeps it before anything is sent.</summary>
    public static string Open(string what)
    {
        var orders = Json.ReadKept<Dictionary<string, string>>(Key);
        if (orders.TryGetValue(what, out string? known))
            return known;
        string order = orders[what] = Guid.NewGuid().ToString("N");
        Json.Keep(Key, orders);
        Preferences.Save();
        return order;
    }

    /// <summary>False if it was closed before: it may have been asked for twice.</summary>
    public static bool Close(string what, string order)
    {
        var orders = Json.ReadKept<Dictionary<string, string>>(Key);
        if (orders.GetValueOrDefault(what) != order)
            return false;
        orders.Remove(what);
        Json.Keep(Key, orders);
        return true;
    }
}
