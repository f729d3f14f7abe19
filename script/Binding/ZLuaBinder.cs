using System.Diagnostics;
using DAraz;
using VeltEngine.Lua;

namespace Orvex;

/// <summary>Registers everything of the system that scripts can reach.</summary>
public static partial class ZLuaBinder
{
    /// <summary>What the last state got.</summary>
    public static ScriptRegistry? Registry { get; private set; }

    public static void Bind()
    {
        // A second start in one process finds the handlers of the first.
        if (!LuaState.BindHandlers.Contains(onBind))
            LuaState.BindHandlers.Add(onBind);
    }

    public static void onBind(LuaState state)
    {
        var start = Stopwatch.GetTimestamp();
        Registry = new(state, new(new(AppDomain.CurrentDomain.GetAssemblies())));
        state.BeginModule(null);
        RegisterModules(Registry);
        state.EndModule();
        Registry.Lazy("VeltEngine", "MeshRenderer Animation AnimationClip AnimationState SkinWeights RenderTexture");
        ZDebug.LogInfo("Register lua type cost time: {0}", (float)Stopwatch.GetElapsedTime(start).TotalSeconds);
    }
}
