using ZPhysx;

namespace VeltEngine.Physics;

/// <summary>
/// Collisions as flat functions over handles. A handle that is not known gives false, 0 or nothing. One thread changes and
/// asks a scene; the task of a step and the cooking of meshes may run on others.
/// </summary>
public static unsafe partial class PhysicsLibrary
{
    public static void task_run_and_release(nint task) => CollisionScene.RunTask(task);

    public static nint scene_options_create() => new SceneOptions().Handle;
    public static void scene_options_release(nint options) => LibraryObject.Find<SceneOptions>(options)?.Release();
    public static void scene_options_set_gravity(nint options, in Vector3 v) => LibraryObject.Find<SceneOptions>(options)?.Gravity = v;
    public static void scene_options_set_timestep(nint options, float dt) => LibraryObject.Find<SceneOptions>(options)?.TimeStep = dt;

    public static void scene_options_enable_collision(nint options, ushort a, ushort b)
    {
        if (LibraryObject.Find<SceneOptions>(options) is not { } found || a >= SceneOptions.Groups || b >= SceneOptions.Groups)
            return;
        found.Collisions[a].Set(b);
        found.Collisions[b].Set(a);
    }

    /// <summary>There is one task in each step, whatever the number of workers.</summary>
    public static void scene_options_set_cpu_dispatcher(nint options, uint workers, TaskCallback submit) =>
        LibraryObject.Find<SceneOptions>(options)?.Submit = submit;

    public static nint scene_create() => new CollisionScene(null).Handle;
    public static nint scene_create_with_options(nint options) => new CollisionScene(LibraryObject.Find<SceneOptions>(options)).Handle;
    public static void scene_release(nint scene) => Scene(scene)?.Release();
    public static void scene_set_userdata(nint scene, ulong data) => Scene(scene)?.UserData = data;
    public static ulong scene_get_userdata(nint scene) => Scene(scene)?.UserData ?? 0;

    /// <summary>A whole step on this thread.</summary>
    public static void scene_simulate(nint scene, float dt)
    {
        Scene(scene)?.Begin(false, dt);
        scene_end_simulate(scene);
    }

    /// <summary>Submits the one task of the step before it returns.</summary>
    public static void scene_begin_simulate(nint scene, float dt) => Scene(scene)?.Begin(true, dt);

    /// <summary>The memory for passing results is not needed.</summary>
    public static void scene_begin_simulate2(nint scene, float dt, nint scratch, uint size) => scene_begin_simulate(scene, dt);

    public static void scene_end_simulate(nint scene) => Scene(scene)?.End();
    public static void scene_process_events(nint scene) => Scene(scene)?.ReportTriggers();
    public static void scene_flushqueryupdates(nint scene) => Scene(scene)?.Refresh();

    /// <summary>The trees keep themselves in shape; this only brings in what has changed.</summary>
    public static void scene_forcedynamictreerebuild(nint scene, bool statics, bool dynamics) => Scene(scene)?.Refresh();

    public static bool scene_obj_isvalid(nint scene, ulong handle) => Scene(scene)?.Find<SceneItem>(handle) != null;
    public static void scene_set_rbaddcallback(nint scene, HandleRemoveAddCallback? cb) => Scene(scene)?.ActorAdded = cb;
    public static void scene_set_rbremovecallback(nint scene, HandleRemoveAddCallback? cb) => Scene(scene)?.ActorRemoved = cb;
    public static void scene_set_cldaddcallback(nint scene, HandleRemoveAddCallback? cb) => Scene(scene)?.ColliderAdded = cb;
    public static void scene_set_cldremovecallback(nint scene, HandleRemoveAddCallback? cb) => Scene(scene)?.ColliderRemoved = cb;
    public static void scene_set_tet_callback(nint scene, CCCallback? cb) => Scene(scene)?.TriggerEntered = cb;
    public static void scene_set_txt_callback(nint scene, CCCallback? cb) => Scene(scene)?.TriggerLeft = cb;

    public static ulong scene_create_rigidactor(nint scene, bool isStatic, bool kinematic, in Vector3 p, in Quaternion q, ulong userdata) =>
        Scene(scene)?.AddActor(isStatic, kinematic, p.Fast(), q.Fast(), userdata).Handle ?? 0;

    public static ulong scene_add_cct(nint scene, in Vector3 p, in CCTDesc desc, ulong userdata) => Scene(scene)?.AddController(p, desc, userdata).Handle ?? 0;
    public static ulong cct_get_userdatga(in CharacterControllerId t) => Scene(t.Scene)?.Find<SceneController>(t.PoolId)?.UserData ?? 0;
    public static void cct_set_userdatga(in CharacterControllerId t, ulong data) => Scene(t.Scene)?.Find<SceneController>(t.PoolId)?.UserData = data;

    static CollisionScene? Scene(nint handle) => LibraryObject.Find<CollisionScene>(handle);
    static SceneActor? Find(in RigidActorId a) => Scene(a.Scene)?.Find<SceneActor>(a.PoolId);
    static SceneCollider? Find(in ColliderId c) => Scene(c.Scene)?.Find<SceneCollider>(c.PoolId);
}
