using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;

namespace Grimsquad.Tests;

/// <summary>Tells in which source files the game's types and methods are. It reads the symbols of the compiled game.</summary>
internal static class SourceFiles
{
    /// <summary>Marks the entries for types without code, such as enums. The compiler defines it.</summary>
    private static readonly Guid OfType = new("932E74BC-DBA9-4478-8D46-0F32A7BAB3D3");

    private const BindingFlags All =
        BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>Paths by the metadata tokens of types and methods.</summary>
    private static readonly Dictionary<int, string> Paths = Read();

    /// <returns>Null for what the compiler has added.</returns>
    public static string? Of(MethodBase method) => Paths.GetValueOrDefault(method.MetadataToken);

    /// <inheritdoc cref="Of(MethodBase)"/>
    public static string? Of(Type type) => Paths.GetValueOrDefault(type.MetadataToken)
        ?? type.GetMethods(All).Concat<MethodBase>(type.GetConstructors(All)).Select(Of).FirstOrDefault(static path => path != null);

    private static Dictionary<int, string> Read()
    {
        using var file = MetadataReaderProvider.FromPortablePdbStream(
            File.OpenRead(Path.ChangeExtension(typeof(GameData).Assembly.Location, ".pdb")));
        var symbols = file.GetMetadataReader();
        var methods = from method in symbols.MethodDebugInformation
                      select ((EntityHandle)method.ToDefinitionHandle(), symbols.GetMethodDebugInformation(method).Document);
        var types = from handle in symbols.CustomDebugInformation
                    let entry = symbols.GetCustomDebugInformation(handle)
                    where symbols.GetGuid(entry.Kind) == OfType
                    select (entry.Parent, MetadataTokens.DocumentHandle(symbols.GetBlobReader(entry.Value).ReadCompressedInteger()));
        return methods.Concat(types).Where(static entry => !entry.Item2.IsNil).ToDictionary(
            static entry => MetadataTokens.GetToken(entry.Item1), entry => symbols.GetString(symbols.GetDocument(entry.Item2).Name));
    }
}
