using System.Linq.Expressions;
using System.Reflection;

namespace VeltEngine.Lua;

/// <summary>Runs of bytes, which are strings for scripts. They travel as arrays, since nothing else can hold a span.</summary>
static class ByteSpans
{
    public static bool IsUsedBy(MethodBase method) => method is MethodInfo { DeclaringType.IsValueType: false } m
        && (Is(m.ReturnType) || m.GetParameters().Any(p => Is(p.ParameterType)))
        && !m.GetParameters().Any(p => p.ParameterType.IsByRef);

    public static bool Is(Type type) => type == typeof(ReadOnlySpan<byte>);

    public static Type Seen(Type type) => Is(type) ? typeof(byte[]) : type;

    /// <summary>The method with arrays in place of spans.</summary>
    public static Delegate Bridge(MethodInfo method)
    {
        var parameters = method.GetParameters().Select(p => Expression.Parameter(Seen(p.ParameterType))).ToArray();
        var arguments = method.GetParameters().Zip(parameters, (p, value) => Is(p.ParameterType) ? (Expression)Expression.Convert(value, p.ParameterType) : value);
        var self = method.IsStatic ? null : Expression.Parameter(method.DeclaringType!);
        Expression call = Expression.Call(self, method, arguments);
        if (Is(method.ReturnType))
            call = Expression.Call(call, nameof(ReadOnlySpan<byte>.ToArray), null);
        return Expression.Lambda(call, self == null ? parameters : parameters.Prepend(self)).Compile();
    }
}
