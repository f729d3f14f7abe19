/*
 * Calls one method or constructor through reflection. The constructor prepares the reflection
 * invoker once; Invoke then reads the arguments from the script's stack, makes the call and pushes
 * the results.
 */
using System.Reflection;

namespace VeltEngine.Lua;

/// <summary>
/// Methods that no typed invoker fits: those of structures, with reference parameters or many arguments, and constructors.
/// Scripts do not pass "out" parameters; they come back as further results, as do those passed by reference.
/// </summary>
sealed class MethodCall : Invoker
{
    readonly ParameterInfo[] parameters;
    readonly Type? self;
    readonly MethodInvoker? method;
    readonly ConstructorInvoker? constructor;
    readonly bool hasResult;

    public MethodCall(MethodBase called)
    {
        parameters = called.GetParameters();
        if (called is ConstructorInfo c)
        {
            constructor = ConstructorInvoker.Create(c);
            hasResult = true;
            return;
        }
        method = MethodInvoker.Create(called);
        self = called.IsStatic ? null : called.DeclaringType;
        hasResult = ((MethodInfo)called).ReturnType != typeof(void);
    }

    /// <summary>
    /// For an instance method bool TryGet(string key, out int value), the object is read at index 1
    /// and key at 2; value takes no index. Pushed are the bool and then value, so 2 is returned.
    /// </summary>
    public override int Invoke(LuaStack stack)
    {
        var target = self == null ? null : stack.ReadSelf(self);
        var next = self == null ? 1 : 2;
        var arguments = new object?[parameters.Length];
        for (var i = 0; i < arguments.Length; i++)
            if (!parameters[i].IsOut)
                arguments[i] = Converter.Of(ValueType(parameters[i])).Read(stack, next++);

        // The call writes reference and "out" parameters back into the array, which is why the
        // loop below can push them from there.
        var result = method != null ? method.Invoke(target, arguments.AsSpan()) : constructor!.Invoke(arguments.AsSpan());
        var results = 0;
        if (hasResult)
            Push(result);
        for (var i = 0; i < arguments.Length; i++)
            if (parameters[i].ParameterType.IsByRef && !parameters[i].IsIn)
                Push(arguments[i]);
        return results;

        void Push(object? value)
        {
            stack.Reserve(8);
            stack.PushObject(value);
            results++;
        }
    }

    /// <summary>
    /// Converters work on the plain type, so "ref int" is read as int.
    /// </summary>
    static Type ValueType(ParameterInfo parameter) =>
        parameter.ParameterType is { IsByRef: true } type ? type.GetElementType()! : parameter.ParameterType;
}
