/*
 * Builds a table of which type uses which type of another folder, and fails on pairs that a rule
 * forbids. TypesUsedBy takes the types from declarations and, through MembersUsedBy, from
 * instructions; PartsOf then splits arrays and generics, and nested types are counted as their
 * outermost one. The result is stored once in Uses, grouped by the user's folder, and the folder
 * tests query it through FindUses. The tests for combat's floors and for the console scan the
 * types again, because Uses holds neither pairs within one folder nor single members.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace Grimsquad.Tests;

/// <summary>
/// Checks which of the game's folders use which others, as ARCHITECTURE.md describes. It reads the compiled code, in which a folder
/// is known by its namespace, and constants are no longer visible.
/// </summary>
public sealed class LayersTests
{
    /// <summary>
    /// DeclaredOnly charges a use to the type that declares the member. Without it, a subclass in
    /// another folder would also answer for what its base class uses.
    /// </summary>
    private const BindingFlags All =
        BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>The layers, lowest first. The folders "state", "services" and "progression" stand beside them.</summary>
    private static readonly string[] Layers =
        ["core", "presentation", "widgets", "shop", "combat", "enemies", "mission", "mapgen", "content", "events", "screens", "setup",
        "devtools", "trials"];

    /// <summary>The floors of combat, lowest first. They share a namespace, so a type's floor is known by its source file.</summary>
    private static readonly string[] Floors =
        ["specs", "signs", "fight", "status", "attack", "bullets", "soldiers", "minds", "blasts", "player", "pickups", "weapons",
        "controls", "camera", "gear", "commands"];

    /// <summary>Each class with the types of other folders that it uses.</summary>
    private static readonly ILookup<string, (Type user, Type used)> Uses =
        (from type in typeof(GameData).Assembly.GetTypes()
         from used in TypesUsedBy(type).SelectMany(PartsOf)
         let use = (user: CompiledCode.Outermost(type), used: CompiledCode.Outermost(used))
         where FolderOf(use.used) != "" && FolderOf(use.user) != FolderOf(use.used)
         select use).Distinct().ToLookup(static use => FolderOf(use.user));

    /// <summary>
    /// Each folder is checked against the rest of the list after it: "shop" at index 3 against
    /// Layers[4..], from "combat" to "trials". The last one gets an empty list.
    /// </summary>
    [Fact]
    public void AFolderUsesNoHigherLayer() =>
        Assert.Empty(Layers.SelectMany(static (folder, layer) => FindUses(folder, Layers[(layer + 1)..])));

    [Fact]
    public void AFloorOfCombatUsesNoHigherOne()
    {
        // Only outermost types get a floor. Nested ones, such as the code of lambdas, find theirs
        // through Outermost in the query below.
        var floors = typeof(GameData).Assembly.GetTypes().Where(static type => FolderOf(type) == "combat" && !type.IsNested)
            .ToDictionary(static type => type, FloorOf);
        // This has to come first: a type at -1 would never count as higher than its user, and as a
        // user it would make Floors[-1] throw while the message is built.
        Assert.DoesNotContain(-1, floors.Values);
        Assert.Empty(from type in typeof(GameData).Assembly.GetTypes()
                     let user = CompiledCode.Outermost(type)
                     where floors.ContainsKey(user)
                     from part in TypesUsedBy(type).SelectMany(PartsOf).Select(CompiledCode.Outermost).Distinct()
                     where floors.TryGetValue(part, out int floor) && floor > floors[user]
                     select $"{user.Name} in {Floors[floors[user]]} uses {part.Name} in {Floors[floors[part]]}");

        // A path that ends in "/game/combat/weapons/Gun.cs" leaves "weapons", which is floor 11. A
        // file directly in the combat folder, or a type without a known file, gives -1.
        static int FloorOf(Type type) =>
            Array.IndexOf(Floors, SourceFiles.Of(type)?.Replace('\\', '/').Split("/game/combat/")[^1].Split('/')[0]);
    }

    /// <summary>
    /// The row for "state" leaves out "shop" and "progression", because the two tests below allow
    /// it a part of each.
    /// </summary>
    [Theory]
    [InlineData("core", "state", "services", "progression", "content")]
    [InlineData("services", "state", "progression", "presentation", "widgets", "shop", "combat", "enemies",
        "mission", "mapgen", "content", "events", "screens", "setup", "devtools", "trials")]
    [InlineData("state", "presentation", "widgets", "combat", "enemies",
        "mission", "mapgen", "content", "events", "screens", "setup", "devtools", "trials")]
    [InlineData("progression", "widgets", "shop", "combat", "enemies",
        "mission", "mapgen", "content", "events", "screens", "setup", "devtools", "trials")]
    public void AFolderDoesNotUse(string folder, params string[] others) => Assert.Empty(FindUses(folder, others));

    [Fact]
    public void OfTheShopTheProfileOnlyKnowsOrders() =>
        Assert.All(FindUses("state", ["shop"]), static use => Assert.Equal(typeof(PlayerData), use.user));

    /// <summary>Missions, cards and ranks, but not the rules for winning them, which use the player's state themselves.</summary>
    [Fact]
    public void OfTheProgressionTheStateOnlyKnowsDefinitions() =>
        Assert.DoesNotContain(FindUses("state", ["progression"]), static use => use.used is { IsAbstract: true, IsSealed: true });

    /// <summary>Commands set values that combat reads, such as those in <c>Cheats</c>.</summary>
    [Theory]
    [InlineData("combat")]
    [InlineData("enemies")]
    [InlineData("mission")]
    public void CombatDoesNotUseTheConsole(string folder)
    {
        // Reading the property compiles to a call of its getter, so that is the member to search
        // for.
        var console = typeof(ConsoleManager).GetProperty(nameof(ConsoleManager.Instance))!.GetMethod;
        Assert.DoesNotContain(typeof(GameData).Assembly.GetTypes(),
            type => FolderOf(type) == folder && MembersUsedBy(type).Contains(console));
    }

    /// <summary>
    /// An unknown folder name gives an empty result, not an error, so names in the rules must be
    /// spelled as FolderOf returns them.
    /// </summary>
    private static IEnumerable<(Type user, Type used)> FindUses(string folder, string[] others) =>
        Uses[folder].Where(use => others.Contains(FolderOf(use.used)));

    /// <summary>
    /// The special cases must precede the general one, which would turn "Grimsquad.Missions" into
    /// "missions", a name that no rule has. "Grimsquad" alone, "Grimsquad.Platform" and foreign
    /// namespaces give "", and Uses drops what is used from there.
    /// </summary>
    private static string FolderOf(Type type) => type.Namespace?.Split('.') switch
    {
        ["Grimsquad", "Missions", ..] => "mission",
        ["Grimsquad", "Utility", ..] => "core",
        ["Grimsquad", "Helvix", ..] => "core",
        ["Grimsquad", not "Platform", ..] and [_, var name, ..] => name.ToLowerInvariant(),
        _ => "",
    };

    /// <summary>
    /// The result can hold nulls, such as the base type of an interface, and whole arrays or
    /// generics, so callers pass it through PartsOf. A call of a generic method counts for its
    /// declaring type and its type arguments; a type named in the code counts as itself, and any
    /// other member as its declaring type.
    /// </summary>
    private static IEnumerable<Type?> TypesUsedBy(Type type) =>
    [
        type.BaseType, .. type.GetInterfaces(), .. type.GetFields(All).Select(static field => field.FieldType),
        .. type.GetMethods(All).SelectMany(static method =>
            method.GetParameters().Select(static parameter => parameter.ParameterType).Append(method.ReturnType)),
        .. MembersUsedBy(type).SelectMany(static member =>
            member is MethodInfo { IsGenericMethod: true } method ? [method.DeclaringType, .. method.GetGenericArguments()]
            : (IEnumerable<Type?>)[member as Type ?? member.DeclaringType]),
    ];

    /// <summary>
    /// Only these operands are tokens that ResolveMember can look up here; numbers, texts and jumps
    /// are not. Code names type parameters by position, so the arguments of the type and the method
    /// are needed to resolve them. Constructors throw when asked for generic arguments, hence the
    /// check of IsGenericMethod.
    /// </summary>
    private static IEnumerable<MemberInfo> MembersUsedBy(Type type) =>
        from part in CompiledCode.Read(type)
        where part.instruction.OperandType is OperandType.InlineMethod or OperandType.InlineField
            or OperandType.InlineType or OperandType.InlineTok
        select part.method.Module.ResolveMember(part.operand, type.GetGenericArguments(),
            part.method.IsGenericMethod ? part.method.GetGenericArguments() : null);

    /// <summary>The types of which an array, reference or generic type consists.</summary>
    private static IEnumerable<Type> PartsOf(Type? type) => type switch
    {
        null => [],
        { HasElementType: true } => PartsOf(type.GetElementType()),
        { IsConstructedGenericType: true } => type.GetGenericArguments().SelectMany(PartsOf).Append(type.GetGenericTypeDefinition()),
        _ => [type],
    };
}
