using static VeltEngine.Physics.PhysicsLibrary;

namespace ZPhysx;

/// <summary>A cooked mesh by its handle.</summary>
public struct MeshHandle(nint handle)
{
    public nint HandlePtr { get; private set; } = handle;

    public readonly bool IsValid() => HandlePtr != 0;
    public readonly int GetId() => mesh_getid(HandlePtr);

    /// <summary>The cache that holds it, 0 for a single mesh.</summary>
    public readonly nint GetOwnerHandle() => mesh_getowner(HandlePtr);

    public readonly void AddRef() => mesh_change_ref(HandlePtr, true);
    public readonly void SubRef() => mesh_change_ref(HandlePtr, false);

    /// <summary>Every collider on it counts one.</summary>
    public readonly int GetRefCount() => mesh_get_ref(HandlePtr);

    public void Destroy()
    {
        if (HandlePtr != 0)
            mesh_release(HandlePtr);
        HandlePtr = 0;
    }
}
