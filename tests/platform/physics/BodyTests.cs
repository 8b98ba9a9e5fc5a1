/*
 * Tests how bodies fall, are pushed, rest, collide and follow their transforms. Most tests lay the
 * ground or switch gravity off, make boxes with the Loose helper, run frames and compare positions
 * with simple arithmetic. Objects can be moved through the transform or through the body, and the
 * tests demand that both agree. Tumble builds one fixed heap, which serves to check that runs
 * repeat exactly and that a settled world allocates nothing.
 */
namespace Grimsquad.Tests;

public sealed class BodyTests : WorldFixture
{
    [Fact]
    public void ALooseBodyFallsTumblesAndComesToRest()
    {
        Ground();
        // A crate whose position is at its foot, with a lid as a second collider.
        var crate = Loose("Crate", new(0, 3, 0), center: new(0, 0.5f, 0));
        crate.AddChild("Lid", lid =>
        {
            lid.transform.localPosition = new(0, 1.1f, 0);
            lid.Add<BoxCollider>(box => box.size = new(1, 0.2f, 1));
        });
        var body = crate.Get<Body>()!;
        RunSeconds(0.3f);
        // Free fall at about 9.8 for 0.3 seconds gives roughly 2.9.
        Assert.InRange(body.velocity.Y, -3.2f, -2.5f);
        RunSeconds(4);
        // The box is centred half a unit above the position, so the position itself comes to rest
        // at ground height.
        Assert.Equal(0, crate.transform.position.Y, 0.03f);
        Assert.True(crate.transform.up.Y > 0.99f);
        Assert.Equal(0, body.velocity.Length(), 0.05f);
        Assert.True(Physics.Raycast(new(0, 5, 0), -Vector3.UnitY, out var hit));
        // The lid's middle is at 1.1 and it is 0.2 thick, so its top is at 1.2. The child's
        // collider has to fall and settle with the body.
        Assert.Equal(1.2f, hit.point.Y, 0.05f);

        body.AddImpulse(new(0, 0, 3)); // also wakes it
        RunSeconds(0.2f);
        Assert.True(crate.transform.position.Z > 0.2f);
        crate.transform.position = new(5, 2, 0); // the game may put it elsewhere
        // Gives the physics time to take over the new place; if it wrote its own back, x would
        // return to 0.
        RunFrames(2);
        Assert.Equal(5, crate.transform.position.X, 0.05f);
        RunSeconds(2);
        Assert.Equal(0, crate.transform.position.Y, 0.03f);
    }

    [Fact]
    public void ForcesCountAgainstTheMassAndVelocitiesDoNot()
    {
        // Without gravity, the only velocities are those the test gives.
        Physics.gravity = Vector3.Zero;
        var light = Loose("Light", new(0, 0, 0)).Get<Body>()!;
        var heavy = Loose("Heavy", new(5, 0, 0)).Get<Body>()!;
        heavy.mass = 10;
        foreach (var body in new[] { light, heavy })
        {
            // The impulse of 10 is divided by the mass, giving 10 and 1. The velocity change is
            // not, so both get 1 upwards. Both show at once, before any frame.
            body.AddImpulse(new(0, 0, 10));
            body.AddForce(new(0, 1, 0), ForceMode.VelocityChange);
        }
        Assert.Equal(new(0, 1, 10), light.velocity);
        Assert.Equal(new(0, 1, 1), heavy.velocity);
        light.velocity = heavy.velocity = Vector3.Zero;
        for (int i = 0; i < 50; i++)
        {
            // A force lasts for one step and is given anew each frame: 20 / 10 = 2 per second,
            // over 50 * 0.02 = 1 second.
            heavy.AddForce(new(20, 0, 0));
            World.Frame(0.02f);
        }
        Assert.Equal(2, heavy.velocity.X, 0.1f);
        Assert.Equal(0, light.velocity.Length(), 0.01f);
    }

    [Fact]
    public void AWalkerWhoCannotRiseGlidesOverTheGroundAndStopsAtWalls()
    {
        Ground();
        var walker = new SceneObject("Walker", walker =>
        {
            walker.transform.position = new(0, 0.95f, 0); // his feet are a little in the ground
            walker.Add<CapsuleCollider>();
            walker.Add<Body>(body => body.freezes = Freeze.PositionY | Freeze.Rotation);
        });
        // Lies slightly tilted across his path and off to one side, so a contact that was resolved
        // in the usual way would lift him or push him sideways.
        new SceneObject("Flat stone", stone =>
        {
            stone.transform.position = new(1, 0, 0.3f);
            stone.transform.rotation = Headings.ToRotation(3, 20, 4);
            stone.Add<BoxCollider>(box => box.size = new(1, 0.02f, 1));
        });
        new SceneObject("Wall", wall =>
        {
            wall.transform.position = new(5, 1, 0);
            wall.Add<BoxCollider>(box => box.size = new(1, 2, 5));
        });
        for (int i = 0; i < 120; i++)
        {
            // Set each frame, as a game would steer him, because the wall takes the speed away.
            walker.Get<Body>()!.velocity = new(3, 0, 0);
            World.Frame(0.02f);
            // Compared without tolerance: a frozen axis may not drift at all, although his feet
            // are in the ground.
            Assert.Equal(0.95f, walker.transform.position.Y);
            // Each frame adds 3 * 0.02 = 0.06, until the wall's face at 4.5 less his radius of 0.5
            // stops him at 4, from the 67th frame on.
            Assert.Equal(Math.Min((i + 1) * 0.06f, 4), walker.transform.position.X, 0.1f);
        }
        Assert.Equal(0, walker.transform.position.Z, 0.05f);
        Assert.Equal(Quaternion.Identity, walker.transform.rotation);
    }

    /// <summary>
    /// The three ways must give the same push: moving the transform of a kinematic body, giving
    /// that body a velocity, or moving a bare collider that has no body.
    /// </summary>
    [Theory]
    [InlineData("transform")]
    [InlineData("velocity")]
    [InlineData("no body")]
    public void KinematicBodiesPushLooseOnesAside(string way)
    {
        Ground();
        var crate = Loose("Crate", new(0, 0.5f, 2));
        var pusher = new SceneObject("Pusher", pusher =>
        {
            pusher.transform.position = new(0, 1, 0);
            pusher.Add<CapsuleCollider>();
            if (way != "no body")
                pusher.Add<Body>(body => body.isKinematic = true);
        });
        var body = pusher.Get<Body>();
        RunFrames(2);
        for (int i = 0; i < 50; i++)
        {
            var step = new Vector3(0, 0, 0.08f);
            // 0.08 in 0.02 seconds is a velocity of 4, the same movement as the direct step below.
            if (way == "velocity")
                body!.velocity = step / 0.02f;
            else
                pusher.transform.position += step;
            World.Frame(0.02f);
        }
        Assert.Equal(4, pusher.transform.position.Z, 0.02f);
        // Gravity does not pull a pusher down, and the crate does not push it back.
        Assert.Equal(1, pusher.transform.position.Y, 0.001f);
        // The pusher's front ends at 4 + 0.5, so the crate's middle must be beyond that.
        Assert.True(crate.transform.position.Z > 4.5f, $"The crate is at {crate.transform.position}.");
    }

    [Fact]
    public void ABodyFromAPoolStartsAtRest()
    {
        var limb = Loose("Limb", new(0, 50, 0));
        var body = limb.Get<Body>()!;
        body.AddImpulse(new(30, 0, 0));
        RunSeconds(0.5f);
        // Deactivating and activating again is how a pool reuses an object. The speed of the last
        // use must be gone, or the limb would fly on sideways.
        limb.SetActive(false);
        limb.transform.position = new(0, 50, 0);
        limb.SetActive(true);
        Assert.Equal(Vector3.Zero, body.velocity);
        Assert.Equal(Vector3.Zero, body.angularVelocity);
        RunSeconds(0.5f);
        Assert.Equal(0, limb.transform.position.X, 0.001f);

        limb.SetActive(false);
        // A velocity given while the object is inactive is kept, however, and carries it 4 * 0.5 =
        // 2 along.
        body.velocity = new(4, 0, 0); // set for the next flight
        limb.SetActive(true);
        RunSeconds(0.5f);
        Assert.Equal(2, limb.transform.position.X, 0.2f);
        // Turning kinematic in flight drops the remaining speed, and gravity no longer acts.
        body.isKinematic = true;
        var place = limb.transform.position;
        RunSeconds(0.5f);
        Assert.Equal(place, limb.transform.position);
    }

    [Fact]
    public void ABodyCanPassABodyItTouchesButNoWall()
    {
        Physics.gravity = Vector3.Zero;
        var walker = Loose("Walker", default).Get<Body>()!;
        walker.freezes = Freeze.PositionY | Freeze.Rotation;
        new SceneObject("Stranger", stranger =>
        {
            (stranger.transform.position, stranger.layer) = (new(1.5f, 0, 0), 14);
            stranger.Add<BoxCollider>();
        }).Add<Body>(body => body.isKinematic = true);
        new SceneObject("Wall", static wall => wall.transform.position = new(5, 0, 0)).Add<BoxCollider>();
        // The stranger begins at x = 1, so the walker's half width stops him at 0.5.
        Assert.Equal(0.5f, Push(), 0.05f);
        // A mask with one bit for each layer. It is set while the two already touch, so an
        // existing contact must give way too. The wall's layer is not in it: 4.5 - 0.5 = 4.
        walker.passes = 1 << 14;
        Assert.Equal(4, Push(), 0.05f);

        // Renews the velocity before each frame, since a contact uses it up, and returns how far
        // the walker got. The second call goes on from where the first ended.
        float Push()
        {
            for (int i = 0; i < 120; i++)
            {
                walker.velocity = new(4, 0, 0);
                RunFrames(1);
            }
            return walker.position.X;
        }
    }

    /// <summary>A resting body falls asleep. It must not miss a push in the same step.</summary>
    [Fact]
    public void AnIdleBodyMovesWhenItIsPushed()
    {
        Physics.gravity = Vector3.Zero;
        var bodies = Enumerable.Range(0, 100).Select(i => Loose("Walker", new(3 * i, 0, 0)).Get<Body>()!).ToList();
        for (int step = 0; step < 150; step++)
        {
            for (int i = 0; i < bodies.Count; i++)
                bodies[i].velocity = step < i ? Vector3.Zero : new(0, 0, 4);
            // One frame for each physics step, so no push is given between steps.
            RunFrames(1, Time.physicsStep);
        }
        Assert.All(bodies, body => Assert.True(body.transform.position.Z > 3));
    }

    [Fact]
    public void ASmoothBodyMovesEvenlyWhileItIsTurned()
    {
        Physics.gravity = Vector3.Zero;
        var runner = Loose("Runner", Vector3.Zero);
        var body = runner.Get<Body>()!;
        body.isSmooth = true;
        body.velocity = new(6, 0, 0);
        // Some frames to get going before the even movement is measured.
        RunFrames(10, 0.007f);
        for (int i = 0; i < 100; i++)
        {
            float before = runner.transform.position.X;
            // Turning the transform must not disturb the smoothing or be overwritten by the body.
            runner.transform.Turn(5);
            World.Frame(0.007f);
            // The frames are shorter than a physics step, yet each must show its own share: 6 *
            // 0.007 = 0.042.
            Assert.Equal(0.042f, runner.transform.position.X - before, 0.002f);
            // The shown place trails the body by at most one step, 6 * 0.02 = 0.12.
            Assert.InRange(body.position.X - runner.transform.position.X, 0, 0.121f);
        }
        Assert.Equal(140, runner.transform.heading, 0.01f); // 100 turns of 5 degrees
    }

    [Fact]
    public void ABodyMovesItsPartsUntilTheyAreDetached()
    {
        Ground();
        var figure = new SceneObject("Figure", figure =>
        {
            figure.transform.position = new(0, 1, 0);
            figure.Add<Body>(body => body.isKinematic = true);
            figure.AddChild("Hat", hat =>
            {
                hat.transform.localPosition = new(0, 1, 0);
                hat.Add<BoxCollider>();
            });
        });
        var hat = figure.transform.Find("Hat")!;
        RunSeconds(0.5f);
        Assert.Equal(2, hat.position.Y, 4);
        // A collider without a body of its own belongs to the one on its parent.
        Assert.Same(figure.Get<Body>(), hat.sceneObject.Get<Collider>()!.body);

        // Detached first and given a body after that, so the hat becomes a loose thing that falls,
        // while the figure stays where it is.
        hat.SetParent(null);
        hat.sceneObject.Add<Body>();
        RunSeconds(3);
        Assert.Equal(0.5f, hat.position.Y, 0.03f);
        Assert.Equal(1, figure.transform.position.Y);
    }

    [Fact]
    public void ConnectedBodiesPullEachOther()
    {
        Ground();
        var torso = Loose("Torso", new(0, 3, 0));
        torso.transform.rotation = Headings.ToRotation(20, 0, 30);
        // Has a body of its own below another body, which connects the two instead of merging
        // their colliders.
        var arm = torso.AddChild("Arm", arm =>
        {
            arm.transform.localPosition = new(1.5f, 0, 0);
            arm.Add<SphereCollider>();
            arm.Add<Body>();
        });
        RunSeconds(0.2f);
        torso.Get<Body>()!.AddImpulse(new(0, 0, 4));
        RunSeconds(4);
        Assert.Equal(0.5f, torso.transform.position.Y, 0.03f);
        Assert.Equal(0.5f, arm.transform.position.Y, 0.03f);
        // Only the torso was pushed, so the arm must trail behind it. Both still have to come to
        // rest on the ground.
        Assert.True(torso.transform.position.Z > arm.transform.position.Z + 0.5f);
    }

    [Fact]
    public void AColliderCanGrowFromScaleZero()
    {
        Ground();
        var crate = Loose("Crate", new(0, 2, 0));
        // The collider starts without any size and must follow the scale as it grows, up to
        // exactly 1 in the last round.
        crate.transform.localScale = Vector3.Zero;
        for (int i = 1; i <= 30; i++)
        {
            RunFrames(1);
            crate.transform.localScale = new(i / 30f);
        }
        RunSeconds(3);
        Assert.Equal(0.5f, crate.transform.position.Y, 0.03f);
    }

    [Fact]
    public void AnInvalidVelocityAffectsNoOtherBody()
    {
        Ground();
        var faulty = Loose("Faulty", new(3, 2, 0));
        var sound = Loose("Sound", new(0, 2, 0));
        RunFrames(2);
        // Normalizing a zero vector gives NaN, which the setter refuses.
        Assert.Throws<ArgumentException>(() => faulty.Get<Body>()!.velocity = Vector3.Normalize(Vector3.Zero));
        // Set through the transform, the bad value is not refused at once but reported once by
        // name, and the other body must fall as usual.
        faulty.transform.position = new(float.NaN);
        RunSeconds(2);
        Assert.Equal(0.5f, sound.transform.position.Y, 0.03f);
        Assert.Contains("Faulty is nowhere", Assert.Single(errors));
        errors.Clear();
    }

    [Fact]
    public void AThrownThingDoesNotPassThroughAWall()
    {
        new SceneObject("Wall", wall => wall.Add<BoxCollider>(box => box.size = new(10, 10, 0.1f)));
        var ball = new SceneObject("Ball", ball =>
        {
            ball.transform.position = new(0, 0, -5);
            ball.Add<SphereCollider>(sphere => sphere.radius = 0.1f);
            // At 60 the ball covers 1.2 in a step of 0.02, twelve times the wall's thickness, so
            // checking only the end of each step would miss the wall.
            ball.Add<Body>(body => body.velocity = new(0, 0, 60));
        });
        RunSeconds(0.5f);
        Assert.True(ball.transform.position.Z < 0, $"The ball is at {ball.transform.position}.");
    }

    [Fact]
    public void ThingsOfTwoLayersCanPassThroughEachOther()
    {
        Ground();
        var ghost = Loose("Ghost", new(0, 1, 0));
        ghost.layer = 20;
        Physics.SetTouching(0, 20, false);
        RunSeconds(1);
        // Switched back before the assertion, so that a failure does not leave the layers apart.
        Physics.SetTouching(0, 20, true);
        Assert.True(ghost.transform.position.Y < -2);
    }

    [Fact]
    public void TheSameStartGivesTheSameEnd()
    {
        var first = Tumble();
        World.Reset();
        // Other objects and a second of time come in between: what ran before a reset must leave
        // no trace in the result, which is compared exactly.
        Loose("Something else before", new(0, 5, 0));
        RunSeconds(1);
        World.Reset();
        Assert.Equal(first, Tumble());
    }

    [Fact]
    public void AQuietStepAllocatesNothing()
    {
        Tumble();
        var walker = new SceneObject("Walker", walker => walker.Add<CapsuleCollider>());
        // A trigger, so it takes part in the step without stopping the walker or the heap.
        new SceneObject("Zone", zone => zone.Add<BoxCollider>(box => (box.isTrigger, box.size) = (true, new(5, 5, 5))));
        void Run()
        {
            for (int i = 0; i < 200; i++)
            {
                walker.transform.position = new(MathF.Sin(i * 0.05f) * 3, 1, 0);
                Physics.CheckSphere(walker.transform.position, 2);
                Physics.Raycast(walker.transform.position, Vector3.UnitX, out _);
                Physics.SphereCast(walker.transform.position, 0.3f, Vector3.UnitX, out _);
                World.Frame(0.02f);
            }
        }
        // The first run may still allocate while lists grow and code is compiled; only the second
        // is measured.
        Run();
        Assert.Equal(0, Garbage.Of(Run));
    }

    /// <summary>Drops a heap of crates and balls and returns their final positions.</summary>
    private static List<Vector3> Tumble()
    {
        Ground();
        List<SceneObject> heap = [];
        for (int i = 0; i < 40; i++)
        {
            heap.Add(new SceneObject("Piece", piece =>
            {
                // Depends on the index alone, so every heap starts alike. Neighbours are nearer
                // than their size and begin overlapping, which makes the solver push them apart.
                piece.transform.position = new(i % 3 * 0.4f, 1 + i * 0.6f, i % 2 * 0.3f);
                if (i % 2 == 0)
                    piece.Add<BoxCollider>();
                else
                    piece.Add<SphereCollider>();
                piece.Add<Body>();
            }));
        }
        RunSeconds(5);
        return heap.ConvertAll(piece => piece.transform.position);
    }

    /// <summary>
    /// The offset puts the top face at y = 0, the height from which the tests count.
    /// </summary>
    private static void Ground() => new SceneObject("Ground", ground => ground.Add<BoxCollider>(box =>
    {
        box.size = new(100, 1, 100);
        box.center = new(0, -0.5f, 0);
    }));

    /// <summary>
    /// Everything is set in the building callback, before the components wake. By default the
    /// position is the middle of the box, so at rest it is 0.5 above the ground.
    /// </summary>
    private static SceneObject Loose(string name, Vector3 position, Vector3 center = default) => new(name, loose =>
    {
        loose.transform.position = position;
        loose.Add<BoxCollider>(box => box.center = center);
        loose.Add<Body>();
    });
}
