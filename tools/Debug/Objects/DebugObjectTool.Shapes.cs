/*
 * Builds the shapes that stand for cubes, spheres, rays, hit areas and colliders. Each Add method
 * works out place, rotation and size, has Make turn them into a node, and hands that to AddObject,
 * which names it and keeps it under its ObjType. A hit area or collider of a kind not handled here
 * adds nothing.
 */
using Orvex.ZGame;
using VeltEngine;
using ZPhysx.Easy;
using Zproto;

namespace Orvex.Utility.Editor;

public static partial class DebugObjectTool
{
    /// <summary>
    /// The ball at a ray's start is twice as wide as the bar, so it stays visible around it and
    /// shows which end is the beginning.
    /// </summary>
    const float RayWidth = 0.05f, RayStart = 0.1f;

    public static void AddCube(Vector3 pos, Quaternion rot, Vector3 scale, string? name) => AddObject(ObjType.ECube, Make(ShapeKind.Cube, pos, rot, scale), name);

    public static void AddSphere(Vector3 pos, Vector3 scale, string? name) => AddObject(ObjType.ESphere, Make(ShapeKind.Sphere, pos, Quaternion.Identity, scale), name);

    /// <summary>A ball lies where it begins.</summary>
    public static void AddRay(Vector3 rootPos, Vector3 dir, float length, string? name)
    {
        var root = new Scenode("ray");
        // The bar's position is its middle, so half the length is added along Z: a length of 4
        // puts the middle at 2 and the bar from 0 to 4. Passing false keeps these numbers relative
        // to the root.
        Make(ShapeKind.Cube, new(0, 0, length * 0.5f), Quaternion.Identity, new(RayWidth, RayWidth, length)).Transform.SetParent(root.Transform, false);
        Make(ShapeKind.Sphere, Vector3.Zero, Quaternion.Identity, Vector3.One * RayStart).Transform.SetParent(root.Transform, false);
        root.Transform.SetPositionAndRotation(rootPos, Quaternion.LookRotation(dir, Vector3.Up));
        AddObject(ObjType.ERay, root, name);
    }

    /// <summary>The area stands on the place of the hit, as the test of it does.</summary>
    public static void AddHitBox(Vector3 hitPos, Quaternion hitRot, HitData hitData, string? name)
    {
        // What P1 to P3 mean depends on the area. Round areas take P3 as height and P1 as radius,
        // but an annulus is drawn with P2 as radius; a cube takes P2, P3 and P1 as X, Y and Z. A
        // sector is shown as a whole cylinder.
        var (p1, p2, p3) = (hitData.P1, hitData.P2, hitData.P3);
        (ShapeKind Kind, Vector3 Size)? area = hitData.HitArea switch
        {
            EDamageAreaType.DamageCylinder or EDamageAreaType.DamageSector => (ShapeKind.Cylinder, new(2 * p1, p3, 2 * p1)),
            EDamageAreaType.DamageCube => (ShapeKind.Cube, new(p2, p3, p1)),
            EDamageAreaType.DamageAnnulus => (ShapeKind.Cylinder, new(2 * p2, p3, 2 * p2)),
            EDamageAreaType.DamageSphere => (ShapeKind.Sphere, Vector3.One * (2 * p1)),
            _ => null,
        };
        if (area is not var (kind, size))
            return;
        // Raises the shape by half its height along the turned up axis, so that its foot is at
        // hitPos: a height of 3 lifts the middle by 1.5.
        var middle = hitPos + hitRot * Vector3.Up * (size.Y * 0.5f);
        // Only the cylinder's Y scale is halved, which fits a mesh two units high at scale one.
        // This must come after the middle is computed, since that needs the full height.
        AddObject(ObjType.EHitBox, Make(kind, middle, hitRot, kind == ShapeKind.Cylinder ? size with { Y = size.Y * 0.5f } : size), name);
    }

    /// <summary>Other kinds than boxes, capsules and spheres show nothing.</summary>
    public static void AddCollider(Collider? collider, string? name)
    {
        (Vector3 Size, Quaternion Turn)? box = collider switch
        {
            BoxCollider => (collider.Bounds.Size, collider.GlobalRotation),
            CapsuleCollider => (collider.Bounds.Size, collider.GlobalRotation * Quaternion.Inverse(CapsuleCollider.IdentityY)),
            SphereCollider sphere => (Vector3.One * (2 * sphere.Radius), collider.GlobalRotation),
            _ => null,
        };
        // A null collider falls to the default arm above and gives no box, so collider is not null
        // here. Spheres are drawn as cubes too: a radius of 0.5 gives an edge of 1.
        if (box is var (size, turn))
            AddObject(ObjType.ECollider, Make(ShapeKind.Cube, collider!.GlobalPosition, turn, size), name);
    }

    static Scenode Make(ShapeKind kind, Vector3 pos, Quaternion rot, Vector3 scale)
    {
        var shape = Shapes.Make(kind);
        shape.Transform.SetPositionAndRotation(pos, rot);
        shape.Transform.LocalScale = scale;
        return shape;
    }
}
