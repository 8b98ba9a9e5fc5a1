using System.Reflection.Emit;

namespace Grimsquad.Services;

/// <summary>
/// Finds settings that no code reads, such as misspelt ones. A value counts as read if a class contains both
/// its group and its name as texts.
/// </summary>
internal static class SettingReads
{
    private static readonly Lazy<HashSet<string>[]> Texts = new(static () =>
        [.. typeof(SettingReads).Assembly.GetTypes().GroupBy(CompiledCode.Outermost, static type => type)
        .Select(static types => types.SelectMany(TextsOf).ToHashSet()).Where(static texts => texts.Count > 1)]);

    public static bool Exists(string group, string name) => Texts.Value.Any(texts => texts.Contains(group) && texts.Contains(name));

    private static IEnumerable<string> TextsOf(Type type) =>
        from part in CompiledCode.Read(type)
        where part.instruction == OpCodes.Ldstr
        select part.method.Module.ResolveString(part.operand);
}
