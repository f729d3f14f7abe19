/*
 * Turns a row of points into a band of quads, one between each point and the next. PositionCount
 * says how much of the stored array counts; Bounds, QuadCount and Write all go by it. Write hands
 * each point to a Ribbon with its direction, width, colour and share of the way, and the Ribbon
 * joins them into quads.
 */
namespace VeltEngine;

/// <summary>A band through given points that faces the camera.</summary>
public sealed class LineRenderer : EffectRenderer
{
    [SerializeField] Vector3[] positions_ = [];
    [SerializeField] float startWidth_ = 0.1f;
    [SerializeField] float endWidth_ = 0.1f;
    [SerializeField] Color startColor_ = Color.White;
    [SerializeField] Color endColor_ = Color.White;
    [SerializeField] bool worldSpace_ = true;
    /// <summary>
    /// Below zero until PositionCount is first set; till then the whole stored array counts.
    /// </summary>
    int count = -1;

    /// <summary>Further points stand at zero until they are set.</summary>
    public int PositionCount
    {
        get => count < 0 ? positions_.Length : count;
        set
        {
            var before = PositionCount;
            if (value > positions_.Length)
                Array.Resize(ref positions_, value);
            // The array does not shrink with the count, so old points may lie behind it. Going
            // from 5 to 2 and then to 4 sets points 2 and 3 to zero.
            if (value > before)
                positions_.AsSpan(before, value - before).Clear();
            count = value;
        }
    }

    public float StartWidth { get => startWidth_; set => startWidth_ = value; }
    public float EndWidth { get => endWidth_; set => endWidth_ = value; }
    public Color StartColor { get => startColor_; set => startColor_ = value; }
    public Color EndColor { get => endColor_; set => endColor_ = value; }
    public bool WorldSpace { get => worldSpace_; set => worldSpace_ = value; }

    public override Bounds Bounds
    {
        get
        {
            var points = Points;
            if (points.IsEmpty)
                return new Bounds(Transform.Position, default);
            var all = new Bounds(points[0], default);
            foreach (var point in points)
                all.Encapsulate(point);
            all.Expand(MathF.Max(startWidth_, endWidth_));
            return worldSpace_ ? all : all.In(WorldMatrix);
        }
    }

    internal override int QuadCount => Math.Max(0, PositionCount - 1);

    ReadOnlySpan<Vector3> Points => positions_.AsSpan(0, PositionCount);

    public Vector3 GetPosition(int i) => Points[i];

    public void SetPosition(int i, Vector3 p)
    {
        // The array can be longer than the count, so its own check would not do. As uint a
        // negative index becomes huge and fails the same test.
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)i, (uint)PositionCount);
        positions_[i] = p;
    }

    /// <summary>As many as there is room for.</summary>
    public void SetPositions(ReadOnlySpan<Vector3> p) => p[..Math.Min(p.Length, PositionCount)].CopyTo(positions_);

    internal override int Write(in EffectView view, Span<EffectVertex> into)
    {
        var points = Points;
        var place = worldSpace_ ? Matrix4x4.Identity : WorldMatrix;
        var ribbon = new Ribbon(into, view);
        for (var i = 0; i < points.Length; i++)
        {
            // The way runs from the point before to the point after, so the band bends evenly at a
            // corner. At both ends the point itself stands in for the missing neighbour.
            var way = place.MultiplyVector(points[Math.Min(i + 1, points.Length - 1)] - points[Math.Max(i - 1, 0)]);
            var at = i / (points.Length - 1f);
            ribbon.Add(place.MultiplyPoint3x4(points[i]), way, default, Mathf.Lerp(startWidth_, endWidth_, at), Color.Lerp(startColor_, endColor_, at), at);
        }
        return ribbon.Quads;
    }
}
