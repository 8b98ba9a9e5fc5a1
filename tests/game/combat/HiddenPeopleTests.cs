/*
 * Checks how scenery between the camera and people is opened up or turned to glass. The
 * constructor builds the scene that each test starts from: a friendly actor registered as the
 * player, a camera looking at the origin, and an object with HiddenPeople, whose Openings hold the
 * result. Tests put boxes in the line of sight with AddBoxBefore, move people, let time pass and
 * then read canopies and glass. In both, W tells how far the effect has gone.
 */
using Grimsquad.Combat;

namespace Grimsquad.Tests.Combat;

public sealed class HiddenPeopleTests : CombatFixture
{
    private static readonly Vector3 ToCamera = new(-10, 12, -10);

    private readonly SceneObject _player;
    private readonly Openings _openings;

    public HiddenPeopleTests()
    {
        _player = Actor(default, side: HealthType.TYPE_FRIENDLY).sceneObject;
        level.player = _player;
        level.squad.Add(_player);
        _ = new SceneObject("Camera", static camera =>
        {
            camera.transform.localPosition = ToCamera;
            camera.transform.LookAt(Vector3.Zero);
            camera.Add<Camera>();
        });
        var film = new SceneObject("Film");
        film.Add<HiddenPeople>();
        // Openings is fetched after HiddenPeople was added, as nothing else here puts it on the
        // object.
        _openings = film.Get<Openings>()!;
    }

    /// <summary>Canopies make way as a whole, down to their lowest edge.</summary>
    [Fact]
    public void TheCanopyBeforeThePlayerMakesWay()
    {
        // A plain box in the same place comes first, to show that being in the way is not enough
        // without the canopy mark.
        AddBoxBefore(default);
        RunSeconds(0.5f);
        Assert.Empty(_openings.canopies);
        var tree = AddBoxBefore(default, Vertex.Canopy).transform.position;
        RunSeconds(0.5f);
        var canopy = Assert.Single(_openings.canopies);
        // The box centre is (-2, 2.4, -2) and its mesh begins 1 below that, so the opening is
        // expected at (-2, 1.4, -2), fully open.
        Assert.Equal(new Vector4(tree - Vector3.UnitY, 1), canopy, (one, other) => Vector4.Distance(one, other) < 0.1f);
    }

    /// <summary>A tree beside a fight stays whole until it hides somebody.</summary>
    [Fact]
    public void ATreeMakesWayOnlyForPeopleWhomItHides()
    {
        // Towards the camera from the player, yet not hiding him: the tree stands near x = -5.1
        // with its top at 4.4, where the line from his feet to the camera is already 6.1 high.
        var free = Vector3.Normalize(ToCamera with { Y = 0 }) * 5.5f;
        AddBoxBefore(free, Vertex.Canopy);
        var enemy = Actor(new(6, 0, 6));
        RunSeconds(1);
        Assert.Empty(_openings.canopies);
        enemy.transform.position = free;
        PlayUntil(() => _openings.canopies is [{ W: 1 }]);
    }

    [Fact]
    public void ATreeHasMadeWayBeforeARunningPlayerIsBehindIt()
    {
        AddBoxBefore(default, Vertex.Canopy);
        _player.transform.position = new(4, 0, -4);
        _player.Add<Body>(static body => (body.isKinematic, body.velocity) = (true, new(-3, 0, 3)));
        // At 3 per second he needs about 1.3 seconds to get here, and the opening must be nearly
        // complete on his arrival, so it has to start ahead of him.
        PlayUntil(() => _player.transform.position.X < 0.2f);
        Assert.InRange(Assert.Single(_openings.canopies).W, 0.9f, 1);
    }

    [Fact]
    public void ATreeIsWholeAgainTenSecondsAfterItLastHidSomebody()
    {
        AddBoxBefore(default, Vertex.Canopy);
        PlayUntil(() => _openings.canopies.Count == 1);
        // Four to the side, at right angles to the camera's view, so the tree no longer covers
        // him.
        _player.transform.position = Vector3.Normalize(new Vector3(1, 0, -1)) * 4;
        RunSeconds(9);
        Assert.Single(_openings.canopies);
        PlayUntil(() => _openings.canopies.Count == 0);
    }

    /// <summary>Cars and the like turn to glass only for the player; houses open up for him instead.</summary>
    [Fact]
    public void WhatHidesThePlayerTurnsToGlassUntilHeHasComeOut()
    {
        AddBoxBefore(new(4, 0, 0));
        AddBoxBefore(new(-4, 0, 0)).opensUp = true;
        // An enemy behind the plain box must leave the glass at 0; the player in the same place
        // then raises it.
        Actor(new(4, 0, 0));
        RunSeconds(1);
        Assert.Equal(0, _openings.glass.W);
        _player.transform.position = new(4, 0, 0);
        PlayUntil(() => _openings.glass.W > 1);
        _player.transform.position = new(-4, 0, 0);
        PlayUntil(() => _openings.glass.W == 0);
        // He now stands behind the box that opensUp, and the glass must stay at 0 there too.
        RunSeconds(1);
        Assert.Equal(0, _openings.glass.W);
    }

    /// <summary>Poles make way even if they hide only half of somebody.</summary>
    [Fact]
    public void APoleJustBesideThePlayerMakesWay()
    {
        var aside = Vector3.Normalize(new Vector3(1, 0, -1));
        AddBoxBefore(aside, Vertex.Pole, halfWidth: 0.1f);
        RunSeconds(0.5f);
        Assert.Empty(_openings.canopies);
        // The pole's edge still misses the line from the player's middle to the camera, so it
        // covers just one side of him.
        AddBoxBefore(aside * 0.3f, Vertex.Pole, halfWidth: 0.1f);
        RunSeconds(0.5f);
        Assert.Single(_openings.canopies);
    }

    /// <summary>Adds scenery between a place and the camera.</summary>
    private static MeshRenderer AddBoxBefore(Vector3 place, byte bone = 0, float halfWidth = 1) => new SceneObject("Scenery", scenery =>
    {
        // A fifth of the way to the camera; for the origin that gives (-2, 2.4, -2).
        scenery.transform.localPosition = place + (ToCamera - place) * 0.2f;
        scenery.Add<MeshRenderer>(solid => (solid.isStatic, solid.mesh) = (true, MeshBuilder.Make(builder =>
        {
            // The bone number marks the kind of scenery, with 0 for a plain box, and is set before
            // the box is built.
            builder.bone = bone;
            builder.Box(-halfWidth, -1, -halfWidth, halfWidth, 2, halfWidth, Color.White);
            builder.bone = 0;
        })));
    }).Get<MeshRenderer>()!;
}
