/*
 * Defines the seasonal hats and puts them on the leader's figure. Hats pairs each season with a
 * hat template, a template for the specks around it, and its fit on the head. The player gets the
 * whole table through his DecoHandler, while PutHatOn serves other figures of the selected
 * character and picks the hat by the configured season. Both ways replace the figure's model with
 * a bareheaded one, so that two hats don't overlap.
 */
using Grimsquad.Combat;

namespace Grimsquad.Content;

using static DecoHandler.DecoType;

/// <summary>
/// Seasonal hats for the squad leader. He wears them instead of his own. Players still know him by his face, and the cap has his colour.
/// </summary>
internal static class Seasons
{
    public static readonly DecoHandler.Decoration[] Hats =
    [
        Worn(DecoHaloween, new(0, 0.32f, -0.02f), 0.5f, back: 8, Hat("Pumpkin", static pumpkin =>
        {
            pumpkin.Blob(new Vector3(0, 0.22f, 0), new Vector3(0.3f, 0.26f, 0.3f),
                Color.Hex("B5532A"), Color.Hex("F08A3A"), roughness: 0.06f);
            pumpkin.Bar(new Vector3(0, 0.44f, 0), new Vector3(0.05f, 0.56f, 0), 0.06f, Palette.DarkLeaf);
            foreach (int side in BodyBuilder.Sides)
                pumpkin.Box(side * 0.06f, 0.24f, 0.24f, side * 0.16f, 0.32f, 0.31f, Palette.Lamp.Glowing(1));
        }), Air("Embers", Palette.Orange, gravity: -0.05f)),
        Worn(DecoChristmas, new(-0.03f, 0.01f, -0.01f), 0.86f, back: 0, Hat("Cap", static cap =>
        {
            cap.Cylinder(0, 0, 0.255f, 0.275f, 0.37f, 0.275f, 10, Palette.Cream);
            // Switched on just for the cloth, which is white so that the leader's colour shows
            // unchanged. The brim and the bobble stay cream, so it has to be switched off again
            // before the bobble.
            cap.isTinted = true;
            cap.Cylinder(0, 0, 0.36f, 0.255f, 0.48f, 0.225f, 10, Color.White);
            cap.Cylinder(0, 0, 0.48f, 0.225f, 0.72f, 0.05f, 10, Color.White);
            cap.isTinted = false;
            cap.Blob(new Vector3(0, 0.74f, 0), new Vector3(0.075f), Palette.Cream, Palette.Cream);
        }), Air("Flakes", Color.White, gravity: 0.05f)),
    ];

    /// <summary>Puts the seasonal hat on a soldier, if this character wears one.</summary>
    public static void PutHatOn(SceneObject soldier, CharacterIds id)
    {
        if (HatOf(id) is not { } hat)
            return;
        // Comes after the check, so that a figure without a seasonal hat keeps his own.
        TakeOwnHatOff(soldier);
        hat.PutOn(soldier.transform.Find("Head")!);
    }

    /// <summary>
    /// Swaps the whole model for the selected character's bareheaded one, whoever is passed in. So
    /// call it just for figures of that character, and after the Figure has been added.
    /// </summary>
    public static void TakeOwnHatOff(SceneObject leader) =>
        leader.Get<Figure>()!.model = Soldiers.Of(GameData.Instance.Player.selectedCharacterId, Palette.Leader, isBareheaded: true);

    /// <summary>
    /// Without loaded game data the right side is null, which differs from any id, so the answer is
    /// null and nobody gets a hat.
    /// </summary>
    public static DecoHandler.Decoration? HatOf(CharacterIds id) => id != GameData.FindLoaded()?.Player.selectedCharacterId ? null
        : Array.Find(Hats, static hat => hat.Type == DecoHandler.GetConfiguredType());

    /// <summary>
    /// The angle for back is negated to tilt the hat backwards, and all hats lean by 8 degrees:
    /// back 8 gives (-8, 0, -8), back 0 gives (0, 0, -8).
    /// </summary>
    private static DecoHandler.Decoration Worn(DecoHandler.DecoType season, Vector3 place, float scale, float back, Template hat,
        Template air) => new(season, hat, air)
    {
        HeadPivotOffset = place, HeadScaleMultiplier = scale, HeadAdditionalRotation = new Vector3(-back, 0, -8),
    };

    private static Template Hat(string name, Action<MeshBuilder> build)
    {
        // The mesh is built once per hat and shared. Size and tint depend on the selected
        // character, so they are set on the object and not baked into the mesh.
        var mesh = new Lazy<Mesh>(() => MeshBuilder.Make(build));
        return new Template(name, worn => worn.AddChild("Shape", shape =>
        {
            var leader = GameData.Instance.Player.selectedCharacterId;
            shape.transform.localScale = new Vector3(leader switch
            {
                CharacterIds.CHARACTER_FLAMETHROWER => 1.18f, // her hood is thick
                CharacterIds.CHARACTER_MACHINE_GUN => 1.12f,
                _ => 1,
            });
            shape.Add<MeshRenderer>(renderer => (renderer.mesh, renderer.tint) = (mesh.Value, Soldiers.ColourOf(leader)));
        }));
    }

    /// <summary>A few small specks that float around the wearer's hat, clear of the fight.</summary>
    private static Template Air(string name, Color color, float gravity) => new(name, specks => specks.AddChild("Specks", around =>
    {
        around.transform.localPosition = new Vector3(0, 2, 0);
        around.Add<ParticleEmitter>(speck =>
        {
            Effects.Burst(speck, ParticleShape.Glow, 0, Gradient.Fading(color, 0.5f), size: (0.04f, 0.07f), speed: (0.1f, 0.3f),
                spread: 180, lifetime: (0.6f, 1), gravity: gravity);
            speck.rate = 4;
            // Four specks a second that live up to 1 s make about four at a time, so the cap fits
            // the rate.
            speck.most = 4;
            speck.isLooping = true;
            speck.duration = 1;
            speck.radius = 0.35f;
        });
    }));
}
