namespace Grimsquad.Presentation;

/// <summary>Does something when a clip calls "AnimationEvent" with a name. All that stand under the name are done, in order.</summary>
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
