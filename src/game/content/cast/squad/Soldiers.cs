namespace Grimsquad.Content;

/// <summary>
/// The squad's bodies. Each character has a silhouette and a colour of its own. The leader also wears orange at the neck and shoulder.
/// </summary>
public static class Soldiers
{
    private const float Usual = 1.04f;

    /// <summary>The character's own colour. No enemy glows in any of them.</summary>
    public static Color ColourOf(CharacterIds id) => id switch
    {
        CharacterIds.CHARACTER_FLAMETHROWER => Color.Hex("FFD24A"),
        CharacterIds.CHARACTER_SHOTGUN => Color.Hex("6FE39A"),
        CharacterIds.CHARACTER_GRENADE_LAUNCHER => Color.Hex("6DA8FF"),
        CharacterIds.CHARACTER_MACHINE_GUN => Color.Hex("F7A6C4"),
        CharacterIds.CHARACTER_SHOTGUN_SHERIFF => Color.Hex("F4EBD0"),
        CharacterIds.CHARACTER_SANTA => Color.Hex("7FE0C0"),
        CharacterIds.CHARACTER_CHINESE => Color.Hex("F2C14E"),
        CharacterIds.CHARACTER_BLACK_MALE => Color.Hex("A9C7FF"),
        _ => Color.Hex("FF8A4D"), // the captain's is close to that of the leader, who he usually is
    };

    private static readonly Dictionary<(CharacterIds, Color, bool), FigureModel> Made = [];

    /// <summary>Returns a character's body.</summary>
    /// <param name="mark">The colour at the neck and on a shoulder: that of the leader, or the character's own.</param>
    /// <param name="isBareheaded">Leaves out the hat, to make room for a seasonal one.</param>
    public static FigureModel Of(CharacterIds id, Color mark, bool isBareheaded = false)
    {
        if (Made.TryGetValue((id, mark, isBareheaded), out var made))
            return made;
        (Action<MeshBuilder, Color, Color> build, Action<MeshBuilder, Color>? addHat, float scale) = id switch
        {
            CharacterIds.CHARACTER_FLAMETHROWER => (Stoker.Build, Stoker.Hat, Usual),
            CharacterIds.CHARACTER_SHOTGUN => (Breacher.Build, Breacher.Hat, Usual),
            CharacterIds.CHARACTER_GRENADE_LAUNCHER => (Grenadier.Build, Grenadier.Hat, 1),
            CharacterIds.CHARACTER_MACHINE_GUN => (Gunner.Build, Gunner.Hat, 1.12f),
            CharacterIds.CHARACTER_SHOTGUN_SHERIFF => (Sheriff.Build, null, Usual),
            CharacterIds.CHARACTER_SANTA => (Santa.Build, null, Usual),
            CharacterIds.CHARACTER_CHINESE => (Pyrotechnist.Build, null, Usual),
            CharacterIds.CHARACTER_BLACK_MALE => (Electrician.Build, null, Usual),
            _ => ((Action<MeshBuilder, Color, Color>)Captain.Build, (Action<MeshBuilder, Color>?)Captain.Hat, Usual),
        };
        var body = new MeshBuilder();
        build(body, ColourOf(id), mark);
        if (!isBareheaded)
            addHat?.Invoke(body.On(Bones.Head), ColourOf(id));
        string name = $"{id} {mark.ToHex()}{(isBareheaded ? " bareheaded" : "")}";
        return Made[(id, mark, isBareheaded)] = new FigureModel(name, body.Build(), Anatomy.Soldier) { scale = scale };
    }
}
