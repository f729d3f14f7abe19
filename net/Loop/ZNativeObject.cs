using System.Runtime.InteropServices;

namespace Quilmet.ZNet;

/// <summary>A wrapper of an object of the network library, whose user value leads callbacks back to the wrapper.</summary>
public abstract class ZNativeObject : IDisposable
{
    nint handle_;

    protected ZNativeObject(nint handle)
    {
        handle_ = handle;
        SetUserData(handle, GCHandle.ToIntPtr(GCHandle.Alloc(this)));
    }

    public nint Handle => handle_;

    public abstract nint LooperHandle { get; }

    public void CheckValid() => ObjectDisposedException.ThrowIf(handle_ == 0, typeof(ZNativeObject));

    public virtual void Dispose()
    {
        if (handle_ == 0)
            return;
        GCHandle.FromIntPtr(GetUserData(handle_)).Free();
        SetUserData(handle_, 0);
        OnDispose(handle_);
        handle_ = 0;
    }

    protected abstract void OnDispose(nint handle);

    protected abstract void SetUserData(nint handle, nint data);

    protected abstract nint GetUserData(nint handle);

    /// <summary>The wrapper behind a user value, null when it is gone or of another class.</summary>
    internal static T? Find<T>(nint userData) where T : ZNativeObject =>
        userData == 0 ? null : GCHandle.FromIntPtr(userData).Target as T;
}
