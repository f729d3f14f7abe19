/*
 * Moves head and eyes step by step towards a wanted point and back. Each has its own Stage:
 * Looking while there is a point, LookEnd on the way back, None at rest. UpdateHead has to run
 * before UpdateEyes, which reads the target, head point and times it leaves behind. Head points go
 * out through syncHeadLookAtData, and eye angles through Follow.
 */
using Halvor;
using Halvor.Table;
using Orvex.ZAnim;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// The way of a look: there, for a while, and back.
partial class AnimLookAtCompBase
{
    /// <summary>
    /// Keep and Cool are seconds. An NPC that loses its target at 10 holds the look until 12, then
    /// turns back and takes up no new one until 13.5.
    /// </summary>
    const float Keep = 2, Cool = 1.5f, Ahead = 0.2f, Gone = 0.01f, Same = 1e-4f;

    Stage stage_, stageEye_;
    private protected float lookAtWeightRate_;
    float eyeXRio_ = 1, eyeYRio_ = 1, keptUntil, coolUntil;
    /// <summary>
    /// Null for a current point means at rest, and the next turn then starts from Neutral.
    /// </summary>
    Vector3? headCurPointPos_, eyeCurPointPos_, target;
    Vector3 headPointPos_, eyePointPos_;

    /// <summary>People of the place hold a look, and do not turn to and fro.</summary>
    bool TakesTime => Model.EntType == EEntityType.EntNpc && ActorState != EActorState.ActorStateInteraction;

    Vector3 Neutral
    {
        get
        {
            var head = LookAtUtil.ToLocal(Model, Model.GetHeadPosition());
            return new(head.X, head.Y, Ahead);
        }
    }

    Vector2 HeadLimits => Model.EntType == EEntityType.EntNpc ? ZGlobalMgr<Global>.Instance.NpcHeadLookAtAngle : ZGlobalMgr<Global>.Instance.HeadLookAtAngle;
    Vector2 EyeLimits => Model.GetAttrLookAtGlobalMode() ? HeadLimits : new(Model.GetAttrLookAtEyeMaxYawAngle(), Model.GetAttrLookAtEyeMaxPitchAngle());

    /// <returns>whether the head is not as the clips have it</returns>
    private protected bool UpdateHead()
    {
        // Kept in a field so that UpdateEyes need not call FindTarget again.
        target = CanTurnHead ? FindTarget() : null;
        // A point out of reach is either pulled back to the limit or, if the attribute says so,
        // treated as no target.
        if (target is { } point && !(IsBeyond(point, HeadLimits, default) && Model.GetAttrLookAtIgnoreOverLimitPoint()))
        {
            headPointPos_ = Limit(point, HeadLimits);
            // Here head and eyes share the angle: with a rate of 0.6 and a point 50 degrees aside
            // the head takes 30 and the eyes 20.
            if (Model.GetAttrLookAtGlobalMode())
                headPointPos_ = Share(headPointPos_, Model.GetAttrLookAtGlobalModeHeadRate());
            stage_ = Stage.Looking;
        }
        else if (stage_ == Stage.Looking)
            (headPointPos_, stage_) = (Neutral, Stage.LookEnd);

        var now = Time.RealtimeSinceStartup;
        if (stage_ == Stage.Looking && !(TakesTime && now < coolUntil))
        {
            keptUntil = now + Keep;
            // With a speed of 0.2 the rate goes 0, 0.2, 0.36 and so on; in a dialogue it is full
            // at once.
            lookAtWeightRate_ = Model.InDialogue ? 1 : lookAtWeightRate_ + (1 - lookAtWeightRate_) * Mathf.Clamp01(Model.GetAttrLookAtWeightSpeed());
            TurnHead(Model.GetAttrLookAtPosSpeed());
        }
        else if (stage_ == Stage.LookEnd && !(TakesTime && now < keptUntil))
        {
            // True when a return begins after a look; once coolUntil has passed keptUntil, later
            // steps leave it alone.
            if (coolUntil < keptUntil)
                coolUntil = now + Cool;
            lookAtWeightRate_ -= lookAtWeightRate_ * Mathf.Clamp01(Model.GetAttrLookAtWeightSpeedEnd());
            TurnHead(Model.GetAttrLookAtPosSpeedEnd());
            // Both the weight and the point must have arrived, or the head would snap when its
            // component goes off. TurnHead has just set the point, so it is not null.
            if (lookAtWeightRate_ <= Gone && IsSame(headCurPointPos_!.Value, headPointPos_))
                (lookAtWeightRate_, stage_, headCurPointPos_) = (0, Stage.None, null);
        }
        return stage_ != Stage.None;
    }

    void TurnHead(float speed)
    {
        // A speed of 1 gets there in one step, which is how an instant look works.
        headCurPointPos_ = Near(headCurPointPos_ ?? Neutral, headPointPos_, speed);
        syncHeadLookAtData(LookAtUtil.ToWorld(Model, headCurPointPos_.Value));
    }

    /// <summary>Turns the head to a point of the world, as firmly as the attributes and the present rate say.</summary>
    private protected abstract void syncHeadLookAtData(Vector3 position);

    private protected void UpdateEyes()
    {
        // A target for the eyes alone comes first. Otherwise they share that of the head, and
        // search themselves only when the head may not turn.
        var wanted = CanTurnEyes ? sub.In(Model) ?? (CanTurnHead ? target : FindTarget()) : null;
        if (wanted is { } point && !(Model.GetAttrLookAtIgnoreOverLimitPoint() && IsBeyond(point, EyeLimits, Facing)))
            (eyePointPos_, stageEye_) = (Model.GetAttrLookAtGlobalMode() ? Share(point, 1 - Model.GetAttrLookAtGlobalModeHeadRate()) : point, Stage.Looking);
        else if (stageEye_ == Stage.Looking)
            stageEye_ = Stage.LookEnd;

        var now = Time.RealtimeSinceStartup;
        if (stageEye_ == Stage.Looking && !(TakesTime && now < coolUntil))
            TurnEyes(Model.GetAttrLookAtPosSpeed());
        else if (stageEye_ == Stage.LookEnd && !(TakesTime && now < keptUntil))
        {
            // Set anew in each step, because the head may still be on its way back and the eyes
            // should end up straight in it.
            eyePointPos_ = Model.GetAttrLookAtGlobalMode() ? Neutral : headCurPointPos_ ?? Neutral;
            TurnEyes(Model.GetAttrLookAtPosSpeedEnd());
            if (IsSame(eyeCurPointPos_!.Value, eyePointPos_))
                StopEyes();
        }
    }

    void TurnEyes(float speed)
    {
        eyeCurPointPos_ = Near(eyeCurPointPos_ ?? Neutral, eyePointPos_, speed);
        // Eyes count from where the head points: a point at 70 degrees with the head at 20 leaves
        // 50, and a limit of 30 makes that sin 30 = 0.5. A ratio of 0 keeps the eyes level.
        var ((yaw, pitch), (yaw0, pitch0), most) = (LookAtUtil.CalYawAndPitchAngle(Model, eyeCurPointPos_.Value), Facing, EyeLimits);
        Follow(new(eyeXRio_ * MathF.Sin(Math.Clamp(yaw - yaw0, -most.X, most.X) * Mathf.Deg2Rad), eyeYRio_ * MathF.Sin(Math.Clamp(pitch - pitch0, -most.Y, most.Y) * Mathf.Deg2Rad)));
    }

    void StopLooking()
    {
        (lookAtWeightRate_, stage_, headCurPointPos_) = (0, Stage.None, null);
        // Eyes at rest are not sent another command.
        if (stageEye_ != Stage.None)
            StopEyes();
    }

    void StopEyes()
    {
        (stageEye_, eyeCurPointPos_) = (Stage.None, null);
        Follow(default);
    }

    void Follow(Vector2 eyes) => ZModelHelper.MoveEyes(Model, EAnimHeadLayerAdj.AdjEILayer, eyes);

    /// <summary>Where the head points, from which eyes count; ahead where head and eyes share the way.</summary>
    (float Yaw, float Pitch) Facing => Model.GetAttrLookAtGlobalMode() || Model.ModelGoComp is not { } body ? default
        : LookAtUtil.CalYawAndPitchAngle(Model, LookAtUtil.ToLocal(Model, LookAtUtil.GetSpecialHeadPos(Model) + body.HeadRot * Vector3.Forward));

    bool IsBeyond(Vector3 point, Vector2 most, (float Yaw, float Pitch) from)
    {
        var (yaw, pitch) = LookAtUtil.CalYawAndPitchAngle(Model, point);
        return MathF.Abs(yaw - from.Yaw) > most.X || MathF.Abs(pitch - from.Pitch) > most.Y;
    }

    /// <summary>Turns a point back to a part of the way there; without a part only to where a head can look.</summary>
    Vector3 Share(Vector3 point, float part)
    {
        var (yaw, pitch) = LookAtUtil.CalYawAndPitchAngle(Model, point);
        // The share serves as the limit, so Limit turns the point back to just that angle: 50
        // degrees with a part of 0.6 ends at 30.
        return Limit(point, part > 0 ? new(MathF.Abs(yaw) * part, MathF.Abs(pitch) * part) : HeadLimits);
    }

    /// <summary>Turns a point back to where it can be looked at.</summary>
    Vector3 Limit(Vector3 point, Vector2 most)
    {
        var (yaw, pitch) = LookAtUtil.CalYawAndPitchAngle(Model, point);
        if (MathF.Abs(yaw) <= most.X && MathF.Abs(pitch) <= most.Y)
            return point;
        var (head, up, world) = (LookAtUtil.GetSpecialHeadPos(Model), Model.ModelGoComp!.Rotation * Vector3.Up, LookAtUtil.ToWorld(Model, point));
        // Yaw comes first, since the axis for the pitch depends on the new direction. At 80
        // degrees with a limit of 60 this turns by -20 about the body's up; the distance from the
        // head stays the same.
        world = LookAtUtil.RotateAround(world, head, up, Math.Clamp(yaw, -most.X, most.X) - yaw);
        var way = world - head;
        // The axis is level and square to the way, so the yaw just set is kept. The difference is
        // taken the other way round than for yaw: a pitch of 40 with a limit of 30 turns by 10.
        world = LookAtUtil.RotateAround(world, head, Vector3.Cross(up, way - up * Vector3.Dot(way, up)), pitch - Math.Clamp(pitch, -most.Y, most.Y));
        return LookAtUtil.ToLocal(Model, world);
    }

    static Vector3 Near(Vector3 from, Vector3 to, float speed) => from + (to - from) * Mathf.Clamp01(speed);

    /// <summary>
    /// Near covers only a share of the way left and may never quite arrive, so a small gap counts
    /// as the end.
    /// </summary>
    static bool IsSame(Vector3 a, Vector3 b) => MathF.Abs(a.X - b.X) < Same && MathF.Abs(a.Y - b.Y) < Same && MathF.Abs(a.Z - b.Z) < Same;
}
