/*
 * Checks what stops a shot at gun height: cars and houses do, trees, posts and signs don't, though
 * people can't walk through them. Place puts one thing alone into the world, and StopsShots then
 * casts a ray through it.
 */
using Grimsquad.Content.City;
using Grimsquad.Presentation;

namespace Grimsquad.Tests.Content;

public sealed class CoverTests : WorldFixture
{
    private const float GunHeight = 1.15f;

    [Fact]
    public void ShotsPassTreesPostsAndSigns()
    {
        var town = Districts.OldTown;
        foreach (var thing in (Template[])[town.RoadTreesDividerPrefab, town.TrafficLights, town.GiveWaySignPrefab])
        {
            var solids = Place(thing);
            // Without a solid collider the shots would pass for the wrong reason.
            Assert.NotEmpty(solids);
            for (float aside = -3; aside <= 3; aside += 0.1f)
                Assert.False(StopsShots(aside), $"{thing} stops shots {aside} m beside its middle.");
        }
    }

    [Fact]
    public void ShotsStopAtCarsAndHousesAlsoWhenTheseAreOpen()
    {
        var town = Districts.OldTown;
        Place(town.CarsPrefabs.Prefabs[0]!);
        Assert.True(StopsShots(0));

        var house = town.BuildingsGroups.SelectMany(static group => group.Prefabs).First(static house => house.name == "Row of shops");
        var outline = Place(house).Single(static solid => solid.bounds.size.Y > 3).bounds;
        Assert.True(StopsShots(0));
        // The part that is hidden when the house opens must have a corner between 1.15 and 1.45 m
        // up at the corner of the outline, just above the shots.
        var walls = Scenes.Find<AlphaFadeTrigger>()!.ObjectsToDisable[0].Get<MeshRenderer>()!.mesh;
        Assert.Contains(walls.vertices, corner => corner.position.Y is > GunHeight and < GunHeight + 0.3f
            && MathF.Abs(corner.position.X - outline.min.X) < 0.1f && MathF.Abs(corner.position.Z - outline.min.Z) < 0.1f);
    }

    /// <summary>Puts a thing into an empty world. Returns what people can't walk through.</summary>
    private static List<Collider> Place(Template thing)
    {
        // Removes the thing placed before, which would otherwise stop shots too.
        World.Reset();
        List<Collider> solids = [];
        thing.Create().GetAllInChildren(solids);
        RunFrames(1);
        return solids.FindAll(static solid => !solid.isTrigger);
    }

    /// <summary>
    /// The ray runs along x from -30 to 30, offset along z, and meets just the Default layer.
    /// </summary>
    private static bool StopsShots(float aside) =>
        Physics.Raycast(new Vector3(-30, GunHeight, aside), Vector3.UnitX, out _, 60, 1 << Layers.Default);
}
