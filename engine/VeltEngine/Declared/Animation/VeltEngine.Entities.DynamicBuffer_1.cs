/*
 * List of an entity's elements; the indexer returns a ref, so a field can be changed in place
 * without writing the element back.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

public struct DynamicBuffer<T> where T : unmanaged { public int Length => throw null!; public ref T this[int i] => throw null!; public void Add(in T v) => throw null!; public void RemoveAt(int i) => throw null!; public void Clear() => throw null!; public Span<T> AsSpan() => throw null!; }
