namespace VeltEngine.Lua;

/// <summary>A script function. What fails in it arrives as <see cref="LuaScriptException"/>.</summary>
public sealed class LuaFunction : LuaReference
{
    internal LuaFunction(LuaState state, int reference) : base(state, reference) { }

    public void Call()
    {
        using var call = new LuaCall(this);
        call.Run();
    }

    public void Call<A>(A a)
    {
        using var call = new LuaCall(this);
        call.Push(a);
        call.Run();
    }

    public void Call<A, B>(A a, B b)
    {
        using var call = new LuaCall(this);
        call.Push(a);
        call.Push(b);
        call.Run();
    }

    public void Call<A, B, C>(A a, B b, C c)
    {
        using var call = new LuaCall(this);
        call.Push(a);
        call.Push(b);
        call.Push(c);
        call.Run();
    }

    public void Call<A, B, C, D>(A a, B b, C c, D d)
    {
        using var call = new LuaCall(this);
        call.Push(a);
        call.Push(b);
        call.Push(c);
        call.Push(d);
        call.Run();
    }

    public void Call<A, B, C, D, E>(A a, B b, C c, D d, E e)
    {
        using var call = new LuaCall(this);
        call.Push(a);
        call.Push(b);
        call.Push(c);
        call.Push(d);
        call.Push(e);
        call.Run();
    }

    public void Call<A, B, C, D, E, F>(A a, B b, C c, D d, E e, F f)
    {
        using var call = new LuaCall(this);
        call.Push(a);
        call.Push(b);
        call.Push(c);
        call.Push(d);
        call.Push(e);
        call.Push(f);
        call.Run();
    }

    public void Call<A, B, C, D, E, F, G>(A a, B b, C c, D d, E e, F f, G g)
    {
        using var call = new LuaCall(this);
        call.Push(a);
        call.Push(b);
        call.Push(c);
        call.Push(d);
        call.Push(e);
        call.Push(f);
        call.Push(g);
        call.Run();
    }

    public R? Invoke<R>()
    {
        using var call = new LuaCall(this);
        return call.Run<R>();
    }

    public R? Invoke<A, R>(A a)
    {
        using var call = new LuaCall(this);
        call.Push(a);
        return call.Run<R>();
    }

    public R? Invoke<A, B, R>(A a, B b)
    {
        using var call = new LuaCall(this);
        call.Push(a);
        call.Push(b);
        return call.Run<R>();
    }

    public R? Invoke<A, B, C, R>(A a, B b, C c)
    {
        using var call = new LuaCall(this);
        call.Push(a);
        call.Push(b);
        call.Push(c);
        return call.Run<R>();
    }

    public R? Invoke<A, B, C, D, R>(A a, B b, C c, D d)
    {
        using var call = new LuaCall(this);
        call.Push(a);
        call.Push(b);
        call.Push(c);
        call.Push(d);
        return call.Run<R>();
    }

    public R? Invoke<A, B, C, D, E, R>(A a, B b, C c, D d, E e)
    {
        using var call = new LuaCall(this);
        call.Push(a);
        call.Push(b);
        call.Push(c);
        call.Push(d);
        call.Push(e);
        return call.Run<R>();
    }

    public R? Invoke<A, B, C, D, E, F, R>(A a, B b, C c, D d, E e, F f)
    {
        using var call = new LuaCall(this);
        call.Push(a);
        call.Push(b);
        call.Push(c);
        call.Push(d);
        call.Push(e);
        call.Push(f);
        return call.Run<R>();
    }

    public R? Invoke<A, B, C, D, E, F, G, R>(A a, B b, C c, D d, E e, F f, G g)
    {
        using var call = new LuaCall(this);
        call.Push(a);
        call.Push(b);
        call.Push(c);
        call.Push(d);
        call.Push(e);
        call.Push(f);
        call.Push(g);
        return call.Run<R>();
    }
}
