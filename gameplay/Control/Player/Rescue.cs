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
    const float LookEvery = 0.5f, MostOutside = 2, MostInVain = 10, AnswerTime = 3;

    /// <summary>In metres.</summary>
    const float HighestRoom = 10, CleftSize = 5, Stride = 1, AboveStones = 0.3f;

    static readonly int ground = ZPhysics.GroundLayerMask & ~ZLayerUtils.LAYER_MASK_WATER;

    /// <summary>Where he last stood firmly, or came onto the steep ground.</summary>
    Vector3 begin;
    float sinceLook, outside, inVain;

    /// <summary>Since then something steep stood on both sides of him.</summary>
    bool isBetweenRocks;

    ZEntity Host => control.Host;

    /// <summary>Who flies may come back by himself, and whom others move is their concern.</summary>
    bool IsOnHisOwn => Host.StateMachine.CurrentState is var state && !CharCtrlCompBase.IsNotControlState(state)
        && state is not (EActorState.ActorStateFlow or EActorState.ActorStateGlide or EActorState.ActorStateLevitation or EActorState.ActorStateTunnelFly
            or EActorState.ActorStateResurrection or EActorState.ActorStateHomelandEdit)
        && !Host.InCutscene && (!Host.IsRiding || Host.IsRidingControl) && ZWorld.Instance.GodMode != EGodMode.EGodFly
        && !SceneSwitchController.Instance.IsRunning && !StageMgr.Instance.IsLoading;

    public void Update(float deltaTime)
    {
        CountInVain(deltaTime);
        if ((sinceLook += deltaTime) < LookEvery)
            return;
        (outside, inVain) = !IsOnHisOwn ? (0, 0) : (IsOutside() ? outside + sinceLook : 0, inVain);
        sinceLook = 0;
        isBetweenRocks |= inVain > 0 && HasRocksBehind();
        if (outside < MostOutside && !(isBetweenRocks && inVain >= MostInVain))
            return;
        ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true)?.UserDoAction("AutoTeleportToSafeArea");
        (sinceLook, outside, inVain) = (-AnswerTime, 0, 0);
    }

    /// <summary>How long he runs without coming away or to firm ground. Runs up a wall lead back to where they began, so they change nothing.</summary>
    void CountInVain(float deltaTime)
    {
        var (body, state) = (control.CharCtrl!, Host.StateMachine.CurrentState);
        if (PlayerInputController.Instance.InputDir != Vector2.Zero)
            inVain += deltaTime;
        if (state == EActorState.ActorStateSwim || Host.IsRiding
            || state != EActorState.ActorStatePedalWall && body.IsGrounded && (!body.IsSlipped || (body.Position - begin).Length > CleftSize))
            (begin, inVain, isBetweenRocks) = (body.Position, 0, false);
    }

    /// <summary>Who runs up a steep slope can turn round, unless something stands there too.</summary>
    bool HasRocksBehind()
    {
        var body = control.CharCtrl!;
        var (place, away) = (body.Position + Vector3.Up * AboveStones, (body.SlipDir with { Y = 0 }).Normalized);
        return body.IsSlipped && ZPhysics.CheckCollideSphereCast(place, body.Radius, place + away * Stride, ground, out _, false, false);
    }

    /// <summary>Nothing carries him but the end of the world, or water, which goes on below the land; or he stands on the ceiling of rooms.</summary>
    bool IsOutside()
    {
        var place = Host.GetLocalAttrVirtualPos();
        var isCarried = control.CharCtrl!.IsGrounded && place.Y > 0 || Meets(place, Vector3.Down, place.Y + 2);
        var isOnTop = StageMgr.Instance.CurrentStage is { Stage: EStageType.HomelandDungeon } && !Meets(place, Vector3.Up, HighestRoom);
        return (!isCarried || isOnTop) && GamePhysics.Instance.IsLoaded(place);
    }

    static bool Meets(in Vector3 place, in Vector3 way, float length) => ZPhysics.CheckCollideRayCast(place + Vector3.Up, way, ground, length, out _);
}
