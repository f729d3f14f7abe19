/*
 * Links a stage's triggers to the event system. LogicStage takes a trigger object from GetTiming,
 * has it register itself, and recycles it when the stage ends. Registering, unregistering and
 * firing all ask tryGetStageEvent for the event and for its channel, the world or one entity, so
 * that they meet on the same one. A trigger type the table does not know is passed over in
 * silence.
 */
using DAraz.Pool;
using Zproto;

namespace Orvex.ZGame;

/// <summary>What stages wait for, ask and do.</summary>
public static partial class BattleLogicHelper
{
    public static LogicStageTriggerEvent GetTiming(ZEntity host, StageTrigger exitTimingInfo, LogicRuntimeBlock block)
    {
        // Each kind comes from the pool of its own type, so the object's ReturnToPool has to name
        // that same pool.
        var trigger = (EStageTrigger)exitTimingInfo.TriggerType switch
        {
            EStageTrigger.EStageTrigger_StageBegin => ZObjectPool<LogicStageBeginTriggerEvent>.Shared.Rent(),
            EStageTrigger.EStageTrigger_Timer => ZObjectPool<LogicStageTriggerTimer>.Shared.Rent(),
            _ => ZObjectPool<LogicStageTriggerEvent>.Shared.Rent(),
        };
        // Has to come before RegisterTiming, which reads the type and host set here.
        trigger.Init(host, exitTimingInfo, block);
        return trigger;
    }

    public static void RegisterStageTrigger(EStageTrigger stageTrigger, ZEventHandler<int> handler, ZEntity? entity)
    {
        if (!tryGetStageEvent(stageTrigger, out var localEvent, out var isGlobalEvent))
            return;
        // World events ignore the entity; for the others a null entity means that nothing is
        // registered.
        if (isGlobalEvent)
            ZWorld.Instance.RegWorldEvent(localEvent, handler);
        else
            entity?.RegEvent(localEvent, handler);
    }

    /// <summary>
    /// Needs the same type, handler and entity as the registration, since type and entity decide
    /// where the handler is looked for.
    /// </summary>
    public static void UnRegisterStageTrigger(EStageTrigger stageTrigger, ZEventHandler<int> handler, ZEntity? entity)
    {
        if (!tryGetStageEvent(stageTrigger, out var localEvent, out var isGlobalEvent))
            return;
        if (isGlobalEvent)
            ZWorld.Instance.UnregWorldEvent(localEvent, handler);
        else
            entity?.UnregEvent(localEvent, handler);
    }

    /// <summary>Tells the running logics that something has happened.</summary>
    /// <param name="intParam">the block that is meant; -1 for all</param>
    /// <param name="entity">whose logics hear of it, for things that do not concern all</param>
    public static void FireEventTrigger(EStageTrigger stageTrigger, int intParam, ZEntity? entity)
    {
        if (!tryGetStageEvent(stageTrigger, out var localEvent, out var isGlobalEvent))
            return;
        if (isGlobalEvent)
            ZWorld.Instance.FireWorldEvent(localEvent, intParam);
        else
            entity?.FireEvent(localEvent, intParam);
    }

    /// <summary>
    /// Timer, for example, goes to the entity and Hit to the world. Unlisted types, None among
    /// them, get the default event, which counts as no event, so no listed event may have that
    /// value.
    /// </summary>
    static bool tryGetStageEvent(EStageTrigger stageTrigger, out EEventLocalType localEvent, out bool isGlobalEvent)
    {
        (localEvent, isGlobalEvent) = stageTrigger switch
        {
            EStageTrigger.EStageTrigger_Timer => (EEventLocalType.SkillStageBreakTiming_EStageTrigger_Timer, false),
            EStageTrigger.EStageTrigger_Hit => (EEventLocalType.SkillStageBreakTiming_EStageTrigger_Hit, true),
            EStageTrigger.EStageTrigger_SingingEnd => (EEventLocalType.SkillStageBreakTiming_EStageTrigger_SingingEnd, true),
            EStageTrigger.EStageTrigger_StageBegin => (EEventLocalType.SkillStageBreakTiming_EStageTrigger_StageBegin, false),
            EStageTrigger.EStageTrigger_OffsetCollide => (EEventLocalType.SkillStageBreakTiming_EStageTrigger_OffsetCollide, true),
            EStageTrigger.EStageTrigger_OnClientBuffEnd => (EEventLocalType.SkillStageBreakTiming_EStageTrigger_OnClientBuffEnd, false),
            EStageTrigger.EStageTrigger_OnBtnPress => (EEventLocalType.SkillStageBreakTiming_EStageTrigger_OnBtnPress, true),
            EStageTrigger.EStageTrigger_OnBtnUp => (EEventLocalType.SkillStageBreakTiming_EStageTrigger_OnBtnUp, true),
            _ => default,
        };
        return localEvent != default;
    }
}
