namespace VeltEngine;

/// <summary>Bends an arm or a leg so that its end comes to a place.</summary>
static class TwoBones
{
    /// <summary>A limb is never quite straight, since it would snap there.</summary>
    const float Longest = 0.999f;

    /// <param name="bend">where the joint in the middle points when the limb is straight</param>
    public static void Reach(Transform upper, Transform lower, Transform end, Vector3 target, Vector3 bend)
    {
        Vector3 start = upper.Position, middle = lower.Position, tip = end.Position;
        float first = (middle - start).Length, second = (tip - middle).Length, now = (tip - start).Length;
        if (first < 1e-5f || second < 1e-5f || now < 1e-5f)
            return;
        var way = Math.Clamp((target - start).Length, MathF.Abs(first - second) + 1e-4f, MathF.Max((first + second) * Longest, now));
        var axis = Vector3.Cross(tip - start, middle - start);
        if (axis.Length < 1e-4f * first * now)
            axis = Vector3.Cross(tip - start, bend);

        var atStart = Opposite(second, first, way) - Vector3.Angle(tip - start, middle - start);
        var atMiddle = Opposite(way, first, second) - Vector3.Angle(start - middle, tip - middle);
        upper.Rotation = Quaternion.AngleAxis(atStart, axis) * upper.Rotation;
        lower.Rotation = Quaternion.AngleAxis(atMiddle, axis) * lower.Rotation;
        upper.Rotation = Quaternion.FromToRotation(end.Position - start, target - start) * upper.Rotation;
    }

    /// <summary>Degrees between two sides of a triangle, across from the third.</summary>
    static float Opposite(float across, float a, float b) => MathF.Acos(Math.Clamp((a * a + b * b - across * across) / (2 * a * b), -1, 1)) * Mathf.Rad2Deg;
}
