/*
 * Moves a body towards its virtual position while air carries it, and leans it where it steers.
 * Init starts the entry animation and the body effect, and notes the time. Update sets speed and
 * rotation on the move context, and once EnterTime is over it also eases lean_ and plays it.
 * UnInit ends the effect that Init began.
 */
using Orvex.Define;
using Orvex.Util;
using Orvex.ZAnim;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Is carried by a flow of air.</summary>
public sealed class ZStateFlowComp : ZStateComponent
{
    /// <summary>Seconds until the body leans where it steers.</summary>
    const double EnterTime = 1.8;

    const float LeanShare = 0.382f;

    double startTime_;
    Vector2 lean_;

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        // The first parameter is 1 when the body comes out of a glide and 0 otherwise.
        Play([(EAnimBase.EEnterFlow, new(fromState == EActorState.ActorStateGlide ? 1 : 0, 0)), (EAnimBase.EFlow, default)], 0);
        startTime_ = ZTimeUtils.FrameTime;
        lean_ = default;
        if (fromState == EActorState.ActorStateGlide)
            MoveEffects.Show(Host, StringConstDefine.EFFECT_GLIDE_OUT);
        MoveEffects.ShowWhile(Host, StringConstDefine.EFFECT_FLOW_BODY, true);
    }

    public override void UnInit(EActorState toState)
    {
        MoveEffects.ShowWhile(Host, StringConstDefine.EFFECT_FLOW_BODY, false);
        base.UnInit(toState);
    }

    public override void Update(float deltaTime)
    {
        Vector3 position = Host.GetLocalAttrVirtualPos(), target = Host.GetLocalAttrVirtualTargetPos();
        // Height is left out, so a body that has only to rise or sink counts as being there.
        var isThere = Mathf.Approximately(position.X, target.X) && Mathf.Approximately(position.Z, target.Z);
        // The length of drop and forward speed taken together: 3 and 4 would give 5.
        var speed = isThere ? Global.FlowDropSpeed : MathF.Sqrt(Global.FlowDropSpeed * Global.FlowDropSpeed + Global.FlowForwardSpeed * Global.FlowForwardSpeed);
        var velocity = (position - Host.GetAttrGoPosition()).Normalized * speed + AttachedVelocity();
        var rotation = Host.GetLocalAttrVirtualRot();
        Context.SetSpeedMove(velocity.Length, velocity.Normalized, 0, IsPredicted).SetAngleSpeedRotate(rotation, Global.FlowRotateSpeed, IsPredicted);

        // Until then the sequence from Init plays on, and lean_ stays at zero, so leaning begins
        // upright.
        if (ZTimeUtils.FrameTime - startTime_ <= EnterTime)
            return;
        var (sin, cos) = MathF.SinCos(AngleAbout(rotation, Host.GetLocalAttrVirtualTargetRot()) * Mathf.Deg2Rad);
        // Steering straight ahead aims at (0, 1), a quarter turn at (1, 0) or (-1, 0). At the
        // target the aim is zero and the body straightens up.
        lean_ += ((isThere ? default : new Vector2(sin, cos)) - lean_) * FrameShare.Of(LeanShare, deltaTime);
        Play(EAnimBase.EFlow, lean_);
    }

    /// <summary>What the wind adds, as the server says.</summary>
    Vector3 AttachedVelocity() => Quaternion.Euler(Host.GetAttr<float>(EAttrType.AttrAttachVelocityDirX), Host.GetAttr<float>(EAttrType.AttrAttachVelocityDirY),
        Host.GetAttr<float>(EAttrType.AttrAttachVelocityDirZ)) * Vector3.Forward * Host.GetAttr<float>(EAttrType.AttrAttachVelocity);
}
