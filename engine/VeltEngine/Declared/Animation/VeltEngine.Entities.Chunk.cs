/*
 * Views a block of entities by component; Column gives a writable span and Entities a read-only
 * one, while enabled flags and buffers are reached by index.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

public readonly struct Chunk { public int Count => throw null!; public Span<T> Column<T>() where T : unmanaged => throw null!; public ReadOnlySpan<Entity> Entities => throw null!; public bool IsEnabled<T>(int i) => throw null!; public void SetEnabled<T>(int i, bool on) => throw null!; public DynamicBuffer<T> Buffer<T>(int i) where T : unmanaged, IBufferElement => throw null!; public bool Has<T>() => throw null!; }
