using DAraz.Interface;
using Orvex.Util;

namespace Orvex.ZGame;

/// <summary>The stage that a logic is in, with what can end it. One object serves all stages of its logic.</summary>
public sealed class LogicStage(LogicRuntimeBlock block)
{
    readonly List<LogicStageTriggerEvent> triggerList_ = [];
    readonly List<IUpdate> updateList_ = [];

    /// <summary>Grows with each stage that begins or ends, so that whoever is in the middle of one notices.</summary>
    int life_;

    /// <returns>false if there is no such stage, or it has ended while it began</returns>
    public bool Enter()
    {
        var data = block.StageData;
        if (data.CurStageInfo?.LogicData.StageLogicInfo is not { } info)
        {
            data.StageFlag |= ELogicStageStateFlag.EStageReadyEnd;
            return false;
        }
        var life = ++life_;
        (data.StageIdx, data.BeginTime) = (info.StageId, ZTimeUtils.FrameTime);
        data.StageFlag |= ELogicStageStateFlag.EStageActive;
        data.OnStageEnter?.Invoke(block);
        foreach (var trigger in info.StageTriggerList ?? [])
        {
            if (life != life_)
                return false;
            Add(trigger);
        }
        return life == life_;
    }

    public void Update(float dt, float rate)
    {
        var life = life_;
        block.StageData.Duration += dt;
        for (var i = 0; life == life_ && i < updateList_.Count && !block.HasStageFlag(ELogicStageStateFlag.EStageReadyEnd); i++)
            updateList_[i].Update(dt * rate);
        if (life == life_)
            block.StageData.OnStageUpdate?.Invoke(block, dt);
    }

    public void Exit()
    {
        life_++;
        block.StageData.StageFlag |= ELogicStageStateFlag.EStageEnd;
        try
        {
            block.StageData.OnStageExit?.Invoke(block);
        }
        finally
        {
            updateList_.Clear();
            foreach (var trigger in triggerList_)
            {
                trigger.UnregisterTiming();
                trigger.Recycle();
            }
            triggerList_.Clear();
        }
    }

    void Add(StageTrigger info)
    {
        var trigger = BattleLogicHelper.GetTiming(block.StageData.GetHost!(), info, block);
        trigger.RegisterTiming();
        triggerList_.Add(trigger);
        if (trigger is IUpdate timer)
            updateList_.Add(timer);
        // Bullets begin without notice.
        if (trigger is LogicStageBeginTriggerEvent && block.BlockData.DataType is EBattleDataType.ESkill or EBattleDataType.EBuff)
            trigger.OnTimingTrigger(block.BlockUid);
    }
}
