using DAraz;
using DAraz.Interface;
using Halvor;
using Halvor.Table;
using Orvex.Util;
using Orvex.Utility;
using Quilmet.ZRpc;
using VeltEngine;
using Zproto;
using Zservice;

namespace Orvex.ZGame;

/// <summary>
/// Keeps who is led by the hand beside the one who leads. Each client finds the place itself; that of the leader tells the server.
/// </summary>
public sealed class SimulateHandInHandComp : ZComponent, IUpdate
{
    const float RadiusAdd = 2.5f, AboveShoulders = 0.24f;

    /// <summary>How far below a place beside the leader the ground is looked for.</summary>
    const float Reach = 2;

    const double ReportInterval = 0.2;
    const float ReportedTurn = 10;

    /// <summary>Metres a second, beside those of the leader, at which the body comes to his side, and at which it turns with him from then on.</summary>
    const float ComingSpeed = 3, SwingSpeed = 10;

    const float There = 0.1f;

    bool isThere_;
    double lastSyncTime_;
    Quaternion lastRot_ = Quaternion.Identity;
    bool lastEnabeld_;
    EMultActionState lastState_;

    static Global Global => ZGlobalMgr<Global>.Instance;

    /// <summary>The host is led, by a player.</summary>
    public override bool Enabled
    {
        get
        {
            var isLed = base.Enabled && Host.GetAttr<int>(EAttrLocalType.EMultiActionState) == (int)EMultActionState.BeInvited
                && Host.GetAttr<int>(EAttrLocalType.EHandInHandOtherEntType) == (int)EEntityType.EntChar;
            if (lastEnabeld_ && !isLed)
            {
                isThere_ = false;
                endSync();
            }
            return lastEnabeld_ = isLed;
        }
        set => base.Enabled = value;
    }

    /// <summary>The player here leads: only his client tells where the other one is.</summary>
    bool IsLedByPlayer => Host.EntType == EEntityType.EntChar && Host.GetAttr<int>(EAttrLocalType.EHandInHandOtherEntType) == (int)EEntityType.EntChar
        && Host.GetAttr<long>(EAttrLocalType.EHandInHandOtherId) == ZEntityMgr.Instance.PlayerEnt?.CharId;

    public override bool CheckValid() => Host.SourceType == EEntitySourceType.EntitySourceServer;

    public override void OnCreate() => (lastSyncTime_, lastEnabeld_, isThere_, lastRot_, lastState_) = (0, false, false, Quaternion.Identity, EMultActionState.Null);

    public void Update(float deltaTime)
    {
        if (Global.HandInHandDisParam is not { Length: >= 3 } distances)
        {
            ZDebug.LogError("GobalConfig HandInHandDisParam Count not Equip 3");
            return;
        }
        if (ZEntityMgr.Instance.GetEntity(Host.GetAttr<int>(EAttrLocalType.EHandInHandOtherEntType), Host.GetAttr<long>(EAttrLocalType.EHandInHandOtherId)) is { } leader)
            simulatePos(PlaceBeside(leader, distances), leader);
    }

    /// <param name="drawn">where the body is seen</param>
    /// <returns>where it is seen next: beside the leader as he is seen, who may turn quicker than anybody runs</returns>
    public Vector3 FollowLeader(Vector3 drawn, float deltaTime)
    {
        var place = Host.GetLocalAttrVirtualTargetPos();
        isThere_ |= Vector3.Distance(drawn, place) < There;
        return Vector3.MoveTowards(drawn, place, ((isThere_ ? SwingSpeed : ComingSpeed) + Host.GetAttrVirtualMoveVelocity()) * deltaTime);
    }

    /// <summary>The player's body takes the room that two need.</summary>
    public void SyncPlayerRadius()
    {
        var state = (EMultActionState)Host.GetAttr<int>(EAttrLocalType.EMultiActionState);
        if (!Host.IsPlayer || state == lastState_ || Host.CtrlComp?.CharCtrl is not { } body)
            return;
        body.Radius = Host.Model!.GetAttrGoRadius() * (state == EMultActionState.Invited ? RadiusAdd : 1);
        lastState_ = state;
    }

    /// <summary>Behind the leader and to the right, as he is seen: where he looks may change at once.</summary>
    Vector3 PlaceBeside(ZEntity leader, NumberArray distances)
    {
        var (position, rotation) = (leader.GetAttrGoPosition(), leader.GetAttrGoRotation());
        var distance = distances[0] + (getShoulderDelta(leader) + getShoulderDelta(Host)) * distances[1];
        var slope = ZPhysics.TryGetGroundProjectPosAngleNormal(position, 0, out _, out var angle, out _) ? angle : 0;
        var lift = MathF.Max(distance * MathF.Tan(slope * Mathf.Deg2Rad), distance);
        var place = position + rotation * new Vector3(distances[2], 0, -distance) + Vector3.Up * lift;
        var ground = ZPhysics.GetGroundProjectPos(place, Reach, ZPhysics.GroundLayerMask & ~ZLayerUtils.LAYER_MASK_WATER).Y;
        return place with { Y = Mathf.Approximately(ground, place.Y) ? position.Y : ground };
    }

    static float getShoulderDelta(ZEntity entity) => entity.Model is not { Loaded: true } model || Global.HandInHandShouldHeight is not { Length: >= 2 } shoulders ? 0
        : model.GetAttrGoNormalHeight() - AboveShoulders - shoulders[entity.GetAttr<int>(EAttrType.AttrGender) == (int)EGender.GenderMale ? 0 : 1];

    void simulatePos(Vector3 position, ZEntity leader)
    {
        var (rotation, moveType) = (leader.GetLocalAttrVirtualRot(), leader.GetLocalAttrVirtualMoveType());
        Host.MoveModuleComp?.MoveContext.SetSimpleMove(position, EMoveOption.EStickGround, false).SetSimpleRotate(rotation, true);
        Host.SetAttr(EAttrModelType.EModelAnimIKType, (int)EAnimIKType.EMove);
        Host.SetLocalAttrVirtualMoveType(moveType);
        Host.SetLocalAttrVirtualTargetPos(position);
        Host.SetLocalAttrVirtualTargetRot(leader.GetLocalAttrVirtualTargetRot());
        Host.SetAttrVirtualMoveVelocity(leader.GetAttrVirtualMoveVelocity());
        if (!IsLedByPlayer)
            return;
        var turn = Quaternion.Angle(lastRot_, rotation);
        lastRot_ = rotation;
        if (turn <= ReportedTurn && (moveType == EMoveType.MoveIdle || ZTimeUtils.FrameTime - lastSyncTime_ <= ReportInterval))
            return;
        lastSyncTime_ = ZTimeUtils.FrameTime;
        notifyServerPos(moveType, position, rotation);
    }

    void endSync()
    {
        if (IsLedByPlayer)
            notifyServerPos(EMoveType.MoveIdle, Host.GetLocalAttrVirtualPos(), Host.GetLocalAttrVirtualRot());
    }

    static void notifyServerPos(EMoveType moveType, Vector3 position, Quaternion rotation)
    {
        var place = ZMathExtension.Vector3ToPosition(position, rotation);
        ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true)?.SetInteractionPartnerPos(place, place, moveType, ZServerTime.Instance.GetServerTime());
    }
}
