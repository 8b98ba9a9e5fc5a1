namespace Grimsquad.Combat;

/// <summary>What the player's trigger tells his gun in each frame. The gun itself doesn't know the trigger.</summary>
/// <param name="isPulled">Whether the trigger is held, by the player or automatically. Guns warm up meanwhile.</param>
/// <param name="isTurning">Whether the player still turns to his target, so that the gun holds its fire.</param>
/// <param name="followsMuzzle">Whether shots go where the gun points, instead of straight to the target.</param>
/// <param name="marked">The enemy whom the next shot will hit.</param>
internal readonly record struct TriggerOrder(bool isPulled, bool isTurning, bool followsMuzzle, SceneObject? marked);
