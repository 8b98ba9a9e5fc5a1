namespace Grimsquad.Devtools;

/// <summary>Controls the player while a mission is being played.</summary>
public interface IFighter
{
    /// <summary>Called in each frame during play.</summary>
    void Act(SceneObject player);

    /// <summary>Called when play stops.</summary>
    void Rest();
}
