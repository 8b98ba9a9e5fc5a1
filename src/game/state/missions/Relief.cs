namespace Grimsquad.State;

/// <summary>
/// What makes a mission easier after losses in a row, so that nobody is stuck: fewer enemies from the first loss on, and from the third on
/// also weaker hits and one more squad-mate. Players read it before each new try, and in the pause.
/// </summary>
public readonly record struct Relief(int losses)
{
    private const int LossesUntilHelp = 3;

    /// <summary>The factor for each loss, and the one for hits.</summary>
    private const float LessCrowd = 0.5f, LessDamage = 0.5f;

    public bool bringsHelp => losses >= LossesUntilHelp;

    /// <summary>
    /// The factor for the enemies who come in addition to those of the mission's tasks: for quick players, and near the end.
    /// </summary>
    public float crowd => MathF.Pow(LessCrowd, losses);

    /// <summary>The factor for what the enemies' hits cost.</summary>
    public float damage => bringsHelp ? LessDamage : 1;

    /// <summary>Squad-mates who come in addition to the usual ones.</summary>
    public int mates => bringsHelp ? 1 : 0;
}
