/*
 * Declares entity changes that are recorded first and applied later: create the buffer with an
 * allocator, issue the calls, pass an EntityStore to Playback, then dispose the buffer. The calls
 * mirror those of EntityStore, and AsParallel gives a writer for use from several threads.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

public sealed class CommandBuffer : IDisposable
{
    public CommandBuffer(Allocator a) { }
    public ParallelWriter AsParallel() => throw null!;
    public void Playback(EntityStore s) => throw null!;
    public void Dispose() => throw null!;
    public Entity Create(Archetype a) => throw null!;
    public void Destroy(Entity e) => throw null!;
    /// <summary>
    /// Leaving out the value adds a component whose bits are all zero, the default of an unmanaged
    /// type.
    /// </summary>
    public void Add<T>(Entity e, in T v = default) where T : unmanaged => throw null!;
    public void Remove<T>(Entity e) => throw null!;
    /// <summary>
    /// Requires IComponent, unlike Add; shared components and buffers have calls of their own
    /// below.
    /// </summary>
    public void Set<T>(Entity e, in T v) where T : unmanaged, IComponent => throw null!;
    public void SetEnabled<T>(Entity e, bool on) where T : IEnableable => throw null!;
    public void SetShared<T>(Entity e, in T v) where T : unmanaged, ISharedComponent => throw null!;
    public DynamicBuffer<T> AddBuffer<T>(Entity e) where T : unmanaged, IBufferElement => throw null!;
    public void AppendToBuffer<T>(Entity e, in T v) where T : unmanaged, IBufferElement => throw null!;
    public readonly struct ParallelWriter   // the same calls, each with the sort key first
    {
        public Entity Create(int key, Archetype a) => throw null!;
        public void Destroy(int key, Entity e) => throw null!;
        public void Add<T>(int key, Entity e, in T v = default) where T : unmanaged => throw null!;
        public void Set<T>(int key, Entity e, in T v) where T : unmanaged, IComponent => throw null!;
    }
}
