namespace Grimsquad.Platform;

/// <summary>Receives the pointer in an area without visible graphics.</summary>
public sealed class TouchArea : Graphic;
