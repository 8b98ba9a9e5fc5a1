using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Grimsquad.Devtools;

/// <summary>Lists the fields of any running object, and the methods of components that take no parameters.</summary>
internal static class Inspector
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>Lists an object's fields, followed by the remaining fields of its type's Instance.</summary>
    public static IEnumerable<string> ListFields(object of)
    {
        var fields = of.GetType().GetFields(Own);
        foreach (var field in fields)
            yield return $"{NameOf(field)} : {Describe(field.GetValue(of))}";
        var single = FindInstance(of.GetType());
        if (single == null || (single.PropertyType.IsInstanceOfType(of) ? of : single.GetValue(null)) is not { } only)
            yield break;
        foreach (var field in single.PropertyType.GetFields(Own).ExceptBy(fields.Select(static field => field.MetadataToken),
            static field => field.MetadataToken))
            yield return $"{NameOf(field)} : {Describe(field.GetValue(only))}";
    }

    /// <summary>The methods without parameters that the game's own types declare, sorted by name.</summary>
    public static IEnumerable<MethodInfo> ListMethods(Component of) => of.GetType().GetMethods(Own)
        .Where(static method => method.GetParameters().Length == 0
            && !method.IsGenericMethod && !method.IsSpecialName && !method.Name.Contains('<')
            && method.DeclaringType != typeof(object) && method.DeclaringType != typeof(Component))
        .OrderBy(static method => method.Name, StringComparer.Ordinal);

    /// <summary>
    /// All components of a type, by the type's name. The game's own types take precedence. Null if there is no such type.
    /// </summary>
    public static List<Component>? FindAll(string typeName)
    {
        var kind = AppDomain.CurrentDomain.GetAssemblies().OrderBy(static assembly => assembly != Assembly.GetExecutingAssembly())
            .Where(static assembly => assembly.GetName().Name?.StartsWith("Grimsquad", StringComparison.Ordinal) == true)
            .SelectMany(static assembly => assembly.GetTypes()).FirstOrDefault(type =>
                type.Name.Equals(typeName.Trim(), StringComparison.OrdinalIgnoreCase));
        if (kind == null)
            return null;
        List<Component> all = [];
        Scenes.FindAll(all, includeInactive: true);
        all.RemoveAll(component => !kind.IsInstanceOfType(component));
        return all;
    }

    /// <summary>The Instance property of the nearest type that has one: a type and its base may each have their own.</summary>
    private static PropertyInfo? FindInstance(Type? kind) => kind == null ? null
        : kind.GetProperty("Instance", BindingFlags.Static | BindingFlags.Public | BindingFlags.DeclaredOnly)
            ?? FindInstance(kind.BaseType);

    private static string NameOf(FieldInfo field) => field.Name.StartsWith('<') ? field.Name[1..field.Name.IndexOf('>')] : field.Name;

    private static string Describe(object? value) => value switch
    {
        null => "null",
        string text => text,
        ICollection { Count: var count } => $"{count} entries",
        Component component => $"{component.GetType().Name} of {(component.IsAlive() ? component.name : "nothing")}",
        IFormattable number => number.ToString(null, CultureInfo.InvariantCulture),
        _ => value.ToString() ?? "",
    };
}
