namespace Grimsquad.Content;

/// <summary>Models body parts that many people share. The figure looks along z; its left side has smaller x.</summary>
internal static class BodyBuilder
{
    public static readonly int[] Sides = [-1, 1];

    public static int UpperArm(int side) => side < 0 ? Bones.LeftUpperArm : Bones.RightUpperArm;
    public static int Forearm(int side) => UpperArm(side) + 1;
    public static int Thigh(int side) => side < 0 ? Bones.LeftThigh : Bones.RightThigh;
    public static int Shin(int side) => Thigh(side) + 1;

    /// <summary>Makes the following parts move with a limb, and take on the wearer's tint if they are tinted clothing.</summary>
    public static MeshBuilder On(this MeshBuilder body, int limb, bool isTinted = false)
    {
        body.bone = (byte)limb;
        body.isTinted = isTinted;
        return body;
    }

    /// <summary>Adds two arms with simple hands, or with claws for zombies.</summary>
    public static void Arms(this MeshBuilder body, Color sleeve, Color forearm, Color hand, float girth = 1,
        bool hasClaws = false, bool isTinted = false)
    {
        foreach (int side in Sides)
        {
            body.On(UpperArm(side), isTinted)
                .Body(sleeve, 0, new(0.07f, 0.1f * girth, 0.11f * girth), new(-0.31f, 0.078f * girth, 0.083f * girth));
            body.On(Forearm(side), isTinted && forearm == sleeve).Body(forearm, 0, new(0.03f, 0.08f * girth, 0.085f * girth),
                new(-0.25f, 0.06f * girth, 0.068f * girth));
            body.On(Forearm(side))
                .Body(hand, 0, new(-0.22f, 0.075f * girth, 0.08f * girth), new(-0.41f, 0.06f * girth, 0.065f * girth, 0.02f));
            if (!hasClaws)
                continue;
            for (int i = -1; i < 2; i += 2)
                body.Bar(new Vector3(i * 0.04f * girth, -0.38f, 0.03f), new Vector3(i * 0.055f * girth, -0.53f, 0.08f), 0.05f * girth,
                    hand.Times(0.8f), 0.012f);
        }
    }

    public static void Legs(this MeshBuilder body, Color trousers, Color boot, float girth = 1, Color? shin = null)
    {
        foreach (int side in Sides)
        {
            body.On(Thigh(side)).Body(trousers, 0, new(0.06f, 0.115f * girth, 0.125f * girth), new(-0.43f, 0.088f * girth, 0.1f * girth));
            body.On(Shin(side)).Body(shin ?? trousers, 0, new(0.03f, 0.09f * girth, 0.1f * girth),
                new(-0.26f, 0.08f * girth, 0.09f * girth));
            body.Body(boot, 0, new(-0.22f, 0.095f * girth, 0.11f * girth, 0.01f), new(-0.43f, 0.11f * girth, 0.18f * girth, 0.06f));
        }
    }

    public static void Hips(this MeshBuilder body, Color color, float width = 0.19f, float depth = 0.135f) =>
        body.On(Bones.Pelvis).Body(color, 0, new(-0.08f, width - 0.02f, depth - 0.005f), new(0.1f, width, depth));

    public static void Chest(this MeshBuilder body, Color color, float shoulders = 0.26f, float depth = 0.15f, bool isTinted = false) =>
        body.On(Bones.Chest, isTinted).Body(color, 0.07f, new(-0.02f, shoulders * 0.73f, depth * 0.87f),
            new(0.2f, shoulders * 0.85f, depth),
            new(0.42f, shoulders, depth, -0.01f),
            new(0.52f, shoulders * 0.58f, depth * 0.73f));

    /// <summary>Adds a zombie's neck, skull and jaw with bared teeth, and eyes that glow in dark sockets.</summary>
    public static void ZombieHead(this MeshBuilder body, Flesh flesh)
    {
        var skin = flesh.skin;
        body.On(Bones.Head).Body(skin, 0, new(-0.1f, 0.07f, 0.07f), new(0, 0.07f, 0.07f));
        body.Body(skin, 0.06f, new(-0.01f, 0.1f, 0.11f, 0.02f), new(0.13f, 0.16f, 0.165f, 0.01f), new(0.29f, 0.165f, 0.17f),
            new(0.37f, 0.12f, 0.125f, -0.01f));
        body.Box(-0.11f, 0, 0.13f, 0.11f, 0.075f, 0.2f, skin.Times(0.72f));
        body.Patch(0, 0.055f, 0.09f, 0.015f, 0.202f, Palette.Cream);
        foreach (int side in Sides)
        {
            body.Patch(side * 0.08f, 0.205f, 0.045f, 0.04f, 0.186f, Palette.Ink);
            body.Patch(side * 0.08f, 0.204f, 0.027f, 0.024f, 0.191f, flesh.eyes.Glowing(0.9f));
        }
    }

    /// <summary>Adds a hole in the clothes with a wound below.</summary>
    public static void Wound(this MeshBuilder body, Flesh flesh, float x, float y, float z)
    {
        body.isTinted = false;
        body.Patch(x, y, 0.08f, 0.09f, z, flesh.skin.Times(0.8f));
        body.Patch(x + 0.01f, y - 0.01f, 0.04f, 0.055f, z + 0.008f, Palette.Blood);
    }

    /// <summary>
    /// Adds bones that grow out of the shoulders if the zombie is of the second strain, so that it can be told from above.
    /// </summary>
    public static void Spurs(this MeshBuilder body, Flesh flesh, float shoulders = 0.26f)
    {
        if (!flesh.isSecond)
            return;
        body.On(Bones.Chest);
        foreach (int side in Sides)
        {
            body.Bar(new Vector3(side * (shoulders - 0.06f), 0.42f, -0.05f), new Vector3(side * (shoulders + 0.08f), 0.74f, -0.14f),
                0.09f, Palette.Cream, 0.012f);
            body.Bar(new Vector3(side * (shoulders - 0.14f), 0.4f, -0.12f), new Vector3(side * (shoulders - 0.08f), 0.62f, -0.3f),
                0.08f, Palette.Cream, 0.012f);
        }
    }

    /// <summary>Adds a flat patch that faces ahead, or backwards.</summary>
    public static void Patch(this MeshBuilder body, float x, float y, float halfWidth, float halfHeight, float z, Color color,
        bool looksBack = false) =>
        body.Face([new(x - halfWidth, y - halfHeight, z), new(x + halfWidth, y - halfHeight, z), new(x + halfWidth, y + halfHeight, z),
            new(x - halfWidth, y + halfHeight, z)],
            color, new Vector3(x, y, looksBack ? z + 1 : z - 1));
}
