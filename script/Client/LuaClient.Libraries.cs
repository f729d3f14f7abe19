/*
 * Registers the native modules under the names that scripts require, before LuaClient.Init starts
 * the state, and prepares the remote debugger if it is switched on and its folder exists.
 */
using VeltEngine.Lua;
using VeltEngine.Lua.Modules;

namespace Orvex;

public sealed partial class LuaClient
{
    static void OpenLibs(LuaState state)
    {
        state.Preload("pb2", ProtobufModule.Open);
        state.Preload("struct", StructModule.Open);
        state.Preload("cjson", JsonModule.Open);
        state.Preload("cjson.safe", JsonModule.OpenSafe);
        state.Preload("pb2.unsafe", ProtobufModule.OpenUnsafe);
        state.Preload("lsqlite", SqliteModule.Open);
        if (LuaConst.openLuaSocket || LuaConst.openLuaDebugger)
        {
            // The debugger's switch brings the sockets with it, and the flag is corrected so that
            // later readers see them as open.
            LuaConst.openLuaSocket = true;
            state.Preload("socket.core", SocketModule.Open);
            state.Preload("mime.core", MimeModule.Open);
        }
        if (LuaConst.openLuaDebugger && Directory.Exists(LuaConst.zbsDir))
        {
            // ScriptFiles.Read searches this list, so the debugger's modules are found there when
            // the packages lack them.
            LuaConst.AdditionPath.Add(LuaConst.zbsDir);
            state.Run("DebugServerIp = 'localhost'", "@LuaClient");
        }
    }
}
