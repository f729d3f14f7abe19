/*
 * Converts positions between Vector3 and the path finder's PathPoint, component by component.
 */
using Orvex.Scripts.PathFinding;

namespace Orvex.ZGame;

static class PathPointExtensions
{
    public static Vector3 ToVector3(this in PathPoint p) => new(p.X, p.Y, p.Z);

    public static PathPoint ToPathPoint(this in Vector3 v) => new() { X = v.X, Y = v.Y, Z = v.Z };
}
