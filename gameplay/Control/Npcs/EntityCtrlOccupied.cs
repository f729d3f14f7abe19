/*
 * Guards the action and interaction states: outside battle they can be entered from Default,
 * Action or Born, and otherwise they refuse.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Does what others asked for, unless it fights.</summary>
sealed class EntityCtrlOccupied : StateCtrlBase
{
    public override ECheckEnterResult CanEnterFrom(EActorState fromState) =>
        !Host.GetLocalAttrInBattleShow() && fromState is EActorState.ActorStateDefault or EActorState.ActorStateAction or EActorState.ActorStateBorn
            ? ECheckEnterResult.ESuccess : ECheckEnterResult.EFailed;
}
