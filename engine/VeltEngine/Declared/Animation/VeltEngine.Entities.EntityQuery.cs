/*
 * Declares reads over a set of matched entities, as a count, as arrays or as a single component.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Entities;

public sealed class EntityQuery
{
    public int Count() => throw null!;
    public bool IsEmpty => throw null!;
    /// <summary>
    /// The caller chooses the allocator, and with it how long the array may be kept.
    /// </summary>
    public NativeArray<Entity> ToEntities(Allocator a) => throw null!;
    public NativeArray<T> ToComponents<T>(Allocator a) where T : unmanaged, IComponent => throw null!;
    /// <summary>
    /// Returns a ref, so hold it in a ref local to write; a plain local gets a copy.
    /// </summary>
    public ref T Singleton<T>() where T : unmanaged, IComponent => throw null!;
}
