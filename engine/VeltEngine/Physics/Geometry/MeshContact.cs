/*
 * Tests a resting body against a mesh. Run asks the tree for triangles whose boxes touch the
 * body's box in mesh space; Visit tests each one exactly in world directions and keeps the normal
 * of the greatest depth.
 */
namespace VeltEngine.Physics;

using Vector3 = System.Numerics.Vector3;

/// <summary>Finds the triangle of a mesh that a body is deepest in, or any when only the fact counts.</summary>
ref struct MeshContact(TriangleTree tree, in MeshFrame frame, in ConvexShape shape, bool any) : ITriangleVisitor
{
    readonly ref readonly MeshFrame frame = ref frame;
    readonly ref readonly ConvexShape shape = ref shape;

    public Vector3 Normal;
    public float Depth;

    /// <summary>
    /// Query goes on while this is at least 0, so -1 ends the search once any contact is known.
    /// Triangles left in the current leaf are still visited.
    /// </summary>
    public readonly float Reach => any && Depth > 0 ? -1 : 0;

    public static bool Run(TriangleTree tree, in MeshFrame frame, in ConvexShape shape, bool any, out Vector3 normal, out float depth)
    {
        var search = new MeshContact(tree, frame, shape, any);
        Vector3 middle = frame.ToMesh(shape.Position), extent = frame.ExtentOf(shape);
        tree.Query(middle - extent, middle + extent, ref search);
        (normal, depth) = (search.Normal, search.Depth);
        // Depth starts at 0 and only grows, so 0 means no contact.
        return depth > 0;
    }

    public void Visit(int triangle)
    {
        var axis = shape.Axis;
        frame.Corners(tree, triangle, shape.Position - axis / 2, out var a, out var b, out var c);
        if ((shape.IsRound
                ? Capsules.Contact(a, b, c, axis, shape.Radius, out var normal, out var depth)
                : ConvexPair.Contact(shape with { Position = default }, ConvexShape.Triangle(a, b, c), out normal, out depth)) && depth > Depth)
            (Normal, Depth) = (normal, depth);
    }
}
