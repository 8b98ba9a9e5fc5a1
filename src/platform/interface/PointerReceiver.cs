namespace Grimsquad.Platform;

/// <summary>Lets the pointer reach the elements of the canvas on the same object.</summary>
public sealed class PointerReceiver : Component;
