/*
 * Declares the steps for a blob: take Root, allocate arrays and pointers through its ref fields,
 * then Build. A ref struct cannot be boxed or kept in a class field.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

public ref struct BlobBuilder { public ref T Root<T>() where T : unmanaged => throw null!; public Span<U> Allocate<U>(ref BlobArray<U> a, int n) where U : unmanaged => throw null!; public ref U Allocate<U>(ref BlobPtr<U> p) where U : unmanaged => throw null!; public BlobRef<T> Build<T>(Allocator a) where T : unmanaged => throw null!; }
