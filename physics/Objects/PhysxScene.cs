/*
 * Wraps a value scene, creates its actors and controllers, and keeps track of whether a step is
 * under way. A step is run whole by Simulate, or split into BeginSimulate and EndSimulate with
 * other work in between. The creating methods end a begun step before they touch the scene.
 * Dispose ends the step, frees the scene and then cuts off the objects that stood for its
 * contents.
 */
using static VeltEngine.Physics.PhysicsLibrary;

namespace ZPhysx.Easy;

/// <summary>Owns a scene, stands for its objects, tells what happens in it and steps it.</summary>
public sealed partial class PhysxScene : IPhysxScene<Collider?>, IDisposable
{
    NonAlloc.PhysxScene scene;
    /// <summary>
    /// True from BeginSimulate to EndSimulate; Simulate leaves it as it is.
    /// </summary>
    bool isSimulating;

    /// <summary>
    /// Takes the scene over: Dispose of this object disposes it too.
    /// </summary>
    public PhysxScene(NonAlloc.PhysxScene scene) => this.scene = scene;

    public NonAlloc.PhysxScene NativeScene => scene;
    public bool IsValid => scene.Handle != 0;
    internal nint Handle => scene.Handle;

    public static PhysxScene Create() => new(NonAlloc.PhysxScene.Create());

    /// <summary>The options stay the caller's.</summary>
    public static PhysxScene Create(SceneOptions options) => new(NonAlloc.PhysxScene.Create(options));

    public void CheckValid()
    {
        if (!IsValid)
            throw new InvalidOperationException("Invalid PhysxScene");
    }

    public RigidActor? CreateRigidActor(bool isStatic, bool isKinematic, Vector3 position, Quaternion rotation, ulong userdata)
    {
        EnsureNotSimulating();
        // The library returns a bare handle, and MakeRigidActor turns it into the object, or into
        // null.
        return this.MakeRigidActor(scene_create_rigidactor(Handle, isStatic, isKinematic, position, rotation, userdata));
    }

    public RigidActor? CreateRigidActorByDesc(MeshCache? meshCache, RigidActorDesc desc, ulong userdata)
    {
        EnsureNotSimulating();
        return this.MakeRigidActor(scene.CreateRigidActorByDesc(meshCache, desc, userdata).Handle);
    }

    public CharacterController? CreateCharacterController(in CCTDesc desc, Vector3 position, ulong userdata)
    {
        EnsureNotSimulating();
        // A handle of 0 means that no controller was made, and gives null instead of an object
        // with nothing behind it.
        return scene.CreateCharacterController(desc, position, userdata).Handle is var made and not 0 ? new(this, made) : null;
    }

    /// <summary>A whole step at once.</summary>
    public void Simulate(float dt) => scene.Simulate(dt);

    public void BeginSimulate(float dt)
    {
        // A second begin is ignored and its dt is not added: two calls with 0.02 before an
        // EndSimulate step the scene by 0.02, not 0.04.
        if (isSimulating)
            return;
        isSimulating = true;
        scene.BeginSimulate(dt);
    }

    /// <summary>The memory must stay until the step has ended.</summary>
    public void BeginSimulate(float dt, nint scratchBuffer, uint scratchBufferSize)
    {
        // If a step is already under way, the call is dropped and the memory given here is not
        // used.
        if (isSimulating)
            return;
        isSimulating = true;
        scene.BeginSimulate(dt, scratchBuffer, scratchBufferSize);
    }

    public void EndSimulate()
    {
        if (!isSimulating)
            return;
        // Cleared before the call, so that code run from within it that changes the scene, and so
        // comes back to EndSimulate, returns at once instead of ending the step twice.
        isSimulating = false;
        scene.EndSimulate();
    }

    /// <summary>Whoever changes the scene calls this first.</summary>
    public void EnsureNotSimulating() => EndSimulate();

    /// <summary>Tells who entered and left triggers in the last step.</summary>
    public void ProcessEvents() => scene.ProcessEvents();

    public void FlushQueryUpdates() => scene.FlushQueryUpdates();
    public void ForceDynamicTreeRebuild(bool rebuildStaticTree, bool rebuildDynamicTree) => scene.ForceDynamicTreeRebuild(rebuildStaticTree, rebuildDynamicTree);

    public void Dispose()
    {
        if (!IsValid)
            return;
        // The order matters: the step must end while the scene still exists, and the cached
        // objects lose their scene and handle last, so that none of them points into a freed
        // scene.
        EndSimulate();
        scene.Dispose();
        ForgetObjects();
    }
}
