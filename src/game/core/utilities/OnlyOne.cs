namespace Grimsquad.Core;

/// <summary>For components of which there is one, from the first scene that has it to the end of the run.</summary>
public static class OnlyOne
{
    /// <summary>Lets a component's object outlive its scene. If there is another one already, the object goes instead.</summary>
    public static bool StaysUnless(this Component newcomer, Component? other)
    {
        if (other.IsAlive())
        {
            SceneObject.Destroy(newcomer.sceneObject);
            return false;
        }
        newcomer.sceneObject.SurviveScenes();
        return true;
    }
}
