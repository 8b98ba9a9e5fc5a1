using System.Buffers.Binary;
using System.Reflection;
using System.Reflection.Emit;

namespace Grimsquad.Services;

/// <summary>
/// Finds settings that no code reads, such as misspelt ones. A value counts as read if a class contains both
/// its group and its name as texts.
/// </summary>
internal static class SettingReads
{
    /// <summary>The first byte of instructions that have two.</summary>
    private const byte LongPrefix = 0xFE;

    private const BindingFlags All =
        BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly Dictionary<short, OpCode> Instructions =
        typeof(OpCodes).GetFields().Select(static field => (OpCode)field.GetValue(null)!).ToDictionary(static code => code.Value);

    private static readonly Lazy<HashSet<string>[]> Texts = new(static () =>
        [.. typeof(SettingReads).Assembly.GetTypes().GroupBy(Outermost, static type => type)
        .Select(static types => types.SelectMany(TextsOf).ToHashSet()).Where(static texts => texts.Count > 1)]);

    public static bool Exists(string group, string name) => Texts.Value.Any(texts => texts.Contains(group) && texts.Contains(name));

    private static Type Outermost(Type type) => type.DeclaringType is { } outer ? Outermost(outer) : type;

    private static IEnumerable<string> TextsOf(Type type) =>
        type.GetMethods(All).Concat<MethodBase>(type.GetConstructors(All)).SelectMany(TextsOf);

    /// <summary>The texts in a method's compiled code.</summary>
    private static IEnumerable<string> TextsOf(MethodBase method)
    {
        byte[] code = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        for (int i = 0; i < code.Length;)
        {
            var instruction = code[i] == LongPrefix ? Instructions[(short)(LongPrefix << 8 | code[i + 1])] : Instructions[code[i]];
            i += instruction.Size;
            if (instruction == OpCodes.Ldstr)
                yield return method.Module.ResolveString(BinaryPrimitives.ReadInt32LittleEndian(code.AsSpan(i)));
            i += instruction.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BinaryPrimitives.ReadInt32LittleEndian(code.AsSpan(i)),
                _ => 4,
            };
        }
    }
}
