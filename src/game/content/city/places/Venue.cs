namespace Grimsquad.Content.City;

/// <summary>A use for an open place: things that belong together, placed side by side.</summary>
/// <param name="floor">Pattern around an objective, three tiles wide. Nothing on it is solid.</param>
internal sealed record Venue(Action<Draft> floor, params Action<Draft>[] things);
