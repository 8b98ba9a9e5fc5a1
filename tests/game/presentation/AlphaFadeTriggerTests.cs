/*
 * Puts a house between a fixed camera and a walking player, and checks when its wall fades to an
 * alpha of 0.25 and when it returns to 1. The constructor builds the house with its pane,
 * foundation and trigger, and a player who starts in front; tests then move the player and let
 * time pass. AlphaFadeTrigger keeps watchedPeople and isFilm in static members, which outlive a
 * test, so the constructor clears the list and the film test resets its flag. Opening is quick,
 * while closing waits for more than five seconds, hence the long runs and PlayUntil.
 */
using Grimsquad.Presentation;

namespace Grimsquad.Tests.Presentation;

public class AlphaFadeTriggerTests : WorldFixture
{
    /// <summary>
    /// Behind and Before lie on the diagonal along which the camera looks, on the far and the near
    /// side of the house. Aside has length 1 and is at right angles to it, so Behind + Aside * n
    /// walks n metres along the hidden edge.
    /// </summary>
    private static readonly Vector3 Behind = new(4, 0, 4), Before = new(-18, 0, -18), Aside = Vector3.Normalize(new Vector3(-1, 0, 1));

    private readonly SceneObject _house, _player;
    private SceneObject _foundation = null!;
    private readonly MeshRenderer _wall, _pane;

    public AlphaFadeTriggerTests()
    {
        AlphaFadeTrigger.watchedPeople.Clear();
        _house = House(house =>
        {
            // Filled while the house is still being built, because AddTo needs the foundation as
            // an argument. It starts inactive and is switched on only while the house is open.
            _foundation = house.AddChild("Foundation", static left =>
            {
                left.SetActive(false);
                left.Add<MeshRenderer>(static renderer => renderer.mesh = new Mesh([], []));
            });
            AlphaFadeTrigger.AddTo(house, _foundation);
        });
        _wall = _house.Get<MeshRenderer>()!;
        _pane = _house.transform.Find("Glass front")!.sceneObject.Get<MeshRenderer>()!;
        _player = Walker("Player");
        RunFrames(3);
    }

    [Fact]
    public void TheTriggerReachesBeyondTheGroundThatTheBuildingHides()
    {
        var house = House(static house => AlphaFadeTrigger.AddTo(house));
        RunFrames(2);
        var box = house.transform.Find("Fade")!.sceneObject.Get<BoxCollider>()!;
        Assert.Equal(54.657f, box.size.X, 0.001f);
        Assert.Equal((1, 44.641f), (box.size.Y, MathF.Round(box.size.Z, 3)));
        // Along its own forward axis, the box begins 18 metres before the house and ends 44.641 -
        // 18 = 26.641 behind it. It stands on the ground and is 1 metre high.
        Assert.Equal(new Vector3(0, 0.5f, box.size.Z / 2 - 18), box.center);
        Assert.Equal(45, box.transform.heading, 0.01f);
        Assert.Equal((true, false), (_wall.opensUp, house.Get<MeshRenderer>()!.opensUp)); // without a foundation, a veil remains
    }

    /// <summary>The camera runs ahead of the player by up to three metres, and so sees past a tall house at a flatter angle.</summary>
    [Fact]
    public void ATallHouseFadesBeforeItHidesThePlayer()
    {
        const float Half = 3, Height = 10, Running = 4.5f, SinkSeconds = 0.5f;
        var tower = new SceneObject("Tower", house =>
        {
            house.transform.position = new Vector3(60, 0, 60);
            house.Add<BoxCollider>(static box => (box.center, box.size) =
                (new Vector3(0, Height / 2, 0), new Vector3(2 * Half, Height, 2 * Half)));
            house.Add<MeshRenderer>(static renderer =>
                renderer.mesh = MeshBuilder.Make(static walls => walls.Box(-Half, 0, -Half, Half, Height, Half, Color.White)));
            AlphaFadeTrigger.AddTo(house);
        });
        RunFrames(2);
        var trigger = tower.transform.Find("Fade")!.sceneObject.Get<BoxCollider>()!;
        // Tries the camera at 2.8 metres from its usual place in eight directions.
        for (int heading = 0; heading < 360; heading += 45)
        {
            var eye = new Vector3(-10.7f, 12, -10.7f) + Headings.ToDirection(heading) * 2.8f;
            // The corner nearest to the camera is left out: with the camera in its usual place,
            // its shadow ends at about (5.75, 5.75) from the tower's centre, well short of the
            // others.
            foreach (var corner in (Vector3[])[new(Half, 0, Half), new(-Half, 0, Half), new(Half, 0, -Half)])
            {
                // Follows the line of sight from the eye over the roof's corner down to 1 metre
                // above the ground. It sinks 9 metres there, and 11 from the eye in all, so it
                // runs on by 9/11 of the eye's horizontal distance: about 8.75 metres on each axis
                // for an eye at -10.7.
                var hidden = tower.transform.position + corner - eye with { Y = 0 } * ((Height - 1) / (eye.Y - 1));
                // Distance beyond the trigger's sides on each axis, negative inside. The larger
                // one must be below -4.5 * 0.5 = -2.25, so that a running player is in the trigger
                // half a second before he is hidden.
                var way = Vector3.Abs(trigger.transform.ToLocal(hidden) - trigger.center) - trigger.size / 2;
                Assert.True(MathF.Max(way.X, way.Z) < -Running * SinkSeconds, $"{heading} {corner} {way}");
            }
        }
    }

    [Fact]
    public void OnlyThePlayerMakesABuildingFadeAndGlassAndFoundationStay()
    {
        Walker("Enemy").transform.position = Behind;
        // It shares the player's layer but not his tag, so the layer alone must not open the
        // house.
        var charge = Walker("Engineer");
        (charge.layer, charge.transform.position) = (Layers.Player, Behind);
        RunSeconds(1);
        Assert.Equal(1, _wall.alpha);
        Assert.False(_foundation.activeSelf);

        _player.transform.position = Behind;
        PlayUntil(() => _wall.alpha == 0.25f);
        Assert.Equal(1, _pane.alpha);
        Assert.True(_foundation.activeSelf);
        Assert.Equal(1, _foundation.Get<MeshRenderer>()!.alpha);
        Assert.Equal((true, false), (IsSolidAt(1.15f), IsSolidAt(2))); // a wall for guns, but not for grenades

        // The player's object or its collider is disabled.
        foreach (Action<bool> live in (Action<bool>[])[_player.SetActive, isAlive => _player.Get<Collider>()!.enabled = isAlive])
        {
            // Switching the player or his collider off must not pass for leaving: the house stays
            // open.
            live(false);
            RunSeconds(1);
            Assert.Equal(0.25f, _wall.alpha);
            live(true);
            RunFrames(2);
        }
        _player.transform.position = Before;
        // The house waits before it closes: 5.5 seconds after he left, it is still fully faded.
        RunSeconds(5.5f);
        Assert.Equal(0.25f, _wall.alpha);
        // The foundation may only vanish once the wall is whole again, or the house would have a
        // gap at its base.
        PlayUntil(() => !_foundation.activeSelf);
        Assert.Equal(1, _wall.alpha);
        Assert.True(IsSolidAt(2));

        // Shoots a ray through the middle of the house along X. The mask holds just the default
        // layer, so walkers, who are on other layers, can't stop it.
        static bool IsSolidAt(float height) =>
            Physics.Raycast(new Vector3(-30, height, 0), Vector3.UnitX, out _, 60, 1 << Layers.Default);
    }

    [Fact]
    public void ABuildingFadesOnlyNearHiddenGroundAndStaysFadedWhileThePlayerMovesAlongItsEdge()
    {
        Navigation.Bake([new Block(new Vector3(0, -0.5f, 0), new Vector3(60, 1, 60))]);
        _player.transform.position = Behind + Aside * 21; // in the trigger, but in full view
        RunSeconds(1);
        Assert.Equal(1, _wall.alpha);
        // The first round opens the house at 3 metres; the others jump between 15 and 3 and must
        // find it fully faded each time.
        for (int i = 0; i < 4; i++)
        {
            _player.transform.position = Behind + Aside * (i % 2 == 0 ? 3 : 15); // the house is still in a lower corner of the picture then
            RunSeconds(1.2f);
            Assert.Equal(0.25f, _wall.alpha);
        }
        _player.transform.position = Behind + Aside * 21;
        PlayUntil(() => _wall.alpha == 1);
    }

    [Fact]
    public void ABuildingMakesWayForWatchedPeopleAndReturnsWhenThePlayerHasLeftItToo()
    {
        Navigation.Bake([new Block(new Vector3(0, -0.5f, 0), new Vector3(60, 1, 60))]);
        _player.transform.position = new(-5, 0, 3); // in front of it, and the street on its other side is empty
        RunSeconds(1);
        Assert.Equal(1, _wall.alpha);
        AlphaFadeTrigger.watchedPeople.Add(Behind);
        PlayUntil(() => _wall.alpha == 0.25f);
        AlphaFadeTrigger.watchedPeople.Clear();
        // The same place that didn't open the house keeps it open: without watched people, only
        // leaving lets it close.
        RunSeconds(20);
        Assert.Equal(0.25f, _wall.alpha);
        _player.transform.position = Before;
        PlayUntil(() => _wall.alpha == 1);
    }

    [Fact]
    public void ABuildingStaysWholeBetweenThePlayerAndPeopleBehindIt()
    {
        Navigation.Bake([new Block(new Vector3(0, -0.5f, 0), new Vector3(60, 1, 60))]);
        AlphaFadeTrigger.watchedPeople.Add(Behind);
        // The line from here to Behind runs through the middle of the house. From (-4, 0, 5) it
        // passes at z = 4.5, outside the collider, which ends at 2.5.
        _player.transform.position = new(-3, 0, -3);
        RunSeconds(1);
        Assert.Equal(1, _wall.alpha);
        _player.transform.position = new(-4, 0, 5); // round the corner, with a free line to them
        PlayUntil(() => _wall.alpha == 0.25f);
    }

    [Fact]
    public void AllPartsOfABuildingOpenAndCloseTogether()
    {
        var other = House(static part =>
        {
            part.transform.position = Aside * 20;
            AlphaFadeTrigger.AddTo(part);
        });
        AlphaFadeTrigger[] parts =
            [_house.GetInChildren<AlphaFadeTrigger>()!, other.GetInChildren<AlphaFadeTrigger>()!];
        // Each part gets the same array, itself included, so that one decision holds for both.
        foreach (var part in parts)
            part.parts = parts;
        RunFrames(2);
        foreach (var (place, alpha) in ((Vector3, float)[])[(Behind, 0.25f), (Before, 1)])
        {
            _player.transform.position = place;
            PlayUntil(() => _wall.alpha == alpha);
            // Read in the very frame in which the first wall arrives, so the other must have moved
            // in step and not followed later.
            Assert.Equal(alpha, other.Get<MeshRenderer>()!.alpha);
        }
    }

    [Fact]
    public void InAFilmOnlyHousesBeforeThePlayerAreOpenAndNoneChangesTwice()
    {
        foreach (var (place, alpha) in ((Vector3, float)[])[(Before, 1), (Behind, 0.25f)])
        {
            _player.transform.position = Behind;
            PlayUntil(() => _wall.alpha == 0.25f);
            _player.transform.position = place;
            // The flag is set after the move, so the film starts with the player at this place. A
            // house he stands before closes within 2 seconds instead of waiting as usual, and his
            // later move changes nothing for 10 seconds.
            AlphaFadeTrigger.isFilm = true;
            try
            {
                RunSeconds(2);
                Assert.Equal(alpha, _wall.alpha);
                _player.transform.position = place == Before ? Behind : Before;
                RunSeconds(10);
                Assert.Equal(alpha, _wall.alpha);
            }
            finally
            {
                AlphaFadeTrigger.isFilm = false;
            }
        }
    }

    [Fact]
    public void AFadeThatIsReversedContinuesFromItsCurrentAlpha()
    {
        _player.transform.position = Behind;
        RunSeconds(1);
        _player.transform.position = Before;
        PlayUntil(() => _wall.alpha > 0.5f);
        float halfway = _wall.alpha;
        _player.transform.position = Behind;
        // A fade that restarted from 1 or jumped to 0.25 would leave the range of 0.1 around the
        // value at the turn.
        RunFrames(4);
        Assert.InRange(_wall.alpha, halfway - 0.1f, halfway + 0.1f);
        PlayUntil(() => _wall.alpha == 0.25f);
    }

    /// <summary>
    /// Builds a house whose collider, 4 by 6 by 5, is larger than its visible walls. The callback
    /// runs last, so a trigger added there finds the collider, the wall and the pane in place.
    /// </summary>
    private static SceneObject House(Action<SceneObject> complete) => new("House", house =>
    {
        house.Add<BoxCollider>(static box => (box.center, box.size) = (new Vector3(0, 3, 0), new Vector3(4, 6, 5)));
        house.Add<MeshRenderer>(
            static renderer => renderer.mesh = MeshBuilder.Make(static walls => walls.Box(-1.5f, 0, -1.5f, 1.5f, 5, 1.5f, Color.White)));
        house.AddChild("Glass front", static pane => pane.Add<MeshRenderer>(static renderer => renderer.mesh = new Mesh([], [])));
        complete(house);
    });

    /// <summary>
    /// Its body is kinematic, so physics doesn't move it and it stays where a test puts it.
    /// </summary>
    private static SceneObject Walker(string tag) => new(tag, walker =>
    {
        (walker.tag, walker.layer) = (tag, tag == "Player" ? Layers.Player : Layers.Enemy);
        walker.transform.position = Before;
        walker.Add<CapsuleCollider>();
        walker.Add<Body>(body => body.isKinematic = true);
    });
}
