namespace Grimsquad.Presentation;

/// <summary>Calls methods when an animation calls "AnimationEvent". All entries with the name are called, in order.</summary>
public sealed class AnimationEventCallMethodHandler : Component
{
    public (string AnimationEventName, Action MethodToCallOnAnimationEvent)[] AnimationEventToMethodCalls = [];

    public void AnimationEvent(string name)
    {
        foreach (var (called, method) in AnimationEventToMethodCalls)
        {
            if (called == name && name != "")
                method();
        }
    }
}
