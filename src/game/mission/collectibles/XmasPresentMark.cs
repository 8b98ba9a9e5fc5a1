namespace Grimsquad.Missions;

/// <summary>Marks an enemy that carries an item to gather.</summary>
public sealed class XmasPresentMark : Component;
