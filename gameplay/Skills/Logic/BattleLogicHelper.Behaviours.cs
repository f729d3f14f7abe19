/*
 * Carries out the action that a trigger of a stage names. DoBehave is the way in: it drops actions
 * without a block and, for a passive block, those that need a player, then hands the rest to Do.
 * Parameters come as a list of doubles; the first, cut to an int, often serves as an id or a bit
 * number. Changes to the course of a stage are left as marks in the block's data, while other
 * actions write to the host or go out as events. A type without a case, or one whose guard fails,
 * does nothing.
 */
using DAraz.Pool.Collections;
using DAraz;
using Halvor;
using Orvex.Define;
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

// What a trigger does.
partial class BattleLogicHelper
{
    /// <summary>
    /// Tells Lua that no id was given, which the 0 of an empty list could not.
    /// </summary>
    const int NoParam = -1;

    /// <summary>A skill that came by itself leaves out what only a player's own act can do.</summary>
    public static void DoBehave(ZEntity host, Behave behaveInfo, LogicRuntimeBlock? block)
    {
        var type = (EStageBehaveType)behaveInfo.BehaveType;
        // Missing parameters become an empty list, so the cases need to check only the count and
        // not for null.
        if (block != null && !(block.BlockData.IsPassive && NeedsPlayer(type)))
            Do(type, host, behaveInfo.BehaveParams ?? [], block);
    }

    /// <summary>
    /// These actions reach beyond the block, to the host's skill state, facing, target or cooldown,
    /// where a passive block would interfere with what the player is doing.
    /// </summary>
    static bool NeedsPlayer(EStageBehaveType type) => type is EStageBehaveType.EStageBehaveType_SetSkillState or EStageBehaveType.EStageBehaveType_ClearSkillState
        or EStageBehaveType.EStageBehaveType_FaceTarget or EStageBehaveType.EStageBehaveType_SelectTarget or EStageBehaveType.EStageBehaveType_EnterCD;

    static void Do(EStageBehaveType type, ZEntity host, List<double> values, LogicRuntimeBlock block)
    {
        // The cast cuts off the fraction, so 3.9 gives 3. An empty list gives 0 like a real 0, so
        // cases that must tell them apart check the count too.
        var first = values.Count > 0 ? (int)values[0] : 0;
        switch (type)
        {
            case EStageBehaveType.EStageBehaveType_SetNextStageId:
                // Until the stage is marked as ready to end, a later trigger overwrites an earlier
                // one; after that a stage already chosen stays. Setting 2 and then 3 gives 3, but
                // with StopStage between them it remains 2. A block with IsListenServer takes no
                // choice from here.
                if (!block.IsListenServer && (block.BlockData.NextStageIdx == LogicRuntimeBlockData.None || !block.HasStageFlag(ELogicStageStateFlag.EStageReadyEnd)))
                    block.BlockData.NextStageIdx = first;
                break;
            case EStageBehaveType.EStageBehaveType_StopStage:
                // Only adds the mark and keeps the other flags; the stage does not end within this
                // call.
                if (!block.IsListenServer)
                    block.StageData.StageFlag |= ELogicStageStateFlag.EStageReadyEnd;
                break;
            case EStageBehaveType.EStageBehaveType_SetSkillState:
                behaveSetSkillState(host, first, values);
                break;
            case EStageBehaveType.EStageBehaveType_ClearSkillState:
                host.SetSkillLogicState(host.GetSkillLogicState() & ~Bit(first));
                // The counterpart of behaveSetSkillState, which gives this permission for the same
                // states.
                if (AllowsOtherWeapon(first))
                    host.SetAttr(EAttrLocalType.ECanChangeWeapon, false);
                break;
            case EStageBehaveType.EStageBehaveType_CreateQte:
                CallLuaBridge.DispatchEvent("CreateQteUIUnit", first);
                break;
            case EStageBehaveType.EStageBehaveType_TriggerQte:
                CallLuaBridge.DispatchEvent("OnQteTrigger", values.Count > 0 ? first : NoParam);
                break;
            case EStageBehaveType.EStageBehaveType_FaceTarget:
                behaveFaceCurrentTarget(host, block);
                break;
            case EStageBehaveType.EStageBehaveType_SelectTarget:
                behaveSelectTarget(host, block, "behaveSelectTarget:不支持非主角调用:{0}={1}={2}");
                break;
            case EStageBehaveType.EStageBehaveType_NoTargetFindNewTarget:
                // A target that the player already has is kept.
                if (host.IsPlayer && ZBattleUtils.GetTarget(host) == null)
                    behaveSelectTarget(host, block, "");
                break;
            case EStageBehaveType.EStageBehaveType_FireEvent:
                behaveFireEvent(host, values);
                break;
            case EStageBehaveType.EStageBehaveType_PlayClientEffect when values.Count > 0:
                // The uuid kept in the block leads to the buff, and the buff to whoever caused it;
                // if the buff is not found, the source is 0.
                block.BlockData.CustomData.TryGet(StringConstDefine.STAGE_KEY_CLIENT_BUFF_UUID, out int uuid);
                var source = host.ClientBuffComp is { } buffs && buffs.TryGetBuff(uuid, out var buff) ? buff.SourceUuid : 0;
                host.Buff?.PlayBuff(block.BlockData.LogicDataId, uuid, first, source, 0);
                break;
            // 0 is a valid number here, so an empty list passes the guard as well.
            case EStageBehaveType.EStageBehaveType_StopClientEffect when first >= 0:
                host.Buff?.StopBuffStage(block.BlockData.LogicDataId, block.BlockData.Uuid, first);
                break;
            case EStageBehaveType.EStageBehaveType_PlayClientBuff:
                // Without a usable id of its own the action takes the one that the block's custom
                // data holds. That may be missing too, hence the second check before the buff is
                // added.
                if (values.Count == 0 || first <= 0)
                    block.BlockData.CustomData.TryGet(StringConstDefine.STAGE_KEY_NEXT_BUFF, out first);
                if (first > 0)
                    ZEntityHelper.AddClientBuff(host, first);
                break;
            case EStageBehaveType.EStageBehaveType_DeleteClientBuff:
                if (first > 0)
                    ZEntityHelper.DeleteClientBuff(host, first);
                break;
            case EStageBehaveType.EStageBehaveType_EnterCD:
                if (!host.IsPlayer)
                    SkillControlDataMgr.Instance.OnSetFallbackCd(host.GetSkillId(), EEnterCoolTimeType.EnterCoolTimeWait);
                break;
            case EStageBehaveType.EStageBehaveType_ClearAllMove:
                // The writer is disposed at the end of the using statement, before the case is
                // left.
                using (var writer = AttrComponentUtil.GetWriter<LocalSkillComponent>(host))
                    writer.Value.IsStopMotion = true;
                break;
            case EStageBehaveType.EStageBehaveType_SetSkillShowState:
                host.SetSkillShowState(host.GetSkillShowState() | Bit(first));
                // The way of moving is taken only from a list of exactly two values: a second
                // value of 3 gives 3, while a list of one or three values gives 1.
                if (host.IsPlayer && first == (int)ESkillShowState.ESkillEnableInputMove)
                    host.SetAttr(EAttrLocalType.ESkillMoveType, values.Count == 2 ? (int)values[1] : 1);
                break;
            case EStageBehaveType.EStageBehaveType_ClearSkillShowState:
                host.SetSkillShowState(host.GetSkillShowState() & ~Bit(first));
                break;
            case EStageBehaveType.EStageBehaveType_SetSingGuideInitValue:
                // Reads the double itself and not the int above, which would turn 0.75 into 0.
                if (host.IsPlayer)
                    using (var writer = AttrComponentUtil.GetWriterNotifyNo<SingGuideComponent>(host))
                        writer.Value.InitValue = values.Count > 0 ? (float)values[0] : 0;
                break;
        }
    }

    /// <summary>
    /// The state must lie between 0 and 31: C# uses only the low five bits of the shift count, so
    /// 32 would give the same bit as 0.
    /// </summary>
    static uint Bit(int state) => 1u << state;

    /// <summary>
    /// Setting and clearing a state both ask this, so a state added here both grants and withdraws
    /// the change of weapon.
    /// </summary>
    static bool AllowsOtherWeapon(int state) => (ESkillLogicState)state is ESkillLogicState.ESkillAfter or ESkillLogicState.EChangeProfession;

    static void behaveSetSkillState(ZEntity host, int state, List<double> values)
    {
        // Kept for the end of the method, where an unlearned combo is taken back by writing this
        // older state without the combo bit.
        var before = host.GetSkillLogicState();
        host.SetSkillLogicState(before | Bit(state));
        // For other entities the bit is all that is set; the attributes below concern the player.
        if (!host.IsPlayer)
            return;
        if (AllowsOtherWeapon(state))
            host.SetAttr(EAttrLocalType.ECanChangeWeapon, true);
        if (state == (int)ESkillLogicState.ESkillSpecialBreakOff)
        {
            // The first value is the state itself, so the skills begin at index 1: a list of the
            // state, 101 and 102 gives 101 and 102.
            var skills = ZList<int>.Rent();
            for (var i = 1; i < values.Count; i++)
                skills.Add((int)values[i]);
            host.SetAttr(EAttrLocalType.ESkillBreakOffList, skills);
            skills.Recycle();
        }
        // A combo that the player has not learned ends here.
        if (state == (int)ESkillLogicState.ESkillCombo && host.GetSkillId() is var skill && SkillTableBase.Rows.TryGetValue(skill, out var row, false) && row.NextSkillId > 0
            && host.GetAttr<ZList<int>?>(EAttrLocalType.EOwnedSkillList) is { } owned && !owned.Contains(skill))
            host.SetSkillLogicState(before & ~Bit(state));
    }

    static void behaveFaceCurrentTarget(ZEntity host, LogicRuntimeBlock block)
    {
        // Without a position to look at, a target is chosen instead, which only a player can do.
        if (ZBattleUtils.TryGetTargetPos(host, out var target))
        {
            // The height is left out, so a target above or below turns the host without tilting
            // it.
            var way = target - host.GetLocalAttrVirtualPos();
            host.MoveModuleComp!.MoveComp.SimpleRot(ZMathExtension.LookRotation(new(way.X, 0, way.Z), host.GetLocalAttrVirtualRot()));
        }
        else
            behaveSelectTarget(host, block, "behaveFaceCurrentTarget:不支持非主角主动选择目标:{0}={1}={2}");
    }

    static void behaveSelectTarget(ZEntity host, LogicRuntimeBlock block, string complaint)
    {
        // Needed only as the ref argument; the position that comes back is not used here.
        var target = Vector3.Zero;
        if (host is PlayerEnt player)
            ZBattleUtils.ChangedTargetWithFaceTo(player, host.GetLocalAttrVirtualPos(), ref target, block.BlockData.Uuid);
        else
            ZDebug.LogError(complaint, host.EntId, host.EntType, host.Uuid);
    }

    static void behaveFireEvent(ZEntity host, List<double> values)
    {
        // No parameter or an id without a row ends this without an event.
        if (values.Count == 0 || !StageBehaveCallEventTableBase.Rows.TryGetValue((int)values[0], out var row, false))
            return;
        switch ((ECallEventType)row.EventType)
        {
            case ECallEventType.ECSharp:
                // Listeners in C# get the whole list, with the id still at index 0, whereas Lua
                // gets only the values after it.
                ZWorld.Instance.FireWorldEvent(EEventLocalType.EActionEvent, row.CSharpEventId, host.Uuid, values);
                break;
            // The count includes the id, so two entries mean one argument for Lua. Each number of
            // arguments has its own call, up to four.
            case ECallEventType.ELua when values.Count == 2:
                CallLuaBridge.DispatchEvent(row.LuaEventName, values[1]);
                break;
            case ECallEventType.ELua when values.Count == 3:
                CallLuaBridge.DispatchEvent(row.LuaEventName, values[1], values[2]);
                break;
            case ECallEventType.ELua when values.Count == 4:
                CallLuaBridge.DispatchEvent(row.LuaEventName, values[1], values[2], values[3]);
                break;
            case ECallEventType.ELua when values.Count == 5:
                CallLuaBridge.DispatchEvent(row.LuaEventName, values[1], values[2], values[3], values[4]);
                break;
            // Reached when none of the counts above fits: with the id alone, or with more than
            // five entries, in which case the values are not passed on.
            case ECallEventType.ELua:
                CallLuaBridge.DispatchEvent(row.LuaEventName);
                break;
        }
    }
}
