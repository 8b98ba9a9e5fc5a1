namespace Grimsquad.Presentation;

/// <summary>Enables or disables objects when an animation calls "AnimationEvent". All entries with the name apply, in order.</summary>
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
