/*
 * Hands out the finished figure for each kind of zombie, in a first or second variant. The public
 * methods only choose a builder and its measures; Get does the work, building body and joints at
 * the first request and returning the same object afterwards. A change made to a returned model is
 * therefore seen by all who use it.
 */
namespace Grimsquad.Content;

/// <summary>The bodies of zombies, by kind. Each is built when first needed.</summary>
public static class Zombies
{
    private static readonly Dictionary<string, FigureModel> Made = [];

    /// <summary>
    /// Spreads any number over three kinds: 3 gives a clerk, 4 a mechanic, 5 a student. Negative
    /// remainders, as for -1, fall to the student.
    /// </summary>
    public static FigureModel Townsperson(int individual, bool second = false) => (individual % 3) switch
    {
        0 => Clerk(second),
        1 => Mechanic(second),
        _ => Student(second),
    };

    public static FigureModel Clerk(bool second = false) => Get(Townspeople.Clerk, second);
    public static FigureModel Mechanic(bool second = false) => Get(Townspeople.Mechanic, second);
    public static FigureModel Student(bool second = false) => Get(Townspeople.Student, second);
    /// <summary>
    /// The class needs its Content prefix here, since the plain name means this method.
    /// </summary>
    public static FigureModel Runner(bool second = false) => Get(Content.Runner.Build, second, shoulder: 0.29f, hip: 0.09f);
    public static FigureModel Toxic(bool second = false) => Get(Content.Toxic.Build, second, 1.12f, 0.44f, 0.17f);
    public static FigureModel Anarchist(bool second = false) => Get(Content.Anarchist.Build, second);
    public static FigureModel Housewife(bool second = false) => Get(Content.Housewife.Build, second, 0.98f, 0.29f);
    public static FigureModel Firefighter(bool second = false) => Get(Content.Firefighter.Build, second, 1.06f, 0.37f, 0.13f);
    public static FigureModel Bomber(bool second = false) => Get(Content.Bomber.Build, second, 1.02f, 0.34f, 0.13f);
    public static FigureModel Punk(bool second = false) => Get(Content.Punk.Build, second);
    public static FigureModel Footballer(bool second = false) => Get(Content.Footballer.Build, second, 1.1f, 0.4f, 0.14f);
    public static FigureModel Reveller() => Get(Content.Reveller.Build, false);
    public static FigureModel Hopper() => Get(Content.Hopper.Build, false);

    private static FigureModel Get(Action<MeshBuilder, Flesh> build, bool second, float scale = 1, float shoulder = 0.32f, float hip = 0.11f)
    {
        // The key is made of class, method and variant, such as "Toxic.Build False". Scale and
        // joints aren't in it, so a second call for the same builder with other measures would get
        // the first model.
        string name = $"{build.Method.DeclaringType!.Name}.{build.Method.Name} {second}";
        if (!Made.TryGetValue(name, out var model))
        {
            var body = new MeshBuilder();
            build(body, second ? Flesh.Second : Flesh.First);
            // Stored only after the builder has succeeded, so one that throws leaves no entry. The
            // joints are set apart from the mesh and have to suit its width: the footballer's
            // chest is 0.33 and its shoulder 0.4.
            Made[name] = model = new FigureModel(name, body.Build(), Anatomy.Joints(shoulder, hip)) { scale = scale };
        }
        return model;
    }
}
