using Grimsquad.Enemies;
using Grimsquad.Screens;
using Grimsquad.Tests.Combat;

namespace Grimsquad.Tests.Screens;

/// <summary>Tests the tips that players get after they have been killed.</summary>
public sealed class TipTests : PlayerFixture
{
    /// <summary>The trick against a kind comes before the player's own mistake, here to stand in a crowd. Other hints follow it.</summary>
    [Theory]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_FOOTBALLER_2, "HINT_FOOTBALLERS", "HINT_CORNERS")]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_RUNNER, "HINT_CORNERS", "HINT_RUNNERS")]
    [InlineData(EnemyIds.ENEMY_ZOMBIE_PLAIN, "HINT_CORNERS")]
    public void TheHintOnTheKillerIsAmongTheTips(EnemyIds killer, params string[] tips)
    {
        Enter();
        new SceneObject("Last moments").Add<LastMoments>();
        for (int i = 0; i < 6; i++)
            Actor(new Vector3(1, 0, i * 0.2f));
        RunFrames(1);
        var enemy = EnemyConfig.getSpecs(killer)!.template!.Create();
        health.setHealth(1); // no single blow kills a healthy player
        Hit(health, 30, attacker: enemy);
        Assert.Equal(tips, game.GameSession.FittingTips);
    }
}
