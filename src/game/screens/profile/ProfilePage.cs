namespace Grimsquad.Screens;

/// <summary>A page of the profile.</summary>
public abstract class ProfilePage : Component
{
    /// <summary>The text at the top right above the page.</summary>
    public virtual string note => "";

    /// <summary>The place of the plate at the page's foot.</summary>
    protected static readonly Place Foot = Place.AlongBottom(0, 128);

    protected abstract void Lay(SceneObject page);

    protected override void Awake() => Lay(sceneObject);
}
