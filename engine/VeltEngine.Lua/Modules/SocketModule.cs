/*
 * Builds the module's table: tcp makes an unconnected ScriptSocket, gettime gives Unix time in
 * seconds with milliseconds as the fraction, and sleep blocks the calling thread. Each function is
 * pushed above the table and stored from there.
 */
namespace VeltEngine.Lua.Modules;

/// <summary>"socket.core": what the remote debugger of scripts needs.</summary>
public static class SocketModule
{
    public static int Open(LuaStack stack)
    {
        stack.State.RegisterHidden(typeof(ScriptSocket));
        stack.NewTable();
        stack.PushFunction(s => { s.Push(new ScriptSocket()); return 1; }, "tcp");
        stack.SetField(-2, "tcp");
        stack.PushFunction(s => { s.Push(DateTimeOffset.UtcNow.ToUnixTimeMilliseconds() / 1000.0); return 1; }, "gettime");
        stack.SetField(-2, "gettime");
        stack.PushFunction(s => { Thread.Sleep(TimeSpan.FromSeconds(s.Read<double>(1))); return 0; }, "sleep");
        stack.SetField(-2, "sleep");
        return 1;
    }
}
