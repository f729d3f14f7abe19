using VeltEngine.Playback;

namespace Orvex.ZGame;

/// <summary>Which parts of a mix play, and how much of each. Whoever wants to name a mix takes the first that has enough, so their order counts.</summary>
public static class ControllerUtils
{
    /// <summary>No mix gives more entries.</summary>
    public const int MostMotions = FixedPtrArray256<AnimationClipBlob>.Capacity + 1;

    const float Flat = 1e-6f;

    /// <param name="into">has room for <see cref="MostMotions"/></param>
    public static ReadOnlySpan<MotionIndexAndWeight> GetCurrentMotions(ref StateBlob state, Vector2 parameters, Span<MotionIndexAndWeight> into)
    {
        var children = state.motion.childMotions.AsSpan();
        Span<Vector2> points = stackalloc Vector2[children.Length];
        for (var i = 0; i < points.Length; i++)
            points[i] = children[i].position2D;
        return into[..(points.Length == 0 ? 0 : state.motion.type switch
        {
            AnimationStateType.BlendTree1D => Linear(points, parameters.X, into),
            AnimationStateType.BlendTree2DSimpleDirectional => SimpleDirectional(points, parameters, into),
            AnimationStateType.BlendTree2DFreeformDirectional => Freeform(points, parameters, into, isDirectional: true),
            AnimationStateType.BlendTree2DFreeformCartesian => Freeform(points, parameters, into, isDirectional: false),
            _ => 0,
        })];
    }

    static int Linear(ReadOnlySpan<Vector2> points, float p, Span<MotionIndexAndWeight> into)
    {
        var upper = 0;
        while (upper < points.Length - 1 && !(points[upper].X > p))
            upper++;
        var lower = points[upper].X > p ? Math.Max(upper - 1, 0) : upper;
        var share = upper != lower ? (p - points[lower].X) / (points[upper].X - points[lower].X) : 0;
        (into[0], into[1]) = (new(lower, 1 - share), new(upper, share));
        return 2;
    }

    static int Freeform(ReadOnlySpan<Vector2> points, Vector2 p, Span<MotionIndexAndWeight> into, bool isDirectional)
    {
        Span<float> weights = stackalloc float[points.Length];
        if (isDirectional)
            MixWeights.Directional(p, points, weights);
        else
            MixWeights.Cartesian(p, points, weights);
        var count = 0;
        for (var i = 0; i < weights.Length; i++)
            if (weights[i] > 0)
                into[count++] = new(i, weights[i]);
        return count;
    }

    /// <summary>The two directions on both sides of the point share it with the middle.</summary>
    static int SimpleDirectional(ReadOnlySpan<Vector2> points, Vector2 p, Span<MotionIndexAndWeight> into)
    {
        var middle = points.LastIndexOf(Vector2.Zero);
        if (points.Length == 1 || p == Vector2.Zero && middle >= 0)
        {
            into[0] = new(points.Length == 1 ? 0 : points.IndexOf(Vector2.Zero), 1);
            return 1;
        }
        var count = 0;
        if (p == Vector2.Zero)
        {
            for (; count < points.Length; count++)
                into[count] = new(count, 1f / points.Length);
            return count;
        }
        // Round the circle: the next one clockwise, and the next one the other way.
        var (a, b, angle) = (-1, -1, AngleOf(p));
        for (var i = 0; i < points.Length; i++)
            if (points[i] != Vector2.Zero)
            {
                if (a < 0 || WayFrom(angle, AngleOf(points[i])) < WayFrom(angle, AngleOf(points[a])))
                    a = i;
                if (b < 0 || WayTo(angle, AngleOf(points[i])) < WayTo(angle, AngleOf(points[b])))
                    b = i;
            }
        if (a < 0 || a == b)
        {
            into[0] = new(Math.Max(a, 0), 1);
            return 1;
        }
        var area = points[a].X * points[b].Y - points[a].Y * points[b].X;
        // Two that lie across from each other span no triangle with the middle.
        var isLine = MathF.Abs(area) < Flat;
        var ofA = isLine ? PartOf(p, points[a]) : (points[b].Y * p.X - points[b].X * p.Y) / area;
        var ofB = isLine ? PartOf(p, points[b]) : (points[a].X * p.Y - points[a].Y * p.X) / area;
        var ofMiddle = 1 - ofA - ofB;
        if (ofMiddle < 0)
            (ofA, ofB, ofMiddle) = (ofA / (ofA + ofB), ofB / (ofA + ofB), 0);
        var each = middle < 0 ? ofMiddle / points.Length : 0;
        into[count++] = new(a, ofA + each);
        into[count++] = new(b, ofB + each);
        if (middle >= 0)
            into[count++] = new(middle, ofMiddle);
        else if (each > 0)
            for (var i = 0; i < points.Length; i++)
                if (i != a && i != b)
                    into[count++] = new(i, each);
        return count;
    }

    static float PartOf(Vector2 p, Vector2 way) => Math.Clamp(Vector2.Dot(p, way) / way.SquaredLength, 0, 1);

    static float AngleOf(Vector2 p) => MathF.Atan2(p.Y, p.X);

    /// <summary>Up to a whole round, counted against the clock.</summary>
    static float WayFrom(float from, float to) => to >= from ? to - from : to - from + MathF.Tau;

    /// <summary>The same with the clock; a direction is not before itself.</summary>
    static float WayTo(float from, float to) => to < from ? from - to : from - to + MathF.Tau;
}
