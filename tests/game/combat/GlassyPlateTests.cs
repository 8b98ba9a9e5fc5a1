/*
 * Checks that a plate on the screen turns partly transparent while an enemy is behind it, and
 * turns back when the enemy is gone. A fixed camera looks at the middle of the field, where one
 * plate covers the view, and a second plate in the corner serves as the comparison.
 */
using Grimsquad.Combat;
using Grimsquad.Tests.Enemies;

namespace Grimsquad.Tests.Combat;

public sealed class GlassyPlateTests : HordeFixture
{
    [Fact]
    public void APlateIsGlassyWhileAnEnemyIsBehindItAndItsTextStays()
    {
        // The lens ignores camera rigs, so the view set below stays as it is.
        var eye = new SceneObject("Eye", static eye => eye.Add<Camera>(static lens => lens.followsRigs = false));
        eye.transform.position = new Vector3(0, 12, -12);
        eye.transform.LookAt(Vector3.Zero);
        Image middle = null!, corner = null!;
        Text text = null!;
        Canvas.Create("Display", canvas =>
        {
            middle = canvas.AddPlate("Middle", Place.Center(0, 0, 300, 100),
                plate => text = plate.AddText("8", Lettering.Body, Place.Center(0, 0))).Get<Image>()!;
            corner = canvas.AddPlate("Corner", Place.TopLeft(0, 0, 300, 100)).Get<Image>()!;
            middle.sceneObject.Add<GlassyPlate>();
            corner.sceneObject.Add<GlassyPlate>();
        });
        var enemy = BringIdle(EnemyIds.ENEMY_ZOMBIE_PLAIN, 1);
        RunSeconds(1);
        Assert.InRange(middle.color.a, 0.4f, 0.7f); // dark enough for the text
        // Only the plate fades; its text keeps full opacity.
        Assert.Equal(1, text.color.a);
        Assert.Equal(Look.Plate.a, corner.color.a);

        // This is far behind the camera, which stands at -12 and looks the other way.
        enemy.transform.position = new Vector3(0, 0, -60);
        RunSeconds(2);
        Assert.Equal(Look.Plate.a, middle.color.a);
    }
}
