namespace Grimsquad.Missions;

/// <summary>Marks an enemy who carries something that is to be gathered.</summary>
public sealed class XmasPresentMark : Component;
