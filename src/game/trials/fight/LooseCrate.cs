/*
 * Builds crates from one shared template, and lets each be pushed along the flight of whatever
 * enters its trigger handler on the bullet layer, and slightly upwards.
 */
using Grimsquad.Content.City;

namespace Grimsquad.Trials;

/// <summary>A crate that stays where it is until it is shot or run into.</summary>
internal sealed class LooseCrate : Component
{
    private const float Size = 0.8f, PushOfBullet = 45;

    private Body _body = null!;

    public static readonly Template Template = new("Crate", static crate =>
    {
        var draft = new Draft(OldTown.Theme.district, 3);
        Loads.Crate(draft, Size);
        crate.Add<MeshRenderer>(renderer => renderer.mesh = draft.mesh.Build());
        // The box is raised by half its size, so the crate's origin lies on its underside.
        crate.Add<BoxCollider>(static box => (box.center, box.size) = (new Vector3(0, Size / 2, 0), new Vector3(Size)));
        crate.Add<Body>(static body => (body.mass, body.isSmooth) = (12, true));
        crate.Add<LooseCrate>();
    });

    /// <summary>Stacks six crates: three, two and one.</summary>
    public static void Stack(Vector3 at, float heading)
    {
        var turn = Headings.ToRotation(heading);
        for (int row = 0; row < 3; row++)
        {
            // Centres each row: the offsets are -1, 0 and 1 at the bottom, -0.5 and 0.5 in the
            // middle and 0 on top, each times 0.864, which leaves gaps of 0.064.
            for (int i = 0; i < 3 - row; i++)
                Template.Create(at + Vector3.Transform(new Vector3((i - (2 - row) / 2f) * Size * 1.08f, row * Size, 0), turn), turn);
        }
    }

    protected override void Awake() => _body = Get<Body>()!;

    protected override void OnTriggerEnter(Collider other)
    {
        if (other.sceneObject.layer == Layers.Bullet)
            _body.AddImpulse((other.transform.forward + Vector3.UnitY * 0.4f) * PushOfBullet);
    }
}
