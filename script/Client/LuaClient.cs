/*
 * Builds, runs and ends the Lua state. Awake publishes the client in Instance; InitAsync then
 * creates the state, binds libraries and handlers, adds the looper and runs the script function
 * Main. Destroy takes this down again and is also reached from OnDestroy and OnApplicationQuit;
 * the first run sets luaState to null, so later ones return at once.
 */
using DAraz;
using VeltEngine;
using VeltEngine.Lua;

namespace Orvex;

/// <summary>Owner of the scripts' state, on the object that lives as long as the game.</summary>
public sealed partial class LuaClient : VeltBehaviour
{
    LuaState? luaState;
    LuaLooper? loop;
    LuaFunction? levelLoaded;

    /// <summary>
    /// Set in Awake, before Init creates the state, so State can still be null on a client found
    /// here.
    /// </summary>
    public static LuaClient? Instance { get; set; }

    /// <summary>Only while there is a client.</summary>
    public static LuaState GetMainState() => Instance!.luaState!;

    internal LuaState? State => luaState;

    public LuaLooper? GetLooper() => loop;

    protected override void Awake()
    {
        Instance = this;
        SceneManager.SceneLoaded += OnLevelLoaded;
    }

    /// <summary>
    /// The work is done before the task is returned; a failure travels in the task and appears
    /// where that is awaited.
    /// </summary>
    public VeltTask InitAsync()
    {
        try
        {
            Init();
            return VeltTask.Completed;
        }
        catch (Exception e)
        {
            return VeltTask.FromException(e);
        }
    }

    public void Require(string filename) => luaState?.Require(filename)?.Dispose();

    /// <summary>The end of the game's start, which scripts cannot hold up.</summary>
    public void LateInit() => Guard(static client => client.CallTableFunc(null, "Z.Game.LateInit"));

    /// <summary>Ends the scripts; they hear of it first.</summary>
    public void Destroy()
    {
        if (luaState is not { } state)
            return;
        SceneManager.SceneLoaded -= OnLevelLoaded;
        Guard(static client => client.luaState!.CallGlobalIfPresent("OnApplicationQuit"));
        // Cleared only after the scripts were told, since that call needs the state. The looper
        // and levelLoaded hold references into the state, so they go before it is disposed.
        luaState = null;
        levelLoaded?.Dispose();
        levelLoaded = null;
        if (loop)
            loop!.Destroy();
        loop = null;
        state.Dispose();
        Instance = null;
    }

    protected override void OnDestroy()
    {
        Destroy();
        // Covers a client whose Init never ran: Destroy returns early for it and leaves the
        // subscription from Awake in place.
        SceneManager.SceneLoaded -= OnLevelLoaded;
    }

    protected override void OnApplicationQuit() => Destroy();

    void Init()
    {
        var state = luaState = new(ScriptFiles.Read);
        OpenLibs(state);
        state.SetTop(0);
        // A handler added to the list after this loop does not reach this state, so bindings are
        // registered before InitAsync.
        foreach (var handler in LuaState.BindHandlers)
            handler(state);
        state.BindWaits(this);
        state.Start();
        loop = Scenode.AddComponent<LuaLooper>();
        // The looper's Start reads this field without a null check.
        loop.luaState = state;
        StartMain(state);
    }

    void StartMain(LuaState state)
    {
        Require("Main");
        // Fetched after Require, which runs the module that may define it, and kept for every
        // later scene.
        levelLoaded = state.GetFunction("OnLevelWasLoaded");
        using var main = state.GetFunction("Main") ?? throw new LuaScriptException("the module 'Main' defines no function 'Main'");
        main.Call();
    }

    void OnLevelLoaded(Scene scene, LoadSceneMode mode)
    {
        // Guard logs a script error instead of passing it on, so the delegates are refreshed even
        // then.
        Guard(client => client.levelLoaded?.Call(scene.BuildIndex));
        luaState?.RefreshDelegates();
    }

    /// <summary>For moments in which others have to go on whatever the scripts do.</summary>
    void Guard(Action<LuaClient> call)
    {
        try
        {
            call(this);
        }
        catch (LuaScriptException e)
        {
            ZDebug.LogError(e);
        }
    }
}
