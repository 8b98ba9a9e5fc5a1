/*
 * Places hunters around the prey and checks where the camera's view settles. The constructor adds
 * a rig and a follower to the world of HordeFixture, with the pointer in the middle so that it
 * causes no lean of its own. BringHunter supplies enemies that chase the prey but stand still, so
 * a shift can be compared with fixed positions. Most tests wait several seconds before they
 * measure, because the view moves gradually.
 */
using Grimsquad.Combat;
using Grimsquad.Tests.Enemies;

namespace Grimsquad.Tests.Combat;

/// <summary>Tests how the camera places a fight in the picture.</summary>
public sealed class FightViewTests : HordeFixture
{
    private readonly CameraRig _rig;

    public FightViewTests()
    {
        Input.MovePointer(new Vector2(Screen.width, Screen.height) / 2);
        _rig = new SceneObject("Film", film =>
        {
            film.Add<CameraRig>();
            // The intro offset equals the normal one, so the camera's distance doesn't change at
            // the start and followOffset only shows the effect of crowds.
            film.Add<CameraFollow>(follow =>
                (follow.player, follow.offset, follow.introOffset) = (prey.transform, new(-10, 12, -10), new(-10, 12, -10)));
        }).Get<CameraRig>()!;
    }

    /// <summary>The camera stands to the south-west, so the lower edge of the picture is there.</summary>
    [Fact]
    public void TheViewMovesToAnEnemyAtTheEdgeUntilAnotherOneComesFromTheOtherSide()
    {
        BringHunter(new(3, 0, 3));
        RunSeconds(4);
        Assert.Equal(0, _rig.shift.Length(), 0.05f);

        // This place is about ten metres away, straight down in the picture, so X and Z of the
        // shift have to be equal.
        BringHunter(new(-7.2f, 0, -7.2f));
        RunSeconds(4);
        Assert.InRange(_rig.shift.X, -1.6f, -1.2f);
        Assert.Equal(_rig.shift.X, _rig.shift.Z, 0.1f);

        // The third hunter stands almost opposite the second, and their pulls nearly cancel out.
        BringHunter(new(7.3f, 0, 7.3f));
        RunSeconds(4);
        Assert.InRange(_rig.shift.X, -0.8f, 0.8f);
    }

    [Fact]
    public void TheViewLeansToNoneOfTwoFarEnemiesOnOppositeSides()
    {
        BringHunter(new(-9, 0, 9));
        RunSeconds(4);
        Assert.InRange(_rig.shift.Length(), 1, 2.5f);

        BringHunter(new(9, 0, -9));
        RunSeconds(6);
        // The picture's sideways direction is (1, 0, -1), so equal X and Z mean that nothing is
        // left of the lean to either side.
        Assert.Equal(_rig.shift.X, _rig.shift.Z, 0.05f); // up or down, but not aside
    }

    [Fact]
    public void TheViewStandsStillWhileThePlayerShootsWithTheMouseAndIsPushed()
    {
        BringHunter(new(-7.2f, 0, -7.2f));
        RunSeconds(5);
        Input.Set(PointerButton.Left, true);
        RunSeconds(0.25f);
        // The point that the view looks at is the player's position plus the shift.
        var view = prey.transform.position + _rig.shift;
        for (int frame = 0; frame < 60; frame++)
        {
            // The push moves him half a metre west in 60 frames. For the view to stand still, the
            // shift has to grow by the same half metre eastwards.
            prey.transform.position += new Vector3(-0.5f / 60, 0, 0);
            RunFrames(1);
        }
        RunSeconds(2);
        Assert.Equal(0, Vector3.Distance(view, prey.transform.position + _rig.shift), 0.01f);

        Input.Set(PointerButton.Left, false);
        RunSeconds(6);
        Assert.InRange(_rig.shift.X, -1.9f, -0.9f);
    }

    [Fact]
    public void WhileThePlayerAimsTheViewOnlyMovesTogetherWithHisMouse()
    {
        BringHunter(new(3, 0, 3));
        RunSeconds(4);
        Input.Set(PointerButton.Left, true);
        // The hunter comes when the button is already down, so the view would have to move while
        // he aims.
        BringHunter(new(-7.2f, 0, -7.2f));
        RunSeconds(3);
        Assert.Equal(0, _rig.shift.Length(), 0.2f);
        for (int frame = 0; frame < 180; frame++)
        {
            // The pointer wanders through only 20 pixels and jumps back. That is too little to
            // explain a shift of a metre, but it is motion that lets the view follow the enemy.
            Input.MovePointer(new Vector2(Screen.width, Screen.height) / 2 + new Vector2(frame % 20, 0));
            RunFrames(1);
        }
        Assert.InRange(_rig.shift.Length(), 1, 2.4f);
    }

    [Fact]
    public void TheViewTurnsAwayFromWater()
    {
        // The block reaches from -195 to 5 in X and 100 metres to either side in Z, so only the
        // eastern edge is near.
        Navigation.Bake([new Block(new Vector3(-95, -0.5f, 0), new Vector3(200, 1, 200))]); // it ends 5 m east of him
        RunSeconds(6);
        Assert.InRange(_rig.shift.X, -1.3f, -0.9f);
        Assert.Equal(0, _rig.shift.Z, 0.1f);
    }

    [Fact]
    public void TheCameraDrawsBackFromACrowdAndReturnsLongAfterItsEnd()
    {
        _rig.Get<CameraFollow>()!.crowdRoom = 0.1f;
        BringHunter(new(3, 0, 3));
        BringHunter(new(3, 0, -3));
        RunSeconds(4);
        Assert.Equal(12, _rig.followOffset.Y, 0.01f);

        BringHunter(new(-3, 0, 3));
        RunSeconds(1);
        Assert.InRange(_rig.followOffset.Y, 12.1f, 12.9f);
        RunSeconds(3);
        // The third hunter makes it a crowd: 12 grows by the crowd room of 0.1 to 13.2.
        Assert.Equal(13.2f, _rig.followOffset.Y, 0.01f);

        // The jump leaves the hunters far behind. The camera keeps its distance for at least five
        // seconds and is back after twelve.
        prey.transform.position += new Vector3(60, 0, 60);
        RunSeconds(5);
        Assert.Equal(13.2f, _rig.followOffset.Y, 0.01f);
        RunSeconds(7);
        Assert.Equal(12, _rig.followOffset.Y, 0.01f);
    }

    private void BringHunter(Vector3 place)
    {
        var enemy = Bring(place, 0);
        // The chase begins before the components are disabled, so that the enemy has its target
        // but neither walks nor attacks.
        enemy.Get<AIController>()!.Chase(prey);
        enemy.Get<AIController>()!.enabled = false;
        enemy.Get<AIAttackHandler>()!.enabled = false;
        enemy.Get<Agent>()!.enabled = false;
    }
}
