/*
 * Guards the way into and out of the flow state, while CtrlFlowComp runs between OnEnter and
 * OnExit. CanEnterFrom checks ability, energy, height and the state being left, in that order, and
 * the first failure is the answer. CheckExit looks at ability and energy again during the flow, so
 * losing either ends it, as does touching the ground.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Sinks slowly, carried by the wind. Only from here a glider opens.</summary>
public sealed class PlayerCtrlFlow : PlayerCtrlBase
{
    public override EStatusSwitch SwitchCheckStatus => EStatusSwitch.ActorStateFlow;

    bool IsAble => Host.GetIsAutoFlow() || Host.GetAttr<int>(EAttrType.AttrCanFlow, true) >= 1;

    public override ECheckEnterResult CanEnterFrom(EActorState fromState)
    {
        if (!IsAble)
            return ECheckEnterResult.EFailed;
        if (!EnergyMgr.CheckAbilityStartable(EMotionAbility.EFlow, EJumpType.EDefault, 0))
            return ECheckEnterResult.EEnergyNotEnough;
        if (!IsHighEnough(Global.FlowAllowHeight))
            return ECheckEnterResult.ENotHighEnough;
        // A skill lets go only in its ESkillAfter stage; the status is asked last, when all else
        // allows the entry.
        return fromState is EActorState.ActorStateJump or EActorState.ActorStateBorn or EActorState.ActorStateFall or EActorState.ActorStateGlide
            or EActorState.ActorStateLevitation || fromState == EActorState.ActorStateSkill && HasSkillState(ESkillLogicState.ESkillAfter) ? AskStatus() : ECheckEnterResult.EFailed;
    }

    public override bool CheckExit(float deltaTime) => !IsAble || CharCtrl.IsGrounded || !EnergyMgr.CheckAbilityEnable(EMotionAbility.EFlow);

    public override EActorState GetNextState() => EActorState.ActorStateFall;

    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        CharCtrl.IsInWalkMode = false;
        Comp<CtrlFlowComp>().Init(fromState);
    }

    public override void OnExit(EActorState toState)
    {
        Comp<CtrlFlowComp>().UnInit(toState);
        CharCtrl.IsInWalkMode = true;
        base.OnExit(toState);
    }
}
