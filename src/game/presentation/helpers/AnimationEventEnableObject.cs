namespace Grimsquad.Presentation;

/// <summary>Switches objects on or off when a clip calls "AnimationEvent" with a name. All that stand under the name are switched, in order.</summary>
public sealed class AnimationEventEnableObject : Component
{
    public (string AnimationEventName, SceneObject target, bool Activate)[] AnimationEventToObjectEnableCalls = [];

    public void AnimationEvent(string name)
    {
        foreach (var (called, target, activate) in AnimationEventToObjectEnableCalls)
        {
            if (called == name && name != "" && target.IsAlive())
                target.SetActive(activate);
        }
    }
}
