/*
 * Keeps a seized player at a bone of the one who holds him. Init binds that bone, if there are
 * throw data and a model, and Follow first draws him there, then moves and turns him with it.
 * StiffEnd begins when the time is over, the holder is gone or the data are missing. UnInit lets
 * go of the bone and gives him back his rotation.
 */
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Is seized, and carried by a bone of the one who did it.</summary>
public sealed class CtrlStiffThrowMoveComp : CtrlStiffBaseComp
{
    BoneTransformBinder targetBinder_;
    ThrowMoveEventData? throwConfig_;
    long targetUuid_;
    float throwMoveDurationTime_;
    /// <summary>
    /// How he stood before he was seized, since Follow turns him with the bone.
    /// </summary>
    Quaternion throwMoveRot_;

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        CharCtrl.IsInWalkMode = false;
        (targetUuid_, throwMoveDurationTime_, throwMoveRot_) = (Host.PureComponents.Get<ThrowMoveComponent>().TargetUuid, 0, Host.GetAttrGoRotation());
        throwConfig_ = ThrowMoveEventData.Of(Host);
        if (throwConfig_ != null && ZEntityMgr.Instance.GetEntity(targetUuid_)?.Model?.ModelGoComp is { } holder)
            holder.TryBindTransform(throwConfig_.BindTrans, ref targetBinder_);
    }

    public override void UnInit(EActorState toState)
    {
        CharCtrl.IsInWalkMode = true;
        targetBinder_.Unbind();
        (throwConfig_, targetUuid_) = (null, 0);
        Host.MoveModuleComp!.MoveComp.SimpleRot(throwMoveRot_);
        base.UnInit(toState);
    }

    protected override void DoStiffing(float deltaTime)
    {
        if (stiffDuration_ > motion_.Time || throwConfig_ is not { } config || ZEntityMgr.Instance.GetEntity(targetUuid_) == null)
        {
            switchStiffStage(EStiffStage.StiffEnd);
            return;
        }
        // Follow divides by deltaTime, so a frame of 0 is left out. Without a bone he isn't moved,
        // but the time still counts.
        if (targetBinder_.IsBound && deltaTime > 0)
            Follow(config, deltaTime);
        throwMoveDurationTime_ += deltaTime;
    }

    void Follow(ThrowMoveEventData config, float deltaTime)
    {
        var (position, rotation) = (Host.GetLocalAttrVirtualPos(), targetBinder_.Rotation);
        if (throwMoveDurationTime_ < config.BindTime)
        {
            var way = targetBinder_.Position - position;
            // Slows down so as not to overshoot: 0.1 m in 0.02 s needs a speed of 5, which is
            // taken if BindSpeed is 8; 1 m would need 50 and gets 8.
            MoveContext.SetSpeedMove(MathF.Min(way.Length / deltaTime, config.BindSpeed), way, 0, true);
            return;
        }
        var mover = Host.MoveModuleComp!.MoveComp;
        // From BindTime on he covers the whole way in one frame, without a limit. The offset turns
        // with the bone.
        mover.PlayerMove(targetBinder_.Position + rotation * config.Offset - position, deltaTime, 0);
        mover.SimpleRot(rotation * ZMathExtension.LookRotation(config.Rotation));
    }
}
