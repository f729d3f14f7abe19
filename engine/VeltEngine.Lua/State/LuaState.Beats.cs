using static VeltEngine.Lua.LuaApi;

namespace VeltEngine.Lua;

public sealed partial class LuaState
{
    int[] beats = [];

    /// <summary>
    /// Runs the scripts' part of a frame. Result 0: the error handler lies on the stack; otherwise the message above it.
    /// The caller takes them off.
    /// </summary>
    public int BeatUpdate(float dt, float unscaled) => Beat(0, dt, unscaled);

    /// <inheritdoc cref="BeatUpdate"/>
    public int BeatLateUpdate() => Beat(1, 0, 0);

    /// <inheritdoc cref="BeatUpdate"/>
    public int BeatFixedUpdate(float dt) => Beat(2, dt, dt);

    void FindBeats() => beats = [.. ((string[])["UpdateBeat", "LateUpdateBeat", "FixedUpdateBeat"]).Select(name =>
    {
        Main.GetItem(Registry, GlobalsItem);
        Main.GetField(-1, name);
        Main.Remove(-2);
        return luaL_ref(Main.L, Registry);
    })];

    int Beat(int number, float dt, float unscaled)
    {
        Enter();
        var stack = Main;
        stack.Reserve(8);
        stack.PushReference(Handler);
        var handler = stack.Count;
        stack.PushReference(beats[number]);
        stack.Push(dt);
        stack.Push(unscaled);
        // The functions of a beat are guarded one by one; what failed comes back as text.
        var failed = lua_pcallk(stack.L, 2, 1, handler, 0, 0) != 0 || stack.KindOf(-1) != LuaKind.Nil;
        if (failed)
            ReadTrace();
        else
            stack.Pop();
        Leave();
        return failed ? 1 : 0;
    }
}
