using Orvex.Physx;
using Orvex.Utility;
using Quilmet.ZRpc;
using VeltEngine;
using Zproto;
using Zservice;

namespace Orvex.ZGame;

/// <summary>Has the server take the player to safety who has lost the ground, or does not get out from between steep rocks.</summary>
sealed class Rescue(PlayerCtrlComp control)
{
    /// <summary>In seconds.</summary>
    const float LookEvery = 0.5f, MostWithoutGround = 2, AnswerTime = 3;

    readonly Cleft cleft = new(control);
    float sinceLook, withoutGround;

    ZEntity Host => control.Host;

    /// <summary>Who flies may come back by himself, and whom others move is their concern.</summary>
    bool IsOnHisOwn => Host.StateMachine.CurrentState is var state && !CharCtrlCompBase.IsNotControlState(state)
        && state is not (EActorState.ActorStateFlow or EActorState.ActorStateGlide or EActorState.ActorStateLevitation or EActorState.ActorStateTunnelFly
            or EActorState.ActorStateResurrection or EActorState.ActorStateHomelandEdit)
        && !Host.InCutscene && (!Host.IsRiding || Host.IsRidingControl) && ZWorld.Instance.GodMode != EGodMode.EGodFly
        && !SceneSwitchController.Instance.IsRunning && !StageMgr.Instance.IsLoading;

    public void Update(float deltaTime)
    {
        cleft.Feel(deltaTime);
        if ((sinceLook += deltaTime) < LookEvery)
            return;
        var isOnHisOwn = IsOnHisOwn;
        withoutGround = isOnHisOwn && IsGroundGone() ? withoutGround + sinceLook : 0;
        sinceLook = 0;
        if (!isOnHisOwn)
            cleft.Forget();
        if (withoutGround < MostWithoutGround && !cleft.IsHolding())
            return;
        ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true)?.UserDoAction("AutoTeleportToSafeArea");
        (sinceLook, withoutGround) = (-AnswerTime, 0);
        cleft.Forget();
    }

    /// <summary>Water goes on below the land, and the world's end carries, too.</summary>
    bool IsGroundGone()
    {
        var place = Host.GetLocalAttrVirtualPos();
        return !(control.CharCtrl!.IsGrounded && place.Y > 0)
            && !ZPhysics.CheckCollideRayCast(place + Vector3.Up, Vector3.Down, ZPhysics.GroundLayerMask & ~ZLayerUtils.LAYER_MASK_WATER, place.Y + 2, out _)
            && GamePhysics.Instance.IsLoaded(place);
    }
}
