/*
 * Describes one method by the types scripts pass, the object included, and by the defaults for
 * trailing arguments. The constructor also chooses the Invoker: a bridge for byte spans, a typed
 * one, or else MethodCall. OverloadCall first compares signatures with FitOf and then calls Invoke
 * on the best, which completes the arguments. IsCallable must hold before a Signature is made.
 */
using System.Reflection;

namespace VeltEngine.Lua;

/// <summary>One callable method with what is known of its parameters.</summary>
sealed class Signature
{
    const int Typed = 7;

    readonly Type[] types;
    readonly object?[] defaults;
    /// <summary>
    /// The least number of arguments, the object included.
    /// </summary>
    readonly int required;

    public Signature(MethodBase method, string name)
    {
        var parameters = method.GetParameters().Where(p => !p.IsOut).ToArray();
        var hasSelf = method is { IsStatic: false, IsConstructor: false };
        types = [.. hasSelf ? [method.DeclaringType!] : Type.EmptyTypes,
            .. parameters.Select(p => p.ParameterType.IsByRef ? p.ParameterType.GetElementType()! : ByteSpans.Seen(p.ParameterType))];
        defaults = new object?[types.Length];
        required = types.Length;
        // Goes from the last parameter back and stops at the first without a default. For an
        // instance method M(int a, int b = 5), required falls from 3 to 2 and defaults[2] is 5.
        for (var i = parameters.Length - 1; i >= 0 && (parameters[i].HasDefaultValue || IsOpenEnded(parameters[i])); i--)
            defaults[--required] = Default(parameters[i]);
        Invoker = ByteSpans.IsUsedBy(method) ? InvokerTypes.Create(ByteSpans.Bridge((MethodInfo)method), name, hasSelf)
            : (Typed >= types.Length && method is MethodInfo plain ? Create(plain, name, hasSelf) : null)
            ?? new MethodCall(method) { Name = name, HasSelf = hasSelf };
    }

    public Invoker Invoker { get; }
    public bool HasDefaults => required < types.Length;

    /// <summary>Whether scripts can pass and take the values at all.</summary>
    public static bool IsCallable(MethodBase method)
    {
        var hasSpans = ByteSpans.IsUsedBy(method);
        // Open generic methods are refused because they cannot be called without type arguments.
        // Reference parameters are judged by the type they refer to, but a result returned by
        // reference is refused.
        return !method.ContainsGenericParameters
            && (method is not MethodInfo m || IsPassed(m.ReturnType))
            && method.GetParameters().All(p => IsPassed(p.ParameterType.IsByRef ? p.ParameterType.GetElementType()! : p.ParameterType));

        bool IsPassed(Type type) => IsValue(type) || hasSpans && ByteSpans.Is(type);
    }

    static bool IsValue(Type type) => type is { IsByRef: false, IsByRefLike: false, IsPointer: false, IsFunctionPointer: false };

    /// <summary>0 when the arguments do not fit; otherwise more for a closer match.</summary>
    public int FitOf(LuaStack stack)
    {
        var count = stack.Count;
        if (count < required || count > types.Length)
            return 0;
        // Starting at 1 lets a call without arguments fit a method without parameters, as 0 means
        // no fit.
        var fit = 1;
        for (var i = 0; i < count; i++)
        {
            var one = Fit.Of(stack, i + 1, types[i]);
            if (one == 0)
                return 0;
            fit += one;
        }
        return fit;
    }

    public int Invoke(LuaStack stack)
    {
        // Pushes the defaults of the missing places in order. With M from above, the object and a
        // give a count of 2, so defaults[2] is pushed as the third argument.
        for (var i = stack.Count; i >= required && i < types.Length; i++)
            stack.PushObject(defaults[i]);
        return Invoker.Invoke(stack);
    }

    static bool IsOpenEnded(ParameterInfo parameter) => parameter.IsDefined(typeof(ParamArrayAttribute), false);

    /// <summary>
    /// Reflection reports null for a structure's "default", so an instance is made; a nullable type
    /// keeps null.
    /// </summary>
    static object? Default(ParameterInfo parameter) =>
        IsOpenEnded(parameter) ? Array.CreateInstance(parameter.ParameterType.GetElementType()!, 0) : parameter.DefaultValue ?? (parameter.ParameterType.IsValueType && Nullable.GetUnderlyingType(parameter.ParameterType) == null
            ? Activator.CreateInstance(parameter.ParameterType) : null);

    static Invoker? Create(MethodInfo method, string name, bool hasSelf)
    {
        var arguments = method.GetParameters().Select(p => p.ParameterType);
        if (hasSelf)
            arguments = arguments.Prepend(method.DeclaringType!);
        Type[] types = [.. arguments];
        // Null sends these methods to MethodCall.
        if (types.Any(t => t.IsByRef) || hasSelf && method.DeclaringType!.IsValueType)
            return null;
        return InvokerTypes.Create(method, types, name, hasSelf);
    }
}
