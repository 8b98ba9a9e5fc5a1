namespace Grimsquad.Content;

/// <summary>The squad's bodies. Each wears the accent of its part in play: the leader's orange, or the squad's cyan.</summary>
public static class Soldiers
{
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
