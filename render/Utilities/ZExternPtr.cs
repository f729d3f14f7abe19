/*
 * Wraps the bare address of an unmanaged value and hands it out again as a reference. A default
 * instance holds null, so callers ask IsCreated or ValidateNotNull before they use Value.
 */
using System.Runtime.CompilerServices;

namespace Halvor.Rendering;

/// <summary>Names a value that lies outside of the managed heap, without copying it.</summary>
public readonly unsafe struct ZExternPtr<T> : IEquatable<ZExternPtr<T>> where T : unmanaged
{
    readonly void* ptr_;

    ZExternPtr(void* pointer) => ptr_ = pointer;

    public ref T Value => ref Unsafe.AsRef<T>(ptr_);
    public bool IsCreated => ptr_ is not null;

    /// <summary>
    /// The address is taken without pinning, so the value must be one that the garbage collector
    /// cannot move, and it must outlive this struct.
    /// </summary>
    public static ZExternPtr<T> Create(ref T obj) => new(Unsafe.AsPointer(ref obj));

    public void ValidateNotNull()
    {
        if (!IsCreated)
            throw new InvalidOperationException("The referenced block is null.");
    }

    /// <summary>
    /// Compares addresses, not the values behind them.
    /// </summary>
    public bool Equals(ZExternPtr<T> other) => ptr_ == other.ptr_;
    public override bool Equals(object? obj) => obj is ZExternPtr<T> other && Equals(other);
    public override int GetHashCode() => (int)(nint)ptr_;
    public static bool operator ==(ZExternPtr<T> a, ZExternPtr<T> b) => a.Equals(b);
    public static bool operator !=(ZExternPtr<T> a, ZExternPtr<T> b) => !a.Equals(b);
}
