using Grimsquad.Combat;

namespace Grimsquad.Content;

internal static class Bodies
{
    /// <summary>A killed person's body: it takes on the victim's looks, is thrown by the hit, and bleeds.</summary>
    public static readonly Template Fallen = new("Fallen body", body =>
    {
        Figure figure = null!;
        var part = body.AddChild("Body", part =>
        {
            part.layer = Layers.Debris;
            Cast.Body(part);
            figure = part.Get<Figure>()!;
            part.Add<BoxCollider>(box => (box.center, box.size) = (new Vector3(0, 0.3f, 0), new Vector3(0.6f, 0.6f, 0.6f)));
            part.Add<Body>(rigid =>
            {
                rigid.mass = 12;
                rigid.freezes = Freeze.Rotation;
                rigid.isSmooth = true;
            });
            part.Add<StaysAshore>();
        });
        body.Add<AddExplosionForce>(force =>
        {
            force.BodyParts = [part];
            force.bodyPartElements = [part.Get<Body>()!];
            force.ScaleToZeroAnimTime = 0.4f; // the body has sunk into the ground by then
        });
        body.Add<Corpse>(corpse => corpse.figure = figure);
    });
}
