/*
 * Collects the settings for a new scene in a native object: Create makes it, the setters write
 * into it, and PhysxScene.Create takes its handle.
 */
using static VeltEngine.Physics.PhysicsLibrary;

namespace ZPhysx;

/// <summary>What a scene is made with.</summary>
public struct SceneOptions : IDisposable
{
    public nint Handle { get; private set; }

    public readonly float FixedTimeStep { set => scene_options_set_timestep(Handle, value); }
    public readonly Vector3 Gravity { set => scene_options_set_gravity(Handle, value); }

    public static SceneOptions Create() => new() { Handle = scene_options_create() };

    public readonly void EnableCollision(ushort groupA, ushort groupB) => scene_options_enable_collision(Handle, groupA, groupB);
    public readonly void InitCpuDispatcher(uint workerCount, TaskCallback taskCallback) => scene_options_set_cpu_dispatcher(Handle, workerCount, taskCallback);

    /// <summary>
    /// Only this value forgets the handle; copies keep the released number and must not be used
    /// again.
    /// </summary>
    public void Dispose()
    {
        scene_options_release(Handle);
        Handle = 0;
    }
}
