/*
 * Plays hand-made levels in the running game and asks Navigation whether the places that matter
 * are joined to the leader's position. Each test calls StartFirstMission once, then Play, which
 * switches the scene and lets the landing finish; only then do the scene queries describe the
 * chosen level. The tests cover reachable enemies and goods, a leader who walks into a narrow gap,
 * and the escape that ends a mission.
 */
using Grimsquad.Combat;
using Grimsquad.Mapgen;
using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Tests.Mapgen;

/// <summary>Tests that in hand-made levels the player can reach everybody and everything, and everybody can reach him.</summary>
public sealed class AuthoredLevelTests : WholeGameFixture
{
    private static readonly string[] Levels = ["MarketDay", "LastTram", "Premiere", "HighWater", "TheBell",
        "MarketByNight", "BackToTheTram", "AfterTheShow", "LowWater", "MorningAfter"];

    private static SceneObject leader => Fight.leader!;

    /// <summary>
    /// Needs a mission already started by StartFirstMission, and may be called again to move on to
    /// another level in the same session.
    /// </summary>
    private static void Play(string level)
    {
        Enter(() =>
        {
            game.ChooseLevel(new CampaignMissionConfig { levelFilename = level }, 0);
            SceneChange.Ask(SceneNames.Game);
        });
        RunSeconds(4); // the player has landed
    }

    /// <summary>
    /// Copies the positions out at the moment of the call, so the list does not follow components
    /// that move, die or spawn later.
    /// </summary>
    private static List<Vector3> PlacesOf<T>(Func<T, bool> isMeant) where T : Component
    {
        List<T> found = [];
        Scenes.FindAll(found);
        return [.. found.Where(isMeant).Select(static one => one.transform.position)];
    }

    /// <summary>
    /// Searches the scene anew on each access, so a loop that reads it sees the hostiles alive at
    /// that moment.
    /// </summary>
    private static List<Vector3> enemies => PlacesOf<HealthHandler>(static one => one.type == HealthType.TYPE_HOSTILE && !one.isDead());

    [Fact]
    public void EnemiesAndGoodsCanBeReachedFromTheStart()
    {
        StartFirstMission();
        foreach (string level in Levels)
        {
            Play(level);
            // Spawners in AroundPlayer mode are left out, as only the others are checked at their
            // own position.
            var doors = PlacesOf<CustomMapSpawner>(static door => door.CustomMapSpawnerData.SpawnMode != SpawnMode.AroundPlayer);
            Assert.NotEmpty(doors);
            Assert.NotEmpty(enemies);
            Assert.All([.. doors, .. enemies, .. PlacesOf<CollectHandler>(static _ => true), .. PlacesOf<CampaignDropBox>(static _ => true)],
                place => Assert.True(Navigation.TryNearest(place, 1.5f, out var ground)
                    && Navigation.Connects(ground, leader.transform.position), $"{level}: {place - Level.Origin}"));
            Assert.False(Navigation.TryNearest(Level.Origin + new Vector3(-12, 0, 40), 5, out _)); // nobody comes in beyond the edge
        }
    }

    /// <summary>The way leads to a gap between a house and the edge of the level.</summary>
    [Fact]
    public void ThePlayerCannotHideFromEverybody()
    {
        StartFirstMission();
        Play("Premiere");
        leader.Get<HealthHandler>()!.SetGodMode(true, "Test");
        Input.Set(Key.A, true);
        // A is held for the whole 25 seconds and S joins it from second 11, so the leader goes one
        // way for 11 seconds and diagonally for 14. Checking after each second catches a spot that
        // is cut off only in passing.
        for (int second = 0; second < 25; second++)
        {
            Input.Set(Key.S, second > 10);
            RunSeconds(1);
            Assert.All(enemies, static place => Assert.True(Navigation.Connects(place, leader.transform.position)));
        }
    }

    [Fact]
    public void TheSquadEscapesThroughTheFloodGate()
    {
        StartFirstMission();
        Play("HighWater");
        // The last objective is left unfinished, because the escape has to start and complete
        // through the game itself.
        foreach (var objective in game.run.mission.ObjectivesData.SkipLast(1))
            objective.Objective.DebugFinish();
        leader.Get<HealthHandler>()!.SetGodMode(true, "Test");
        var (way, gate) = (Scenes.Find<EscapeFromMapObjective>()!, Scenes.Find<GateEntity>()!);
        leader.transform.position = way.transform.position;
        PlayUntil(() => way.HasObjectiveStarted);
        way.Complete();
        RunUntil(static () => LevelController.Instance!.summary != null);
        Assert.True(leader.transform.position.X > gate.transform.position.X + 1);
    }
}
