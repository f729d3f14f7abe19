using Orvex.Util;
using Zproto;

namespace Orvex.ZGame;

partial class MoveComp
{
    /// <summary>Ground may still arrive, or go, below somebody who stands.</summary>
    const double ProbeInterval = 1;

    Vector3 lastVirtualPos_;
    Vector3 lastStickPos_;
    double lastProbeTime_;
    bool isStickOnGround_;

    /// <summary>Puts both the logical pose and what is drawn on the ground where the entity is.</summary>
    public void StickOnGround(bool isCheckWater)
    {
        SimpleMove(Host.GetLocalAttrVirtualPos(), true, isCheckWater, 0);
        SimpleMoveGo(true);
    }

    /// <summary>Finds the ground below what is drawn. While the entity stands still, the last answer holds.</summary>
    /// <returns>false if there is none; the place is then the one asked for</returns>
    bool tryGetGroundPos(in Vector3 movePos, out Vector3 groundPos)
    {
        var position = Host.GetLocalAttrVirtualPos();
        var now = ZTimeUtils.FrameTime;
        if (isStickOnGround_ && now - lastProbeTime_ < ProbeInterval && IsZero(position - lastVirtualPos_) && IsZero(Level(movePos - lastStickPos_)))
        {
            groundPos = lastStickPos_;
            return true;
        }
        (lastVirtualPos_, lastProbeTime_) = (position, now);
        isStickOnGround_ = ProbeGround(movePos, false, 0, out groundPos);
        if (isStickOnGround_)
            lastStickPos_ = groundPos;
        return isStickOnGround_;
    }

    /// <summary>Whether what is drawn stands on the ground without being asked to.</summary>
    bool checkGoNeedStickGround() => StageMgr.Instance.IsResLoaded && !Host.IsStatic && Host switch
    {
        CharEnt { IsRobot: true } or MonsterEnt { IsFlying: false } or PetEnt { IsFlying: false, FollowType: EPetFollowType.ENormalFollow } => true,
        _ => Host.EntType is EEntityType.EntDummy or EEntityType.EntCollection or EEntityType.EntDrop or EEntityType.EntNpc or EEntityType.EntTrap,
    };

    bool ProbeGround(in Vector3 position, bool checkSlope, float extDistance, out Vector3 ground) =>
        ZPhysics.TryGetGroundStickPointBySphere(position, Host.Model?.GetAttrGoRadius() ?? 0, out ground, checkSlope, false, extDistance,
            Host.EntType != EEntityType.EntSceneObject);

    void EndGround()
    {
        lastVirtualPos_ = lastStickPos_ = Vector3.Zero;
        isStickOnGround_ = false;
    }
}
