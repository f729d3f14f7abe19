/*
 * Maps collider instance ids to snap tags. AdsorbSurface and ModelHomeComp add and remove entries,
 * and the ray test of HouseItemModelSystem looks them up. Leaving a scene drops whatever is left.
 */
using DAraz;
using DAraz.Interface;

namespace Orvex.ZGame.Home;

/// <summary>Knows the surfaces onto which furniture snaps, by the numbers of their colliders.</summary>
public sealed class AdsorbSurfaceMgr : ZSingleton<AdsorbSurfaceMgr>, ILifecycle, ISceneLifecycle
{
    readonly Dictionary<int, EAdsorbTag> surfaceDict_ = new(64);

    public void Init() { }

    public void UnInit() { }

    public void RegisterAdsorbSurface(int colliderProxyId, EAdsorbTag surface)
    {
        // The first registration stays: if id 7 comes twice, the second tag is logged and dropped,
        // and a single unregistering then removes the entry, since nothing is counted.
        if (!surfaceDict_.TryAdd(colliderProxyId, surface))
            ZDebug.LogError("duplicate absorb surface registration, colliderProxyId: {0}", colliderProxyId);
    }

    public void UnregisterAdsorbSurface(int colliderProxyId) => surfaceDict_.Remove(colliderProxyId);

    public bool TryGetAdsorbSurfaceTag(int colliderProxyId, out EAdsorbTag surface) => surfaceDict_.TryGetValue(colliderProxyId, out surface);

    public void OnLeaveScene() => surfaceDict_.Clear();

    public void OnClientEnterScene(int sceneId) { }

    public void OnEnterScene(int sceneId) { }

    public void OnAfterEnterScene(int sceneId) { }

    public void OnEndSwitchScene() { }
}
