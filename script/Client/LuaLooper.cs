using VeltEngine;
using VeltEngine.Lua;

namespace Orvex;

/// <summary>Gives the scripts their part of each frame, and their collector its time.</summary>
public sealed class LuaLooper : VeltBehaviour
{
    const int COLLECT_FRAME = 100;
    const int SoonestCollection = COLLECT_FRAME - 3;
    const int CollectorStep = 5;

    internal LuaState? luaState;
    int updateFrame_;
    int stepCount_;

    public LuaTable? UpdateEvent { get; set; }
    public LuaTable? LateUpdateEvent { get; set; }
    public LuaTable? FixedUpdateEvent { get; set; }

    /// <summary>One collector step, within three frames, as large as the number of requests.</summary>
    public void SetNeedGarbageNextFrame()
    {
        updateFrame_ = Math.Max(updateFrame_, SoonestCollection);
        stepCount_++;
    }

    public void Destroy()
    {
        if (luaState == null)
            return;
        luaState = null;
        UpdateEvent?.Dispose();
        LateUpdateEvent?.Dispose();
        FixedUpdateEvent?.Dispose();
        UpdateEvent = LateUpdateEvent = FixedUpdateEvent = null;
    }

    protected override void Start()
    {
        try
        {
            UpdateEvent = Beat("UpdateBeat");
            LateUpdateEvent = Beat("LateUpdateBeat");
            FixedUpdateEvent = Beat("FixedUpdateBeat");
        }
        catch
        {
            Destroy(this);
            throw;
        }
    }

    protected override void Update()
    {
        if (luaState is not { } state)
            return;
        // Before the scripts, which may fail in every frame.
        state.CollectReferences();
        Check(state, state.BeatUpdate(Time.DeltaTime, Time.UnscaledDeltaTime));
    }

    protected override void LateUpdate()
    {
        if (luaState is not { } state)
            return;
        state.StepLate();
        if (++updateFrame_ >= COLLECT_FRAME)
        {
            updateFrame_ = 0;
            if (stepCount_ > 0)
                state.Gc(CollectorStep, stepCount_);
            stepCount_ = 0;
        }
        Check(state, state.BeatLateUpdate());
    }

    protected override void FixedUpdate()
    {
        if (luaState is { } state)
            Check(state, state.BeatFixedUpdate(Time.FixedDeltaTime));
    }

    protected override void OnDestroy() => Destroy();

    LuaTable Beat(string name) =>
        luaState!.GetTable(name) ?? throw new LuaScriptException($"Lua table {name} not exists");

    /// <summary>A beat leaves its error handler on the stack, and the message above it when it failed.</summary>
    static void Check(LuaState state, int result)
    {
        if (result == 0)
        {
            state.Pop(1);
            return;
        }
        var message = state.ToText(-1);
        state.Pop(2);
        throw new LuaScriptException(message, state.LastTrace);
    }
}
