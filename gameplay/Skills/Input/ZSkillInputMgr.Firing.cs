/*
 * Decides whether a press on a slot becomes the use of a skill. FirePlaySkillEvent asks
 * checkSkillCanUsed first, then either leaves the slot to the automatic battle in AICachePressSlot
 * or calls Use, which switches the status and fires InputSkill. A player's press that the state
 * does not admit goes to the input cache, and cacheInputSlotId_ remembers its slot until onUp sets
 * its time limit. Both the check and Use call getRealSkillId, which is more than a lookup: it can
 * clear the player's combo bit.
 */
using Halvor;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// Whether a press becomes a use.
partial class ZSkillInputMgr
{
    /// <summary>
    /// Values of SlotPassiveType: with the first a skill counts as passive only while another runs,
    /// with the second at any time; other values make it an ordinary one.
    /// </summary>
    const int IfSkillRuns = 1, Always = 2;
    const uint ComboBit = 1u << (int)ESkillLogicState.ESkillCombo;

    /// <summary>The player's last slot leads on to the next skill of a combo while that is open.</summary>
    int getRealSkillId(SkillControlData data)
    {
        var state = Player.GetSkillLogicState();
        var isCombo = (state & ComboBit) != 0;
        // A press on another slot than the last used one breaks the combo off: the bit is cleared
        // on the player and the slot's own skill is taken.
        if (data.BelongSlotIdx != LastUsedSlotId)
        {
            Player.SetSkillLogicState(state & ~ComboBit);
            return data.SkillId;
        }
        // An open combo goes on from the running skill. In the air, outside the skill state, it
        // goes on from the skill last used there. Otherwise 0 leads to the slot's own skill, as
        // does a last skill without a successor.
        var last = isCombo ? Player.GetSkillId() : playerIsInSky() && Player.StateMachine.CurrentState != EActorState.ActorStateSkill ? skyComboSkillId_ : 0;
        return last >= 1 && SkillTableBase.Rows.TryGetValue(last, out var row, false) && row.NextSkillId > 0 ? row.NextSkillId : data.SkillId;
    }

    /// <summary>
    /// A skill without a row in the table is not held back here.
    /// </summary>
    static bool checkCantInput(int skillId) => SkillTableBase.Rows.TryGetValue(skillId, out var row, false)
        && ZIgnoreMgr.Instance.IsInputIgnore(row.SkillType == (int)ESkillType.SkillNormal ? EInputMask.NormalAttack : EInputMask.Skill);

    /// <summary>The first reason against it counts; some are told to the player.</summary>
    bool checkSkillCanUsed(SkillControlData data)
    {
        var skill = getRealSkillId(data);
        // These reasons, like the cooldowns below, refuse without a message to the player.
        if (skill == 0 || checkCantInput(skill) || data.IsSilent())
            return false;
        if (!data.SkillInPorfessionCanUse())
            return Refuse(OtherProfession);
        if (Player.StateMachine.CurrentState == EActorState.ActorStateRide)
            return Refuse(Riding);
        if (data.IsClientFallBackCd() || data.SlotIsInCD())
            return false;
        if (!data.CheckSkillResCanUsed(out var message))
            return Refuse(message);
        if (!Player.PlayerCtrlComp!.CheckSkySkill(data))
            return Refuse(TooLow);
        // Checked last, so a disabled skill can still show one of the messages above.
        return !data.IsDisable;

        static bool Refuse(int message)
        {
            CallLuaBridge.DispatchEvent(Refused, message);
            return false;
        }
    }

    /// <returns>whether the skill could be used; it may wait for the state that the player is in</returns>
    bool FirePlaySkillEvent(SkillControlData data, bool isIndicator, bool isAI)
    {
        var slot = data.BelongSlotIdx;
        var canUse = checkSkillCanUsed(data);
        var isAutoBattle = Player.GetAttr<bool>(EAttrLocalType.EAutoBattleSwitch);
        // The player's press is only noted for the automatic battle, which is to use it; true is
        // returned although no skill has begun. The frame is kept so that the battle's own release
        // in the same frame does not end the player's hold.
        if (canUse && isAutoBattle && !isAI)
        {
            if (slot == lastPressSlotId_)
            {
                aiUpdateSlotPressFrame_ = Time.FrameCount;
                BeginPress(slot);
            }
            AICachePressSlot = slot;
            return true;
        }
        // Use runs only after a passed check. A press that is refused or has to wait still counts
        // as held if its slot was the last one pressed.
        if ((!canUse || !Use(data, slot, isIndicator, isAI)) && slot == lastPressSlotId_)
            BeginPress(slot);
        return canUse;
    }

    /// <returns>false if the player's state does not let the skill begin: then the press waits</returns>
    bool Use(SkillControlData data, int slot, bool isIndicator, bool isAI)
    {
        var control = Player.PlayerCtrlComp!;
        var skill = getRealSkillId(data);
        // The older waiting key must go first: otherwise it could outlast this use, or stay when
        // the cache refuses the new key.
        control.InputCacheMgr.ClearCachedKey();
        cacheInputSlotId_ = 0;
        var isPassive = data.SkillRow!.SlotPassiveType switch
        {
            IfSkillRuns => Player.StateMachine.CurrentState == EActorState.ActorStateSkill,
            Always => true,
            _ => false,
        };
        var status = data.SkillRow.VehicleSkillType == (int)EVehicleSkillType.ECommon ? EStatusSwitch.ActorStateSkill : EStatusSwitch.RideLandStateSkill;
        // The status switch is tried only after CanBegin agrees, so a skill that cannot begin does
        // not touch the status.
        if (!CanBegin(data, skill, isPassive) || !ZStatusSwitchMgr.Instance.TrySwitchToState(status))
        {
            // A press of the automatic battle is not cached. True keeps the caller from counting
            // it as a held slot.
            if (isAI)
                return true;
            // With -1 the key waits without limit while it is held; onUp replaces that by a time
            // once this slot is let go.
            cacheInputSlotId_ = slot;
            control.InputCacheMgr.TrySetCachedKey(ECachedInputKeyType.Skill, slot, -1);
            return false;
        }
        if (!isPassive)
            BeginPress(slot);
        // The player's wish is fulfilled only if this very slot was used; a wish for another slot
        // stays.
        if (isAI && AICachePressSlot == slot)
            AICachePressSlot = 0;
        // The event carries the data of the real skill, which in a combo differs from the data of
        // the slot.
        ZWorld.Instance.FireWorldEvent(EEventLocalType.InputSkill, slot, comp_.GetSkillControlData(skill, false), !isPassive, isIndicator);
        // While the player aims it is not used yet.
        if (isPassive || isIndicator || !ZBattleUtils.CheckOpenIndicator(true, skill))
            LastUsedSlotId = slot;
        if (DamageDataMgr.Instance.IsActive)
            DamageDataMgr.Instance.AddReleaseSkillCount();
        if (playerIsInSky())
            skyComboSkillId_ = skill;
        return true;
    }

    /// <summary>
    /// A vehicle's skill asks the ridden entity, even when it is passive; a missing entity or
    /// component means no. On foot a passive skill needs no consent of the player's state.
    /// </summary>
    static bool CanBegin(SkillControlData data, int skill, bool isPassive) =>
        data.IsVehicleSkill ? ZEntityMgr.Instance.GetEntity(Player.GetAttrRideUuid())?.GetComponent<VehicleCtrlComp>()?.CanSwitchToSkillState(skill) == true
        : isPassive || Player.PlayerCtrlComp!.CanSwitchToSkillState(skill);
}
