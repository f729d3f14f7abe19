/*
 * Exposes a flat, handle-based physics API: static methods that pass scenes, options, meshes,
 * caches and descriptions as nint, and new actors and colliders back as ulong ids. A caller starts
 * with a scene handle, creates actors under it, and joins that handle and the returned id in a
 * RigidActorId for the rigidactor_ methods. Collider methods take a ColliderId in the same way.
 * Queries answer through a bool with out values, or through a buffer the caller owns. All nint
 * handles look alike to the compiler, so passing a mesh where a cache belongs still compiles.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace VeltEngine.Physics;

/// <summary>
/// The class declares no fields, so the caller has to keep the handles it receives. Raw pointers in
/// the signatures refer to caller memory; a managed array must be pinned with fixed while such a
/// call runs.
/// </summary>
public static unsafe class PhysicsLibrary
{
    // process
    public static int set_pxallocator(nint alloc, nint free) => throw null!;
    /// <summary>
    /// The result is a bare address that carries no length, so remember the size that was
    /// requested.
    /// </summary>
    public static nint get_gbuffer(int slot, int size) => throw null!;
    /// <summary>
    /// Takes the same nint type that the submit delegate of scene_options_set_cpu_dispatcher
    /// receives, so a worker can pass its value straight on. The name couples running with release,
    /// so treat the handle as spent afterwards.
    /// </summary>
    public static void task_run_and_release(nint task) => throw null!;

    // options
    public static nint scene_options_create() => throw null!;
    public static void scene_options_release(nint options) => throw null!;
    public static void scene_options_set_gravity(nint options, in Vector3 v) => throw null!;
    public static void scene_options_set_timestep(nint options, float dt) => throw null!;
    /// <summary>
    /// Both groups are ushort, like QueryGroup and SimulationGroup in ColliderCommon. An unchecked
    /// cast from int wraps, so 65536 would arrive as group 0.
    /// </summary>
    public static void scene_options_enable_collision(nint options, ushort a, ushort b) => throw null!;
    public static void scene_options_set_cpu_dispatcher(nint options, uint workers, Action<nint> submit) => throw null!;

    // scene
    public static nint scene_create() => throw null!;
    /// <summary>
    /// The options handle comes from scene_options_create and has its own release method, so its
    /// lifetime is managed apart from the scene's.
    /// </summary>
    public static nint scene_create_with_options(nint options) => throw null!;
    public static void scene_release(nint scene) => throw null!;
    public static void scene_set_current(nint scene) => throw null!;
    /// <summary>
    /// Has no scene argument, so the scene concerned can't be read from the call itself; check
    /// which scene was made current before using it.
    /// </summary>
    public static void scene_dispose_current() => throw null!;
    /// <summary>
    /// The data is an opaque 64-bit number. A managed object can't be stored in it directly, so
    /// pass an index or a converted GCHandle and keep the object reachable elsewhere.
    /// </summary>
    public static void scene_set_userdata(nint scene, ulong data) => throw null!;
    public static ulong scene_get_userdata(nint scene) => throw null!;
    public static void scene_simulate(nint scene, float dt) => throw null!;
    /// <summary>
    /// Splits the step that scene_simulate takes in one call: pair each begin with
    /// scene_end_simulate on the same scene.
    /// </summary>
    public static void scene_begin_simulate(nint scene, float dt) => throw null!;
    /// <summary>
    /// The scratch block is passed as an address with a separate size. Keep the memory in place
    /// until scene_end_simulate, because the step spans both calls.
    /// </summary>
    public static void scene_begin_simulate2(nint scene, float dt, nint scratch, uint size) => throw null!;
    public static void scene_end_simulate(nint scene) => throw null!;
    public static void scene_process_events(nint scene) => throw null!;
    public static void scene_flushqueryupdates(nint scene) => throw null!;
    public static void scene_forcedynamictreerebuild(nint scene, bool statics, bool dynamics) => throw null!;
    public static bool scene_obj_isvalid(nint scene, ulong handle) => throw null!;
    /// <summary>
    /// The four add and remove callbacks share one delegate type, so registering a collider handler
    /// for actors compiles. The nullable parameter lets a caller pass null. The delegate's nint and
    /// ulong match the types and order of RigidActorId's constructor.
    /// </summary>
    public static void scene_set_rbaddcallback(nint scene, Action<nint, ulong>? cb) => throw null!;
    public static void scene_set_rbremovecallback(nint scene, Action<nint, ulong>? cb) => throw null!;
    public static void scene_set_cldaddcallback(nint scene, Action<nint, ulong>? cb) => throw null!;
    public static void scene_set_cldremovecallback(nint scene, Action<nint, ulong>? cb) => throw null!;
    /// <summary>
    /// The last two ulong arguments have the same type, so a handler that mixes up their order gets
    /// no compiler error.
    /// </summary>
    public static void scene_set_tet_callback(nint scene, Action<nint, ulong, ulong>? cb) => throw null!;
    public static void scene_set_txt_callback(nint scene, Action<nint, ulong, ulong>? cb) => throw null!;
    public static void scene_set_change_callback(nint scene, Action<nint, int>? cb) => throw null!;
    /// <summary>
    /// Returns only the id; build new RigidActorId(scene, id) before calling the rigidactor_
    /// methods. The two adjacent bools are easily swapped, so named arguments help.
    /// </summary>
    public static ulong scene_create_rigidactor(nint scene, bool isStatic, bool kinematic, in Vector3 p, in Quaternion q, ulong userdata) => throw null!;
    /// <summary>
    /// Both cache and desc are nint, with the cache first. The description comes from
    /// rigidactor_desc_create and the cache from create_meshcache.
    /// </summary>
    public static ulong scene_create_rigidactor_by_desc(nint scene, nint cache, nint desc, ulong userdata) => throw null!;
    public static ulong scene_add_cct(nint scene, in Vector3 p, in CCTDesc desc, ulong userdata) => throw null!;
    /// <summary>
    /// C# requires hit to be assigned on every normal return, so it can be read even after false;
    /// test the bool before using its contents.
    /// </summary>
    public static bool scene_raycast(nint scene, in QueryCastInfo c, out RaycastHit hit) => throw null!;
    /// <summary>
    /// The pointer has no length of its own, so room is the only limit passed along: with
    /// stackalloc RaycastHit[16], pass 16. The count comes back as int although room is uint.
    /// </summary>
    public static int scene_raycastall(nint scene, in QueryCastInfo c, RaycastHit* into, uint room) => throw null!;
    public static bool scene_spherecast(nint scene, in QueryCastInfo c, float radius, out RaycastHit hit) => throw null!;
    public static int scene_spherecastall(nint scene, in QueryCastInfo c, float radius, RaycastHit* into, uint room) => throw null!;
    /// <summary>
    /// Radius comes before height here, while capsulecollider_set_shape takes height first. A
    /// capsule of radius 0.5 and height 2 is therefore passed as 0.5, 2 here and as 2, 0.5 there.
    /// </summary>
    public static bool scene_capsulecast(nint scene, in QueryCastInfo c, in Quaternion q, float radius, float height, out RaycastHit hit) => throw null!;
    public static int scene_capsulecastall(nint scene, in QueryCastInfo c, in Quaternion q, float radius, float height, RaycastHit* into, uint room) => throw null!;
    /// <summary>
    /// The half extents come before the rotation, whereas scene_ovlapbox takes position, rotation,
    /// then half extents.
    /// </summary>
    public static bool scene_boxcast(nint scene, in QueryCastInfo c, in Vector3 half, in Quaternion q, out RaycastHit hit) => throw null!;
    public static int scene_boxcastall(nint scene, in QueryCastInfo c, in Vector3 half, in Quaternion q, RaycastHit* into, uint room) => throw null!;
    public static bool scene_ovlapsphere(nint scene, in Vector3 p, float radius, in QueryMask m, SceneQueryFlag f) => throw null!;
    /// <summary>
    /// Fills a buffer of ulong ids, not RaycastHit values, so no point, normal or distance comes
    /// with a result. It returns uint, unlike the int of the cast methods.
    /// </summary>
    public static uint scene_ovlapsphere_gethits(nint scene, in Vector3 p, float radius, in QueryMask m, SceneQueryFlag f, ulong* into, uint room) => throw null!;
    public static bool scene_ovlapbox(nint scene, in Vector3 p, in Quaternion q, in Vector3 half, in QueryMask m, SceneQueryFlag f) => throw null!;
    public static uint scene_ovlapbox_gethits(nint scene, in Vector3 p, in Quaternion q, in Vector3 half, in QueryMask m, SceneQueryFlag f, ulong* into, uint room) => throw null!;
    public static bool scene_ovlapcapsule(nint scene, in Vector3 p, in Quaternion q, float radius, float height, in QueryMask m, SceneQueryFlag f) => throw null!;
    public static uint scene_ovlapcapsule_gethits(nint scene, in Vector3 p, in Quaternion q, float radius, float height, in QueryMask m, SceneQueryFlag f, ulong* into, uint room) => throw null!;
    /// <summary>
    /// The mesh is a direct nint handle rather than a mesh id with a cache.
    /// </summary>
    public static bool scene_ovlapconvex(nint scene, nint mesh, in Vector3 p, in Quaternion q, in Vector3 scale, in QueryMask m, SceneQueryFlag f) => throw null!;
    public static uint scene_ovlapconvex_gethits(nint scene, nint mesh, in Vector3 p, in Quaternion q, in Vector3 scale, in QueryMask m, SceneQueryFlag f, ulong* into, uint room) => throw null!;

    // geometry
    public static bool compute_penetration_sphere(in Vector3 p, float radius, in ColliderId c, out Vector3 dir, out float depth) => throw null!;
    public static bool compute_penetration_capsule(in Vector3 p, in Quaternion q, float radius, float height, in ColliderId c, out Vector3 dir, out float depth) => throw null!;
    /// <summary>
    /// Both colliders have the same type, so swapping them compiles. Keep the order in mind when
    /// applying dir, which describes a separation between the two.
    /// </summary>
    public static bool compute_penetration_cc(in ColliderId first, in ColliderId second, out Vector3 dir, out float depth) => throw null!;
    public static float geometry_get_closest_point(in Vector3 p, in ColliderId c, out Vector3 closest) => throw null!;
    /// <summary>
    /// Returns two corners, not a centre and size. With min (0, 0, 0) and max (2, 4, 6), the centre
    /// is (1, 2, 3) and the half extents are also (1, 2, 3).
    /// </summary>
    public static void geometry_get_worldbounds(in ColliderId c, out Vector3 min, out Vector3 max) => throw null!;

    // actors
    public static ulong rigidactor_add_boxcollider(in RigidActorId a, in BoxDesc d) => throw null!;
    public static ulong rigidactor_add_spherecollider(in RigidActorId a, in SphereDesc d) => throw null!;
    public static ulong rigidactor_add_capsulecollider(in RigidActorId a, in CapsuleDesc d) => throw null!;
    public static ulong rigidactor_add_convexcollider(in RigidActorId a, in ConvexMeshDesc d, nint cache) => throw null!;
    /// <summary>
    /// Takes the mesh by number: the description holds MeshId, and cache is the second handle
    /// passed along with it.
    /// </summary>
    public static ulong rigidactor_add_meshcollider(in RigidActorId a, in TriangleMeshDesc d, nint cache) => throw null!;
    public static ulong rigidactor_add_convexcollider_sm(in RigidActorId a, in ConvexMeshDesc d, nint mesh) => throw null!;
    /// <summary>
    /// Differs from rigidactor_add_meshcollider in its last argument, which is a mesh handle
    /// instead of a cache. Both are nint, so the compiler can't catch a mix-up.
    /// </summary>
    public static ulong rigidactor_add_meshcollider_sm(in RigidActorId a, in TriangleMeshDesc d, nint mesh) => throw null!;
    public static void rigidactor_get_position(in RigidActorId a, out Vector3 p) => throw null!;
    public static void rigidactor_set_position(in RigidActorId a, in Vector3 p) => throw null!;
    public static void rigidactor_get_rotation(in RigidActorId a, out Quaternion q) => throw null!;
    public static void rigidactor_set_rotation(in RigidActorId a, in Quaternion q) => throw null!;
    public static void rigidactor_get_pose(in RigidActorId a, out Vector3 p, out Quaternion q) => throw null!;
    public static void rigidactor_set_pose(in RigidActorId a, in Vector3 p, in Quaternion q) => throw null!;
    public static ulong rigidactor_get_userdatga(in RigidActorId a) => throw null!;
    public static void rigidactor_set_userdatga(in RigidActorId a, ulong data) => throw null!;
    public static int rigidactor_get_collider_count(in RigidActorId a) => throw null!;
    /// <summary>
    /// Pairs with rigidactor_get_collider_count for walking an actor's colliders by index. The
    /// result is a raw ulong id, to be put in a ColliderId before calling collider methods.
    /// </summary>
    public static ulong rigidactor_get_collider(in RigidActorId a, int i) => throw null!;
    public static void rigidactor_remove_collider(in RigidActorId a, in ColliderId c) => throw null!;
    /// <summary>
    /// Source and target have the same type, so only their order tells them apart: from first, to
    /// second.
    /// </summary>
    public static bool rigidactor_move_colliders(in RigidActorId from, in RigidActorId to) => throw null!;
    public static bool rigidactor_take_collider(in RigidActorId a, in ColliderId c) => throw null!;
    public static bool rigidactor_is_valid(in RigidActorId a) => throw null!;
    public static bool rigidactor_is_static(in RigidActorId a) => throw null!;
    public static bool rigidactor_is_kinematic(in RigidActorId a) => throw null!;
    public static bool rigidactor_is_sleeping(in RigidActorId a) => throw null!;
    public static bool rigidactor_get_enabled(in RigidActorId a) => throw null!;
    public static void rigidactor_set_enabled(in RigidActorId a, bool on) => throw null!;
    public static void rigidactor_set_kinematic(in RigidActorId a, bool on) => throw null!;
    public static bool rigidactor_getflag(in RigidActorId a, int flag) => throw null!;
    /// <summary>
    /// The flag is an int here, a byte in rigidactor_set_dynamic_flag and a ushort in
    /// rigidactor_set_dynamic_lock_flag. The three sets of flags are separate, and an unchecked
    /// cast to byte turns 256 into 0.
    /// </summary>
    public static void rigidactor_setflag(in RigidActorId a, int flag, bool on) => throw null!;
    public static void rigidactor_wakeup(in RigidActorId a) => throw null!;
    public static void rigidactor_put_to_sleep(in RigidActorId a) => throw null!;
    public static void rigidactor_release(in RigidActorId a) => throw null!;
    public static void rigidactor_get_velocity(in RigidActorId a, out Vector3 v) => throw null!;
    /// <summary>
    /// The caller must decide about waking the actor on each call. The pose setters have no such
    /// argument, so use rigidactor_wakeup beside them where waking matters.
    /// </summary>
    public static void rigidactor_set_velocity(in RigidActorId a, in Vector3 v, bool wake) => throw null!;
    public static void rigidactor_get_angular_velocity(in RigidActorId a, out Vector3 v) => throw null!;
    public static void rigidactor_set_angular_velocity(in RigidActorId a, in Vector3 v, bool wake) => throw null!;
    public static void rigidactor_add_force(in RigidActorId a, in Vector3 v, int mode, bool wake) => throw null!;
    public static void rigidactor_add_torque(in RigidActorId a, in Vector3 v, int mode, bool wake) => throw null!;
    public static void rigidactor_set_dynamic_flag(in RigidActorId a, byte flag, bool on) => throw null!;
    public static bool rigidactor_get_dynamic_flag(in RigidActorId a, byte flag) => throw null!;
    public static void rigidactor_set_dynamic_lock_flag(in RigidActorId a, ushort flag, bool on) => throw null!;
    public static bool rigidactor_get_dynamic_lock_flag(in RigidActorId a, ushort flag) => throw null!;
    public static void rigidactor_set_mass(in RigidActorId a, float v) => throw null!;
    public static float rigidactor_get_mass(in RigidActorId a) => throw null!;
    public static void rigidactor_set_linear_damping(in RigidActorId a, float v) => throw null!;
    public static float rigidactor_get_linear_damping(in RigidActorId a) => throw null!;
    public static void rigidactor_set_angular_damping(in RigidActorId a, float v) => throw null!;
    public static float rigidactor_get_angular_damping(in RigidActorId a) => throw null!;
    /// <summary>
    /// Chosen per actor, while the delegate itself is registered per scene through
    /// scene_set_rbremovecallback; rigidactor_ignore_remove_callback is the opposite switch.
    /// </summary>
    public static void rigidactor_receive_remove_callback(in RigidActorId a) => throw null!;
    public static void rigidactor_ignore_remove_callback(in RigidActorId a) => throw null!;

    // colliders
    public static int collider_get_type(in ColliderId c) => throw null!;
    public static bool collider_is_valid(in ColliderId c) => throw null!;
    /// <summary>
    /// The owner arrives as a raw ulong, so combine it with the scene handle in a RigidActorId
    /// before using it.
    /// </summary>
    public static bool collider_get_rigid(in ColliderId c, out ulong actor) => throw null!;
    public static nint collider_get_meshobj(in ColliderId c) => throw null!;
    public static ulong collider_get_userdata(in ColliderId c) => throw null!;
    public static void collider_set_userdata(in ColliderId c, ulong data) => throw null!;
    public static void collider_get_local_pose(in ColliderId c, out Vector3 p, out Quaternion q) => throw null!;
    public static void collider_set_local_pose(in ColliderId c, in Vector3 p, in Quaternion q) => throw null!;
    public static void collider_get_local_position(in ColliderId c, out Vector3 p) => throw null!;
    public static void collider_set_local_position(in ColliderId c, in Vector3 p) => throw null!;
    public static void collider_get_local_rotation(in ColliderId c, out Quaternion q) => throw null!;
    public static void collider_set_local_rotation(in ColliderId c, in Quaternion q) => throw null!;
    /// <summary>
    /// This class has no matching getter for scale, so a caller that needs the value later has to
    /// store it.
    /// </summary>
    public static void collider_set_scale(in ColliderId c, in Vector3 scale) => throw null!;
    public static ushort collider_get_query_group(in ColliderId c) => throw null!;
    public static ushort collider_get_simulation_group(in ColliderId c) => throw null!;
    public static bool collider_set_query_group(in ColliderId c, ushort group) => throw null!;
    public static bool collider_set_simulation_group(in ColliderId c, ushort group) => throw null!;
    /// <summary>
    /// Takes both groups in one call, query first. Both are ushort, so swapped arguments compile.
    /// </summary>
    public static bool collider_set_groups(in ColliderId c, ushort query, ushort simulation) => throw null!;
    public static bool collider_getflag(in ColliderId c, int flag) => throw null!;
    public static void collider_setflag(in ColliderId c, int flag, bool on) => throw null!;
    public static bool collider_getenabled(in ColliderId c) => throw null!;
    public static void collider_setenable(in ColliderId c, bool on) => throw null!;
    public static bool collider_gettrigger(in ColliderId c) => throw null!;
    public static void collider_settrigger(in ColliderId c, bool on) => throw null!;
    public static bool collider_raycast(in ColliderId c, in Vector3 origin, in Vector3 dir, float distance, out RaycastHit hit) => throw null!;
    public static void collider_receive_remove_callback(in ColliderId c) => throw null!;
    public static void collider_ignore_remove_callback(in ColliderId c) => throw null!;
    public static bool boxcollider_get_size(in ColliderId c, out Vector3 size) => throw null!;
    public static bool boxcollider_set_size(in ColliderId c, in Vector3 size) => throw null!;
    /// <summary>
    /// The size of a sphere is one float, its radius, whereas boxcollider_get_size returns a
    /// Vector3.
    /// </summary>
    public static bool spherecollider_get_size(in ColliderId c, out float radius) => throw null!;
    public static bool spherecollider_set_size(in ColliderId c, float radius) => throw null!;
    public static bool capsulecollider_get_radius(in ColliderId c, out float radius) => throw null!;
    public static bool capsulecollider_set_radius(in ColliderId c, float radius) => throw null!;
    public static bool capsulecollider_get_height(in ColliderId c, out float height) => throw null!;
    public static bool capsulecollider_set_height(in ColliderId c, float height) => throw null!;
    /// <summary>
    /// Height comes first, the reverse of the radius and height order in the capsule queries.
    /// </summary>
    public static bool capsulecollider_set_shape(in ColliderId c, float height, float radius) => throw null!;
    public static ulong cct_get_userdatga(in CharacterControllerId t) => throw null!;
    public static void cct_set_userdatga(in CharacterControllerId t, ulong data) => throw null!;

    // meshes and caches
    public static nint trianglemesh_create(int id, Vector3* v, uint n, ushort* i, uint m) => throw null!;
    /// <summary>
    /// Indices are ushort, so the highest vertex they can address is 65535, which limits one
    /// indexed mesh to 65536 addressable vertices.
    /// </summary>
    public static nint trianglemesh_create_fast(int id, Vector3* v, uint n, ushort* i, uint m) => throw null!;
    public static nint convexmesh_create(int id, Vector3* v, uint n) => throw null!;
    public static nint convexmesh_create_fast(int id, Vector3* v, uint n) => throw null!;
    public static void mesh_release(nint mesh) => throw null!;
    public static int mesh_getid(nint mesh) => throw null!;
    public static nint mesh_getowner(nint mesh) => throw null!;
    public static int mesh_get_ref(nint mesh) => throw null!;
    /// <summary>
    /// One method covers both directions: add is true to take a reference and false to give one up.
    /// Keep the calls balanced; mesh_get_ref reads the count.
    /// </summary>
    public static void mesh_change_ref(nint mesh, bool add) => throw null!;
    public static bool convexmesh_get_info(nint mesh, out int vertices, out int triangles) => throw null!;
    public static bool trianglemesh_get_info(nint mesh, out int vertices, out int triangles) => throw null!;
    public static bool convexmesh_get_meshdata(nint mesh, Vector3* v, int* i) => throw null!;
    /// <summary>
    /// Neither buffer has a length argument, so size them first from trianglemesh_get_info. At
    /// three indices per triangle, 12 triangles need 36 ints. The indices are int here, although
    /// creation takes ushort.
    /// </summary>
    public static bool trianglemesh_get_meshdata(nint mesh, Vector3* v, int* i) => throw null!;
    public static nint create_meshcache() => throw null!;
    public static void meshcache_release(nint cache) => throw null!;
    /// <summary>
    /// Counts come before their pointers and are int, whereas trianglemesh_create puts each pointer
    /// first and uses uint counts.
    /// </summary>
    public static void meshcache_add_triangle_mesh(nint cache, int id, int n, Vector3* v, int m, ushort* i) => throw null!;
    public static void meshcache_add_convex_mesh(nint cache, int id, int n, Vector3* v) => throw null!;
    public static bool meshcache_remove_triangle_mesh(nint cache, int id) => throw null!;
    public static bool meshcache_remove_convex_mesh(nint cache, int id) => throw null!;
    public static bool meshcache_get_convexmeshinfo(nint cache, int id, out int vertices, out int triangles) => throw null!;
    public static bool meshcache_get_convextrianglemesh(nint cache, int id, Vector3* v, int* i) => throw null!;
    /// <summary>
    /// The returned address is only usable together with length. Copy the bytes out before handing
    /// the buffer to release_buffer.
    /// </summary>
    public static nint meshcache_pack(nint cache, out int length) => throw null!;
    public static void release_buffer(nint buffer) => throw null!;

    // descriptions
    public static nint rigidactor_desc_create() => throw null!;
    public static void rigidactor_desc_release(nint desc) => throw null!;
    /// <summary>
    /// The description collects data ahead of the actor: set this base state, add shapes, then pass
    /// it to scene_create_rigidactor_by_desc.
    /// </summary>
    public static void rigidactor_desc_set_baseinfo(nint desc, bool isStatic, bool kinematic, in Vector3 p, in Quaternion q) => throw null!;
    public static bool rigidactor_desc_isstatic(nint desc) => throw null!;
    public static void rigidactor_desc_add_box(nint desc, in BoxDesc d) => throw null!;
    public static void rigidactor_desc_add_sphere(nint desc, in SphereDesc d) => throw null!;
    public static void rigidactor_desc_add_capsule(nint desc, in CapsuleDesc d) => throw null!;
    public static void rigidactor_desc_add_convexmesh(nint desc, in ConvexMeshDesc d) => throw null!;
    public static void rigidactor_desc_add_trianglemesh(nint desc, in TriangleMeshDesc d) => throw null!;
    public static nint scene_desc_create() => throw null!;
    public static void scene_desc_release(nint desc) => throw null!;
    public static void scenedesc_add_rigidactor(nint scene, nint actor) => throw null!;
}
