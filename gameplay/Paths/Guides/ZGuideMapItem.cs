/*
 * Holds a graph of key points joined by cubic Bezier curves, and derives from it a finer graph of
 * sample points. Simulate rebuilds the samples: a linear map gets one for each key point,
 * otherwise Sample walks each connection once and strings new samples between its two ends.
 * Samples refer to each other by id, so key points keep theirs and new ids start above them.
 * Samples must be rebuilt after key points change, and a clone starts without any.
 */
using DAraz.Interface;
using DAraz.Pool;
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

/// <summary>Ways that branch and meet: key points with curves between them. Its samples are the same graph with points about evenly apart.</summary>
public sealed class ZGuideMapItem : PathItem, ICloneable<ZGuideMapItem>
{
    /// <summary>
    /// Used when the map has no positive sample distance.
    /// </summary>
    const float UsualFrequency = 0.5f;
    const int Chords = 100;

    public PathType PathType { get; set; } = PathType.CubicBezier;

    public ZList<ZGuideMapSamplePoint> SimulatePoints { get; private set; } = null!;

    public ZGuideMapKeyPoint? GetKeyPointById(int id)
    {
        foreach (var point in Points)
            if (point is ZGuideMapKeyPoint key && key.Id == id)
                return key;
        return null;
    }

    public ZGuideMapSamplePoint? GetSamplePointById(int id)
    {
        foreach (var sample in SimulatePoints)
            if (sample.Id == id)
                return sample;
        return null;
    }

    /// <summary>
    /// The cubic Bezier formula, with each point's tangent toward the other as its handle. t = 0
    /// gives point, t = 1 connectedPoint, and t = 0.5 weighs the four places 1/8, 3/8, 3/8 and 1/8.
    /// </summary>
    public Vector3 GetBezierPoint(ZGuideMapKeyPoint point, ZGuideMapKeyPoint connectedPoint, float t)
    {
        var r = 1 - t;
        return point.Position * (r * r * r) + point.GetTangentById(connectedPoint.Id) * (3 * r * r * t)
            + connectedPoint.GetTangentById(point.Id) * (3 * r * t * t) + connectedPoint.Position * (t * t * t);
    }

    /// <summary>
    /// Sums straight chords between points at equal steps of t, so the result is an approximation
    /// that doesn't exceed the curve's length, rounding aside.
    /// </summary>
    public float GetBezierLenght(ZGuideMapKeyPoint point, ZGuideMapKeyPoint connectedPoint)
    {
        var (length, from) = (0f, point.Position);
        for (var i = 1; i <= Chords; i++)
        {
            var to = GetBezierPoint(point, connectedPoint, i / (float)Chords);
            length += (to - from).Length;
            from = to;
        }
        return length;
    }

    /// <summary>Makes the samples anew. Those at key points keep their ids; connections have to be known at both ends.</summary>
    public void Simulate()
    {
        SimulatePoints.Clear();
        if (PathType == PathType.Linear)
        {
            foreach (var point in Points)
                Add((ZGuideMapKeyPoint)point);
            return;
        }
        // Written this way the test also catches NaN. The usual value is stored in the property,
        // not just used here.
        if (!(SampleFrequency > 0))
            SampleFrequency = UsualFrequency;
        var keys = new Dictionary<int, ZGuideMapKeyPoint>();
        // Two key points with the same id make Add throw.
        foreach (var point in Points)
            keys.Add(((ZGuideMapKeyPoint)point).Id, (ZGuideMapKeyPoint)point);
        // New ids count up from the largest key id: with keys 3 and 7 the first is 8. With no keys
        // or just negative ones it is 1.
        var lastId = Math.Max(keys.Keys.DefaultIfEmpty().Max(), 0);
        var done = new HashSet<int>();
        foreach (var key in keys.Values)
        {
            // Both ends list the connection, but it is sampled from the end that comes first. An
            // id without a key point throws at the lookup.
            foreach (var id in key.ConnectedIdList)
                if (!done.Contains(id))
                    Sample(key, keys[id], ref lastId);
            done.Add(key.Id);
        }
    }

    /// <summary>
    /// Ids are kept, so the connections hold within the copy. Tangents are copied in the same order
    /// as the ids they belong to.
    /// </summary>
    public ZGuideMapItem Clone()
    {
        var copy = ZObjectPool<ZGuideMapItem>.Shared.Rent();
        (copy.FullName, copy.PathType, copy.OriginalPos, copy.SampleFrequency) = (FullName, PathType, OriginalPos, SampleFrequency);
        foreach (var point in Points)
        {
            var key = (ZGuideMapKeyPoint)point;
            var copied = key.Clone(key.Id);
            foreach (var id in key.ConnectedIdList)
                copied.ConnectedIdList.Add(id);
            foreach (var tangent in key.TangentList)
                copied.TangentList.Add(tangent);
            copy.Points.Add(copied);
        }
        return copy;
    }

    public override void OnRent()
    {
        base.OnRent();
        SimulatePoints = ZList<ZGuideMapSamplePoint>.Rent(8, recyclePooledObj: true);
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        var samples = SimulatePoints;
        // Return takes a ref, which a property can't be passed as, hence the local.
        ZList<ZGuideMapSamplePoint>.Return(ref samples!);
        SimulatePoints = null!;
        // The initializer runs just once per object, so a reused one needs its default put back
        // here.
        PathType = PathType.CubicBezier;
    }

    public override void Recycle() => ZObjectPool<ZGuideMapItem>.Shared.Recycle(this);

    /// <summary>Each sample between the two knows the one before it and the one after it, in place of the key points.</summary>
    void Sample(ZGuideMapKeyPoint from, ZGuideMapKeyPoint to, ref int lastId)
    {
        var length = GetBezierLenght(from, to);
        // A coordinate that is infinite or NaN would give no usable number of steps, so the
        // connection is left without samples.
        if (!float.IsFinite(length))
            return;
        // Rounded up, so the average spacing doesn't exceed SampleFrequency: length 2.3 at 0.5
        // gives 5 steps and 4 new samples. A length of 0 gives 1 step and no new samples.
        var steps = Math.Max((int)MathF.Ceiling(length / SampleFrequency), 1);
        // A key point with several connections has one sample, which is reused.
        var previous = GetSamplePointById(from.Id) ?? Add(from);
        // From key 1 to key 2 in 3 steps, with lastId 2: sample 3 gets 1 and 2, and 1 now points
        // to 3; sample 4 gets 3 and 2, and 3 now points to 4. After the loop 2 points to 4 instead
        // of 1.
        for (var i = 1; i < steps; i++)
        {
            var sample = Add(++lastId, GetBezierPoint(from, to, i / (float)steps));
            sample.ConnectedIdList.Add(previous.Id);
            sample.ConnectedIdList.Add(to.Id);
            previous.ReplaceConnectId(to.Id, sample.Id);
            previous = sample;
        }
        (GetSamplePointById(to.Id) ?? Add(to)).ReplaceConnectId(from.Id, previous.Id);
    }

    /// <summary>
    /// Takes over the ids of connected key points, which Sample then looks for and replaces one by
    /// one.
    /// </summary>
    ZGuideMapSamplePoint Add(ZGuideMapKeyPoint key)
    {
        var sample = Add(key.Id, key.Position);
        foreach (var id in key.ConnectedIdList)
            sample.ConnectedIdList.Add(id);
        return sample;
    }

    ZGuideMapSamplePoint Add(int id, Vector3 position)
    {
        var sample = ZObjectPool<ZGuideMapSamplePoint>.Shared.Rent();
        (sample.Id, sample.Position) = (id, position);
        SimulatePoints.Add(sample);
        return sample;
    }
}
