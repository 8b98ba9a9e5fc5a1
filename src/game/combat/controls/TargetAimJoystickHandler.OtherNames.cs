namespace Grimsquad.Combat;

/// <summary>Another name for what a soldier's body has, for code outside the game.</summary>
public sealed partial class TargetAimJoystickHandler
{
    /// <inheritdoc cref="ThirdPersonCharacter.FindAimPoint"/>
    public static Vector3 GetLookAtAimPosition(Vector3 start, float angle, float distance) =>
        ThirdPersonCharacter.FindAimPoint(start, angle, distance);
}
