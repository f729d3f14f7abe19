/*
 * Steers the player to a place, after another entity or around at random, by turning an order held
 * in the host's attributes into speed, direction and facing. Init clears the state and takes the
 * order only on entry from the default state; Update then moves until arrival, turns to the wanted
 * direction, and either asks the next-target function to go on or finishes. The two end flags
 * steer this: while both are set, Update does nothing. UnInit clears the order attributes, so an
 * old order is not taken up again at the next entry.
 */
using DAraz.Interface;
using Orvex.Utility;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Moves the player without the player: to a place, after somebody, or around at random.</summary>
public sealed class CtrlAutoMoveComp : ZPlayerCtrlComponent, IUpdate
{
    const float AUTO_MOVE_DIS_THRESHOLD = 0.1f, AUTO_MOVE_HEIGHT_THRESHOLD = 0.3f;

    /// <summary>Degrees.</summary>
    const float Facing = 2, RandomTurnHome = 45, RandomTurn = 180;

    EMoveType moveType_;
    EAutoMoveType autoMoveType_;
    long targetUuid_;
    Vector3 targetPos_;
    Vector3 targetDir_;
    Vector3 originPos_;
    /// <summary>
    /// Where the previous arrival test took place; HasArrived tests the whole stretch from here to
    /// the current position.
    /// </summary>
    Vector3 lastPos_;
    bool isEndMove_;
    /// <summary>
    /// True from the start when no final direction is asked for, so that arrival alone ends the
    /// move.
    /// </summary>
    bool isEndRot_;
    /// <summary>
    /// Init clears both thresholds, so custom ones have to be set after it.
    /// </summary>
    float customHorizontalThreshold_;
    float customVerticalThreshold_;
    float randomRange_;
    /// <summary>
    /// Time until Wander draws a new direction; it starts at 0, so the first call draws one.
    /// </summary>
    float randomMoveLeft_;
    Quaternion randomMoveRot_;
    Func<bool>? nextMoveCheckFunc_;

    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        targetUuid_ = 0;
        moveType_ = EMoveType.MoveWalk;
        autoMoveType_ = EAutoMoveType.ENone;
        targetPos_ = targetDir_ = originPos_ = Vector3.Zero;
        randomMoveRot_ = Quaternion.Identity;
        randomRange_ = randomMoveLeft_ = customHorizontalThreshold_ = customVerticalThreshold_ = 0;
        isEndMove_ = false;
        isEndRot_ = true;
        Host.SetAttr(EAttrLocalType.EAutoMoveEnd, false);
        // From any other state the type stays ENone, and the first Update reports the end at once.
        if (fromState == EActorState.ActorStateDefault)
            TakeOrder();
    }

    public void SetTargetPos(Vector3 targetPos, Vector3 targetDir, EMoveType moveType)
    {
        (targetPos_, targetDir_, moveType_) = (targetPos, targetDir, moveType);
        originPos_ = Host.GetLocalAttrVirtualPos();
    }

    /// <summary>How near is there; 0 for the usual distance.</summary>
    public void SetCustomThreshold(float horizontal, float vertical) => (customHorizontalThreshold_, customVerticalThreshold_) = (horizontal, vertical);

    /// <param name="func">called at each arrival: sets the next target and returns true, or returns false at the end</param>
    public void SetNextMoveCheckFunc(Func<bool>? func) => nextMoveCheckFunc_ = func;

    public void Update(float deltaTime)
    {
        if (isEndMove_ && isEndRot_)
            return;
        var position = Host.GetLocalAttrVirtualPos();
        if (autoMoveType_ == EAutoMoveType.ENone)
        {
            isEndMove_ = isEndRot_ = true;
            Host.SetAttr(EAttrLocalType.EAutoMoveEnd, true);
            return;
        }
        var direction = autoMoveType_ == EAutoMoveType.ERandomInRange ? Wander(deltaTime) : Towards(position);
        var facing = ZMathExtension.LookRotation(direction, Host.GetLocalAttrVirtualRot());
        // HasArrived also records the position, so it runs only while the move lasts and only for
        // types from EMoveToTargetPos upward; following and wandering do not end by arrival.
        var isArriving = autoMoveType_ >= EAutoMoveType.EMoveToTargetPos && !isEndMove_ && HasArrived(position);
        isEndMove_ |= isArriving;
        // The place is reached but the direction is not: the body turns on the spot, level, until
        // it is less than 2 degrees off.
        if (isEndMove_ && !isEndRot_)
        {
            var wanted = new Vector3(targetDir_.X, 0, targetDir_.Z);
            facing = ZMathExtension.LookRotation(wanted);
            isEndRot_ = ZMathExtension.V3Angle(Host.GetAttrGoRotation() * Vector3.Forward, wanted, true) < Facing;
        }
        if (isEndMove_ && isEndRot_)
        {
            if (nextMoveCheckFunc_?.Invoke() != true)
            {
                Finish();
                return;
            }
            // The function has set a new target, so the flags start over and the direction
            // computed above for the old target is replaced.
            isEndMove_ = isArriving = false;
            isEndRot_ = targetDir_ == Vector3.Zero;
            direction = Towards(position);
            facing = ZMathExtension.LookRotation(direction);
        }
        var speed = isEndMove_ ? 0 : SpeedOf(moveType_);
        var rest = new Vector3(targetPos_.X - position.X, 0, targetPos_.Z - position.Z);
        // This step is made only when a final turn remains, as otherwise the move has finished
        // above. With 0.08 left and a deltaTime of 0.02 the speed is 4, which covers just 0.08.
        if (isArriving && deltaTime > 0 && rest != Vector3.Zero)
            // The last step ends at the target.
            (direction, speed) = (rest.Normalized, rest.Length / deltaTime);
        Host.SetLocalAttrVirtualMoveType(moveType_);
        Host.SetAttrVirtualMoveVelocity(speed);
        Host.SetAttr(EAttrLocalType.EVirtualMoveStartVelocity, speed);
        Host.SetLocalAttrRotInputInfoAngle(Vector3.SignedAngle(Host.GetLocalAttrVirtualRot() * Vector3.Forward, direction, Vector3.Up));
        Host.SetLocalAttrRotInputInfoTarget(facing);
        MoveContext.SetSpeedMove(speed, direction, EMoveOption.EStickGround, true).SetSimpleRotate(facing, true);
    }

    /// <summary>
    /// Runs after an early exit too, so the end is reported even if the target was not reached.
    /// </summary>
    public override void UnInit(EActorState toState)
    {
        base.UnInit(toState);
        nextMoveCheckFunc_ = null;
        Host.SetAttr(EAttrLocalType.EAutoMoveEnd, true);
        Host.SetAttr(EAttrLocalType.EAutoMoveType, (int)EAutoMoveType.ENone);
        Host.SetAttr(EAttrLocalType.EAutoMoveTargetPos, Vector3.Zero);
        Host.SetAttr(EAttrLocalType.EAutoMoveTargetDir, Vector3.Zero);
        Host.SetAttr(EAttrLocalType.EAutoMoveCheckCollision, false);
        Host.SetLocalAttrVirtualMoveType(EMoveType.MoveIdle);
    }

    /// <summary>
    /// Reads the order from the host. Following and wandering keep the walk that Init set; the
    /// three target types bring their own move type and may ask for a final direction.
    /// </summary>
    void TakeOrder()
    {
        autoMoveType_ = (EAutoMoveType)Host.GetAttr<int>(EAttrLocalType.EAutoMoveType);
        // Starting all three here gives the first arrival test a stretch of no length and Wander
        // its centre.
        originPos_ = lastPos_ = targetPos_ = Host.GetLocalAttrVirtualPos();
        switch (autoMoveType_)
        {
            case EAutoMoveType.ECloseToTheTarget:
                targetUuid_ = Host.GetAttr<long>(EAttrLocalType.EConfusionFireUuid);
                break;
            case EAutoMoveType.ERandomInRange:
                randomRange_ = Host.GetAttr<float>(EAttrLocalType.EConfusionRandRadius);
                break;
            case EAutoMoveType.EMoveToTargetPos or EAutoMoveType.ERunToTargetPos or EAutoMoveType.EDashToTargetPos:
                var direction = Host.GetAttr<Vector3>(EAttrLocalType.EAutoMoveTargetDir);
                isEndRot_ = direction == Vector3.Zero;
                SetTargetPos(Host.GetAttr<Vector3>(EAttrLocalType.EAutoMoveTargetPos), direction, autoMoveType_ switch
                {
                    EAutoMoveType.EMoveToTargetPos => EMoveType.MoveWalk,
                    EAutoMoveType.ERunToTargetPos => EMoveType.MoveRun,
                    _ => EMoveType.MoveDash,
                });
                break;
        }
    }

    Vector3 Towards(in Vector3 position)
    {
        // An entity that moves is followed by renewing the target at each call; once it cannot be
        // found, the last known position remains the target.
        if (targetUuid_ != 0 && ZEntityMgr.Instance.GetEntity(targetUuid_) is { } target)
            targetPos_ = target.GetLocalAttrVirtualPos();
        // The height is dropped after normalizing, so a target 3 ahead and 4 up gives a direction
        // of length 0.6.
        var way = (targetPos_ - position).Normalized;
        return new(way.X, 0, way.Z);
    }

    /// <summary>Whoever steps far may step over the target.</summary>
    bool HasArrived(in Vector3 position)
    {
        var (from, way) = (lastPos_, position - lastPos_);
        lastPos_ = position;
        var horizontal = customHorizontalThreshold_ > 0 ? customHorizontalThreshold_ : AUTO_MOVE_DIS_THRESHOLD;
        var vertical = customVerticalThreshold_ > 0 ? customVerticalThreshold_ : AUTO_MOVE_HEIGHT_THRESHOLD;
        // Share of the step at which the body was nearest to the target; a step of no length would
        // divide by zero, hence the 1. Going from 0 to 0.5 past a target at 0.3 gives 0.15 / 0.25
        // = 0.6, so the nearest point is 0.3 and counts as arrival, although the body now stands
        // 0.2 beyond.
        var share = way == Vector3.Zero ? 1 : Mathf.Clamp01(Vector3.Dot(targetPos_ - from, way) / way.SquaredLength);
        var nearest = from + way * share;
        if (ZMathExtension.GetHorizontalDistance(nearest, targetPos_) < horizontal && MathF.Abs(targetPos_.Y - nearest.Y) < vertical)
            return true;
        if (!Host.GetAttr<bool>(EAttrLocalType.EAutoMoveCheckCollision)
            || !((EMoveResult)Host.GetAttr<int>(EAttrLocalType.EContextMoveResult)).HasFlag(EMoveResult.EHorHitHappened))
            return false;
        // Blocked by an obstacle, the body takes its own position as the target, which makes this
        // an arrival with no way left.
        targetPos_ = position;
        return true;
    }

    /// <summary>Changes the direction now and then, and turns back at the edge of the range.</summary>
    Vector3 Wander(float deltaTime)
    {
        var home = originPos_ - Host.GetAttrGoPosition();
        var isOutside = home.Length >= randomRange_;
        randomMoveLeft_ -= deltaTime;
        // Inside the range a direction lasts 1 to 3 seconds and may point anywhere; outside, each
        // call draws one within 45 degrees of the way home. A random 0.75 outside gives 45 * 0.5 =
        // 22.5 degrees.
        if (randomMoveLeft_ <= 0 || isOutside)
        {
            randomMoveLeft_ = 1 + 2 * System.Random.Shared.NextSingle();
            home.Y = 0;
            var most = isOutside ? RandomTurnHome : RandomTurn;
            randomMoveRot_ = ZMathExtension.LookRotation(home, Host.GetLocalAttrVirtualRot())
                * Quaternion.AngleAxis(most * (2 * System.Random.Shared.NextSingle() - 1), Vector3.Up);
        }
        return randomMoveRot_ * Vector3.Forward;
    }

    float SpeedOf(EMoveType moveType) => moveType switch
    {
        EMoveType.MoveWalk => ZMoveDataMgr.GetWalkSpeed(Host),
        EMoveType.MoveRun => ZMoveDataMgr.GetRunSpeed(Host),
        _ => ZMoveDataMgr.GetDashSpeed(Host),
    };

    /// <summary>
    /// Leaves both end flags set, so Update rests until the next Init. The event comes last, when
    /// the attributes already show the end.
    /// </summary>
    void Finish()
    {
        Host.SetAttr(EAttrLocalType.EAutoMoveEnd, true);
        moveType_ = EMoveType.MoveIdle;
        MoveContext.Reset();
        Host.SetLocalAttrVirtualMoveType(EMoveType.MoveIdle);
        SetMoveSyncFlag(EMoveSyncFlag.EParamChanged);
        ZWorld.Instance.FireWorldEvent(EEventLocalType.PlayerAutoMoveEnd);
    }
}
