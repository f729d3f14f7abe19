/*
 * Trims one quarter of a square to the part that a turning hand has swept. Quarter lays out the
 * corners, works out how far the hand has come in that quarter and names the corner at the
 * square's centre. The first Cut settles empty and whole quarters and finds the angle, and the
 * second moves the corners in place.
 */
using VeltEngine;

namespace Orvex.Hud;

/// <summary>Cuts a square like the hand of a clock, a quarter at a time. Quarters 0 and 1 are the right half, 2 and 3 the left.</summary>
static class RadialFill
{
    const float Nothing = 0.001f, All = 0.999f;

    /// <param name="corners">gets four corners, from 0 to 1 across the whole square</param>
    /// <returns>false when nothing of the quarter is filled</returns>
    public static bool Quarter(int quarter, float percent, bool isClockwise, Span<Vector2> corners)
    {
        var (right, left) = quarter < 2 ? (1f, 0.5f) : (0.5f, 0f);
        var (low, high) = quarter is 0 or 3 ? (0f, 0.5f) : (0.5f, 1f);
        (corners[0], corners[1], corners[2], corners[3]) = (new(right, low), new(right, high), new(left, high), new(left, low));
        // The xor gives the quarter's turn: 2, 3, 0, 1 clockwise, otherwise 1, 0, 3, 2. At 0.6
        // clockwise, quarter 0 gets 2.4 - 2 = 0.4, while quarter 3 is full and quarter 1 empty.
        var fill = Mathf.Clamp01(4 * percent - (isClockwise ? quarter ^ 2 : quarter ^ 1));
        return Cut(corners, fill, isClockwise, quarter ^ 2);
    }

    static bool Cut(Span<Vector2> xy, float fill, bool invert, int corner)
    {
        // The corners still hold the whole quarter here, so the caller must heed the result.
        if (fill < Nothing)
            return false;
        invert ^= (corner & 1) != 0;
        if (!invert && fill > All)
            return true;
        // An inverted cut measures what is left: a fill of 0.4 gives 0.6 of a right angle, 54
        // degrees.
        var angle = (invert ? 1 - fill : fill) * (MathF.PI / 2);
        Cut(xy, MathF.Cos(angle), MathF.Sin(angle), invert, corner);
        return true;
    }

    static void Cut(Span<Vector2> xy, float cosine, float sine, bool invert, int corner)
    {
        int i0 = corner, i1 = (corner + 1) & 3, i2 = (corner + 2) & 3, i3 = (corner + 3) & 3;
        if ((corner & 1) != 0)
        {
            if (sine > cosine)
            {
                (cosine, sine) = (cosine / sine, 1);
                if (invert)
                    xy[i1].X = xy[i2].X = Between(xy[i0].X, xy[i2].X, cosine);
            }
            else if (cosine > sine)
            {
                (sine, cosine) = (sine / cosine, 1);
                if (!invert)
                    xy[i2].Y = xy[i3].Y = Between(xy[i0].Y, xy[i2].Y, sine);
            }
            else
                cosine = sine = 1;
            if (!invert)
                xy[i3].X = Between(xy[i0].X, xy[i2].X, cosine);
            else
                xy[i1].Y = Between(xy[i0].Y, xy[i2].Y, sine);
            return;
        }
        // Dividing by the larger of the two puts the hand's end on the square's edge instead of on
        // a circle.
        if (cosine > sine)
        {
            (sine, cosine) = (sine / cosine, 1);
            if (!invert)
                xy[i1].Y = xy[i2].Y = Between(xy[i0].Y, xy[i2].Y, sine);
        }
        else if (sine > cosine)
        {
            (cosine, sine) = (cosine / sine, 1);
            // For quarter 0 at 54 degrees cosine is now 0.73, so both corners go to x = 0.5 + 0.5
            // * 0.73 = 0.86 and the quad shrinks to a triangle.
            if (invert)
                xy[i2].X = xy[i3].X = Between(xy[i0].X, xy[i2].X, cosine);
        }
        else
            cosine = sine = 1;
        if (invert)
            xy[i3].Y = Between(xy[i0].Y, xy[i2].Y, sine);
        else
            xy[i1].X = Between(xy[i0].X, xy[i2].X, cosine);
    }

    static float Between(float a, float b, float t) => a + (b - a) * Mathf.Clamp01(t);
}
