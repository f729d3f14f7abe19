namespace Orvex.ZGame;

/// <summary>What holds for a running logic from its first stage to its last.</summary>
public sealed class LogicRuntimeBlockData
{
    public const int None = -1;

    readonly Dictionary<int, int> perStageRunCount_ = [];

    /// <summary>Of a skill effect, a buff or a bullet.</summary>
    public int LogicDataId;
    public EBattleDataType DataType;

    /// <summary>Frame time.</summary>
    public double BeginTime;

    /// <summary>What follows the stage that runs; -1 for nothing.</summary>
    public int NextStageIdx;

    /// <summary>How fast the timers run.</summary>
    public float TimeFactor;
    public Action<LogicRuntimeBlock, float>? OnBeforeStageUpdate;
    public Action<LogicRuntimeBlock, float>? OnAfterStageUpdate;
    public Action<LogicRuntimeBlock>? OnLogicStart;

    /// <summary>Called once. Afterwards the block serves others: whoever holds it lets it go.</summary>
    public Action<LogicRuntimeBlock>? OnLogicStop;

    /// <summary>Type and uuid, after a trigger of the skill's button.</summary>
    public Action<int, int>? OnSyncTrigger;

    /// <summary>Which group of which trigger has ended the stage.</summary>
    public int BeforePassConditionGroupId;
    public int BeforePassTriggerIdx;
    public ZHitMgr.HitOwnerData HitOwnerData;

    /// <summary>What the owner knows the logic by.</summary>
    public int Uuid;

    /// <summary>The skill came by itself: what only a player's own act can do is left out.</summary>
    public bool IsPassive;

    public ParamPairs CustomData { get; } = new();

    /// <summary>How many stages have begun.</summary>
    public int RunStageCount { get; private set; }

    public int GetStageRunCountByIdx(int idx) => perStageRunCount_.GetValueOrDefault(idx);

    public void CountStage(int idx)
    {
        perStageRunCount_[idx] = GetStageRunCountByIdx(idx) + 1;
        RunStageCount++;
    }

    public void ClearStage() => NextStageIdx = BeforePassConditionGroupId = BeforePassTriggerIdx = None;

    public void Clear()
    {
        (LogicDataId, DataType, RunStageCount, BeginTime, TimeFactor) = (0, EBattleDataType.ESkill, 0, 0, 1);
        perStageRunCount_.Clear();
        CustomData.Clear();
        OnBeforeStageUpdate = OnAfterStageUpdate = null;
        OnLogicStart = OnLogicStop = null;
        OnSyncTrigger = null;
        (HitOwnerData, Uuid, IsPassive) = (default, 0, false);
        ClearStage();
    }
}
