using System.Runtime.CompilerServices;

namespace Orvex.ZGame;

/// <summary>Also tells when the blob has been freed since. Then it must not be read any more.</summary>
public readonly unsafe struct VersionedExternalBlobPtr<T> where T : unmanaged
{
    readonly uint version;
    readonly uint* versionPtr;

    VersionedExternalBlobPtr(ExternalBlobPtr<T> underlying, uint* versionPtr)
    {
        Underlying = underlying;
        this.versionPtr = versionPtr;
        version = *versionPtr;
    }

    /// <param name="versionRef">grows when the blob is freed, and never moves</param>
    public static VersionedExternalBlobPtr<T> Create(ref T obj, ref uint versionRef) => new(ExternalBlobPtr<T>.Create(ref obj), (uint*)Unsafe.AsPointer(ref versionRef));

    public ExternalBlobPtr<T> Underlying { get; }
    public ref T Value => ref Underlying.Value;
    public bool IsCreated => Underlying.IsCreated;
    public bool VersionMatched => versionPtr == null || *versionPtr == version;

    /// <summary>Can be read.</summary>
    public bool IsAlive => IsCreated && VersionMatched;
}
