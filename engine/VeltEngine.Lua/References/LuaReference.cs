using static VeltEngine.Lua.LuaApi;

namespace VeltEngine.Lua;

/// <summary>A counted hold on a script value. One that is never disposed is released in the frame after its finalizer ran.</summary>
public abstract class LuaReference : IDisposable
{
    int reference, holders = 1;

    private protected LuaReference(LuaState state, int reference) => (State, this.reference) = (state, reference);

    ~LuaReference() => State.ReleaseLater(reference);

    public LuaState State { get; }

    /// <summary>One more holder, who also disposes it once.</summary>
    public LuaReference AddReference()
    {
        ObjectDisposedException.ThrowIf(holders == 0, this);
        holders++;
        return this;
    }

    public void Dispose()
    {
        if (holders == 0 || --holders > 0)
            return;
        GC.SuppressFinalize(this);
        if (State.IsOpen)
            luaL_unref(State.Main.L, Registry, reference);
    }

    /// <summary>Whether both hold the same script value.</summary>
    public bool IsSame(LuaReference? other)
    {
        if (ReferenceEquals(this, other))
            return true;
        if (other == null || holders == 0 || other.holders == 0 || !ReferenceEquals(State, other.State) || !State.IsOpen)
            return false;
        var stack = State.Main;
        stack.PushReference(other.reference);
        var same = Holds(stack, -1);
        stack.Pop();
        return same;
    }

    internal void PushTo(LuaStack stack)
    {
        ThrowIfReleased();
        if (!ReferenceEquals(stack.State, State))
            throw new InvalidOperationException("the value belongs to another script state");
        stack.PushReference(reference);
    }

    internal void ThrowIfReleased() => ObjectDisposedException.ThrowIf(holders == 0 || !State.IsOpen, this);

    /// <summary>Whether this holds the value at the place.</summary>
    internal bool Holds(LuaStack stack, int index)
    {
        if (holders == 0)
            return false;
        index = stack.Absolute(index);
        stack.PushReference(reference);
        var same = lua_rawequal(stack.L, -1, index) != 0;
        stack.Pop();
        return same;
    }
}
