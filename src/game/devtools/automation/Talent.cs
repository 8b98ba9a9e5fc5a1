namespace Grimsquad.Devtools;

/// <summary>How well a program plays.</summary>
public enum Talent
{
    Able,

    /// <summary>Thinks four times more slowly, and misses by up to 1.5 m.</summary>
    Clumsy,

    /// <summary>
    /// Like <see cref="Clumsy"/>, but also shoots at where an enemy was, notices danger late, panics in a crowd and seldom uses gear.
    /// </summary>
    Beginner,

    /// <summary>
    /// Holds Space and lets the gun find its targets, follows the arrow, throws gear as soon as it is ready, and ignores danger. In live
    /// events it runs in circles.
    /// </summary>
    Careless,

    /// <summary>
    /// Plays without a mouse: fires short bursts with Space and leaves the aim to the gun. Otherwise as good as <see cref="Able"/>.
    /// </summary>
    Keys,

    /// <summary>Like <see cref="Careless"/>, but never moves.</summary>
    Still,

    /// <summary>Like <see cref="Still"/>, but with the blade.</summary>
    StillWithBlade,

    /// <summary>
    /// Like <see cref="Able"/>, but stands still and strikes with the blade in each crowd, and in areas that have to be held. Before a giant
    /// and in a horde, it stands and shoots.
    /// </summary>
    Rooted,

    /// <summary>Like <see cref="Able"/>, but only with the blade, on the move.</summary>
    Blade,
}
