namespace Grimsquad.Combat;

/// <summary>The movement controls: the gamepad's left stick, the arrow keys, or W, A, S and D.</summary>
public sealed class JoystickHandler : Component
{
    /// <summary>Direction of length 1, or zero. Its y points up on the screen.</summary>
    public Vector2 stickDirection { get; private set; }

    protected override void OnDisable() => stickDirection = Vector2.Zero;

    /// <summary>Runs before the components that move by it.</summary>
    protected override void Update()
    {
        var stick = Interface.isTyping || Fight.Instance is { gameRunning: false } ? Vector2.Zero : Input.leftStick + ReadKeys();
        stickDirection = stick.LengthSquared() > 0.01f ? Vector2.Normalize(stick) : Vector2.Zero;
    }

    private static Vector2 ReadKeys() => new(
        Held(Key.D, Key.Right) - Held(Key.A, Key.Left),
        Held(Key.W, Key.Up) - Held(Key.S, Key.Down));

    private static float Held(Key key, Key arrow) => KeyMap.IsDown(key) || Input.IsDown(arrow) ? 1 : 0;
}
