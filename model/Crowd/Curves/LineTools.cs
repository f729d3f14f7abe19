namespace Orvex.ZGame;

/// <summary>Lines and curves through points of a plane. Points that lie on each other, or all three on one line, have none.</summary>
public static class LineTools
{
    /// <summary>Of the length of the curve, so far away lies what leads it.</summary>
    const float Reach = 0.333f;

    /// <returns>its slope, and its height at 0</returns>
    public static Vector2 Get2DLineEquationFromTwoPoints(Vector2 p0, Vector2 p1)
    {
        var slope = (p1.Y - p0.Y) / (p1.X - p0.X);
        return new(slope, p1.Y - p1.X * slope);
    }

    public static CubicBezierCurve ConstructBezierApproximation(Vector2 p0, Vector2 p1, Vector2 p2)
    {
        var (middle, _) = CalculateBoundingCircle(p0, p1, p2);
        var t = Vector2.Distance(p0, p1) / (Vector2.Distance(p0, p1) + Vector2.Distance(p1, p2));
        var turn = AngleOf(p2 - p0) - AngleOf(p1 - p0);
        var length = Vector2.Distance(p0, p2) * (turn is >= 0 and <= MathF.PI ? Reach : -Reach);
        var along = new Vector2(p1.Y - middle.Y, middle.X - p1.X).Normalized;
        var (e1, e2) = (p1 + along * (t * length), p1 - along * ((1 - t) * length));
        var (a, c) = BezierGetAC(p0, p1, p2, t);
        var (w1, w2) = (a + (e1 - a) / (1 - t), a + (e2 - a) / t);
        return new(p0, p2, p0 + (w1 - p0) / t, p2 + (w2 - p2) / (1 - t), e1, e2, a, c);
    }

    internal static (Vector2 Middle, float Radius) CalculateBoundingCircle(Vector2 p0, Vector2 p1, Vector2 p2)
    {
        var (a, b) = (p1 - p0, p2 - p0);
        var way = new Vector2(b.Y * a.SquaredLength - a.Y * b.SquaredLength, a.X * b.SquaredLength - b.X * a.SquaredLength) / (2 * (a.X * b.Y - a.Y * b.X));
        return (p0 + way, way.Length);
    }

    static (Vector2 A, Vector2 C) BezierGetAC(Vector2 p0, Vector2 p1, Vector2 p2, float t)
    {
        float there = t * t * t, back = (1 - t) * (1 - t) * (1 - t), sum = there + back;
        var c = p2 + (p0 - p2) * (back / sum);
        return (p1 + (p1 - c) / MathF.Abs((sum - 1) / sum), c);
    }

    static float AngleOf(Vector2 way) => MathF.Atan2(way.Y, way.X);
}
