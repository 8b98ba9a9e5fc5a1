using System.Buffers.Binary;
using System.Reflection;
using System.Reflection.Emit;

namespace Grimsquad.Tests;

/// <summary>Reads the program's own compiled code, for checks of what it uses.</summary>
internal static class CompiledCode
{
    /// <summary>The first byte of instructions that have two.</summary>
    private const byte LongPrefix = 0xFE;

    private const BindingFlags All =
        BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly Dictionary<short, OpCode> Instructions =
        typeof(OpCodes).GetFields().Select(static field => (OpCode)field.GetValue(null)!).ToDictionary(static code => code.Value);

    /// <summary>The type that contains a nested one, such as the code of a lambda; otherwise the type itself.</summary>
    public static Type Outermost(Type type) => type.DeclaringType is { } outer ? Outermost(outer) : type;

    /// <summary>All instructions of a type, with the first four bytes of their operands.</summary>
    public static IEnumerable<(MethodBase method, OpCode instruction, int operand)> Read(Type type) =>
        type.GetMethods(All).Concat<MethodBase>(type.GetConstructors(All)).SelectMany(Read);

    private static IEnumerable<(MethodBase method, OpCode instruction, int operand)> Read(MethodBase method)
    {
        byte[] code = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        for (int i = 0; i < code.Length;)
        {
            var instruction = code[i] == LongPrefix ? Instructions[(short)(LongPrefix << 8 | code[i + 1])] : Instructions[code[i]];
            i += instruction.Size;
            int size = instruction.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BinaryPrimitives.ReadInt32LittleEndian(code.AsSpan(i)),
                _ => 4,
            };
            yield return (method, instruction, size < 4 ? 0 : BinaryPrimitives.ReadInt32LittleEndian(code.AsSpan(i)));
            i += size;
        }
    }
}
