/*
 * Records what callers want to see without drawing it. Each method fetches the shape kept under
 * the given name, or under uuid, aid and bid, and overwrites its fields; the lines appear later,
 * when WorldLines raises Drawing. While Enable is false nothing is fetched, and Set does nothing
 * with the null it gets instead. A shape therefore stays as last sent until it is sent again or
 * cleared.
 */
using VeltEngine;

namespace Orvex.Utility;

// Who sends shapes.
public sealed partial class GizmosHelper
{
    /// <summary>
    /// Enable is tested before Of is called, because Of adds an entry for a key it doesn't know.
    /// Otherwise the stores would grow while nothing is shown.
    /// </summary>
    public void DrawPoint(string pointName, Vector3 pos, Color color) => Set(Enable ? points_.Of(pointName) : null, pos, color);
    public void DrawPoint(long uuid, int aid, int bid, Vector3 pos, Color color) => Set(Enable ? points_.Of(uuid, aid, bid) : null, pos, color);

    public void DrawRay(string rayName, Vector3 pos, Vector3 dir, Color color) => Set(Enable ? rays_.Of(rayName) : null, pos, dir, color);
    public void DrawRay(long uuid, int aid, int bid, Vector3 pos, Vector3 dir, Color color) => Set(Enable ? rays_.Of(uuid, aid, bid) : null, pos, dir, color);

    /// <summary>
    /// Both ends are positions in the world, unlike the direction that DrawRay takes.
    /// </summary>
    public void DrawLine(string lineName, Vector3 startPos, Vector3 endPos, Color color) => Set(Enable ? lines_.Of(lineName) : null, startPos, endPos, color);
    public void DrawLine(long uuid, int aid, int bid, Vector3 startPos, Vector3 endPos, Color color) => Set(Enable ? lines_.Of(uuid, aid, bid) : null, startPos, endPos, color);

    public void DrawCircle(string circleName, Vector3 pos, float radius) => DrawCircle(circleName, pos, Color.White, radius);
    /// <summary>
    /// With Vector3.Up as its normal the circle lies flat.
    /// </summary>
    public void DrawCircle(string circleName, Vector3 pos, Color color, float radius) => DrawCircle(circleName, pos, Vector3.Up, color, radius);
    /// <summary>
    /// An up too short to give a direction is replaced by Vector3.Up when the circle is drawn.
    /// </summary>
    public void DrawCircle(string circleName, Vector3 pos, Vector3 up, Color color, float radius) => Set(Enable ? circles_.Of(circleName) : null, pos, up, color, radius);
    public void DrawCircle(long uuid, int aid, int bid, Vector3 pos, Vector3 up, Color color, float radius) => Set(Enable ? circles_.Of(uuid, aid, bid) : null, pos, up, color, radius);

    /// <summary>
    /// pos is the middle of the height: with height 4 the walls reach 2 to either side of it along
    /// up.
    /// </summary>
    public void DrawLoop(string loopName, Vector3 pos, Vector3 up, Color color, float innerRadius, float outerRadius, float height) =>
        Set(Enable ? loops_.Of(loopName) : null, pos, up, color, innerRadius, outerRadius, height);

    public void DrawLoop(long uuid, int aid, int bid, Vector3 pos, Vector3 up, Color color, float innerRadius, float outerRadius, float height) =>
        Set(Enable ? loops_.Of(uuid, aid, bid) : null, pos, up, color, innerRadius, outerRadius, height);

    /// <summary>
    /// size holds full edge lengths and is multiplied by scale: (2, 2, 2) with scale (1, 3, 1)
    /// gives 2 by 6 by 2. up and forward are not normalized later, so they should be of length 1
    /// and at right angles, or the cube is stretched or slanted.
    /// </summary>
    public void DrawCube(string cubeName, Vector3 pos, Vector3 center, Vector3 up, Vector3 forward, Vector3 size, Vector3 scale, Color color) =>
        Set(Enable ? cubes_.Of(cubeName) : null, pos, center, up, forward, size, scale, color);

    public void DrawCube(long uuid, int aid, int bid, Vector3 pos, Vector3 center, Vector3 up, Vector3 forward, Vector3 size, Vector3 scale, Color color) =>
        Set(Enable ? cubes_.Of(uuid, aid, bid) : null, pos, center, up, forward, size, scale, color);

    /// <summary>
    /// center is an offset from pos and is multiplied by scale before it is added.
    /// </summary>
    public void DrawSphere(string sphereName, Vector3 pos, Vector3 center, Vector3 scale, float radius, Color color) =>
        Set(Enable ? spheres_.Of(sphereName) : null, pos, center, scale, radius, color);

    public void DrawSphere(long uuid, int aid, int bid, Vector3 pos, Vector3 center, Vector3 scale, float radius, Color color) =>
        Set(Enable ? spheres_.Of(uuid, aid, bid) : null, pos, center, scale, radius, color);

    /// <summary>
    /// Here the enum picks the axis. The zero vector passed for dir is read just for ECustom.
    /// </summary>
    public void DrawCapsule(string capsuleName, Vector3 pos, Vector3 center, Vector3 scale, float radius, float height, ECapsuleDirection direction, Color color) =>
        Set(Enable ? capsules_.Of(capsuleName) : null, pos, center, scale, radius, height, direction, Vector3.Zero, color);

    /// <summary>
    /// Takes a free axis, whose length doesn't matter since it is normalized when drawn. height
    /// includes both round ends.
    /// </summary>
    public void DrawCapsule(string capsuleName, Vector3 pos, Vector3 center, Vector3 scale, float radius, float height, Vector3 dir, Color color) =>
        Set(Enable ? capsules_.Of(capsuleName) : null, pos, center, scale, radius, height, ECapsuleDirection.ECustom, dir, color);

    public void DrawCapsule(long uuid, int aid, int bid, Vector3 pos, Vector3 center, Vector3 scale, float radius, float height, Vector3 dir, Color color) =>
        Set(Enable ? capsules_.Of(uuid, aid, bid) : null, pos, center, scale, radius, height, ECapsuleDirection.ECustom, dir, color);

    /// <summary>
    /// pos, moved by the scaled center, is the middle of the cylinder, and dir its axis.
    /// </summary>
    public void DrawCylinder(long uuid, int aid, int bid, Vector3 pos, Vector3 center, Vector3 scale, float radius, float height, Vector3 dir, Color color)
    {
        if (Enable)
        {
            var shape = cylinders_.Of(uuid, aid, bid);
            (shape.Position, shape.Center, shape.Scale, shape.Radius, shape.Height, shape.Dir, shape.Color) = (pos, center, scale, radius, height, dir, color);
        }
    }

    /// <summary>
    /// pos lies at the tip of the lower face, not in the middle. The body rises from there along
    /// the up direction of rot and opens by half of angle to each side of its forward direction.
    /// </summary>
    public void DrawSector(long uuid, int aid, int bid, Vector3 pos, Vector3 scale, float radius, float height, float angle, Quaternion rot, Color color)
    {
        if (Enable)
        {
            var shape = sectors_.Of(uuid, aid, bid);
            (shape.Position, shape.Scale, shape.Radius, shape.Height, shape.Angle) = (pos, scale, radius, height, angle);
            (shape.Direction, shape.Rot, shape.Color) = (ECapsuleDirection.ECustom, rot, color);
        }
    }

    /// <summary>
    /// The overloads of Set are told apart by the type of the shape. Each assigns all fields of its
    /// shape, so nothing remains from an earlier call under the same key.
    /// </summary>
    static void Set(Point? shape, Vector3 pos, Color color)
    {
        if (shape != null)
            (shape.Position, shape.Color) = (pos, color);
    }

    static void Set(Ray? shape, Vector3 pos, Vector3 dir, Color color)
    {
        if (shape != null)
            (shape.Position, shape.Direction, shape.Color) = (pos, dir, color);
    }

    static void Set(Line? shape, Vector3 startPos, Vector3 endPos, Color color)
    {
        if (shape != null)
            (shape.StartPos, shape.EndPos, shape.Color) = (startPos, endPos, color);
    }

    static void Set(Circle? shape, Vector3 pos, Vector3 up, Color color, float radius)
    {
        if (shape != null)
            (shape.Position, shape.Up, shape.Color, shape.Radius) = (pos, up, color, radius);
    }

    /// <summary>
    /// Three floats follow each other here, so the compiler won't notice a swapped pair; the order
    /// is inner, outer, height.
    /// </summary>
    static void Set(Loop? shape, Vector3 pos, Vector3 up, Color color, float innerRadius, float outerRadius, float height)
    {
        if (shape != null)
            (shape.Position, shape.Up, shape.Color, shape.InnerRadius, shape.OuterRadius, shape.Height) = (pos, up, color, innerRadius, outerRadius, height);
    }

    /// <summary>
    /// The order of the vectors differs from that of drawCubeImp, which takes size and scale before
    /// up and forward. All are Vector3, so a mix-up compiles.
    /// </summary>
    static void Set(Cube? shape, Vector3 pos, Vector3 center, Vector3 up, Vector3 forward, Vector3 size, Vector3 scale, Color color)
    {
        if (shape != null)
            (shape.Position, shape.Center, shape.Up, shape.Forward, shape.Size, shape.Scale, shape.Color) = (pos, center, up, forward, size, scale, color);
    }

    static void Set(Sphere? shape, Vector3 pos, Vector3 center, Vector3 scale, float radius, Color color)
    {
        if (shape != null)
            (shape.Position, shape.Center, shape.Scale, shape.Radius, shape.Color) = (pos, center, scale, radius, color);
    }

    /// <summary>
    /// Carries both ways to give an axis; direction decides whether dir counts.
    /// </summary>
    static void Set(Capsule? shape, Vector3 pos, Vector3 center, Vector3 scale, float radius, float height, ECapsuleDirection direction, Vector3 dir, Color color)
    {
        if (shape != null)
            (shape.Position, shape.Center, shape.Scale, shape.Radius, shape.Height, shape.Direction, shape.Dir, shape.Color) = (pos, center, scale, radius, height, direction, dir, color);
    }
}
