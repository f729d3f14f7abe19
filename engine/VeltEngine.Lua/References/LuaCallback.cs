namespace VeltEngine.Lua;

/// <summary>The C# side of a script function that was handed over as a delegate.</summary>
sealed class LuaCallback(LuaFunction function, LuaTable? self)
{
    public const int MostArguments = 7;

    LuaCall Begin()
    {
        var call = new LuaCall(function);
        if (self != null)
            call.Push(self);
        return call;
    }

    public void Run()
    {
        using var call = Begin();
        call.Run();
    }

    public void Run<A>(A a)
    {
        using var call = Begin();
        call.Push(a);
        call.Run();
    }

    public void Run<A, B>(A a, B b)
    {
        using var call = Begin();
        call.Push(a);
        call.Push(b);
        call.Run();
    }

    public void Run<A, B, C>(A a, B b, C c)
    {
        using var call = Begin();
        call.Push(a);
        call.Push(b);
        call.Push(c);
        call.Run();
    }

    public void Run<A, B, C, D>(A a, B b, C c, D d)
    {
        using var call = Begin();
        call.Push(a);
        call.Push(b);
        call.Push(c);
        call.Push(d);
        call.Run();
    }

    public void Run<A, B, C, D, E>(A a, B b, C c, D d, E e)
    {
        using var call = Begin();
        call.Push(a);
        call.Push(b);
        call.Push(c);
        call.Push(d);
        call.Push(e);
        call.Run();
    }

    public void Run<A, B, C, D, E, F>(A a, B b, C c, D d, E e, F f)
    {
        using var call = Begin();
        call.Push(a);
        call.Push(b);
        call.Push(c);
        call.Push(d);
        call.Push(e);
        call.Push(f);
        call.Run();
    }

    public void Run<A, B, C, D, E, F, G>(A a, B b, C c, D d, E e, F f, G g)
    {
        using var call = Begin();
        call.Push(a);
        call.Push(b);
        call.Push(c);
        call.Push(d);
        call.Push(e);
        call.Push(f);
        call.Push(g);
        call.Run();
    }

    public R? Get<R>()
    {
        using var call = Begin();
        return call.Run<R>();
    }

    public R? Get<A, R>(A a)
    {
        using var call = Begin();
        call.Push(a);
        return call.Run<R>();
    }

    public R? Get<A, B, R>(A a, B b)
    {
        using var call = Begin();
        call.Push(a);
        call.Push(b);
        return call.Run<R>();
    }

    public R? Get<A, B, C, R>(A a, B b, C c)
    {
        using var call = Begin();
        call.Push(a);
        call.Push(b);
        call.Push(c);
        return call.Run<R>();
    }

    public R? Get<A, B, C, D, R>(A a, B b, C c, D d)
    {
        using var call = Begin();
        call.Push(a);
        call.Push(b);
        call.Push(c);
        call.Push(d);
        return call.Run<R>();
    }

    public R? Get<A, B, C, D, E, R>(A a, B b, C c, D d, E e)
    {
        using var call = Begin();
        call.Push(a);
        call.Push(b);
        call.Push(c);
        call.Push(d);
        call.Push(e);
        return call.Run<R>();
    }

    public R? Get<A, B, C, D, E, F, R>(A a, B b, C c, D d, E e, F f)
    {
        using var call = Begin();
        call.Push(a);
        call.Push(b);
        call.Push(c);
        call.Push(d);
        call.Push(e);
        call.Push(f);
        return call.Run<R>();
    }

    public R? Get<A, B, C, D, E, F, G, R>(A a, B b, C c, D d, E e, F f, G g)
    {
        using var call = Begin();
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
