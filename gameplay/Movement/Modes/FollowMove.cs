/*
 * Holds the host at AttrOffset from the entity it follows, in the axes of that entity. OnMove
 * turns the target's velocity and the host's deviation into those axes, lets calculateFollowOffset
 * say which deviation comes next, and turns the sum back into the world. OnMoveGO then draws the
 * host there and may turn it to where it goes. The last position of the target and the numbers of
 * the table row live on between frames, so OnRecycle clears them.
 */
using DAraz.Pool;
using Halvor;
using Halvor.Table;
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Keeps a place beside another entity, seen as that one stands. While that one moves, those who follow fall behind and spread as the follow table says.</summary>
public sealed class FollowMove : MoveModeBase
{
    const float FOLLOW_CORRECT_SQRT_DISTANCE = 900, FOLLOW_ROTATE_ANGLE_THRESHOLD = 1;
    /// <summary>
    /// TurnsBack is a rate per second; TurnsAhead is a share per sixtieth of a second, as
    /// FrameShare.Of takes it.
    /// </summary>
    const float TurnsBack = 5, TurnsAhead = 0.382f;

    /// <summary>Metres a second from which on it looks where it goes.</summary>
    const float TurningSpeed = 3;

    /// <summary>Metres. What is left grows less than coordinates can tell before it is nothing.</summary>
    const float Arrived = 0.002f;

    int followConfigId_;
    /// <summary>
    /// All zero without a row: the wanted deviation and the times are then zero, and the host is
    /// set right on its place.
    /// </summary>
    Vector3 paraOffset_, paraScaDouble_, paraScaBase_, paraPreDis_, paraPreDouble_, paraSPreBase_, paraTimeTo_, paraTimeBack_;

    /// <summary>Of the one who is followed, in the last frame; null before the first.</summary>
    Vector3? targetLastPos_;

    public override void OnMove(float deltaTime)
    {
        var ctx = ModuleComp.MoveContext!;
        initFollowConfig(ctx.followConfigId);
        if (ZEntityMgr.Instance.GetEntity(ctx.followTargetUuid) is not { } target)
            return;
        var (position, rotation) = (target.GetLocalAttrVirtualPos(), target.GetLocalAttrVirtualRot());
        var back = Quaternion.Inverse(rotation);
        // Zero in the first frame, when there is no earlier position, and when deltaTime is zero,
        // which could not be divided by.
        var velocity = targetLastPos_ is { } last && deltaTime > 0 ? back * ((position - last) / deltaTime) : default;
        targetLastPos_ = position;
        var place = Host.GetAttr<Vector3>(EAttrType.AttrOffset);
        var deviation = back * (Host.GetLocalAttrVirtualPos() - position) - place;
        // 900 is the square of 30: a host that far off or further is put right on its place
        // instead of closing the gap bit by bit.
        if (deviation.SquaredLength < FOLLOW_CORRECT_SQRT_DISTANCE)
            place += calculateFollowOffset(deviation, velocity, deltaTime);
        MoveComp.SimpleMove(position + rotation * place, false, false, 0);
        var facing = rotation * (IsServerBullet ? Quaternion.Euler(Host.GetAttr<Vector3>(EAttrType.AttrRotate)) : Quaternion.Identity);
        // Fades out the rotation relative to the facing: a frame of 0.02 seconds takes away a
        // tenth, and one of 0.2 seconds or more all of it.
        MoveComp.SimpleRot(facing * Quaternion.Lerp(Quaternion.Inverse(facing) * Host.GetLocalAttrVirtualRot(), Quaternion.Identity, Math.Clamp(TurnsBack * deltaTime, 0, 1)));
    }

    public override void OnMoveGO(float deltaTime)
    {
        // Read before the move, so that the difference below is the way drawn in this frame.
        var before = Host.GetAttrGoPosition();
        MoveComp.SimpleMoveGo(true);
        if (!ModuleComp.MoveGOContext!.rotateToMoveForward || IsServerBullet)
        {
            MoveComp.SimpleRotGo(0);
            return;
        }
        var way = Host.GetAttrGoPosition() - before;
        // In a frame of 0.02 seconds the way must be longer than 0.06 metres; below that the
        // logical rotation is drawn.
        if (way.Length <= TurningSpeed * deltaTime)
        {
            MoveComp.SimpleRotGo(Host.GetLocalAttrVirtualRot(), 0);
            return;
        }
        var drawn = Host.GetAttrGoRotation();
        // Keeps only the turn about the vertical, so the body does not tilt on a way up or down.
        var ahead = Quaternion.Euler(0, ZMathExtension.LookRotation(way, drawn).EulerAngles.Y, 0);
        MoveComp.SimpleRotGo(Quaternion.Angle(drawn, ahead) > FOLLOW_ROTATE_ANGLE_THRESHOLD ? Quaternion.Lerp(drawn, ahead, FrameShare.Of(TurnsAhead, deltaTime)) : ahead, 0);
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        targetLastPos_ = null;
        initFollowConfig(0);
    }

    public override void Recycle() => ZObjectPool<FollowMove>.Shared.Recycle(this);

    bool IsServerBullet => Host.EntType == EEntityType.EntBullet;

    void initFollowConfig(int followConfigId)
    {
        // The row is parsed only when the id changes. An unknown id is remembered too, and is not
        // looked up again in the next frame.
        if (followConfigId == followConfigId_)
            return;
        followConfigId_ = followConfigId;
        paraOffset_ = paraScaDouble_ = paraScaBase_ = paraPreDis_ = paraPreDouble_ = paraSPreBase_ = paraTimeTo_ = paraTimeBack_ = default;
        if (followConfigId == 0 || !FollowTableBase.Rows.TryGetValue(followConfigId, out var row))
            return;
        (paraOffset_, paraScaDouble_, paraScaBase_) = (parseFollowConfig(row.ParaOffset), parseFollowConfig(row.ParaScaDouble), parseFollowConfig(row.ParaScaBase));
        (paraPreDis_, paraPreDouble_, paraSPreBase_) = (parseFollowConfig(row.ParaPreDis), parseFollowConfig(row.ParaPreDouble), parseFollowConfig(row.ParaSPreBase));
        (paraTimeTo_, paraTimeBack_) = (parseFollowConfig(row.ParaTimeTo), parseFollowConfig(row.ParaTimeBack));
    }

    static Vector3 parseFollowConfig(NumberArray array) => array.Length >= 3 ? new(array[0], array[1], array[2]) : default;

    /// <returns>how far from its place the host is next</returns>
    Vector3 calculateFollowOffset(Vector3 current, Vector3 velocity, float deltaTime)
    {
        // Only a bullet has a place in a group. Index 0 counts as 1 of 1, while index 2 in a group
        // of 5 counts as 3 of 5.
        var ownIndex = IsServerBullet ? (int)Host.GetAttr<uint>(EAttrType.AttrSummonIndex) : 0;
        var (index, count) = (ownIndex + 1, ownIndex == 0 ? 1 : (int)Host.GetAttr<uint>(EAttrType.AttrSummonGroupCount));
        // Both directions on the ground go by the first numbers.
        return new(OnGround(current.X, velocity.X), Near(current.Y, Height(), paraTimeTo_.Y, paraTimeBack_.Y, deltaTime), OnGround(current.Z, velocity.Z));

        // For 2 of 4 with paraOffset 1, paraScaBase 2, paraScaDouble 0.1 and speed 9, the wanted
        // deviation is -(0.5 * 4 * 3 * 0.1) = -0.6.
        float OnGround(float now, float speed) =>
            Near(now, followDispersed(index, count, paraOffset_.X, paraScaDouble_.X, paraScaBase_.X, speed), paraTimeTo_.X, paraTimeBack_.X, deltaTime);
        // Rising has a limit: for index 1 with paraPreDis 0.5, paraPreDouble 1, paraPreBase 1 and
        // speed 3, the lag of 0.75 is cut to 0.5.
        float Height() => velocity.Y > 0 ? followCompress(index, paraPreDis_.Y, paraPreDouble_.Y, paraSPreBase_.Y, velocity.Y)
            : followDispersed(index, count, paraOffset_.Y, paraScaDouble_.Y, paraScaBase_.Y, velocity.Y);
    }

    /// <summary>The further back in the group and the faster, the wider.</summary>
    static float followDispersed(int index, int count, float paraOffset, float paraScaDouble, float paraScaBase, float velocity) => count <= 0 || paraScaBase == 0 ? 0
        : Against(velocity) * MathF.Pow((float)index / count, paraOffset) * count * MathF.Pow(MathF.Abs(velocity), 1 / paraScaBase) * paraScaDouble;

    /// <summary>Lags behind, but never further than so much.</summary>
    static float followCompress(int index, float paraPreDis, float paraPreDouble, float paraPreBase, float velocity) =>
        Against(velocity) * MathF.Min(index * paraPreDis, index * paraPreDouble * (1 - 1 / (paraPreBase * velocity + 1)));

    static int Against(float velocity) => velocity > 0 ? -1 : 1;

    /// <summary>
    /// Closes deltaTime / time of the gap: from 1 towards 0 with a time of 0.5, a frame of 0.1
    /// leads to 0.8. A time no longer than the frame, zero included, reaches the goal at once,
    /// which also avoids dividing by zero.
    /// </summary>
    static float Near(float current, float wanted, float timeTo, float timeBack, float deltaTime)
    {
        var time = current < wanted ? timeTo : timeBack;
        return time <= deltaTime || MathF.Abs(wanted - current) < Arrived ? wanted : current + (wanted - current) * deltaTime / time;
    }
}
