/*
 * Brings up the LuaClient on the host's root object and fills the scripts' table of load paths.
 * InitAsync registers the bindings first, replaces a client left from an earlier start, waits for
 * the new one to run its Main and only then reads the paths, which need the finished state. Host
 * has to be set before that. Language changes are passed to the scripts from Init on.
 */
using DAraz;
using DAraz.Interface;
using Orvex.Utility.Localization;
using VeltEngine;
using VeltEngine.Lua;

namespace Orvex.Module;

/// <summary>Starts the scripts when the game starts.</summary>
public sealed class LuaManager : ZSingleton<LuaManager>, ILifecycle, IInitAsync
{
    const string LoadPaths = "ui_load_path.txt";

    LuaClient? client_;

    /// <summary>Set before the managers start.</summary>
    public static IScriptHost Host { get; set; } = null!;

    public void Init()
    {
        // Removing first keeps a repeated Init from subscribing twice, which would send the event
        // twice for each change.
        LocalizationMgr.Instance.LanguageSettled -= TellLanguage;
        LocalizationMgr.Instance.LanguageSettled += TellLanguage;
    }

    public async VeltTask InitAsync()
    {
        ZLuaBinder.Bind();
        // The list is static and outlives a client, so a second start would otherwise add the
        // handler again.
        if (!LuaState.BindHandlers.Contains(ZBlobReaderLuaApi.Register))
            LuaState.BindHandlers.Add(ZBlobReaderLuaApi.Register);

        var root = Host.GameRoot;
        if (root.GetComponent<LuaClient>() is { } old)
        {
            VeltObject.Destroy(old);
            // The old client's Destroy sets LuaClient.Instance to null; run after the new one's
            // Awake, it would wipe out the new entry.
            await VeltTask.NextFrame(FramePhase.Update);
        }
        client_ = root.AddComponent<LuaClient>();
        await client_.InitAsync();
        ReadLoadPaths();
    }

    static void TellLanguage() => CallLuaBridge.DispatchEvent("LanguageChange");

    /// <summary>
    /// Only drops the reference; the client stays on the root object and ends through its own
    /// OnDestroy or OnApplicationQuit.
    /// </summary>
    public void UnInit() => client_ = null;

    /// <summary>Asks for a step of the scripts' collector within the next frames.</summary>
    public void SetNeedGarbageNextFrame()
    {
        if (client_ && client_!.GetLooper() is { } loop)
            loop.SetNeedGarbageNextFrame();
    }

    /// <summary>Lines "name|path" tell the scripts where the templates of screens lie.</summary>
    static void ReadLoadPaths()
    {
        using var file = Host.OpenFile(LoadPaths);
        if (file == null)
            return;
        var state = LuaClient.GetMainState();
        state.BeginModule(null);
        state.BeginModule("ui");
        state.BeginModule("ui_load_path");
        // Empties the Lua stack of what the nested BeginModule calls left on it.
        state.SetTop(0);
        using var paths = state.GetTable("ui.ui_load_path")!;
        using var reader = new StreamReader(file);
        while (reader.ReadLine() is { } line)
        {
            if (line.Length == 0)
                continue;
            // "a|b" stores b under a, "a|b|c" does the same and ignores c. A line of blanks is not
            // empty, has no '|' and so makes InitAsync fail.
            var parts = line.Split('|');
            if (parts.Length < 2)
                throw new InvalidDataException($"{LoadPaths}: no '|' in \"{line}\"");
            paths.RawSet(parts[0], parts[1]);
        }
    }
}
