namespace Grimsquad.Platform;

/// <summary>Fades or disables its object together with all its children.</summary>
public sealed class Group : Component
{
    public float alpha = 1;

    /// <summary>Whether the controls inside the group work.</summary>
    public bool isInteractable = true;

    /// <summary>Whether the group's elements receive the pointer. If not, it reaches what lies behind them.</summary>
    public bool blocksPointer = true;
}
