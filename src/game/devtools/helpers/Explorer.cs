/*
 * Moves a figure on foot or a free camera through a scene. Arrive builds the camera and the
 * figure; Awake adds two camera rigs, one that follows the figure and one for flight that starts
 * inactive. Whether the flying rig is active is the only record of the mode: TakeOffOrLand
 * switches it, and Update reads it to choose Fly or Walk, so the figure stands still during a
 * flight.
 */
using Grimsquad.Content;

namespace Grimsquad.Devtools;

/// <summary>
/// A figure for exploring places. W A S D or the arrows walk, Shift runs. F takes off and lands; in the air, Q and E go down and up, and
/// the mouse looks around while its right button is held.
/// </summary>
public sealed class Explorer : Component
{
    private const float WalkSpeed = 5, RunFactor = 3, FlySpeed = 20, BodyRadius = 0.35f, TurnPerPixel = 0.2f;

    private Animator _animator = null!;
    private CameraRig _followingRig = null!;
    private SceneObject _flyer = null!;
    private float _pitch;

    /// <summary>Adds an explorer and a camera to the scene.</summary>
    public static Explorer Arrive(Vector3 at)
    {
        new SceneObject("Camera", static camera => camera.Add<Camera>());
        return new SceneObject("Explorer", explorer =>
        {
            (explorer.tag, explorer.layer) = ("Player", Layers.Player);
            explorer.transform.position = at;
            explorer.Add<CapsuleCollider>(
                static body => (body.center, body.radius, body.height) = (new Vector3(0, 0.95f, 0), BodyRadius, 1.8f));
            explorer.Add<Body>(static body => body.isKinematic = true);
            Cast.Leader(explorer);
            // Added last, since its Awake expects an Animator on the figure.
            explorer.Add<Explorer>();
        }).Get<Explorer>()!;
    }

    protected override void Awake()
    {
        _animator = Get<Animator>()!;
        new SceneObject("Following camera", camera =>
        {
            // Looks back along the offset, towards the figure; the extra unit of height below aims
            // it above the feet.
            camera.transform.forward = -SquadLeader.CameraOffset;
            _followingRig = camera.Add<CameraRig>(
                rig => (rig.follow, rig.followOffset) = (transform, SquadLeader.CameraOffset + Vector3.UnitY));
        });
        _flyer = new SceneObject("Flying camera", static camera =>
        {
            camera.SetActive(false);
            camera.Add<CameraRig>(static rig => (rig.nearClip, rig.farClip, rig.blendTime) = (0.5f, 400, 0.3f));
        });
    }

    protected override void Update()
    {
        if (Input.WasPressed(Key.F))
            TakeOffOrLand();
        var stick =
            new Vector2(Axis(Key.A, Key.D) + Axis(Key.Left, Key.Right), Axis(Key.S, Key.W) + Axis(Key.Down, Key.Up)) + Input.leftStick;
        float pace = Input.IsDown(Key.LeftShift) ? RunFactor : 1;
        if (_flyer.activeSelf)
            Fly(stick, pace);
        else
            Walk(stick, pace);
    }

    private void TakeOffOrLand()
    {
        bool takesOff = !_flyer.activeSelf;
        if (takesOff)
        {
            // The flight begins where the following camera is at that moment, not where the last
            // one ended.
            _flyer.transform.position = _followingRig.transform.position;
            _flyer.transform.rotation = _followingRig.transform.rotation;
            _pitch = 40;
        }
        _flyer.SetActive(takesOff);
    }

    private void Walk(Vector2 stick, float pace)
    {
        // Set before the early return, so that letting go also ends the walking animation. Two
        // keys at once give a length of 1.41, hence the limit of 1.
        _animator.SetFloat("Forward", Math.Min(stick.Length(), 1));
        // A zero vector has no direction: normalizing it below would give NaN and spoil the
        // position.
        if (stick == default)
            return;
        // Up on the stick walks along heading 45 and right along 135, a quarter turn further.
        var along = Headings.ToDirection(45) * stick.Y + Headings.ToDirection(135) * stick.X;
        transform.forward = along;
        var step = Vector3.Normalize(along) * WalkSpeed * pace * Time.delta;
        // Along a wall, one of the two axes is still free.
        if (IsFree(step with { Z = 0 }))
            transform.position += step with { Z = 0 };
        // Tested from the position the first move may already have changed, so both moves together
        // can't cut into a corner unseen.
        if (IsFree(step with { X = 0 }))
            transform.position += step with { X = 0 };
    }

    /// <summary>
    /// Casts a sphere as wide as the body from one unit above the feet, slightly further than the
    /// step. A hit on the figure's own collider doesn't block it.
    /// </summary>
    private bool IsFree(Vector3 step) =>
        !Physics.SphereCast(transform.position + Vector3.UnitY, BodyRadius, step, out var hit, step.Length() + 0.01f)
            || hit.collider.sceneObject == sceneObject;

    private void Fly(Vector2 stick, float pace)
    {
        var flyer = _flyer.transform;
        if (Input.IsDown(PointerButton.Right))
        {
            // Stops just short of straight up and down, so the view can't tip over.
            _pitch = Math.Clamp(_pitch - Input.pointerDelta.Y * TurnPerPixel, -89, 89);
            flyer.rotation = Headings.ToRotation(_pitch, flyer.heading + Input.pointerDelta.X * TurnPerPixel, 0);
        }
        // Q and E move along the world's vertical, whatever the pitch, while the stick follows the
        // view.
        var way = flyer.forward * stick.Y + flyer.right * stick.X + Vector3.UnitY * Axis(Key.Q, Key.E);
        flyer.position += way * FlySpeed * pace * Time.delta;
    }

    private static float Axis(Key less, Key more) => (Input.IsDown(more) ? 1 : 0) - (Input.IsDown(less) ? 1 : 0);
}
