namespace Grimsquad.Widgets;

/// <summary>Gives a button a name of its own for programs that press it, or adds to it how it stands.</summary>
public sealed class KxQOVButton : Component
{
    /// <summary>In place of the object's name and text.</summary>
    public string buttonName = "", buttonSuffix = "";

    /// <summary>From 1, where several have the same name.</summary>
    public int id;
}
