/*
 * Drives a logic from Run to its end, with LogicStage doing the work inside a stage. The owner
 * rents a block, fills in its data and calls Run; each update then advances the stage and, once
 * EStageReadyEnd is set, leaves it and enters NextStageIdx or ends. Callbacks can stop the block
 * in the middle of a step, so OnStageUpdate checks LogicIsEnd again after them. An ended block
 * cannot run until it is rented anew.
 */
using DAraz.Pool;
using Orvex.Util;

namespace Orvex.ZGame;

/// <summary>The logic of one use of a skill, one buff or one bullet, which goes from stage to stage.</summary>
public sealed class LogicRuntimeBlock : IObjPooled
{
    static int blockUidIdx_;

    readonly LogicStage stage_;
    bool isRun_;

    public LogicRuntimeBlock()
    {
        BlockUid = ++blockUidIdx_;
        stage_ = new(this);
    }

    public LogicRuntimeBlockData BlockData { get; } = new();

    public LogicStageRuntimeData StageData { get; } = new();

    public bool LogicIsEnd { get; private set; }

    /// <summary>Stays with the object through all its uses.</summary>
    public int BlockUid { get; }

    /// <summary>The server decides when a stage ends.</summary>
    public bool IsListenServer { get; set; }

    public static LogicRuntimeBlock Rent() => ZObjectPool<LogicRuntimeBlock>.Shared.Rent();

    public void Run(int startStage)
    {
        if (isRun_ || LogicIsEnd)
            return;
        isRun_ = true;
        BlockData.BeginTime = ZTimeUtils.FrameTime;
        BlockData.OnLogicStart?.Invoke(this);
        Enter(startStage);
    }

    public void OnStageUpdate(float dt)
    {
        if (LogicIsEnd || !isRun_)
            return;
        if (HasStageFlag(ELogicStageStateFlag.EStageActive))
        {
            BlockData.OnBeforeStageUpdate?.Invoke(this, dt);
            // TimeFactor reaches only the timers: with dt 0.1 and factor 2 they advance by 0.2,
            // Duration by 0.1.
            stage_.Update(dt, BlockData.TimeFactor);
            BlockData.OnAfterStageUpdate?.Invoke(this, dt);
        }
        if (LogicIsEnd || !HasStageFlag(ELogicStageStateFlag.EStageReadyEnd))
            return;
        Leave();
        if (LogicIsEnd)
            return;
        StageData.Reset();
        if (BlockData.NextStageIdx < 0)
        {
            End();
            return;
        }
        // Copied first, because ClearStage sets it to -1. The clearing precedes Enter, whose
        // callbacks may already call ForceSwitchStage.
        var next = BlockData.NextStageIdx;
        BlockData.ClearStage();
        Enter(next);
    }

    /// <summary>
    /// A block that never ran has no stage to leave, but OnLogicStop is still called.
    /// </summary>
    public void Stop()
    {
        if (LogicIsEnd)
            return;
        Leave();
        End();
    }

    /// <summary>Goes to another stage with the next update; -1 ends the logic.</summary>
    public void ForceSwitchStage(int stageIdx)
    {
        StageData.StageFlag |= ELogicStageStateFlag.EStageReadyEnd;
        BlockData.NextStageIdx = stageIdx;
    }

    public bool HasStageFlag(ELogicStageStateFlag flag) => (StageData.StageFlag & flag) != 0;

    public void OnRent()
    {
        BlockData.Clear();
        StageData.Clear();
        LogicIsEnd = isRun_ = IsListenServer = false;
    }

    public void OnRecycle()
    {
        // Comes before the clearing, which would drop the callbacks that Stop has to call.
        Stop();
        BlockData.Clear();
        StageData.Clear();
    }

    public void Recycle() => ZObjectPool<LogicRuntimeBlock>.Shared.Recycle(this);

    void Enter(int stageIdx)
    {
        StageData.CurStageInfo = ZLogicCache.Instance.GetStageInfo(BlockData.LogicDataId, stageIdx, BlockData.DataType);
        StageData.StageFlag |= ELogicStageStateFlag.EStageBegin;
        // A missing stage, or one that ended while it began, is not counted.
        if (stage_.Enter())
            BlockData.CountStage(StageData.StageIdx);
    }

    void Leave()
    {
        if (HasStageFlag(ELogicStageStateFlag.EStageActive) && !HasStageFlag(ELogicStageStateFlag.EStageEnd))
            stage_.Exit();
    }

    /// <summary>Who hears of it may ask to stop once more.</summary>
    void End()
    {
        // OnStageExit may call Stop in the middle of Leave: the inner call ends the logic, and the
        // outer one returns here.
        if (LogicIsEnd)
            return;
        LogicIsEnd = true;
        BlockData.OnLogicStop?.Invoke(this);
    }
}
