/*
 * Brings skills from keys, scripts and the server to the skill state. Key input either opens an
 * indicator or passes through UseSkillOfInput to UseSkill. A lent skill skips that path: it picks
 * a target, writes the skill component itself and forces the state. What comes for a running skill
 * goes straight to the current PlayerCtrlSkill.
 */
using DAraz;
using Halvor;
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

// Skills that the player's keys, the scripts or the server set off.
partial class PlayerCtrlComp
{
    /// <summary>In which the automatic battle goes on.</summary>
    public bool IsAutoAllowState() => CurrentState is EActorState.ActorStateDefault or EActorState.ActorStateSkill or EActorState.ActorStateJump or EActorState.ActorStateRush
        or EActorState.ActorStateDead or EActorState.ActorStateStiff or EActorState.ActorStateTelePort or EActorState.ActorStateFall or EActorState.ActorStateFlow
        or EActorState.ActorStatePedalWall or EActorState.ActorStateResurrection or EActorState.ActorStateLevitation;

    /// <summary>
    /// Taken from the registered states, not the current one, so it can be asked before any skill
    /// runs.
    /// </summary>
    public bool CheckSkySkill(SkillControlData data) => ((PlayerCtrlSkill)StateCtrlDict[EActorState.ActorStateSkill]).CheckSkySkill(data);

    /// <summary>
    /// Without a running skill state the event is dropped.
    /// </summary>
    public void ForceChangeSkill(ForceChangeSkillEvent e) => (CurrentCtrlBase as PlayerCtrlSkill)?.ForceChangeSkill(e);

    public void ListenServerSkill(ListenServerSkillEvent e) => (CurrentCtrlBase as PlayerCtrlSkill)?.ListenServerSkill(e);

    void onInputSkill(int skillSlotId, SkillControlData? data, bool isActive, bool isIndicator)
    {
        // Vehicle skills are not the player's own and end here without a message.
        if (data is { IsVehicleSkill: true })
            return;
        // Input that comes from an indicator must not open another, so it goes on to the skill.
        // Missing data takes the same way and is logged there.
        if (data != null && !isIndicator && Enabled && !IsMounting && ZBattleUtils.CheckOpenIndicator(isActive, data.SkillId))
        {
            EndFixedEmote();
            ZIndicatorMgr.Instance.BeginIndicator(skillSlotId, data.SkillId);
        }
        else
            UseSkillOfInput(skillSlotId, data, isActive, false, isIndicator);
    }

    /// <summary>
    /// Goes past the indicator even for skills that would open one.
    /// </summary>
    void onInputSkillForceUsed(int slotId, SkillControlData? data, bool isActive, bool forceUsed) => UseSkillOfInput(slotId, data, isActive, forceUsed, false);

    void UseSkillOfInput(int slotId, SkillControlData? data, bool isActive, bool forceUsed, bool isIndicator)
    {
        // Reported before the check of Enabled, so missing data shows up in the log even while the
        // controls are off.
        if (data == null)
        {
            ZDebug.LogError("技能释放失败");
            return;
        }
        if (!Enabled || IsMounting)
            return;
        EndFixedEmote();
        UseSkill(slotId, data, isActive, false, true, forceUsed, isIndicator);
    }

    /// <summary>A skill that is lent for once and plays on this client alone.</summary>
    void onInputTempSkillEvent(long targetUuid, int skillId, int tempSkillTypeIndex, Vector3 targetPos)
    {
        var type = (ETempSkillType)tempSkillTypeIndex;
        // The kind of skill decides the place; a default vector means that there is none, and the
        // player keeps his rotation.
        var place = ((PlayerEnt)Host).TargetComp!.SelectTempSkillTarget(type, targetUuid, targetPos);
        if (!SkillTableBase.Rows.TryGetValue(skillId, out var row))
            return;
        var rotation = Host.GetLocalAttrVirtualRot();
        if (!ZMathExtension.V3IsDefault(place))
        {
            var way = place - Host.GetLocalAttrVirtualPos();
            // The height is dropped so that he turns without tilting: from the origin to a target
            // at (3, 5, 4) the way is (3, 0, 4).
            rotation = ZMathExtension.LookRotation(new(way.X, 0, way.Z), rotation);
            Host.MoveModuleComp!.MoveComp.SimpleRot(rotation);
        }
        // The 1 is the skill level, the same as in the component below.
        var effectId = ZBattleUtils.GetSkillEffectId(skillId, 1);
        ZBattleUtils.SetSelectPoint(Host, ESelectPosSource.ESkill, (ESkillTargetRangeType)row.SkillTargetRangeType, (ESkillSelectPointType)row.SkillSelectPointType, effectId,
            rotation, type == ETempSkillType.TargetPos ? place : default, false);
        // Written and closed before the switch, so the skill state finds the lent skill when it
        // begins.
        using (var writer = AttrComponentUtil.GetWriterNotifyNo<LocalSkillComponent>(Host))
            writer.Value = new() { SkillId = skillId, SkillLevel = 1, SkillEffectId = effectId };
        // Told only if the state really changed.
        if (ForceSwitchState(EActorState.ActorStateSkill))
            CtrlSkillComp.Tell(Host, effectId, true);
    }

    /// <summary>Who was thrown down, or falls after a blow, gets up at once if he has a skill for it.</summary>
    void RiseQuickly()
    {
        if (CurrentState != EActorState.ActorStateStiff || Host.GetAttr<int>(EAttrType.AttrProfessionId) < 1)
            return;
        var type = (EBehitType)Host.GetAttr<int>(EAttrLocalType.EAttrStiffType);
        // The pattern binds before the &&, so both kinds of blow need the end stage to count as
        // lying.
        var isLying = type is EBehitType.BehitStiffDown or EBehitType.BehitStiffAir && Host.GetAttr<int>(EAttrLocalType.EAttrStiffStage) == (int)EStiffStage.StiffEnd;
        // A player hit into the air may also rise while he falls, before he lies; one who is still
        // going up may not.
        if (isLying || type == EBehitType.BehitStiffAir && Host.GetAttr<int>(EAttrLocalType.EAttrStiffAirStage) == (int)EStiffAirStage.EFall)
            ZBattleUtils.InputSkillBySlot(Host, Global.QuickRiseSkillSlot, Global.QuickRiseSkillID, true);
    }

    /// <summary>The scripts know which weapon is the next.</summary>
    void onInputChangeWeapon()
    {
        // The first attribute is withdrawn whenever a player state is left, the second forbids the
        // change unless it is 0. If either says no, the key is remembered, for no time at all when
        // the list of cache times has no entry 4.
        if (Host.GetAttr<bool>(EAttrLocalType.ECanChangeWeapon) && Host.GetAttr<int>(EAttrType.AttrCantChangeProfession) == 0)
            CallLuaBridge.DispatchEvent("InputChangeWeapon");
        else
            Remember(ECachedInputKeyType.WeaponChange, 4);
    }

    /// <param name="time">which of the times holds for the key</param>
    void Remember(ECachedInputKeyType key, int time) => InputCacheMgr.TrySetCachedKey(key, 0, Global.InputCacheTimes.Length > time ? Global.InputCacheTimes[time] : 0);
}
