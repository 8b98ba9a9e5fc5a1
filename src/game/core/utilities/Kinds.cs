using System.Reflection;

namespace Grimsquad.Core;

/// <summary>Finds all classes of a type, so that new ones needn't be listed.</summary>
internal static class Kinds
{
    /// <summary>Creates an instance of each class in the game, ordered by full name.</summary>
    public static T[] CreateAll<T>() =>
    [
        .. Assembly.GetExecutingAssembly().GetTypes().Where(static type => !type.IsAbstract && type.IsAssignableTo(typeof(T)))
            .OrderBy(static type => type.FullName, StringComparer.Ordinal)
            .Select(static type => (T)Activator.CreateInstance(type, nonPublic: true)!),
    ];
}
