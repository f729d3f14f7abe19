/*
 * Acts as the target of the delegates that LuaCallbacks creates: invoking one lands in the Run or
 * Get overload with its number of type parameters. That overload packs the arguments into a struct
 * and passes it to Call, or to Invoke when a result is wanted. Reflection finds the overloads by
 * name and by that number, so both must stay unique and public.
 */
namespace VeltEngine.Lua;

/// <summary>The C# side of a script function that was handed over as a delegate.</summary>
sealed class LuaCallback(LuaFunction function, LuaTable? self)
{
    /// <summary>
    /// LuaCallbacks.ShapeOf refuses delegates with more parameters. Raising it takes a wider
    /// Arguments struct and further overloads of Run and Get.
    /// </summary>
    public const int MostArguments = 7;

    public void Run() => Call(new Arguments());
    public void Run<A>(A a) => Call(new Arguments<A>(a));
    public void Run<A, B>(A a, B b) => Call(new Arguments<A, B>(a, b));
    public void Run<A, B, C>(A a, B b, C c) => Call(new Arguments<A, B, C>(a, b, c));
    public void Run<A, B, C, D>(A a, B b, C c, D d) => Call(new Arguments<A, B, C, D>(a, b, c, d));
    public void Run<A, B, C, D, E>(A a, B b, C c, D d, E e) => Call(new Arguments<A, B, C, D, E>(a, b, c, d, e));
    public void Run<A, B, C, D, E, F>(A a, B b, C c, D d, E e, F f) => Call(new Arguments<A, B, C, D, E, F>(a, b, c, d, e, f));
    public void Run<A, B, C, D, E, F, G>(A a, B b, C c, D d, E e, F f, G g) => Call(new Arguments<A, B, C, D, E, F, G>(a, b, c, d, e, f, g));

    /// <summary>
    /// R comes last because ShapeOf appends the return type to the parameter types: two parameters
    /// and a result make Get&lt;A, B, R&gt;.
    /// </summary>
    public R? Get<R>() => Invoke<Arguments, R>(new());
    public R? Get<A, R>(A a) => Invoke<Arguments<A>, R>(new(a));
    public R? Get<A, B, R>(A a, B b) => Invoke<Arguments<A, B>, R>(new(a, b));
    public R? Get<A, B, C, R>(A a, B b, C c) => Invoke<Arguments<A, B, C>, R>(new(a, b, c));
    public R? Get<A, B, C, D, R>(A a, B b, C c, D d) => Invoke<Arguments<A, B, C, D>, R>(new(a, b, c, d));
    public R? Get<A, B, C, D, E, R>(A a, B b, C c, D d, E e) => Invoke<Arguments<A, B, C, D, E>, R>(new(a, b, c, d, e));
    public R? Get<A, B, C, D, E, F, R>(A a, B b, C c, D d, E e, F f) => Invoke<Arguments<A, B, C, D, E, F>, R>(new(a, b, c, d, e, f));
    public R? Get<A, B, C, D, E, F, G, R>(A a, B b, C c, D d, E e, F f, G g) => Invoke<Arguments<A, B, C, D, E, F, G>, R>(new(a, b, c, d, e, f, g));

    /// <summary>
    /// With a self, the table goes in front of the arguments, as Lua does for a method called with
    /// a colon.
    /// </summary>
    void Call<T>(in T arguments) where T : struct, IArguments
    {
        if (self == null)
            function.CallWith(arguments);
        else
            function.CallWith(new MethodArguments<T>(self, arguments));
    }

    /// <summary>
    /// R appears in no parameter, so the compiler cannot infer it and both type arguments are
    /// written out.
    /// </summary>
    R? Invoke<T, R>(in T arguments) where T : struct, IArguments =>
        self == null ? function.InvokeWith<T, R>(arguments) : function.InvokeWith<MethodArguments<T>, R>(new(self, arguments));
}
