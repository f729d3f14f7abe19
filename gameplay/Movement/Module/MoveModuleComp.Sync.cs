/*
 * Decides at the end of MoveModuleComp.Update, after the logical pose has moved, whether that pose
 * goes to the server. SetSyncFlag leaves a request in a host attribute, and Sync weighs it against
 * the time and pose of the last report. Report then sends either a skill location or a
 * UserControlInfo that Describe fills in according to the actor's state. EndSync clears the memory
 * when the component's life ends.
 */
using Orvex.Util;
using Orvex.Utility;
using Quilmet.ZRpc;
using Zproto;
using Zproxy;
using Zservice;

namespace Orvex.ZGame;

// Tells the server where the player, or the vehicle that the player drives, is and goes: at starts and stops, after changes,
// and from time to time on the way.
partial class MoveModuleComp
{
    /// <summary>Seconds between reports of changed parameters.</summary>
    const double ChangeInterval = 0.1;

    /// <summary>By how much the numbers of a vehicle's reports lie above those of a walker's.</summary>
    const int OfVehicle = EUserControlType.EUserControlVehicleJump - EUserControlType.EUserControlJump;

    /// <summary>
    /// The frame time at which Sync last got past its waits, even if no report went out then.
    /// </summary>
    double lastSyncTime_;
    Vector3 lastPosition_;
    Quaternion lastRotation_ = Quaternion.Identity;

    /// <summary>Asks for a report. One that begins a movement is not lost to a later reason.</summary>
    public void SetSyncFlag(EMoveSyncFlag syncFlag, bool isForce)
    {
        // While EStart waits, an unforced EParamChanged changes nothing; Sync frees the flag again
        // by setting it to ENone.
        if (isForce || GetSyncFlag() != EMoveSyncFlag.EStart)
            Host.SetAttr(EAttrLocalType.EContextMoveSyncFlag, (int)syncFlag);
    }

    EMoveSyncFlag GetSyncFlag() => (EMoveSyncFlag)Host.GetAttr<int>(EAttrLocalType.EContextMoveSyncFlag);

    void Sync()
    {
        if (!MoveComp.IsPlayerControlled || SceneSwitchController.Instance.IsSwitching)
            return;
        var (position, rotation) = (Host.GetLocalAttrVirtualPos(), Host.GetLocalAttrVirtualRot());
        var passed = ZTimeUtils.FrameTime - lastSyncTime_;
        var flag = GetSyncFlag();
        if (flag == EMoveSyncFlag.ENone)
        {
            // Compares only the forward directions, so roll about them does not count. The local
            // flag keeps its old value: if this call returns below, the request is taken up by a
            // later one, after ChangeInterval rather than the full sync interval.
            if (Vector3.Angle(lastRotation_ * Vector3.Forward, rotation * Vector3.Forward) >= Global.ForceSyncRotateAngle)
                SetSyncFlag(EMoveSyncFlag.EParamChanged, false);
            // Without a request, a pose that has not changed is not reported, however long it
            // lasts, and a changed one waits for the interval. Flags other than ENone and
            // EParamChanged skip both waits.
            if (ZMathExtension.V3Equal(position, lastPosition_) && ZMathExtension.QuaternionEqual(rotation, lastRotation_)
                || passed < Host.GetAttr<float>(EAttrLocalType.EContextMoveSyncInterval))
                return;
        }
        else if (flag == EMoveSyncFlag.EParamChanged && passed < ChangeInterval)
            return;
        // The request and the time are used up before the proxy is looked for. If there is none,
        // the last pose stays as it was, so a pose that differs from it is tried again after the
        // interval.
        Host.SetAttr(EAttrLocalType.EContextMoveSyncFlag, (int)EMoveSyncFlag.ENone);
        lastSyncTime_ = ZTimeUtils.FrameTime;
        if (ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true) is not { } world)
            return;
        (lastPosition_, lastRotation_) = (position, rotation);
        Report(world, ZMathExtension.Vector3ToPosition(position, rotation),
            ZMathExtension.Vector3ToPosition(Host.GetLocalAttrVirtualTargetPos(), Host.GetLocalAttrVirtualTargetRot()), flag == EMoveSyncFlag.EStart);
    }

    void Report(IWorldProxy world, Position curPos, Position destPos, bool isBegin)
    {
        // In these two states the pose travels with the skill's id and stage, and isBegin plays no
        // part.
        if (Host.StateMachine.CurrentState is EActorState.ActorStateSkill or EActorState.ActorStateSinging)
        {
            var skill = Host.GetSkillValue();
            world.SyncSkillLocation(skill.SkillUuid, skill.SkillStage, curPos, destPos);
            return;
        }
        var info = UserControlInfo.Rent();
        info.CurPos = curPos;
        info.DestPos = destPos;
        info.IsBegin = isBegin;
        info.TimeStamp = ZServerTime.Instance.GetServerTime();
        info.MoveVersion = ZEntityMgr.Instance.PlayerEnt?.GetAttr<int>(EAttrType.AttrMoveVersion) ?? 0;
        // Describe reads IsBegin, so that has to be set before this call. An info that is not sent
        // goes back to the pool here.
        if (Describe(info))
            world.NewMove(info);
        else
            UserControlInfo.Return(ref info!);
    }

    /// <returns>false in states that nobody reports</returns>
    bool Describe(UserControlInfo info)
    {
        // SecondaryType and Step change their meaning with the state: Step is the ride stage, the
        // jump step or the index of a tunnel point. A state without a case is not reported.
        switch (Host.StateMachine.CurrentState)
        {
            case EActorState.ActorStateDefault or EActorState.ActorStateSelfPhoto:
                Name(info, Host.IsVehicle ? EUserControlType.EUserControlVehicleMove : EUserControlType.EUserControlMoveTo, (int)Host.GetLocalAttrVirtualMoveType());
                if (Host.IsRiding)
                    info.Step = (int)Host.GetRideStage();
                return true;
            case EActorState.ActorStateRush:
                Name(info, EUserControlType.EUserControlRush, Host.GetAttr<int>(EAttrLocalType.EAttrDodgeDir));
                info.RemainTime = Host.GetAttr<float>(EAttrLocalType.EContextMoveCurveRemainTime);
                return true;
            case EActorState.ActorStateJump:
                return Fly(info, info.IsBegin ? EUserControlType.EUserControlJump : EUserControlType.EUserControlJumpSync);
            case EActorState.ActorStateFall:
                return Fly(info, info.IsBegin ? EUserControlType.EUserControlFall : EUserControlType.EUserControlFallSync);
            case EActorState.ActorStateGlide:
                Name(info, EUserControlType.EUserControlGlide, 0);
                info.HorVelocity = Host.GetAttr<float>(EAttrLocalType.EContextMoveGlideSpeedH);
                info.VerVelocity = Host.GetAttr<float>(EAttrLocalType.EContextMoveGlideSpeedV);
                info.PitchAngle = Host.GetAttr<float>(EAttrLocalType.EContextMoveGlideRotAngle);
                return true;
            case EActorState.ActorStateFlow:
                return Name(info, EUserControlType.EUserControlFlow, Host.GetIsAutoFlow() ? 1 : 0);
            case EActorState.ActorStatePedalWall:
                Name(info, EUserControlType.EUserControlPedalWall, Host.GetAttr<int>(EAttrLocalType.EParkourPedalWallStage));
                info.Normal = Host.GetAttr<Vector3>(EAttrLocalType.EParkourPedalWallNormal);
                info.RunDir = Host.GetAttr<Vector2>(EAttrLocalType.EParkourPedalWallInputDir);
                return true;
            case EActorState.ActorStateSwim:
                return Name(info, EUserControlType.EUserControlSwim, Host.GetAttr<int>(EAttrLocalType.ESwimStage));
            case EActorState.ActorStateTunnelFly:
                Name(info, EUserControlType.EUserControlTunnelFly, (int)Host.GetLocalAttrTunnelMoveStage());
                info.Step = Host.GetLocalAttrTunnelPointIndex();
                info.PitchAngle = Host.GetLocalAttrTunnelPointT();
                return true;
            case EActorState.ActorStateLevitation:
                return Name(info, EUserControlType.EUserControlLevitation, 0);
            case EActorState.ActorStateInteraction or EActorState.ActorStateFishing or EActorState.ActorStateAction:
                return Name(info, EUserControlType.EUserControlInteractionMoveTo, (int)Host.GetLocalAttrVirtualMoveType());
            default:
                return false;
        }
    }

    /// <summary>
    /// Returns true in every case, so that a case of Describe with nothing to add can end in this
    /// call.
    /// </summary>
    static bool Name(UserControlInfo info, EUserControlType type, int secondaryType)
    {
        info.Type = (int)type;
        info.SecondaryType = secondaryType;
        return true;
    }

    bool Fly(UserControlInfo info, EUserControlType type)
    {
        // The offset is measured on the jump types: EUserControlJump plus OfVehicle is
        // EUserControlVehicleJump. It is added to the fall and sync types too, so the vehicle's
        // values must keep the same spacing as the walker's.
        Name(info, Host.IsVehicle ? type + OfVehicle : type, (int)Host.GetLocalAttrJumpType());
        info.Step = Host.GetLocalAttrJumpStep();
        // Only the length is sent; the direction of the horizontal speed is lost here.
        info.HorVelocity = Host.GetLocalAttrJumpHorVector().Length;
        info.VerVelocity = Host.GetLocalAttrJumpVerVelocity();
        return true;
    }

    /// <summary>
    /// Called from OnDestroy, so that a next life does not measure its first pose and waiting time
    /// against those of the last entity.
    /// </summary>
    void EndSync()
    {
        lastSyncTime_ = 0;
        lastPosition_ = Vector3.Zero;
        lastRotation_ = Quaternion.Identity;
    }
}
