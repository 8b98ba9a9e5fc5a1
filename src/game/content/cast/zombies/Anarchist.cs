/*
 * Models the masked zombie in one pass over the body: limbs, trunk, head, and last the brick on
 * the weapon bone. The clothes take their colours in pairs through flesh, so one method serves
 * both variants. Scarf and hood come after the head because they are fitted around it.
 */
namespace Grimsquad.Content;

/// <summary>A hooded and masked zombie with a brick.</summary>
internal static class Anarchist
{
    public static void Build(MeshBuilder body, Flesh flesh)
    {
        var (hoodie, scarf) = (flesh.Cloth(Color.Hex("2E2A48"), Color.Hex("4A2E3E")), flesh.Cloth(Palette.Mustard, Palette.Cream));
        body.Arms(hoodie, hoodie, flesh.skin);
        body.Legs(flesh.Cloth(Color.Hex("6E7560"), Color.Hex("5A5468")), Palette.Ink);
        body.Hips(hoodie, 0.2f, 0.15f);
        body.Chest(hoodie, 0.27f, 0.17f);
        // A negative z is the back. The letter lies at -0.185, a little outside the chest's depth
        // of 0.17, or the cloth would cover it.
        body.Lettering("A", 0, 0.1f, -0.185f, 0.24f, Palette.Cream, weight: 1.6f);
        body.Spurs(flesh);
        body.ZombieHead(flesh);
        body.Body(scarf, 0.05f, new(-0.1f, 0.12f, 0.13f, 0.05f), new(0.03f, 0.172f, 0.185f, 0.035f), new(0.13f, 0.172f, 0.185f, 0.025f));
        // The hood is open around the face and pointed at the back.
        body.Body(hoodie.Times(1.25f), 0.06f, new(-0.08f, 0.2f, 0.14f, -0.1f), new(0.2f, 0.21f, 0.16f, -0.06f), new(0.38f, 0.18f, 0.19f, -0.01f),
            new(0.47f, 0.07f, 0.12f, -0.04f));
        body.Bar(new Vector3(0, 0.36f, -0.12f), new Vector3(0, 0.32f, -0.38f), 0.2f, hoodie.Times(1.25f), 0.02f);
        body.On(Bones.Weapon).Box(-0.07f, -0.05f, -0.04f, 0.07f, 0.06f, 0.2f, Palette.Brick, hasBottom: true);
    }
}
