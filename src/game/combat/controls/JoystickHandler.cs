namespace Grimsquad.Combat;

/// <summary>The stick that walks the player's character: the gamepad's left one, the arrow keys, or W, A, S and D.</summary>
public sealed class JoystickHandler : Component
{
    /// <summary>Of length 1, or nothing; up on the screen is y.</summary>
    public Vector2 stickDirection { get; private set; }

    protected override void OnDisable() => stickDirection = Vector2.Zero;

    /// <summary>Comes before those who walk by it.</summary>
    protected override void Update()
    {
        var stick = Interface.isTyping || Fight.Instance is { gameRunning: false } ? Vector2.Zero : Input.leftStick + ReadKeys();
        stickDirection = stick.LengthSquared() > 0.01f ? Vector2.Normalize(stick) : Vector2.Zero;
    }

    private static Vector2 ReadKeys() => new(
        Held(Key.D, Key.Right) - Held(Key.A, Key.Left),
        Held(Key.W, Key.Up) - Held(Key.S, Key.Down));

    private static float Held(Key key, Key arrow) => Input.IsDown(key) || Input.IsDown(arrow) ? 1 : 0;
}
