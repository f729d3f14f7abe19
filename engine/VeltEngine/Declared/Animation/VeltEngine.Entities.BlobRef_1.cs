/*
 * Disposable handle to blob data; Value is returned by ref, so writes through it reach the data,
 * not a copy.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

public readonly unsafe struct BlobRef<T> : IDisposable where T : unmanaged { public ref T Value => throw null!; public nint Address => throw null!; public bool IsCreated => throw null!; public void Dispose() => throw null!; }
