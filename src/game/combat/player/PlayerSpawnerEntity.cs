/*
 * Stores the starting place's camera and kind of landing as bytes, and opens the mission with
 * them. Write and Read share one layout, which SerializeEntityObject and DeserializeEntityObject
 * apply to the first child. Awake either hands the player to ParachuteLandingAnimationHandler or
 * runs Open, which takes control away during the shot. Fight.leader must be set before Awake, and
 * without the parachute Fight.Instance too.
 */
using System.Buffers.Binary;

namespace Grimsquad.Combat;

/// <summary>
/// The player's starting place in a hand-made level. He lands by parachute, or stands there while a camera, the first child,
/// shows the place for two seconds.
/// </summary>
public sealed class PlayerSpawnerEntity : Component, IEntity
{
    /// <summary>
    /// Six floats of 4 bytes and one byte for the flag make 25.
    /// </summary>
    private const int Numbers = 6, Size = Numbers * 4 + 1;

    public bool parachuteAnimation;

    private static readonly int IsGrounded = Animator.Hash("isGrounded");
    private static readonly Wait Intro = Wait.Seconds(2);

    public byte[] SerializeEntityObject()
    {
        // Pitch comes from the slope of the forward vector, and roll from the heights of right and
        // up: forward.Y = -0.5 gives asin(0.5), a pitch of 30 degrees.
        var view = transform[0];
        var angles = new Vector3(MathF.Asin(-view.forward.Y) / Headings.DegreesToRadians, view.heading,
            MathF.Atan2(view.right.Y, view.up.Y) / Headings.DegreesToRadians);
        return Write(view.position, angles, parachuteAnimation);
    }

    public void DeserializeEntityObject(byte[] serializedData)
    {
        var (position, angles, isByParachute) = Read(serializedData);
        var view = transform[0];
        view.position = position;
        view.rotation = Headings.ToRotation(angles.X, angles.Y, angles.Z);
        parachuteAnimation = isByParachute;
    }

    /// <param name="view">The camera's position.</param>
    /// <param name="angles">The camera's rotation in degrees.</param>
    public static byte[] Write(Vector3 view, Vector3 angles, bool isByParachute)
    {
        byte[] data = new byte[Size];
        // Floats 0 to 2 are the position and 3 to 5 the angles, so i = 4 writes angles[1] at byte
        // 16.
        for (int i = 0; i < Numbers; i++)
            BinaryPrimitives.WriteSingleLittleEndian(data.AsSpan(i * 4), i < 3 ? view[i] : angles[i - 3]);
        data[^1] = isByParachute ? (byte)1 : (byte)0;
        return data;
    }

    public static (Vector3 view, Vector3 angles, bool isByParachute) Read(byte[] data)
    {
        if (data.Length != Size)
            throw new InvalidDataException($"The player's place has {Size} bytes of settings, not {data.Length}.");
        Span<float> numbers = stackalloc float[Numbers];
        for (int i = 0; i < Numbers; i++)
        {
            numbers[i] = BinaryPrimitives.ReadSingleLittleEndian(data.AsSpan(i * 4));
            // The negated comparison also rejects NaN, which a plain >= 10000 would let through.
            // The limit applies to the angles as well.
            if (!(MathF.Abs(numbers[i]) < 10000))
                throw new InvalidDataException($"The camera at the player's place can't stand at {numbers[i]}.");
        }
        return (new Vector3(numbers[..3]), new Vector3(numbers[3..]), data[^1] != 0);
    }

    protected override void Awake()
    {
        var player = Fight.leader!;
        if (parachuteAnimation)
        {
            player.Add<ParachuteLandingAnimationHandler>();
            StopFilming();
            return;
        }
        Fight.Instance!.actionCamera?.Stop();
        player.Get<HealthHandler>()?.FoldBar();
        StartRoutine(Open(player));
    }

    /// <summary>Takes away control while the camera shows the place.</summary>
    private IEnumerator<Wait?> Open(SceneObject player)
    {
        yield return Wait.EndOfFrame; // the player has started by then
        player.Get<Animator>()?.SetBool(IsGrounded, true);
        // Needs the wait above, because PlayerController looks up its movement, animation and
        // effect handlers in Start.
        player.Get<PlayerController>()!.disablePlayer(isTutorial: false);
        yield return Intro;
        StopFilming();
        // This one call also ends a disablePlayer that something else made during the shot.
        player.Get<PlayerController>()!.enablePlayer();
    }

    private void StopFilming()
    {
        if (sceneObject.GetInChildren<CameraRig>(includeInactive: true) is { } view)
            view.enabled = false;
    }
}
