using static VeltEngine.Lua.LuaApi;

namespace VeltEngine.Lua;

/// <summary>A call from C# into a script: push the arguments, run it, take the result. Disposing restores the stack.</summary>
readonly ref struct LuaCall : IDisposable
{
    readonly LuaStack stack;
    readonly int bottom;

    public LuaCall(LuaFunction function)
    {
        function.ThrowIfReleased();
        stack = Open(function.State, out bottom);
        function.PushTo(stack);
    }

    /// <summary>For a function held by the binding itself.</summary>
    public LuaCall(LuaState state, int reference)
    {
        stack = Open(state, out bottom);
        stack.PushReference(reference);
    }

    static LuaStack Open(LuaState state, out int bottom)
    {
        state.Enter();
        var stack = state.Main;
        stack.Reserve(24);
        bottom = stack.Count;
        stack.PushReference(state.Handler);
        return stack;
    }

    public void Push<T>(T value) => stack.Push(value);

    public void PushAll<T>(in T arguments) where T : struct, IArguments => arguments.PushTo(stack);

    public void Run(int results = 0)
    {
        if (lua_pcallk(stack.L, stack.Count - bottom - 2, results, bottom + 1, 0, 0) != 0)
            throw stack.State.TakeError();
    }

    public R? Run<R>()
    {
        Run(1);
        return stack.KindOf(-1) == LuaKind.Nil ? default : stack.Read<R>(-1);
    }

    public void Dispose()
    {
        stack.SetTop(bottom);
        stack.State.Leave();
    }
}
