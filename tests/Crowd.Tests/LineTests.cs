/*
 * Checks the circle through three points and the curve that stands in for an arc, with a small
 * tolerance for rounding.
 */
using Orvex.ZGame;

namespace Crowd.Tests;

public class LineTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(-1)]    // bent to the other side
    public void A_curve_goes_through_its_three_points(float height)
    {
        // All three points are at the square root of 2.5 from the centre, which is 1.5811.
        var (circle, radius) = LineTools.CalculateBoundingCircle(new(0, 0), new(1, 2), new(3, 1));
        Assert.Equal((1.5f, 0.5f, 1.5811f), (circle.X, circle.Y, radius), Close);
        var curve = LineTools.ConstructBezierApproximation(new(0, 0), new(1, height), new(2, 0));
        Assert.Equal((0.668f, 1.3333f * height), (curve.c1.X, curve.c1.Y), Near);
        Assert.Equal((1.332f, 1.3333f * height), (curve.c2.X, curve.c2.Y), Near);
        // The cubic curve at its middle, where the weights are 1/8, 3/8, 3/8 and 1/8. It must meet
        // the second point: 0.375 * 1.3333 * 2 is 1.
        var half = curve.s / 8 + curve.c1 * 0.375f + curve.c2 * 0.375f + curve.e / 8;
        Assert.Equal((1f, height), (half.X, half.Y), Near);

        static bool Near((float X, float Y) a, (float X, float Y) b) => MathF.Abs(a.X - b.X) < 1e-3f && MathF.Abs(a.Y - b.Y) < 1e-3f;
        static bool Close((float X, float Y, float R) a, (float X, float Y, float R) b) => Near((a.X, a.Y), (b.X, b.Y)) && MathF.Abs(a.R - b.R) < 1e-3f;
    }
}
