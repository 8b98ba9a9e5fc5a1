namespace Grimsquad.Platform;

/// <summary>Fades its object and all below it, or closes them to the player, as one.</summary>
public sealed class Group : Component
{
    public float alpha = 1;

    /// <summary>Whether buttons and other controls work.</summary>
    public bool isInteractable = true;

    /// <summary>Whether the pointer meets its elements at all; if not, it reaches what lies behind.</summary>
    public bool blocksPointer = true;

    /// <summary>Stands for itself, whatever the groups around it say.</summary>
    public bool ignoresParents;
}

/// <summary>Hides what its children show outside its rectangle.</summary>
public sealed class Mask : Element;
