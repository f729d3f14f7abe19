/*
 * Breaks shapes down into straight lines for WorldLines. Round parts all go through Arc, which
 * needs vectors from the center as long as the radius; Axes supplies them for circles, tubes and
 * capsules. Larger shapes are put together from smaller ones: a sphere from circles, a cylinder
 * from a Tube, a capsule from a Tube and arcs. A Paint sets the color for the length of a method
 * and puts back the previous one, so the methods can call each other freely.
 */
using DAraz;
using VeltEngine;

namespace Orvex.Utility;

// Shapes made of lines. Each leaves the color as it found it.
public sealed partial class GizmosHelper
{
    /// <summary>
    /// Lines per arc. A circle has four arcs and so 100 lines, a sphere 300.
    /// </summary>
    const int ArcSteps = 25;

    // Shorter axes are none.
    const float LeastSquaredLength = 9.99999944e-11f;

    internal static void drawCircleImp(Vector3 center, Vector3 up, Color color, float radius)
    {
        using var _ = new Paint(color);
        var (_, v, w) = Axes(UpOr(up), radius);
        // Four quarters, since Slerp has no clear way to go between opposite vectors and couldn't
        // draw a half circle in one piece.
        foreach (var (from, to) in (ReadOnlySpan<(Vector3, Vector3)>)[(v, w), (v, -w), (w, -v), (-w, -v)])
            Arc(center, from, to);
    }

    internal static void drawSphereImp(Vector3 center, Color color, float radius)
    {
        // Three circles at right angles to each other stand for the sphere.
        foreach (var up in (ReadOnlySpan<Vector3>)[Vector3.Up, Vector3.Forward, Vector3.Right])
            drawCircleImp(center, up, color, radius);
    }

    /// <summary>
    /// Draws a flat slice with two straight sides. angle is the whole opening: 90 puts the sides at
    /// -45 and 45 degrees from forward.
    /// </summary>
    internal static void drawSector2DImp(Vector3 center, Vector3 up, Vector3 forward, Color color, float radius, float angle)
    {
        using var _ = new Paint(color);
        var axis = UpOr(up).Normalized;
        var middle = forward.Normalized * radius;
        foreach (var side in (ReadOnlySpan<float>)[-0.5f, 0.5f])
        {
            var edge = ZMathExtension.Vector3Rotate(forward, axis, angle * side).Normalized * radius;
            WorldLines.Add(center, center + edge);
            // Each half gets its own arc from the middle, because Slerp takes the shorter way. At
            // 270 degrees the halves span 135 each, while a single arc from side to side would
            // close the gap of 90 instead.
            Arc(center, middle, edge);
        }
    }

    internal static void drawCubeImp(Vector3 pos, Vector3 center, Vector3 size, Vector3 scale, Vector3 up, Vector3 forward, Color color)
    {
        using var _ = new Paint(color);
        var middle = pos + Vector3.Scale(center, scale);
        var half = Vector3.Scale(size, scale) * 0.5f;
        // Half edges along right, up and forward. They serve both as offsets to an edge's middle
        // and as half of its length.
        ReadOnlySpan<Vector3> axes = [Vector3.Cross(up, forward) * half.X, up * half.Y, forward * half.Z];
        // Three directions with four edges each give the 12 edges. For along = 2 the other two
        // axes are 0 and 1, through the remainder.
        for (var along = 0; along < 3; along++)
            foreach (var a in (ReadOnlySpan<int>)[-1, 1])
                foreach (var b in (ReadOnlySpan<int>)[-1, 1])
                {
                    var edge = middle + axes[(along + 1) % 3] * a + axes[(along + 2) % 3] * b;
                    WorldLines.Add(edge - axes[along], edge + axes[along]);
                }
    }

    internal static void drawCylinderImp(Vector3 pos, Vector3 center, Vector3 scale, Vector3 rot, float radius, float height, Color color)
    {
        if (!IsPossible("Cylinder", radius, height))
            return;
        using var _ = new Paint(color);
        // The scale acts on the cylinder's own axes, whatever rot is: radius 1 and height 2 with
        // scale (2, 3, 1) give a width of 2 and a length of 6.
        var (width, length) = (radius * MathF.Max(MathF.Abs(scale.X), MathF.Abs(scale.Z)), height * MathF.Abs(scale.Y));
        var (middle, along) = (pos + Vector3.Scale(center, scale), rot.Normalized * (length * 0.5f));
        Tube(middle - along, middle + along, rot, width, color);
    }

    internal static void drawCapsuleImp(Vector3 pos, Vector3 center, Vector3 scale, ECapsuleDirection direction, Vector3 rot, float radius, float height, Color color)
    {
        if (!IsPossible("Capsule", radius, height))
            return;
        using var _ = new Paint(color);
        var (axis, heightScale, radiusScale) = Stretch(direction, rot, scale);
        var width = radius * radiusScale;
        // Takes the two round ends off the height: radius 1 and height 4 leave a tube of 2, so 1
        // each way. A height below twice the radius leaves 0, and the capsule becomes a sphere.
        var (middle, along) = (pos + Vector3.Scale(center, scale), axis.Normalized * (MathF.Max(height * heightScale - 2 * width, 0) * 0.5f));
        Tube(middle - along, middle + along, axis, width, color);
        var (a, p, q) = Axes(axis, width);
        // Four quarter arcs at each end run from the ring to the tip and form two crossing half
        // circles.
        foreach (var side in (ReadOnlySpan<Vector3>)[q, -q, p, -p])
        {
            Arc(middle - along, side, -a);
            Arc(middle + along, side, a);
        }
    }

    internal static void drawSectorImp(Vector3 pos, Vector3 scale, ECapsuleDirection direction, Quaternion rot, float radius, float height, float angle, Color color)
    {
        if (!IsPossible("Sector", radius, height))
            return;
        using var _ = new Paint(color);
        // The axis must be of length 1 here, as rise multiplies it by the height without
        // normalizing.
        var (axis, heightScale, radiusScale) = Stretch(direction, (rot * Vector3.Up).Normalized, scale);
        var (forward, rise, width) = (rot * Vector3.Forward, axis * (height * heightScale), radius * radiusScale);
        drawSector2DImp(pos, axis, forward, color, width, angle);
        drawSector2DImp(pos + rise, axis, forward, color, width, angle);
        WorldLines.Add(pos, pos + rise);
        // The same rotation as in drawSector2DImp, so the upright lines meet the corners of both
        // faces.
        foreach (var side in (ReadOnlySpan<float>)[-0.5f, 0.5f])
        {
            var edge = pos + ZMathExtension.Vector3Rotate(forward, axis, angle * side).Normalized * width;
            WorldLines.Add(edge, edge + rise);
        }
    }

    /// <summary>Two rings and four lines between them.</summary>
    static void Tube(Vector3 bottom, Vector3 top, Vector3 axis, float radius, Color color)
    {
        var (a, p, q) = Axes(axis, radius);
        drawCircleImp(bottom, a, color, radius);
        drawCircleImp(top, a, color, radius);
        foreach (var side in (ReadOnlySpan<Vector3>)[-p, q, -q, p])
            WorldLines.Add(bottom + side, top + side);
    }

    /// <summary>
    /// from and to are offsets from center. The loop includes ArcSteps, so the last line ends
    /// exactly at to.
    /// </summary>
    static void Arc(Vector3 center, Vector3 from, Vector3 to)
    {
        var last = center + from;
        for (var i = 1; i <= ArcSteps; i++)
        {
            var next = center + Vector3.Slerp(from, to, (float)i / ArcSteps);
            WorldLines.Add(last, next);
            last = next;
        }
    }

    /// <summary>The axis and two directions across it, all as long as the radius.</summary>
    static (Vector3 Along, Vector3 Across, Vector3 Other) Axes(Vector3 axis, float radius)
    {
        var along = axis.Normalized * radius;
        // Halfway from a vector to its opposite lies one at right angles to it, whichever way
        // Slerp turns. This works for any axis that has a direction, with no second vector to
        // choose.
        var across = Vector3.Slerp(along, -along, 0.5f);
        // The product of two vectors of length 3 at right angles is 9 long, so it is normalized
        // before it gets the radius.
        return (along, across, Vector3.Cross(along, across).Normalized * radius);
    }

    /// <summary>Which way something lies, and how the scale changes its height and its radius.</summary>
    static (Vector3 Axis, float Height, float Radius) Stretch(ECapsuleDirection direction, Vector3 custom, Vector3 scale)
    {
        // Mirrored objects have negative scales; their size is what counts.
        var (x, y, z) = (MathF.Abs(scale.X), MathF.Abs(scale.Y), MathF.Abs(scale.Z));
        // Along X, scale (2, 1, 3) doubles the height and triples the radius. A direction not
        // listed stands upright and ignores the scale.
        return direction switch
        {
            ECapsuleDirection.EXAxis => (Vector3.Right, x, MathF.Max(y, z)),
            ECapsuleDirection.EYAxis => (Vector3.Up, y, MathF.Max(x, z)),
            ECapsuleDirection.EZAxis => (Vector3.Forward, z, MathF.Max(x, y)),
            ECapsuleDirection.ECustom => (custom, y, MathF.Max(x, z)),
            _ => (Vector3.Up, 1, 1),
        };
    }

    /// <summary>
    /// Compares squares to spare a root: the limit is a length of about 0.00001.
    /// </summary>
    static Vector3 UpOr(Vector3 up) => up.SquaredLength < LeastSquaredLength ? Vector3.Up : up;

    /// <summary>
    /// Zero is allowed. If both values are negative, the warning names the height.
    /// </summary>
    static bool IsPossible(string shape, float radius, float height)
    {
        if (height >= 0 && radius >= 0)
            return true;
        ZDebug.LogWarning($"{shape} {(height < 0 ? "height" : "radius")} can not be negative!");
        return false;
    }

    /// <summary>
    /// Paints may be nested: each remembers the color it found, so an inner one restores that of
    /// the outer.
    /// </summary>
    readonly ref struct Paint
    {
        readonly Color before;

        public Paint(Color color)
        {
            before = WorldLines.Color;
            WorldLines.Color = color;
        }

        public void Dispose() => WorldLines.Color = before;
    }
}
