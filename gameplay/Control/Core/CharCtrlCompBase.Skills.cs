/*
 * Carries out a skill on the client and reports it to the server. UseSkill picks the target, the
 * facing and the aim in this order, as each builds on the one before, then checks whether the
 * skill may begin. Begin either starts it at once or raises UseSkillWaitFlag for skills that the
 * server decides. The request is sent without waiting for it, and a failed one lowers the flag and
 * calls back a skill that is already running.
 */
using DAraz;
using Halvor;
using Orvex.Utility;
using Quilmet.ZRpc;
using Tiderun;
using VeltEngine;
using Zproto;
using Zservice;

namespace Orvex.ZGame;

// Uses a skill: finds its target, turns to it, begins at once and asks the server, which may take it back.
partial class CharCtrlCompBase
{
    /// <summary>A skill waits for the server's word. Until then there is no other.</summary>
    public bool UseSkillWaitFlag { get; set; }

    public bool CanSwitchToSkillState(int skillId) => CanEnterSkill(skillId) == ECheckEnterResult.ESuccess;

    /// <param name="isActive">false for a skill that the player does not carry out himself</param>
    /// <param name="noSlot">it lies in none</param>
    /// <param name="forceUsed">whatever the player is doing</param>
    /// <param name="isIndicator">the player has aimed it</param>
    public void UseSkill(int skillSlotId, SkillControlData data, bool isActive, bool noSlot, bool switchSkill, bool forceUsed, bool isIndicator)
    {
        // A skill that waits holds back passive and forced ones, too.
        if (UseSkillWaitFlag || data.SkillRow is not { } row)
            return;
        var target = ChooseTarget(data, row, isActive, out var partId, out var partPos);
        var rotation = Host.GetLocalAttrVirtualRot();
        var isTurned = isActive && TryFindFacing(row, target, partId, partPos, ref rotation);
        var aim = Aim(data, row, target, isActive, isIndicator, rotation);
        // Only active skills that are not forced have to pass this check; passive ones never enter
        // the skill state here.
        if (isActive && !forceUsed && !CanSwitchToSkillState(data.SkillId))
            return;
        // The same number goes into the local skill and into the request, so that a refusal can
        // name the skill it is about.
        var uuid = ZBattleUtils.GenerateSkillUuid(true, true);
        var param = UseSkillParam.Rent();
        (param.SkillUuid, param.Skillid, param.SkillLevel, param.BeginTime) = (uuid, data.SkillId, data.SkillLevel, ZServerTime.Instance.GetServerTime());
        (param.TargetUuid, param.TargetPartId) = (target?.Uuid ?? 0, partId);
        (param.TargetPos, param.CurPos) = (ZMathExtension.Vector3ToPosition(aim, rotation), ZMathExtension.Vector3ToPosition(Host.GetLocalAttrVirtualPos(), rotation));
        // Part 0 means the target as a whole, which has no part position to send.
        param.TargetPartPos = partId >= 1 ? new() { X = partPos.X, Y = partPos.Y, Z = partPos.Z } : default;
        (param.IsPassive, param.IsActivateRoulette) = (!isActive, isIndicator);
        if (isActive)
        {
            // Comes after the check, so that a refused skill does not turn the actor.
            if (isTurned)
                Host.MoveModuleComp!.MoveComp.SimpleRot(rotation);
            if (!Begin(data, row, uuid, switchSkill, isIndicator))
            {
                // Nothing is sent in this case, so the parameter goes back to its pool here.
                UseSkillParam.Return(ref param!);
                return;
            }
        }
        // Not awaited: the input and the cooldowns below go on without the server's answer.
        useSkillByServer(param, skillSlotId, noSlot).Forget();
        if (Host.GetComponent<PlayerSkillInputComp>() is not { } input)
            return;
        input.OnUseSkillSuccess(skillSlotId);
        // A passive skill was not clicked and gets only the fallback cooldown.
        if (isActive)
            SkillControlDataMgr.Instance.OnCheckSetClickCd(data.SkillId);
        SkillControlDataMgr.Instance.OnSetFallbackCd(data.SkillId, EEnterCoolTimeType.EnterCoolTimeSkill);
    }

    /// <summary>
    /// An actor for which no skill state is registered cannot use active skills unless they are
    /// forced.
    /// </summary>
    protected ECheckEnterResult CanEnterSkill(int skillId) =>
        StateCtrlDict.TryGetValue(EActorState.ActorStateSkill, out var control) ? control.CanEnterFrom(CurrentState, skillId) : ECheckEnterResult.EFailed;

    ZEntity? ChooseTarget(SkillControlData data, SkillTableBase row, bool isActive, out int partId, out Vector3 partPos)
    {
        (partId, partPos) = (0, default);
        // Null for an actor that is not a PlayerEnt. The calls below are then skipped, which is
        // why the part is set beforehand.
        var selector = (Host as PlayerEnt)?.TargetComp;
        if (!isActive)
            return selector?.SelectPassiveTarget(row, out partId, out partPos);
        // A skill that does not search keeps the target and part that the host already has.
        if (!row.IsSearchEnemie)
        {
            (partId, partPos) = (Host.GetAttrTargetPartId(), Host.GetAttrTargetPartPos());
            return ZEntityMgr.Instance.GetEntity(Host.GetAttrTargetId());
        }
        // Only a first range above 0 selects by the skill's distance; a missing or empty list
        // falls to the general selection.
        return data.SkillEffectRow?.STRange is [> 0, ..]
            ? selector?.SelectBySkillDistance(out partId, out partPos, out _, row.SearchEnemieFilterName, data.SkillEffectId, row.ExtendedSightRange)
            : selector?.SelectTarget(out partId, out partPos, out _, row.SearchEnemieFilterName, data.SkillEffectId, row.ExtendedSightRange);
    }

    /// <summary>
    /// A direction that the player has aimed at comes first. Where he steers comes before the target if the skill says so, and counts without one.
    /// </summary>
    bool TryFindFacing(SkillTableBase row, ZEntity? target, int partId, Vector3 partPos, ref Quaternion rotation)
    {
        // Stays None unless an indicator is enabled, so a leftover type does not count.
        var aim = ZIndicatorMgr.Instance is { IsEnable: true } indicator ? indicator.Type : IndicatorType.None;
        if (aim == IndicatorType.Dir)
        {
            rotation = Host.GetIndicatorRot();
            return true;
        }
        if ((target == null || row.RockerDir) && GetInputDir() is var input && !ZMathExtension.V3IsDefault(input))
        {
            rotation = ZMathExtension.LookRotation(input);
            return true;
        }
        // An aimed position goes before the target, and a chosen part before the target's own
        // position. With none of them the value stays default and the facing is left alone.
        var look = aim != IndicatorType.None ? Host.GetIndicatorPos() : target == null ? default : partId != 0 ? partPos : target.GetLocalAttrVirtualPos();
        if (!row.FaceTarget || ZMathExtension.V3IsDefault(look))
            return false;
        var way = look - Host.GetLocalAttrVirtualPos();
        // The height is dropped so that the actor turns but does not tilt: from (0, 1, 0) to a
        // target at (3, 5, 4) it looks along (3, 0, 4).
        rotation = ZMathExtension.LookRotation(new(way.X, 0, way.Z), rotation);
        return true;
    }

    Vector3 Aim(SkillControlData data, SkillTableBase row, ZEntity? target, bool isActive, bool isIndicator, Quaternion rotation)
    {
        if (!isActive)
            return ZBattleUtils.GetPassiveSelectPoint(Host, target, data.SkillEffectId, isIndicator);
        // Leaves its result in the host's ESelectTargetPos, which is read right after it. The
        // rotation handed in already includes the turn found by TryFindFacing.
        ZBattleUtils.SetSelectPoint(Host, ESelectPosSource.ESkill, (ESkillTargetRangeType)row.SkillTargetRangeType, (ESkillSelectPointType)row.SkillSelectPointType,
            data.SkillEffectId, rotation, Vector3.Zero, isIndicator);
        return Host.GetAttr<Vector3>(EAttrLocalType.ESelectTargetPos);
    }

    /// <returns>false if something else has begun in its place</returns>
    bool Begin(SkillControlData data, SkillTableBase row, int uuid, bool switchSkill, bool isIndicator)
    {
        // The state is not switched here; the flag holds back further skills in the meantime.
        if (row.SkillLogicCheck == (int)ESkillLogicCheckType.EServer)
            UseSkillWaitFlag = true;
        else if (switchSkill)
        {
            // The writer is closed before the switch, so that the skill's data is complete when
            // the state's OnEnter runs.
            using (var writer = AttrComponentUtil.GetWriterNotifyNo<LocalSkillComponent>(Host))
                writer.Value = new()
                {
                    SkillId = data.SkillId, SkillLevel = data.SkillLevel, SkillEffectId = data.SkillEffectId, SkillUuid = uuid,
                    SkillRemodelLevel = data.SkillRemodelLevel, IsIndicatorSkill = isIndicator,
                };
            if (!ForceSwitchState(EActorState.ActorStateSkill))
                return false;
        }
        CtrlSkillComp.Tell(Host, data.SkillEffectId, true);
        return true;
    }

    /// <summary>No answer is a refusal, too.</summary>
    async VeltTask<EErrorCode> useSkillByServer(UseSkillParam param, int skillSlotId, bool noSlot)
    {
        // Read now because RequestOf gives the parameter back to its pool, after which its fields
        // must not be used.
        var uuid = param.SkillUuid;
        // Stays in place if there is no connection to the world or the call throws, so both end as
        // a refusal.
        var result = EErrorCode.ErrInternal;
        try
        {
            if (ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true) is { } server)
                result = noSlot ? await server.UseSkill(param, ZCancelSource.NeverCancelToken) : await server.UseSlot(RequestOf(param, skillSlotId), ZCancelSource.NeverCancelToken);
        }
        catch (Exception e)
        {
            ZDebug.LogWarning("[UseSkill] no answer: {0}", e.Message);
        }
        // Success leaves the wait flag as it is; only a refusal lowers it here.
        if (result == EErrorCode.ErrSuccess)
            return result;
        UseSkillWaitFlag = false;
        // Asked after the wait, when the actor may have left the skill long ago or be gone.
        if (Host is { StateMachine.CurrentState: EActorState.ActorStateSkill })
            GlobalBroker.GetPublisher<ForceChangeSkillEvent>().Publish(new(true, Host, uuid, 0, 0));
        return result;
    }

    static UseSlotRequest RequestOf(UseSkillParam param, int skillSlotId)
    {
        // The parameter is turned into bytes before it is returned, so the request no longer
        // depends on it.
        var request = UseSlotRequest.Rent();
        (request.SlotId, request.UseType, request.ExtraData) = (skillSlotId, EUseSlotType.UseSlotType_Skill, param.ToByteString());
        UseSkillParam.Return(ref param!);
        return request;
    }
}
