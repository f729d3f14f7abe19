namespace Orvex.ZGame;

/// <summary>What holds for the stage that a logic is in.</summary>
public sealed class LogicStageRuntimeData
{
    /// <summary>-1 outside of stages.</summary>
    public int StageIdx;
    public ELogicStageStateFlag StageFlag;

    /// <summary>Frame time.</summary>
    public double BeginTime;

    /// <summary>Seconds so far, whatever the speed of the logic.</summary>
    public float Duration;
    public StageInfo? CurStageInfo;

    /// <summary>On whom the logic acts.</summary>
    public Func<ZEntity>? GetHost;
    public Action<LogicRuntimeBlock>? OnStageEnter;
    public Action<LogicRuntimeBlock, float>? OnStageUpdate;
    public Action<LogicRuntimeBlock>? OnStageExit;

    public void Reset()
    {
        (CurStageInfo, BeginTime, Duration) = (null, 0, 0);
        (StageIdx, StageFlag) = (LogicRuntimeBlockData.None, ELogicStageStateFlag.EStageNoInit);
    }

    public void Clear()
    {
        Reset();
        GetHost = null;
        OnStageEnter = OnStageExit = null;
        OnStageUpdate = null;
    }
}
