/*
 * Calls a script function from C# with typed arguments. Each Call and Invoke overload packs its
 * parameters into an Arguments struct and hands it to CallWith or InvokeWith. Both open a LuaCall
 * on this function, push the arguments and run it; CallWith passes no result on, while InvokeWith
 * returns one as R.
 */
namespace VeltEngine.Lua;

/// <summary>A script function. What fails in it arrives as <see cref="LuaScriptException"/>.</summary>
public sealed class LuaFunction : LuaReference
{
    internal LuaFunction(LuaState state, int reference) : base(state, reference) { }

    public void CallWith<T>(in T arguments) where T : struct, IArguments
    {
        // The using ends the call even when a push or the script throws.
        using var call = new LuaCall(this);
        call.PushAll(arguments);
        call.Run();
    }

    /// <summary>
    /// Any struct that is IArguments fits, so MethodArguments can put a table in front of the
    /// others.
    /// </summary>
    public R? InvokeWith<T, R>(in T arguments) where T : struct, IArguments
    {
        using var call = new LuaCall(this);
        call.PushAll(arguments);
        return call.Run<R>();
    }

    public void Call() => CallWith(new Arguments());
    public void Call<A>(A a) => CallWith(new Arguments<A>(a));
    public void Call<A, B>(A a, B b) => CallWith(new Arguments<A, B>(a, b));
    public void Call<A, B, C>(A a, B b, C c) => CallWith(new Arguments<A, B, C>(a, b, c));
    public void Call<A, B, C, D>(A a, B b, C c, D d) => CallWith(new Arguments<A, B, C, D>(a, b, c, d));
    public void Call<A, B, C, D, E>(A a, B b, C c, D d, E e) => CallWith(new Arguments<A, B, C, D, E>(a, b, c, d, e));
    public void Call<A, B, C, D, E, F>(A a, B b, C c, D d, E e, F f) => CallWith(new Arguments<A, B, C, D, E, F>(a, b, c, d, e, f));
    public void Call<A, B, C, D, E, F, G>(A a, B b, C c, D d, E e, F f, G g) => CallWith(new Arguments<A, B, C, D, E, F, G>(a, b, c, d, e, f, g));

    /// <summary>
    /// R stands last and cannot be inferred, so callers name all types: Invoke&lt;int,
    /// string&gt;(5) passes an int and reads a string, while Invoke&lt;string&gt;() passes nothing.
    /// </summary>
    public R? Invoke<R>() => InvokeWith<Arguments, R>(new());
    public R? Invoke<A, R>(A a) => InvokeWith<Arguments<A>, R>(new(a));
    public R? Invoke<A, B, R>(A a, B b) => InvokeWith<Arguments<A, B>, R>(new(a, b));
    public R? Invoke<A, B, C, R>(A a, B b, C c) => InvokeWith<Arguments<A, B, C>, R>(new(a, b, c));
    public R? Invoke<A, B, C, D, R>(A a, B b, C c, D d) => InvokeWith<Arguments<A, B, C, D>, R>(new(a, b, c, d));
    public R? Invoke<A, B, C, D, E, R>(A a, B b, C c, D d, E e) => InvokeWith<Arguments<A, B, C, D, E>, R>(new(a, b, c, d, e));
    public R? Invoke<A, B, C, D, E, F, R>(A a, B b, C c, D d, E e, F f) => InvokeWith<Arguments<A, B, C, D, E, F>, R>(new(a, b, c, d, e, f));
    public R? Invoke<A, B, C, D, E, F, G, R>(A a, B b, C c, D d, E e, F f, G g) => InvokeWith<Arguments<A, B, C, D, E, F, G>, R>(new(a, b, c, d, e, f, g));
}
