/*
 * Runs the player's action state: checks whether it may begin, lets the move component work
 * meanwhile unless the player is seated, and clears action and emote when something else takes
 * over.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Waves, dances, sits down. What began it also ends it.</summary>
public sealed class PlayerCtrlAction : PlayerCtrlBase
{
    const int NotInBattle = 1000028, NotWithOthers = 6355;

    CtrlMoveComp? move_;

    public override EStatusSwitch SwitchCheckStatus => EStatusSwitch.ActorStateAction;

    public override ECheckEnterResult CanEnterFrom(EActorState fromState)
    {
        // The two refusals with a tip come first, so the player learns the reason; a wrong
        // previous state or status fails silently.
        if (Host.GetLocalAttrInBattleShow())
            return Refuse(NotInBattle);
        if (Host.GetAttr<int>(EAttrLocalType.EMultiActionState) != 0)
            return Refuse(NotWithOthers);
        return fromState is EActorState.ActorStateDefault or EActorState.ActorStateAction or EActorState.ActorStateBorn or EActorState.ActorStateRide or EActorState.ActorStateRideControl
            ? AskStatus() : ECheckEnterResult.EFailed;
    }

    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        // Kept in a field so that OnExit ends just what was begun here, and nothing for a seated
        // player.
        move_ = CtrlComp.IsSeatedIn(fromState) ? null : Host.MoveCtrl;
        move_?.Init(fromState);
    }

    public override void OnExit(EActorState toState)
    {
        move_?.UnInit(toState);
        move_ = null;
        base.OnExit(toState);
    }

    /// <summary>Something else begins that does not go together with it.</summary>
    public void SwitchStateHandler(EStatusSwitch toState)
    {
        if (Host.StateMachine.CurrentState == EActorState.ActorStateAction)
            CtrlComp.ForceSwitchState(EActorState.ActorStateDefault);
        // Cleared even if the state is no longer Action, so no action or emote is left on the
        // model.
        Host.Model.SetAttrActionInfo(0);
        Host.Model.SetAttrEmoteInfo(0);
    }

    static ECheckEnterResult Refuse(int tip)
    {
        CallLuaBridge.ShowTips(tip, null);
        return ECheckEnterResult.EFailed;
    }
}
