/*
 * Delivers a clip's call to components by method name. Make walks from the animator's object up
 * through its parents and stops after the first object on which a receiver was found. Find keeps
 * one delegate per component type and method name, which Bind creates by reflection on the first
 * request. The generic binders wrap the accepted parameter lists in one delegate signature, so
 * that Make can treat all receivers alike.
 */
using System.Reflection;

namespace Grimsquad.Platform;

/// <summary>The argument for methods that clips call. The weight is that of the clip's layer.</summary>
public readonly record struct ClipCall(string? text, float weight);

/// <summary>Finds the methods that clips call by name, using reflection only once per component type.</summary>
internal static class ClipCalls
{
    /// <summary>
    /// A null value records that the type has no fitting method, so that a failed search isn't
    /// repeated either.
    /// </summary>
    private static readonly Dictionary<(Type, string), Action<Component, ClipCall>?> Receivers = [];

    /// <summary>Calls the method on the nearest object that has components with it, from the animator's object upwards.</summary>
    public static void Make(Animator animator, in ClipEvent call, float weight)
    {
        var told = new ClipCall(call.text, weight);
        bool wasHeard = false;
        for (var at = animator.transform; at != null && !wasHeard; at = at.parent)
        {
            var components = at.sceneObject.components;
            for (int i = 0; i < components.Count; i++)
            {
                var component = components[i];
                if (Find(component.GetType(), call.method) is not { } receiver)
                    continue;
                // Set before the call, so that a receiver that throws still ends the walk upwards.
                // The exception is logged, and the object's remaining components still get the
                // call.
                wasHeard = true;
                try
                {
                    receiver(component, told);
                }
                catch (Exception exception)
                {
                    Log.Exception(exception, component);
                }
            }
        }
    }

    private static Action<Component, ClipCall>? Find(Type type, string method)
    {
        if (!Receivers.TryGetValue((type, method), out var receiver))
            Receivers[(type, method)] = receiver = Bind(type, method);
        return receiver;
    }

    private static Action<Component, ClipCall>? Bind(Type type, string name)
    {
        // Searches from the most derived type up to, but not including, Component. Each level
        // lists only its own methods, because a search on the derived type alone would leave out
        // private methods of its base types.
        for (var at = type; at != null && at != typeof(Component); at = at.BaseType)
        {
            foreach (var method in at.GetMethods(BindingFlags.Instance
                | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (method.Name != name)
                    continue;
                // An overload with any other parameters yields null, and the search goes on with
                // the next method and then the base types.
                string? binder = method.GetParameters() switch
                {
                    [] => nameof(BindPlain),
                    [var only] when only.ParameterType == typeof(string) => nameof(BindText),
                    [var only] when only.ParameterType == typeof(ClipCall) => nameof(BindCall),
                    _ => null,
                };
                if (binder != null)
                {
                    // The binder's type argument is the type that declares the method, which may
                    // be a base of the component's own type.
                    return (Action<Component, ClipCall>)typeof(ClipCalls).GetMethod(binder, BindingFlags.Static | BindingFlags.NonPublic)!
                        .MakeGenericMethod(at).Invoke(null, [method])!;
                }
            }
        }
        return null;
    }

    private static Action<Component, ClipCall> BindPlain<T>(MethodInfo method) where T : Component
    {
        // The delegate takes the component as its first argument, so one delegate serves all
        // instances of the type.
        var call = method.CreateDelegate<Action<T>>();
        return (component, _) => call((T)component);
    }

    private static Action<Component, ClipCall> BindText<T>(MethodInfo method) where T : Component
    {
        var call = method.CreateDelegate<Action<T, string?>>();
        return (component, told) => call((T)component, told.text);
    }

    private static Action<Component, ClipCall> BindCall<T>(MethodInfo method) where T : Component
    {
        var call = method.CreateDelegate<Action<T, ClipCall>>();
        return (component, told) => call((T)component, told);
    }
}
