/*
 * Uses an object from each pool twice and reports the parts that showed up only the first time.
 * Use puts the object through whichever of its components it knows, runs the game and lets Look
 * note the active parts after each frame. FindLost compares the two sets of names. All uses share
 * one scene with a floor, a baked navigation mesh and a player.
 */
using Grimsquad.Combat;
using Grimsquad.Tests.Combat;
using Grimsquad.Trials;

namespace Grimsquad.Tests.Content;

/// <summary>Some parts of pooled objects switch themselves off after use. They have to be active again the next time.</summary>
public sealed class SecondUseTests : CombatFixture
{
    /// <summary>
    /// The longest time one use may take, 480 frames. Gear gets an end time of half of it, so the
    /// frames after its end are watched as well.
    /// </summary>
    private const float Seconds = 8;

    [Fact]
    public void PooledObjectsLookTheSameAtTheirSecondUse()
    {
        new SceneObject("Floor", static floor =>
        {
            floor.layer = Layers.TerrainPlane;
            floor.Add<BoxCollider>(static box => (box.center, box.size) = (new(0, -0.5f, 0), new(60, 1, 60)));
        });
        Navigation.Bake(1 << Layers.TerrainPlane);
        TrialPlayer.Enter(Vector3.Zero, CharacterIds.CHARACTER_SHOTGUN);
        RunFrames(3);
        // The player has to last through all the uses that follow in this scene.
        level.player!.Get<HealthHandler>()!.SetGodMode(true, "Test");

        List<string> lost = [];
        foreach (var specs in PoolConfig.getSpecsList())
            lost.AddRange(FindLost(() => PoolConfig.Take(specs.id)!));
        foreach (var specs in EquipmentConfig.getSpecsList())
        {
            EquipmentConfig.PreparePool(specs);
            lost.AddRange(FindLost(() => EquipmentConfig.getFromPool(specs.id)!));
        }
        Assert.Empty(lost);
    }

    private IEnumerable<string> FindLost(Func<SceneObject> take)
    {
        // The first use ends with the object switched off, so the pool can hand it out again for
        // the second. Except works one way: a part seen only the second time isn't reported.
        var first = Use(take());
        return first.Except(Use(take()));
    }

    /// <summary>Names of all parts that were visible while the object was in use.</summary>
    private HashSet<string> Use(SceneObject thing)
    {
        var target = Actor(new(8, 0, 8), 100000);
        thing.transform.position = new Vector3(8, 1, 2);
        var place = thing.transform.position;
        thing.Get<CollectibleHandler>()?.Toss(place, place, GameCurrency.COINS, 1, CoinsSources.SOURCE_ENEMY);
        thing.Get<FloatingTextDisplayer>()?.ShowText(thing.transform.position,
            "1", Color.White, floatingAnimation: true, floatingTime: 1, punchScale: 1);
        if (thing.Get<BulletHandler>() is { } bullet)
        {
            bullet.init(10, 1, new Hit(5));
            bullet.MaxRange = 12;
            bullet.setTarget(new Vector3(8, 1, 8));
        }
        if (thing.Get<Activatable>() is { } gear)
        {
            gear.setOwner(level.player);
            gear.getSpawnPosition(Vector3.Zero, new Vector3(8, 0, 6));
            gear.activate(Time.now + Seconds / 2);
        }
        HashSet<string> seen = [];
        // Parts may light up for a few frames only, so the names of all frames are joined. An
        // object that switches itself off ends the loop early.
        for (int frame = 0; frame < Seconds * 60 && thing.activeSelf; frame++)
        {
            RunFrames(1);
            Look(thing, "", seen);
        }
        thing.SetActive(false);
        SceneObject.Destroy(target.sceneObject);
        RunFrames(1);
        return seen;
    }

    /// <summary>
    /// Notes paths such as "/Shell/Glow" and, for live emitters, "/Shell/Glow, particles 0". An
    /// inactive part hides its children too, so the search stops there.
    /// </summary>
    private static void Look(SceneObject part, string path, HashSet<string> seen)
    {
        if (!part.activeSelf)
            return;
        seen.Add(path += "/" + part.name);
        List<ParticleEmitter> emitters = [];
        part.GetAll(emitters);
        for (int i = 0; i < emitters.Count; i++)
        {
            if (emitters[i].isAlive)
                seen.Add($"{path}, particles {i}");
        }
        foreach (var child in part.transform)
            Look(child.sceneObject, path, seen);
    }
}
