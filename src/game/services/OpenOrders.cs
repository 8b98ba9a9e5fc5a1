namespace Grimsquad.Services;

/// <summary>
/// Requests to the publisher that have no answer yet. A repeated request keeps its id, so that lost answers cost
/// nothing and nothing is granted twice.
/// </summary>
internal static class OpenOrders
{
    private const string Key = "Publisher.OpenOrders";

    /// <summary>Returns the request's id and saves it before anything is sent.</summary>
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

    /// <summary>
    /// Ends a request. Returns false if it had already ended, since it may have been sent twice, also from an older file.
    /// </summary>
    public static bool Close(string what, string order)
    {
        var orders = Json.ReadKept<Dictionary<string, string>>(Key);
        if (orders.GetValueOrDefault(what) != order)
            return false;
        orders.Remove(what);
        Json.Keep(Key, orders);
        return FennickServer.settle(order);
    }
}
