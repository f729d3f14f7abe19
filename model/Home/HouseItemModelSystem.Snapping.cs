/*
 * Decides in each tick where a dragged piece stands: at the drag pose, or at a snapped pose kept
 * in its ModelDisplayComponent. updateModelDragging moves between the two states,
 * tryGetAbsorbSurface tries the snap points of the piece and keeps the one nearest to its surface,
 * and tryGetAbsorbSurfaceByPoint casts the rays for one point. A collider that is not registered
 * in AdsorbSurfaceMgr is passed over.
 */
using Orvex.Utility;
using ZPhysx;
using Orvex.ZAdare;
using ZPhysx.Velt;

namespace Orvex.ZGame.Home;

// A single piece that is dragged near a surface of its kind jumps onto it, and stays there until the drag has gone on for a while.
partial class HouseItemModelSystem
{
    /// <summary>
    /// Tried in this order along the world axes; the first direction with a fitting surface wins,
    /// even if a later one would be nearer.
    /// </summary>
    readonly Vector3[] adsorbCheckDirs_ = [Vector3.Forward, Vector3.Right, Vector3.Back, Vector3.Left, Vector3.Up, Vector3.Down];

    /// <summary>
    /// Zero means not read yet; the setting is fetched on first use and then kept.
    /// </summary>
    float AdsorbEffectiveDistance => field != 0 ? field : field = Settings.AdsorbEffectiveDistance;
    float AdsorbFailureDistance => field != 0 ? field : field = Settings.AdsorbFailureDistance;
    string? AdsorbAudioEvent => field ??= Settings.HomeFurnitureSnapAudio;

    bool isAdsorbEnable() => playerEntityService_.PlayerEntity?.GetAdsorbSurfaceType() == EAdsorbSurfaceType.Enable && entityService_.SelectedEntitySet.Count == 1;

    void updateModelDragging(ZModelHouseItem model)
    {
        ref var display = ref model.PureComponents.Get<ModelDisplayComponent>();
        if (!display.IsDragging)
        {
            if (display.IsAdsorbing)
                resetAdsorbAttr(ref display);
            return;
        }
        var (position, rotation) = (display.DragPosition, display.DragRotation);
        if (display.IsAdsorbing)
        {
            // Measured from the drag position at the moment of snapping, not from the surface:
            // with a limit of 0.5, a drag that snapped at x = 2 lets go beyond 2.5. No new search
            // is made until the next tick.
            if ((position - display.AdsorbDragPosition).Length > AdsorbFailureDistance)
                resetAdsorbAttr(ref display);
        }
        else if (isAdsorbEnable() && tryGetAbsorbSurface(model, out var snapped))
        {
            (display.IsAdsorbing, display.AdsorbDragPosition) = (true, position);
            (display.AdsorbPosition, display.AdsorbRotation) = (snapped.Position, snapped.Rotation);
            (display.AdsorbPointPosition, display.AdsorbPointRotation) = (snapped.PointPosition, snapped.PointRotation);
            // Reached only on the change into snapping, so the sound plays once per snap.
            ZAdareMgr.Instance.Play(AdsorbAudioEvent);
        }
        else
            resetAdsorbAttr(ref display);
        model.SetAttrGoPosition(display.IsAdsorbing ? display.AdsorbPosition : position);
        model.SetAttrGoRotation(display.IsAdsorbing ? display.AdsorbRotation : rotation);
    }

    /// <summary>
    /// AdsorbRotation and AdsorbDragPosition keep their old values, which updateModelDragging reads
    /// only while IsAdsorbing is set.
    /// </summary>
    static void resetAdsorbAttr(ref ModelDisplayComponent display)
    {
        (display.IsAdsorbing, display.AdsorbPosition, display.AdsorbPointPosition, display.AdsorbDir) = (false, default, default, default);
        display.AdsorbPointRotation = default;
    }

    /// <summary>Where the model would stand, and the point of it that would touch the surface.</summary>
    bool tryGetAbsorbSurface(ZModelHouseItem model, out (Vector3 Position, Quaternion Rotation, Vector3 PointPosition, Quaternion PointRotation) snapped)
    {
        snapped = default;
        if (model.ModelHomeComp is not { } home)
            return false;
        ref var display = ref model.PureComponents.Get<ModelDisplayComponent>();
        var (drag, turn, root, nearest) = (display.DragPosition, display.DragRotation, home.RootBinder.Value, float.MaxValue);
        (Vector3 Position, Vector3 Direction, Quaternion Rotation) hit = default;
        if (home.AdsorbPointsBinders is { } points)
        {
            for (var i = 0; i < points.Count; i++)
            {
                var point = points[i].Value;
                var local = ZModelHelper.WorldPosToLocal(root.pos, root.rot, root.scale, point.pos);
                // Where this point would be if the model stood at the drag pose: local (1, 0, 0),
                // drag (20, 0, 5) and no turn give (21, 0, 5).
                var there = drag + turn * local;
                if (!tryGetAbsorbSurfaceByPoint(model, display.AdsorbTag, there, out var found) || (found.Position - there).Length is var distance && distance >= nearest)
                    continue;
                (nearest, hit) = (distance, found);
                (snapped.PointPosition, snapped.PointRotation) = (local, turn * (Quaternion.Inverse(root.rot) * point.rot));
            }
            // An empty list ends here too.
            if (nearest == float.MaxValue)
                return false;
        }
        else
        {
            // Without a list the root serves as the point; PointPosition stays zero, so the
            // model's position becomes the hit itself.
            snapped.PointRotation = root.rot;
            if (!tryGetAbsorbSurfaceByPoint(model, display.AdsorbTag, drag, out hit))
                return false;
        }
        var facing = ZMathExtension.LookRotation(hit.Direction, hit.Rotation * Vector3.Up, Quaternion.Identity);
        snapped.Rotation = turn * (facing * Quaternion.Inverse(snapped.PointRotation));
        // Chosen so that the point lands on the hit: with no rotation, hit (5, 0, 0) and point (1,
        // 0, 0) give (4, 0, 0). It uses the final rotation, which must therefore be set first.
        snapped.Position = hit.Position - snapped.Rotation * snapped.PointPosition;
        return true;
    }

    internal bool tryGetAbsorbSurfaceByPoint(ZModelHouseItem model, EAdsorbTag adsorbTag, Vector3 point, out (Vector3 Position, Vector3 Direction, Quaternion Rotation) found)
    {
        found = default;
        foreach (var direction in adsorbCheckDirs_)
        {
            if (!PhysxExt.Raycast(PhysxContext.DefaultScene, point, direction, ZLayerUtils.LAYER_MASK_HOME_ADSORB, AdsorbEffectiveDistance, out var hit)
                || PhysxExt.GetCollider(hit) is not { } collider)
                continue;
            ZColliderMgr.Instance.TryGetUuidByCollider(collider, out var uuid);
            // The piece must not snap to a surface of its own.
            if (uuid == model.Uuid || !AdsorbSurfaceMgr.Instance.TryGetAdsorbSurfaceTag(PhysxExt.GetColliderProxyId(hit), out var tag))
                continue;
            if (tag == EAdsorbTag.ETag32)
            {
                if (entityService_.GetEntity(uuid, true) is not { } other)
                    continue;
                // Pieces of one type join at the collider's own position and back direction,
                // wherever the ray struck; other types fall through to the bit test.
                if (model.Host is HouseItemEnt own && configService_.GetHouseItemType(other) == configService_.GetHouseItemType(own))
                {
                    var rotation = collider.GlobalRotation;
                    found = (collider.GlobalPosition, rotation * Vector3.Back, rotation);
                    return true;
                }
            }
            // One shared bit is enough: 2 against 6 fits, 1 against 6 does not.
            if ((tag & adsorbTag) == 0)
                continue;
            found = (hit.Point, hit.Normal, collider.GlobalRotation);
            return true;
        }
        return false;
    }
}
