/*
 * Measures how much health the player loses to hits from enemies, giants and fire, and how this
 * depends on standing still in a crowd. Each test enters the level, places attackers with Actor
 * and sends hits directly, so that the loss comes from the player's side of the calculation and
 * not from an enemy's attack. Losses are compared as shares of the maximum or with each other,
 * which keeps the tests independent of the exact balance.
 */
using Grimsquad.Combat;

namespace Grimsquad.Tests.Combat;

/// <summary>Tests what hits by ordinary enemies cost the player.</summary>
public sealed class EnduranceTests : PlayerFixture
{
    [Fact]
    public void EnemiesTakeOnlyAShareOfThePlayersHealthInASecondAndAGiantTakesMore()
    {
        Enter();
        float most = SWRVE.GetResourceAttribute("Attacks", "MostPerSecond", 1f), full = health.getMaxHealth();
        Assert.InRange(most, 0.1f, 0.3f);
        HealthHandler[] enemies = [Actor(new(1, 0, 1)), Actor(new(-1, 0, 1))];
        // Two hits of his whole health in the same moment together cost a single share. If the
        // share is 0.2, he keeps 0.8.
        foreach (var enemy in enemies)
            Hit(health, full, attacker: enemy.sceneObject);
        Assert.Equal(1 - most, health.getHealthPercentage(), 0.01f);

        // After more than a second the next share can be lost, so 0.8 falls to 0.6 in the same
        // example.
        RunSeconds(1.1f);
        Hit(health, full, attacker: enemies[0].sceneObject);
        Assert.Equal(1 - 2 * most, health.getHealthPercentage(), 0.01f);

        // As a giant, the same enemy is no longer held to the share: a hit of half his health
        // costs the full half.
        enemies[1].giantScale = 1.75f;
        Hit(health, full / 2, attacker: enemies[1].sceneObject);
        Assert.Equal(0.5f - 2 * most, health.getHealthPercentage(), 0.01f);
    }

    [Fact]
    public void EveryHitHurtsHoweverMuchTheLastSecondHasCost()
    {
        Enter();
        var enemy = Actor(new(1, 0, 1)).sceneObject;
        // Ten hits of a twentieth add up to half his health without any time between them, so the
        // later ones arrive when the second's share is used up.
        for (int i = 0; i < 10; i++)
        {
            float before = health.getHealth();
            Hit(health, health.getMaxHealth() / 20, attacker: enemy);
            Assert.True(health.getHealth() < before);
        }
    }

    [Fact]
    public void FireHurtsHealthyPlayersMoreThanThoseNearlyDown()
    {
        Enter();
        var fire = new SceneObject("Fire");
        float healthy = Lose();
        health.setHealth(health.getMaxHealth() / 5);
        // At a fifth of his health, the same two points of fire may cost at most a quarter of what
        // they cost at full health, but not nothing.
        Assert.InRange(Lose(), 0.01f, healthy / 4);

        float Lose()
        {
            float before = health.getHealth();
            Hit(health, 2, attacker: fire);
            return before - health.getHealth();
        }
    }

    [Theory]
    [InlineData(3, 10, true)]
    [InlineData(3, 1, false)]
    [InlineData(1, 10, false)]
    public void StandingInABrawlCostsMoreThanMovingExceptInTheFirstMissions(int enemies, int mission, bool isDearer)
    {
        // The level counts from zero, so mission 10 is stored as 9.
        game.run.data.difficultyLevel = mission - 1;
        Enter();
        List<HealthHandler> foes = [];
        for (int i = 0; i < enemies; i++)
            foes.Add(Actor(new(i - 1, 0, 2)));
        RunSeconds(3);
        float standing = Lose();
        // Negative damage gives the health back, so that both losses start from a similar state.
        Hit(health, -health.getMaxHealth());
        Input.Set(Key.S, true);
        RunSeconds(0.3f);
        float moving = Lose();
        Assert.True(moving > 0);
        // In the cases with a single enemy or an early mission, standing must not exceed 1.5 times
        // the loss in motion.
        Assert.Equal(isDearer, standing > 1.5f * moving);

        float Lose()
        {
            float before = health.getHealthPercentage();
            Hit(health, 1, attacker: foes[0].sceneObject);
            return before - health.getHealthPercentage();
        }
    }

    [Fact]
    public void PlayersNearlyDownAreSparedUnlessTheyGoOnStandingInABrawl()
    {
        Set("Attacks", "MercySeconds", 3);
        game.run.data.difficultyLevel = 9;
        Enter();
        for (int i = 0; i < 3; i++)
            Actor(new(i - 1, 0, 2));
        health.setHealth(health.getMaxHealth() / 10);
        var endurance = health.Get<Endurance>()!;
        RunSeconds(1);
        // One second of standing is within the three seconds of mercy, and four are beyond them. A
        // short step then brings the mercy back.
        Assert.True(endurance.WeighHealth(1) < 0.5f);
        RunSeconds(3);
        Assert.True(endurance.WeighHealth(1) >= 1);
        Input.Set(Key.S, true);
        RunSeconds(0.2f);
        Assert.True(endurance.WeighHealth(1) < 0.5f);
    }
}
