/*
 * Builds the robot's model once, on first use, from body parts that hang on a soldier's skeleton.
 * On selects the bone for the shapes that follow it, so their order in the code matters. Since the
 * joints come from Anatomy.Soldier, shapes are sized for a full-grown figure and the final scale
 * of 0.68 shrinks the whole.
 */
namespace Grimsquad.Content;

using static BodyBuilder;

/// <summary>The squad's decoy robot: waist-high, with a large head and boots, and a built-in gun.</summary>
internal static class Robot
{
    public static readonly Lazy<FigureModel> Model = new(() =>
    {
        var body = new MeshBuilder();
        var shell = Palette.Cream;
        var joint = Palette.DarkMetal;
        var eye = Palette.Squad.Glowing(1);
        body.Arms(joint, shell, joint, girth: 1.15f);
        body.Legs(joint, shell, girth: 1.3f, shin: shell);
        body.On(Bones.Pelvis).Body(joint, 0.05f, new(-0.1f, 0.2f, 0.15f), new(0.12f, 0.16f, 0.14f));
        // The shapes up to the loop over the shoulders stay on this bone and move with the chest.
        body.On(Bones.Chest).Body(shell, 0.09f, new(-0.02f, 0.24f, 0.2f), new(0.3f, 0.33f, 0.26f), new(0.5f, 0.22f, 0.18f));
        body.Box(-0.33f, 0.24f, -0.27f, 0.33f, 0.3f, 0.27f, Palette.Leader, chamfer: 0.09f);
        body.Patch(0, 0.14f, 0.07f, 0.05f, 0.25f, eye);
        body.Box(-0.16f, 0.06f, -0.38f, 0.16f, 0.44f, -0.2f, joint, bevel: 0.04f);
        body.Cylinder(-0.08f, -0.29f, 0.44f, 0.04f, 0.6f, 0.04f, 6, Palette.Metal);
        // Only the left shoulder gets the second colour.
        foreach (int side in Sides)
            body.On(UpperArm(side))
                .Blob(new Vector3(0, 0, 0), new Vector3(0.17f), shell, side < 0 ? Palette.Leader : shell, seed: 1, roughness: 0);
        // Leaves the upper arm that the loop selected last; without this, the head would follow
        // that arm.
        body.On(Bones.Head).Cylinder(0, 0, -0.1f, 0.08f, 0.02f, 0.08f, 6, joint);
        body.Body(shell, 0.1f, new(0, 0.26f, 0.24f), new(0.12f, 0.32f, 0.3f), new(0.36f, 0.3f, 0.28f), new(0.48f, 0.18f, 0.17f));
        body.Box(-0.24f, 0.12f, 0.22f, 0.24f, 0.32f, 0.325f, Palette.Ink, chamfer: 0.04f, hasBottom: true);
        foreach (int side in Sides)
        {
            // The eyes lie at 0.33, just in front of the dark visor that ends at 0.325, or it
            // would cover them.
            body.Patch(side * 0.11f, 0.22f, 0.055f, 0.065f, 0.33f, eye);
            body.Cylinder(side * 0.32f, 0, 0.14f, 0.09f, 0.3f, 0.09f, 6, Palette.Leader, hasBottom: true);
        }
        body.Bar(new Vector3(0.12f, 0.46f, -0.06f), new Vector3(0.16f, 0.74f, -0.1f), 0.03f, joint);
        body.Blob(new Vector3(0.16f, 0.77f, -0.1f), new Vector3(0.05f), Palette.Leader.Glowing(1), Palette.Leader.Glowing(1));
        body.On(Bones.Weapon).Box(-0.07f, -0.05f, -0.1f, 0.07f, 0.1f, 0.36f, joint, bevel: 0.02f, hasBottom: true);
        // The twin barrels start at 0.34, inside the gun's body that ends at 0.36, so no gap
        // shows.
        foreach (int side in Sides)
            body.Bar(new Vector3(side * 0.035f, 0.03f, 0.34f), new Vector3(side * 0.035f, 0.03f, 0.66f), 0.05f, Palette.Metal);
        return new FigureModel("Robot", body.Build(), Anatomy.Soldier) { scale = 0.68f };
    });
}
