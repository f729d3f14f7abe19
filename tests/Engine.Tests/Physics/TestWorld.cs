/*
 * Wraps the native physics calls so that a test can place a collider in a scene of its own with
 * one call. The constructor makes the scene first and then Ground, which stands at the origin
 * unturned, so positions of colliders on it can be read as world positions. The ids carry the
 * scene's handle and are of use until Dispose releases it.
 */
using ZPhysx;
using static VeltEngine.Physics.PhysicsLibrary;

namespace VeltEngine.Tests.Physics;

/// <summary>A scene with one static actor in the middle of the world.</summary>
sealed unsafe class TestWorld : IDisposable
{
    public readonly nint Scene;
    public readonly RigidActorId Ground;

    public TestWorld(nint options = 0)
    {
        Scene = options == 0 ? scene_create() : scene_create_with_options(options);
        Ground = Actor(default, isStatic: true);
    }

    public RigidActorId Actor(Vector3 position, bool isStatic = false) =>
        new(Scene, scene_create_rigidactor(Scene, isStatic, !isStatic, position, Quaternion.Identity, 0));

    public ColliderId Box(Vector3 position, Vector3 halfSize, Quaternion? rotation = null, RigidActorId? on = null, bool isTrigger = false, ushort group = 0) =>
        new(Scene, rigidactor_add_boxcollider(on ?? Ground, new() { CommonDesc = Common(position, rotation, isTrigger, group), HalfSize = halfSize }));

    public ColliderId Sphere(Vector3 position, float radius, RigidActorId? on = null, bool isTrigger = false, ushort group = 0) =>
        new(Scene, rigidactor_add_spherecollider(on ?? Ground, new() { CommonDesc = Common(position, null, isTrigger, group), Radius = radius }));

    public ColliderId Capsule(Vector3 position, Quaternion rotation, float radius, float height) =>
        new(Scene, rigidactor_add_capsulecollider(Ground, new() { CommonDesc = Common(position, rotation, false, 0), Radius = radius, Height = height }));

    public ColliderId Mesh(Vector3[] vertices, ushort[] indices, Vector3? position = null, Quaternion? rotation = null, Vector3? scale = null)
    {
        // Native code gets bare pointers, so the arrays are pinned to keep the garbage collector
        // from moving them during the calls.
        fixed (Vector3* v = vertices)
        fixed (ushort* i = indices)
        {
            var mesh = trianglemesh_create(1, v, (uint)vertices.Length, i, (uint)indices.Length);
            // A missing scale becomes 1, because the default vector is zero and would shrink the
            // mesh to a point.
            return new(Scene, rigidactor_add_meshcollider_sm(Ground, new() { CommonDesc = Common(position ?? default, rotation, false, 0), Scale = scale ?? Vector3.One }, mesh));
        }
    }

    public ColliderId Convex(Vector3[] vertices, Vector3 position, Vector3 scale)
    {
        fixed (Vector3* v = vertices)
            return new(Scene, rigidactor_add_convexcollider_sm(Ground, new() { CommonDesc = Common(position, null, false, 0), Scale = scale }, convexmesh_create(1, v, (uint)vertices.Length)));
    }

    /// <summary>
    /// The direction is passed on as given, so callers hand in unit vectors. A mask of -1 has all
    /// its bits set.
    /// </summary>
    public static QueryCastInfo Way(Vector3 from, Vector3 direction, float length, SceneQueryFlag flags = 0) =>
        new() { Mask = -1, OriginPos = from, Dir = direction, MaxDistance = length, QueryFlag = flags };

    public void Dispose() => scene_release(Scene);

    /// <summary>
    /// A missing rotation has to become the identity, as the default quaternion is all zeros and
    /// describes no rotation. One group number serves both queries and simulation.
    /// </summary>
    static ColliderCommon Common(Vector3 position, Quaternion? rotation, bool isTrigger, ushort group) =>
        new() { Pose = new(position, rotation ?? Quaternion.Identity), IsTrigger = isTrigger, QueryGroup = group, SimulationGroup = group };
}
