using System.Reflection;

namespace Grimsquad.Core;

/// <summary>Finds what belongs to a family by its type, so that a new member needs no list.</summary>
internal static class Kinds
{
    /// <summary>One of each kind in the game, in the order of their full names.</summary>
    public static T[] CreateAll<T>() =>
    [
        .. Assembly.GetExecutingAssembly().GetTypes().Where(static type => !type.IsAbstract && type.IsAssignableTo(typeof(T)))
            .OrderBy(static type => type.FullName, StringComparer.Ordinal).Select(static type => (T)Activator.CreateInstance(type, nonPublic: true)!),
    ];
}
