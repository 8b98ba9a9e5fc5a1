/*
 * Tells from the number of painted quads whether ThreatSigns shows a sign for an enemy. The
 * constructor sets up a view and a canvas that holds just the signs; each test takes a first
 * count, then changes an enemy's place, target or state and compares the next count. CountQuads
 * plays one second before it paints, so a change has time to take effect.
 */
using Grimsquad.Combat;
using Grimsquad.Tests.Enemies;

namespace Grimsquad.Tests.Combat;

public sealed class ThreatSignsTests : HordeFixture
{
    private const int QuadsOfASign = 7, QuadsOfATip = 4;

    private readonly Painter _painter = new();

    public ThreatSignsTests()
    {
        var eye = new SceneObject("Eye", static eye => eye.Add<Camera>(static lens => lens.followsRigs = false));
        // The view looks down at 45 degrees, so enemies with a smaller z sink to the lower edge
        // and then leave the picture.
        eye.transform.position = new Vector3(0, 12, -12);
        eye.transform.LookAt(Vector3.Zero);
        Canvas.Create("Display", static canvas => canvas.AddRect<ThreatSigns>("Threats", Place.Fill()));
    }

    [Fact]
    public void ASignPointsToAnAttackerBehindTheStripOrOutsideThePicture()
    {
        var enemy = BringIdle(EnemyIds.ENEMY_ZOMBIE_RUNNER, 2);
        int visible = CountQuads();

        // The strip hides the lowest part of the picture.
        enemy.transform.position = new Vector3(0, 0, -7);
        Assert.Equal(visible + QuadsOfASign, CountQuads());

        enemy.transform.position = new Vector3(0, 0, -9);
        Assert.Equal(visible + QuadsOfASign, CountQuads());
        var tip = _painter.quads[^1].center;
        Assert.InRange(tip.X, Screen.width * 0.48f, Screen.width * 0.52f);
        Assert.InRange(tip.Y, FreePart.onScreen.bottom, FreePart.onScreen.bottom + Screen.height * 0.06f);
        // Measured once the same sign has been painted, so first-time setup doesn't count.
        Assert.Equal(0, Garbage.Of(() => CountQuads()));

        enemy.Get<ChaseAIAction>()!.SetTarget(null);
        Assert.Equal(visible, CountQuads());
    }

    [Fact]
    public void ADazedGiantOutsideThePictureHasASignOfItsOwn()
    {
        int none = CountQuads();
        // While this enemy without a target is there, a distant hunter gets no sign, as the last
        // test shows; only size and daze add quads here.
        BringIdle(EnemyIds.ENEMY_ZOMBIE_PLAIN, 2).Get<ChaseAIAction>()!.SetTarget(null);
        var health = BringIdle(EnemyIds.ENEMY_ZOMBIE_PLAIN, 2).Get<HealthHandler>()!;
        health.transform.position = new Vector3(0, 0, -16); // too far away for an ordinary enemy to be a danger
        Assert.Equal(none, CountQuads());
        health.giantScale = 2;
        Assert.Equal(none + QuadsOfASign, CountQuads());
        health.isDazedGiant = true;
        Assert.Equal(none + QuadsOfASign + QuadsOfATip, CountQuads());
    }

    [Fact]
    public void AFarHunterHasASignWhileNoEnemyIsInThePicture()
    {
        int none = CountQuads();
        BringIdle(EnemyIds.ENEMY_ZOMBIE_PLAIN, 2).transform.position = new Vector3(0, 0, -24);
        Assert.Equal(none + QuadsOfASign, CountQuads());
        level.briefing.isArrowFor = static _ => true;
        Assert.Equal(none, CountQuads());
        // Left in place, this rule would hide the sign by itself and the last check would prove
        // nothing.
        level.briefing.isArrowFor = null;

        BringIdle(EnemyIds.ENEMY_ZOMBIE_PLAIN, 2).Get<ChaseAIAction>()!.SetTarget(null);
        Assert.Equal(none, CountQuads());
    }

    private int CountQuads()
    {
        RunSeconds(1);
        Interface.Paint(_painter);
        return _painter.quads.Length;
    }
}
