/*
 * Binds the root and the snap points of a loaded piece and registers the surfaces it offers to
 * others; the base class calls InitAdsorb on load and UnInitAdsorb on unload. HouseItemModelSystem
 * reads the binders to snap this piece and finds its surfaces through AdsorbSurfaceMgr. Both
 * methods must go over the same AdsorbSurfaces, or entries stay behind.
 */
using DAraz.Pool.Collections;
using Orvex.Utility;

namespace Orvex.ZGame.Home;

public sealed class ModelHomeComp : ModelHomeCompBase
{
    const int UsualPoints = 8;

    ZHomeItemMono? Item => Model.ModelGoComp is ModelGoComp { ZHomeItemMono: { } item } && item ? item : null;

    public override void InitAdsorb()
    {
        if (Item is not { } item || Model.ModelGoComp is not { } body)
            return;
        body.TryBindTransform("", ref rootBinder_);
        if (item.AdsorbPoints.Count > 0)
        {
            // Rented only for a piece with points, as a null list makes the snap search use the
            // root instead.
            adsorbPointsBinders_ ??= ZList<BoneTransformBinder>.Rent(UsualPoints);
            adsorbPointsBinders_.Clear();
            foreach (var name in item.AdsorbPoints.Keys)
            {
                BoneTransformBinder point = default;
                // A name that cannot be bound is left out, so the list may be shorter than
                // AdsorbPoints.
                if (body.TryBindTransform(name, ref point))
                    adsorbPointsBinders_.Add(point);
            }
        }
        foreach (var surface in item.AdsorbSurfaces)
            if (surface.Collider is { } collider)
                AdsorbSurfaceMgr.Instance.RegisterAdsorbSurface(collider.InstanceId, surface.Tag);
    }

    public override void UnInitAdsorb()
    {
        // Done before the test for Item, so that the binders are let go even when the item is
        // gone.
        rootBinder_.Unbind();
        if (adsorbPointsBinders_ != null)
            for (var i = 0; i < adsorbPointsBinders_.Count; i++)
            {
                var point = adsorbPointsBinders_[i];
                point.Unbind();
            }
        if (Item is not { } item)
            return;
        foreach (var surface in item.AdsorbSurfaces)
            if (surface.Collider is { } collider)
                AdsorbSurfaceMgr.Instance.UnregisterAdsorbSurface(collider.InstanceId);
    }

    public override void SetItemLayer(int layer, bool withPhysics)
    {
        if (Item?.Item is { } seen && seen)
            ZLayerUtils.SetLayerRecursive(seen.Transform, layer, withPhysics);
    }
}
