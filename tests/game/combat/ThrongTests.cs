/*
 * Checks how Fight.throng counts the enemies around the player, and what goes with it: the brawl
 * flag, the press and crush on a leader, and which status signs show. The player stands at the
 * origin, so an enemy's coordinates give his distance directly. The tests let frames run after
 * each change, before they read the results.
 */
using Grimsquad.Combat;

namespace Grimsquad.Tests.Combat;

public sealed class ThrongTests : CombatFixture
{
    public ThrongTests()
    {
        level.player = Actor(default, side: HealthType.TYPE_FRIENDLY).sceneObject;
    }

    /// <summary>
    /// Three ordinary enemies make a brawl and one giant is enough, but two with a third far away
    /// are not.
    /// </summary>
    [Theory]
    [InlineData(2, false, false)]
    [InlineData(3, false, true)]
    [InlineData(1, true, true)]
    public void SeveralEnemiesOrAGiantCloseToThePlayerAreABrawl(int enemies, bool areGiants, bool isBrawl)
    {
        Actor(new(0, 0, 9)); // too far away to count
        for (int i = 0; i < enemies; i++)
            Actor(new(i, 0, 3)).giantScale = areGiants ? 1.75f : 1;
        RunFrames(2);
        Assert.Equal(isBrawl, Fight.throng.isBrawl);
    }

    [Fact]
    public void EnemiesPressThePlayerUntilTheyAreKilled()
    {
        var leader = level.player!.Add<Figure>();
        HealthHandler[] enemies =
            [Actor(new(0, 0, 2)), Actor(new(1, 0, 2)), Actor(new(-1, 0, 2)), Actor(new(0, 0, 13.4f)), Actor(new(0, 0, 13.6f))];
        RunSeconds(1);
        // Wider zones include the nearer enemies: three stand within 2.3, the one at 13.4 joins in
        // the third zone, and the one at 13.6 only in the last.
        Assert.Equal([3, 3, 4, 5], Enum.GetValues<Zone>().Select(Fight.throng.Count));
        Assert.Equal((1, 0.25f), (leader.press, leader.crush));

        foreach (var enemy in enemies)
            Hit(enemy, 1000);
        RunSeconds(1);
        Assert.Equal((0, 0), (leader.press, leader.crush));
    }

    [Fact]
    public void InABrawlOnlyImportantSignsAreShownAndTheOthersComeBackAfterIt()
    {
        SceneObject chase = null!, special = null!;
        var enemy = Actor(new(0, 0, 2), configure: actor =>
        {
            (chase, special) = (AddSign(actor), AddSign(actor));
            actor.Add<AIStatusDisplayer>(signs => signs.statusConfig =
                [new(AIStatus.CHASE, chase, priority: 1), new(AIStatus.SPECIAL_ATTACK, special, priority: 2)]);
        });
        var signs = enemy.Get<AIStatusDisplayer>()!;
        signs.SetStatus(AIStatus.CHASE);
        RunSeconds(1);
        Assert.True(chase.activeSelf);

        // Together with the first enemy these make three, which is enough for a brawl.
        HealthHandler[] others = [Actor(new(1, 0, 2)), Actor(new(-1, 0, 2))];
        RunSeconds(1);
        Assert.False(chase.activeSelf);
        signs.SetStatus(AIStatus.SPECIAL_ATTACK);
        RunSeconds(1);
        Assert.True(special.activeSelf);

        signs.RemoveStatus(AIStatus.SPECIAL_ATTACK);
        foreach (var other in others)
            Hit(other, 1000);
        RunSeconds(2);
        Assert.Equal((true, false), (chase.activeSelf, special.activeSelf));

        static SceneObject AddSign(SceneObject owner) => owner.AddChild("Sign", static sign => sign.SetActive(false));
    }
}
