using System.Reflection;

namespace Grimsquad.Platform;

/// <summary>The callbacks that a component type takes part in; determined once per type.</summary>
internal sealed class ComponentKind
{
    private static readonly Dictionary<Type, ComponentKind> Known = [];

    public readonly int order;
    public readonly bool hasStart;
    public readonly bool hasContacts;

    /// <summary>Whether the type draws interface graphics.</summary>
    public readonly bool isGraphic;

    /// <summary>Whether the type positions the children of an interface object.</summary>
    public readonly bool arranges;

    /// <summary>Whether the type runs in each <see cref="Phase"/>.</summary>
    public readonly bool[] runsIn;

    private ComponentKind(Type type)
    {
        order = type.GetCustomAttribute<OrderAttribute>(inherit: true)?.order ?? 0;
        hasStart = Overrides(type, nameof(Component.Start));
        hasContacts = Overrides(type, nameof(Component.OnCollisionEnter)) || Overrides(type, nameof(Component.OnCollisionStay))
            || Overrides(type, nameof(Component.OnTriggerEnter)) || Overrides(type, nameof(Component.OnTriggerStay))
            || Overrides(type, nameof(Component.OnTriggerExit));
        isGraphic = type.IsSubclassOf(typeof(Graphic));
        arranges = type.IsSubclassOf(typeof(Element)) && Overrides(type, nameof(Element.Arrange), typeof(Element));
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

    private static bool Overrides(Type type, string method) => Overrides(type, method, typeof(Component));

    private static bool Overrides(Type type, string method, Type origin)
    {
        const BindingFlags Own = BindingFlags.Instance | BindingFlags.NonPublic;
        // A type may have overloads of the same name.
        var parameters = origin.GetMethod(method, Own)!.GetParameters().Select(static parameter => parameter.ParameterType);
        return type.GetMethod(method, Own, [.. parameters])!.DeclaringType != origin;
    }
}
