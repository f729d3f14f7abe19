/*
 * Records the player's places as a trail and sends the host along it, point by point. OnStart
 * rents the list, OnUpdate lengthens it and moves the index on, and OnEnd gives it back to the
 * pool.
 */
using DAraz.Pool.Collections;
using Orvex.ZGame;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Goes where the player has gone.</summary>
public sealed class ClientChasePlayer : ClientBaseAction
{
    const int UsualLength = 8;

    public float ADD_POINT_THRESHOLD = 0.5f;
    public float ARRIVE_THRESHOLD = 0.1f;

    ZList<Vector3>? followWayPoint_;
    int curIndex_;

    public override void OnStart() => (followWayPoint_, curIndex_) = (ZList<Vector3>.Rent(UsualLength), 0);

    public override TreeStatus OnUpdate()
    {
        if (Entity is not { } host || ZEntityMgr.Instance.PlayerEnt is not { } player)
            return TreeStatus.Failure;
        var (trail, place) = (followWayPoint_!, player.GetLocalAttrVirtualPos());
        // The first tick lays a point in any case, so the list is not empty when it is indexed
        // below.
        if (trail.Count == 0 || (place - trail[^1]).Length > ADD_POINT_THRESHOLD)
            trail.Add(place);
        if ((trail[Math.Min(curIndex_, trail.Count - 1)] - host.GetLocalAttrVirtualPos()).Length < ARRIVE_THRESHOLD)
            curIndex_++;
        // No point is left to go to: the host has caught up.
        if (curIndex_ >= trail.Count)
            return TreeStatus.Success;
        host.SetLocalAttrVirtualTargetPos(trail[curIndex_]);
        return TreeStatus.Running;
    }

    public override void OnEnd() => ZList<Vector3>.Return(ref followWayPoint_);
}
