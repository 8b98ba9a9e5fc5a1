namespace Grimsquad.Platform;

/// <summary>Clips its children to its rectangle.</summary>
public sealed class Mask : Element;
