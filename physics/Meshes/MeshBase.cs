namespace ZPhysx;

/// <summary>A single cooked mesh. It goes when its collection finds it unused.</summary>
public abstract class MeshBase(nint handle) : IDisposable
{
    MeshHandle handle = new(handle);

    public MeshHandle Handle => handle;
    public nint HandlePtr => handle.HandlePtr;

    /// <summary>Free for the owner.</summary>
    public long UserData { get; set; }

    public bool IsValid() => handle.IsValid();
    public int GetId() => handle.GetId();
    public nint GetOwnerHandle() => handle.GetOwnerHandle();
    public void AddRef() => handle.AddRef();
    public void SubRef() => handle.SubRef();
    public int GetRefCount() => handle.GetRefCount();
    public void Dispose() => handle.Destroy();
}
