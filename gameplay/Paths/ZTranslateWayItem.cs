/*
 * The path of a wind tunnel, with curved segments and a count of those who hold it. Retain and
 * Release keep the count and IsRemovable reads it; reaching zero recycles nothing here, so that is
 * left to the caller. Clone rents a copy with points of its own, which nobody holds yet.
 */
using DAraz;
using DAraz.Interface;
using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>A tunnel of wind. All who fly through it share the path.</summary>
public sealed class ZTranslateWayItem : ZPathWayItemBase, ICloneable<ZTranslateWayItem>
{
    int refCount_;

    /// <summary>Whoever drifts farther from the middle leaves the tunnel.</summary>
    public float WayRadius { get; set; } = 3;

    /// <summary>Whether one may steer.</summary>
    public bool IsControllable { get; set; }

    public bool IsRemovable => refCount_ == 0;

    /// <summary>
    /// Needs one Release in return, or IsRemovable stays false.
    /// </summary>
    public void Retain() => refCount_++;

    public void Release()
    {
        // A surplus release is only logged: with a count below 0, IsRemovable would be false
        // though nobody holds the tunnel.
        if (refCount_ > 0)
            refCount_--;
        else
            ZDebug.LogError("RefCount error, addr={0}", FullName);
    }

    public ZTranslateWayPoint? GetPathPoint(int index) => GetPoint(index) as ZTranslateWayPoint;

    public override Vector3 GetPoint(int index, int nextIndex, float t) => GetBezierPoint(index, nextIndex, t);

    public override Vector3 GetDir(int index, float t) => GetBezierDir(index, t);

    /// <inheritdoc cref="ZPathWayItem.Clone"/>
    public ZTranslateWayItem Clone()
    {
        var copy = ZObjectPool<ZTranslateWayItem>.Shared.Rent();
        (copy.FullName, copy.OriginalPos, copy.SampleFrequency, copy.WayRadius) = (FullName, OriginalPos, SampleFrequency, WayRadius);
        foreach (var point in Points)
        {
            var copied = ((ZTranslateWayPoint)point).Clone();
            copied.LengthToNextPoint = 0;
            copy.Points.Add(copied);
        }
        return copy;
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        // The pool hands the same object out again, and its next user must start with no holders.
        refCount_ = 0;
        IsControllable = false;
    }

    public override void Recycle() => ZObjectPool<ZTranslateWayItem>.Shared.Recycle(this);
}
