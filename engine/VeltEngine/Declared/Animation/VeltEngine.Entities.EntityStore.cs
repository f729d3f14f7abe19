/*
 * Declares direct entity operations, the counterpart of the recorded ones in CommandBuffer: build
 * an archetype, create entities from it, then read, set, add or remove their data. Constraints
 * steer each kind of data to its own calls, with Set for IComponent, Buffer for IBufferElement and
 * SetShared for ISharedComponent.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

public sealed class EntityStore
{
    public Archetype CreateArchetype(params ComponentType[] types) => throw null!;
    public Entity Create(Archetype a) => throw null!;
    public Entity CreateSingleton<T>(in T value, string name) where T : unmanaged, IComponent => throw null!;
    public void Destroy(Entity e) => throw null!;
    public void Destroy(EntityQuery q) => throw null!;
    public bool Exists(Entity e) => throw null!;
    public bool Has<T>(Entity e) => throw null!;
    /// <summary>
    /// Returns a copy, so a change to it must go back through Set.
    /// </summary>
    public T Get<T>(Entity e) where T : unmanaged, IComponent => throw null!;
    public void Set<T>(Entity e, in T v) where T : unmanaged, IComponent => throw null!;
    /// <summary>
    /// Has no IComponent constraint, and an omitted value is all zero bits.
    /// </summary>
    public void Add<T>(Entity e, in T v = default) where T : unmanaged => throw null!;
    public void Remove<T>(Entity e) => throw null!;
    public bool IsEnabled<T>(Entity e) where T : IEnableable => throw null!;
    public void SetEnabled<T>(Entity e, bool on) where T : IEnableable => throw null!;
    public void SetEnabled<T>(EntityQuery q, bool on) where T : IEnableable => throw null!;
    public DynamicBuffer<T> Buffer<T>(Entity e) where T : unmanaged, IBufferElement => throw null!;
    public void SetShared<T>(Entity e, in T v) where T : unmanaged, ISharedComponent => throw null!;
    /// <summary>
    /// Asks for write access by default; pass true where the lookup is just read.
    /// </summary>
    public Lookup<T> Lookup<T>(bool readOnly = false) where T : unmanaged => throw null!;
    public void CompleteAllJobs() => throw null!;
    public QueryBuilder Query() => throw null!;
}
