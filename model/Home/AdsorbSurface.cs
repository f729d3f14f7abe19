/*
 * Registers each collider gathered by the ZModelCollideCollect beside it under Tag while the
 * component is enabled, and removes them when it is disabled. Awake must find the collector first;
 * without one nothing is registered. Tag is read on enabling, so a later change counts only from
 * the next enabling.
 */
using VeltEngine;

namespace Orvex.ZGame.Home;

/// <summary>Makes the colliders of a scene object surfaces onto which furniture snaps.</summary>
public sealed class AdsorbSurface : VeltBehaviour
{
    public EAdsorbTag Tag;

    ZModelCollideCollect? collideCollect_;

    public ZModelCollideCollect? CollideCollect => collideCollect_;

    protected override void Awake() => collideCollect_ = GetComponent<ZModelCollideCollect>();

    protected override void OnEnable()
    {
        if (collideCollect_ != null)
            foreach (var collider in collideCollect_.ColliderList)
                AdsorbSurfaceMgr.Instance.RegisterAdsorbSurface(collider.InstanceId, Tag);
    }

    protected override void OnDisable()
    {
        if (collideCollect_ != null)
            foreach (var collider in collideCollect_.ColliderList)
                AdsorbSurfaceMgr.Instance.UnregisterAdsorbSurface(collider.InstanceId);
    }
}
