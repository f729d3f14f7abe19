/*
 * Both public Create methods reduce a signature to its parameter types and result, let Shape
 * choose and close the generic class, and end in the private Create, which makes the invoker and
 * names it. The invoker is not registered for dispatch here.
 */
using System.Reflection;

namespace VeltEngine.Lua;

/// <summary>Finds the invoker class of a method's shape and binds the method to it.</summary>
static class InvokerTypes
{
    /// <summary>
    /// The index is the number of arguments, so the order matters. Nine or more run past the end
    /// and throw.
    /// </summary>
    static readonly Type[] actions =
    [
        typeof(ActionInvoker), typeof(ActionInvoker<>), typeof(ActionInvoker<,>), typeof(ActionInvoker<,,>), typeof(ActionInvoker<,,,>),
        typeof(ActionInvoker<,,,,>), typeof(ActionInvoker<,,,,,>), typeof(ActionInvoker<,,,,,,>), typeof(ActionInvoker<,,,,,,,>),
    ];

    /// <summary>
    /// Indexed by arguments without the result: entry 0 has one type parameter, R.
    /// </summary>
    static readonly Type[] functions =
    [
        typeof(FuncInvoker<>), typeof(FuncInvoker<,>), typeof(FuncInvoker<,,>), typeof(FuncInvoker<,,,>), typeof(FuncInvoker<,,,,>),
        typeof(FuncInvoker<,,,,,>), typeof(FuncInvoker<,,,,,,>), typeof(FuncInvoker<,,,,,,,>),
    ];

    /// <param name="arguments">Types of the parameters; that of the object comes first in an instance method.</param>
    public static Invoker Create(MethodInfo method, Type[] arguments, string name, bool hasSelf)
    {
        var type = Shape(arguments, method.ReturnType);
        // The class's single constructor takes the delegate, so its parameter type tells which
        // closed Action or Func to bind the method to.
        return Create(type, method.CreateDelegate(type.GetConstructors()[0].GetParameters()[0].ParameterType), name, hasSelf);
    }

    /// <summary>For "Action" and "Func" delegates.</summary>
    public static Invoker Create(Delegate method, string name, bool hasSelf)
    {
        var signature = method.GetType().GetMethod("Invoke")!;
        return Create(Shape([.. signature.GetParameters().Select(p => p.ParameterType)], signature.ReturnType), method, name, hasSelf);
    }

    /// <summary>
    /// For (string, int) returning bool, the types are string, int, bool and the shape is
    /// functions[2], giving FuncInvoker&lt;string, int, bool&gt;.
    /// </summary>
    static Type Shape(Type[] arguments, Type result)
    {
        var hasResult = result != typeof(void);
        Type[] types = hasResult ? [.. arguments, result] : arguments;
        var shape = (hasResult ? functions : actions)[arguments.Length];
        // Only the plain ActionInvoker has no type arguments, and MakeGenericType would throw on
        // it.
        return types.Length == 0 ? shape : shape.MakeGenericType(types);
    }

    static Invoker Create(Type type, Delegate method, string name, bool hasSelf)
    {
        var invoker = (Invoker)Activator.CreateInstance(type, method)!;
        (invoker.Name, invoker.HasSelf) = (name, hasSelf);
        return invoker;
    }
}
