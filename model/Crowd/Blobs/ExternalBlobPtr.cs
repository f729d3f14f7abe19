/*
 * Wraps a raw address, so that blob data can be shared without being copied or owned; a default
 * value points nowhere.
 */
using System.Runtime.CompilerServices;

namespace Orvex.ZGame;

/// <summary>Points into a blob that somebody else keeps.</summary>
public readonly unsafe struct ExternalBlobPtr<T> : IEquatable<ExternalBlobPtr<T>> where T : unmanaged
{
    /// <summary>
    /// The garbage collector neither follows nor updates this, so the target must stay in place and
    /// allocated while it is used.
    /// </summary>
    readonly T* ptr;

    ExternalBlobPtr(T* ptr) => this.ptr = ptr;

    /// <param name="obj">lies in a blob, which never moves</param>
    public static ExternalBlobPtr<T> Create(ref T obj) => new((T*)Unsafe.AsPointer(ref obj));

    /// <summary>
    /// Nothing checks for null here, so ask IsCreated first; writes through the reference change
    /// the blob itself.
    /// </summary>
    public ref T Value => ref *ptr;
    public bool IsCreated => ptr != null;

    /// <summary>
    /// Compares addresses, so two blobs with the same contents are not equal.
    /// </summary>
    public bool Equals(ExternalBlobPtr<T> other) => ptr == other.ptr;
    public override bool Equals(object? other) => other is ExternalBlobPtr<T> pointer && Equals(pointer);
    public override int GetHashCode() => ((nint)ptr).GetHashCode();
    public static bool operator ==(ExternalBlobPtr<T> a, ExternalBlobPtr<T> b) => a.ptr == b.ptr;
    public static bool operator !=(ExternalBlobPtr<T> a, ExternalBlobPtr<T> b) => a.ptr != b.ptr;
}
