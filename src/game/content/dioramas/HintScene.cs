/*
 * Sets up a street under one root and lets the caller add figures and things to it in any order.
 * Place and Miniature.Heading convert each position and heading from the viewer's terms; figures
 * then go through the shared Diorama, while the crate and taxi are moved by Put.
 */
using Grimsquad.Content.City;

namespace Grimsquad.Content;

/// <summary>
/// The picture of a hint: a street with the leader and enemies. Places are in metres to the right of the middle and away from the viewer.
/// Heading 90 looks to the right, 180 at the viewer.
/// </summary>
internal sealed class HintScene
{
    private readonly SceneObject _root;
    private readonly CharacterIds _leader;
    private readonly Diorama _figures;

    public HintScene(SceneObject root, CharacterIds leader)
    {
        (_root, _leader, _figures) = (root, leader, new Diorama(root));
        root.AddChild("Ground", static ground => Miniature.BuildStreet(ground));
    }

    public void AddLeader(float right, float back, float heading) =>
        _figures.AddSoldier(_leader, Place(right, back), heading + Miniature.Heading);

    public void AddDead(EnemyIds id, float heading, params ReadOnlySpan<(float right, float back)> places)
    {
        foreach (var (right, back) in places)
            AddDead(id, heading, right, back, size: 1);
    }

    /// <summary>
    /// The individual comes from the place, so a picture repeats exactly: right -1.5 gives 35.
    /// Enemies with the same right share a number, whatever their back.
    /// </summary>
    public void AddDead(EnemyIds id, float heading, float right, float back, float size) =>
        _figures.AddDead(id, Place(right, back), heading + Miniature.Heading, individual: (int)(right * 10 + 50), size);

    public void AddGiant(EnemyIds id, float heading, float right, float back) =>
        _figures.AddDead(id, Place(right, back), heading + Miniature.Heading, individual: 0, size: 1.9f, isGiant: true);

    public void AddCrate(float right, float back) =>
        Put(_root.AddChild("Crate", static crate => Cast.SupplyCrate(crate)), right, back, heading: 155);

    public void AddTaxi(float right, float back) =>
        Put(Miniature.Model(_root, OldTown.Theme.district, 3, isWon: true, static (draft, _) => Cars.Taxi(draft)), right, back, heading: 0);

    private static void Put(SceneObject thing, float right, float back, float heading)
    {
        thing.transform.localPosition = Place(right, back);
        thing.transform.localRotation = Headings.ToRotation(heading + Miniature.Heading);
    }

    /// <summary>
    /// One step right gives (-0.71, 0.71) in x and z, the reverse of EventIslands.At, as the root
    /// is not turned here. Depth is stretched: one step back moves 1.6 m, to (-1.13, -1.13).
    /// </summary>
    private static Vector3 Place(float right, float back) => (new Vector3(-right, 0, right) - new Vector3(back, 0, back) * 1.6f) * 0.7071f;
}
