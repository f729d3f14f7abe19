using static VeltEngine.Physics.PhysicsLibrary;

namespace ZPhysx;

/// <summary>The description of a whole scene, as the library holds it.</summary>
public struct SceneDesc : IDisposable
{
    public nint Handle { get; private set; }

    public static SceneDesc Create() => new() { Handle = scene_desc_create() };

    /// <summary>The actor's description may go afterwards.</summary>
    public readonly void AddRigidActor(RigidActorDesc desc) => scenedesc_add_rigidactor(Handle, desc.Handle);

    public void Dispose()
    {
        if (Handle != 0)
            scene_desc_release(Handle);
        Handle = 0;
    }
}
