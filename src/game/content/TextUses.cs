using System.Reflection;

namespace Grimsquad.Content;

/// <summary>Finds the texts that the program itself asks for, by looking through its own code for calls with a written-out id.</summary>
internal static class TextUses
{
    // An id is put on the stack, then Localizer.text is called: an opcode and a token of four bytes each. The last byte of a text's token is always the same.
    private const byte LoadString = 0x72, TextToken = 0x70, Call = 0x28;

    private const BindingFlags All = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;

    public static IEnumerable<string> Find()
    {
        var module = typeof(Localizer).Module;
        int asked = typeof(Localizer).GetMethod(nameof(Localizer.text))!.MetadataToken;
        foreach (var type in module.GetTypes())
        {
            foreach (var method in type.GetMethods(All).Concat<MethodBase>(type.GetConstructors(All)))
            {
                byte[] code = method.GetMethodBody()?.GetILAsByteArray() ?? [];
                for (int i = 0; i + 10 <= code.Length; i++)
                {
                    if (code[i] == LoadString && code[i + 4] == TextToken && code[i + 5] == Call && BitConverter.ToInt32(code, i + 6) == asked)
                        yield return module.ResolveString(BitConverter.ToInt32(code, i + 1));
                }
            }
        }
    }
}
