/*
 * Carries one trigger of a stage from registration to its behaviours. After Init, LogicStage
 * registers the object on entry, and unregisters and recycles it on exit; in between, the event
 * calls OnTimingTrigger, which filters and hands over to doAction. As a behaviour can end the very
 * stage it runs in, firing_ and isDone_ put off the return to the pool until the outermost
 * doAction is through.
 */
using DAraz.Pool;
using Orvex.Define;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Waits for something to happen while a stage lasts, and then does what the first fitting group of the trigger says.</summary>
public class LogicStageTriggerEvent : IObjPooled
{
    /// <summary>
    /// One object for life, so that unregistering hands over the same handler as registering did.
    /// </summary>
    readonly ZEventHandler<int> onTimingFire_;
    EStageTrigger timingType_;
    ZEntity? host_;
    LogicRuntimeBlock? block_;
    StageTrigger? exitTimingInfo_;

    /// <summary>What the trigger does may end its own stage: it goes back to its pool only afterwards.</summary>
    int firing_;
    bool isDone_;

    public LogicStageTriggerEvent() => onTimingFire_ = new(OnTimingTrigger);

    protected StageTrigger Info => exitTimingInfo_!;

    public void Init(ZEntity host, StageTrigger exitTiming, LogicRuntimeBlock block) =>
        (timingType_, exitTimingInfo_, host_, block_) = ((EStageTrigger)exitTiming.TriggerType, exitTiming, host, block);

    public virtual void RegisterTiming()
    {
        if (timingType_ != EStageTrigger.EStageTrigger_None)
            BattleLogicHelper.RegisterStageTrigger(timingType_, onTimingFire_, host_);
    }

    public virtual void UnregisterTiming()
    {
        if (timingType_ != EStageTrigger.EStageTrigger_None)
            BattleLogicHelper.UnRegisterStageTrigger(timingType_, onTimingFire_, host_);
    }

    /// <param name="intParam">the block that is meant; -1 for all</param>
    public virtual void OnTimingTrigger(int intParam)
    {
        // Once the stage is marked as ready to end, later triggers no longer act and cannot
        // replace the chosen next stage.
        if (isDone_ || block_ is not { } block || block.HasStageFlag(ELogicStageStateFlag.EStageReadyEnd))
            return;
        // These two act only for their exact block: with BlockUid 7, both 8 and -1 are turned
        // away.
        if (timingType_ is EStageTrigger.EStageTrigger_StageBegin or EStageTrigger.EStageTrigger_OnClientBuffEnd && intParam != block.BlockUid)
            return;
        var type = timingType_;
        // Relies on the numeric order of EStageTrigger. doAction returns true even if no group
        // passed, so the callback does not prove that anything was done.
        if (doAction(intParam) && type >= EStageTrigger.EStageTrigger_OnBtnPress)
            block.BlockData.OnSyncTrigger?.Invoke((int)type, block.BlockData.Uuid);
    }

    public void Recycle()
    {
        if (firing_ > 0)
            isDone_ = true;
        else
            ReturnToPool();
    }

    public virtual void OnRent() => Reset();

    public virtual void OnRecycle() => Reset();

    /// <returns>false if the stage has ended meanwhile</returns>
    protected bool doAction(int intParam)
    {
        // Stored ahead of the conditions, so that they and the behaviours can read it; -1 leaves
        // the earlier value in place.
        if (intParam >= 0)
            block_!.BlockData.CustomData.Set(StringConstDefine.STAGE_KEY_TRIGGER_INT_PARAM, intParam);
        // A count, as a behaviour may fire the same trigger again: if the stage ends at depth 2,
        // the inner call goes down to 1 and returns false, and the outer one reaches 0 and gives
        // the object back.
        firing_++;
        try
        {
            foreach (var group in Info.ConditionGroupList ?? [])
                if (Passes(group))
                {
                    Behave(group);
                    break;
                }
        }
        finally
        {
            firing_--;
        }
        if (!isDone_)
            return true;
        if (firing_ == 0)
            ReturnToPool();
        return false;
    }

    protected virtual void ReturnToPool() => ZObjectPool<LogicStageTriggerEvent>.Shared.Recycle(this);

    bool Passes(ConditionGroup group)
    {
        // A group without conditions passes, and those after it are not tried.
        foreach (var condition in group.Conditions ?? [])
            if (!BattleLogicHelper.GetConditionRes(host_!, condition, block_))
                return false;
        return true;
    }

    void Behave(ConditionGroup group)
    {
        foreach (var behave in group.BehaveGroups ?? [])
        {
            BattleLogicHelper.DoBehave(host_!, behave, block_);
            if (isDone_)
                return;
            // Kept until ClearStage, so OnStageExit can read what ended the stage.
            if (behave.BehaveType == (int)EStageBehaveType.EStageBehaveType_StopStage)
                (block_!.BlockData.BeforePassConditionGroupId, block_.BlockData.BeforePassTriggerIdx) = (group.ServerGroupIdx, Info.TriggerIdx);
        }
    }

    void Reset()
    {
        (timingType_, host_, block_, exitTimingInfo_) = (EStageTrigger.EStageTrigger_None, null, null, null);
        (firing_, isDone_) = (0, false);
    }
}
