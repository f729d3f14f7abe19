/*
 * Decides when the player may begin a skill, when it ends and what follows, and leaves the running
 * of it to CtrlSkillComp. ForceChangeSkill and ListenServerSkill carry stage switches or an end
 * into the running skill, and CheckExit watches for that end, for the skill's own stop and for
 * steering in its last phase. Both handlers compare the event's uuid with that of the skill in
 * use, so an event that arrives late for an earlier skill changes nothing.
 */
using Halvor;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Uses a skill. Others cut into it as far as its stages let them.</summary>
public sealed class PlayerCtrlSkill : PlayerCtrlBase
{
    /// <summary>The server has ended it.</summary>
    bool forceEndSkill_;

    CtrlSkillComp Skill => Comp<CtrlSkillComp>();

    /// <summary>
    /// Slipping on a slope is not standing: the rules for the air then apply on entry, and the
    /// skill ends in a fall.
    /// </summary>
    bool IsStanding => CharCtrl.IsGrounded && !CharCtrl.IsSlipped;

    public override ECheckEnterResult CanEnterFrom(EActorState fromState, int skillId)
    {
        if (!SkillTableBase.Rows.TryGetValue(skillId, out var row, false))
            return ECheckEnterResult.EFailed;
        var type = (ESkillType)row.SkillType;
        // Normal attacks and other skills are barred by separate attributes, so a player who may
        // not attack normally can still use the rest.
        if (Host.GetAttr<int>(type == ESkillType.SkillNormal ? EAttrType.AttrCantNormalAttack : EAttrType.AttrCantSkill) != 0)
            return ECheckEnterResult.EAttrCantEnter;
        // In the air a skill must be playable there itself or name a sky skill with an id of 1 or
        // more.
        if (!IsStanding && !row.CanPlayInSky && row.SkySkillId < 1)
            return ECheckEnterResult.EFailed;
        // States that are not listed refuse. A rush gives way once its stage is ERushCanBreakOff
        // or the force check agrees; stiffness gives way only to the quick rise skill, and only
        // when recovery is allowed.
        return fromState switch
        {
            EActorState.ActorStateDefault or EActorState.ActorStateBorn or EActorState.ActorStateRideControl => true,
            EActorState.ActorStateSkill => CheckSkillSwitchToOtherForce(EActorState.ActorStateSkill, skillId) || CanSwitchToNewSkill(skillId, type),
            EActorState.ActorStateJump or EActorState.ActorStateFall => isJumpControllable(),
            EActorState.ActorStateRush => Host.GetAttr<int>(EAttrLocalType.EAttrRushStage) == (int)ERushStage.ERushCanBreakOff
                || CheckSkillSwitchToOtherForce(EActorState.ActorStateSkill, skillId),
            EActorState.ActorStateStiff => Host.GetAttr<bool>(EAttrLocalType.EAttrStiffCanRecovery) && skillId == Global.QuickRiseSkillID,
            _ => false,
        } ? ECheckEnterResult.ESuccess : ECheckEnterResult.EFailed;
    }

    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        // Stays off for the length of the skill; OnExit turns it on again.
        CharCtrl.IsInWalkMode = false;
        // The controller is used again for the next skill, and a leftover true would end that one
        // at its first CheckExit.
        forceEndSkill_ = false;
        Skill.Init(fromState);
    }

    public override void OnExit(EActorState toState)
    {
        CharCtrl.IsInWalkMode = true;
        Skill.UnInit(toState);
        base.OnExit(toState);
    }

    /// <summary>Who steers ends what is left of a skill.</summary>
    public override bool CheckExit(float deltaTime) =>
        forceEndSkill_ || Skill.SkillStopRun || HasSkillState(ESkillLogicState.ESkillAfter) && PlayerInputController.Instance.InputDir != Vector2.Zero;

    public override EActorState GetNextState() => IsStanding ? EActorState.ActorStateDefault : EActorState.ActorStateFall;

    /// <summary>Skills of the air need room below.</summary>
    public bool CheckSkySkill(SkillControlData data)
    {
        // Only a skill played in the air with a required height is tested; the others pass.
        if (CharCtrl.IsGrounded || !data.CanPlayInSky || data.SkillRow is not { PlayInSkyHeight: > 0 and var height })
            return true;
        var radius = Host.Model!.GetAttrGoRadius();
        // Lifts the sphere so that it starts clear of the feet: with a radius of 0.3 and an offset
        // of 0.1 its centre starts 0.4 above the position and its lowest point 0.1 above. For a
        // height of 2 the cast aims at a point 2 below the position.
        var from = CharCtrl.Position + Vector3.Up * (radius + (Global.StickOnGroundDatas.Length > 0 ? Global.StickOnGroundDatas[0] : 0));
        return !ZPhysics.CheckCollideSphereCast(from, radius, CharCtrl.Position + Vector3.Down * height, ZPhysics.GroundLayerMask, out _, false, false);
    }

    public void ForceChangeSkill(ForceChangeSkillEvent e)
    {
        var skill = Host.GetSkillValue();
        if (e.SkillUuid != skill.SkillUuid)
            return;
        // An end applies in whatever stage the skill is. A switch applies only if the event names
        // the stage in the skill value and leads to a different one.
        if (e.IsEndSkill)
            forceEndSkill_ = true;
        else if (e.CurStage == skill.SkillStage && e.CurStage != e.NextStage)
            Skill.SwitchToNextStage(e.NextStage);
    }

    public void ListenServerSkill(ListenServerSkillEvent e)
    {
        // Unlike ForceChangeSkill, this asks only for the right skill and not for the stage it is
        // in.
        if (e.SkillUuid == Host.GetSkillValue().SkillUuid)
            Skill.SwitchToNextStage(e.NextStage);
    }

    public bool CheckStopDashing() => !(SkillTableBase.Rows.TryGetValue(Host.GetSkillId(), out var row, false) && row.NotInterruptDashing);

    /// <summary>
    /// Three ways lead to a new skill: the combo or after phase is open; a skill that is no normal
    /// attack cuts into a normal attack without waiting; or the special break-off phase is open and
    /// the list holds the new id. A missing list refuses.
    /// </summary>
    bool CanSwitchToNewSkill(int newSkillId, ESkillType skillType) => HasSkillState(ESkillLogicState.ESkillCombo) || HasSkillState(ESkillLogicState.ESkillAfter)
        || skillType != ESkillType.SkillNormal && SkillTableBase.Rows.TryGetValue(Host.GetSkillId(), out var running, false) && running.SkillType == (int)ESkillType.SkillNormal
        || HasSkillState(ESkillLogicState.ESkillSpecialBreakOff) && Host.GetAttr<DAraz.Pool.Collections.ZList<int>?>(EAttrLocalType.ESkillBreakOffList)?.Contains(newSkillId) == true;
}
