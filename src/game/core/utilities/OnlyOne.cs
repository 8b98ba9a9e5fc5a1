namespace Grimsquad.Core;

/// <summary>Supports components with a single instance, from their first scene to the end of the run.</summary>
public static class OnlyOne
{
    /// <summary>
    /// Keeps the component's object between scenes. If another instance exists, the object is destroyed and the result is false.
    /// </summary>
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
