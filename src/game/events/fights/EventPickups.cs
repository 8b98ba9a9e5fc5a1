using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Missions;

namespace Grimsquad.Events;

/// <summary>Items that enemies drop in live events, in a beam of light.</summary>
internal static class EventPickups
{
    public static readonly Template
        Hourglass = Make("Hourglass", Prizes.Hourglass, 0.85f, fades: true),
        Present = Make("Present", Prizes.Present, 1.3f, fades: true, isToBeFetched: true),
        Lantern = Make("Lantern", Prizes.Lantern, 0.9f, fades: true, isToBeFetched: true),
        Parcel = Make("Parcel", Prizes.Present, 1.3f, fades: false, isToBeFetched: true);

    /// <summary>Seconds in which the player sees what an enemy has dropped before it can fly to him.</summary>
    private const float SeenSeconds = 0.8f;

    /// <summary>Marks the place where enemies appear in modes with carriers, so that the player can wait there.</summary>
    public static readonly Template Burrow = new("Burrow", static place =>
        place.Add<GroundRing>(static ring =>
        {
            GroundSigns.MarkEnemy(ring);
            ring.radius = 1;
        }));

    private static Template Make(string name, Lazy<Mesh> model, float size, bool fades, bool isToBeFetched = false) => new(name, item =>
    {
        item.Add<CollectHandler>(pickup =>
        {
            if (isToBeFetched)
                pickup.PickupDelayTime = SeenSeconds;
        });
        if (model == Prizes.Hourglass)
            item.Add<FloatingMark>(static mark =>
            {
                mark.icon = Icons.Hourglass;
                mark.text = "+" + string.Format(Localizer.text("UNIT_SECONDS"), 8);
                mark.height = 1.6f;
            });
        if (model == Prizes.Lantern)
            item.Add<PointLight>(static light => (light.color, light.radius) = (Palette.Lamp, 5));
        var shape = item.AddChild("Model", body =>
        {
            body.transform.localPosition = new Vector3(0, -0.6f, 0);
            body.transform.localScale = new Vector3(size);
            body.Add<MeshRenderer>(renderer => renderer.mesh = model.Value);
        });
        var light = GroundSigns.AddPrize(item);
        if (fades)
            item.Add<FadesAway>(fading => (fading.model, fading.light) = (shape, light));
    });
}
