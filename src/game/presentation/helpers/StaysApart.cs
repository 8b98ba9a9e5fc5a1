namespace Grimsquad.Presentation;

/// <summary>Marks objects whose meshes, including those of their children, aren't merged with the map's.</summary>
public interface IStaysApart;

/// <summary>Marks an object that moves or makes sounds.</summary>
public sealed class StaysApart : Component, IStaysApart;
