/*
 * Builds the upper-body clips for one weapon: carrying, running, aiming, firing, reloading and
 * drawing. The weapon's carriage picks two grips, one carried and one aimed, and the clips turn a
 * phase from 0 to 1 into a grip with small offsets. Bear then poses chest, head, arms and weapon
 * from it, and some clips replace single turns afterwards. The pelvis is left at rest here,
 * although the angles count on hips that another clip has turned by HipsTurn.
 */
using Grimsquad.Content.Weapons;

namespace Grimsquad.Content;

using static Posing;

/// <summary>The clips of the upper body with one weapon. The hips are turned 0.25 radians to the right, like a marksman's.</summary>
internal sealed class Handling(Weapon weapon)
{
    /// <summary>
    /// Must equal the yaw of the hips in SoldierClips.Stand and Strafe. Head and weapon subtract it
    /// to face ahead, so changing it in one place alone turns them aside.
    /// </summary>
    private const float HipsTurn = 0.25f;

    private static readonly Vector3[] Joints = Anatomy.Soldier;

    private readonly Grip _carried = weapon.hold.carriage switch
    {
        Carriage.Hip => new(new(0.2f, 0.02f, 0.16f), new(0.25f, -0.75f, 0.1f), 0.15f),
        Carriage.OnTheShoulder => new(new(0.2f, 0.12f, 0.22f), new(-0.3f, -0.95f, 0.2f), 0.2f),
        Carriage.OneHand => new(new(0.4f, 0.12f, 0.26f), new(-0.75f, -0.2f, 0), 0.1f),
        Carriage.TwoHands => new(new(0.2f, 0.08f, 0.26f), new(-0.9f, 0.5f, 0), 0.1f),
        _ => new(new(0.16f, 0.16f, 0.24f), new(0.35f, -0.95f, 0.25f), 0.2f),
    };

    /// <summary>
    /// The last case also serves Shouldered. OneHand is the only grip with a negative chestTurn,
    /// which brings the right shoulder and the weapon forward.
    /// </summary>
    private readonly Grip _aimed = weapon.hold.carriage switch
    {
        Carriage.Hip => new(new(0.21f, 0.06f, 0.14f), new(0.02f, 0, 0), 0.2f),
        Carriage.OnTheShoulder => new(new(0.33f, 0.46f, 0.16f), new(0, 0, 0), 0.4f),
        Carriage.OneHand => new(new(0.34f, 0.3f, 0.3f), new(-0.9f, -0.1f, 0), -0.1f),
        Carriage.TwoHands => new(new(0.27f, 0.42f, 0.1f), new(-1.9f, 0.3f, 0), 0.15f),
        _ => new(new(0.13f, 0.36f, 0.25f), new(0, 0, 0), 0.25f),
    };

    /// <summary>
    /// The grip's place relative to the chest, the weapon's rotation against the looking direction, and the chest's rotation against the
    /// hips.
    /// </summary>
    private readonly record struct Grip(Vector3 at, Vector3 turn, float chestTurn);

    public Clip Carry() => new($"carry {weapon.name}", 2.6f, phase =>
    {
        float breath = Wave(phase);
        var pose = Bear(_carried, 0.06f + 0.015f * breath, push: new(0, 0.008f * breath, 0));
        // The yaw cancels hips and chest, then adds a glance. Scaled by the breath, the glance is
        // zero at the start, middle and end of the cycle and stays below 0.2 radians.
        pose.turns[Bones.Head] = Turn(-0.02f, -HipsTurn - _carried.chestTurn + 0.2f * Wave(phase + 0.1f) * MathF.Abs(breath));
        return pose;
    }, loops: true);

    /// <summary>Carries the weapon while running, in step with the legs.</summary>
    public Clip Run() => new($"run with {weapon.name}", 0.62f, phase =>
    {
        float swing = Swing(phase);
        var grip = _carried with { chestTurn = 0.3f * swing };
        var pose = Bear(grip, 0.16f, push: new(0.02f * swing, 0.025f * Wave(phase * 2), 0), tilt: new(0, 0.12f * swing, 0));
        pose.turns[Bones.Chest] = Turn(0.16f, 0.3f * swing, -0.06f * swing);
        // Replaces the head from Bear, because running hips yaw by -0.14 * swing instead of
        // HipsTurn. With the chest that makes 0.3 - 0.14 = 0.16 times the swing, which the head
        // takes back.
        pose.turns[Bones.Head] = Turn(-0.24f, -0.16f * swing);
        if (weapon.hold.carriage == Carriage.OneHand)
        {
            pose.turns[Bones.LeftUpperArm] = Turn(-0.2f - 0.8f * swing, 0, -0.2f);
            pose.turns[Bones.LeftForearm] = Turn(-1.3f);
        }
        return pose;
    }, loops: true);

    public Clip Aim() => new($"aim {weapon.name}", 2.2f, phase => Aimed(0, 0.004f * Wave(phase)), loops: true);

    /// <summary>One shot in each cycle: the weapon recoils, then returns to the target.</summary>
    public Clip Fire() => new($"fire {weapon.name}", MathF.Max(weapon.hold.interval, 0.1f), phase =>
    {
        // Falls from 1 at the shot through 0.25 at half the cycle to 0. The jump back to 1 when
        // the loop restarts is the next shot.
        float recoil = (1 - phase) * (1 - phase);
        return Aimed(recoil * weapon.hold.kick, 0);
    }, loops: true);

    /// <summary>The left hand goes to the belt and back to the weapon, which is tipped towards it.</summary>
    public Clip Reload()
    {
        bool isByShell = weapon.hold.interval is > 0.4f and < 0.8f && weapon.hold.carriage == Carriage.Shouldered;
        var clip = new Clip($"reload {weapon.name}", isByShell ? 0.55f : 1.1f, phase =>
        {
            float away = Swell(phase, 0.05f, 0.4f, 0.8f), knock = Swell(phase, 0.78f, 0.86f, 1);
            var grip = _carried with { at = new Vector3(0.17f, 0.14f, 0.26f), turn = new Vector3(-0.5f, -0.7f, -0.5f) };
            var pose = Bear(grip, 0.12f, push: new(0, 0.03f * knock, 0), tilt: new(-0.1f * knock, 0, 0));
            // The hand leaves the weapon at 0.05, is at the belt at 0.4 and back at 0.8, as the
            // knock begins. Reach then replaces the left arm that Bear has posed.
            var hand = Vector3.Lerp(HandAt(grip, new Vector3(0, -0.1f, 0.16f)), new Vector3(-0.24f, -0.06f, 0.1f), away);
            Reach(ref pose, Joints, Bones.LeftUpperArm, hand, new Vector3(-1, -0.6f, -0.2f));
            pose.turns[Bones.Head] = Turn(0.3f, -HipsTurn - grip.chestTurn - 0.1f);
            return pose;
        }, loops: true);
        // The times are shares of the cycle: the first call comes shortly before the hand is at
        // the belt, the second at the height of the knock.
        return isByShell ? clip.Call(0.35f, "PlayReloadA").Call(0.85f, "PlayReloadB") : clip;
    }

    /// <summary>Takes the weapon from the back into the hands.</summary>
    public Clip Draw() => new($"draw {weapon.name}", 0.42f, phase =>
    {
        float ready = Rise(phase, 0.2f, 1);
        var behind = new Grip(new(0.34f, 0.62f, -0.08f), new(-1.9f, 0.3f, 0), 0.1f);
        var grip = new Grip(Vector3.Lerp(behind.at, _aimed.at, ready), Vector3.Lerp(behind.turn, _aimed.turn, ready),
            float.Lerp(behind.chestTurn, _aimed.chestTurn, ready));
        return Bear(grip, 0.08f);
    });

    private Pose Aimed(float recoil, float lift)
    {
        // Pushes are relative to the chest, so a kick straight back from the target has to be
        // turned against the yaw of hips and chest.
        var back = Vector3.Transform(new Vector3(0, 0.25f * recoil, -recoil), Turn(0, -HipsTurn - _aimed.chestTurn));
        var pose = Bear(_aimed, 0.1f - 0.9f * recoil, push: back + new Vector3(0, lift, 0), tilt: new(-1.6f * recoil, 0, 0));
        bool isSighted = weapon.hold.carriage == Carriage.Shouldered;
        pose.turns[Bones.Head] = Turn(0.02f - recoil, -HipsTurn - _aimed.chestTurn, isSighted ? -0.1f : 0);
        return pose;
    }

    private Pose Bear(Grip grip, float lean, Vector3 push = default, Vector3 tilt = default)
    {
        var pose = Pose.Rest;
        pose.turns[Bones.Chest] = Turn(lean, grip.chestTurn);
        pose.turns[Bones.Head] = Turn(-lean * 0.5f, -HipsTurn - grip.chestTurn);
        var held = grip with { at = grip.at + push, turn = grip.turn + tilt };
        Reach(ref pose, Joints, Bones.RightUpperArm, held.at, new Vector3(0.8f, -1, -0.4f));
        var hand = pose.turns[Bones.RightUpperArm] * pose.turns[Bones.RightForearm];
        // The weapon hangs on the right forearm, so the turns of that arm are undone first. This
        // is why the right arm must be reached before the weapon is turned.
        pose.turns[Bones.Weapon] = Quaternion.Inverse(hand) * TurnOf(held);
        if (weapon.hold.carriage == Carriage.OneHand)
        {
            pose.turns[Bones.LeftUpperArm] = Turn(-0.5f, 0, -0.4f);
            pose.turns[Bones.LeftForearm] = Turn(-1.2f);
        }
        else
        {
            Reach(ref pose, Joints, Bones.LeftUpperArm, HandAt(held, weapon.hold.support), new Vector3(-0.7f, -1, 0));
        }
        return pose;
    }

    private static Vector3 HandAt(Grip grip, Vector3 point) => grip.at + Vector3.Transform(point, TurnOf(grip));

    /// <summary>
    /// For a shouldered weapon that is aimed, the yaw is 0 - 0.25 - 0.25 = -0.5. Hips and chest add
    /// the same 0.5 again, and the barrel points straight ahead.
    /// </summary>
    private static Quaternion TurnOf(Grip grip) => Turn(grip.turn.X, grip.turn.Y - HipsTurn - grip.chestTurn, grip.turn.Z);
}
