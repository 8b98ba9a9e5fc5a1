namespace Grimsquad.Presentation;

/// <summary>Marks an object whose meshes, and all below it, stay apart when the map's are merged.</summary>
public interface IStaysApart;

/// <summary>Marks what moves or sounds for itself.</summary>
public sealed class StaysApart : Component, IStaysApart;
