namespace Grimsquad.Content.City;

/// <summary>What an open place is for: things that belong together, put up side by side.</summary>
/// <param name="floor">Laid out around an objective, as large as three tiles. Nothing on it stands up.</param>
internal sealed record Venue(Action<Draft> floor, params Action<Draft>[] things);
