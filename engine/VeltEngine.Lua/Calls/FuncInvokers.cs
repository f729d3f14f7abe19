/*
 * Lets scripts call C# methods that return a value, with one class for each number of parameters
 * from none to seven; R, the result, is the last type argument. Invoke reads the arguments from
 * slot 1 upwards, calls the delegate, pushes what it returned and reports one result.
 */
namespace VeltEngine.Lua;

sealed class FuncInvoker<R>(Func<R> method) : Invoker
{
    public override int Invoke(LuaStack stack)
    {
        // The count stays 1 whatever comes back, null included.
        stack.Push(method());
        return 1;
    }
}

sealed class FuncInvoker<A, R>(Func<A, R> method) : Invoker
{
    public override int Invoke(LuaStack stack)
    {
        // Lua takes results from the top of the stack, so the arguments need not be removed before
        // the push.
        stack.Push(method(First<A>(stack)));
        return 1;
    }
}

sealed class FuncInvoker<A, B, R>(Func<A, B, R> method) : Invoker
{
    public override int Invoke(LuaStack stack)
    {
        stack.Push(method(First<A>(stack), stack.Read<B>(2)));
        return 1;
    }
}

sealed class FuncInvoker<A, B, C, R>(Func<A, B, C, R> method) : Invoker
{
    public override int Invoke(LuaStack stack)
    {
        stack.Push(method(First<A>(stack), stack.Read<B>(2), stack.Read<C>(3)));
        return 1;
    }
}

sealed class FuncInvoker<A, B, C, D, R>(Func<A, B, C, D, R> method) : Invoker
{
    public override int Invoke(LuaStack stack)
    {
        stack.Push(method(First<A>(stack), stack.Read<B>(2), stack.Read<C>(3), stack.Read<D>(4)));
        return 1;
    }
}

sealed class FuncInvoker<A, B, C, D, E, R>(Func<A, B, C, D, E, R> method) : Invoker
{
    public override int Invoke(LuaStack stack)
    {
        stack.Push(method(First<A>(stack), stack.Read<B>(2), stack.Read<C>(3), stack.Read<D>(4), stack.Read<E>(5)));
        return 1;
    }
}

sealed class FuncInvoker<A, B, C, D, E, F, R>(Func<A, B, C, D, E, F, R> method) : Invoker
{
    public override int Invoke(LuaStack stack)
    {
        stack.Push(method(First<A>(stack), stack.Read<B>(2), stack.Read<C>(3), stack.Read<D>(4), stack.Read<E>(5), stack.Read<F>(6)));
        return 1;
    }
}

/// <summary>
/// The longest shape, one parameter short of the longest void one: an instance method has six left
/// beside its object.
/// </summary>
sealed class FuncInvoker<A, B, C, D, E, F, G, R>(Func<A, B, C, D, E, F, G, R> method) : Invoker
{
    public override int Invoke(LuaStack stack)
    {
        stack.Push(method(First<A>(stack), stack.Read<B>(2), stack.Read<C>(3), stack.Read<D>(4), stack.Read<E>(5), stack.Read<F>(6), stack.Read<G>(7)));
        return 1;
    }
}
