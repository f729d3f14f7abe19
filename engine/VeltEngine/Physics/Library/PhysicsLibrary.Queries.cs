/*
 * Answers questions about space: what a moving shape hits, what a resting shape overlaps, and how
 * a point, ray or shape lies to one collider. Casts and overlaps turn their arguments into a
 * ConvexShape and hand it to the scene; First, Overlaps and Penetrates hold the steps that the
 * forms share. Questions about one collider go through Current, which refreshes the scene before
 * the lookup. Results go into out parameters or into the caller's buffer, whose size is given as
 * room.
 */
using ZPhysx;

namespace VeltEngine.Physics;

public static unsafe partial class PhysicsLibrary
{
    /// <summary>
    /// A ray is cast as a sphere of radius 0, so it takes the same path as scene_spherecast.
    /// </summary>
    public static bool scene_raycast(nint scene, in QueryCastInfo c, out RaycastHit hit) =>
        First(scene, ConvexShape.Sphere(c.OriginPos.Fast(), 0), c, out hit);

    /// <summary>
    /// The true asks for all hits, where First passes false. The buffer must hold room entries, and
    /// the result is a count, 0 for an unknown scene.
    /// </summary>
    public static int scene_raycastall(nint scene, in QueryCastInfo c, RaycastHit* into, uint room) =>
        Scene(scene)?.Cast(ConvexShape.Sphere(c.OriginPos.Fast(), 0), c, true, into, room) ?? 0;

    public static bool scene_spherecast(nint scene, in QueryCastInfo c, float radius, out RaycastHit hit) =>
        First(scene, ConvexShape.Sphere(c.OriginPos.Fast(), radius), c, out hit);

    public static int scene_spherecastall(nint scene, in QueryCastInfo c, float radius, RaycastHit* into, uint room) =>
        Scene(scene)?.Cast(ConvexShape.Sphere(c.OriginPos.Fast(), radius), c, true, into, room) ?? 0;

    public static bool scene_capsulecast(nint scene, in QueryCastInfo c, in Quaternion q, float radius, float height, out RaycastHit hit) =>
        First(scene, ConvexShape.Capsule(c.OriginPos.Fast(), q.Fast(), radius, height), c, out hit);

    public static int scene_capsulecastall(nint scene, in QueryCastInfo c, in Quaternion q, float radius, float height, RaycastHit* into, uint room) =>
        Scene(scene)?.Cast(ConvexShape.Capsule(c.OriginPos.Fast(), q.Fast(), radius, height), c, true, into, room) ?? 0;

    /// <summary>
    /// Takes half edges, unlike boxcollider_get_size, which gives whole ones: a box 2 wide is
    /// passed as 1.
    /// </summary>
    public static bool scene_boxcast(nint scene, in QueryCastInfo c, in Vector3 half, in Quaternion q, out RaycastHit hit) =>
        First(scene, ConvexShape.Box(c.OriginPos.Fast(), q.Fast(), half.Fast()), c, out hit);

    public static int scene_boxcastall(nint scene, in QueryCastInfo c, in Vector3 half, in Quaternion q, RaycastHit* into, uint room) =>
        Scene(scene)?.Cast(ConvexShape.Box(c.OriginPos.Fast(), q.Fast(), half.Fast()), c, true, into, room) ?? 0;

    public static bool scene_ovlapsphere(nint scene, in Vector3 p, float radius, in QueryMask m, SceneQueryFlag f) =>
        Scene(scene)?.Overlaps(ConvexShape.Sphere(p.Fast(), radius), m, f) ?? false;

    public static uint scene_ovlapsphere_gethits(nint scene, in Vector3 p, float radius, in QueryMask m, SceneQueryFlag f, ulong* into, uint room) =>
        Overlaps(scene, ConvexShape.Sphere(p.Fast(), radius), m, f, into, room);

    public static bool scene_ovlapbox(nint scene, in Vector3 p, in Quaternion q, in Vector3 half, in QueryMask m, SceneQueryFlag f) =>
        Scene(scene)?.Overlaps(ConvexShape.Box(p.Fast(), q.Fast(), half.Fast()), m, f) ?? false;

    public static uint scene_ovlapbox_gethits(nint scene, in Vector3 p, in Quaternion q, in Vector3 half, in QueryMask m, SceneQueryFlag f, ulong* into, uint room) =>
        Overlaps(scene, ConvexShape.Box(p.Fast(), q.Fast(), half.Fast()), m, f, into, room);

    public static bool scene_ovlapcapsule(nint scene, in Vector3 p, in Quaternion q, float radius, float height, in QueryMask m, SceneQueryFlag f) =>
        Scene(scene)?.Overlaps(ConvexShape.Capsule(p.Fast(), q.Fast(), radius, height), m, f) ?? false;

    public static uint scene_ovlapcapsule_gethits(nint scene, in Vector3 p, in Quaternion q, float radius, float height, in QueryMask m, SceneQueryFlag f, ulong* into, uint room) =>
        Overlaps(scene, ConvexShape.Capsule(p.Fast(), q.Fast(), radius, height), m, f, into, room);

    /// <summary>
    /// Has no path of its own: it asks for the handles with room for one and looks only at whether
    /// there was any.
    /// </summary>
    public static bool scene_ovlapconvex(nint scene, nint mesh, in Vector3 p, in Quaternion q, in Vector3 scale, in QueryMask m, SceneQueryFlag f)
    {
        // A buffer of one handle on the stack; what is written there is dropped.
        ulong any;
        return scene_ovlapconvex_gethits(scene, mesh, p, q, scale, m, f, &any, 1) > 0;
    }

    /// <summary>
    /// The hull is not copied or cooked again for a query: place, turn and scale are laid over the
    /// support map the mesh already has. An unknown mesh overlaps nothing.
    /// </summary>
    public static uint scene_ovlapconvex_gethits(nint scene, nint mesh, in Vector3 p, in Quaternion q, in Vector3 scale, in QueryMask m, SceneQueryFlag f, ulong* into, uint room) =>
        LibraryObject.Find<ConvexMesh>(mesh) is { } hull ? Overlaps(scene, ConvexShape.Hull(p.Fast(), q.Fast(), hull.Support, scale.Fast()), m, f, into, room) : 0;

    /// <summary>Gives the way out for the sphere.</summary>
    public static bool compute_penetration_sphere(in Vector3 p, float radius, in ColliderId c, out Vector3 dir, out float depth) =>
        Penetrates(ConvexShape.Sphere(p.Fast(), radius), c, out dir, out depth);

    /// <summary>Gives the way out for the capsule.</summary>
    public static bool compute_penetration_capsule(in Vector3 p, in Quaternion q, float radius, float height, in ColliderId c, out Vector3 dir, out float depth) =>
        Penetrates(ConvexShape.Capsule(p.Fast(), q.Fast(), radius, height), c, out dir, out depth);

    /// <summary>Gives the way out for the first one.</summary>
    public static bool compute_penetration_cc(in ColliderId first, in ColliderId second, out Vector3 dir, out float depth)
    {
        (dir, depth) = (default, 0);
        // The second collider is asked and the first is the shape given to it, which makes the
        // normal point the way the first has to move. Swapping the two would turn the direction
        // round.
        if (Current(first) is not { } moving || Current(second) is not { } still || !still.Contact(moving, out var normal, out depth))
            return false;
        dir = normal.Plain();
        return true;
    }

    /// <summary>Gives how far away the place is.</summary>
    public static float geometry_get_closest_point(in Vector3 p, in ColliderId c, out Vector3 closest)
    {
        // An unknown collider gives back p itself, and so a distance of 0. Check the id first
        // where that matters.
        closest = Current(c)?.ClosestPoint(p.Fast()).Plain() ?? p;
        return Vector3.Distance(p, closest);
    }

    public static void geometry_get_worldbounds(in ColliderId c, out Vector3 min, out Vector3 max)
    {
        // Looked up once, so that both corners come from the same refresh. An unknown collider
        // gives two zero corners.
        var found = Current(c);
        (min, max) = (found?.Min.Plain() ?? default, found?.Max.Plain() ?? default);
    }

    /// <summary>
    /// Tests this one collider without searching the scene, so no mask or query flag plays a part.
    /// </summary>
    public static bool collider_raycast(in ColliderId c, in Vector3 origin, in Vector3 dir, float distance, out RaycastHit hit)
    {
        hit = default;
        // The origin has to be finite and the direction has to yield a usable one before the
        // collider is asked. Meets may change distance, which is only this method's own copy; the
        // hit takes its distance from place.
        if (Current(c) is not { } found || !origin.Fast().IsFinite() || dir.Fast().Direction() is not { } direction
            || !found.Meets(new(ConvexShape.Sphere(origin.Fast(), 0), direction, false), ref distance, out var place))
            return false;
        hit = new() { Point = place.Point.Plain(), Normal = place.Normal.Plain(), ColliderId = found.Handle, Distance = place.Distance };
        return true;
    }

    /// <summary>The collider as it is now, not as it was at the last question.</summary>
    static SceneCollider? Current(in ColliderId c)
    {
        Scene(c.Scene)?.Refresh();
        return Find(c);
    }

    /// <summary>
    /// The hit is cleared first, so a miss or an unknown scene leaves it at default. A null count
    /// compared with 0 is false.
    /// </summary>
    static bool First(nint scene, in ConvexShape shape, in QueryCastInfo c, out RaycastHit hit)
    {
        hit = default;
        // Pinned because the caller's hit may lie in a managed object, which the collector could
        // move while Cast writes through the pointer.
        fixed (RaycastHit* into = &hit)
            return Scene(scene)?.Cast(shape, c, false, into, 1) > 0;
    }

    /// <summary>
    /// The length of a span is an int, so a larger room is cut down: 4000000000 becomes 2147483647
    /// instead of a negative length.
    /// </summary>
    static uint Overlaps(nint scene, in ConvexShape shape, in QueryMask m, SceneQueryFlag f, ulong* into, uint room) =>
        (uint)(Scene(scene)?.Overlaps(shape, m, f, new(into, (int)Math.Min(room, int.MaxValue))) ?? 0);

    /// <summary>
    /// Asks the collider for its contact with the shape, so the normal is the way out for the
    /// shape. The depth is written by Contact itself and only means something when the result is
    /// true.
    /// </summary>
    static bool Penetrates(in ConvexShape shape, in ColliderId c, out Vector3 dir, out float depth)
    {
        (dir, depth) = (default, 0);
        if (!shape.Position.IsFinite() || Current(c) is not { } found || !found.Contact(shape, out var normal, out depth))
            return false;
        dir = normal.Plain();
        return true;
    }
}
