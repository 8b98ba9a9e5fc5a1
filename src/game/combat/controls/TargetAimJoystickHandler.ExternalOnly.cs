namespace Grimsquad.Combat;

/// <summary>Another name for what a soldier's body has.</summary>
public sealed partial class TargetAimJoystickHandler
{
    /// <inheritdoc cref="ThirdPersonCharacter.FindAimPoint"/>
    [ExternalOnly]
    public static Vector3 GetLookAtAimPosition(Vector3 start, float angle, float distance) =>
        ThirdPersonCharacter.FindAimPoint(start, angle, distance);
}
