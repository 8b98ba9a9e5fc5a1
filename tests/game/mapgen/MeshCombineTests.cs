/*
 * Covers two ways of merging meshes. MeshCombine replaces a cell by merged meshes under the cell's
 * parent, one for each kind of surface, and keeps colliders and marked objects.
 * CombineChildrenPrime merges the children of its own object, and can either be undone or destroy
 * the parts. The tests build small scenes from one shared triangle and run frames, because merging
 * may take place some frames after the component is added.
 */
using Grimsquad.Mapgen;
using Grimsquad.Presentation;

namespace Grimsquad.Tests.Mapgen;

public class MeshCombineTests : WorldFixture
{
    /// <summary>
    /// Carries nothing but the marker interface, which keeps its object and the children below it
    /// out of the merge.
    /// </summary>
    private sealed class Collectibles : Component, IStaysApart;

    /// <summary>
    /// A triangle facing up: the cross product of its edges (0, 0, 1) and (1, 0, 0) is (0, 1, 0),
    /// the same as its normals. The check for faces turned inside out relies on this order of
    /// indices.
    /// </summary>
    private static readonly Mesh Corner =
        new([new(new(0, 0, 0), Vector3.UnitY, 1), new(new(0, 0, 1), Vector3.UnitY, 1), new(new(1, 0, 0), Vector3.UnitY, 1)], [0, 1, 2]);

    private readonly SceneObject _city;

    public MeshCombineTests() => _city = new SceneObject("City");

    [Fact]
    public void MeshesBecomeOneAndCollidersStayWhereTheyAre()
    {
        var cell = _city.AddChild("Cell", cell => cell.transform.localPosition = new Vector3(10, 0, 0));
        cell.AddChild("Bench", bench =>
        {
            bench.transform.localPosition = new Vector3(1, 0, 2);
            bench.Add<MeshRenderer>(renderer => renderer.mesh = Corner);
            bench.Add<BoxCollider>();
        });
        // A negative scale on one axis reverses the winding of a triangle. The merge has to swap
        // its indices back, or the face would be seen from below.
        cell.AddChild("Mirrored", mirrored =>
        {
            mirrored.transform.localScale = new Vector3(-1, 1, 1);
            mirrored.Add<MeshRenderer>(renderer => renderer.mesh = Corner);
        });
        // The pane has the same mesh and settings as the mirrored part's renderer, so its name is
        // what brings it into the glass mesh.
        cell.AddChild("Glass roof", pane => pane.Add<MeshRenderer>(renderer => renderer.mesh = Corner));
        var coins = cell.AddChild("Coins", coins =>
        {
            coins.Add<Collectibles>();
            coins.AddChild("Coin", coin => coin.Add<MeshRenderer>(renderer => renderer.mesh = Corner));
        });
        cell.Add<MeshCombine>();
        RunFrames(2);

        Assert.False(cell.IsAlive());
        // The cell is gone by now, so the coins can only be active if they were moved out of it
        // first.
        Assert.True(coins.activeInHierarchy);
        var merged = _city.transform.Find("CombinedMesh [Solid]")!;
        var mesh = merged.sceneObject.Get<MeshRenderer>()!.mesh;
        // Two triangles of three corners, from the bench and the mirrored part. The pane has a
        // mesh of its own, and the coin stays apart.
        Assert.Equal(6, mesh.vertices.Length);
        // The corner is at (11, 0, 2) in the world. The merged mesh stores it relative to the
        // cell's place at X 10, which leaves (1, 0, 2).
        Assert.Equal(new Vector3(1, 0, 2), mesh.vertices[0].position);
        for (int i = 0; i < mesh.indices.Length; i += 3)
        {
            var (a, b, c) = (mesh.vertices[mesh.indices[i]], mesh.vertices[mesh.indices[i + 1]], mesh.vertices[mesh.indices[i + 2]]);
            Assert.True(Vector3.Dot(Vector3.Cross(b.position - a.position, c.position - a.position), a.normal) > 0,
                "A face is turned inside out.");
        }
        var pane = _city.transform.Find("CombinedMesh [Flat glass]")!.sceneObject.Get<MeshRenderer>()!;
        Assert.False(pane.castsShadow);
        // The glass is marked through the bone field of each vertex, not through a setting of the
        // renderer.
        Assert.All(pane.mesh.vertices, static corner => Assert.Equal(Vertex.Shadeless, corner.bone));
        // The collider keeps its place in the world: the cell's 10 plus the bench's 1 on X.
        Assert.Equal(new Vector3(11, 0, 2), merged.Find("Collider")!.position);
        Assert.True(Physics.CheckSphere(new Vector3(11, 0, 2), 0.1f));
    }

    [Fact]
    public void AMergeCanBeUndone()
    {
        var part = _city.AddChild("Part", part => part.Add<MeshRenderer>(renderer => renderer.mesh = Corner));
        // With frameToWait at 3 the parts are still visible after three frames, and the fourth
        // merges them.
        var combine = _city.Add<CombineChildrenPrime>(combine => (combine.combineOnStart, combine.frameToWait) = (true, 3));
        RunFrames(3);
        Assert.True(part.Get<MeshRenderer>()!.enabled);
        RunFrames(1);
        // The part's renderer is switched off but not destroyed, so that RevertCombine can switch
        // it on again.
        Assert.False(part.Get<MeshRenderer>()!.enabled);
        Assert.NotNull(Scenes.Find("Combined mesh"));
        _city.SetActive(false);
        // Find may return null for an inactive object, and that counts as hidden too.
        Assert.False(Scenes.Find("Combined mesh")?.activeInHierarchy ?? false);
        _city.SetActive(true);

        combine.RevertCombine();
        RunFrames(1);
        Assert.True(part.Get<MeshRenderer>()!.enabled);
        Assert.Null(Scenes.Find("Combined mesh"));
    }

    [Fact]
    public void MergedMeshesCanBeSolidLikeTheirParts()
    {
        _city.transform.position = new Vector3(10, 0, 0);
        foreach (float x in (float[])[0, 5])
        {
            _city.AddChild("Part", part =>
            {
                part.transform.localPosition = new Vector3(x, 0, 0);
                part.Add<MeshRenderer>(renderer => renderer.mesh = Corner);
            });
        }
        _city.Add<CombineChildrenPrime>(combine => (combine.destroyAfterOptimized, combine.addMeshColliderAfter) = (true, true)).Combine();
        RunFrames(1);
        // The parts lie at X 10 to 11 and 15 to 16. The sphere at 13 is in the gap and must hit
        // nothing, which a single box around both parts would fail.
        bool[] isSolid = [.. from x in (float[])[10.5f, 13, 15.5f] select Physics.CheckSphere(new Vector3(x, 0, 0.5f), 0.1f)];
        Assert.Equal([true, false, true], isSolid);
    }
}
