/*
 * Builds the tall landmarks, each around its own axis inside a scope of the mesh that shifts it
 * back and to the left of the tile's middle. Solids and lights are registered within the same
 * scope, so they move with the shapes. Sides that look alike are drawn once in a loop that turns
 * the scope by 90 or 180 degrees. Colours, and the name on the welcome sign, come from the draft's
 * district.
 */
namespace Grimsquad.Content.City;

/// <summary>Landmarks at crossings. Each belongs to one district, and is high enough for finding the way.</summary>
internal static class Emblems
{
    /// <summary>A clock with four faces that show the same time.</summary>
    public static void Clock(Draft draft)
    {
        var (mesh, iron) = (draft.mesh, draft.district.iron);
        using (mesh.At(-0.5f, 0, -0.5f))
        {
            mesh.Box(-0.55f, 0, -0.55f, 0.55f, 0.4f, 0.55f, draft.district.kerb, bevel: 0.06f, foot: 0.75f);
            mesh.Cylinder(0, 0, 0.4f, 0.2f, 3, 0.12f, 6, iron);
            mesh.Box(-0.55f, 3, -0.55f, 0.55f, 4.1f, 0.55f, iron, bevel: 0.08f, hasBottom: true);
            // A cylinder with four sides that narrows from 0.7 to 0.06 makes the pointed roof.
            mesh.Cylinder(0, 0, 4.1f, 0.7f, 4.75f, 0.06f, 4, Palette.Brick, hasBottom: true);
            for (int heading = 0; heading < 360; heading += 90)
            {
                // The face is moved 0.56 m out, just beyond the case at 0.55, and then turned
                // around the axis. In the other order all four faces would end up on the same
                // side.
                using (mesh.At(Matrix4x4.CreateTranslation(0, 3.55f, -0.56f)
                    * Matrix4x4.CreateFromQuaternion(Headings.ToRotation(heading))))
                {
                    mesh.Pane(-0.42f, -0.42f, 0.42f, 0.42f, 0.01f, Palette.Cream.Lit(0.8f));
                    mesh.Pane(-0.03f, 0, 0.03f, 0.34f, 0.02f, Palette.Ink);
                    mesh.Pane(0, -0.03f, 0.25f, 0.03f, 0.02f, Palette.Ink);
                }
            }
            // The box ends at 3 m, where the case begins.
            draft.Solid(1.1f, 3, 1.1f);
            draft.Shine(new(0, 3.5f, -1.3f), Palette.Cream, 1.2f, 7);
        }
    }

    /// <summary>A lit advertising pillar.</summary>
    public static void Pylon(Draft draft)
    {
        var (mesh, accents) = (draft.mesh, draft.district.accents);
        using (mesh.At(-0.5f, 0, -0.5f))
        {
            mesh.Box(-0.75f, 0, -0.75f, 0.75f, 0.5f, 0.75f, Palette.DarkMetal, bevel: 0.08f, foot: 0.8f);
            mesh.Box(-0.6f, 0.5f, -0.6f, 0.6f, 4.6f, 0.6f, Palette.Slate.Times(0.7f), bevel: 0.06f);
            string[] words = ["GO", "24H", "NEW", "9"];
            // A random start, from which both the words and the colours go round the pillar.
            int next = draft.chance.Range(0, words.Length);
            for (int heading = 0; heading < 360; heading += 90)
            {
                using (mesh.At(Matrix4x4.CreateTranslation(0, 0, -0.6f) * Matrix4x4.CreateFromQuaternion(Headings.ToRotation(heading))))
                {
                    // The remainder by 5 means that a district must have at least five accents, or
                    // this fails. With next at 3 the panes use accents 3, 4, 0 and 1.
                    mesh.Pane(-0.48f, 0.8f, 0.48f, 2.5f, 0.01f, accents[next % 5].Lit(0.5f), accents[(next + 1) % 5].Lit(0.5f));
                    mesh.Pane(-0.48f, 2.65f, 0.48f, 4.4f, 0.01f, accents[(next + 2) % 5].Lit(0.5f), accents[(next + 3) % 5].Lit(0.5f));
                    // The step comes after the colours are read, so word and colours move on
                    // together for the next side. After the last word the first follows.
                    string word = words[next++ % words.Length];
                    // Longer words get smaller letters to fit the pane: 24H gets 0.85 / 3, about
                    // 0.28, while GO would get 0.425 and is held at 0.4.
                    mesh.Lettering(word, 0, 3.3f, -0.02f, MathF.Min(0.4f, 0.85f / word.Length), Palette.Cream.Lit(), weight: 1.1f);
                }
            }
            draft.Solid(1.5f, 3, 1.5f);
            draft.Shine(new(0, 2.5f, -1.6f), accents[1], 1.4f, 7);
            draft.Shine(new(-1.6f, 2.5f, 0), accents[0], 1.4f, 7);
        }
    }

    /// <summary>A large buoy on land.</summary>
    public static void Buoy(Draft draft)
    {
        var (mesh, red) = (draft.mesh, Palette.Brick);
        using (mesh.At(-0.5f, 0, -0.5f, scale: 1.1f))
        {
            mesh.Cylinder(0, 0, 0, 0.9f, 0.5f, 1.15f, 10, red.Times(0.7f), red);
            mesh.Cylinder(0, 0, 0.5f, 1.15f, 0.8f, 0.9f, 10, Palette.Cream);
            for (int i = 0; i < 4; i++)
            {
                // Legs stand at 45, 135, 225 and 315 degrees and lean in from 0.75 to 0.25. At the
                // height of the middle ring they are about 0.5 from the axis, which is the ring's
                // radius.
                var foot = Headings.ToDirection(i * 90 + 45);
                mesh.Bar(foot * 0.75f + new Vector3(0, 0.8f, 0), foot * 0.25f + new Vector3(0, 2.8f, 0), 0.1f, red);
            }
            mesh.Cylinder(0, 0, 1.7f, 0.5f, 1.85f, 0.5f, 8, red, hasBottom: true);
            mesh.Cylinder(0, 0, 2.8f, 0.32f, 2.95f, 0.32f, 8, red, hasBottom: true);
            mesh.Cylinder(0, 0, 2.95f, 0.2f, 3.35f, 0.14f, 6, Palette.Lamp.Lit(1));
            draft.Solid(2, 2, 2);
            draft.Shine(new(0, 3.2f, -0.8f), Palette.Lamp, 1.5f, 8);
        }
    }

    /// <summary>The district's welcome sign in a flower bed.</summary>
    public static void Welcome(Draft draft)
    {
        // The sign is turned by 45 degrees to face the crossing diagonally, and the flower bed
        // turns with it.
        using (draft.mesh.At(-0.4f, 0, -0.4f, 45))
        {
            var (mesh, name) = (draft.mesh, draft.district.name);
            Greenery.Bed(draft, 3, 0.9f);
            foreach (int side in BodyBuilder.Sides)
                mesh.Box(side * 1.25f - 0.09f, 0.3f, -0.09f, side * 1.25f + 0.09f, 2.3f, 0.09f, draft.district.trim, bevel: 0.03f);
            // The board ends at 1.2 and the posts begin at 1.16, so it reaches into them without a
            // gap.
            mesh.Box(-1.2f, 1.15f, -0.06f, 1.2f, 2.15f, 0.06f, draft.district.accents[2], hasBottom: true);
            // The second pass is turned by 180 degrees, so the text reads correctly from behind
            // too.
            foreach (int heading in (ReadOnlySpan<int>)[0, 180])
            {
                using (mesh.At(0, 0, 0, heading))
                {
                    mesh.Lettering("WELCOME TO", 0, 1.82f, -0.07f, 0.17f, Palette.Cream);
                    // The size is chosen so that the name is at most about 2.1 m wide on a board
                    // of 2.4 m. A name ten times as wide as it is high gets 0.21, and short names
                    // stop at 0.34.
                    mesh.Lettering(name, 0, 1.35f, -0.07f, MathF.Min(0.34f, 2.1f * StrokeFont.Height / StrokeFont.Width(name)),
                        Palette.GoldLeaf, weight: 1.1f);
                }
            }
        }
    }
}
