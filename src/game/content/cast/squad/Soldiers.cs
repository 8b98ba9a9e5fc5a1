namespace Grimsquad.Content;

/// <summary>The squad's bodies. The leader wears orange, the others colours of their own.</summary>
public static class Soldiers
{
    /// <summary>The character's own colour, worn beside the leader and shown on the card. No enemy glows in any of them.</summary>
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

    private static readonly Dictionary<string, FigureModel> Made = [];

    public static FigureModel Captain(Color accent) => Get(Content.Captain.Build, accent);
    public static FigureModel Stoker(Color accent) => Get(Content.Stoker.Build, accent);
    public static FigureModel Breacher(Color accent) => Get(Content.Breacher.Build, accent);
    public static FigureModel Grenadier(Color accent) => Get(Content.Grenadier.Build, accent, 1);
    public static FigureModel Gunner(Color accent) => Get(Content.Gunner.Build, accent, 1.12f);
    public static FigureModel Sheriff(Color accent) => Get(Content.Sheriff.Build, accent);
    public static FigureModel Santa(Color accent) => Get(Content.Santa.Build, accent);
    public static FigureModel Pyrotechnist(Color accent) => Get(Content.Pyrotechnist.Build, accent);
    public static FigureModel Electrician(Color accent) => Get(Content.Electrician.Build, accent);

    private static FigureModel Get(Action<MeshBuilder, Color> build, Color accent, float scale = 1.04f)
    {
        string name = $"{build.Method.DeclaringType!.Name} {accent.ToHex()}";
        if (!Made.TryGetValue(name, out var model))
        {
            var body = new MeshBuilder();
            build(body, accent);
            Made[name] = model = new FigureModel(name, body.Build(), Anatomy.Soldier) { scale = scale };
        }
        return model;
    }
}
