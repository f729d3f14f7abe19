/*
 * Joins points by straight lines and finds the place at a share of their whole length, so that
 * equal steps of time cover equal lengths of the path. A change to the points ends in Build, which
 * measures all lines anew; GetPoint only reads them. OnRent must have come first, since it
 * supplies both lists.
 */
using DAraz;
using DAraz.Pool;
using DAraz.Pool.Collections;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>A path through points, walked at an even pace from time 0 to 1.</summary>
public sealed class ZMathBezierCurve : IObjPooled
{
    ZList<Vector3>? pointList_;
    ZList<ZMathLine>? createdLineList_;
    float length_;

    public void Init(ZList<Vector3> points)
    {
        // Checked before the clearing, so that a refused list leaves the earlier path as it was.
        if (points.Count < 2)
        {
            ZDebug.LogError("实例化贝塞尔曲线至少需要2个点");
            return;
        }
        pointList_!.Clear();
        foreach (var point in points)
            pointList_.Add(point);
        Build();
    }

    public void AddPoint(Vector3 point)
    {
        pointList_!.Add(point);
        Build();
    }

    public void AddPointAt(int index, Vector3 point)
    {
        // Count itself is refused: a point at the end goes through AddPoint.
        if (index < 0 || index >= pointList_!.Count)
        {
            ZDebug.LogError("[AddPointAt] 索引超出范围");
            return;
        }
        pointList_.Insert(index, point);
        Build();
    }

    /// <summary>The last point takes the place of one that goes.</summary>
    public void RemovePoint(Vector3 point)
    {
        if (pointList_!.Count < 3)
            return;
        for (var i = 0; i < pointList_.Count; i++)
            if (pointList_[i] == point)
                pointList_.RemoveAtSwapBack(i);
        Build();
    }

    /// <inheritdoc cref="RemovePoint"/>
    public void RemovePointAt(int index)
    {
        if (pointList_!.Count <= 2)
            return;
        pointList_.RemoveAtSwapBack(index);
        Build();
    }

    public void UpdatePoint(int listIndex, Vector3 point)
    {
        if (listIndex < 0)
            ZDebug.LogError("[UpdatePoint] 坐标索引参数错误（取值必须大于0）");
        else if (listIndex >= pointList_!.Count)
            ZDebug.LogError("[UpdatePoint] 坐标索引参数错误（取值必须x小于曲线顶点的个数）");
        else
        {
            pointList_[listIndex] = point;
            Build();
        }
    }

    public Vector3 GetPoint(float time)
    {
        if (createdLineList_ is not { Count: > 0 } lines)
        {
            ZDebug.LogError("Bezier曲线为空，请检查");
            return default;
        }
        // Points at x = 0, 3 and 4 give lines of 3 and 1. Time 0.5 is 2 along, two thirds of the
        // first line; time 0.75 is 3 along, where the second begins.
        var at = Mathf.Clamp01(time) * length_;
        var found = 0;
        while (found + 1 < lines.Count && at >= lines[found + 1].StartLength)
            found++;
        var line = lines[found];
        // The loop passes over lines of no length unless they are at the end; such a one must not
        // be divided by.
        return line.Length > 0 ? line.GetPoint((at - line.StartLength) / line.Length) : line.StartPoint;
    }

    public void OnRent() => (pointList_, createdLineList_) = (ZList<Vector3>.Rent(), ZList<ZMathLine>.Rent());

    public void OnRecycle()
    {
        ZList<Vector3>.Return(ref pointList_);
        ZList<ZMathLine>.Return(ref createdLineList_);
        length_ = 0;
    }

    public void Recycle() => ZObjectPool<ZMathBezierCurve>.Shared.Recycle(this);

    void Build()
    {
        createdLineList_!.Clear();
        length_ = 0;
        for (var i = 1; i < pointList_!.Count; i++)
        {
            // The length so far goes in before this line's own is added, so StartLength is the sum
            // of the lines before it.
            createdLineList_.Add(new ZMathLine(pointList_[i - 1], pointList_[i], length_));
            length_ += createdLineList_[i - 1].Length;
        }
    }
}
