/*
 * Carries zero to seven arguments of a call into a script as plain structs. PushTo pushes them in
 * declared order, so that the first lies deepest, as Lua expects. LuaCall pushes them right after
 * the function and works out their number from the height of the stack, so each struct must add
 * exactly one slot per argument.
 */
namespace VeltEngine.Lua;

public readonly struct Arguments : IArguments
{
    /// <summary>
    /// With nothing pushed, LuaCall.Run counts 0 arguments.
    /// </summary>
    public void PushTo(LuaStack stack) { }
}

public readonly struct Arguments<A>(A a) : IArguments
{
    public void PushTo(LuaStack stack)
    {
        stack.Push(a);
    }
}

public readonly struct Arguments<A, B>(A a, B b) : IArguments
{
    public void PushTo(LuaStack stack)
    {
        stack.Push(a);
        stack.Push(b);
    }
}

/// <summary>
/// Above the handler and the function these fill bottom + 3 to bottom + 5, so Count - bottom - 2
/// gives 3.
/// </summary>
public readonly struct Arguments<A, B, C>(A a, B b, C c) : IArguments
{
    public void PushTo(LuaStack stack)
    {
        stack.Push(a);
        stack.Push(b);
        stack.Push(c);
    }
}

public readonly struct Arguments<A, B, C, D>(A a, B b, C c, D d) : IArguments
{
    public void PushTo(LuaStack stack)
    {
        stack.Push(a);
        stack.Push(b);
        stack.Push(c);
        stack.Push(d);
    }
}

public readonly struct Arguments<A, B, C, D, E>(A a, B b, C c, D d, E e) : IArguments
{
    public void PushTo(LuaStack stack)
    {
        stack.Push(a);
        stack.Push(b);
        stack.Push(c);
        stack.Push(d);
        stack.Push(e);
    }
}

public readonly struct Arguments<A, B, C, D, E, F>(A a, B b, C c, D d, E e, F f) : IArguments
{
    public void PushTo(LuaStack stack)
    {
        stack.Push(a);
        stack.Push(b);
        stack.Push(c);
        stack.Push(d);
        stack.Push(e);
        stack.Push(f);
    }
}

/// <summary>
/// The widest form, in step with LuaCallback.MostArguments.
/// </summary>
public readonly struct Arguments<A, B, C, D, E, F, G>(A a, B b, C c, D d, E e, F f, G g) : IArguments
{
    public void PushTo(LuaStack stack)
    {
        stack.Push(a);
        stack.Push(b);
        stack.Push(c);
        stack.Push(d);
        stack.Push(e);
        stack.Push(f);
        stack.Push(g);
    }
}
