namespace Grimsquad.Content.City;

/// <summary>Trams and rails, along z.</summary>
internal static class Trams
{
    /// <summary>A tram 11 m long, with open doors and a raised pole.</summary>
    public static void Tram(Draft draft)
    {
        const float Half = 1.2f, End = 5.4f;
        var mesh = draft.mesh;
        var (red, cream) = (Palette.Brick, Palette.Cream);
        mesh.Box(-1, 0.15f, -4.2f, 1, 0.55f, 4.2f, Palette.DarkMetal);
        Floor(draft.foundation, Half, End);
        mesh.Box(-Half, 0.5f, -End, Half, 1.35f, End, red, chamfer: 0.35f, foot: 0.75f, hasBottom: true);
        mesh.Box(-Half - 0.04f, 1.35f, -End - 0.04f, Half + 0.04f, 1.5f, End + 0.04f, cream, chamfer: 0.35f);
        mesh.Box(-Half + 0.05f, 1.5f, -End + 0.1f, Half - 0.05f, 2.5f, End - 0.1f, cream, chamfer: 0.35f);
        mesh.Box(-Half - 0.08f, 2.5f, -End - 0.1f, Half + 0.08f, 2.72f,
            End + 0.1f, red.Times(0.85f), bevel: 0.1f, chamfer: 0.4f, hasBottom: true);
        mesh.Box(-0.75f, 2.72f, -3.8f, 0.75f, 2.95f, 3.8f, cream.Times(0.85f), bevel: 0.1f);
        for (int heading = 0; heading < 360; heading += 90)
        {
            bool isLong = heading % 180 == 90;
            float far = isLong ? Half - 0.05f : End - 0.1f, wide = isLong ? 9.6f : 1.5f;
            int count = isLong ? 7 : 1;
            using (mesh.At(Matrix4x4.CreateTranslation(0, 0, -far) * Matrix4x4.CreateFromQuaternion(Headings.ToRotation(heading))))
            {
                for (int i = 0; i < count; i++)
                {
                    float x0 = -wide / 2 + i * wide / count + 0.1f, x1 = x0 + wide / count - 0.2f;
                    bool isDoor = isLong && i is 1 or 5;
                    var glass = isDoor ? Palette.Ink : i % 3 == 2 ? Palette.Glass : Palette.Lamp.Lit();
                    mesh.Pane(x0, isDoor ? 0.6f : 1.6f, x1, 2.42f, isDoor ? 0.1f : 0.03f, glass, glass.Times(0.82f));
                }
                if (isLong)
                    continue;
                mesh.Slab(-0.5f, 2.75f, 0.5f, 3.15f, 0.1f, Palette.Ink, from: -0.1f);
                mesh.Lettering("9 LOOP", 0, 2.85f, -0.12f, 0.2f, Palette.Lamp.Lit(1));
                mesh.Slab(-0.2f, 0.85f, 0.2f, 1.15f, 0.16f, Palette.Lamp.Lit(1));
            }
        }
        mesh.Bar(new(0, 2.95f, 1), new(0, 4.3f, -1.6f), 0.08f, Palette.DarkMetal);
        mesh.Bar(new(-0.6f, 4.3f, -1.6f), new(0.6f, 4.3f, -1.6f), 0.07f, Palette.DarkMetal);
        draft.Solid(2.4f, 2.7f, 10.8f);
        foreach (int side in BodyBuilder.Sides)
            draft.Shine(new(side * 2.2f, 1.6f, 0), Palette.Lamp, 1.2f, 7);
    }

    /// <summary>The part of a tram that stays while the rest makes way: its floor with the seats, and the foot of its walls.</summary>
    private static void Floor(MeshBuilder mesh, float half, float end)
    {
        const float Wall = 0.12f;
        mesh.Box(-half, 0.1f, -end, half, 0.25f, end, Palette.Wood.Times(0.8f), chamfer: 0.35f);
        foreach (int side in BodyBuilder.Sides)
        {
            float x = side * (half - Wall / 2), z = side * (end - Wall / 2);
            Cover.AddWall(mesh, x - Wall / 2, 0.35f - end, x + Wall / 2, end - 0.35f, Palette.Brick);
            Cover.AddWall(mesh, 0.35f - half, z - Wall / 2, half - 0.35f, z + Wall / 2, Palette.Brick);
            for (int i = -3; i <= 3; i++)
            {
                float seat = x - side * 0.55f, row = i * 1.25f;
                mesh.Box(seat - 0.3f, 0.25f, row - 0.25f, seat + 0.3f, 0.5f, row + 0.25f, Palette.Cream);
            }
        }
    }

    /// <summary>Width of a rail, and of the groove beside it. Narrower ones would break into dots on the screen.</summary>
    private const float Groove = 0.08f;

    /// <summary>Radius in metres of the circular track at the end of the line.</summary>
    private const float LoopRadius = 9;

    /// <summary>Height of track on a pavement above that on a street.</summary>
    private const float PavementLift = 0.027f;

    /// <summary>The same for the track that runs from the street onto the loop: above the pavement, but below the loop.</summary>
    private const float EntryLift = 0.016f;

    private static readonly Color Steel = Color.Mix(Palette.LightGlass, Palette.Ink, 0.3f);

    /// <summary>10 m of track, level with the street.</summary>
    public static void Rail(Draft draft) => Track(draft, 0, [new(0, -5), new(0, 5)]);

    /// <summary>The circular track at the end of the line.</summary>
    public static void Loop(Draft draft) =>
        Track(draft, PavementLift, [.. Enumerable.Range(0, 49).Select(static i => OnCircle(i % 48 * 7.5f, LoopRadius))]);

    /// <summary>
    /// The track that leads to the loop. It comes from the left, turns ahead, and ends on the circle. The piece stands on the loop's
    /// middle.
    /// </summary>
    public static void LoopEntry(Draft draft)
    {
        const float Turn = 5;
        var corner = new Vector2(-2.5f, -22.5f);
        var line = new List<Vector2>();
        for (int heading = 180; heading >= 90; heading -= 15)
            line.Add(corner + new Vector2(-Turn, Turn) + OnCircle(heading, Turn));
        // A smooth curve onto the circle
        Vector2 from = new(corner.X, -12), to = OnCircle(235, LoopRadius);
        Vector2 afterStart = from + new Vector2(0, 3), beforeEnd = to - OnCircle(325, 3);
        for (int i = 0; i <= 8; i++)
        {
            float share = i / 8f, left = 1 - share;
            line.Add(left * left * (left * from + 3 * share * afterStart) + share * share * (3 * left * beforeEnd + share * to));
        }
        Track(draft, EntryLift, [.. line]);
    }

    private static Vector2 OnCircle(float heading, float radius)
    {
        var way = Headings.ToDirection(heading) * radius;
        return new Vector2(way.X, way.Z);
    }

    /// <summary>Adds two rails in their bed along a line.</summary>
    private static void Track(Draft draft, float lift, Vector2[] line)
    {
        Strip(-1.15f, 1.15f, 0.021f, Color.Mix(draft.district.road, draft.district.pavementShade, 0.35f));
        foreach (int side in BodyBuilder.Sides)
        {
            Strip(side * 0.72f - Groove, side * 0.72f + Groove / 2, 0.03f, Palette.Ink);
            Strip(side * 0.72f, side * 0.72f + Groove, 0.045f, Steel);
        }

        void Strip(float left, float right, float height, Color color)
        {
            for (int i = 1; i < line.Length; i++)
                draft.mesh.Face([At(i - 1, left), At(i - 1, right), At(i, right), At(i, left)], color,
                    new Vector3(line[i].X, -9, line[i].Y));

            Vector3 At(int point, float aside)
            {
                bool isClosed = line[0] == line[^1];
                var before = point > 0 ? line[point - 1] : isClosed ? line[^2] : line[0];
                var after = point < line.Length - 1 ? line[point + 1] : isClosed ? line[1] : line[^1];
                var way = Vector2.Normalize(after - before);
                return new Vector3(line[point].X + way.Y * aside, lift + height, line[point].Y - way.X * aside);
            }
        }
    }

    /// <summary>A shelter with a bench and the name of the stop.</summary>
    public static void Stop(Draft draft)
    {
        var (mesh, iron) = (draft.mesh, draft.district.iron);
        foreach (int side in BodyBuilder.Sides)
            mesh.Box(side * 1.5f - 0.06f, 0, 0.3f, side * 1.5f + 0.06f, 2.4f, 0.42f, iron);
        mesh.Box(-1.7f, 2.4f, -0.7f, 1.7f, 2.52f, 0.7f, Palette.Brick, bevel: 0.05f, hasBottom: true);
        mesh.Box(-1.4f, 0.7f, 0.34f, 1.4f, 2.1f, 0.38f, Palette.Glass.Times(0.8f));
        mesh.Box(-1.2f, 0.42f, -0.1f, 1.2f, 0.5f, 0.3f, Palette.Wood, hasBottom: true);
        mesh.Box(-0.8f, 2.52f, -0.72f, 0.8f, 2.85f, -0.6f, Palette.Ink);
        mesh.Lettering("9  TRAM", 0, 2.6f, -0.73f, 0.18f, Palette.Lamp.Lit(1));
        draft.Solid(3.2f, 2.4f, 0.5f, z: 0.3f);
        draft.Shine(new(0, 2.2f, 0), Palette.Lamp, 1, 5);
    }
}
