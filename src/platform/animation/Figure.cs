namespace Grimsquad.Platform;

/// <summary>A body of rigid limbs, shown in its pose. An animator sets the pose in each frame; without one it stands as it is.</summary>
public sealed class Figure : Visible<Figure>
{
    public FigureModel model = null!;
    public Pose pose = Pose.Rest;
    public Color tint = Color.White;

    /// <summary>From 0 to 1: washes it in white, as when it is hit.</summary>
    public float flash;

    /// <summary>From 0 to 1: takes its colour and light away, as from who is dead.</summary>
    public float pallor;
    public bool castsShadow = true;

    /// <summary>What shows of it, flat, through whatever hides it. Clear: nothing.</summary>
    public Color silhouette = Color.Clear;

    /// <summary>No other figure hides it: it is seen through a crowd, with a light edge around it.</summary>
    public bool standsOut;

    private LimbTurns _bends = Pose.Rest.turns;
    private Limbs _bent;

    /// <summary>Turns a limb on top of whatever its animation does, until told otherwise: to flinch, or to look where it aims.</summary>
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
