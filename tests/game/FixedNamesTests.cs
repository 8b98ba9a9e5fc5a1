using System.Reflection;
using System.Runtime.CompilerServices;

namespace Grimsquad.Tests;

/// <summary>
/// Code outside this repository uses the names in FixedNames.txt: types as "Type", and everything in them as "Type.Member". They can't be
/// renamed or removed. All other names are free.
/// </summary>
public sealed class FixedNamesTests
{
    private const BindingFlags All =
        BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly Type[] Types = typeof(GameData).Assembly.GetTypes();

    private static readonly HashSet<string> Fixed = [.. ReadFixedNames()];

    [Fact]
    public void CodeOutsideFindsTheNamesItUses()
    {
        var names = Types.SelectMany(static type => NamesIn(type).Select(name => $"{NameOf(type)}.{name}"))
            .Concat(Types.Select(NameOf)).Concat(Types.SelectMany(FindExtensions)).ToHashSet();
        string[] missing = [.. Fixed.Where(name => !names.Contains(name)).Order()];
        Assert.True(missing.Length == 0, $"""
            Code outside this repository uses these names (see FixedNames.txt), but the game no longer has them:
            {string.Join("\n", missing)}
            """);
    }

    internal static bool IsFixed(MemberInfo member) => Fixed.Contains($"{NameOf(member.DeclaringType!)}.{member.Name}");

    private static IEnumerable<string> ReadFixedNames()
    {
        using var reader = new StreamReader(typeof(FixedNamesTests).Assembly.GetManifestResourceStream("FixedNames.txt")!);
        while (reader.ReadLine() is { } line)
            yield return line;
    }

    /// <summary>The name without the number of type parameters.</summary>
    private static string NameOf(Type type) => type.Name.Split('`')[0];

    /// <summary>The names of a type's own members, and of those it inherits.</summary>
    private static IEnumerable<string> NamesIn(Type type) =>
        type.GetMembers(All).Select(static member => member.Name).Concat(type.BaseType is { } origin ? NamesIn(origin) : [])
            .Concat(type.IsInterface ? type.GetInterfaces().SelectMany(NamesIn) : []);

    /// <summary>Extensions, under the name of the type that they extend.</summary>
    private static IEnumerable<string> FindExtensions(Type type) =>
        from method in type.IsDefined(typeof(ExtensionAttribute)) ? type.GetMethods(All) : []
        where method.GetParameters().Length > 0
        select $"{NameOf(method.GetParameters()[0].ParameterType)}.{method.Name.Replace("get_", "").Replace("set_", "")}";
}
