/*
 * Puts a loaded effect where its context wants it: scale, rotation, position and, if asked for,
 * down onto the ground. calculateTransform leads the way, once with isInit when the object arrives
 * and later only if the context allows movement. Several models act on that first call alone, so
 * what they set then stays. Lines take a shorter way, without Turn or ground, and draw their curve
 * after the move.
 */
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;

namespace Orvex.ZEffect;

partial class ZEffect
{
    /// <summary>
    /// The pose after sticking to the ground, not the one Move asked for. An effect that Move lifts
    /// off again therefore differs from it and is stuck down anew, while one at rest skips the
    /// search for ground.
    /// </summary>
    Vector3 oldEffectPos_;
    Quaternion oldEffectRot_ = Quaternion.Identity;

    void calculateTransform(bool isInit)
    {
        if (LoadStatus != EEffectLoadStatus.ELoaded || !isInit && !context_!.AllowMove)
            return;
        MoveScale();
        if (context_!.Type == EEffectType.Line)
        {
            Move(isInit);
            // Follows Move because Draw records the effect's position as the start of the line.
            UpdateLine();
            return;
        }
        Turn(isInit);
        Move(isInit);
        if (!effectTrans_ || effectTrans_!.Position.Equals(oldEffectPos_) && effectTrans_.Rotation.Equals(oldEffectRot_))
            return;
        if (context_.InGround)
            StickToGround();
        (oldEffectPos_, oldEffectRot_) = (effectTrans_.Position, effectTrans_.Rotation);
    }

    void MoveScale()
    {
        var context = context_!;
        // Under other scale models the object keeps the scale it has.
        if (context.ScaleModel is not (EScaleModel.FollowParent or EScaleModel.None))
            return;
        // Multiplied axis by axis: (2,2,2) under a parent of (0.5,1,1) gives (1,2,2).
        var scale = context.ScaleModel == EScaleModel.FollowParent ? Vector3.Scale(context.Scale, context.ParentScale) : context.Scale;
        if (effectScale_)
            effectScale_!.SetScale(scale);
        else
            effectTrans_!.LocalScale = scale;
    }

    void Move(bool isInit)
    {
        var context = context_!;
        // These two models get their place at the start and are then left where they are.
        if (!effectTrans_ || !isInit && context.PosModel is (EffectContext.EPosModel.None or EffectContext.EPosModel.FollowParentOnStart))
            return;
        // The orbit moves on before the place is read. The step is multiplied from the left, so
        // the axis stays fixed and does not turn along with the orbit.
        if (context is { PosModel: EffectContext.EPosModel.Surround, SurroundInfo: { } round })
            round.CurRot = Quaternion.AngleAxis(round.Speed * Time.DeltaTime, round.Axis) * round.CurRot;
        // Read before context.Position is overwritten below, so that write cannot change this
        // frame's place.
        var place = ZEffectManager.Instance.GetEffectPos(context, true);
        if (context.PosModel is EffectContext.EPosModel.Surround or EffectContext.EPosModel.Bessel or EffectContext.EPosModel.Curve)
            context.Position = ZEffectManager.Instance.GetEffectPos(context, false);
        ZMathExtension.SafeSetPosition(effectTrans_, place);
    }

    void Turn(bool isInit)
    {
        var context = context_!;
        switch (context.RotModel)
        {
            case EffectContext.ERotModel.FaceToCamera:
                // Only the camera's turn about the vertical counts, so the effect stays upright: a
                // camera at 30 gives 210. Without a camera the rotation is left alone.
                if (CameraManager.Instance.MainCamera is { } camera)
                    effectTrans_!.Rotation = Quaternion.Euler(0, camera.Transform.EulerAngles.Y + 180, 0);
                break;
            // The names of these two tell the opposite of what authors rely on.
            case EffectContext.ERotModel.FaceToPlayerOnStart:
                // An AttackPos of zero counts as not set, and the effect then takes the context's
                // rotation as it is.
                if (isInit)
                    TurnTowards(context.OtherData.AttackPos is var attacker && attacker == default ? null : attacker);
                break;
            case EffectContext.ERotModel.FaceToAttackerOnStart:
                if (isInit)
                    TurnTowards(ZEntityMgr.Instance.PlayerEnt?.GetLocalAttrVirtualPos());
                break;
            case EffectContext.ERotModel.FollowParent:
                effectTrans_!.Rotation = context.ParentRot * context.Rotation;
                break;
            default:
                effectTrans_!.Rotation = context.Rotation;
                break;
        }
    }

    /// <summary>By as much as its owner would have to turn.</summary>
    void TurnTowards(Vector3? target)
    {
        var context = context_!;
        if (target is { } point && ZEntityMgr.Instance.GetEntity(context.BelongUuid) is { } owner)
        {
            var forward = owner.GetLocalAttrVirtualRot() * Vector3.Forward;
            var angle = Vector3.SignedAngle(forward, (point - owner.GetLocalAttrVirtualPos()).Normalized, Vector3.Up);
            // Written back into the context, so a second call would add the angle again; that is
            // why Turn calls this only at the start. A target a quarter turn from the owner's
            // forward adds 90 degrees.
            context.Rotation = Quaternion.AngleAxis(angle, Vector3.Up) * context.Rotation;
        }
        effectTrans_!.Rotation = context.Rotation;
    }

    void StickToGround()
    {
        var context = context_!;
        ZMathExtension.ZVector3 from = default;
        var height = 0f;
        // With a source entity the search begins above that entity and uses its height; without
        // one it gets zeros for both. A source that is gone leaves the effect where Move put it.
        if (context.FromUuid != 0)
        {
            if (ZEntityMgr.Instance.GetEntity(context.FromUuid) is not { } source)
                return;
            from = new(source.GetLocalAttrVirtualPos() + Vector3.Up * (source.Model?.GetAttrGoNormalHeight() ?? 0));
            height = source.Model?.GetAttrLogicHeight() ?? 0;
        }
        if (!ZPhysics.TryGetGroundStickPosAndRotAndNormal(from, effectTrans_!.Position, effectTrans_.Rotation, out var ground, out var turn, out var normal, height))
            return;
        effectTrans_.Position = ground;
        // An angle of -1 accepts every slope. With 45, ground at 30 degrees tilts the effect,
        // while ground at 45 moves it down but leaves its rotation.
        if (context.InGroundMaxAngle == -1 || Vector3.Angle(Vector3.Up, normal) < context.InGroundMaxAngle)
            effectTrans_.Rotation = turn;
    }
}
