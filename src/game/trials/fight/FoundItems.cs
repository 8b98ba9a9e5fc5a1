/*
 * Lets the player call up weapons and pickups by key while a fight runs. Update checks the leader
 * first and then each key by itself, so several pressed in one frame all count. Weapons appear 2
 * to the right of the leader, the crate and the gems 8 ahead. Gems go through Scatter, which needs
 * a template with a CollectibleSpawn.
 */
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Missions;

namespace Grimsquad.Trials;

/// <summary>Creates weapons and items that are otherwise found in missions, each with its own key.</summary>
internal sealed class FoundItems : Component
{
    /// <summary>
    /// Written by hand, so it must be kept in step with the keys in Update.
    /// </summary>
    public const string Help = "Z: air strike   X: hammer   C: beam turret   V: rockets   B: mortar   N: crate   T: gems";

    private static Transform player => Fight.leader!.transform;
    private static Vector3 ahead => player.position + player.forward * 8;

    protected override void Update()
    {
        // Must stay first, since player and ahead use the leader without a check.
        if (!Fight.leader.IsAlive())
            return;
        if (Input.WasPressed(Key.Z))
            Armoury.Airstrike.Create(player.position + player.right * 2);
        if (Input.WasPressed(Key.X))
            Armoury.Hammer.Create(player.position + player.right * 2);
        if (Input.WasPressed(Key.C))
            Armoury.BeamTurret.Create(player.position + player.right * 2);
        if (Input.WasPressed(Key.V))
            Armoury.Rockets.Create(player.position + player.right * 2);
        if (Input.WasPressed(Key.B))
            Armoury.Mortar.Create(player.position + player.right * 2);
        if (Input.WasPressed(Key.N))
            Pickups.Supplies.Create(ahead);
        if (Input.WasPressed(Key.T))
            Scatter(Gem);
    }

    private static void Scatter(Template template)
    {
        // This one serves only to start the spread with the counts and distances set in its
        // template, and is removed once that is called.
        var first = template.Create();
        first.Get<CollectibleSpawn>()!.spawnCollectibles(null, ahead);
        SceneObject.Destroy(first);
    }

    /// <summary>
    /// Built when the first gem is made and then shared by all of them.
    /// </summary>
    private static readonly Lazy<Mesh> GemModel = new(Pickups.Gem);

    private static readonly Template Gem = new("Gem", static gem =>
    {
        gem.Add<MeshRenderer>(static renderer => renderer.mesh = GemModel.Value);
        gem.Add<CollectHandler>();
        gem.Add<CollectibleSpawn>(static spread =>
        {
            spread.minSpawnCount = 5;
            spread.maxSpawnCount = 9;
            spread.minDistance = 1;
            spread.maxDistance = 2.5f;
        });
    });
}
