namespace Grimsquad.Devtools;

/// <summary>Plays the part of a mission in which there is something to shoot at.</summary>
public interface IFighter
{
    /// <summary>Runs in each frame while play goes on.</summary>
    void Act(SceneObject player);

    /// <summary>Play has stopped.</summary>
    void Rest();
}
