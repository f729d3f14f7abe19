/*
 * Lets scripts call C# methods that return nothing, with one class for each number of parameters
 * from none to eight. Invoke reads the arguments from stack slot 1 upwards, calls the delegate and
 * returns 0, the number of results for the script. InvokerTypes picks the class by the number of
 * parameters, so a longer signature needs both a class here and an entry there.
 */
namespace VeltEngine.Lua;

sealed class ActionInvoker(Action method) : Invoker
{
    public override int Invoke(LuaStack stack)
    {
        method();
        return 0;
    }
}

sealed class ActionInvoker<A>(Action<A> method) : Invoker
{
    public override int Invoke(LuaStack stack)
    {
        // Slot 1 may hold the object of an instance method; First then rejects nil, where a plain
        // Read could pass null on.
        method(First<A>(stack));
        return 0;
    }
}

sealed class ActionInvoker<A, B>(Action<A, B> method) : Invoker
{
    public override int Invoke(LuaStack stack)
    {
        // Arguments are read from left to right before the call, so a failing read keeps the
        // method from running at all.
        method(First<A>(stack), stack.Read<B>(2));
        return 0;
    }
}

sealed class ActionInvoker<A, B, C>(Action<A, B, C> method) : Invoker
{
    public override int Invoke(LuaStack stack)
    {
        method(First<A>(stack), stack.Read<B>(2), stack.Read<C>(3));
        return 0;
    }
}

sealed class ActionInvoker<A, B, C, D>(Action<A, B, C, D> method) : Invoker
{
    public override int Invoke(LuaStack stack)
    {
        method(First<A>(stack), stack.Read<B>(2), stack.Read<C>(3), stack.Read<D>(4));
        return 0;
    }
}

sealed class ActionInvoker<A, B, C, D, E>(Action<A, B, C, D, E> method) : Invoker
{
    public override int Invoke(LuaStack stack)
    {
        method(First<A>(stack), stack.Read<B>(2), stack.Read<C>(3), stack.Read<D>(4), stack.Read<E>(5));
        return 0;
    }
}

sealed class ActionInvoker<A, B, C, D, E, F>(Action<A, B, C, D, E, F> method) : Invoker
{
    public override int Invoke(LuaStack stack)
    {
        method(First<A>(stack), stack.Read<B>(2), stack.Read<C>(3), stack.Read<D>(4), stack.Read<E>(5), stack.Read<F>(6));
        return 0;
    }
}

sealed class ActionInvoker<A, B, C, D, E, F, G>(Action<A, B, C, D, E, F, G> method) : Invoker
{
    public override int Invoke(LuaStack stack)
    {
        method(First<A>(stack), stack.Read<B>(2), stack.Read<C>(3), stack.Read<D>(4), stack.Read<E>(5), stack.Read<F>(6), stack.Read<G>(7));
        return 0;
    }
}

/// <summary>
/// The longest shape. In an instance method the object takes A, which leaves seven parameters.
/// </summary>
sealed class ActionInvoker<A, B, C, D, E, F, G, H>(Action<A, B, C, D, E, F, G, H> method) : Invoker
{
    public override int Invoke(LuaStack stack)
    {
        method(First<A>(stack), stack.Read<B>(2), stack.Read<C>(3), stack.Read<D>(4), stack.Read<E>(5), stack.Read<F>(6), stack.Read<G>(7),
            stack.Read<H>(8));
        return 0;
    }
}
