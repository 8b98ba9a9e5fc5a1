namespace Grimsquad.Platform;

/// <summary>
/// A body of rigid limbs, drawn in its pose. An animator sets the pose in each frame; without one, the pose stays as it is.
/// </summary>
public sealed class Figure : Visible<Figure>
{
    public FigureModel model = null!;
    public Pose pose = Pose.Rest;
    public Color tint = Color.White;

    /// <summary>Blends the figure to white, for example when it is hit; from 0 to 1.</summary>
    public float flash;

    /// <summary>
    /// Lights the figure up in a warning colour with an edge around it, and lets it swell, for example before it strikes; from 0 to 1.
    /// </summary>
    public float alarm;

    /// <summary>Draws the figure leaning, by so many metres for each metre of height.</summary>
    public Vector3 lean;

    /// <summary>Removes colour and light, for example from a dead body; from 0 to 1.</summary>
    public float pallor;

    /// <summary>How much of what is behind it shows through, from 0 to 1. Only for the dead.</summary>
    public float clarity;

    /// <summary>The colour of the flat silhouette that is drawn where something hides the figure. Clear draws none.</summary>
    public Color silhouette = Color.Clear;

    /// <summary>Draws the figure in front of all other figures, with a light edge around it, so that a crowd can't hide it.</summary>
    public bool standsOut;

    /// <summary>Whether it is the player's own, which nothing hides, and which has the brightest and widest edge.</summary>
    public bool isForemost;

    /// <summary>How much enemies around the foremost figure compete with it for attention, from 0 to 1. Ground signs step back.</summary>
    public float press;

    /// <summary>How densely enemies surround the foremost figure, from 0 to 1. They are darkened.</summary>
    public float crush;

    /// <summary>Whether it is an enemy's, and gets more light the darker the place.</summary>
    public bool isEnemy;

    /// <summary>Draws a bright edge around it, such as around the player's target. Only one figure is marked at a time.</summary>
    public bool isMarked;

    private LimbTurns _bends = Pose.Rest.turns;
    private Limbs _bent;

    /// <summary>Rotates a limb in addition to its animation until changed, for example to flinch or to aim.</summary>
    public void Bend(int limb, Quaternion turn)
    {
        _bends[limb] = turn;
        if (turn.IsIdentity)
            _bent &= ~(Limbs)(1 << limb);
        else
            _bent |= (Limbs)(1 << limb);
    }

    internal void ApplyBends()
    {
        if (_bent == Limbs.None)
            return;
        for (int i = 0; i < Bones.Count; i++)
        {
            if ((_bent & (Limbs)(1 << i)) != 0)
                pose.turns[i] *= _bends[i];
        }
    }
}
