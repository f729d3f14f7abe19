/*
 * Decides when a player begins and ends swimming, and leaves the motion to CtrlSwimComp.
 * CheckEnter asks it for the water's depth, OnEnter and OnExit call its Init and UnInit, and
 * CheckExit waits for its IsAshore or for water that is too shallow.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Swims where the water is too deep to stand.</summary>
public sealed class PlayerCtrlSwim : PlayerCtrlBase
{
    public override bool IsAutoEnterState => true;

    public override EStatusSwitch SwitchCheckStatus => EStatusSwitch.ActorStateSwim;

    CtrlSwimComp SwimComp => Comp<CtrlSwimComp>();

    public override ECheckEnterResult CanEnterFrom(EActorState fromState) => fromState
        is EActorState.ActorStateDefault or EActorState.ActorStateSinging or EActorState.ActorStateSkill or EActorState.ActorStateRush or EActorState.ActorStateAction
        or EActorState.ActorStateStiff or EActorState.ActorStateSwimStiff or EActorState.ActorStateBorn or EActorState.ActorStateFall or EActorState.ActorStateFlow
        or EActorState.ActorStateGlide or EActorState.ActorStateSelfPhoto or EActorState.ActorStateRide or EActorState.ActorStateRideControl
        ? ECheckEnterResult.ESuccess : ECheckEnterResult.EFailed;

    /// <summary>
    /// Depth alone is not enough: he has to be a radius under the surface. With a radius of 0.3, a
    /// distance of -0.4 passes and -0.2 does not.
    /// </summary>
    public override bool CheckEnter(float deltaTime) => CanEnterFrom(Host.StateMachine.CurrentState) == ECheckEnterResult.ESuccess
        && SwimComp.CheckWaterDepth() && Host.GetToWaterSurfaceDis() <= -Host.Model!.GetAttrGoRadius() && IsAllowed();

    /// <summary>
    /// Climbing lifts him out of deep water, so in EAshore the depth is ignored; otherwise the swim
    /// would end in mid-climb.
    /// </summary>
    public override bool CheckExit(float deltaTime) => SwimComp.IsAshore
        || Host.GetAttr<int>(EAttrLocalType.ESwimStage) != (int)ESwimStage.EAshore && !SwimComp.CheckWaterDepth();

    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        ZParkourDataMgr.Instance.ClearStepCache();
        CallLuaBridge.DispatchEvent(LuaEventDefine.SwitchPhotoType, 0);
        if (Host.GetAttr<int>(EAttrLocalType.EMultiActionState) != 0)
            CallLuaBridge.DispatchEvent(LuaEventDefine.CancelMulAction);
        Host.SetLocalAttrInBattleShow(false);
        SwimComp.Init(fromState);
    }

    public override void OnExit(EActorState toState)
    {
        // The component goes before the base, the reverse of OnEnter.
        SwimComp.UnInit(toState);
        base.OnExit(toState);
    }
}
