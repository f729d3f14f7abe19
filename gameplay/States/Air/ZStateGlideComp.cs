/*
 * Drives a glide from three local attributes: horizontal speed, vertical speed and pitch. Update
 * hands them to the move context, picks the effects by speed and lets GlideLean carry lean_ on.
 * For bodies other than the player, OnMoveComplete writes the reached values back into the same
 * attributes, so the next Update starts from them. UnInit takes back the rotation, effects and
 * wind that the glide has set.
 */
using Orvex.Define;
using Orvex.Util;
using Orvex.ZAnim;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Glides, and leans into bends and dives.</summary>
public sealed class ZStateGlideComp : ZStateComponent
{
    /// <summary>Seconds in which the wings open.</summary>
    const double OpeningTime = 0.7;

    double startTime_;
    Vector2 lean_;

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        Play([(EAnimBase.EEnterGlide, new(fromState == EActorState.ActorStateFlow ? 1 : 0, 0)), (EAnimBase.EGlide, default)], 0);
        startTime_ = ZTimeUtils.FrameTime;
        lean_ = default;
        Host.Model?.WindComp?.UpdateWindShow(EActorState.ActorStateAll);
        MoveEffects.Show(Host, StringConstDefine.EFFECT_GLIDE_IN);
    }

    public override void Update(float deltaTime)
    {
        var (horizontal, vertical, pitch) = (Host.GetLocalAttrGlideVelocityH(), Host.GetLocalAttrGlideVelocityV(), Host.GetLocalAttrGlideRotAngle());
        // Horizontal speed goes along the facing and vertical speed straight up. The length of the
        // sum also decides below whether the fast effect shows.
        var velocity = Host.GetLocalAttrVirtualRot() * Vector3.Forward * horizontal + Vector3.Up * vertical;
        Context.SetGlideMove(vertical, horizontal, pitch, default, velocity * Host.GetAttr<float>(EAttrType.AttrAttachVelocity, true), 0, IsPredicted);

        MoveEffects.ShowWhile(Host, StringConstDefine.EFFECT_GLIDE_MOVE_1, true);
        MoveEffects.ShowWhile(Host, StringConstDefine.EFFECT_GLIDE_MOVE, velocity.Length > Global.GlideEffectVelocity);

        // Eased from the first update on, though the body plays it only after OpeningTime. By then
        // the lean has caught up with the steering, and the wind parameter follows it all along.
        lean_ = GlideLean.Next(Host, pitch, lean_, deltaTime);
        if (ZTimeUtils.FrameTime - startTime_ > OpeningTime)
            Play(EAnimBase.EGlide, lean_);
        Host.SetModelAttrAnimWindParam(lean_);
    }

    public override void UnInit(EActorState toState)
    {
        // Takes out the tilt left by the pitch, so that the next state starts level.
        Host.MoveModuleComp!.MoveComp.SimpleRotGo(0);
        MoveEffects.ShowWhile(Host, StringConstDefine.EFFECT_GLIDE_MOVE_1, false);
        MoveEffects.ShowWhile(Host, StringConstDefine.EFFECT_GLIDE_MOVE, false);
        Host.Model?.WindComp?.UpdateWindShow(toState);
        base.UnInit(toState);
    }

    /// <summary>What is not steered here goes on with the speeds that it has reached.</summary>
    protected override void OnMoveComplete()
    {
        // The player's attributes are left alone here, so the move's results do not overwrite
        // them.
        if (Host.IsPlayer)
            return;
        Host.SetLocalAttrGlideVelocityH(Host.GetAttr<float>(EAttrLocalType.EContextMoveGlideSpeedH));
        Host.SetLocalAttrGlideVelocityV(Host.GetAttr<float>(EAttrLocalType.EContextMoveGlideSpeedV));
        Host.SetLocalAttrGlideRotAngle(Host.GetAttr<float>(EAttrLocalType.EContextMoveGlideRotAngle));
    }
}
