/*
 * Drives the player with keys and pointer and checks where he gets to. The camera looks along 45
 * degrees, so D leads towards 135, W towards 45, and W with A straight along +Z, which the
 * obstacle tests use. Obstacles exist in two ways: as blocks baked into Navigation and as
 * colliders in the scene. Most tests give both, while one leaves its box out of the baking on
 * purpose.
 */
using Grimsquad.Combat;

namespace Grimsquad.Tests.Combat;

/// <summary>Tests how the player walks.</summary>
public sealed class MovementTests : PlayerFixture
{
    [Fact]
    public void MovementKeysFollowTheDirectionsOfTheScreen()
    {
        Enter();
        Input.Set(Key.D, true);
        RunSeconds(1);
        var way = level.player!.transform.position;
        Assert.Equal(4.5f, way.Length(), 0.2f);
        Assert.Equal(135, Headings.Of(way), 1f); // the camera looks along 45
    }

    [Fact]
    public void APlayerWhoFiresRunsSlower()
    {
        Enter();
        Input.Set(Key.D, true);
        // Half a second passes before each measurement, so that getting up to speed does not lower
        // the result.
        RunSeconds(0.5f);
        float usual = RunForASecond();
        Input.Set(PointerButton.Left, true);
        RunSeconds(0.5f);
        Assert.Equal(level.player!.Get<TapToMove>()!.shootingMovementModifier, RunForASecond() / usual, 0.03f);

        float RunForASecond()
        {
            var start = level.player!.transform.position;
            RunSeconds(1);
            return Vector3.Distance(start, level.player.transform.position);
        }
    }

    [Fact]
    public void TheCameraShiftsTowardsTheAimWhileThePlayerRunsAndShoots()
    {
        Enter();
        RunSeconds(2);
        Input.MovePointer(new(20, Screen.height / 2f));
        Input.Set(PointerButton.Left, true);
        Input.Set(Key.D, true);
        RunSeconds(3);
        // The pointer is at the left edge, so a camera that shifts that way leaves the player
        // right of the middle, at more than half the width.
        Assert.InRange(Camera.main!.WorldToScreen(level.player!.transform.position).X / Screen.width, 0.56f, 0.7f);
    }

    /// <param name="wing">Length in metres of a wing at the obstacle's right end, which reaches towards the player.</param>
    [Theory]
    [InlineData(true, 0, 0.2f, 0.8f)]
    [InlineData(true, 0.2f, 1.6f, 0.8f)]
    [InlineData(true, -0.5f, 1.6f, 0.8f)]
    [InlineData(true, 0, 1.8f, 0.4f, 1.4f)]
    [InlineData(true, -0.45f, 1.6f, 0.6f, 1.2f)]
    [InlineData(true, 0.3f, 4.6f, 1.9f)] // a car
    [InlineData(false, 0, 8, 0.8f)]
    [InlineData(false, 0, 5, 12)]
    public void ThePlayerWalksAroundSmallObstacles(bool passes, float x, float width, float depth, float wing = 0)
    {
        Enter();
        Block[] blocks =
        [
            new(new Vector3(0, -0.5f, 0), new Vector3(100, 1, 100)),
            new(new Vector3(x, 0.4f, 2 + depth / 2), new Vector3(width, 0.8f, depth)),
            new(new Vector3(x + width / 2, 0.4f, 2.1f - wing / 2), new Vector3(0.2f, 0.8f, 0.1f + wing)),
        ];
        // The ground is skipped here and serves the baking alone.
        foreach (var block in blocks[1..])
            new SceneObject("Bags", bags => bags.transform.position = block.center).Add<BoxCollider>(box => box.size = block.size);
        Navigation.Bake(blocks);
        Input.Set(Key.W, true);
        Input.Set(Key.A, true);
        RunSeconds(2);
        var place = level.player!.transform.position;
        // The deepest obstacle to be passed ends at z = 3.9, so beyond 4 he has got round it.
        // Where he may not pass, he must also stay on his line instead of sliding sideways.
        Assert.True(passes == place.Z > 4, $"He came to {place}.");
        if (!passes)
            Assert.Equal(0, place.X, 0.1f);
    }

    /// <param name="angle">From the car's side to the way that the player wants to run, in degrees.</param>
    [Theory]
    [InlineData(20)]
    [InlineData(45)]
    [InlineData(70)]
    public void ThePlayerKeepsHisPaceAlongACar(int angle)
    {
        Enter();
        // W leads along 45, so this heading puts exactly the given angle between the car's side
        // and his way.
        var car = new Block(new Vector3(0, 0.75f, 0), new Vector3(2, 1.5f, 4.5f), 45 - angle);
        Navigation.Bake([new(new Vector3(0, -0.5f, 0), new Vector3(100, 1, 100)), car]);
        new SceneObject("Car", body => (body.transform.position, body.transform.heading) = (car.center, car.heading))
            .Add<BoxCollider>(box => box.size = car.size);
        var player = level.player!;
        Vector3 along = Headings.ToDirection(car.heading), outwards = Headings.ToDirection(car.heading - 90);
        // He starts 0.4 from the car's side and near its rear; at about 4.5 per second he is still
        // beside it when the measurement ends.
        player.transform.position = outwards * 1.4f - along * 1.5f;
        Input.Set(Key.W, true);
        RunSeconds(0.2f);
        var start = player.transform.position;
        RunSeconds(0.5f);
        // Counts just the part of the way along the car. At 70 degrees, plain sliding would keep
        // about a third of his speed, but the full speed is expected.
        float pace = Vector3.Dot(player.transform.position - start, along) / 0.5f;
        Assert.Equal(player.Get<ThirdPersonCharacter>()!.MovementSpeed, pace, 0.25f);
    }

    /// <param name="x">Metres from the player's line to the middle of the box.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(0.3f)]
    [InlineData(-0.6f)]
    public void ThePlayerWalksAroundABoxThatCameAfterTheWalkableGround(float x)
    {
        Enter();
        // Baked before the box exists, so the walkable ground leads straight through it and the
        // collider alone is in the way.
        Navigation.Bake([new(new Vector3(0, -0.5f, 0), new Vector3(100, 1, 100))]);
        new SceneObject("Box", box => box.transform.position = new Vector3(x, 0.45f, 2))
            .Add<BoxCollider>(static box => box.size = new Vector3(1.6f, 0.9f, 1.2f));
        Input.Set(Key.W, true);
        Input.Set(Key.A, true);
        RunSeconds(1.5f);
        Assert.InRange(level.player!.transform.position.Z, 4, 7);
    }

    /// <summary>The player stands in a corner of three houses, and a giant leaps into it.</summary>
    [Fact]
    public void AGiantCannotPressThePlayerIntoAWall()
    {
        Enter();
        // The houses fill three quarters around the origin and leave free the one with positive X
        // and negative Z.
        foreach (var (x, z) in new[] { (-2.5f, 2.5f), (2.5f, 2.5f), (-2.5f, -2.5f) })
            new SceneObject("House", house => house.transform.position = new Vector3(x, 1, z))
                .Add<BoxCollider>(static box => box.size = new Vector3(5, 2, 5));
        level.player!.transform.position = new Vector3(0.36f, 0, -0.36f);
        RunSeconds(0.2f);
        var giant = new SceneObject("Giant", static giant =>
        {
            giant.layer = Layers.Enemy;
            // With a radius of 0.77 the giant covers the corner and the player in it, which would
            // push him into a house if he gave way.
            giant.transform.position = new Vector3(0.4f, 0, -0.4f);
            giant.Add<Body>(static body => body.isKinematic = true);
            giant.Add<CapsuleCollider>(static body => (body.center, body.radius, body.height) = (new Vector3(0, 0.9f, 0), 0.77f, 1.85f));
        });
        RunSeconds(1);
        SceneObject.Destroy(giant);
        Input.Set(Key.D, true); // out of the corner
        RunSeconds(1);
        var place = level.player.transform.position;
        // D leads out through the free quarter; had he got stuck in a wall, he would not come this
        // far.
        Assert.True(place is { X: > 2, Z: < -2 }, $"He came to {place}.");
    }
}
