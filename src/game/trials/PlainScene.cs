/*
 * Builds a dusk scene in which a trial player can run over ground that goes on without end. Build
 * makes the sky, enters the player at the origin and adds a Meadow, which looks in each Update
 * whether Fight.leader is there and active. Once it is, Meadow adds two terrain managers for this
 * player, one with grass and one with trees, and switches itself off.
 */
using Grimsquad.Combat;
using Grimsquad.Content.City;
using Grimsquad.Mapgen;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Trials;

/// <summary>
/// An endless meadow to run on. The grass consists of a few tiles that are laid again and again; the trees stay in place.
/// </summary>
internal static class PlainScene
{
    private const int Tile = 20;

    public static void Build()
    {
        _ = new SceneObject("Sky", static sky => sky.Add<Sky>(static air => air.atmosphere = DayTimes.Dusk.ToAtmosphere()));
        TrialPlayer.Enter(Vector3.Zero);
        _ = new SceneObject("Plain", static plain => plain.Add<Meadow>());
    }

    /// <summary>Adds the ground as soon as the player is there.</summary>
    private sealed class Meadow : Component
    {
        private static readonly District District = OldTown.Theme.district;

        private static readonly Template
            Ground = District.Flat("Meadow", static tile =>
            {
                // The squares are 5 units apart with centres at -7.5, -2.5, 2.5 and 7.5, so they
                // span -10 to 10 and fill the 20 units of Tile.
                for (int x = 0; x < 4; x++)
                {
                    for (int z = 0; z < 4; z++)
                        tile.Put((x - 1.5f) * 5, (z - 1.5f) * 5, 0, (x + z) % 3 == 0 ? Squares.Meadow : Squares.Lawn);
                }
            }),
            Trees = District.Standing("Trees", static wood =>
            {
                for (int i = 0; i < 9; i++)
                    wood.Put(wood.chance.Range(-28f, 28), wood.chance.Range(-28f, 28), 0, Greenery.Tree);
            });

        protected override void Update()
        {
            if (Fight.leader is not { activeInHierarchy: true } player)
                return;
            sceneObject.Add<TerrainManager>(ground =>
            {
                ground.playerGameObject = player;
                ground.referenceTerrain = sceneObject;
                ground.PrefabDistibutor = Ground;
                ground.TerrainSize = Tile;
                ground.spread = 2;
            });
            sceneObject.Add<TerrainManagerNyr>(wood =>
            {
                wood.playerGameObject = player;
                wood.referenceTerrain = sceneObject;
                wood.PrefabDistibutor = Trees;
                // 60 units, so trees placed up to 28 from the centre stay 2 units inside the edge.
                wood.TerrainSize = 3 * Tile;
            });
            // Stops Update, which would add both managers again in the next frame.
            enabled = false;
        }
    }
}
