using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;

namespace Grimsquad.Tests;

/// <summary>
/// Checks in the compiled code that <see cref="ExternalOnlyAttribute"/> marks exactly what the game itself doesn't use, and
/// <see cref="SetOutsideAttribute"/> the options that it doesn't change. Trial scenes count as tests, because players don't see them.
/// </summary>
public sealed class ExternalOnlyTests
{
    private const BindingFlags All =
        BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly Assembly Game = typeof(GameData).Assembly;

    private static readonly ILookup<bool, Type> TypesByTrial =
        Game.GetTypes().ToLookup(static type => type.Namespace == "Grimsquad.Trials");

    /// <summary>For each member, the names of those that use it, and how.</summary>
    private static readonly ILookup<(Module, int), (string user, bool reads, bool sets)> Uses =
        FindUses([.. TypesByTrial[false].Where(static type => !IsMarked(type)), .. Assembly.Load("Grimsquad").GetTypes()]);

    private static readonly ILookup<(Module, int), (string user, bool reads, bool sets)> UsesInTests =
        FindUses([.. TypesByTrial[true], .. Assembly.Load("Grimsquad.Tests").GetTypes(), .. Assembly.Load("Grimsquad.Bench").GetTypes()]);

    /// <summary>Texts in the game's code, because clips call methods by their names.</summary>
    private static readonly HashSet<string> Texts =
        [.. from type in Game.GetTypes()
            from part in CompiledCode.Read(type)
            where part.instruction == OpCodes.Ldstr
            select part.method.Module.ResolveString(part.operand)];

    private static readonly List<MemberInfo> Members = [.. TypesByTrial[false].SelectMany(FindMembers)];

    /// <summary>The names of those with the mark. Methods of the same name count if all of them have it.</summary>
    private static readonly HashSet<string> Marked =
        [.. Members.GroupBy(NameOf).Where(static alike => alike.All(IsMarked)).Select(static alike => alike.Key)];

    [Fact]
    public void TheGameDoesNotUseWhatIsExternalOnly() => AssertNone("These are marked as [ExternalOnly], but the game uses them:",
        from member in Members
        where IsMarked(member) && IsUsed(member, hasDefault: false)
        select $"{NameOf(member)}, used by {string.Join(", ", UsesOf(member, Uses).Select(static use => use.user).Distinct())}");

    [Fact]
    public void WhatTheGameDoesNotUseIsExternalOnly() => AssertNone(
        "The game doesn't use these. If FixedNames.txt has them, mark them as [ExternalOnly], and what only they use. Else delete them:",
        from member in Members
        where !IsMarked(member) && !IsUsed(member, hasDefault: true) && !(member is MethodInfo && Texts.Contains(member.Name))
            && (FixedNamesTests.IsFixed(member) || !UsesOf(member, UsesInTests).Any())
        select NameOf(member));

    [Fact]
    public void OptionsThatTheGameDoesNotChangeAreSetOutside() => AssertNone(
        "Mark these as [SetOutside], because FixedNames.txt has them and the game never sets them. If one has the mark, remove it:",
        from member in Members
        where member is FieldInfo field && IsConstantHere(field) != field.IsDefined(typeof(SetOutsideAttribute))
        select NameOf(member));

    private static void AssertNone(string message, IEnumerable<string> names)
    {
        string[] all = [.. names.Distinct().Order()];
        Assert.True(all.Length == 0, $"{message}\n{string.Join("\n", all)}");
    }

    private static bool IsMarked(MemberInfo member) =>
        member.IsDefined(typeof(ExternalOnlyAttribute)) || member.DeclaringType is { } type && IsMarked(type);

    /// <summary>Whether the game calls it or, if it is a field, both sets and reads it.</summary>
    /// <param name="hasDefault">
    /// Whether its first value counts as set. The compiler leaves out the code that sets it to 0, so it can't be searched for.
    /// </param>
    private static bool IsUsed(MemberInfo member, bool hasDefault)
    {
        var uses = UsesOf(member, Uses).Where(use => !Marked.Contains(use.user)
            && (hasDefault || use.reads || !use.user.EndsWith("ctor", StringComparison.Ordinal))).ToList();
        return member is not FieldInfo || IsInJson(member) ? uses.Count > 0
            : uses.Exists(static use => use.reads) && (hasDefault || uses.Exists(static use => use.sets));
    }

    /// <summary>JSON sets and reads the fields of profiles and of the publisher's answers.</summary>
    private static bool IsInJson(MemberInfo member) => member.DeclaringType!.Namespace is "Grimsquad.State" or "Grimsquad.Services";

    /// <summary>Whether the game reads a field that always has its first value, though code outside may set it.</summary>
    private static bool IsConstantHere(FieldInfo field)
    {
        var type = field.DeclaringType!;
        return FixedNamesTests.IsFixed(field) && !field.IsInitOnly && !IsMarked(field) && !IsInJson(field)
            && (field.FieldType.IsValueType || field.FieldType == typeof(string)) // the contents of other objects can change
            && type.GetConstructors(All).All(static constructor => constructor.GetParameters().Length == 0)
            && IsUsed(field, hasDefault: true) && !UsesOf(field, Uses)
                .Any(use => use.sets && use.user != $"{type.FullName}..ctor" && !Marked.Contains(use.user));
    }

    /// <summary>Lists methods, properties, events and fields, except for constants and for what is called through a base type.</summary>
    private static IEnumerable<MemberInfo> FindMembers(Type type)
    {
        if (type.IsEnum || type.IsSubclassOf(typeof(Delegate)) || type.IsDefined(typeof(CompilerGeneratedAttribute)) || type.Name[0] == '<')
            return [];
        var inherited = type.IsInterface
            ? [] : type.GetInterfaces().SelectMany(kind => type.GetInterfaceMap(kind).TargetMethods).ToHashSet();
        return type.GetMembers(All).Where(member => member.Name.IndexOfAny(['<', '.']) < 0 && member switch
        {
            FieldInfo field => !field.IsLiteral && !field.IsDefined(typeof(CompilerGeneratedAttribute)),
            MethodInfo method => !method.IsSpecialName && method.Name is not ("Deconstruct" or "PrintMembers"),
            _ => member is PropertyInfo or EventInfo,
        } && !CodeOf(member).Any(code => code.GetBaseDefinition() != code || inherited.Contains(code)));
    }

    private static IEnumerable<MethodInfo> CodeOf(MemberInfo member) => member switch
    {
        PropertyInfo property => property.GetAccessors(nonPublic: true),
        EventInfo happening => [happening.AddMethod!, happening.RemoveMethod!],
        MethodInfo method => [method],
        _ => [],
    };

    private static IEnumerable<(string user, bool reads, bool sets)> UsesOf(MemberInfo member,
        ILookup<(Module, int), (string, bool, bool)> uses) =>
        member is FieldInfo ? uses[KeyOf(member)] : CodeOf(member).SelectMany(code => uses[KeyOf(code)]);

    private static ILookup<(Module, int), (string, bool, bool)> FindUses(IEnumerable<Type> users) =>
        (from type in users
         from part in CompiledCode.Read(type)
         where part.instruction.OperandType is OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineTok
         let used = part.method.Module.ResolveMember(part.operand, type.GetGenericArguments(),
             part.method.IsGenericMethod ? part.method.GetGenericArguments() : null)
         where used.Module.Assembly == Game && KeyOf(used) != KeyOf(part.method)
         let onlySets = part.instruction == OpCodes.Stfld || part.instruction == OpCodes.Stsfld
         let sets = onlySets || part.instruction == OpCodes.Ldflda || part.instruction == OpCodes.Ldsflda
         select (key: KeyOf(used), use: (NameOf(part.method), !onlySets, sets)))
        .Distinct().ToLookup(static use => use.key, static use => use.use);

    /// <summary>Identifies a member, whatever its type arguments are. A method that overrides another one counts as that one.</summary>
    private static (Module, int) KeyOf(MemberInfo member) => member is MethodInfo { IsVirtual: true } method
        && method.GetBaseDefinition() is { MetadataToken: var token } origin && origin.Module.Assembly == Game && (token & 0xFFFFFF) != 0
        ? (origin.Module, token) : (member.Module, member.MetadataToken);

    /// <summary>The name of a member, or of the one to which an accessor, a lambda or the code of a routine belongs.</summary>
    private static string NameOf(MemberInfo member)
    {
        string name = member.Name;
        var type = member.DeclaringType!;
        for (; type.Name[0] == '<' && type.DeclaringType != null; type = type.DeclaringType)
        {
            if (name[0] != '<' && type.Name.IndexOf('>') > 1)
                name = type.Name;
        }
        if (name[0] == '<' && name.IndexOf('>') is > 1 and var end)
            name = name[1..end];
        if (name.Split('_', 2) is ["get" or "set" or "add" or "remove", var owner])
            name = owner;
        return $"{type.FullName}.{name}";
    }
}
