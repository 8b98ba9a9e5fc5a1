namespace Grimsquad.Combat;

/// <summary>
/// Turns the player to his gun's target while he leaves the aim to the gun. It is slower and less precise than a good hand: the gun always
/// sways a little, more in long fire, and he with it, so that his shots go along the aim line.
/// </summary>
public sealed class UnaidedAim(PlayerController player)
{
    private enum State { Off, Watching, Turning, OnTarget }

    /// <summary>Seconds of steady fire, seconds until the sway is full, and the factor by which it recovers faster.</summary>
    private const float SteadySeconds = 0.6f, MostSeconds = 3, Recovery = 2.5f;

    /// <summary>Metres to the target from which on the gun sways fully. Nearer ones are hard to miss.</summary>
    private const float FullSwayFrom = 3;

    /// <summary>The share of the sway that a rested gun has.</summary>
    private const float LeastSway = 0.2f;

    /// <summary>Seconds without a shot after which long fire is over, also if the trigger is still held. A reload takes less.</summary>
    private const float LongestPause = 4;

    private const float ReadingSeconds = 2.5f;

    /// <summary>Radians a second of the two swings that add up to the sway.</summary>
    private const float Swing = 7, SlowSwing = 3.1f;

    /// <summary>How fast he turns in degrees a second, and the largest sway to each side in degrees.</summary>
    private const float TurnSpeed = 240, MostSway = 30;

    private readonly TargetChoice _choice = new(player);
    private State _state;
    private float _heading, _strain, _swayedAt = float.NegativeInfinity;

    /// <summary>Whether the gun has its target for this frame.</summary>
    private bool _hasLooked;

    /// <summary>Whether shots follow the turning gun instead of going straight to the target.</summary>
    public bool isFollowing => _state is State.Turning or State.OnTarget;

    /// <summary>Whether the gun still turns to the target that it has found. It holds its fire until it points there.</summary>
    public bool isTurning => _state == State.Turning;

    /// <summary>Whether the gun points at an enemy whom it can't hit yet.</summary>
    public bool isWatching => _state == State.Watching;

    /// <summary>The text that says why the gun holds its fire while the trigger is held; null if it can fire, or rests.</summary>
    public string? refusal { get; private set; }

    /// <summary>Whether the player is in such long fire that a gun which is steadier in short bursts sways as much as it can.</summary>
    public bool isSwaying => _strain == MostSeconds && Time.now < _swayedAt + LongestPause;

    /// <summary>Whether such long fire has only just ended, so that there is still time to read about it.</summary>
    public bool hasJustSwayed => Time.now < _swayedAt + ReadingSeconds;

    /// <summary>How much the gun sways, from 0 to 1.</summary>
    public float unsteadiness =>
        _state != State.Off ? Math.Clamp((_strain - SteadySeconds) / (MostSeconds - SteadySeconds), LeastSway, 1) : 0;

    /// <summary>How far the gun points beside its target at the moment, in degrees to the right.</summary>
    private float sway => MostSway * unsteadiness * (MathF.Sin(Swing * Time.now) + MathF.Sin(SlowSwing * Time.now)) / 2;

    /// <summary>Turns the player for one frame.</summary>
    /// <param name="isAimed">Whether the player aims himself, so that the aim line stays.</param>
    /// <param name="follows">Whether the gun fires at targets that it finds, and turns to them.</param>
    /// <param name="watches">Whether the player turns to the nearest enemy, whom the gun can't hit yet.</param>
    /// <param name="isHeld">Whether the player holds the trigger.</param>
    /// <param name="canShoot">Only changes the colour of the aim line.</param>
    public void Update(AttackHandler gun, bool isAimed, bool follows, bool watches, bool isHeld, bool canShoot)
    {
        bool hasTarget = follows && FindTarget(gun) != null;
        Tire(gun, isFiring: hasTarget && gun.isInBurst, isHeld);
        if (hasTarget)
            Follow(gun, canShoot);
        else if (watches && _choice.FindWatched() is { } enemy)
            Watch(gun, enemy);
        else
            Stop(isAimed, refusal: watches ? "PLAYER_NOBODY_NEAR" : null);
        _hasLooked = false;
    }

    /// <summary>Gives the gun its target, if there is one. It only looks for it once before each <see cref="Update"/>.</summary>
    public SceneObject? FindTarget(AttackHandler gun)
    {
        if (_hasLooked)
            return gun.getTarget();
        _hasLooked = true;
        var target = _choice.Find(gun, isBusy: isTurning || gun.isInBurst || gun.isFiring());
        if (target != gun.getTarget())
            gun.setTarget(target);
        return target;
    }

    private void Follow(AttackHandler gun, bool canShoot)
    {
        var way = WayTo(gun.getTarget()!);
        bool hasTurned = TurnTo(way);
        _state = hasTurned ? State.OnTarget : State.Turning;
        refusal = null;
        Show(way, gun.getRange(), canShoot, sway * MathF.Min(1, way.Length() / FullSwayFrom));
    }

    private void Watch(AttackHandler gun, SceneObject enemy)
    {
        var way = WayTo(enemy);
        TurnTo(way);
        _state = State.Watching;
        refusal = way.Length() > TargetChoice.ReachOf(gun) ? "PLAYER_TOO_FAR" : "PLAYER_NO_CLEAR_SHOT";
        Show(way, gun.getRange(), canShoot: false);
    }

    /// <summary>Leaves the player's direction to others.</summary>
    private void Stop(bool isAimed, string? refusal)
    {
        if (_state != State.Off && !isAimed)
            player.SetAiming(false, 0, 0, canShoot: false);
        _state = State.Off;
        this.refusal = refusal;
    }

    /// <summary>
    /// Fire adds to the sway, and a released trigger lets it recover. With automatic fire the sway stays lower, because the player can't
    /// release the trigger.
    /// </summary>
    private void Tire(AttackHandler gun, bool isFiring, bool isHeld)
    {
        if (!isFiring)
        {
            if (!isHeld)
                _strain = MathF.Max(0, _strain - Recovery * Time.delta);
            return;
        }
        _strain = MathF.Min(isHeld ? MostSeconds : (SteadySeconds + MostSeconds) / 2, _strain + Time.delta);
        if (_strain == MostSeconds && gun.getSpecs() is { hasBursts: true })
            _swayedAt = Time.now;
    }

    private Vector3 WayTo(SceneObject target) => (target.transform.position - player.transform.position) with { Y = 0 };

    /// <summary>Turns the gun. Slow motion doesn't slow it down, because a lesson would seem to ignore the key.</summary>
    /// <returns>Whether the gun points there now.</returns>
    private bool TurnTo(Vector3 way)
    {
        if (_state == State.Off)
            _heading = player.transform.heading;
        float turn = Headings.Between(_heading, Headings.Of(way)), most = TurnSpeed * MathF.Max(Time.delta, Time.realDelta);
        _heading += Math.Clamp(turn, -most, most);
        return MathF.Abs(turn) <= most;
    }

    private void Show(Vector3 way, float range, bool canShoot, float aside = 0) =>
        player.SetAiming(true, _heading + aside, way.Length() / ThirdPersonCharacter.AimReach, canShoot, range);
}
