/*
 * Plays the first mission and then number 6 to see whether an ambush follows, depending on the
 * leader's health.
 */
using Grimsquad.Combat;
using Grimsquad.Missions;

namespace Grimsquad.Tests.Missions;

public sealed class AmbushTests : WholeGameFixture
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OnlyUnhurtPlayersAreAmbushed(bool isHurt)
    {
        StartFirstMission();
        Assert.Null(Scenes.Find<AmbushSpawner>());
        var first = LevelController.Instance;
        game.startMission(6);
        // The first mission's controller may still be running, so the wait is for a different one.
        RunUntil(() => LevelController.Instance is { gameRunning: true } level && level != first);
        var health = Fight.leader!.Get<HealthHandler>()!;
        if (isHurt)
            health.getHit(new Hit(health.getMaxHealth() / 2));
        // Protection comes after the hit, which it might otherwise swallow, and outlasts the 25
        // seconds below.
        LevelController.Instance!.setPlayerGodMode(true, 60);
        var ambush = Scenes.Find<AmbushSpawner>()!;
        bool hasCome = false;
        for (int second = 0; second < 25; second++)
        {
            RunSeconds(1);
            // Enemies may come and go, so one sighting in any second counts.
            hasCome |= ambush.GetAnyEnemy() != null;
        }
        Assert.Equal(!isHurt, hasCome);
    }
}
