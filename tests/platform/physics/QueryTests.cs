/*
 * Checks what rays, moving spheres and overlap tests find among colliders placed at known spots.
 * Box creates most of the objects, and the static Physics methods are then asked directly. Apart
 * from one check after a destruction, no frame runs between a change and a question, so the
 * answers must come from the current state of the scene. Expected distances follow from the
 * default shapes, which reach 0.5 from their centre along the tested axis.
 */
namespace Grimsquad.Tests;

public sealed class QueryTests : WorldFixture
{
    /// <summary>
    /// A layer's index, not a mask: to search this layer alone, a query needs 1 &lt;&lt; 9.
    /// </summary>
    private const int Wall = 9;

    /// <summary>
    /// Passed to the queries that return several hits, which fill it. The test framework creates a
    /// new instance for each test, so it starts empty.
    /// </summary>
    private readonly List<RayHit> _hits = [];

    [Fact]
    public void ARayStopsAtTheFirstColliderThatItMayHit()
    {
        Box("Near", new(0, 0, 5));
        Box("Far", new(0, 0, 10), layer: Wall);
        Box("Overlooked", new(0, 0, 2), layer: 2);
        Box("Zone", new(0, 0, 3), isTrigger: true);

        // The direction has a length of 7, yet the distance below is 4.5, the way to the front
        // face at 5 - 0.5. So the direction's length neither scales the result nor limits the ray.
        // The box on layer 2 and the trigger are nearer, but a default query passes through both.
        Assert.True(Physics.Raycast(Vector3.Zero, new(0, 0, 7), out var hit));
        Assert.Equal("Near", hit.sceneObject.name);
        Near(new(0, 0, 4.5f), hit.point);
        Near(new(0, 0, -1), hit.normal);
        Assert.Equal(4.5f, hit.distance, 4);

        Assert.True(Physics.Raycast(Vector3.Zero, Vector3.UnitZ, out hit, mask: 1 << Wall));
        Assert.Equal("Far", hit.sceneObject.name);
        // Allowing triggers doesn't widen the mask: the box on layer 2 is still passed at 2, and
        // the zone at 3 is the first hit.
        Assert.True(Physics.Raycast(Vector3.Zero, Vector3.UnitZ, out hit, hitTriggers: true));
        Assert.Equal("Zone", hit.sceneObject.name);
        Assert.False(Physics.Raycast(Vector3.Zero, Vector3.UnitZ, out _, length: 4.4f));
        Assert.False(Physics.Raycast(Vector3.Zero, -Vector3.UnitZ, out _));
        // A ray without a direction hits nothing, rather than throwing.
        Assert.False(Physics.Raycast(Vector3.Zero, Vector3.Zero, out _));

        Assert.True(Physics.RaycastAll(Vector3.Zero, Vector3.UnitZ, _hits, mask: Physics.AllLayers, hitTriggers: true));
        // The hits come sorted by distance, 2, 3, 5 and 10, although the boxes were created in
        // another order.
        Assert.Equal(["Overlooked", "Zone", "Near", "Far"], _hits.Select(found => found.sceneObject.name));
    }

    [Fact]
    public void ASphereStopsWhereItsSurfaceTouches()
    {
        Box("Beside", new(0.9f, 0, 5));
        Assert.False(Physics.Raycast(Vector3.Zero, Vector3.UnitZ, out _));
        Assert.True(Physics.SphereCast(Vector3.Zero, 0.5f, Vector3.UnitZ, out var hit, length: 20));
        Near(new(0.4f, 0, 4.5f), hit.point, 0.01f);
        // The distance is how far the centre travels. The box's edge is 0.4 to the side at a depth
        // of 4.5, so a sphere with radius 0.5 touches it when its centre is sqrt(0.25 - 0.16) =
        // 0.3 before that depth, at 4.2.
        Assert.Equal(4.2f, hit.distance, 2);
        Assert.False(Physics.SphereCast(Vector3.Zero, 0.5f, Vector3.UnitZ, out _, length: 4.1f));
        Assert.True(Physics.SphereCastAll(Vector3.Zero, 0.5f, Vector3.UnitZ, _hits));
        Assert.Single(_hits);
    }

    [Theory]
    [InlineData(typeof(BoxCollider))]
    [InlineData(typeof(SphereCollider))]
    [InlineData(typeof(CapsuleCollider))]
    public void ACastIgnoresCollidersItStartsIn(Type shape)
    {
        new SceneObject("Self", self =>
        {
            if (shape == typeof(BoxCollider))
                self.Add<BoxCollider>();
            else if (shape == typeof(SphereCollider))
                self.Add<SphereCollider>();
            else
                self.Add<CapsuleCollider>();
        });
        Box("Other", new(0, 0, 3));
        // This is about 0.24 from the centre, so even the sphere of 0.2 used below starts wholly
        // within the smallest shape, whose radius is 0.5.
        var inside = new Vector3(0.1f, 0.2f, 0.1f);
        Assert.True(Physics.Raycast(inside, Vector3.UnitZ, out var hit));
        Assert.Equal("Other", hit.sceneObject.name);
        Assert.True(Physics.SphereCast(inside, 0.2f, Vector3.UnitZ, out hit));
        Assert.Equal("Other", hit.sceneObject.name);
        // From outside, the same collider is hit, which shows that it was passed over only because
        // the cast began in it.
        Assert.True(Physics.Raycast(new(0, 0, -3), Vector3.UnitZ, out hit));
        Assert.Equal("Self", hit.sceneObject.name);
        Assert.Equal(2.5f, hit.distance, 3);
    }

    [Fact]
    public void QueriesSeeTheLatestChanges()
    {
        var parent = new SceneObject("Parent");
        var collider = parent.AddChild("Child", child => child.Add<BoxCollider>()).Get<BoxCollider>()!;
        bool IsAt(float x) => Physics.CheckSphere(new(x, 0, 0), 0.1f);

        Assert.True(IsAt(0));
        parent.transform.position = new(10, 0, 0);
        Assert.Equal(10, collider.bounds.center.X);
        Assert.True(IsAt(10) && !IsAt(0));
        parent.transform.position = new(20, 0, 0);
        Assert.True(IsAt(20) && !IsAt(10));
        collider.size = new(6, 1, 1);
        // The box now spans 17 to 23. The probe has a radius of 0.1, so at 23.2 it reaches back
        // only to 23.1.
        Assert.True(IsAt(22.9f) && !IsAt(23.2f));
        collider.center = new(3, 0, 0);
        Assert.True(IsAt(25.9f) && !IsAt(19));
        parent.transform.localScale = new(2, 1, 1);
        // The parent's scale applies to the offset and the size: 20 + 3 * 2 = 26 for the centre, 3
        // * 2 = 6 for the half width.
        Assert.Equal(new(26, 0, 0), collider.bounds.center);
        Assert.Equal(new(6, 0.5f, 0.5f), collider.bounds.extents);

        collider.enabled = false;
        Assert.False(IsAt(26));
        collider.enabled = true;
        Assert.True(IsAt(26));
        parent.SetActive(false);
        // Moved while inactive, the collider must turn up at the new place once it is active
        // again: 0 + 3 * 2 = 6.
        parent.transform.position = Vector3.Zero;
        Assert.False(IsAt(26));
        parent.SetActive(true);
        Assert.True(IsAt(6) && !IsAt(26));
        collider.isTrigger = true;
        Assert.False(IsAt(6));
        SceneObject.Destroy(parent);
        // Being solid again would make the collider visible to the query, so this shows that a
        // change after destruction doesn't bring it back.
        collider.isTrigger = false;
        RunFrames(1);
        Assert.False(IsAt(6));
    }

    [Fact]
    public void OverlapsAreExact()
    {
        var turned = Box("Turned", new(0, 0, 0), size: new(4, 1, 1));
        turned.transform.rotation = Headings.ToRotation(45);
        new SceneObject("Post", post => post.Add<CapsuleCollider>(capsule => capsule.center = new(5, 1, 0)));

        // The turned box's bounds reach 1.77 along x and z, so the point is inside them. But it
        // lies 1.7 out across the narrow side, which ends at 0.5. The next point lies as far out
        // along the long side, which ends at 2.
        Assert.False(Physics.CheckSphere(new(1.2f, 0, 1.2f), 0.3f)); // within the bounds, off the box
        Assert.True(Physics.CheckSphere(new(1.2f, 0, -1.2f), 0.3f));
        Assert.True(Physics.CheckBox(new(5, 0, 0), new(1, 1, 1), Quaternion.Identity)); // the post
        // The axis-aligned bounds of the two boxes overlap, but along the diagonal between them
        // there is a gap.
        Assert.False(Physics.CheckBox(new(2, 0, 2), new(0.5f, 0.5f, 1.4f), Headings.ToRotation(45)));
        Assert.False(Physics.CheckSphere(new(5.45f, 2.45f, 0), 0.1f)); // beside the round end
    }

    private static SceneObject Box(string name, Vector3 position, Vector3? size = null,
        int layer = 0, bool isTrigger = false) => new(name, box =>
    {
        box.transform.position = position;
        box.layer = layer;
        box.Add<BoxCollider>(collider =>
        {
            // Vector3.One isn't a compile-time constant and so can't be the parameter's default,
            // hence the null.
            collider.size = size ?? Vector3.One;
            collider.isTrigger = isTrigger;
        });
    });

    private static void Near(Vector3 expected, Vector3 actual, float within = 1e-4f) =>
        Assert.True(Vector3.Distance(expected, actual) < within, $"{actual} isn't {expected}.");
}
