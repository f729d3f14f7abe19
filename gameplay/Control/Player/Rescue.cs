using Orvex.Physx;
using Orvex.Utility;
using Quilmet.ZRpc;
using VeltEngine;
using Zproto;
using ZPhysx;
using Zservice;

namespace Orvex.ZGame;

/// <summary>Has the server take the player to safety who has lost the ground, or does not get out from between steep rocks.</summary>
sealed class Rescue(PlayerCtrlComp control)
{
    /// <summary>In seconds.</summary>
    const float LookEvery = 0.5f, MostOutside = 2, AnswerTime = 3;

    /// <summary>In metres.</summary>
    const float HighestRoom = 10, Seam = 0.1f;

    static readonly int ground = ZPhysics.GroundLayerMask & ~ZLayerUtils.LAYER_MASK_WATER;

    readonly Cleft cleft = new(control);
    float sinceLook, outside;

    ZEntity Host => control.Host;

    /// <summary>Who flies may come back by himself, and whom others move is their concern.</summary>
    bool IsOnHisOwn => Host.StateMachine.CurrentState is var state && !CharCtrlCompBase.IsNotControlState(state)
        && state is not (EActorState.ActorStateFlow or EActorState.ActorStateGlide or EActorState.ActorStateLevitation or EActorState.ActorStateTunnelFly
            or EActorState.ActorStateResurrection or EActorState.ActorStateHomelandEdit)
        && !Host.InCutscene && (!Host.IsRiding || Host.IsRidingControl) && ZWorld.Instance.GodMode != EGodMode.EGodFly
        && !SceneSwitchController.Instance.IsRunning && !StageMgr.Instance.IsLoading;

    public void Update(float deltaTime)
    {
        cleft.Update();
        if ((sinceLook += deltaTime) >= LookEvery)
        {
            var isOnHisOwn = IsOnHisOwn;
            outside = isOnHisOwn && IsOutside() ? outside + sinceLook : 0;
            cleft.Look(sinceLook, isOnHisOwn);
            sinceLook = 0;
        }
        if (outside < MostOutside && !(cleft.HoldsHim && IsOnHisOwn))
            return;
        ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true)?.UserDoAction("AutoTeleportToSafeArea");
        (sinceLook, outside) = (-AnswerTime, 0);
        cleft.Leave();
    }

    /// <summary>Nothing carries him but the end of the world, or water, which goes on below the land; or he stands on the ceiling of rooms.</summary>
    bool IsOutside()
    {
        var place = Host.GetLocalAttrVirtualPos();
        var isCarried = control.CharCtrl!.IsGrounded && place.Y > 0 || Meets(place, Vector3.Down, place.Y + 2);
        var isOnTop = StageMgr.Instance.CurrentStage is { Stage: EStageType.HomelandDungeon } && !Meets(place, Vector3.Up, HighestRoom);
        return (!isCarried || isOnTop) && GamePhysics.Instance.IsLoaded(place);
    }

    /// <summary>A line would slip through where two floors or ceilings join.</summary>
    static bool Meets(in Vector3 place, in Vector3 way, float length) => PhysxExt.SphereCast(ZPhysics.Scene, place + Vector3.Up, way, ground, length, Seam, out _);
}
