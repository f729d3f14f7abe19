/*
 * Keeps the length of one ray that starts at its bullet and points forward. OnEnter takes seven
 * numbers from the shape's row, Update lets the ray grow, and OnMoveComplete sweeps a sphere along
 * it and cuts it at a wall or at the first enemy that it can't go through. The length is written
 * to the host's BulletRayComponent, and the bullet's hit test asks for it with GetRayLength.
 * OnEnter must come first, as Host is null until then, and OnRecycle resets all for the next
 * bullet.
 */
using DAraz;
using DAraz.Interface;
using DAraz.Pool;
using Halvor;
using Orvex.Utility;
using ZPhysx;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A ray that grows from a bullet until it meets something, or has gone through as many enemies as it can.</summary>
public sealed class BulletRayStage : IObjPooled, IUpdate
{
    /// <summary>
    /// MostHits is the room for one sweep; Numbers is how many values OnEnter reads, from index 0
    /// to 6.
    /// </summary>
    const int MostHits = 32, Numbers = 7;

    static readonly int HIT_MASK = ZPhysics.BlockLayerMask | ZPhysics.EntityLayerMask;
    /// <summary>
    /// Shared by all rays, so its content holds until the next cast; FindEnd is done with it before
    /// it returns.
    /// </summary>
    static readonly RaycastHit[] hits_ = new RaycastHit[MostHits];

    float rayRadius_, rayMaxLength_, rayGrowAccelerated_, rayGrowMaxSpeed_, rayPenetrate_, rayLength_, raySpeed_;
    /// <summary>
    /// The ray goes through these two unhindered.
    /// </summary>
    long topSummonerId_, summonerId_;

    public ZEntity Host { get; private set; } = null!;

    public float GetRayLength() => rayLength_;

    public void OnEnter(ZEntity host, long shapeId)
    {
        (Host, topSummonerId_, summonerId_) = (host, host.TopSummonUuid, host.GetAttr<long>(EAttrType.AttrSummonerId));
        // In a stage fresh from the pool the numbers are still 0 then, and a greatest length of 0
        // keeps the ray at 0.
        if (!BulletShapeTableBase.Rows.TryGetValue(shapeId, out var row) || row.ShapeData.Length < Numbers)
        {
            ZDebug.LogError("Ray bullet shape config error, shapeID id:{0} stageId:{1}", shapeId, host.GetBulletAttr().Stage);
            return;
        }
        var data = row.ShapeData;
        (rayRadius_, rayLength_, rayMaxLength_, raySpeed_) = (data[0], data[1], data[2], data[3]);
        (rayGrowAccelerated_, rayGrowMaxSpeed_, rayPenetrate_) = (data[4], data[5], data[6]);
    }

    public void Update(float deltaTime)
    {
        // The length grows by the speed from before this step; the speed changes afterwards. From
        // length 2 with speed 10 and acceleration 5, a step of 0.1 leads to length 3 and speed
        // 10.5.
        rayLength_ = Math.Clamp(rayLength_ + raySpeed_ * deltaTime, 0, rayMaxLength_);
        if (Host.PureComponents.Get<BulletRayComponent>().Length != rayLength_)
            using (var writer = AttrComponentUtil.GetWriter<BulletRayComponent>(Host))
                writer.Value.Length = rayLength_;
        raySpeed_ += rayGrowAccelerated_ * deltaTime;
        // Limits the speed but keeps its sign: with a limit of 8, -12 becomes -8, and the ray goes
        // on shrinking.
        raySpeed_ = MathF.CopySign(MathF.Min(MathF.Abs(raySpeed_), MathF.Abs(rayGrowMaxSpeed_)), raySpeed_);
    }

    /// <summary>Cuts the ray where it ends.</summary>
    public void OnMoveComplete()
    {
        var (origin, direction) = (Host.GetLocalAttrVirtualPos(), Host.GetLocalAttrVirtualRot() * Vector3.Forward);
        // The old hit is wiped first, so that it does not stay on a ray that now meets nothing.
        using var writer = AttrComponentUtil.GetWriter<BulletRayComponent>(Host);
        ref var ray = ref writer.Value;
        (ray.IsHit, ray.HitRotation) = (false, Quaternion.Identity);
        // The sweep covers the greatest length, so it may find what the ray has not reached yet: a
        // hit at 8 does not matter to a ray of 5.
        if (FindEnd(origin, direction) is not { } hit || rayLength_ <= hit.Distance)
            return;
        // A sphere may touch beside the axis, so the hit point is projected on it: 6 ahead and 1
        // aside gives 6. As rayLength_ itself is cut, the ray grows on from there in the next
        // Update.
        rayLength_ = MathF.Abs(Vector3.Dot(hit.Point - origin, direction));
        (ray.IsHit, ray.HitRotation, ray.Length) = (true, ZMathExtension.LookRotation(hit.Normal), rayLength_);
    }

    public void OnRent() { }

    public void OnRecycle()
    {
        (Host, topSummonerId_, summonerId_) = (null!, 0, 0);
        (rayRadius_, rayMaxLength_, rayGrowAccelerated_, rayGrowMaxSpeed_, rayPenetrate_, rayLength_, raySpeed_) = (0, 0, 0, 0, 0, 0, 0);
    }

    public void Recycle() => ZObjectPool<BulletRayStage>.Shared.Recycle(this);

    RaycastHit? FindEnd(Vector3 origin, Vector3 direction)
    {
        var count = ZPhysics.SphereCastAll(origin, direction, HIT_MASK, rayMaxLength_, rayRadius_, hits_);
        // A copy, so that each sweep starts with the full number.
        var penetration = rayPenetrate_;
        for (var i = 0; i < count; i++)
            switch (checkCollisionResult(hits_[i], out var hit))
            {
                case Obstacle.Wall:
                // Only enemies count down. With 2 the third enemy ends the ray, with 0 the first
                // one does.
                case Obstacle.Enemy when --penetration < 0:
                    return hit;
            }
        return null;
    }

    /// <param name="hit">may lie elsewhere for areas that the ray would leave</param>
    Obstacle checkCollisionResult(RaycastHit found, out RaycastHit hit)
    {
        hit = found;
        // What belongs to no known entity stops the ray.
        if (PhysxExt.GetCollider(found) is not { } collider || !ZColliderMgr.Instance.TryGetUuidByCollider(collider, out var uuid))
            return Obstacle.Wall;
        // Tested before the entity is looked up, so a summoner who is gone causes no error.
        if (uuid == topSummonerId_ || uuid == summonerId_)
            return Obstacle.None;
        if (ZEntityMgr.Instance.GetEntity(uuid) is not { } entity)
        {
            ZDebug.LogError("Can not find entity, uuid:{0}", uuid);
            return Obstacle.None;
        }
        // The dead, and those who are being revived, neither stop the ray nor use up its
        // penetration.
        if (entity.StateMachine.CurrentState is EActorState.ActorStateDead or EActorState.ActorStateResurrection)
            return Obstacle.None;
        // A field that blocks from outside is a wall where it was found. From inside, the wall is
        // where the ray would leave it, and hit is replaced by that point; if none is found within
        // the greatest length, the ray goes on. A field that does not block is judged by its camp
        // below.
        if (entity is ZFieldEnt field && ZHitMgr.Instance.CheckFieldBlockEntity(field, Host, out var isInside))
            return !isInside || ZPhysics.TryGetSphereSurfaceHitInfo(field, Host.GetLocalAttrVirtualPos(), Host.GetLocalAttrVirtualRot(), rayMaxLength_, out hit) ? Obstacle.Wall : Obstacle.None;
        return ZCampMgr.Instance.IsHostile(Host, entity) ? Obstacle.Enemy : Obstacle.None;
    }

    enum Obstacle
    {
        None,
        Enemy,
        Wall,
    }
}
