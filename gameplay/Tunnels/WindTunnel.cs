/*
 * Holds one tunnel's path together with the rings along it. Retain and Release pass loans on to
 * the path, and build or drop the rings when it is otherwise unused. ShowRings moves a window of
 * rings forward with the flyer, and firstShown_ marks where that window begins.
 */
using DAraz.Pool;
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

/// <summary>A tunnel that somebody has flown through, with its rings while anybody does.</summary>
sealed class WindTunnel(ZTranslateWayItem way)
{
    /// <summary>A ring that lies so many metres behind is gone.</summary>
    const float EFFECT_RING_DEL_DELAY_DISTANCE = 10;

    const int EFFECT_RING_MAX_COUNT = 5;

    /// <summary>In the order in which one passes them; null while nobody flies.</summary>
    ZList<WindTunnelRingEffectInfo>? rings_;

    /// <summary>
    /// Index in rings_ of the first ring not yet left behind. It only grows until HideRings or
    /// DropRings sets it back.
    /// </summary>
    int firstShown_;

    public ZTranslateWayItem Way => way;

    public void Retain()
    {
        // Asked before the path is retained, and in Release after it is released, so later
        // borrowers do not add the rings again.
        if (way.IsRemovable)
            initRingEffectInfo();
        way.Retain();
    }

    public void Release()
    {
        way.Release();
        if (way.IsRemovable)
            DropRings();
    }

    /// <summary>Shows the rings ahead of a place, and those just behind it.</summary>
    public void ShowRings(int index, float t, string effect)
    {
        if (rings_ == null)
            return;
        for (; firstShown_ < rings_.Count && LengthFrom(rings_[firstShown_]) > EFFECT_RING_DEL_DELAY_DISTANCE; firstShown_++)
            rings_[firstShown_].Hide();
        // Repeating this each frame is harmless, as a ring already shown ignores Show. With
        // firstShown_ at 3, rings 3 to 7 are shown, or fewer near the end.
        for (var i = firstShown_; i < Math.Min(firstShown_ + EFFECT_RING_MAX_COUNT, rings_.Count); i++)
            rings_[i].Show(effect);

        float LengthFrom(WindTunnelRingEffectInfo ring) => way.GetLength(ring.PointIndex, ring.PointT, index, t);
    }

    public void HideRings()
    {
        firstShown_ = 0;
        if (rings_ == null)
            return;
        foreach (var ring in rings_)
            ring.Hide();
    }

    public bool HasRingBetween((int Index, float T) last, (int Index, float T) current)
    {
        if (rings_ == null)
            return false;
        // Places compare by index, then by t, and both ends count: from (2, 0.8) to (3, 0.1), a
        // ring at (3, 0) is found and one at (2, 0.5) is not.
        foreach (var ring in rings_)
            if ((ring.PointIndex, ring.PointT).CompareTo(last) >= 0 && (ring.PointIndex, ring.PointT).CompareTo(current) <= 0)
                return true;
        return false;
    }

    public void DropRings()
    {
        firstShown_ = 0;
        ZList<WindTunnelRingEffectInfo>.Return(ref rings_);
    }

    void initRingEffectInfo()
    {
        for (var i = 0; i < way.Points.Count; i++)
        {
            var point = way.GetPathPoint(i)!;
            // Rings stop at the next point even if more are asked for: 5 rings at interval 4 over
            // a length of 10 give t of 0, 0.4 and 0.8. A length of 0 gives none, so nothing is
            // divided by it.
            for (var ring = 0; ring < point.WindRingCount && ring * point.WindRingInterval < point.LengthToNextPoint; ring++)
            {
                var t = ring * point.WindRingInterval / point.LengthToNextPoint;
                var info = ZObjectPool<WindTunnelRingEffectInfo>.Shared.Rent();
                info.Place(i, t, way.GetWorldPos(way.GetPoint(i, i + 1, t)), Quaternion.FromToRotation(Vector3.Up, way.GetDir(i, t)));
                (rings_ ??= ZList<WindTunnelRingEffectInfo>.Rent(recyclePooledObj: true)).Add(info);
            }
        }
    }
}
