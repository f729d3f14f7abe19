/*
 * Sets the position of what is drawn, apart from the logical one, which is read here but not
 * changed. SimpleMoveGo jumps to a place; MoveGo takes a step and reports what it met, and the
 * curve and speed variants only work out an offset for it. MoveGo first chooses the next place,
 * then lets either the ground or FeelHeight settle the height, and writes the position last.
 */
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

// What is drawn follows the logical pose, and is put on ground or water of its own.
partial class MoveComp
{
    /// <summary>Of the way that a step leaves, this share is closed besides.</summary>
    const float Catching = 0.382f;

    /// <summary>How far ahead of a step floors and ceilings are felt.</summary>
    const float LookAhead = 4;

    public void SimpleMoveGo(bool isStickGround) => SimpleMoveGo(Host.GetLocalAttrVirtualPos(), isStickGround);

    /// <summary>Places what is drawn at once.</summary>
    public void SimpleMoveGo(Vector3 toPos, bool isStickGround)
    {
        if (!IsSound(toPos, nameof(SimpleMoveGo)))
            return;
        if (isStickGround && CanStandOnGround())
        {
            ProbeGround(toPos, true, 0, out toPos);
            Host.SetAttrGroundPosition(toPos);
        }
        else if (checkGoNeedStickGround())
        {
            // The ground is only noted here; what is drawn still goes to toPos.
            ProbeGround(toPos, true, 0, out var ground);
            Host.SetAttrGroundPosition(ground);
        }
        Host.SetAttrGoPosition(toPos);
    }

    /// <summary>A step towards the logical place.</summary>
    public EMoveResult MoveGo(Vector3 offset, EMoveOption moveOption)
    {
        Vector3 target = Host.GetLocalAttrVirtualPos(), position = Host.GetAttrGoPosition();
        if (!IsSound(offset, nameof(MoveGo)) || !IsSound(target, nameof(MoveGo)))
            return 0;
        if ((moveOption & EMoveOption.EIsConfine) != 0)
            offset = new(0, offset.Y, 0);
        var isOnGround = (moveOption & EMoveOption.EStickGround) != 0
            && (Host is CharEnt { IsRobot: true } || Host.EntType is not (EEntityType.EntChar or EEntityType.EntVehicle));
        var way = target - position;
        // Unless EGOIgnoreVPos is set, only the length of offset counts: the direction is that of
        // the way to the logical position, and a step at least as long as the way ends exactly
        // there.
        var next = target;
        if ((moveOption & EMoveOption.EGOIgnoreVPos) != 0)
            next = position + offset;
        else if (!isOnGround && offset == Vector3.Zero && way == Vector3.Zero)
            return 0;
        else if (offset.SquaredLength < way.SquaredLength)
        {
            // With 10 to go and a step of 2, 8 are left; if the share comes to 0.25, it closes 2
            // more and the step ends at 4.
            next = position + way.Normalized * offset.Length;
            next += (target - next) * FrameShare.Of(Catching, Time.DeltaTime);
        }
        var result = default(EMoveResult);
        if (isOnGround || checkGoNeedStickGround())
        {
            if (tryGetGroundPos(next, out var ground) && (isOnGround || next.Y <= ground.Y))
                result = EMoveResult.EOnGround;
            Host.SetAttrGroundPosition(ground);
            if (isOnGround)
                next = ground;
        }
        if (!isOnGround)
            result |= FeelHeight(ref next, position, offset.Y, way.Y, moveOption);
        Host.SetAttrGoPosition(next);
        return result;
    }

    public void MoveGo(Vector3 toPos, float moveDelta, EMoveOption moveOption) =>
        MoveGo((toPos - Host.GetAttrGoPosition()).Normalized * moveDelta, moveOption);

    /// <param name="offsetRot">turns the curve against the logical rotation</param>
    public void MoveGoByCurve(ZCurvePos curvePos, Vector3 ratio, float startTime, float deltaTime, Quaternion offsetRot, EMoveOption moveOption, bool isScaleWithBody)
    {
        // Scaled along the curve's own axes, then turned by offsetRot first and by the logical
        // rotation after it.
        var way = Vector3.Scale(curvePos.EvaluateDelta(startTime, deltaTime), ratio);
        MoveGo(Host.GetLocalAttrVirtualRot() * offsetRot * (isScaleWithBody ? way * BodyScale : way), moveOption);
    }

    /// <param name="speed">as seen along the rotation</param>
    public void MoveGoBySpeed(float deltaTime, Quaternion rot, EMoveOption moveOption, Vector3 speed) => MoveGo(rot * speed * deltaTime, moveOption);

    bool CanStandOnGround() => StageMgr.Instance.IsResLoaded && !Host.IsPlayer && Host.IsStickGround && Host.EntType != EEntityType.EntDummy
        && Host is not MonsterEnt { IsFlying: true } && (Host.EntType != EEntityType.EntChar || Host.GetInteractSitStage() == 0);

    EMoveResult FeelHeight(ref Vector3 next, in Vector3 position, float rise, float wayUp, EMoveOption moveOption)
    {
        // Without a vertical check, or on a level step, only water can change the place; it is
        // sought at the logical position, and the point found replaces next as a whole.
        if ((moveOption & EMoveOption.ECheckVerHit) == 0 || Mathf.Approximately(rise, 0))
        {
            if (Host.EntType != EEntityType.EntChar && (moveOption & EMoveOption.ECheckWater) != 0 && !Host.IsPlayer
                && ZEntityHelper.TryGetWaterPoint(Host, Host.GetLocalAttrVirtualPos(), out var water, 0, true))
                next = AfloatAt(water);
            return 0;
        }
        // The larger of step and remaining way sets the reach: a rise of 0.2 with 0.5 to go feels
        // 2 upwards.
        var reach = (rise > 0 ? MathF.Max(rise, wayUp) : MathF.Min(rise, wayUp)) * LookAhead;
        if (!Sweep(new(next.X, position.Y, next.Z), new(0, reach, 0), rise < 0, out var hit))
            return 0;
        if (rise > 0)
        {
            if (hit.Point.Y > position.Y + rise)
                return 0;
            // The head stops at the ceiling: 5 less a height of 2 puts the feet at 3.
            next.Y = hit.Point.Y - Host.Model!.GetAttrGoHeight();
            return EMoveResult.EVerHitHappened;
        }
        // The rise is negative here. Falling 0.2 from 10 to 9.8, a floor at 9.5 is less than 0.8
        // below and only counts as near; one at 9.9 lies above the end of the fall, so the feet
        // are set on it.
        var result = next.Y - hit.Point.Y < -LookAhead * rise ? EMoveResult.ENearGround : 0;
        if (hit.Point.Y < position.Y + rise)
            return result;
        next.Y = hit.Point.Y;
        return result | EMoveResult.EOnGround | EMoveResult.EVerHitHappened;
    }
}
