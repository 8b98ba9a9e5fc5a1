/*
 * Draws vehicles around an origin on the ground, with the front at +z. Most start with Begin,
 * which marks the draft as a car and adds wheels, bumpers and lights, then draw a Hull and a Cabin
 * and add collision through Solid. Painted wraps the white parts that take the copy's colour; the
 * rest keeps its own. Saloon, Taxi and Overturned share Body, and Ambulance draws on top of Van,
 * while Wreck uses neither Begin nor Painted.
 */
namespace Grimsquad.Content.City;

/// <summary>Cars that face along z. Their white parts get the colour of each copy.</summary>
internal static class Cars
{
    private static readonly Color Rubber = Color.Hex("2B2740"), Window = Color.Mix(Palette.Glass, Palette.Ink, 0.25f),
        Rust = Color.Hex("6B4A4A"),
        Soot = Color.Hex("37303F");

    /// <summary>Heights in metres of solid hulls, and of what a pickup carries. Shots pass over both.</summary>
    private const float HullHeight = 0.9f, LowerThanGun = 1.1f;

    public static void Saloon(Draft car)
    {
        Body(car);
        // The cabin's ends repeat those in Body and must change with them, or shots would stop
        // beside the visible cabin.
        Solid(car, 4.5f, 1.5f, front: 1.03f, back: -1.53f);
        // 1.49 is the top of the roof that Cabin builds, and -0.3 its middle: (0.52 - 1.12) / 2.
        // Hatchback gets its -0.5 the same way.
        car.Roof(1.49f, -0.3f);
    }

    /// <summary>
    /// Draws without adding solids, so that Overturned can turn the body and add a solid of its
    /// own.
    /// </summary>
    private static void Body(Draft car)
    {
        var mesh = Begin(car, 2.2f);
        Painted(mesh, _ => Hull(mesh, 2.2f));
        Cabin(mesh, front: 1.03f, back: -1.53f, roofFront: 0.52f, roofBack: -1.12f);
    }

    /// <summary>A car with a long roof and luggage on it.</summary>
    public static void Estate(Draft car)
    {
        var mesh = Begin(car, 2.25f);
        // The height of 1.9 includes the luggage, whose highest piece reaches 1.85.
        Solid(car, 4.6f, 1.9f, front: 1.05f, back: -2.1f);
        Painted(mesh, _ => Hull(mesh, 2.25f));
        Cabin(mesh, front: 1.05f, back: -2.1f, roofFront: 0.5f, roofBack: -1.95f);
        foreach (int side in BodyBuilder.Sides)
            mesh.Bar(new(side * 0.55f, 1.56f, 0.3f), new(side * 0.55f, 1.56f, -1.8f), 0.05f, Palette.DarkMetal);
        mesh.Box(-0.5f, 1.52f, -1.6f, 0.1f, 1.85f, -0.8f, Palette.Wood, bevel: 0.05f);
        mesh.Box(0.12f, 1.52f, -1.5f, 0.5f, 1.75f, -0.5f, Palette.Sage.Times(0.8f), bevel: 0.05f);
        mesh.Box(-0.4f, 1.52f, -0.65f, 0.05f, 1.72f, 0, Palette.Mustard, bevel: 0.05f);
    }

    public static void Hatchback(Draft car)
    {
        var mesh = Begin(car, 1.85f);
        Solid(car, 3.8f, 1.55f, front: 0.95f, back: -1.7f);
        Painted(mesh, _ => Hull(mesh, 1.85f));
        Cabin(mesh, front: 0.95f, back: -1.7f, roofFront: 0.35f, roofBack: -1.35f);
        car.Roof(1.49f, -0.5f);
    }

    public static void Taxi(Draft car)
    {
        Body(car);
        Solid(car, 4.5f, 1.5f, front: 1.03f, back: -1.53f);
        car.mesh.Box(-0.34f, 1.49f, -0.45f, 0.34f, 1.7f, -0.2f, Palette.Lamp.Lit(), bevel: 0.03f);
        // Ten squares of 0.28 m run from z = -1.4 to 1.4 and alternate between two rows, 0.1
        // apart, which gives a chequered band. They stand 0.015 out from the hull's widest part,
        // 0.95.
        for (int i = 0; i < 10; i++)
        {
            foreach (int side in BodyBuilder.Sides)
                car.mesh.Box(side * 0.965f, 0.64f + i % 2 * 0.1f, -1.4f + i * 0.28f, side * 0.9f, 0.74f + i % 2 * 0.1f,
                    -1.12f + i * 0.28f, Palette.Ink);
        }
    }

    public static void Van(Draft car)
    {
        var mesh = Begin(car, 2.45f);
        Solid(car, 5, 2.1f, front: 1.3f, back: -2.4f);
        Painted(mesh, paint =>
        {
            Hull(mesh, 2.45f);
            // Each ring is a height, half a width, half a length and a middle along z. The lowest
            // spans -0.55 ± 1.85, so -2.4 to 1.3, the ends given to Solid.
            mesh.Body(paint, 0.1f, new(0.94f, 0.9f, 1.85f, -0.55f), new(1.95f, 0.84f, 1.7f, -0.6f), new(2.05f, 0.74f, 1.55f, -0.6f));
        });
        // The pane stands about 0.07 in front of the sloping body, so that it isn't hidden in it.
        Windscreen(mesh, 1.36f, 1.2f, 1.05f, 1.8f);
        foreach (int side in BodyBuilder.Sides)
        {
            mesh.Box(side * 0.9f, 1.2f, 0.2f, side * 0.85f, 1.75f, 0.95f, Window);
            mesh.Box(side * 0.92f, 0.9f, -2.2f, side * 0.88f, 1.05f, 1, Palette.Cream);
        }
        for (int i = 0; i < 4; i++)
            mesh.Box(-0.6f, 2.05f, -1.8f + i * 0.6f, 0.6f, 2.12f, -1.65f + i * 0.6f, Palette.DarkMetal);
    }

    public static void Ambulance(Draft car)
    {
        // Van also adds the wheels, the solids and the car mark, so none of them may be repeated
        // here.
        Van(car);
        var mesh = car.mesh;
        mesh.Box(-0.7f, 2.05f, 0.35f, 0.7f, 2.25f, 0.65f, Palette.Brick.Lit(0.6f), bevel: 0.04f);
        // The red stripe is larger than the van's cream one on every edge and so covers it.
        foreach (int side in BodyBuilder.Sides)
            mesh.Box(side * 0.93f, 0.88f, -2.25f, side * 0.88f, 1.1f, 1.05f, Palette.Brick);
        // Two bars, both centred on z = -1.2, form a cross. They start at 2.12, where the van's
        // roof bars end.
        mesh.Box(-0.12f, 2.12f, -1.7f, 0.12f, 2.14f, -0.7f, Palette.Brick);
        mesh.Box(-0.5f, 2.12f, -1.32f, 0.5f, 2.14f, -1.08f, Palette.Brick);
    }

    public static void Pickup(Draft car)
    {
        var mesh = Begin(car, 2.45f);
        // Behind the cab there is just the low hull to stop shots. The sides and the load
        // therefore end at LowerThanGun, or shots would pass through things that look solid.
        Solid(car, 5, 1.5f, front: 1.25f, back: -0.3f);
        Painted(mesh, paint =>
        {
            Hull(mesh, 2.45f);
            foreach (int side in BodyBuilder.Sides)
                mesh.Box(side * 0.92f, 0.9f, -2.35f, side * 0.8f, LowerThanGun, -0.35f, paint, bevel: 0.03f);
            mesh.Box(-0.9f, 0.9f, -2.4f, 0.9f, LowerThanGun, -2.28f, paint, bevel: 0.03f);
        });
        // The bed's floor lies 0.015 above the hull's top at 0.95, so that the paint doesn't show
        // through.
        mesh.Ground(-0.8f, -2.3f, 0.8f, -0.4f, 0.965f, Palette.DarkMetal);
        mesh.Box(-0.6f, 0.96f, -2.1f, 0.1f, LowerThanGun, -1.3f, Palette.Wood, bevel: 0.04f);
        mesh.Cylinder(0.42f, -0.9f, 0.96f, 0.28f, LowerThanGun, 0.28f, 8, Palette.Slate);
        Cabin(mesh, front: 1.25f, back: -0.3f, roofFront: 0.75f, roofBack: -0.2f);
    }

    /// <summary>A cab with a box behind it, 6 m long.</summary>
    public static void Truck(Draft car)
    {
        var mesh = Begin(car, 3);
        // A single tall box instead of the hull and cabin of Solid, as the truck is high along
        // nearly its whole length.
        car.Solid(2.1f, 2.9f, 6.1f);
        Painted(mesh, paint =>
        {
            mesh.Body(paint, 0.12f, new(0.45f, 0.98f, 0.85f, 2.1f), new(1.3f, 1, 0.88f, 2.1f), new(2.1f, 0.92f, 0.7f, 1.98f),
                new(2.2f, 0.8f, 0.6f, 1.95f));
            // The painted band stands 0.03 out from the cream box at the sides and 0.015 at the
            // back, so that it shows.
            mesh.Box(-1.03f, 1.5f, -2.935f, 1.03f, 1.9f, 1.02f, paint);
        });
        Windscreen(mesh, 2.97f, 2.72f, 1.35f, 2, 0.86f);
        mesh.Box(-0.95f, 0.55f, -2.9f, 0.95f, 0.75f, 1.2f, Palette.DarkMetal);
        mesh.Box(-1, 0.75f, -2.92f, 1, 2.85f, 1, Palette.Cream, bevel: 0.05f, foot: 0.85f);
        // With the origin at the rear face, six slats of 0.25 with gaps of 0.05 run from 0.85 up
        // to 2.6. Their 0.03 also clears the painted band.
        using (mesh.At(0, 0, -2.92f))
        {
            for (int i = 0; i < 6; i++)
                mesh.Slab(-0.85f, 0.85f + i * 0.3f, 0.85f, 1.1f + i * 0.3f, 0.03f, Palette.Metal);
        }
        foreach (int side in BodyBuilder.Sides)
            mesh.Box(side * 1.01f, 1.4f, 1.9f, side * 0.9f, 1.95f, 2.45f, Window);
    }

    /// <summary>A car on its side.</summary>
    public static void Overturned(Draft car)
    {
        // The turn comes first, about 96 degrees, then the move. The car's height now runs along
        // -x, so 0.75, half of 1.49, centres it again, and 0.95, half its width, lifts it onto its
        // side.
        using (car.mesh.At(Matrix4x4.CreateRotationZ(MathF.PI / 2 + 0.1f) * Matrix4x4.CreateTranslation(0.75f, 0.95f, 0)))
            Body(car);
        car.Solid(1.6f, 1.8f, 4.4f);
    }

    /// <summary>A burnt-out car on its rims.</summary>
    public static void Wreck(Draft car)
    {
        var (mesh, chance) = (car.mesh, car.chance);
        // Leans the wreck by about 3 and 2 degrees and sinks it by 0.12. The solid below is added
        // outside this scope.
        using (mesh.At(Matrix4x4.CreateRotationZ(0.05f) * Matrix4x4.CreateRotationX(0.03f) * Matrix4x4.CreateTranslation(0, -0.12f, 0)))
        {
            Wheels(mesh, 1.38f, Soot, 0.28f);
            mesh.Body(Rust, 0.16f, new(0.3f, 0.86f, 2.2f), new(0.62f, 0.95f, 2.23f), new(0.86f, 0.93f, 2.18f));
            // The burnt patches lie 0.015 above the body's top at 0.86, and the rust spots further
            // down at 0.88, above both.
            mesh.Ground(-0.75f, 1, 0.75f, 2, 0.875f, Soot);
            mesh.Ground(-0.8f, -1.5f, 0.8f, 0.9f, 0.875f, Palette.Ink);
            foreach (int side in BodyBuilder.Sides)
            {
                mesh.Bar(new(side * 0.81f, 0.84f, 1.03f), new(side * 0.67f, 1.38f, 0.52f), 0.08f, Soot);
                mesh.Bar(new(side * 0.81f, 0.84f, -1.53f), new(side * 0.67f, 1.33f, -1.12f), 0.09f, Soot);
                mesh.Box(side * 0.6f, 0.86f, -0.3f, side * 0.15f, 1.15f, -0.1f, Soot);
                mesh.Box(side * 0.6f, 0.86f, -1.3f, side * 0.15f, 1.1f, -1.1f, Soot);
            }
            mesh.Body(Rust.Times(0.85f), 0.08f, new(1.34f, 0.7f, 0.84f, -0.3f), new(1.4f, 0.6f, 0.7f, -0.3f));
            // The open bonnet
            mesh.Face([new(-0.8f, 0.9f, 1.05f), new(0.8f, 0.9f, 1.05f), new(0.75f, 1.6f, 1.6f), new(-0.75f, 1.6f, 1.6f)],
                Rust.Times(1.15f), new Vector3(0, 0, 3));
            // The same face again, 0.01 further forward and turned the other way, so that the
            // bonnet is rusty behind and sooty in front.
            mesh.Face([new(-0.8f, 0.9f, 1.06f), new(0.8f, 0.9f, 1.06f), new(0.75f, 1.6f, 1.61f), new(-0.75f, 1.6f, 1.61f)],
                Soot, new Vector3(0, 3, 0));
            for (int i = 0; i < 5; i++)
            {
                float x = chance.Range(-0.8f, 0.5f), z = chance.Range(-2.1f, 1.5f);
                mesh.Ground(x, z, x + chance.Range(0.2f, 0.5f), z + chance.Range(0.2f, 0.5f), 0.88f, Palette.Brick.Times(0.75f));
            }
        }
        car.Solid(1.9f, 1.45f, 4.4f);
    }

    /// <summary>Adds the solid hull, and the cabin, which stops shots.</summary>
    /// <param name="front">The cabin's front end along the car, as is its back.</param>
    private static void Solid(Draft car, float length, float height, float front, float back)
    {
        // A low box for the full length, then a taller one for the cabin. For a saloon the second
        // is 1.03 + 1.53 = 2.56 long, with its middle at z = -0.25.
        car.Solid(1.9f, HullHeight, length);
        car.Solid(1.9f, height, front - back, z: (front + back) / 2);
    }

    /// <summary>
    /// Takes half the car's length, the same number that Hull gets, so that lights and bumpers meet
    /// the body. For 2.2 the axles lie at ±1.364.
    /// </summary>
    private static MeshBuilder Begin(Draft car, float half)
    {
        var mesh = car.mesh;
        car.isCar = true;
        Wheels(mesh, half * 0.62f, Palette.Metal, 0.36f);
        foreach (int end in BodyBuilder.Sides)
            mesh.Box(-0.9f, 0.28f, end * (half + 0.1f), 0.9f, 0.52f, end * (half - 0.2f), Rubber, hasBottom: true);
        foreach (int side in BodyBuilder.Sides)
        {
            // The lights reach 0.04 beyond half, just past the hull, which bulges by 0.03 there.
            mesh.Box(side * 0.82f, 0.62f, half - 0.05f, side * 0.45f, 0.76f, half + 0.04f, Palette.Cream);
            mesh.Box(side * 0.84f, 0.64f, 0.05f - half, side * 0.5f, 0.76f, -half - 0.04f, Palette.Brick);
        }
        mesh.Box(-0.38f, 0.6f, half - 0.02f, 0.38f, 0.78f, half + 0.04f, Rubber);
        return mesh;
    }

    /// <summary>
    /// The wheel's centre is put at the height of its radius, so that it touches the ground at y =
    /// 0. The axle is a distance from the middle, used both ways.
    /// </summary>
    private static void Wheels(MeshBuilder mesh, float axle, Color hub, float radius)
    {
        foreach (int side in BodyBuilder.Sides)
        {
            foreach (int end in BodyBuilder.Sides)
            {
                // Rotated, so that the cylinder's top faces outwards.
                using (mesh.At(Matrix4x4.CreateRotationZ(-side * MathF.PI / 2)
                    * Matrix4x4.CreateTranslation(side * 0.8f, radius, end * axle)))
                {
                    mesh.Cylinder(0, 0, -0.14f, radius, 0.14f, radius, 9, Rubber);
                    // The hub starts where the tyre's outer face ends and stands 0.02 out from it.
                    mesh.Cylinder(0, 0, 0.14f, radius * 0.6f, 0.16f, radius * 0.5f, 6, hub);
                }
            }
        }
    }

    /// <summary>
    /// Sets the tint back to false, not to its former value, so calls must not be nested. Cabin
    /// calls this itself and must therefore stay outside other Painted blocks.
    /// </summary>
    private static void Painted(MeshBuilder mesh, Action<Color> model)
    {
        mesh.isTinted = true;
        model(Color.White);
        mesh.isTinted = false;
    }

    /// <summary>
    /// Four rings from the bottom up. For half = 2.2 their half lengths are 2.2, 2.23, 2.18 and
    /// 2.06, so the body bulges low and draws in at the top.
    /// </summary>
    private static void Hull(MeshBuilder mesh, float half) =>
        mesh.Body(Color.White, 0.16f, new(0.3f, 0.86f, half), new(0.62f, 0.95f, half + 0.03f), new(0.86f, 0.93f, half - 0.02f),
            new(0.95f, 0.84f, half - 0.14f));

    /// <summary>
    /// The upper edge is 0.08 narrower per side and lighter. The last point lies inside the car, so
    /// that the pane faces outwards.
    /// </summary>
    private static void Windscreen(MeshBuilder mesh, float z, float upperZ, float y, float upperY, float half = 0.78f) =>
        mesh.Face([new(-half, y, z), new(half, y, z), new(half - 0.08f, upperY, upperZ), new(0.08f - half, upperY, upperZ)],
            [Window, Window, Palette.Glass, Palette.Glass], new Vector3(0, y, 0));

    private static void Cabin(MeshBuilder mesh, float front, float back, float roofFront, float roofBack)
    {
        // Turns front and back ends into the middles and half lengths that Body's rings need. The
        // saloon's 1.03 and -1.53 give -0.25 and 1.28, its roof -0.3 and 0.82.
        float middle = (front + back) / 2, half = (front - back) / 2, roofMiddle = (roofFront + roofBack) / 2,
            roofHalf = (roofFront - roofBack) / 2;
        // The whole cabin is one block of glass. The painted roof and posts over it leave the
        // windows free.
        mesh.Body(Window, 0.08f, new(0.94f, 0.8f, half, middle), new(1.42f, 0.66f, roofHalf, roofMiddle));
        Painted(mesh, paint =>
        {
            // The roof starts 0.01 below the top of the glass and is 0.02 larger around it, so no
            // gap shows.
            mesh.Body(paint, 0.08f, new(1.41f, 0.68f, roofHalf + 0.02f, roofMiddle), new(1.49f, 0.6f, roofHalf - 0.08f, roofMiddle));
            foreach (int side in BodyBuilder.Sides)
            {
                mesh.Bar(new(side * 0.81f, 0.94f, front), new(side * 0.67f, 1.43f, roofFront), 0.09f, paint);
                mesh.Bar(new(side * 0.78f, 0.94f, middle), new(side * 0.68f, 1.43f, roofMiddle), 0.1f, paint);
                mesh.Bar(new(side * 0.81f, 0.94f, back), new(side * 0.67f, 1.43f, roofBack), 0.11f, paint);
            }
        });
    }
}
