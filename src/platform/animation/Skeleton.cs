namespace Grimsquad.Platform;

/// <summary>The limbs of a figure. Left is the figure's own left, at smaller x.</summary>
public static class Bones
{
    public const int Pelvis = 0, Chest = 1, Head = 2, LeftUpperArm = 3, LeftForearm = 4, RightUpperArm = 5, RightForearm = 6,
        LeftThigh = 7, LeftShin = 8, RightThigh = 9, RightShin = 10, Weapon = 11, Count = 12;

    /// <summary>The parent of each limb; parents come before their children. The held item is attached to the right hand.</summary>
    public static readonly int[] Parents = [-1, 0, 1, 1, 3, 1, 5, 0, 7, 0, 9, 6];
}

/// <summary>Parts of the body that an animation layer can move on its own.</summary>
[Flags]
public enum Limbs
{
    None = 0,
    Body = 1 << Bones.Pelvis | 1 << Bones.Chest,
    Head = 1 << Bones.Head,
    Arms = 1 << Bones.LeftUpperArm | 1 << Bones.LeftForearm | 1 << Bones.RightUpperArm | 1 << Bones.RightForearm | 1 << Bones.Weapon,
    Legs = 1 << Bones.LeftThigh | 1 << Bones.LeftShin | 1 << Bones.RightThigh | 1 << Bones.RightShin,
    UpperBody = 1 << Bones.Chest | Head | Arms,
    All = (1 << Bones.Count) - 1,
}
