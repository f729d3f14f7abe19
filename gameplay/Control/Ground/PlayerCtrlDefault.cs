/*
 * Runs the ground state by starting and stopping the components that move the player. OnEnter
 * starts the current mover and the path walker, or hands a confused player over to
 * ConfusionEffectProcess. Mounting and dismounting swap the mover without leaving the state, and
 * OnExit stops whichever components are running.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>On the ground: standing, walking, running and dashing, on foot or in the saddle.</summary>
public sealed class PlayerCtrlDefault : PlayerCtrlBase, IRideLifecycle
{
    /// <summary>
    /// A rush or a stiff state lets go only once its own stage allows it, and a skill only in its
    /// after phase.
    /// </summary>
    public override ECheckEnterResult CanEnterFrom(EActorState fromState) => fromState switch
    {
        EActorState.ActorStateAction or EActorState.ActorStateBorn => ECheckEnterResult.ESuccess,
        EActorState.ActorStateRush when Host.GetAttr<int>(EAttrLocalType.EAttrRushStage) == (int)ERushStage.ERushCanBreakOff => ECheckEnterResult.ESuccess,
        EActorState.ActorStateStiff when PlayerCtrlStiff.IsOpenFor(Host, EStiffInterruptStage.EStiffEndInterruptByMove) => ECheckEnterResult.ESuccess,
        EActorState.ActorStateSkill when HasSkillState(ESkillLogicState.ESkillAfter) => ECheckEnterResult.ESuccess,
        _ => ECheckEnterResult.EFailed,
    };

    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        if (Host.GetAttr<bool>(EAttrLocalType.EIsConfusion))
            ConfusionEffectProcess.LeadAstray(Host);
        else
        {
            Host.MoveCtrl!.Init(fromState);
            Comp<CtrlWayPointComp>().Init(fromState);
        }
        ZParkourDataMgr.Instance.ClearStepCache();
        // The buff needs a reviver who can still be found and is in the same team.
        if (fromState == EActorState.ActorStateResurrection && ZEntityMgr.Instance.GetEntity(Host.GetReviveUuid()) is { } saviour && ZCampMgr.Instance.IsTeam(Host, saviour))
            ZEntityHelper.AddClientBuff(Host, Global.RevivedByTeammateBuff);
        Host.SetAttr(EAttrLocalType.ECanChangeWeapon, true);
        ZWorld.Instance.FireEvent(Host.Uuid, EEventLocalType.ChangeWeaponOnHand, Host.GetLocalAttrInBattleShow());
    }

    public override void OnExit(EActorState toState)
    {
        // Which of these run depends on confusion, riding and what was started meanwhile, so each
        // is asked before it is stopped.
        foreach (var comp in (ReadOnlySpan<ZCtrlComponent>)[Comp<CtrlMoveComp>(), Comp<CtrlRideRiderMoveComp>(), Comp<CtrlWayPointComp>(), Comp<CtrlAutoMoveComp>()])
            if (comp.IsInitialized)
                comp.UnInit(toState);
        base.OnExit(toState);
    }

    public void OnRideUp() => ChangeMover(Comp<CtrlMoveComp>(), EStatusSwitch.ActorStateDefault, EStatusSwitch.RideLandStateDefault);

    public void OnRideDown() => ChangeMover(Comp<CtrlRideRiderMoveComp>(), EStatusSwitch.RideLandStateDefault, EStatusSwitch.ActorStateDefault);

    void ChangeMover(CtrlMoveComp former, EStatusSwitch ended, EStatusSwitch begun)
    {
        // The statuses change even if the former mover isn't running, so they follow the mount for
        // a confused player too.
        ZStatusSwitchMgr.Instance.SetStateActive(ended, false);
        ZStatusSwitchMgr.Instance.SetStateActive(begun, true);
        // Who is confused, or led somewhere, goes on so.
        if (!former.IsInitialized)
            return;
        // Given the default state, CtrlMoveComp.UnInit leaves the virtual move type alone.
        // Host.MoveCtrl has to give the new mover by the time it is asked below.
        former.UnInit(EActorState.ActorStateDefault);
        Host.MoveCtrl!.Init(EActorState.ActorStateDefault);
    }
}
