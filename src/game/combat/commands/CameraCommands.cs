/*
 * Changes the camera by typed commands while the game runs. Distance, field of view and clip
 * planes are written straight to the rig that follows the player, which is searched for anew at
 * each use; without it these commands end in a CommandFault and their present functions say
 * "nowhere". The trailing view leaves that rig alone: it makes a second camera object and keeps it
 * in a field, so that a later call can destroy it.
 */
namespace Grimsquad.Combat;

/// <summary>Console commands for the camera that follows the player.</summary>
internal sealed class CameraCommands : CommandSet
{
    /// <summary>
    /// Used where a number is missing. The help text of camFovCmd repeats the 35, so change both
    /// together.
    /// </summary>
    private const float UsualView = 35, UsualNear = 0.1f, UsualFar = 55;

    private static readonly Vector3 Offset = new(-10, 12, -10);

    private static readonly SceneValue<SceneObject?> _trailing = new();

    private static CameraRig? rig => Scenes.Find("CameraFollowPlayer")?.Get<CameraRig>();

    public override Command[] commands =>
    [
        new("camDistCmd", "How far the camera stands off", [new("factor", "1 without a number")], static args =>
        {
            var film = RequireRig();
            // Scaling the whole offset keeps the viewing angle. A factor of 0.5 gives (-5, 6, -5),
            // which is 9.3 m off, and present gets 0.50 back from the heights, 6 / 12. The lower
            // limit keeps the factor above 0, so the camera can't end up in the player or on his
            // other side.
            var offset = Offset * Math.Clamp(ConsoleManager.getFloatFromArgs(args, 1), 0.1f, 10);
            film.followOffset = offset;
            film.Get<CameraFollow>()?.offset = offset;
            return FormattableString.Invariant($"The camera stands {offset.Length():0.0} m off");
        }) { present = static () => rig is { } film ? FormattableString.Invariant($"{film.followOffset.Y / Offset.Y:0.00}") : "nowhere",
            manual = "Zooms in below 1, and out above." },
        new("camFovCmd", "How wide the camera sees", [new("degrees", "35 without a number")], static args =>
        {
            RequireRig().fieldOfView = Math.Clamp(ConsoleManager.getFloatFromArgs(args, UsualView), 1, 170);
            return FormattableString.Invariant($"The camera sees {rig!.fieldOfView:0.#}°");
        }) { present = static () => rig is { } film ? FormattableString.Invariant($"{film.fieldOfView:0.#}°") : "nowhere" },
        new("camClipCmd", "The nearest and farthest that the camera sees", [new("near", "metres"), new("far", "metres")], static args =>
        {
            // Splits at each single space, so two spaces between the numbers make three words and
            // are refused.
            string[] words = args.Split(' ');
            if (words.Length != 2)
                throw new CommandFault("This takes two numbers: near and far.");
            float near = Math.Max(0.01f, ConsoleManager.getFloatFromArgs(words[0], UsualNear));
            RequireRig().nearClip = near;
            // Far stays at least a metre beyond near: "5 3" gives 5 and 6.
            rig!.farClip = Math.Max(near + 1, ConsoleManager.getFloatFromArgs(words[1], UsualFar));
            return FormattableString.Invariant($"The camera sees from {rig.nearClip:0.##} to {rig.farClip:0.##} m");
        }) { present = static () =>
            rig is { } film ? FormattableString.Invariant($"{film.nearClip:0.##} {film.farClip:0.##}") : "nowhere" },
        new("camBehindCmd", "The camera trails behind you, and comes closer before a wall", [Argument.Switch], static args =>
        {
            bool isOn = _trailing.value.IsAlive();
            ConsoleManager.getBoolFromArgs(args, ref isOn);
            // The old camera goes before a new one is made, so "on" twice in a row leaves one and
            // not two.
            SceneObject.Destroy(_trailing.value);
            _trailing.value = isOn ? TrailBehind(Fight.leader ?? throw new CommandFault("You are in no mission.")) : null;
            return isOn ? "The camera trails behind you" : "The camera looks down on you";
        }) { present = static () => _trailing.value.IsAlive() ? "on" : "off" },
    ];

    private static SceneObject TrailBehind(SceneObject player) => new("Camera behind", film =>
    {
        // SmoothFollow.Awake makes its object a child of the target, so the target must be set by
        // then. The camera aims at a point 1 m above the player's origin and 3 m ahead of him.
        film.Add<SmoothFollow>(follow =>
            (follow.target, follow.distance, follow.height, follow.targetLookAtOffset) = (player.transform, 6, 3.5f, new Vector3(0, 1, 3)));
        film.Add<CameraRig>();
    });

    /// <summary>
    /// Call this before the first use of rig in a command; the lines after it rely on rig not being
    /// null.
    /// </summary>
    private static CameraRig RequireRig() => rig ?? throw new CommandFault("No camera follows you here.");
}
