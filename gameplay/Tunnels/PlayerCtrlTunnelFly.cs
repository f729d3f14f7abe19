/*
 * Decides when the player may enter and leave the tunnel state, and leaves the flight itself to
 * CtrlTunnelFlyComp. OnEnter starts that component, CheckExit watches its ExitFlag, and OnExit
 * ends it and has the surroundings loaded.
 */
using Orvex.Physx;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Is carried by a wind tunnel.</summary>
public sealed class PlayerCtrlTunnelFly : PlayerCtrlBase
{
    public override EStatusSwitch SwitchCheckStatus => EStatusSwitch.ActorStateTunnelFly;

    /// <summary>
    /// Any state not listed is refused before the status is asked.
    /// </summary>
    public override ECheckEnterResult CanEnterFrom(EActorState fromState) => fromState
        is EActorState.ActorStateDefault or EActorState.ActorStateJump or EActorState.ActorStateRush or EActorState.ActorStateFall
        or EActorState.ActorStateFlow or EActorState.ActorStateGlide or EActorState.ActorStateRide or EActorState.ActorStateRideControl
        ? AskStatus() : ECheckEnterResult.EFailed;

    public override bool CheckExit(float deltaTime) => Comp<CtrlTunnelFlyComp>().ExitFlag;

    public override EActorState GetNextState() => CharCtrl.IsGrounded ? EActorState.ActorStateDefault : EActorState.ActorStateFall;

    public override void OnEnter(EActorState fromState)
    {
        base.OnEnter(fromState);
        Comp<CtrlTunnelFlyComp>().Init(fromState);
    }

    public override void OnExit(EActorState toState)
    {
        Comp<CtrlTunnelFlyComp>().UnInit(toState);
        // Not awaited, so the change of state goes on while the ground loads.
        WaitPhysicsLoadedAsync(CharCtrl.Position).Forget();
        base.OnExit(toState);
    }

    /// <summary>A flight may be faster than the ground comes.</summary>
    static async VeltTask WaitPhysicsLoadedAsync(Vector3 pos)
    {
        // Held until terrain and then physics are loaded, and released also when either fails.
        using var scope = GamePhysics.Instance.CreateSceneChangeScope();
        await TerrainsMgr.Instance.PreLoad(pos, -1);
        await GamePhysics.Instance.EnsureLoadedAsync(pos);
    }
}
