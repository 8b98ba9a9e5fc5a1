using System.Buffers.Binary;
using System.Reflection;

namespace Grimsquad.Services;

/// <summary>
/// Finds settings that no code reads, such as misspelt ones. A value counts as read if a class contains both
/// its group and its name as texts.
/// </summary>
internal static class SettingReads
{
    private const byte LoadString = 0x72, StringToken = 0x70;
    private const BindingFlags All =
        BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly Lazy<HashSet<string>[]> Texts = new(static () =>
        [.. typeof(SettingReads).Assembly.GetTypes().GroupBy(Outermost, static type => type)
        .Select(static types => types.SelectMany(TextsOf).ToHashSet()).Where(static texts => texts.Count > 1)]);

    public static bool Exists(string group, string name) => Texts.Value.Any(texts => texts.Contains(group) && texts.Contains(name));

    private static Type Outermost(Type type) => type.DeclaringType is { } outer ? Outermost(outer) : type;

    private static IEnumerable<string> TextsOf(Type type) =>
        type.GetMethods(All).Concat<MethodBase>(type.GetConstructors(All)).SelectMany(TextsOf);

    /// <summary>The texts in a method's compiled code. Each load instruction is followed by the text's token of four bytes.</summary>
    private static IEnumerable<string> TextsOf(MethodBase method)
    {
        byte[] code = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        for (int i = 0; i + 4 < code.Length; i++)
        {
            if (code[i] == LoadString && code[i + 4] == StringToken)
                yield return method.Module.ResolveString(BinaryPrimitives.ReadInt32LittleEndian(code.AsSpan(i + 1)));
        }
    }
}
