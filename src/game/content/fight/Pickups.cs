using Grimsquad.Combat;
using Grimsquad.Missions;

namespace Grimsquad.Content;

/// <summary>What lies about to be taken.</summary>
internal sealed class Pickups : ContentSubject
{
    internal override void Register() => Resources.Add("Prefabs/AmmoPickup", static () =>
    {
        var box = new MeshBuilder();
        box.Box(-0.2f, -0.12f, -0.13f, 0.2f, 0.12f, 0.13f, Color.Hex("57604A"), bevel: 0.03f, hasBottom: true);
        box.Box(-0.21f, 0.03f, -0.14f, 0.21f, 0.07f, 0.14f, Palette.Lamp);
        for (int i = -1; i <= 1; i++)
            box.Cylinder(i * 0.11f, 0, 0.1f, 0.035f, 0.24f, 0.02f, 6, Palette.Mustard);
        var mesh = box.Build();
        return new Template("Ammunition", pickup =>
        {
            pickup.Add<MeshRenderer>(renderer => renderer.mesh = mesh);
            pickup.Add<CollectHandler>(collect => (collect.PickupDelayTime, collect.ShouldDestroyOnCollect) = (0.5f, false));
            pickup.Add<AmmoPickupHandler>();
        });
    });
}
