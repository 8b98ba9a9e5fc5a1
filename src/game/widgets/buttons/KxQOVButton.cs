namespace Grimsquad.Widgets;

/// <summary>Gives a button a name for automated tests, or adds its state to the name.</summary>
public sealed class KxQOVButton : Component
{
    /// <summary>Replaces the name that is made from the object's name and text.</summary>
    [SetOutside] public string buttonName = "";
    public string buttonSuffix = "";

    /// <summary>Number from 1 that tells buttons of the same name apart.</summary>
    [ExternalOnly] public int id;
}
