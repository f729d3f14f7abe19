namespace ZResource;

/// <summary>Reads a buffer of the file layer and gives it back when disposed.</summary>
public sealed unsafe class ZNativeStream(nint ptr, long length) : UnmanagedMemoryStream((byte*)ptr, length, length, FileAccess.Read)
{
    nint ptr_ = ptr;

    protected override void Dispose(bool disposing)
    {
        base.Dispose(disposing);
        if (Interlocked.Exchange(ref ptr_, 0) is var held and not 0)
            ZFileWrapper.Release(held);
    }
}
