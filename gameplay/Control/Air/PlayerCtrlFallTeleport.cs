/*
 * Hands the fall to CtrlFallTeleportComp and keeps walk mode off from entry to exit.
 */
using Zproto;

namespace Orvex.ZGame;

/// <summary>Falls out of the world until the server puts the player elsewhere.</summary>
public sealed class PlayerCtrlFallTeleport : PlayerCtrlBase
{
    public override ECheckEnterResult CanEnterFrom(EActorState fromState) => ECheckEnterResult.ESuccess;

    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        CharCtrl.IsInWalkMode = false;
        Comp<CtrlFallTeleportComp>().Init(fromState);
    }

    public override void OnExit(EActorState toState)
    {
        Comp<CtrlFallTeleportComp>().UnInit(toState);
        CharCtrl.IsInWalkMode = true;
        // InitFallInfo sets a vertical speed only after some skills, so a speed left here could
        // carry over into the next fall.
        Host.SetLocalAttrJumpVerVelocity(0);
        base.OnExit(toState);
    }
}
