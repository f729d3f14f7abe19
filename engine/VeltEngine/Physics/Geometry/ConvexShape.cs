using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace VeltEngine.Physics;

using Quaternion = System.Numerics.Quaternion;
using Vector3 = System.Numerics.Vector3;

/// <summary>
/// A convex body in the world: a core of no thickness or with corners, and a radius around it. So a sphere is a point and a
/// capsule a line, and depths can be measured on the cores, which is exact and fast.
/// </summary>
struct ConvexShape : ISupportMappable
{
    /// <summary>A line without a thickness would have no normal where it touches.</summary>
    const float Thinnest = 1e-4f;

    enum Core : byte { Point, Line, Box, Triangle, Hull }

    public Vector3 Position;
    public Quaternion Rotation;
    public float Radius;

    Core core;
    Vector3 size, third, halfAxis;
    VertexSupportMap hull;

    public static ConvexShape Sphere(Vector3 position, float radius) =>
        new() { Position = position, Rotation = Quaternion.Identity, Radius = MathF.Max(radius, 0) };

    /// <summary>Along the x axis. A height below twice the radius leaves a sphere.</summary>
    public static ConvexShape Capsule(Vector3 position, Quaternion rotation, float radius, float height)
    {
        radius = MathF.Max(radius, Thinnest);
        var sphere = Sphere(position, radius);
        if (height <= 2 * radius)
            return sphere;
        var half = new Vector3(height / 2 - radius, 0, 0);
        return sphere with { Rotation = rotation, core = Core.Line, size = half, halfAxis = Vector3.Transform(half, rotation) };
    }

    public static ConvexShape Box(Vector3 position, Quaternion rotation, Vector3 halfSize) =>
        new() { Position = position, Rotation = rotation, core = Core.Box, size = Vector3.Abs(halfSize) };

    public static ConvexShape Triangle(Vector3 a, Vector3 b, Vector3 c) =>
        new() { Position = a, Rotation = Quaternion.Identity, core = Core.Triangle, size = b - a, third = c - a };

    /// <summary>The scale acts along the axes of the hull.</summary>
    public static ConvexShape Hull(Vector3 position, Quaternion rotation, VertexSupportMap hull, Vector3 scale) =>
        new() { Position = position, Rotation = rotation, core = Core.Hull, hull = hull, size = scale };

    public readonly bool IsRound => core <= Core.Line;

    public readonly bool IsBox => core == Core.Box;

    /// <summary>Only a point: its casts are rays.</summary>
    public readonly bool IsPoint => core == Core.Point && Radius <= 0;

    /// <summary>From one end of the core to the other; zero for a sphere.</summary>
    public readonly Vector3 Axis => halfAxis * 2;

    /// <summary>Half the size of the box around it.</summary>
    public readonly Vector3 Extent
    {
        get
        {
            if (IsRound)
                return Vector3.Abs(halfAxis) + new Vector3(Radius);
            if (!IsBox)
                return new(Reach(Vector3.UnitX), Reach(Vector3.UnitY), Reach(Vector3.UnitZ));
            Edges(out var x, out var y, out var z);
            return Vector3.Abs(x) + Vector3.Abs(y) + Vector3.Abs(z);
        }
    }

    /// <summary>Of a box: from its middle to the middles of three faces.</summary>
    public readonly void Edges(out Vector3 x, out Vector3 y, out Vector3 z) => (x, y, z) = (
        Vector3.Transform(size with { Y = 0, Z = 0 }, Rotation), Vector3.Transform(size with { X = 0, Z = 0 }, Rotation), Vector3.Transform(size with { X = 0, Y = 0 }, Rotation));

    public readonly ConvexShape WithoutRadius => this with { Radius = 0 };

    public readonly void SupportMap(in JVector direction, out JVector result)
    {
        var way = direction.Fast();
        Vector3 corner;
        switch (core)
        {
            case Core.Line:
                corner = new(MathF.CopySign(size.X, way.X), 0, 0);
                break;
            case Core.Box:
                corner = Vector3.CopySign(size, way);
                break;
            case Core.Triangle:
                float toSecond = Vector3.Dot(way, size), toThird = Vector3.Dot(way, third);
                corner = toSecond <= 0 && toThird <= 0 ? default : toSecond > toThird ? size : third;
                break;
            case Core.Hull:
                hull.SupportMap((way * size).Jitter(), out var vertex);
                corner = vertex.Fast() * size;
                break;
            default:
                corner = default;
                break;
        }
        if (Radius > 0 && way.LengthSquared() is var length and > 0)
            corner += way * (Radius / MathF.Sqrt(length));
        result = corner.Jitter();
    }

    public readonly void GetCenter(out JVector point)
    {
        if (core == Core.Hull)
        {
            hull.GetCenter(out point);
            point = (point.Fast() * size).Jitter();
        }
        else
            point = core == Core.Triangle ? ((size + third) / 3).Jitter() : default;
    }

    /// <summary>How far it goes from its position along a way or against it, times the length of the way.</summary>
    public readonly float Reach(Vector3 way)
    {
        if (IsRound)
            return MathF.Abs(Vector3.Dot(halfAxis, way)) + Radius * way.Length();
        return MathF.Max(Vector3.Dot(Farthest(way), way), -Vector3.Dot(Farthest(-way), way));
    }

    /// <summary>The place on it that lies farthest in a direction, seen from its position.</summary>
    public readonly Vector3 Farthest(Vector3 way)
    {
        SupportMap(Vector3.Transform(way, Quaternion.Conjugate(Rotation)).Jitter(), out var place);
        return Vector3.Transform(place.Fast(), Rotation);
    }
}
