/*
 * Records actors before there is a scene to put them in. A description holds the pose and kind of
 * an actor and a list of delegates, one for each collider added; scene_create_rigidactor_by_desc
 * makes the actor and then plays that list back on it. Descriptions of actors can also be gathered
 * in a scene description.
 */
using ZPhysx;

namespace VeltEngine.Physics;

public static unsafe partial class PhysicsLibrary
{
    public static nint rigidactor_desc_create() => new ActorDescription().Handle;
    public static void rigidactor_desc_release(nint desc) => Description(desc)?.Release();

    public static void rigidactor_desc_set_baseinfo(nint desc, bool isStatic, bool kinematic, in Vector3 p, in Quaternion q)
    {
        if (Description(desc) is { } found)
            (found.IsStatic, found.IsKinematic, found.Position, found.Rotation) = (isStatic, kinematic, p.Fast(), q.Fast());
    }

    public static bool rigidactor_desc_isstatic(nint desc) => Description(desc)?.IsStatic ?? false;
    /// <summary>
    /// Boxes, spheres and capsules need no mesh, so the cache argument is ignored here; the two
    /// mesh kinds below pass it on.
    /// </summary>
    public static void rigidactor_desc_add_box(nint desc, in BoxDesc d) => Add(desc, d, (a, _, d) => rigidactor_add_boxcollider(a, d));
    public static void rigidactor_desc_add_sphere(nint desc, in SphereDesc d) => Add(desc, d, (a, _, d) => rigidactor_add_spherecollider(a, d));
    public static void rigidactor_desc_add_capsule(nint desc, in CapsuleDesc d) => Add(desc, d, (a, _, d) => rigidactor_add_capsulecollider(a, d));
    public static void rigidactor_desc_add_convexmesh(nint desc, in ConvexMeshDesc d) => Add(desc, d, (a, cache, d) => rigidactor_add_convexcollider(a, d, cache));
    public static void rigidactor_desc_add_trianglemesh(nint desc, in TriangleMeshDesc d) => Add(desc, d, (a, cache, d) => rigidactor_add_meshcollider(a, d, cache));

    /// <summary>Its meshes are those of the cache.</summary>
    public static ulong scene_create_rigidactor_by_desc(nint scene, nint cache, nint desc, ulong userdata)
    {
        // Description and scene are both checked before anything is made, so a bad handle leaves
        // no actor behind.
        if (Description(desc) is not { } found || Scene(scene) is not { } into)
            return 0;
        var actor = new RigidActorId(scene, into.AddActor(found.IsStatic, found.IsKinematic, found.Position, found.Rotation, userdata).Handle);
        // Colliders are made in the order they were added. The description is only read, so it can
        // serve for further actors, each with its own cache.
        foreach (var add in found.Colliders)
            add(actor, cache);
        return actor.PoolId;
    }

    public static nint scene_desc_create() => new SceneDescription().Handle;
    public static void scene_desc_release(nint desc) => LibraryObject.Find<SceneDescription>(desc)?.Release();

    /// <summary>The actor's description may be released afterwards.</summary>
    public static void scenedesc_add_rigidactor(nint scene, nint actor)
    {
        if (Description(actor) is { } found)
            LibraryObject.Find<SceneDescription>(scene)?.Actors.Add(found);
    }

    static ActorDescription? Description(nint desc) => LibraryObject.Find<ActorDescription>(desc);

    /// <summary>
    /// Takes the collider by value because a lambda cannot capture an in parameter. The closure
    /// keeps that copy, so the caller's struct may change or go once the call is over.
    /// </summary>
    static void Add<T>(nint desc, T collider, Func<RigidActorId, nint, T, ulong> add) => Description(desc)?.Colliders.Add((actor, cache) => add(actor, cache, collider));
}
