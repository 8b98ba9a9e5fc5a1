using System.Reflection;

namespace Grimsquad.Platform;

/// <summary>What a component type takes part in, found out once per type.</summary>
internal sealed class ComponentKind
{
    private static readonly Dictionary<Type, ComponentKind> Known = [];

    public readonly int order;
    public readonly bool hasStart;
    public readonly bool hasContacts;

    /// <summary>Whether the type runs in a <see cref="Phase"/>.</summary>
    public readonly bool[] runsIn;

    private ComponentKind(Type type)
    {
        order = type.GetCustomAttribute<OrderAttribute>(inherit: true)?.order ?? 0;
        hasStart = Overrides(type, nameof(Component.Start));
        hasContacts = Overrides(type, nameof(Component.OnCollisionEnter)) || Overrides(type, nameof(Component.OnCollisionStay))
            || Overrides(type, nameof(Component.OnTriggerEnter)) || Overrides(type, nameof(Component.OnTriggerStay))
            || Overrides(type, nameof(Component.OnTriggerExit));
        runsIn =
        [
            Overrides(type, nameof(Component.FixedUpdate)),
            Overrides(type, nameof(Component.Update)),
            Overrides(type, nameof(Component.LateUpdate)),
        ];
    }

    public static ComponentKind Of(Type type)
    {
        if (!Known.TryGetValue(type, out var kind))
            Known[type] = kind = new ComponentKind(type);
        return kind;
    }

    private static bool Overrides(Type type, string method)
    {
        const BindingFlags Own = BindingFlags.Instance | BindingFlags.NonPublic;
        // A type may have other methods of that name.
        var parameters = typeof(Component).GetMethod(method, Own)!.GetParameters().Select(static parameter => parameter.ParameterType);
        return type.GetMethod(method, Own, [.. parameters])!.DeclaringType != typeof(Component);
    }
}
