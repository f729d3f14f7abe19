/*
 * Hangs a seized actor on a bone of his holder. Init reads holder and config and, for all but the
 * player, binds the bone. DoStiffing then draws the body near during Begin and fixes it to the
 * bone during Ing. It asks for StiffEnd when the time is over or when config or holder is missing,
 * and UnInit lets go of the bone.
 */
using DAraz;
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Is seized, and hangs at a bone of the one who did it.</summary>
public sealed class ZStateStiffThrowMoveComp : ZStateStiffBaseComp
{
    BoneTransformBinder targetBinder_;
    ThrowMoveEventData? throwConfig_;
    EThrowMoveStage throwMoveStage_;
    long targetUuid_;
    float throwMoveDurationTime_;
    Quaternion throwMoveRot_;

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        var held = Host.PureComponents.Get<ThrowMoveComponent>();
        (targetUuid_, throwMoveDurationTime_, throwMoveStage_, throwMoveRot_) = (held.TargetUuid, 0, EThrowMoveStage.Begin, Host.GetAttrGoRotation());
        throwConfig_ = ThrowMoveEventData.Of(Host);
        if (throwConfig_ is not { } config)
        {
            ZDebug.LogError("[ZStateStiffThrowMoveComp] throwConfig is null skillId = {0}", held.SkillId);
            return;
        }
        if (!Host.IsPlayer && ZEntityMgr.Instance.GetEntity(targetUuid_)?.Model?.ModelGoComp is { } holder)
            holder.TryBindTransform(config.BindTrans, ref targetBinder_);
        PlayMotion(Host, config.BeginMotion);
    }

    public override void UnInit(EActorState toState)
    {
        targetBinder_.Unbind();
        (throwConfig_, targetUuid_) = (null, 0);
        // The player is turned back to how he stood when he was seized.
        if (Host.IsPlayer)
            Host.MoveModuleComp!.MoveComp.SimpleRotGo(throwMoveRot_, 0);
        else
            Host.MoveModuleComp?.MoveComp.SimpleRotGo(0);
        base.UnInit(toState);
    }

    /// <summary>
    /// Goes past last_, so each call sets the clip anew; call it once for each change, not in each
    /// frame.
    /// </summary>
    internal static void PlayMotion(ZEntity host, string clip) => host.SetAttrAnimBase(AnimBaseData.Rent(clip, -1, 0, true, true));

    protected override void DoStiffing(float deltaTime)
    {
        if (stiffDuration_ > motion_.Time || throwConfig_ is not { } config || ZEntityMgr.Instance.GetEntity(targetUuid_) == null)
        {
            switchStiffStage(EStiffStage.StiffEnd, false);
            return;
        }
        var last = throwMoveStage_;
        // With a BindTime of 0.2 and frames of 0.1, the steps at 0 and 0.1 are Begin and the one
        // at 0.2 is Ing, which starts IngMotion once.
        throwMoveStage_ = throwMoveDurationTime_ < config.BindTime ? EThrowMoveStage.Begin : EThrowMoveStage.Ing;
        if (Host.IsPlayer)
        {
            Host.MoveModuleComp!.MoveComp.SimpleMoveGo(false);
            if (throwMoveStage_ == EThrowMoveStage.Ing)
                Host.MoveModuleComp.MoveComp.SimpleRotGo(0);
        }
        else if (targetBinder_.IsBound)
            Follow(config, deltaTime);
        throwMoveDurationTime_ += deltaTime;
        if (throwMoveStage_ == EThrowMoveStage.Ing && last != EThrowMoveStage.Ing)
            PlayMotion(Host, config.IngMotion);
    }

    void Follow(ThrowMoveEventData config, float deltaTime)
    {
        if (throwMoveStage_ == EThrowMoveStage.Begin)
        {
            var way = targetBinder_.Position - Host.GetAttrGoPosition();
            // Distance over frame time is the speed that just reaches the bone: 0.3 away in 0.02
            // seconds needs 15, so a BindSpeed of 10 leaves 0.1 for later. A frame of no length
            // must not be divided by.
            Context.SetSpeedMove(deltaTime > 0 ? MathF.Min(way.Length / deltaTime, config.BindSpeed) : 0, way, 0, true);
            return;
        }
        var rotation = targetBinder_.Rotation;
        // The offset is given in the space of the bone and so has to turn with it.
        Context.SetSimpleMove(targetBinder_.Position + rotation * config.Offset, 0, true).SetSimpleRotate(rotation * ZMathExtension.LookRotation(config.Rotation), true);
    }
}
