namespace Grimsquad.Platform;

/// <summary>A method call that a clip makes while it plays.</summary>
public readonly record struct ClipEvent(float phase, string method, string? text, bool isOwed);

/// <summary>
/// One movement, defined by a function from phase to pose. The function is sampled once, at 30 poses a second, when the clip is first
/// shown, so it may be slow.
/// </summary>
public sealed class Clip : FigureMotion
{
    private const float PosesPerSecond = 30;

    private readonly Func<float, int, Pose> _pose;
    private readonly Pose[]?[] _variants;
    private readonly List<ClipEvent> _events = [];

    /// <param name="seconds">Seconds of one cycle.</param>
    /// <param name="pose">Returns the pose for a phase from 0 to 1 and a variant.</param>
    /// <param name="variants">The number of variants among individuals.</param>
    public Clip(string name, float seconds, Func<float, int, Pose> pose, bool loops = false, int variants = 1)
    {
        this.name = name;
        this.seconds = seconds;
        this.loops = loops;
        _pose = pose;
        _variants = new Pose[]?[variants];
    }

    public Clip(string name, float seconds, Func<float, Pose> pose, bool loops = false)
        : this(name, seconds, (phase, _) => pose(phase), loops)
    {
    }

    public string name { get; }
    public float seconds { get; }
    internal override bool loops { get; }
    internal ReadOnlySpan<ClipEvent> events => System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_events);

    /// <summary>
    /// Calls a method of the components on the animator's object when a phase is reached. The method may take a string or a <see
    /// cref="ClipCall"/>.
    /// </summary>
    public Clip Call(float phase, string method, string? text = null)
    {
        _events.Add(new ClipEvent(phase, method, text, isOwed: false));
        return this;
    }

    /// <summary>Calls a method at the clip's end, or earlier if the clip is interrupted: the call is always made.</summary>
    public Clip CallAtEnd(string method, string? text = null)
    {
        _events.Add(new ClipEvent(1, method, text, isOwed: true));
        return this;
    }

    public Pose PoseAt(float phase, int variant)
    {
        variant %= _variants.Length;
        var poses = _variants[variant] ?? (_variants[variant] = Record(variant));
        float at = Math.Clamp(phase, 0, 1) * (poses.Length - 1);
        int from = Math.Min((int)at, poses.Length - 2);
        return Pose.Mix(poses[from], poses[from + 1], at - from);
    }

    internal override float SecondsFor(Animator animator) => seconds;
    internal override Pose PoseAt(float phase, Animator animator) => PoseAt(phase, animator.individual);
    internal override Clip SpeakerFor(Animator animator) => this;

    private Pose[] Record(int variant)
    {
        var poses = new Pose[Math.Max(2, (int)MathF.Ceiling(seconds * PosesPerSecond) + 1)];
        for (int i = 0; i < poses.Length; i++)
            poses[i] = _pose(i / (poses.Length - 1f), variant);
        return poses;
    }

    public override string ToString() => name;
}
